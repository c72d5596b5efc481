// Level 1: blood pressure, temperature and heartbeat, in any order.
#include "department.h"
#include "faces.h"
#include "kit/instruments.h"
#include "kit/kit.h"
#include "shell/level-end.h"

namespace Eye {
static void allUsed() {
    // Runs when the group of three is done; `finish` comes later, with the end of the whole
    // treatment.
    lastMove();
    patientFeels(Patient::Sad); // until they are off
}
static void finish() {
    patientFeels(Patient::Relieved);
    levelProgression("Completed");
    levelComplete();
}

// Names no `add`, as the scene below builds everything itself.
const EyeLevel checkUpLevel({.number = 1, .scene = "GamePlayCommon"});
const SceneEntry checkUp("GamePlayCommon", [](Scene& scene) {
    playEyeLevel(1);
    store().setBool(effectsKey, true);
    // Stays set until level 3 has wiped the second eye.
    store().setBool(Keys::eyesInfected, true);

    addBackground(scene, "rooms/clinic");
    scene.image("Chair", "check-up/chair");
    Patient& patient = addEyePatient(scene);
    patient.feel(Patient::Sad);
    furnishLevel(scene);

    // Takes the place from the patient's own points, so the spots follow if those are moved. It
    // holds the patient by reference and is used only while the scene is being built.
    auto spot = [&](const char* place, const char* name) { return Spot{.at = patient.point(place), .size = 0.8f, .name = name}; };
    treat(scene, addTray(scene, 3),
          {together(
               "Instruments",
               {
                   cuff({.spot = spot("arm", "BpCollider"), .needle = {100, 45, 0}}),
                   thermometer({.spot = spot("mouth", "ThermometerCollider"), .tells = true, .from = 50, .finds = {97, 101}}),
                   stethoscope(
                       {.spot = spot("chest", "HeartbeatCollider"), .monitor = {238, 545}, .monitorSize = 0.7f, .tells = true}),
               })
               .done(allUsed)})
        .finished += finish;
});
} // namespace Eye
