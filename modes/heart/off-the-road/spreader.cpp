// A spreader that opens and closes by itself.
#include "modes/heart/department.h"
#include "modes/heart/surgery-tools.h"

namespace Heart {
static Routine turnByItself() {
    for (int i = 0; i < HS_Strecher::turns; i++) {
        co_await seconds(0.5f);
        the<HS_Strecher>()->OpenStrecher();
    }
}

const SceneEntry spreader("HS_StrecherCollision", [](Scene& scene) {
    Chest& chest = addChest(scene, chosenPatient());
    chest.open(Chest::afterCut, 0);
    addFace(scene, chest.who).feel(Patient::Asleep);
    furnishRoom(scene);
    treat(scene, addTray(scene, 1), {
        HS_Strecher::use(chest),
        happens("StrecherAnimation", turnByItself),
        happens("CloseStrecher", turnByItself).then([] { the<HS_Strecher>()->takeOut(); }),
    });
});
} // namespace Heart
