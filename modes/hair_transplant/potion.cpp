#include "potion.h"
#include "kit/kit.h"
#include "kit/sounds.h"

namespace HairTransplant {
static const std::string art = "hair_transplant/potions/";
static Static<int> combo; // the potion that was mixed: 0 to 2

namespace {
// ---- The recipe, above all

class Recipe : public Behaviour {
public:
    std::vector<Ref<Object>> icons; // each with its tick
    size_t ticked = 0;

    Routine comes() {
        object.name = "Recipe" + std::to_string(combo + 1);
        for (int i = 0; i < 3; i++) icons[size_t(i)]->get<Image>().picture = art + "icon-" + std::to_string(combo * 3 + i + 1);
        object.moveX(0).in(0.5f).ease(Ease::OutBack);
        co_await seconds(0.6f);
        for (auto& icon : icons) {
            icon->grow(1).in(0.3f).ease(Ease::OutBack);
            playSound("hair_transplant/pop");
            co_await seconds(0.3f);
        }
    }
    void tick() {
        (*icons[ticked++])["Tick"].show();
        if (ticked == icons.size()) playSound("tool-found");
    }
};

// ---- Bottles

// The recipe doesn't ask for it now: it can be taken, but the bowl refuses it.
class RefusedBottle : public Step {
public:
    Ref<Step> asked;
    bool open(size_t) const override { return false; }
    void pointTheWay() override { asked->pointTheWay(); }
};

class PotionMixing : public Step {
public:
    static constexpr int bottles = 9;
    std::vector<Ref<Tool>> all; // bottle i stands in recipe i / 3
    Ref<RefusedBottle> refused;
    Ref<Recipe> recipeBar;
    Ref<Object> bowl, shade; // shade: dims the laboratory behind it
    std::array<Ref<Object>, 3> layers;
    size_t pouredCount = 0; // poured so far

    void begin() override { start<&PotionMixing::popIn>(); }
    Routine popIn() {
        begins();
        combo = randomInt(0, 3);
        co_await seconds(0.3f);
        for (size_t i = 0; i < 3; i++)
            for (size_t recipe = 0; recipe < 3; recipe++) {
                playSound("hair_transplant/pop");
                all[recipe * 3 + i]->object.grow(all[0]->homeSize).in(0.2f).ease(Ease::OutBack);
                co_await seconds(0.1f);
            }
        playSound("membrane-woosh");
        bowl->moveX(0).in(0.5f).ease(Ease::OutBack);
        co_await recipeBar->comes();
        Step::begin();
    }
    size_t bottle(size_t number) const { return size_t(*combo) * 3 + number; }

    void getReady() override {
        for (size_t i = 0; i < all.size(); i++) {
            bool now = i == bottle(pouredCount), poured = i >= bottle(0) && i < bottle(pouredCount);
            all[i]->calm = !now;
            if (now) tool = all[i];
            if (!poured) all[i]->wake(now ? *this : static_cast<Step&>(*refused));
        }
        pointTheWay();
    }
    void pressed(size_t) override {} // on the bowl: nothing
    Routine work() override {
        for (auto& one : all)
            if (one != tool) one->sleep();
        tool->settle(bowl->position + Vec2{120, 215}, 112, 1, 0.25f);
        co_await seconds(0.5f);
        playSound("hair_transplant/pour");
        Colour colour = colourOf(bottle(pouredCount));
        Object& drop = bowl->image("Drop", "foot/surgery/potion-drop").at(20, 150).scaled(0.8f);
        drop.get<Image>().takesHits = false, drop.get<Image>().colour = colour;
        drop.moveY(-40).in(0.5f).ease(Ease::InQuad);
        drop.dissolve(0).after(0.4f).in(0.2f).then([gone = Ref(drop)] { gone->destroy(); });
        co_await seconds(0.4f);
        layers[pouredCount]->get<Image>().colour = colour;
        layers[pouredCount]->dissolve(1).in(0.8f);
        co_await seconds(0.9f);
        recipeBar->tick();
        pouredCount++;
    }
    Routine putAway() override {
        co_await tool->goHome();
        for (auto& one : all) one->sleep();
        shade->dissolve(0.5f).in(0.3f); // all eyes on the bowl
        for (int i = 0; i < 6; i++) { // it is stirred
            bowl->turn(i % 2 ? 4 : -4).in(0.12f);
            co_await seconds(0.12f);
        }
        bowl->turn(0).in(0.1f);
        playSound("particles");
        co_await seconds(0.5f);
    }
    static Colour colourOf(size_t bottle) {
        static constexpr Colour colours[]{rgb(0xf4617a), rgb(0xf9b93a), rgb(0x62bf63), rgb(0x6a7df0), rgb(0xf3ead8),
                                          rgb(0xffd53f), rgb(0xf7e84a), rgb(0x8fc04a), rgb(0xee5a9a)};
        return colours[bottle];
    }
};

// ---- On the head

class FilledPotion : public VisitStep {
public:
    std::vector<Ref<Object>> splashes;

