// What the operating room keeps ready, and no level needs.
#include "modes/heart/close-ups.h"
#include "modes/heart/department.h"
#include "modes/heart/surgery-tools.h"
#include "kit/kit.h"

namespace Heart {
static Chest& prepare(Scene& scene) {
    Chest& chest = addChest(scene, chosenPatient());
    addFace(scene, chest.who).sleeps();
    furnishRoom(scene);
    return chest;
}

// A spreader that opens and closes by itself.
static Routine turnByItself() {
    for (int i = 0; i < Spreader::turns; i++) {
        co_await seconds(0.5f);
        the<Spreader>()->turnHandle();
    }
}
const SceneEntry spreader("HS_StrecherCollision", [](Scene& scene) {
    Chest& chest = prepare(scene);
    chest.open(Chest::afterCut, 0);
    treat(scene, addTray(scene, 1),
          {
              Spreader::use(chest),
              happens("StrecherAnimation", turnByItself),
              happens("CloseStrecher", turnByItself).then([] { the<Spreader>()->takeOut(); }),
          });
});

// The machine does the heart's work while an artery is cleared.
const SceneEntry heartBlock("HeartBlock_HeartMachine", [](Scene& scene) {
    Chest& chest = prepare(scene);
    chest.layOpen();
    HeartMachine& machine = addHeartMachine(scene);
    std::vector<StepEntry> steps = SurgeryLevel::find(5)->steps(chest);
    steps.insert(steps.begin(),
                 machine.pipesIn(Chest::vessels("PipeCollider", 180)).then(calling<&HeartMachine::beats>(machine)));
    treat(scene, addTray(scene, 1), steps);
    machine.comes();
});

// Valves that can only be taken up and put down again. The second one shows another picture in the hand.
const SceneEntry touchTools("VALVE_TouchTools", [](Scene& scene) {
    addBackground(scene, closeUps + "view");
    furnishRoom(scene);
    const Spot nowhere{.at = {0, 2 * canvasHeight}};
    const std::string worn = closeUps + "valve-worn", fresh = closeUps + "valve-fresh";
    treat(scene, addTray(scene, 2),
          {together("TouchTools",
                    {
                        step<Step>("VALVE_TouchTools1", {.held = worn, .sizeInTray = 0.33f}, {nowhere}),
                        step<Step>("VALVE_TouchTools2", {.held = fresh, .inTray = worn, .sizeInTray = 0.33f}, {nowhere}),
                    })});
});
} // namespace Heart
