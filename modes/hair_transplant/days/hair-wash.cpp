// The third day: the hair has grown, and is washed, dried and cut.
#include "kit/kit.h"
#include "kit/sounds.h"
#include "modes/hair_transplant/day.h"
#include "modes/hair_transplant/steps.h"

namespace HairTransplant::HairWash {
namespace {
const std::vector<Vec2> dollops{{-150, 260}, {0, 330}, {150, 260}};

// Its cap opens, and a dollop falls.
class Shampoo : public Step {
public:
    Ref<Object> cap;

    Shampoo() { sweeps = true; }
    Routine work() override {
        Vec2 shut = cap->position;
        co_await seconds(0.3f);
        cap->moveY(shut.y + 22).in(0.2f);
        co_await seconds(0.2f);
        Object& dollop = mark(care + "dollop", here().spot).scaled(0.2f);
        dollop.grow(1).in(0.5f).ease(Ease::OutBack);
        co_await seconds(0.5f);
        playSound("injection-insert");
        cap->move(shut).in(0.2f);
        co_await seconds(0.3f);
    }
};

StepEntry pourShampoo() {
    Spots spots;
    for (Vec2 place : dollops) spots.push_back({.at = place, .turned = 120});
    return step<Shampoo>("Shampoo", {.held = care + "shampoo"}, spots, [](Shampoo& bottle) {
        Object& held = *bottle.tool->held;
        bottle.cap = held.image("Cap", care + "shampoo-cap").at(held.get<Image>().picture.point("cap"));
    });
}

// The finger rubs it up, to and fro. It begins at the dollops, and spreads.
class Foam : public Step {
public:
    Ref<Image> bubbles;
    Ref<Particles> fly;
    bool allBubbles = false;

    Foam() { anywhere = true, gesture = Hint::Wipe; }
    void begin() override {
        bubbles->coat = std::make_shared<Coat>(*bubbles, false);
        bubbles->object.dissolve(1).in(0.5f);
        Step::begin();
    }
    Routine byHand() override {
        for (; !allBubbles && isHeld(); co_await nextStep()) rubAt(hand().finger * canvasUnit, hand().moved.length());
    }
    void rubAt(Vec2 place, float way) {
        constexpr Rect hair{{-360, 60}, {360, 500}};
        Vec2 finger = bubbles->object.world().inverse() * place;
        if (way == 0 || !hair.contains(finger)) return;
        playUnlessPlaying("hair_transplant/foam");
        fly->object.setWorldPosition(place);
        fly->play();
        bubbles->coat->paint(finger, 50);
        constexpr float enough = 3000, everywhere = 90; // canvas units, and dots
        if (rubbed == 0) {
            treatment->fade({"Shampoo"});
            for (Vec2 dollop : dollops) bubbles->coat->paint(dollop, 55);
        }
        for (rubbed += way / enough; spread < rubbed * everywhere; spread++)
            bubbles->coat->paint({randomFloat(-290, 290), randomFloat(110, 430)}, 50);
        if (rubbed < 1 || std::exchange(allBubbles, true)) return;
        bubbles->coat = nullptr; // all of it
        treated(0);
    }

private:
    float rubbed = 0, spread = 0;
};

StepEntry rubUpFoam() {
    return stepByHand<Foam>("ShampooBubble", {{.at = {0, 270}, .area = {470, 230}}}, [](Foam& foam) {
        foam.bubbles = foam.treatment->part("foam").get<Image>();
        foam.fly = foam.treatment->panels->child("Bubbles").add<Particles>([](Particles& bubbles) {
            bubbles.pictures = {care + "bubble-small"};
            bubbles.rate = 14, bubbles.duration = 0.2f, bubbles.life = 1.1f, bubbles.speed = 130, bubbles.area = {60, 40};
            bubbles.pull = {0, 90}, bubbles.particleSize = 0.5f, bubbles.endSize = 1.1f, bubbles.playsByItself = false;
        });
    });
}
StepEntry shower(const std::string& target, const std::string& goes, const std::string& comes, float seconds) {
    return overHair(target, goes, comes, {.tool = "Shower", .look = {.held = care + "shower"}, .seconds = seconds,
                                          .shrinks = comes.empty(), .cloud = "kit/drop", .cloudSize = 0.8f, .jet = "kit/drop",
                                          .jetDirection = -125, .sound = "hair_transplant/shower"});
}
} // namespace

const HairDay hairWash({
    .day = 3, .patients = {1, 2, 3}, .room = "rooms/clinic",
    .steps = [](Stages& stages, const std::string& who) -> std::vector<StepEntry> {
        Object& head = addHead(stages.stage(0), who, InBasin);
        head["hair"].alpha = 1;
        constexpr Vec2 crown{0, 290}; // where the last of the foam is
        Object& lather = head.child("Lather").at(crown);
        lather.image("foam", care + "foam").at(Vec2{} - crown).alpha = 0;
        lather.toIndex(head["towel"].index());
        return {
            onStage(0),
            shower("HairsDry", "hair", "hair-wet", 10),
            pourShampoo(),
            rubUpFoam(),
            shower("ShampooBubble", "Lather", "", 3.5f),
            overHair("HairsWet", "hair-wet", "hair", {.tool = "Dryer", .look = {.held = care + "dryer"}, .seconds = 10, .cloud = "kit/smoke",
                                                        .jet = "kit/smoke", .jetDirection = 125, .sound = "hair_transplant/dryer"}),
            cutHair(who),
            hairSpray().done([] { patientFeels(Patient::Happy); }),
        };
    },
});
} // namespace HairTransplant::HairWash
