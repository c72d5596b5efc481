// Level 1: blood pressure, temperature and heartbeat, in any order.
#include "department.h"
#include "faces.h"
#include "kit/instruments.h"
#include "kit/kit.h"
#include "shell/level-end.h"

namespace Eye {
class CheckUp : public Behaviour {
public:
    Ref<Patient> patient;
    int unpleasant = 0; // instruments on him that he doesn't like

    void feel(int more) {
        unpleasant += more;
        patient->feel(unpleasant ? Patient::Sad : Patient::Happy);
    }
    void allUsed() {
        lastMove();
        feel(0); // he is relieved when they are off
    }
    void finish() {
        levelProgression("Completed");
        levelComplete();
    }
};

const SceneEntry checkUp("GamePlayCommon", [](Scene& scene) {
    playEyeLevel(1);
    store().setBool(effectsKey, true);
    store().setBool(Keys::eyesInfected, true);

    addBackground(scene, "rooms/clinic");
    scene.image("Chair", "check-up/chair");
    Patient& patient = addEyePatient(scene);
    patient.feel(Patient::Sad);
    auto& manager = scene.add<CheckUp>([&](auto& one) { one.patient = patient; });
    furnishLevel(scene);

    auto spot = [&](const char* place, const char* name) { return Spot{.at = patient.point(place), .size = 0.8f, .name = name}; };
    auto unpleasant = [&](const StepEntry& row) {
        return row.done(calling<&CheckUp::feel>(manager, 1)).then(calling<&CheckUp::feel>(manager, -1));
    };
    treat(scene, addTray(scene, 3), {together("Instruments", {
        cuff({.spot = spot("arm", "BpCollider"), .needle = {100, 45, 0}}),
        unpleasant(thermometer({.spot = spot("mouth", "ThermometerCollider"), .tells = true})),
        unpleasant(stethoscope({.spot = spot("chest", "HeartbeatCollider"), .monitor = {255, 545}, .monitorSize = 0.7f, .tells = true})),
    }).done(calling<&CheckUp::allUsed>(manager))}).finished += calling<&CheckUp::finish>(manager);
});
} // namespace Eye
