// The dentist, in the order of play: the patient is chosen (selection), and examined in the first level (check-up). In the
// others one looks into his mouth (treatment), with what stands beside it (side-tools) and what the level asks for
// (levels/level-2 to level-8; toothpaste in the third).
#include "department.h"
#include "kit/gear.h"
#include "kit/kit.h"
#include "mouth.h"
#include "shell/level-end.h"
#include "shell/scene-loader.h"

namespace Dentist {
std::string patientOf(int level) {
    auto* row = MouthLevel::find(level);
    return row ? row->who : "boy"; // who is examined in the first
}

void levelProgress(const std::string& what) { reportLevel("LevelProgression_Dentist", what, chosenLevel); }

static void levelWon() {
    levelProgress("Completed");
    justWon = true;
    levelKeys.won(chosenLevel);
}

static void goHome(float untilBanner, const std::string& what) {
    if (!leaveFor("SelectionScreen_Dentist", loadingPanel(), bannerAndBreak(untilBanner, 2, AdPlacement::LoadingScene2))) return;
    justWon = false; // he didn't wait for the popup
    levelProgress(what);
}
static void homeByExit() { goHome(0, "BackToMainMenu"); }
static void homeByGear() { goHome(2, "BackToMenu"); }

void playChosenLevel(Scene& scene) {
    justWon = false;
    addRoundButton(scene, "Exit", "blue", "exit", homeByExit).at(-335, 548).scaled(0.8f);
    furnish(scene, "SelectionScreen_Dentist", homeByGear);
    auto& way = scene["Settings"].get<Gear>().way;
    way.home = {0, -240}, way.music = {0, -355}; // below the exit
    playLevel({.mode = ConstantsForMode::DentistMode, .won = levelWon});
}

// The music's switch silences everything here, the effects' switch only what is no part of a tool.
static const EffectSwitches effects{{{musicKey, effectsKey},
                                     {"breath-with-oxygen",
                                      "button-tap",
                                      "character-selection",
                                      "good-job",
                                      "heartbeat",
                                      "injection-insert",
                                      "laser",
                                      "medicine",
                                      "popup-woosh",
                                      "pump-click",
                                      "settings-click",
                                      "spray",
                                      "tool-done",
                                      "dentist/catching-bugs",
                                      "dentist/cream",
                                      "dentist/killing-germs",
                                      "dentist/scratch",
                                      "dentist/skull-back",
                                      "dentist/teeth-back",
                                      "dentist/teeth-brush",
                                      "dentist/teeth-cleaning",
                                      "dentist/teeth-filling",
                                      "dentist/tool-break",
                                      "dentist/water-sucking"}},
                                    {{musicKey}}};

const DepartmentEntry dentist({.mode = ConstantsForMode::DentistMode,
                               .selection = "SelectionScreen_Dentist",
                               .music = "dentist/music",
                               .effects = effects,
                               .page = {.place = 2,
                                        .name = "Dentist",
                                        .door = "Enterdentist",
                                        .picture = "shell/hub/dentist",
                                        .words = "Holes, tartar and braces",
                                        .key = "MODE_3_unlock",
                                        .price = 300,
                                        .event = "Dentist"}});
} // namespace Dentist
