// The treatment of levels 2 to 8: one open mouth, and the tools for it from the tray.
#include "department.h"
#include "kit/kit.h"
#include "mouth.h"
#include "shell/level-end.h"

namespace Dentist {
const SceneEntry treatment("GameplayMain_Dentist", [](Scene& scene) {
    const MouthLevel::Row* level = levelWith(GameplayMainManager::currentLevelIndex + 2);
    if (!level) level = levelWith(2);
    Mouth& mouth = addMouth(scene, level->who);
    furnish(scene, "SelectionScreen_Dentist");
    addFace(scene, level->who).feel(Patient::Ill);
    addText(scene, "Story", level->story, 30, {440, 76}).at(-45, 660);
    addText(scene, "Task", level->task, 40, {440, 60}).at(-45, 590);
    playLevel(scene, {.mode = ConstantsForMode::DentistMode, .won = [] {}});
    std::vector<StepEntry> steps = level->steps(mouth);
    treat(scene, addTray(scene, level->tools), steps).finished += levelComplete;
});
} // namespace Dentist
