// Level 1: blood pressure, temperature and heartbeat, in any order.
#include "department.h"
#include "expressions.h"
#include "kit/instruments.h"
#include "kit/kit.h"
#include "shell/level-end.h"

namespace Eye {
class GamePlayCommonManager : public Behaviour {
public:
    std::vector<Ref<Treatment>> instruments;
    Ref<Expressions> patient;
    int givenCount = 0, processedToolCount = 0;

    // The player has done his part with one; it still measures.
    void given(bool hurts) {
        if (++givenCount == int(instruments.size())) lastMove();
        if (hurts) patient->SadExpression();
    }
    void ToolCountCounter(bool hurt) {
        if (hurt) patient->HappyExpression();
        if (++processedToolCount == int(instruments.size())) return GamePlayEnd();
        for (auto& one : instruments)
            if (Step& step = *one->steps[0]; step.itsTurn() && !step.works()) return step.pointTheWay();
    }
    void GamePlayEnd() {
        levelProgression("Completed");
        levelComplete();
    }
};

const SceneEntry checkUp("GamePlayCommon", [](Scene& scene) {
    playEyeLevel(scene, 1);
    MyUtils::SetBool(MyConstants::SFX_KEY_SOUND, true);
    MyUtils::SetBool(MyConstants_Eye::EYE_INFECTED, true);

    addBackground(scene, "rooms/clinic");
    scene.image("Chair", "check-up/chair").get<Image>().takesHits = false;
    Expressions& expressions = addEyePatient(scene);
    expressions.SadExpression();
    Patient& patient = expressions.object.get<Patient>();
    letThrough(patient.object);
    furnishLevel(scene);

    auto& manager = scene.add<GamePlayCommonManager>([&](auto& one) { one.patient = expressions; });
    auto spot = [&](const char* place, const char* name) { return Spot{.at = patient.point(place), .size = 0.8f, .name = name}; };
    Tray& tray = addTray(scene, 3);
    auto instrument = [&](const StepEntry& row, bool hurts) {
        Treatment& treatment = treat(scene, tray, {row.done(calling<&GamePlayCommonManager::given>(manager, hurts))});
        treatment.finished += calling<&GamePlayCommonManager::ToolCountCounter>(manager, hurts);
        manager.instruments.push_back(treatment);
    };
    instrument(cuff({.spot = spot("arm", "BpCollider"), .needle = {100, 45, 0}}), false);
    instrument(thermometer({.spot = spot("mouth", "ThermometerCollider"), .tells = true}), true);
    instrument(stethoscope({.spot = spot("chest", "HeartbeatCollider"), .tells = true}), true);
});
} // namespace Eye
