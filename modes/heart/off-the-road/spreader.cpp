// A spreader that opens and closes by itself.
#include "modes/heart/department.h"
#include "modes/heart/surgery-tools.h"

namespace Heart {
// Turns the handle once every half second, Spreader::turns times. Both rows below use it, first to
// open the spreader and then to close it.
static Routine turnByItself() {
    for (int i = 0; i < Spreader::turns; i++) {
        co_await seconds(0.5f);
        the<Spreader>()->turnHandle();
    }
}

const SceneEntry spreader("HS_StrecherCollision", [](Scene& scene) {
    Chest& chest = addChest(scene, chosenPatient());
    // The chest is already cut when the scene begins, so the spreader can be used at once.
    chest.open(Chest::afterCut, 0);
    addFace(scene, chosenPatient()).sleeps();
    furnishRoom(scene);
    treat(scene, addTray(scene, 1), {
        Spreader::use(chest),
        happens("StrecherAnimation", turnByItself),
        happens("CloseStrecher", turnByItself).then([] { the<Spreader>()->takeOut(); }),
    });
});
} // namespace Heart
