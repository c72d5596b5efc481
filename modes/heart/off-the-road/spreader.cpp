// What the operating room keeps ready and no level needs yet. These scenes open only by name.
#include "modes/heart/department.h"
#include "modes/heart/surgery-tools.h"

namespace Heart {
static Chest& prepare(Scene& scene) {
    Chest& chest = addChest(scene, chosenPatient());
    addFace(scene, chest.who).feel(Patient::Asleep);
    furnishRoom(scene);
    return chest;
}

// A spreader that opens and closes by itself.
static Routine turnByItself() {
    for (int i = 0; i < HS_Strecher::turns; i++) {
        co_await seconds(0.5f);
        findFirst<HS_Strecher>()->OpenStrecher();
    }
}
const SceneEntry spreader("HS_StrecherCollision", [](Scene& scene) {
    Chest& chest = prepare(scene);
    chest.open(Chest::afterCut, 0);
    treat(scene, addTray(scene, 1), {
        HS_Strecher::use(chest),
        happens("StrecherAnimation", turnByItself),
        happens("CloseStrecher", turnByItself).then([] { findFirst<HS_Strecher>()->takeOut(); }),
    });
});

// The machine works while an artery is cleared.
const SceneEntry heartBlock("HeartBlock_HeartMachine", [](Scene& scene) {
    Chest& chest = prepare(scene);
    chest.layOpen();
    HS_HeartMachine& machine = addHeartMachine(scene);
    std::vector<StepEntry> steps;
    for (int pipe = 1; pipe <= 4; pipe++) steps.push_back(machine.pipeIn(pipe));
    steps.back() = steps.back().then(calling<&HS_HeartMachine::heartbeat_start>(machine));
    if (auto* level = SurgeryLevel::find(5))
        for (auto& step : level->steps(chest)) steps.push_back(step);
    treat(scene, addTray(scene, 1), steps);
    machine.BringTray();
});
} // namespace Heart
