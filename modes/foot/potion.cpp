#include "potion.h"
#include "kit/hint.h"
#include "kit/kit.h"
#include "kit/sounds.h"
#include "operation.h"

namespace FootSurgery_Module {

// A recipe is three in a row.
struct Herb {
    const char *name, *picture;
    Colour potion; // once it is in
};
static const std::array<Herb, 6> herbs{{{"Onion", "onion", rgb(0xf2c14e)},
                                        {"Lavander", "lavender", rgb(0xb18cff)},
                                        {"Mint", "mint", rgb(0x5fdc9a)},
                                        {"Coriander", "coriander", rgb(0xa4d94c)},
                                        {"Lemon", "lemon", rgb(0xffe04a)},
                                        {"Rose", "rose", rgb(0xff7fa8)}}};
constexpr int needed = 3;

// A herb on the shelf. It can always be taken, and flies back when it is let go.
class ItemsDrag1 : public Behaviour {
public:
    Vec2 ItemPos;

    void dragStarted() override {
        if (object.tag == "NotMove" || pointer().hand) return;
        pointer().take(object);
        object.toFront();
    }
    void dragged() override {
        if (held()) pointer().carry();
    }
    void dragEnded() override {
        if (!held()) return;
        pointer().letGo();
        object.move(ItemPos).in(0.25f).ease(Ease::Linear);
    }

private:
    bool held() const { return pointer().hand.get() == &object; }
};

// The pot takes only the herb whose turn it is.
class G2PotionMakingScript : public Behaviour {
public:
    int rand = randomInt(0, 2), count = needed; // the recipe, and the herbs that it still lacks
    std::array<Ref<Object>, herbs.size()> items;
    std::array<Ref<Object>, needed> ticks;
    Ref<Object> glow, bottle, bottleWithoutCap;
    Ref<Image> potionImage, potionBottle, dropper;
    Ref<Particles> bubbles;
    bool done = false;

    size_t next() const { return size_t(needed * rand + needed - count); }
    void firstFrame() override { pointTheWay(); }
    void touched(Collider& other) override {
        if (count == 0 || !other.inHand() || &other.object != items[next()].get()) return;
        size_t herb = next();
        count--;
        pointer().letGo();
        other.disable();
        other.object.tag = "NotMove";
        pointTheWay();
        if (herbs[herb].name == std::string("Lavander")) start<&G2PotionMakingScript::LavanderDropAnimation>(herb);
        else start<&G2PotionMakingScript::PotionImageChange>(herb);
    }

private:
    static constexpr Vec2 overPot{0, -110};

    void pointTheWay() {
        glow->show(count > 0);
        if (count == 0) return hint().off();
        glow->at(items[next()]->get<ItemsDrag1>().ItemPos);
        hint().lead(items[next()], object);
    }

    // It falls in, and the potion changes its colour.
    Routine PotionImageChange(size_t herb) {
        Ref<Object> item = items[herb];
        playSound("tweezer-pick");
        item->move(overPot).in(0.2f);
        co_await seconds(0.8f);
        item->moveY(overPot.y - 130).in(0.5f).ease(Ease::InQuad);
        item->grow(0).in(0.5f).ease(Ease::InQuad);
        co_await seconds(0.5f);
        colour(herb);
    }
    // Of this one only the scent is needed: a drop, and it goes back to the shelf.
    Routine LavanderDropAnimation(size_t herb) {
        Ref<Object> item = items[herb];
        item->move(overPot + Vec2{60, 30}).in(0.3f);
        co_await seconds(0.5f);
        item->turn(70).in(0.3f);
        co_await seconds(0.3f);
        Object& drop = object.image("LavanderDrop", surgery + "potion-drop").at(0, 190);
        drop.get<Image>().colour = herbs[herb].potion;
        drop.moveY(70).in(0.3f).ease(Ease::InQuad);
        playSound("general_hospital/drop");
        co_await seconds(0.3f);
        object["LavanderDrop"].hide();
        item->turn(0).in(0.5f);
        item->move(item->get<ItemsDrag1>().ItemPos).in(0.5f).ease(Ease::Linear);
        colour(herb);
    }
    void colour(size_t herb) {
        playSound("foot/bubbles");
        potionImage->object.dissolve(1).in(0.3f);
        potionImage->colour = bubbles->colour = herbs[herb].potion;
        bubbles->play();
        ticks[herb % needed]->show().scaled(0).grow(0.6f).in(0.3f).ease(Ease::OutBack);
        if (herb % needed == needed - 1) start<&G2PotionMakingScript::fill>(herbs[herb].potion);
    }
    Routine fill(Colour potion) {
        bottle->hide();
        bottleWithoutCap->show();
        potionBottle->colour = dropper->colour = potion;
        dropper->object.show();
        Object& sparks = addSparkle(*object.parent, "PotionSparks").at(bottle->position);
        sparks.show();
        playSound("tool-done");
        co_await seconds(2);
        done = true;
    }
};

static G2PotionMakingScript& addPotionTable(Object& panel, Ref<Image> dropper) {
    const std::string kitchen = "dentist/level-3/";
    Object& bar = panel.image("RecipeBar", kitchen + "recipe").at(0, 430);
    for (float y : {205.0f, -5.0f}) panel.image("Shelf", kitchen + "board").at(0, y);
    Object& glow = panel.image("Glow", "kit/highlight").scaled(0.62f);
    Object& pot = panel.image("Pot", surgery + "pot").at(0, -360).box(330, 240, {0, 60});
    Object& brew = pot.image("Brew", surgery + "brew").at(0, 68);
    brew.alpha = 0;
    Object& closed = panel.image("Bottle", surgery + "flask-closed").at(300, -330);
    Object& open = panel.image("BottleWithoutCap", surgery + "flask-open").at(300, -330).hidden();
    auto& potion = pot.add<G2PotionMakingScript>([&](G2PotionMakingScript& made) {
        made.glow = glow, made.bottle = closed, made.bottleWithoutCap = open, made.dropper = dropper;
        made.potionImage = brew.get<Image>(), made.bubbles = addBubbles(pot);
        made.bubbles->object.at(0, 80);
        made.potionBottle = open.image("Potion", surgery + "flask-fill").get<Image>();
    });
    letThrough(panel);
    for (size_t i = 0; i < herbs.size(); i++) {
        Vec2 place{230 * (float(i % 3) - 1), i / 3 == 0 ? 265.0f : 55.0f};
        Object& herb = panel.image(herbs[i].name, surgery + herbs[i].picture).at(place).box(90, 90);
        herb.add<ItemsDrag1>().ItemPos = place;
        potion.items[i] = herb;
        if (int(i) / needed != potion.rand) continue;
        Vec2 inBar{150 * (float(i % 3) - 1), 12};
        bar.image("Icon", surgery + herbs[i].picture).at(inBar).scaled(0.75f);
        potion.ticks[i % 3] = bar.image("Tick", "kit/tick").at(inBar + Vec2{35, -35}).hidden();
    }
    letThrough(bar);
    return potion;
}

Routine brewPotion(Ref<Image> dropper) {
    Ref<Object> panel = openCloseUp("PotionPanel", "dentist/level-3/kitchen");
    Ref<G2PotionMakingScript> potion;
    spawn(*panel, "PotionTable", [&](Object& table) {
        addText(table, "Words", "Brew the potion!", 42, {400, 110}).at(-45, 612);
        potion = addPotionTable(table, dropper);
    });
    while (potion && !potion->done) co_await nextStep();
    closeCloseUp(panel);
    co_await seconds(0.4f);
}
} // namespace FootSurgery_Module
