// Level 1: the boy in the dentist's chair is examined with four instruments.
#include "department.h"
#include "kit/instruments.h"
#include "kit/kit.h"
#include "shell/level-end.h"
#include "kit/sounds.h"
#include "swaying-head.h"

namespace Dentist {
// Ties the boy's head to the treatment. Both references have to be set before the first frame: the
// head when this is added, the treatment once treat() has returned it.
class CheckUp : public Behaviour {
public:
    Ref<Treatment> treatment;
    Ref<SwayingHead> head;
    bool still = false;

    // He holds his head still for an instrument, from the moment it is taken.
    void everyFrame() override {
        // A tool that works by itself on the patient counts as well as one in the hand. The tool
        // is used without asking whether there is one, so a step added to this level needs one.
        bool examined =
            std::ranges::any_of(treatment->steps, [](auto& one) { return one->worksUnheld() || one->tool->inHand(); });
        // The exchange stores the new state and gives the old one, so the head is told only when
        // it changes, not every frame.
        if (examined == std::exchange(still, examined)) return;
        examined ? head->holdStill() : head->sway();
    }
    // 70 turns of 0.05 seconds make 3.5, as long as the pain shows. The last one, 69, is odd and
    // leaves the head at size 1; an odd number of turns would leave it at 1.015.
    Routine tremble() {
        patientFeels(Patient::Pain, 3.5f);
        for (int i = 0; i < 70; i++) {
            head->object.scaled(i % 2 ? 1 : 1.015f);
            co_await seconds(0.05f);
        }
    }
};

static void hurts() { patientFeels(Patient::Pain, 1.5f); }

static StepEntry oxygen(Vec2 mouth) {
    return mask({.spot = {.at = mouth, .name = "OxygenMaskCollider"}, .seconds = 4, .breath = "breath-with-oxygen"});
}

// The answer is split at 100: with 99 he is happy for a second, with 100 it already hurts.
static StepEntry temperature(Vec2 mouth) {
    return thermometer({.spot = {.at = mouth, .size = 0.8f, .name = "TemperatureToolCollider"},
                        .tells = true,
                        .from = 50,
                        .finds = {98, 103},
                        .found = [](int degrees) { degrees < 100 ? patientFeels(Patient::Happy, 1) : hurts(); }});
}

static StepEntry heartbeat(Vec2 chest) {
    return stethoscope({.spot = {.at = chest, .size = 0.8f, .name = "HeartToolCollider"}, .monitor = {200, -250}});
}

static StepEntry bloodPressure(Vec2 arm) {
    return cuff({.spot = {.at = arm, .size = 0.8f, .name = "StethoToolCollider"}, .presses = 11});
}

const SceneEntry checkUp("GameplayCommon_Dentist", [](Scene& scene) {
    // Reports and the key for a won level go by this number, so it is set before the level is
    // played.
    chosenLevel = 1;
    addBackground(scene, "rooms/clinic");
    scene.image("Chair", "check-up/chair");
    scene.image("ChairLamp", "dentist/check-up/lamp").at(0, 361);
    Patient& boy = addPatient(scene, patientOf(1));
    boy.feel(Patient::Sad);
    playChosenLevel(scene);
    // Made before the treatment, because the table below already needs it for tremble().
    auto& manager = scene.add<CheckUp>([&](CheckUp& made) { made.head = boy.object.add<SwayingHead>(); });

    Vec2 mouth = boy.point("mouth");
    Treatment& treatment = treat(scene, addTray(scene, 4),
                                 {
                                     oxygen(mouth),
                                     temperature(mouth),
                                     heartbeat(boy.point("chest"))
                                         .done(calling<&CheckUp::tremble>(manager)) // the probe is cold
                                         .then([] {
                                             // Only a 0 spares him.
                                             if (randomInt(0, 2)) hurts();
                                         }),
                                     bloodPressure(boy.point("arm")).done([] { playSound("dentist/heartbeat-beep"); }),
                                 },
                                 0.3f);
    // The first step begins 0.3 seconds after treat(), so what is hung on the steps from here on
    // is in time for it.
    manager.treatment = treatment;
    for (auto& step : treatment.steps) step->taken += [] { patientFeels(Patient::Brave, 2); };
    treatment.finished += [] { playSound("good-job"); };
    wins(treatment);
    // The oxygen mask, first in the table, stays grey for 2 seconds of its turn unless it is taken
    // sooner.
    greyOutIcons(treatment, 2);
});
} // namespace Dentist
