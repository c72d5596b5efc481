// The teen with the crooked teeth: braces hold on cream, and pull them straight.
#include "kit/kit.h"
#include "modes/dentist/mouth.h"
#include "kit/sounds.h"

namespace Dentist::Level7 {
static const std::string art = "dentist/level-7/";

// `straight` is the pose the mouth gave the tooth, `crooked` the one the level starts with.
// Braces::over() blends from one to the other.
struct CrookedTooth {
    // Cream and bracket are children of the tooth, so they move and turn with it while it is
    // pulled.
    Ref<Object> tooth{}, cream{}, bracket{};
    Vec2 crooked{}, straight{};
    float crookedAngle = 0, straightAngle = 0;
};

// Cream comes out as long as the tube is pressed on a tooth.
class BracesCream : public Step {
public:
    std::vector<CrookedTooth> teeth;

    BracesCream() { wish.sweeps = true, keepFor = 1.5f; }
    // The cream grows with the time spent on this tooth: 0.75 of the 1.5 seconds gives half its
    // size. Since `kept` belongs to the target, each tooth has its own amount.
    void over(size_t target) override {
        playUnlessPlaying("dentist/cream");
        tool->held->get<Image>().picture = "instruments/cream-tube-pressed";
        teeth[target].cream->show().scaled(targets[target].kept / keepFor);
    }
    void left(size_t) override { tool->held->get<Image>().picture = tool->look.held; }
    // The finished cream swells once to 1.3 and settles back at full size, 0.4 seconds in all.
    Routine work() override {
        Object& cream = *teeth[size_t(at)].cream;
        cream.grow(1.3f).in(0.2f);
        co_await seconds(0.2f);
        cream.grow(1).in(0.2f);
        co_await seconds(0.2f);
    }
};

// Shows how long a tooth still needs.
class BracesTimer : public Behaviour {
public:
    Ref<Object> parent; // glides in and out with it

    void show(float part) {
        parent->show();
        object.get<Image>().fill = part;
    }
    // Waits a moment, then plays the entrance backwards. The panel is hidden after that, so that
    // the way out can be seen.
    Routine leave() {
        co_await seconds(0.3f);
        parent->get<PositionTween>().playReverse();
        co_await seconds(0.5f);
        parent->hide();
    }
};

// The bracket sits at the first touch. As long as he presses on it, it pulls the tooth straight; the last part goes by itself.
class Braces : public Step {
    static constexpr float pulls = 2; // seconds

public:
    std::vector<CrookedTooth> teeth;
    std::vector<Ref<BracesTimer>> timers;

    // The hand has to press for 1.4 of the 2 seconds; work() adds the remaining 0.6.
    Braces() { keepFor = 0.7f * pulls; }
    // Called while the hand presses, and again by work() without it, so the pose depends on `kept`
    // alone. Halfway, the second tooth has come from {69, 158} at -34 degrees to {59, 171} at -18,
    // on its way to {49, 184} at -2.
    void over(size_t target) override {
        CrookedTooth& one = teeth[target];
        // The last step in work() may carry `kept` a little past `pulls`; the limit keeps the
        // tooth from being turned beyond straight.
        float part = std::min(1.0f, targets[target].kept / pulls);
        if (!one.bracket->shown()) {
            playSound("dentist/braces");
            one.bracket->show().grow(1).in(0.3f).ease(Ease::OutBack);
        }
        one.cream->alpha = 1 - part;
        one.tooth->at(mix(one.crooked, one.straight, part)).turned(std::lerp(one.crookedAngle, one.straightAngle, part));
        // The spot travels with the tooth, so the hand still finds it there after the pull has
        // begun.
        targets[target].object->at(one.tooth->position);
        timers[target]->show(part);
    }
    // Keeps off while the tool works unheld, so the last alpha stays until work() sets it back to
    // 1.
    void everyFrame() override { // the one in the hand is the one that sits
        auto on = [this](const Target& tooth) { return isOn(tooth); };
        if (itsTurn() && !worksUnheld()) tool->held->alpha = std::ranges::any_of(targets, on) ? 0 : 1;
    }
    Routine work() override {
        // `kept` is a reference into the target. over() reads the same number, so the pull goes on
        // from where the hand left it, without a jump.
        for (float& kept = here().kept; kept < pulls; co_await nextStep()) {
            kept += float(stepLength);
            over(size_t(at));
        }
        // Runs on the timer itself and is not awaited: it takes 0.8 seconds, while this step goes
        // on after 0.5.
        timers[size_t(at)]->start<&BracesTimer::leave>();
        co_await seconds(0.5f);
        tool->held->alpha = 1;
    }
};

const MouthLevel level7({
    .number = 7,
    .who = "teen",
    .tools = 2,
    .story = "Leo’s front teeth\ngrew crooked.",
    .task = "Give him braces!",
    .steps = [](Mouth& mouth) -> std::vector<StepEntry> {
        std::vector<CrookedTooth> teeth;
        Spots creamSpots, bracesSpots;
        for (int i = 0; i < 2; i++) {
            Object& tooth = mouth.tooth(i ? 4 : 3);
            // Has to read the pose before the tooth is moved below, or the crooked one would be
            // taken for straight.
            CrookedTooth one{.tooth = tooth, .straight = tooth.position, .straightAngle = tooth.rotation};
            one.crooked = tooth.position + (i ? Vec2{20, -26} : Vec2{-12, 8}), one.crookedAngle = i ? -34 : 30;
            tooth.at(one.crooked).turned(one.crookedAngle);
            // Starts at size 0, as does the bracket: the steps show them and let them grow from
            // nothing.
            one.cream = tooth.image("BracesCream", art + "cream").at(0, 4).scaled(0).hidden();
            one.bracket = tooth.image("Braces", art + "bracket").at(0, 4).scaled(0).hidden();
            teeth.push_back(one);
            std::string number = std::to_string(i + 1);
            // The tooth is crooked by now, so both lists of spots lie where the player sees it,
            // not where it will end.
            creamSpots.push_back({.at = tooth.position, .name = "BracesCreamCollider" + number, .area = {84, 110}});
            bracesSpots.push_back({.at = tooth.position,
                                   .turned = tooth.rotation,
                                   .size = 0.65f,
                                   .name = "BracesCollider" + number,
                                   .area = {84, 110}});
        }
        ToolLook braces{.held = art + "braces", .sizeInTray = 0.65f, .reach = 30};
        return {
            step<BracesCream>("BracesCreamTool", {.held = "instruments/cream-tube", .reach = 26}, creamSpots,
                              [teeth](BracesCream& step) { step.teeth = teeth; }),
            step<Braces>("BracesTool", braces, bracesSpots,
                         [teeth](Braces& step) {
                             step.teeth = teeth;
                             // The left clock is made first, for the left tooth: over() finds a
                             // timer by the number of its target, so this order has to match
                             // `teeth`.
                             for (float x : {-305.0f, 305.0f}) {
                                 Object& clock = step.sidePanel("Timer", art + "timer", {x, 390});
                                 Object& passed = clock.image("Passed", art + "timer-fill").at(-5, 5);
                                 passed.get<Image>().fillFrom = Image::Around;
                                 step.timers.push_back(
                                     passed.add<BracesTimer>([&](BracesTimer& timer) { timer.parent = clock; }));
                                 // Added after the fill, so it is drawn over it.
                                 clock.image("Tooth", art + "timer-tooth").at(-5, 5);
                             }
                         }),
        };
    },
});
} // namespace Dentist::Level7
