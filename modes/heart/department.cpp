// The heart clinic, in the order of play: the patient and the level are chosen (patients, selection). In levels 1 to 3 he sits
// before the doctor (angina) and is examined (check-up) and treated (remedies, angioplasty). In levels 4 to 8 he lies in the
// operating room (surgery), where one sees his chest (chest) and has surgeons' tools (surgery-tools): levels 4 and 8 change
// his heart (transplant) in time (clock); levels 5 to 7 look at it from near by (close-ups; heart-block, valve, repair). The
// last level has a gift (gift).
#include "department.h"
#include "chest.h"
#include "engine/device.h"
#include "gift.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/sounds.h"
#include "kit/steps.h"
#include "shell/level-complete.h"
#include "shell/level-end.h"

namespace Heart {
static const std::string selectionScene = "GPSelectionScreen", surgeryScene = "5_HeartTransplant";

std::string sceneOf(int level) { return level > 3 ? surgeryScene : "Angina_Char" + std::to_string(Chosen::patient); }

std::string patientCalled(int number) { return oneOf({"man", "woman", "grandpa", "lady", "teen"}, number); }

static std::string patientKey(int number) { return "char_unlock_" + std::to_string(number); }
bool isPatientOpen(int number) { return number == 1 || store().getBool(patientKey(number)); }
void openPatient(int number) {
    if (number > patients || isPatientOpen(number)) return;
    store().setBool(patientKey(number), true);
    newPatient = true;
}

void furnishRoom(Scene& scene) {
    furnish(scene, selectionScene, [] { leaveFor("ModeSelection"); });
}

// ---- The end of a level

static int skillShown() { // of 7, from what was open before this win
    int open = levelKeys.count;
    while (open > 1 && !levelKeys.isOpen(open)) open--;
    return Chosen::level == levelKeys.count ? 7 : open - 1;
}

static Routine onTheWay() { co_await seconds(game().sceneName == surgeryScene ? 0.8f : 2); }
static void leave(bool home) {
    if (!home && Chosen::level == levelKeys.count) return showGift();
    if (leaveFor(home ? "ModeSelection" : selectionScene, loadingPanel(), onTheWay())) Chosen::levelLeft = true;
}

// Stands over the level at its end.
static LevelCompletePopup& addWellDonePopup() {
    return addLevelComplete({.ways = {{"FinishNext", "Next", [] { leave(false); }}, {"FinishHome", "Home", [] { leave(true); }}},
                             .skill = skillShown,
                             .pays = LevelResult::Fund});
}

// ---- The level itself

static StepEntry tellStory(const std::string& words) {
    return happens("NurseStory", [words] {
        return tell({.name = "NurseStory", .words = words, .label = "Start", .more = [](Object& panel) {
                         panel.at(0, -270); // the patient's face stays in sight
                         panel.image("Nurse", "people/nurse/portrait").at(0, 250);
                     }});
    });
}

std::vector<StepEntry> announced(std::vector<StepEntry> steps) {
    for (auto& row : steps) {
        if (!row.make) continue; // it has been here before
        row = row.with([](Step& step) {
            if (!step.tool) return;
            step.begins += [] { playSound("tool-begin"); };
            if (!step.tool->object.isUnder(step.treatment->tray->object)) return;
            Object& sparks = addSparkle(step.tool->object, "ToolEnable");
            step.begins += [&sparks] { sparks.show(); };
        });
    }
    return steps;
}

Treatment& playChosenLevel(Scene& scene, const std::string& story, std::vector<StepEntry> steps, Action further) {
    furnishRoom(scene);
    playLevel({.selection = selectionScene,
               .won =
                   [] {
                       levelKeys.won(Chosen::level);
                       if (game().sceneName == surgeryScene) openPatient(Chosen::patient + 1);
                       analytics("Quillix_LevelCompleted_Heart" + std::to_string(Chosen::level));
                   },
               .popup = addWellDonePopup().object});
    steps.insert(steps.begin(), tellStory(story));
    if (!further)
        steps.push_back(pause([]() -> Routine {
            if (auto chest = the<Chest>(); chest && chest->isOpen()) {
                chest->showHeart();
                co_await seconds(2.2f);
                chest->cover();
                co_await seconds(0.8f);
            }
            co_await seconds(2);
        }));
    Treatment& treatment = treat(scene, addTray(scene, 1), announced(steps), 0.5f);
    if (further) treatment.finished += std::move(further);
    else wins(treatment);
    return treatment;
}

const DepartmentEntry heart({.selection = selectionScene,
                             .music = "heart/music",
                             .page = {.place = 4,
                                      .name = "Heart",
                                      .door = "Enterheart",
                                      .picture = "shell/hub/heart",
                                      .words = "Every beat counts",
                                      .key = "MODE_1_unlock",
                                      .price = 200,
                                      .event = "Heart",
                                      .wait = 0.02f}});
} // namespace Heart
