/*
 * Builds the potion table as a treatment of its own, opened over the running one, and hands back a
 * routine that the caller waits on. Three neighbouring herbs are drawn as the recipe, and each
 * becomes a step that drops its herb into the pot and recolours the liquid. A last step without a
 * tool carries that colour into the flask and into the dropper picture that the caller passed in.
 * All steps share the table's objects through copies of one Brew, so the colour in the pot is the
 * state that passes between them.
 */
#include "potion.h"
#include "kit/kit.h"
#include "kit/sounds.h"
#include "kit/steps.h"
#include "kit/turns.h"
#include "operation.h"

namespace FootSurgery {

// A recipe is three in a row.
struct Herb {
    // The name is also the tool's name and, with "Icon" added, the name of its picture in the
    // recipe bar. The picture is the end of a path.
    const char *name, *picture;
    Colour potion; // once it is in
};
// A single pointer, used in the table and in the comparison further down. That comparison is
// between addresses, not letters, so the herb must be given through this constant.
static const char* const lavender = "Lavander";
// The order counts twice: the first three and the last three are the two recipes, and the same
// order fills the two boards.
static const std::array<Herb, 6> herbs{{{"Onion", "onion", rgb(0xf2c14e)},
                                        {lavender, "lavender", rgb(0xb18cff)},
                                        {"Mint", "mint", rgb(0x5fdc9a)},
                                        {"Coriander", "coriander", rgb(0xa4d94c)},
                                        {"Lemon", "lemon", rgb(0xffe04a)},
                                        {"Rose", "rose", rgb(0xff7fa8)}}};
constexpr size_t needed = 3;

// What the table holds, and what it fills.
struct Brew {
    // The dropper's picture belongs to the operation that asked for the potion. The others are on
    // this table.
    Ref<Image> inPot, inFlask, dropper;
    Ref<Particles> bubbles;
    Ref<Object> closed, open; // the flask
};

// It falls into the pot, and the potion changes its colour.
class PotionPot : public Step {
public:
    Colour potion;
    Brew brew;
    Ref<Object> tick;

