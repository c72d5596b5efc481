#include "department.h"
#include "kit/gear.h"
#include "kit/kit.h"
#include "mouth.h"
#include "shell/level-end.h"
#include "shell/scene-loader.h"

namespace Dentist {
std::string patientOf(int level) {
    static const char* const patients[] = {"boy", "boy", "man", "girl", "lady", "grandpa", "teen", "woman"};
    return patients[std::clamp(level, 1, levelKeys.count) - 1];
}

void levelProgress(const std::string& what) {
    reportLevel("LevelProgression_Dentist", what, Constants_Dentist::GP_NO);
}

static Static<bool> justWon; // and not yet back in the selection

static void UnlockGameplay() {
    levelProgress("Completed");
    justWon = true;
    levelKeys.won(Constants_Dentist::GP_NO);
}

static void goHome(float untilBanner, const std::string& what) {
    if (!leaveFor("SelectionScreen_Dentist", loadingPanel(), bannerAndBreak(untilBanner, 2, AdPlacement::LoadingScene2))) return;
    justWon = false; // he didn't wait for the popup
    levelProgress(what);
}
static void LoadMainmenu() { goHome(0, "BackToMainMenu"); }
static void HomeButtonClick() { goHome(2, "BackToMenu"); }

void playChosenLevel(Scene& scene) {
    justWon = false;
    addRoundButton(scene, "Exit", "blue", "exit", LoadMainmenu).at(-335, 548).scaled(0.8f);
    furnish(scene, "SelectionScreen_Dentist", HomeButtonClick);
    auto& way = scene["Settings"].get<SettingsButton>().way;
    way.home = {115, 0}, way.music = {230, 0};
    playLevel({.mode = ConstantsForMode::DentistMode, .won = UnlockGameplay});
}

// After a level the player chooses; nothing begins by itself.
static std::string arrive(Came came) {
    if (std::exchange(*justWon, false)) levelProgress(came == Came::ByNext ? "Next" : "Home");
    return "";
}

const DepartmentEntry dentist({.mode = ConstantsForMode::DentistMode,
                               .selection = "SelectionScreen_Dentist",
                               .music = "dentist/music",
                               .effects = ::MyConstants::KEY_SOUND,
                               .arrive = arrive});
} // namespace Dentist
