/*
 * Mixes a potion in a close-up of the laboratory and then drips it onto the head. The two halves
 * share nothing but combo: addLaboratory() draws it and asks for the three bottles of that recipe,
 * and FilledPotion chooses its pictures by it. So the mixing has to come before the pouring
 * begins, or the head gets whatever potion combo still holds. In the laboratory the rows run in
 * order: everything comes in, three bottles are poured, the bowl is stirred.
 */
#include "potion.h"
#include "kit/kit.h"
#include "kit/sounds.h"
#include "kit/steps.h"

namespace HairTransplant {
static const std::string art = "hair_transplant/potions/";
static Static<int> combo; // the potion that was mixed: 0 to 2

namespace {
// ---- In the laboratory

// The recipe is three of the nine bottles; bottle i stands in recipe i / 3.
constexpr size_t needed = 3, recipes = 3;
// One colour for each bottle, by its index and not by its place on the shelf: recipe 1 uses
// entries 3 to 5.
const Colour colours[]{rgb(0xf4617a), rgb(0xf9b93a), rgb(0x62bf63), rgb(0x6a7df0), rgb(0xf3ead8),
                       rgb(0xffd53f), rgb(0xf7e84a), rgb(0x8fc04a), rgb(0xee5a9a)};

// Holds references, so a copy still points at the same objects. That is what lets comeIn() work
// after addLaboratory() has returned.
struct Laboratory {
    std::vector<Ref<Tool>> bottles;
    std::vector<Ref<Object>> icons; // on the recipe, each with its tick
    Ref<Object> recipe, bowl;
};

// Taken by value: the coroutine goes on over many waits and needs a copy of its own.
Routine comeIn(Laboratory laboratory) {
    // The recipe is the inner loop, so the bottles pop up as 1, 4, 7, then 2, 5, 8, then 3, 6, 9,
    // which goes along the shelf nearly in order.
    for (size_t i = 0; i < needed; i++)
        for (size_t recipe = 0; recipe < recipes; recipe++) {
            playSound("hair_transplant/pop");
            Tool& bottle = *laboratory.bottles[recipe * needed + i];
            bottle.object.grow(bottle.homeSize).in(0.2f).ease(Ease::OutBack);
            co_await seconds(0.1f);
        }
    playSound("membrane-woosh");
    for (auto& one : {laboratory.bowl, laboratory.recipe}) one->moveX(0).in(0.5f).ease(Ease::OutBack);
    co_await seconds(0.6f);
    for (auto& icon : laboratory.icons) {
        icon->grow(1).in(0.3f).ease(Ease::OutBack);
        playSound("hair_transplant/pop");
        co_await seconds(0.3f);
    }
}

// Turned over the bowl, a bottle gives a drop, which becomes a layer of the potion.
class Bottle : public Step {
public:
    Colour colour;
    Ref<Object> bowl, layer, tick;

