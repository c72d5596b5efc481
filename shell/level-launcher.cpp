#include "level-launcher.h"
#include "mode-selection.h"
#include "scene-loader.h"

void LevelController::Play() {
    rotates = true;
    if (std::exchange(*FromHomeButton, false) && !LastGameName->empty()) return void(leaveFor(LastGameName));
    auto all = departmentsInTurn();
    auto last = std::ranges::find(all, *lastPlayed, &Department::selection);
    if (last != all.end()) std::ranges::rotate(all, last + 1);
    for (auto* department : all)
        if (department->takeTurn()) return;
}

int LevelController::Randomfinder(Static<int>& last, int a, int b) {
    int next = randomInt(a, b);
    while (next == last && b - a > 1) next = randomInt(a, b);
    return last = next;
}

void LevelController::enter(const std::string& scene) {
    if (changeScene(scene)) countFirstMode(scene);
}

static bool plasticTurn() {
    static Static<int> last;
    std::vector<std::string> scenes = LevelController::Plasticsurgery_Names;
    std::erase_if(scenes, [](auto& name) { return !sceneExists(name); });
    if (scenes.empty()) return false;
    LevelController::LastGameName = scenes[size_t(LevelController::Randomfinder(last, 0, int(scenes.size())))];
    LevelController::lastPlayed = "PlasticSurgery";
    leaveFor(LevelController::LastGameName);
    return true;
}

const DepartmentEntry plasticSurgery({.selection = "PlasticSurgery", .turn = 2, .takeTurn = plasticTurn});
