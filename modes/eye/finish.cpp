#include "finish.h"
#include "ads/ads-wrapper.h"
#include "department.h"
#include "kit/kit.h"
#include "shell/level-end.h"

namespace Eye {
static int AssigneDrSkill() {
    if (Constants_Eye::GP_NO == 6) return 6;
    for (int level = 6; level > 1; level--)
        if (levelKeys.isOpen(level)) return level - 1;
    return 0;
}

static void leaveLevel(bool next, const std::string& scene) {
    if (leaving()) return;
    levelProgression(next ? "Next" : "Home");
    ModeAndLevelIdentify::BoolMyNextTag(next);
    leaveFor(scene, loadingPanel(), bannerAndBreak(0, 1, AdPlacement::LoadingScene2, 1));
}
static void DonePressed() { leaveLevel(true, ModeAndLevelIdentify::mySelectionSceneName()); }
static void GoHome() { leaveLevel(false, "ModeSelection"); }
static void LoadMainmenu() { leaveFor("Mainmenu_Eye"); }

FinishPopup& addEyeFinish(float breakAfter) {
    return addFinishPopup({.ways = {{"FinishNext", "Next", "kit/button-green", DonePressed},
                                    {"FinishHome", "Home", "kit/button-blue", GoHome},
                                    {"NewPatient", "New patient", "kit/button-blue", LoadMainmenu}},
                           .skill = AssigneDrSkill, .breakAfter = breakAfter});
}
} // namespace Eye
