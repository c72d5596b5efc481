// Blood is drawn: at the elbow, with a belt; or at the wrist, without one.
#include "arm.h"
#include "kit/turns.h"
#include "modes/injection/department.h"

namespace Injection {
// Shared by the two scenes at the elbow, which pass it for both places of the Arm; the wrist needs
// two that differ.
constexpr Vec2 elbow{-46, 160};

const SceneEntry atTheElbow("GamePlay2_Injection", [](Scene& scene) {
    chosenPatient(2, 5);
    // Set before the Arm is built, as is its counterpart at the wrist, so that the choice already
    // holds while the scene is put together.
    Chosen::atElbow = true;
    Arm arm(scene, elbow, elbow);
    furnishRoom(scene, "A little blood shows\nwhat makes me ill.");
    // Five places for belt, swab, needle, bottle and cotton. Here the belt is loosened while the
    // needle is still in, before takeOut.
    treat(scene, addTray(scene, 5),
          {
              arm.belt(),
              arm.tighten(),
              arm.fist(),
              arm.findVein(),
              arm.swab(),
              arm.needle(),
              arm.bottle(),
              arm.intoBag(),
              arm.loosen(),
              arm.takeOut(),
              arm.release(),
              arm.cotton(),
          })
        .finished += leadsTo("GamePlay3_Injection");
    greyOutIcons(*the<Treatment>());
});

const SceneEntry atTheWrist("WristGamePlay2", [](Scene& scene) {
    chosenPatient(2, 5);
    Chosen::atElbow = false;
    Arm arm(scene, {-58, 245}, {-58, 95});
    furnishRoom(scene, "A little blood shows\nwhat makes me ill.");
    // Without a belt four places are enough, and both tighten and loosen drop out of the list.
    treat(scene, addTray(scene, 4),
          {
              arm.fist(),
              arm.findVein(),
              arm.swab(),
              arm.needle(),
              arm.bottle(),
              arm.intoBag(),
              arm.takeOut(),
              arm.release(),
              arm.cotton(),
          })
        .finished += leadsTo("BloodTest3_Injection");
    greyOutIcons(*the<Treatment>());
});

const SceneEntry veinOfTheLastPatients("GamePlay2_BD_Injection", [](Scene& scene) {
    chosenPatient(6, 8);
    Arm arm(scene, elbow, elbow);
    furnishRoom(scene, "A little blood shows\nwhat makes me ill.");
    // Looked up after the Arm is there. The vein fades in with the fist instead of being searched
    // for, so findVein is missing below; the belt comes off only after the needle is out and the
    // fist released.
    Ref<Object> vein = scene["Vein"];
    treat(scene, addTray(scene, 5),
          {
              arm.belt(),
              arm.tighten(),
              arm.fist().then([vein] { vein->dissolve(1).in(2); }),
              arm.swab(),
              arm.needle(),
              arm.bottle(),
              arm.intoBag(),
              arm.takeOut(),
              arm.release(),
              arm.loosen(),
              arm.cotton(),
          })
        .finished += leadsTo("GamePlay3_BD_Injection");
    greyOutIcons(*the<Treatment>());
});
} // namespace Injection
