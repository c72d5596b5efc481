// Level 1: blood pressure, temperature and heartbeat, in any order.
#include "department.h"
#include "expressions.h"
#include "kit/instruments.h"
#include "kit/kit.h"
#include "shell/level-end.h"

namespace Eye {
namespace GamePlayCommonManager {
static void GamePlayEnd() {
    levelProgression("Completed");
    levelComplete();
}
} // namespace GamePlayCommonManager

const SceneEntry checkUp("GamePlayCommon", [](Scene& scene) {
    playEyeLevel(1);
    MyUtils::SetBool(MyConstants::SFX_KEY_SOUND, true);
    MyUtils::SetBool(MyConstants_Eye::EYE_INFECTED, true);

    addBackground(scene, "rooms/clinic");
    scene.image("Chair", "check-up/chair");
    Expressions& expressions = addEyePatient(scene);
    expressions.SadExpression();
    Patient& patient = expressions.object.get<Patient>();
    furnishLevel(scene);

    auto spot = [&](const char* place, const char* name) { return Spot{.at = patient.point(place), .size = 0.8f, .name = name}; };
    auto hurting = [&](const StepEntry& row) {
        return row.done(calling<&Expressions::SadExpression>(expressions)).then(calling<&Expressions::HappyExpression>(expressions));
    };
    treat(scene, addTray(scene, 3), {together("Instruments", {
        cuff({.spot = spot("arm", "BpCollider"), .needle = {100, 45, 0}}),
        hurting(thermometer({.spot = spot("mouth", "ThermometerCollider"), .tells = true})),
        hurting(stethoscope({.spot = spot("chest", "HeartbeatCollider"), .monitor = {205, 470}, .tells = true})),
    }).done(lastMove)}).finished += GamePlayCommonManager::GamePlayEnd;
});
} // namespace Eye
