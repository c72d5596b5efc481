// After a check-up: the patient leaves the chair, and a panel pays and leads on.
#include "kit/curtain.h"
#include "kit/kit.h"
#include "modes/dentist/department.h"
#include "shell/departments.h"
#include "shell/level-complete.h"
#include "shell/scene-loader.h"

namespace Dentist {
// Makes the action for a button, with its own copies of both values. If leaveFor() refuses,
// nothing is reported and `howHeCame` stays as it was. The selection screen reads that value:
// Came::ByNext makes it offer the next level.
static Action leave(const std::string& moment, Came came) {
    return [=] {
        if (!leaveFor("SelectionScreen_Dentist", loadingPanel(), bannerAndBreak(0, 2, AdPlacement::LoadingScene2))) return;
        levelProgress(moment);
        howHeCame = came;
    };
}
// Goes back without a loading panel, reports no progress and leaves `howHeCame` alone.
static void straightBack() { leaveFor("SelectionScreen_Dentist", {}, curtainFalls()); }

const SceneEntry checkUpPanel("CheckUpPanel_Dentist", [](Scene& scene) {
    addBackground(scene, "rooms/clinic");
    scene.image("Chair", "check-up/chair");
    Patient& boy = addPatient(scene, patientOf(1));
    boy.feel(Patient::Relieved);
    Object& panel = addLevelComplete({.ways = {{"DonePressed", "Next", leave("Next", Came::ByNext)},
                                               {"GoHome", "Home", leave("Home", Came::ByHome)},
                                               {"DoneButton", "Menu", straightBack}},
                                      .skill = [] { return randomInt(4, 6); },
                                      .pays = LevelResult::Fund,
                                      .breakAfter = 0.7f})
                        .object;
    // The boy stays for a second and fades for 0.3, so the panel appears after 1.3 seconds.
    boy.object.dissolve(0).after(1).in(0.3f).then([&] { panel.show(); });
});
} // namespace Dentist