    // The order is the same for every herb; only goesIn() differs. The liquid changes once the
    // herb is in, and the tick comes last.
    Routine work() override {
        co_await seconds(0.4f);
        co_await goesIn();
        playSound("foot/bubbles");
        brew.inPot->object.dissolve(1).in(0.3f);
        // The new colour replaces the old one and isn't mixed with it, so the last herb decides
        // what goes into the flask.
        brew.inPot->colour = brew.bubbles->colour = potion;
        brew.bubbles->play();
        tick->show().scaled(0).grow(0.6f).in(0.3f).ease(Ease::OutBack);
    }
    // The herb is in the pot, so it is hidden and not taken back to its shelf.
    Routine putAway() override {
        tool->object.hide();
        co_return;
    }

private:
    virtual Routine goesIn() {
        tool->object.moveY(tool->object.position.y - 110).in(0.4f).ease(Ease::InQuad);
        tool->object.grow(0).in(0.4f).ease(Ease::InQuad);
        // As long as the two moves above, which run side by side and are not waited for by
        // themselves.
        co_await seconds(0.4f);
    }
};

// Its bottle tips over the pot, and a drop falls.
class Lavender : public PotionPot {
    Routine goesIn() override {
        // With the pot's spot at (0, -220) this is (0, -150), and the drop falls from there to
        // -330.
        const Vec2 mouth = targets[0].spot.at + Vec2{0, 70};
        tool->settle(mouth, 125, 1, 0.4f);
        co_await seconds(0.4f);
        Object& drop = mark(surgery + "potion-drop", mouth);
        drop.get<Image>().colour = potion;
        drop.moveY(mouth.y - 180).in(0.4f).ease(Ease::InQuad);
        // It falls for 0.4 seconds and fades in the last 0.1 of them, so it is gone when it
        // reaches the brew.
        drop.dissolve(0).after(0.3f).in(0.1f);
        playSound("general_hospital/drop");
        co_await seconds(0.4f);
    }
    // Unlike the other herbs, the bottle goes back first, and is greyed out only when it has
    // arrived.
    Routine putAway() override {
        co_await Step::putAway();
        tool->greyOut(true); // it is used
    }
};

// The brew is taken by value, so the routine keeps its own references across the wait at the end.
static Routine fillFlask(Brew brew) {
    brew.closed->hide();
    brew.open->show();
    // The pot's final colour goes to both pictures before the dropper's is shown.
    brew.inFlask->colour = brew.dropper->colour = brew.inPot->colour;
    brew.dropper->object.show();
    addSparkle(*brew.open->parent, "PotionSparks").at(brew.open->position).show();
    playSound("tool-done");
    co_await seconds(1.5f);
}

static Treatment& addPotionTable(Object& table, Ref<Image> dropper) {
    const std::string kitchen = "dentist/level-3/";
    addText(table, "Words", "Brew the potion!", 42, {400, 110}).at(-45, 612);
    Object& bar = table.image("RecipeBar", kitchen + "recipe").at(0, 430);
    Object& pot = table.image("Pot", surgery + "pot").at(0, -360);
    Object& liquid = pot.image("Brew", surgery + "brew").at(0, 68);
    // The pot looks empty until the first herb dissolves the liquid in.
    liquid.alpha = 0;
    Particles& bubbles = addBubbles(pot);
    bubbles.object.at(0, 80);
    Object &closed = table.image("Bottle", surgery + "flask-closed").at(300, -330),
           &open = table.image("BottleWithoutCap", surgery + "flask-open").at(300, -330).hidden();
    Brew brew{liquid.get<Image>(), open.image("Potion", surgery + "flask-fill").get<Image>(), dropper, bubbles, closed, open};

    const Spot overPot{.at = {0, -220}, .name = "PotSpot", .area = {340, 290}};
    Tray& shelf = addShelf(table, kitchen + "board", {0, 205}, herbs.size());
    shelf.object.image("LowerShelf", kitchen + "board").at(0, -210);
    std::vector<StepEntry> recipe;
    size_t first = randomInt(0, 2) * needed;
    for (size_t i = 0; i < herbs.size(); i++) {
        const Herb& herb = herbs[i];
        ToolLook look{.held = surgery + herb.picture, .sizeInTray = 1, .reach = 45};
        Tool& tool = addTool(shelf, herb.name, look);
        // Home and starting place are set together. Herb 4, for one, stands in the middle of the
        // lower row, at (0, -150).
        tool.object.at(tool.home = {230 * (float(i % 3) - 1), i < 3 ? 60.0f : -150.0f});
        // All six are tools on the shelf, but only the drawn three get an icon and a step. Herb 4
        // gives 4 / 3 * 3 = 3, so it takes part when first is 3.
        if (i / needed * needed != first) continue;
        Vec2 inBar{150 * (float(i % needed) - 1), 12};
        bar.image(herb.name + std::string("Icon"), look.held).at(inBar).scaled(0.75f);
        Ref<Object> tick = bar.image("Tick", "kit/tick").at(inBar + Vec2{35, -35}).hidden();
        // Captured by value: the colour, the brew and this herb's own tick must outlast the loop.
        auto brews = [=](PotionPot& step) { step.potion = herb.potion, step.brew = brew, step.tick = tick; };
        recipe.push_back(herb.name == lavender ? step<Lavender>(herb.name, look, {overPot}, brews)
                                               : step<PotionPot>(herb.name, look, {overPot}, brews));
    }
    recipe.push_back(happens("Filling", [brew] { return fillFlask(brew); }));
    Treatment& treatment = treat(table, shelf, recipe, 0.5f);
    // Each herb taken out of turn shakes its head. One without an icon in the bar is not in the
    // recipe at all and is greyed out as well; one that is merely too early stays usable.
    whenTooEarly(treatment, [&bar](Tool& herb) {
        shakeHead(herb);
        if (!bar.find(herb.object.name + "Icon")) herb.greyOut(true);
    });
    return treatment;
}

Routine brewPotion(Ref<Image> dropper) {
    return lookCloser("PotionPanel", "dentist/level-3/kitchen",
                      [dropper](Object& table) -> Treatment& { return addPotionTable(table, dropper); });
}
} // namespace FootSurgery
