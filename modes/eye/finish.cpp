/*
 * Builds the screen after a level with its three ways on. Next and Home pass through leaveLevel()
 * and are reported only if the leaving really began; a new patient is fetched without a report.
 */
#include "finish.h"
#include "ads/ads-wrapper.h"
#include "department.h"
#include "kit/kit.h"
#include "shell/level-end.h"

namespace Eye {
// The highest open level from 6 down to 2 stands for the one before it: if that is 4, the result
// is 3. Level 6 has no later one in this search, so playing it is asked first.
static int skillShown() {
    if (chosenLevel == 6) return 6;
    for (int level = 6; level > 1; level--)
        if (levelKeys.isOpen(level)) return level - 1;
    return 0;
}

static bool leaveLevel(bool next, const std::string& scene) {
    if (!leaveFor(scene, loadingPanel(), bannerAndBreak(0, 1, AdPlacement::LoadingScene2, 1))) return false;
    AfterLevel::leavesByNext(next);
    return true;
}
static void goNext() {
    if (leaveLevel(true, AfterLevel::selection())) levelProgression("Next");
}
static void choosePatient() { leaveFor("Mainmenu_Eye"); }

LevelCompletePopup& addEyeFinish(bool countsHome, float breakAfter) {
    auto goHome = [countsHome] {
        if (leaveLevel(false, "ModeSelection") && countsHome) levelProgression("Home");
    };
    return addLevelComplete(
        {.ways = {{"FinishNext", "Next", goNext}, {"FinishHome", "Home", goHome}, {"NewPatient", "New patient", choosePatient}},
         .skill = skillShown,
         .pays = LevelResult::Fund,
         .breakAfter = breakAfter});
}
} // namespace Eye