    Bottle() { wish.inTurn = true; } // it is on the player to read the recipe
    Routine work() override {
        tool->settle(bowl->position + Vec2{120, 215}, 112, 1, 0.25f);
        co_await seconds(0.5f);
        playSound("hair_transplant/pour");
        Object& drop = bowl->image("Drop", "foot/surgery/potion-drop").at(20, 150).scaled(0.8f);
        drop.get<Image>().colour = colour;
        drop.moveY(-40).in(0.5f).ease(Ease::InQuad);
        // The fall takes 0.5 s and the fading starts at 0.4, so the drop vanishes as it lands. It
        // then destroys itself, or each bottle would leave one behind in the bowl.
        drop.dissolve(0).after(0.4f).in(0.2f).then([gone = Ref(drop)] { gone->destroy(); });
        co_await seconds(0.4f);
        layer->get<Image>().colour = colour;
        layer->dissolve(1).in(0.8f);
        co_await seconds(0.9f);
        tick->show();
    }
    Routine putAway() override { // the next one can be taken meanwhile
        // The way home is started on the tool and not awaited, so this routine ends at once.
        tool->start<&Tool::goHome>();
        co_return;
    }
};

Routine stir(Ref<Object> bowl) {
    playSound("tool-found");
    for (int i = 0; i < 6; i++) {
        bowl->turn(i % 2 ? 4 : -4).in(0.12f);
        co_await seconds(0.12f);
    }
    bowl->turn(0).in(0.1f);
    playSound("particles");
    co_await seconds(0.5f);
}

Treatment& addLaboratory(Object& room) {
    // Drawn before anything reads it: the recipe's name and the asked bottles depend on it below,
    // and FilledPotion::own() later.
    combo = randomInt(0, recipes);
    Laboratory laboratory;
    room.image("Counter", art + "counter-top");

    Object& bowl = room.child("Bowl").at(-800, 60);
    laboratory.bowl = bowl;
    bowl.image("Back", art + "bowl-back");
    std::vector<Ref<Object>> layers;
    for (const char* layer : {"layer-1", "layer-2", "layer-3"}) {
        layers.push_back(bowl.image(layer, art + layer));
        layers.back()->alpha = 0;
    }
    bowl.image("Front", art + "bowl-front");

    Object& recipe = room.image("Recipe" + std::to_string(combo + 1), art + "recipe").at(-800, 400);
    laboratory.recipe = recipe;

    // Two boards with nine bottles, the recipes mixed.
    Tray& shelf = addShelf(room, art + "shelf", {0, -500}, needed * recipes);
    for (int i = 0; i < int(needed * recipes); i++) {
        // Spreads the bottles of a recipe over the shelf, each place taken once. Bottles 0, 1, 2
        // go to places 0, 4, 8; bottles 3, 4, 5 to 1, 5, 6; bottles 6, 7, 8 to 2, 3, 7.
        int place = i % 3 * 3 + (i / 3 + i) % 3; // 0 to 4 above, the others below
        std::string number = std::to_string(i + 1);
        Tool& bottle = addTool(
            shelf, "Bottle" + number,
            {.held = art + "bottle-open-" + number, .inTray = art + "bottle-" + number, .sizeInTray = 0.82f, .reach = 50});
        // Five above from x = -276 to 276, four below from -207 to 207, so that the lower ones
        // stand in the gaps.
        bottle.home = place < 5 ? Vec2{138 * float(place - 2), 92} : Vec2{138 * (float(place) - 6.5f), -68};
        bottle.object.at(bottle.home).scaled(0);
        laboratory.bottles.push_back(bottle);
    }

    std::vector<StepEntry> rows;
    for (size_t i = 0; i < needed; i++) {
        // With combo 2 and i = 1 this is 2 * 3 + 1 = 7, the bottle whose pictures are numbered 8.
        size_t asked = size_t(*combo) * needed + i;
        Object& icon = recipe.image("Icon", art + "icon-" + std::to_string(asked + 1)).at(214 * (float(i) - 1), 6).scaled(0);
        Ref<Object> tick = icon.image("Tick", "kit/tick").at(34, -30).scaled(0.6f).hidden();
        laboratory.icons.push_back(icon);
        Tool& bottle = *laboratory.bottles[asked];
        Spot overBowl{.at = {0, 60}, .name = "Mix", .area = {420, 300}};
        rows.push_back(
            step<Bottle>(bottle.object.name, bottle.look, {overBowl}, [=, bowl = Ref(bowl), layer = layers[i]](Bottle& step) {
                step.colour = colours[asked], step.bowl = bowl, step.layer = layer, step.tick = tick;
            }));
    }
    // Added after the loop though it runs first: the lambda copies laboratory, and the icons are
    // in it only now.
    rows.insert(rows.begin(), happens("ComeIn", [laboratory] { return comeIn(laboratory); }));
    rows.push_back(happens("Stirring", [bowl = Ref(bowl)] { return stir(bowl); }));
    return treat(room, shelf, rows, 0.3f);
}

// ---- On the head

class FilledPotion : public VisitStep {
public:
    std::vector<Ref<Object>> splashes;

    std::string own(const std::string& picture) const { return "PotionBottle/" + std::to_string(combo + 1) + "/" + picture; }
    // pourPotion() has to name some potion and names the first. The right one is put in here, when
    // the step begins, both in the look and in the pictures that the tool already shows.
    void begin() override {
        tool->look.held = own("potion"), tool->look.worksWith = own("tipped");
        tool->held->get<Image>().picture = own("potion");
        tool->rest->get<Image>().picture = own("icon");
        Step::begin();
    }
    Routine move() override {
        constexpr float above = 80;
        Vec2 place = here().spot.at;
        tool->settle(here().object->worldPosition() / canvasUnit + Vec2{0, above}, 70, 1, 0.3f);
        co_await seconds(0.4f);
        Object& drop = mark(own("drop"), place + Vec2{0, above - 30});
        drop.grow(0).from().in(0.15f);
        drop.moveY(place.y).after(0.1f).in(0.35f).ease(Ease::InQuad);
        drop.dissolve(0).after(0.4f).in(0.15f);
        co_await seconds(0.45f);
        playSound("hair_transplant/pour");
        // Each splash is kept in the list, since they stay on the skin until the last spot is
        // treated and then fade together.
        splashes.push_back(mark(own("splash"), place).scaled(0));
        splashes.back()->grow(1).in(0.5f).ease(Ease::OutBack);
        co_await seconds(0.5f);
        tool->object.turn(0).in(0.2f);
        tool->showAtWork(false);
        if (allTreated()) { // the skin drinks it
            for (auto& splash : splashes) splash->dissolve(0).in(0.9f);
            co_await seconds(0.9f);
        }
    }
};
} // namespace

Routine mixPotion() { return lookCloser("PotionRoom", "rooms/laboratory", addLaboratory); }

StepEntry pourPotion(const std::vector<Vec2>& places) {
    Visit row{.tool = "FilledPotion", .look = {.held = "PotionBottle/1/potion", .inTray = "PotionBottle/1/icon"}};
    for (Vec2 place : places) row.spots.push_back({place});
    return step<FilledPotion>(row);
}
} // namespace HairTransplant
