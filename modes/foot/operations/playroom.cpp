// Level 1: barefoot through the workshop. Whatever lay there is in the foot now.
#include "kit/kit.h"
#include "modes/foot/leg-steps.h"
#include "modes/foot/operation.h"
#include "kit/sounds.h"

namespace FootSurgery::Workshop {

static const std::string hospital = "general_hospital/troubles/", tools = "general_hospital/tools/";

// Grips the screw and pulls: once by itself, then once with each tap.
class Pliers : public Step {
public:
    static constexpr int pulls = 4;

    Routine work() override {
        co_await seconds(0.3f); // until they have closed on it
        Object& screw = treatment->part("Screw");
        // From here on the screw belongs to the held tool and follows it with each pull. Sent to
        // the back, it lies behind whatever else is there.
        screw.moveTo(*tool->held);
        screw.toBack();
        for (int pull = 1; pull <= pulls; pull++) {
            // The first pull skips the wait, so four pulls need three taps.
            if (pull > 1) co_await toolTapped();
            playSound("tweezer-pick");
            jerk(true);
            tool->object.move(tool->object.position + Vec2{-8, 18}).in(0.3f).ease(Ease::OutBack);
            // Shows more of the screw with each pull: 0.55, 0.7, 0.85 and at last all of it. The
            // 0.4 is the part that already stuck out, set as the fill where the screw is made, so
            // the two numbers belong together.
            Tween(screw, Tween::Fill, {0.4f + 0.6f * float(pull) / pulls, 0}).in(0.3f);
            // The last pull gets a whole second, so that the free screw can be seen before the
            // wound takes its place.
            co_await seconds(pull < pulls ? 0.2f : 1); // the next tap counts at once
        }
        treatment->fade({"Dimple"});
        // Was hidden since the foot was set up. It has to be shown by now, because the gel later
        // treats it along with the small wounds.
        treatment->part("ScrewWoundGO").show();
    }
};

// A closer look at the skin, where little animals have settled.
class LookAtSkin : public Step {
public:
    // The lens is shown only when its turn comes, and before the step itself begins.
    void begin() override {
        treatment->part("Lens").show();
        Step::begin();
    }
    // Takes the lens away and hands over to the close-up, whose own steps come from insects. This
    // step lasts as long as the routine it returns.
    Routine work() override {
        treatment->part("Lens").hide();
        return lookCloser("ZoomScreen", "foot/bones/inside", 1, insects);
    }

private:
    static std::vector<StepEntry> insects(Object& view) {
        view.image("Skin", "foot/legs/boy/foot").at(60, -420).scaled(3.2f);
        const Names pictures{"eye/troubles/bug-1", "foot/leg-troubles/ant", "eye/troubles/bug-2", "foot/leg-troubles/worm"};
        const std::vector<Vec2> places{{-210, 330}, {20, 390}, {200, 250}, {-60, 170},
                                       {-240, 20}, {130, 40}, {-110, -170}, {170, -200}};
        // The names returned here serve three times: for the rocking, as the spots of the beam and
        // as the marks it removes. An insect added to the places is thus covered everywhere.
        Names all = trouble(view, "Insect", pictures, places, 0.95f);
        for (auto& insect : all) addRocking(*view.find(insect), 9, 0.35f);
        letThrough(view);
        return {beam({.tool = "PimpleMachine", .look = {.held = "eye/tools/laser", .sizeInTray = 0.8f}, .spots = on(all),
                      .seconds = 0.45f, .marks = all, .atWork = "eye/tools/laser-on"})};
    }
};

const Operation workshop({
    .level = 1, .name = "Gameplay1_FootSurgery", .who = "boy",
    .steps = [](Object& foot) -> std::vector<StepEntry> {
        constexpr Vec2 ankle{-25, 370}, screw{20, -45};
        const std::string leg = "foot/leg-troubles/";
        Names sores = trouble(foot, "Wound", {hospital + "scratch"}, {{-95, 215}, {75, 225}}, 0.8f);
        Names mud = trouble(foot, "Mud", {hospital + "mud"}, {{-100, 225}, {80, 235}}, 0.5f);
        Names small = trouble(foot, "SmallWound", {leg + "blood-mark"}, {{-120, 70}, {10, 90}, {135, 70}}, 0.7f);
        // Has to come before the next line adds the screw's wound to the list. The action then
        // brings out only the three small wounds, once the splinters are gone, while the screw's
        // wound waits for the pliers. The gel gets all four.
        Action pricks = seenLater(foot, small);
        small.push_back("ScrewWoundGO");
        // The outer object carries the name and is hidden, the picture within it stays switched
        // on. Showing the outer one is therefore enough.
        foot.child(small.back()).at(screw + Vec2{0, -40}).hidden().image("Picture", leg + "blood-mark").scaled(0.8f);
        Names dirt = trouble(foot, "Dirt", {"dentist/level-6/splinter-1", leg + "pin-1", leg + "glass-1"},
                             {{-120, 90}, {10, 120}, {135, 95}}, 0.85f);
        Names cuts = trouble(foot, "PinCut", {hospital + "scratch"}, {{-4, -265}, {160, -190}}, 0.42f);
        Names cut = trouble(foot, "Cut", {hospital + "cut"}, {ankle}, 1.1f);
        Names blood = trouble(foot, "Blood", {"heart/close-ups/clot"}, {ankle}, 0.8f);
        Names pimple = trouble(foot, "Pimple", {hospital + "boil-1"}, {{95, -100}}, 0.75f);
        Names swelling = trouble(foot, "Swelling", {"general_hospital/splinters/swelling"}, {bigToe + Vec2{0, 65}}, 1.15f);
        Names smells = trouble(foot, "Smell", {"dentist/level-4/bad-breath"}, {{-270, 250}, {-285, 20}, {150, -410}}, 0.55f);
        for (auto& cloud : smells) addPulse(foot[cloud], 1.1f, 0.5f);
        // Each action is tied to the step that makes room for it: the smells come after the
        // cotton, the cut and its blood after the ointment. Without them those troubles would stay
        // unseen when their tools are due.
        Action stinks = seenLater(foot, smells), cutIsSeen = seenLater(foot, cut, 0.3f), bleeds = seenLater(foot, blood);
        Image& head = foot.image("Screw", "general_hospital/splinters/steel-1").at(screw).get<Image>();
        head.fillFrom = Image::FromTop, head.fill = 0.4f; // the rest is in the foot
        foot.image("Dimple", surgery + "dimple").at(screw + Vec2{0, 20});
        foot.image("Dressing", leg + "bandage-foot").at(ankle + Vec2{0, 4}).scaled(0.86f, 1);
        // Lies at {30, 70}, like the spot of the step that opens the close-up, so the player taps
        // where the lens is seen.
        addPulse(foot.image("Lens", "dentist/level-6/microscope").at(30, 70).scaled(0.9f).hidden(), 0.98f);

        // Several steps rely on earlier ones. The pliers must come before the first gel, which
        // treats the wound they leave, and the blood is sucked off before the cut beneath it is
        // stapled. The bandage comes last, on the same cut, and covers the staples.
        return {
            rub({.tool = "IceTool", .look = {.held = tools + "ice", .sizeInTray = 0.7f}, .spots = on(swelling, {150, 150}),
                 .by = Rub::Seconds, .times = 0.85f, .marks = swelling, .bar = true, .sound = "foot/ice"}),
            suckOut(pimple),
            washOff(on(mud), mud),
            rub({.tool = "Cotton", .look = {.held = tools + "cotton", .sizeInTray = 0.75f}, .spots = on(sores, {30, 150}), .times = 12,
                 .marks = sores, .soils = tools + "soil-blood"}).then(stinks),
            ::spray({.tool = "Spray", .look = {.held = "dentist/level-4/spray", .sizeInTray = 0.5f, .reach = 45}, .spots = on(smells),
                     .puffs = 2, .first = 0.5f, .each = 0.5f, .pause = 0.5f, .marks = smells}),
            pullOut("Tweezer", on(dirt), dirt, [] { jerk(true); }).then(pricks),
            step<Pliers>("Plier", {.held = "dentist/tools/pliers", .sizeInTray = 0.55f, .reach = 30},
                         {{.at = screw + Vec2{0, 40}, .area = {100, 120}}}),
            gel(small, "Tube"),
            gel(cuts, "Ointment", "injection/level-tools/cream-tube").then(cutIsSeen).then(bleeds),
            suction(blood),
            stepByHand<LookAtSkin>("ZoomScreen", {{.at = {30, 70}, .area = {300, 300}}}),
            staple(cut[0], 5, 230),
            wrap({.cut = {.area = {200, 110}, .on = cut[0]}, .bandage = "Dressing", .until = 1.5f}),
        };
    },
});
} // namespace FootSurgery::Workshop
