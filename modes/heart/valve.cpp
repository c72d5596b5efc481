// Level 6: a worn valve of the heart is cut out, and a new one sewn in.
#include "close-ups.h"
#include "kit/kit.h"
#include "surgery-tools.h"

namespace Heart {
static const std::string tools = "heart/tools/";
constexpr Vec2 ring{0, 80}; // that holds the valve

// Between two stitches the needle lies where it has sewn last.
class VALVE_Stitch : public VisitStep {
    Routine move() override {
        treatment->tray->start<&Tray::slide>(false); // nobody looks at an empty one
        co_await VisitStep::move();
        tool->stay(*treatment->tray->layer);
    }
    Routine putAway() override {
        tool->home = {};
        tool->livesIn = treatment->tray->object;
        return VisitStep::putAway();
    }
};

static std::vector<StepEntry> changeValve(Object& view) {
    letThrough(view.image("Chamber", closeUps + "chamber"));
    letThrough(view.image("ValveHeld", closeUps + "valve-worn").at(ring));
    HS_Handtray& sideTray = addHandTray(view);
    const Spot valve{.at = ring, .name = "damagedValve", .area = {200, 200}};
    const Spot left{.at = ring - Vec2{233, 0}, .turned = 90, .size = 1.6f, .name = "damagedValve"},
        right{.at = ring + Vec2{233, 0}, .turned = 90, .size = 1.6f, .name = "damagedValve"};
    const Spot above{.at = ring + Vec2{0, 182}, .turned = 90, .name = "damagedValve"},
        below{.at = ring - Vec2{0, 182}, .turned = 90, .name = "damagedValve"};
    std::vector<Spot> stitches;
    for (int i = 1; i <= 5; i++) {
        float turned = 198 + 72 * float(i), angle = turned * std::numbers::pi_v<float> / 180;
        stitches.push_back({.at = ring + Vec2{std::cos(angle), std::sin(angle)} * 196, .turned = turned,
                            .name = "stitch" + std::to_string(i), .area = {70, 70}});
    }
    Visit sew{.tool = "needle", .look = {.held = tools + "needle"}, .spots = stitches, .leaves = tools + "stitch", .rests = true};
    return {
        spray({.tool = "bottomSpray", .look = {.held = "general_hospital/tools/spray", .sizeInTray = 0.45f}, .spots = {valve},
               .first = 0.5f, .each = 0.2f, .pause = 0.2f, .pressed = "general_hospital/tools/spray-pressed"}),
        put({.tool = "bottomClip", .look = {.held = tools + "clip", .sizeInTray = 1, .offset = besideFinger}, .spots = {left, right},
             .sound = "collision"}),
        HS_Pliers("scissors", 0.5f, {.tool = "bottomScissor", .spots = {above, below}, .leaves = tools + "snip", .sound = "scissor-cutting"}),
        carry({.tool = "bottomTweezer", .look = {.held = "dentist/tools/tweezers"},
               .pieces = {{.at = ring, .name = "tweezerCollider", .area = {160, 160}}}, .pictures = {"ValveHeld"}, .into = "HandTray",
               .lands = "metal-collision"})
            .done([&view] { view["ValveHeld"].grow(0.42f).in(0.2f); })
            .then(calling<&HS_Handtray::TrayBack>(sideTray)),
        put({.tool = "bottomNewPipe", .look = {.held = closeUps + "valve-fresh", .sizeInTray = 0.33f, .offset = besideFinger}, .spots = {valve},
             .ends = {"bottomScissorMark", "bottomClipMark"}, .sound = "collision"})
            .done([&view] { view["Marks/bottomClip"].dissolve(0).in(1); }),
        step<VALVE_Stitch>(sew.tool, sew.look, sew.spots, [sew](VALVE_Stitch& step) { step.use(sew); }),
        HB_Dropper({.tool = "dropper", .spots = {valve}}).then([&view] { addPulse(view["Marks/bottomNewPipe"], 1.06f); }),
    };
}

const SurgeryLevel level6({
    .number = 6, .story = "A valve of this heart is worn out. Put a new one in!", .open = true,
    .steps = [](Chest&) -> std::vector<StepEntry> { return {OpenPopup("HeartAorta", changeValve)}; },
});

// Tools that can only be taken up and put down again; the second one shows another picture in the hand. No level needs
// them yet, and the scene opens only by name.
class VALVE_TouchTools : public Step {
    bool open(size_t) const override { return false; }
};
const SceneEntry touchTools("VALVE_TouchTools", [](Scene& scene) {
    addBackground(scene, closeUps + "view");
    furnishRoom(scene);
    treat(scene, addTray(scene, 2), {together("TouchTools", {
        step<VALVE_TouchTools>("VALVE_TouchTools1", {.held = closeUps + "valve-worn", .sizeInTray = 0.33f}, {{}}),
        step<VALVE_TouchTools>("VALVE_TouchTools2", {.held = closeUps + "valve-fresh", .inTray = closeUps + "valve-worn", .sizeInTray = 0.33f}, {{}}),
    })});
});
} // namespace Heart