    std::string own(const std::string& picture) const { return "PotionBottle/" + std::to_string(combo + 1) + "/" + picture; }
    void begin() override {
        tool->look.held = own("potion");
        tool->held->get<Image>().picture = own("potion");
        tool->rest->get<Image>().picture = own("icon");
        Step::begin();
    }
    Routine move() override {
        if (lastOne()) playerIsDone();
        Vec2 place = targets[size_t(at)].spot.at;
        co_await seconds(0.4f);
        Object& drop = mark(own("drop"), place + Vec2{0, 60});
        drop.moveY(place.y).in(0.35f).ease(Ease::InQuad);
        drop.dissolve(0).after(0.3f).in(0.15f);
        co_await seconds(0.35f);
        playSound("hair_transplant/pour");
        splashes.push_back(mark(own("splash"), place).scaled(0));
        splashes.back()->grow(1).in(0.5f).ease(Ease::OutBack);
        co_await seconds(0.5f);
        if (lastOne())
            for (auto& splash : splashes) splash->dissolve(0).after(1).in(2);
    }
};
} // namespace

static Object& addBowl(Object& stage) {
    Object& bowl = stage.child("Bowl").at(-800, 60);
    bowl.image("Back", art + "bowl-back");
    for (const char* layer : {"layer-1", "layer-2", "layer-3"}) bowl.image(layer, art + layer).alpha = 0;
    bowl.image("Front", art + "bowl-front");
    return bowl;
}

static Recipe& addRecipe(Object& stage) {
    Object& bar = stage.image("Recipe", art + "recipe").at(-800, 400);
    bar.scaled(canvasWidth / bar.get<Image>().size.x);
    return bar.add<Recipe>([&](Recipe& recipe) {
        for (int i = 0; i < 3; i++) {
            Object& icon = bar.image("Icon", art + "icon-1").at(214 * float(i - 1), 6).scaled(0);
            icon.image("Tick", "kit/tick").at(34, -30).scaled(0.6f).hidden();
            recipe.icons.push_back(icon);
        }
    });
}

// Two boards with nine bottles, the recipes mixed.
static std::vector<Ref<Tool>> addBottles(Object& stage) {
    Tray& shelf = addShelf(stage, art + "shelf", {0, -500}, PotionMixing::bottles);
    std::vector<Ref<Tool>> bottles;
    for (int i = 0; i < PotionMixing::bottles; i++) {
        int place = i % 3 * 3 + (i / 3 + i) % 3; // 0 to 4 above, the others below
        std::string number = std::to_string(i + 1);
        Tool& bottle = addTool(shelf, "Bottle" + number, {.held = art + "bottle-" + number, .sizeInTray = 0.82f, .reach = 50});
        bottle.home = place < 5 ? Vec2{138 * float(place - 2), 92} : Vec2{138 * (float(place) - 6.5f), -68};
        bottle.object.at(bottle.home).scaled(0);
        bottles.push_back(bottle);
    }
    return bottles;
}

StepEntry mixPotion(Object& stage) {
    Vec2 bowl{0, 60};
    std::vector<Spot> pours(3, {.at = bowl, .name = "Mix", .area = {420, 300}});
    return stepByHand<PotionMixing>("Potion", pours, [&stage](PotionMixing& step) {
        stage.image("Laboratory", "rooms/laboratory");
        stage.image("Counter", art + "counter-top");
        step.shade = stage.child("dark_bg").plain(black, {canvasWidth, canvasHeight});
        step.shade->alpha = 0;
        letThrough(stage);
        step.inOrder = true;
        step.recipeBar = addRecipe(stage);
        step.bowl = addBowl(stage);
        for (size_t i = 0; i < 3; i++) step.layers[i] = (*step.bowl)["layer-" + std::to_string(i + 1)];
        letThrough(*step.bowl), letThrough(step.recipeBar->object);
        step.all = addBottles(stage);
        step.refused = step.object.add<RefusedBottle>([&](RefusedBottle& other) {
            other.asked = step, other.treatment = step.treatment;
        });
    });
}

StepEntry pourPotion(const std::vector<Vec2>& places) {
    Visit row{.tool = "FilledPotion", .look = {.held = "PotionBottle/1/potion", .inTray = "PotionBottle/1/icon"}, .rests = true};
    for (Vec2 place : places) row.spots.push_back({place});
    return step<FilledPotion>(row);
}
} // namespace HairTransplant
