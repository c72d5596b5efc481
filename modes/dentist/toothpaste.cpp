/*
 * Lets the player drop three ingredients into a bowl and stir them to paste, in a panel that opens
 * over the scene. mixToothpaste opens it and hands over addRecipe, which lays out recipe, bowl and
 * shelf and returns the treatment: the ingredients as one group, then the stirring. Both kinds of
 * step meet in the bowl's "Pieces" object: an ingredient lets its own piece appear there, and the
 * stirring fades the whole object while the paste comes up.
 */
#include "toothpaste.h"
#include "kit/kit.h"
#include "kit/sounds.h"
#include "kit/steps.h"

namespace Dentist {
static const std::string pasteArt = "dentist/level-3/";
static const std::string honey = "Honey";

// Crumbles into the bowl, and goes back to the shelf.
class Ingredient : public Step {
public:
    // The alpha left to what is used up: the tool itself, or with honey the jar.
    static constexpr float used = 0.45f;
    Ref<Object> piece, icon; // in the bowl, and on the recipe
    Ref<Object> jar;
    Ref<Particles> crumbs; // fall into the bowl

    Routine work() override {
        hint().waitsFor = tool->object; // two would hang over the bowl
        playSound(name == honey ? "dentist/honey-drop" : "dentist/vegetable");
        icon->dissolve(0.4f).in(0.2f);
        piece->dissolve(1).in(2);
        // Seven swings of 0.3 seconds make 2.1, just longer than the piece takes to appear. The
        // crumbs are placed anew on each swing, at the tool's tip as it is then.
        for (int i = 0; i < 7; i++) {
            tool->held->turn(i % 2 ? -10 : 10).in(0.3f);
            co_await seconds(0.3f);
            crumbs->playAt(tool->object.world() * tool->tip());
        }
        crumbs->stop();
        if (hint().waitsFor == tool->object) hint().waitsFor = nullptr; // otherwise the next one crumbles already
        tool->held->turn(0).in(0.2f);
    }
    Routine putAway() override {
        // The step's own way of putting away has to end first; only then does the fading start.
        co_await Step::putAway();
        tool->object.dissolve(jar ? 0 : used).in(0.3f); // the honey's stick sinks into its jar
        if (jar) jar->dissolve(used).in(0.3f);
    }
};

// The finger stirs what is in the bowl, to and fro, until it is paste.
class BowlStick : public Step {
public:
    Ref<Object> stick, paste, pieces; // these become paste

