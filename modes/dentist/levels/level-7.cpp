// The teen with the crooked teeth: braces hold on cream, and pull them straight.
#include "kit/kit.h"
#include "modes/dentist/mouth.h"
#include "kit/sounds.h"

namespace Dentist::Level7 {
static const std::string art = "dentist/level-7/";

struct CrookedTooth {
    Ref<Object> teethToCorrect{}, creamImage{}, bracesImage{};
    Vec2 correctPos{};
    float straight = 0;
};

class BracesCream : public Step {
public:
    std::vector<CrookedTooth> teeth;

    BracesCream() { sweeps = true; }
    Routine work() override {
        playSound("dentist/cream");
        co_await seconds(0.3f);
        Object& cream = *teeth[size_t(at)].creamImage;
        cream.show().grow(1.3f).in(0.5f);
        co_await tool->squeeze(0.5f);
        cream.grow(1).in(0.2f);
        co_await seconds(0.6f);
    }
};

// Shows how long a tooth still needs.
class BracesTimer : public Behaviour {
public:
    Ref<Object> parent; // glides in and out with it

    void show(float time) { start<&BracesTimer::pass>(time); }

private:
    Routine pass(float time) {
        object.get<Image>().fill = 0;
        Tween(object, Tween::Fill, {1, 0}).in(time).ease(Ease::Linear);
        co_await seconds(time + 0.3f);
        parent->get<PositionTween>().playReverse();
        co_await seconds(0.5f);
        parent->hide();
    }
};

class Braces : public Step {
public:
    std::vector<CrookedTooth> teeth;
    std::vector<Ref<BracesTimer>> timers;

    Routine work() override {
        constexpr float pull = 3; // seconds
        playSound("dentist/braces");
        CrookedTooth& one = teeth[size_t(at)];
        co_await seconds(0.3f);
        tool->held->alpha = 0;
        one.bracesImage->show().grow(1.3f).in(0.5f);
        co_await seconds(0.5f);
        one.bracesImage->grow(1).in(0.2f);
        one.creamImage->dissolve(0).in(pull);
        one.teethToCorrect->turn(one.straight).in(pull).ease(Ease::Linear);
        one.teethToCorrect->move(one.correctPos).in(pull).ease(Ease::Linear);
        timers[size_t(at)]->parent->show();
        timers[size_t(at)]->show(pull);
        co_await seconds(allTreated() ? pull + 0.7f : 0.5f); // the first one gets straight by itself
        tool->held->alpha = 1;
    }
};

const MouthLevel level7({
    .number = 7, .who = "teen", .tools = 2,
    .story = "Leo’s front teeth\ngrew crooked.", .task = "Give him braces!",
    .steps = [](Mouth& mouth) -> std::vector<StepEntry> {
        std::vector<CrookedTooth> teeth;
        Spots creamSpots, bracesSpots;
        for (int i = 0; i < 2; i++) {
            Object& tooth = mouth.tooth(i ? 4 : 3);
            CrookedTooth one{.teethToCorrect = tooth, .correctPos = tooth.position, .straight = tooth.rotation};
            tooth.at(tooth.position + (i ? Vec2{20, -26} : Vec2{-12, 8})).turned(i ? -34 : 30);
            one.creamImage = tooth.image("BracesCream", art + "cream").at(0, 4).scaled(0).hidden();
            one.bracesImage = tooth.image("Braces", art + "bracket").at(0, 4).scaled(0).hidden();
            teeth.push_back(one);
            std::string number = std::to_string(i + 1);
            creamSpots.push_back({.at = tooth.position, .name = "BracesCreamCollider" + number, .area = {84, 110}});
            bracesSpots.push_back({.at = tooth.position, .turned = tooth.rotation, .size = 0.65f, .name = "BracesCollider" + number,
                                   .area = {84, 110}});
        }
        ToolLook braces{.held = art + "braces", .sizeInTray = 0.65f, .reach = 30};
        return {
            step<BracesCream>("BracesCreamTool", {.held = art + "cream-tube", .reach = 26}, creamSpots,
                              [teeth](BracesCream& step) { step.teeth = teeth; }),
            step<Braces>("BracesTool", braces, bracesSpots, [teeth](Braces& step) {
                step.teeth = teeth;
                for (float x : {-305.0f, 305.0f}) {
                    Object& clock = step.sidePanel("Timer", art + "timer", {x, 390});
                    Object& passed = clock.image("Passed", art + "timer-fill").at(-5, 5);
                    passed.get<Image>().fillFrom = Image::Around;
                    step.timers.push_back(passed.add<BracesTimer>([&](BracesTimer& timer) { timer.parent = clock; }));
                    clock.image("Tooth", art + "timer-tooth").at(-5, 5);
                }
            }),
        };
    },
});
} // namespace Dentist::Level7
