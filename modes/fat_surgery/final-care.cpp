// After the second operation: a spoon of medicine, a warm blanket, and sleep.
#include "bed.h"
#include "department.h"
#include "figure.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/sounds.h"
#include "kit/steps.h"
#include "shell/level-end.h"

namespace FatSurgery {
static const std::string bodies = "fat_surgery/bodies/";

namespace {
// Only the picture in the hand turns empty; the tool's look keeps the full spoon. The step lasts
// 0.5 + 0.8 = 1.3 seconds, and the patient is happy again before it ends.
class Spoon : public Step {
    Routine work() override {
        patientFeels(Patient::Aah, 0.6f);
        co_await seconds(0.5f);
        playSound("medicine");
        tool->held->get<Image>().picture = bodies + "spoon-empty";
        patientFeels(Patient::Happy);
        co_await seconds(0.8f);
    }
};
} // namespace

static void nextButtonFinal() {
    playSound("button-tap");
    leaveFor("LastScreen");
}

const SceneEntry finalCare("FinalScene", [](Scene& scene) {
    addBackground(scene, "rooms/clinic");
    Bed bed = addBed(scene, patient(), slim);
    // The side's sign mirrors place and tilt alike: -1 gives x -286 turned by -16, and 1 gives x
    // 286 turned by 16.
    for (float side : {-1.0f, 1.0f}) // over the cuts on his upper arms
        bed.patient.object["body"]
            .image("Plaster", "fat_surgery/tools/bandage")
            .at(side * 286, -24)
            .turned(side * 16)
            .scaled(0.3f);
    bed.patient.feel(Patient::Calm);
    // The blanket waits below at -1300 until the second step raises it to -490. It is made after
    // the plasters and the bed's other parts set up here.
    Object& blanket = bed.object.image("Chadar", bodies + "blanket").at(0, -1300);
    furnishTreatment(scene);
    playLevel({.selection = selectionScene, .between = Level::Waits});

    treat(scene, addTray(scene, 1),
          {
              step<Spoon>("SyrupSpoon", {.held = bodies + "spoon", .sizeInTray = 0.55f},
                          {{.at = bed.point("mouth"), .name = "character"}}),
              happensAtTap("ChadarIcon", {.held = bodies + "blanket-folded", .sizeInTray = 0.8f},
                           [&blanket](Step& step) -> Routine {
                               lastMove();
                               step.tool->object.grow(0).in(0.2f);
                               // The tray goes away as the blanket comes, since no further tool is
                               // wanted.
                               step.treatment->tray->start<&Tray::slide>(false);
                               playSound("popup-woosh");
                               blanket.moveY(-490).in(0.8f).ease(Ease::OutQuad);
                               // The blanket needs 0.8 of this second, so it lies still before he
                               // falls asleep.
                               co_await seconds(1);
                               patientFeels(Patient::Asleep);
                           }),
          })
        .finished += [] { // it lies over all that is closed now
        // The button is made only when both steps are over, so the last screen can't be reached
        // from here before he sleeps.
        Object& over = game().overlay(Layer::LevelComplete);
        Object& next = addButton(over, "NextButtonFinal", "kit/button-green", "Next", nextButtonFinal);
        addPulse(next.at(0, -600));
    };
});
} // namespace FatSurgery