    BowlStick() { press.anywhere = press.shown.rubs = true; }
    void begin() override {
        stick->turn(0).in(0.3f).ease(Ease::Linear);
        // The stick is on its way into the bowl before the step itself begins.
        stick->move({40, 125}).in(0.3f).ease(Ease::Linear);
        Step::begin();
    }
    Routine byHand() override {
        constexpr float enough = 3000, time = 6; // canvas units; seconds if he only holds it there
        stick->stopTweens();
        loopSound("dentist/mixing");
        // Ends when the paste is done or he lets go; both ways lead to the stopSound below, so the
        // loop doesn't go on sounding.
        for (; !allTreated() && isHeld(); co_await nextStep()) {
            float side = std::clamp(hand().finger.x, -110.0f, 110.0f);
            // A fifth of the way that is left, per step, so the stick trails behind the finger:
            // from 0 towards 110 it goes 22, then 17.6.
            stick->position.x += (side - stick->position.x) * 0.2f;
            stick->rotation = -stick->position.x / 7;
            // Way and time add up: 1500 units within 3 seconds give 0.5 + 0.5, which is enough.
            stirred += hand().moved.length() / enough + float(stepLength) / time;
            // The pieces stay whole until about 0.23 and are gone at 1. Halfway, the paste has
            // alpha 0.5 and the pieces 0.65.
            paste->alpha = std::min(1.0f, stirred), pieces->alpha = std::clamp(1.3f - 1.3f * stirred, 0.0f, 1.0f);
            if (stirred >= 1) setTreated(0);
        }
        stopSound("dentist/mixing");
    }
    Routine work() override {
        stick->move({180, 120}).in(0.5f);
        stick->turn(-40).in(0.5f);
        co_await seconds(1);
    }

private:
    // From 0 to 1. It belongs to the step and not to byHand, so that letting go loses nothing
    // already stirred.
    float stirred = 0;
};

// Honey and two of three vegetables, as the recipe above the shelf tells.
static Treatment& addRecipe(Object& kitchen) {
    auto picture = [](Object& parent, const std::string& name, const std::string& picture, Vec2 at) -> Object& {
        return parent.image(name, pasteArt + picture).at(at);
    };
    addText(kitchen, "Words", "Mix the toothpaste!", 42, {400, 110}).at(-45, 612);
    Object& bar = picture(kitchen, "RecipeBar", "recipe", {-800, 400});
    bar.moveX(0).after(0.5f).in(1).ease(Ease::OutQuad);
    Object& bowl = kitchen.child("Bowl").at(0, -330);
    bowl.image("Back", pasteArt + "bowl-back");
    Ref<Object> pieces = bowl.child("Pieces"), paste = picture(bowl, "Paste", "paste", {});
    paste->alpha = 0;
    Ref<Object> stick = picture(bowl, "Stick", "stick", {190, 120}).turned(-40);
    bowl.image("Front", pasteArt + "bowl-front");

    Tray& shelf = addShelf(kitchen, pasteArt + "board", {0, 60}, 4);
    Names all{"Tomato", "Cucumber", "Carrot"};
    // The order decides the recipe: the first two vegetables are wanted, the third only stands on
    // the shelf.
    std::ranges::shuffle(all, game().random);
    std::vector<StepEntry> recipe;
    float column = -150;
    for (const std::string& name : {all[0], honey, all[1]}) {
        bool sweet = name == honey;
        Tool& tool = addTool(shelf, name, {.held = pasteArt + name, .sizeInTray = 1, .reach = 50});
        Ref<Object> jar;
        if (sweet) {
            jar = picture(shelf.object, "HoneyJar", "Honey-jar", tool.home + Vec2{0, 78});
            tool.rest->child("Jar").at(-26, -34).box(130, 150).add<TakesPress>(); // who takes the jar gets its stick
        }
        // The home moves along with the object, or the tool would go back to its place from
        // before.
        tool.object.at(tool.home += sweet ? Vec2{26, 112} : Vec2{0, 76});
        Spot overBowl{.at = {0, -170}, .name = name + "InBowl", .area = {420, 220}};
        // Name, column and jar are copied, since the loop changes them for the next ingredient;
        // only kitchen and bar are held by reference.
        recipe.push_back(step<Ingredient>(name, tool.look, {overBowl}, [=, &kitchen, &bar](Ingredient& step) {
            step.icon = picture(bar, name + "Icon", sweet ? "Honey-jar" : name, {column, 12}).scaled(0.62f);
            // The columns -150, 0 and 150 of the recipe become -90, 0 and 90 in the bowl.
            step.piece = picture(*pieces, name + "Piece", name + "-pieces", {column * 0.6f, sweet ? 66.0f : 78.0f});
            step.piece->alpha = 0, step.jar = jar;
            step.crumbs = kitchen.child("Crumbs").add<Particles>([&](Particles& crumbs) {
                crumbs.pictures = {pasteArt + name + "-pieces"};
                crumbs.rate = 7, crumbs.life = 0.35f, crumbs.area = {60, 0}, crumbs.speed = 0, crumbs.pull = {0, -1500};
                crumbs.particleSize = 0.3f, crumbs.endSize = 0.3f, crumbs.spin = 200, crumbs.playsByItself = false;
            });
        }));
        column += 150;
    }
    Tool& unwanted = addTool(shelf, all[2], {.held = pasteArt + all[2], .sizeInTray = 1});
    // Pale, because no step of the recipe uses it.
    unwanted.object.at(unwanted.home += Vec2{0, 76}).alpha = 0.35f;
    Spot inBowl{.at = bowl.position + Vec2{20, 100}, .name = "BowlSpot", .area = {420, 260}};
    return treat(
        kitchen, shelf,
        {
            together("Ingredients", recipe),
            stepByHand<BowlStick>("BowlStick", {inBowl},
                                  [=](BowlStick& step) { step.stick = stick, step.paste = paste, step.pieces = pieces; }),
        });
}

Routine mixToothpaste() {
    playSound("popup-woosh");
    return lookCloser("ToothPastePanel", pasteArt + "kitchen", addRecipe);
}
} // namespace Dentist
