// Level 12: a jump from the wall. The scanner finds the broken bone, and that is mended from close by.
#include "kit/curtain.h"
#include "kit/instruments.h"
#include "kit/kit.h"
#include "modes/foot/bone-steps.h"
#include "kit/sounds.h"
#include "modes/foot/leg-steps.h"
#include "modes/foot/leg.h"
#include "shell/level-end.h"

namespace FootSurgery {

// Keeps still as long as his bone is mended.
class KeepsStill : public Behaviour {
    // Runs in every frame, so that whatever makes him happy between the steps is turned back to
    // brave at once while the view is open.
    void everyFrame() override {
        if (the<Patient>()->shown == Patient::Happy) patientFeels(Patient::Brave);
    }
};

// A short pause before the line, and a second after it so that it can be heard before the step
// ends.
static Routine close() {
    co_await seconds(0.5f);
    patient().says("level-complete");
    co_await seconds(1);
}

// Called for the close view. It sets up the bone and the patient first, then gives the steps in
// the order of the operation: pieces out, bone set, plate on, screws in and tightened. Screws and
// screwdriver take the same holes.
static std::vector<StepEntry> mend(Object& view) {
    addBrokenBone(view, patient().who());
    patient().object.at(290, 590);
    patientFeels(Patient::Brave);
    view.add<KeepsStill>();
    return {pieces(),
            setBone(),
            bonePlate(),
            screws(holesOfPlate()),
            screwdriver(holesOfPlate()).done(lastMove),
            happens("Closing", close)};
}

// The curtain is not awaited: it needs half a second to close, and after the same half second the
// view changes behind it. lookCloser is awaited, so this step lasts as long as the operation.
static Routine lookAtBreak() {
    the<Curtain>()->closeAndOpen(0.5f, 0.5f);
    co_await seconds(0.5f);
    co_await lookCloser("BoneBreakPanel", "foot/bones/inside", 5, mend);
}

const LegScene bone({
    .number = 12,
    .name = "8-BoneBreakGameplay",
    .card = {"A jump off the wall", {{onSkin + "bruise", {60, -70}, 0.9f}, {"foot/bones/break", {60, -70}}}},
    .left = [](Object& leg) -> std::vector<StepEntry> {
        // Bruise, scanner spot and break all use this point, so what the scanner finds lies under
        // the bruise.
        constexpr Vec2 fracture{40, 310};
        patient().object.toFront(); // also before his bones
        leg.image("Bruise", onSkin + "bruise").at(fracture).scaled(0.8f);
        // Present from the start but invisible; the last step finds it by name and unrolls it.
        leg.image("BoneBandage", "foot/bones/cast").at(61, 290).scaled(1.05f).alpha = 0;
        return {
            scan({.tool = "XRayTool",
                  .spots = {{.at = fracture, .name = "XRaySpot", .area = {130, 130}}},
                  .bones = "foot/x-ray/left",
                  .way = {fracture + Vec2{0, -80}, fracture},
                  .hums = "foot/x-ray",
                  .finds = "foot/buzzer"})
                .with([=](Step& step) {
                    // Hung on the part of the scanner and not on the leg.
                    addPulse(step.treatment->part("XRayTool").image("Break", "foot/bones/break").at(fracture));
                }),
            happens("BoneBreakPanel", lookAtBreak),
            happens("Dressing", [] { return unroll(*game().scene->find("BoneBandage")); }),
        };
    },
});
} // namespace FootSurgery
