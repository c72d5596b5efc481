/*
 * Chooses whose turn it is. goOn either repeats the last scene or asks the departments in order
 * until one takes its turn; a department can use play to pick among its scenes, which remembers
 * the choice and leaves for it.
 */
#include "rotation.h"
#include "hub.h"
#include "scene-loader.h"

void Rotation::goOn() {
    rotates = true;
    // The wish to repeat is used up here, so the call after this one moves on.
    if (std::exchange(*repeats, false) && !lastScene->empty()) return void(leaveFor(lastScene));
    auto all = departmentsInTurn();
    auto last = std::ranges::find(all, *lastPlayed, &Department::selection);
    // The department after the last one comes first: of A, B, C with B last, the order becomes C,
    // A, B. If the last isn't found, the order stays.
    if (last != all.end()) std::ranges::rotate(all, last + 1);
    for (auto* department : all)
        if (department->takeTurn()) return;
}

int Rotation::another(Static<int>& last, int a, int b) {
    // With a single choice the loop below is skipped, since it could never find a different
    // number.
    int next = randomInt(a, b);
    while (next == last && b - a > 1) next = randomInt(a, b);
    return last = next;
}

void Rotation::enter(const std::string& scene) {
    if (changeScene(scene)) countFirstMode(scene);
}

bool Rotation::play(std::vector<std::string> scenes) {
    static Static<int> last;
    std::erase_if(scenes, [](auto& name) { return !sceneExists(name); });
    if (scenes.empty()) return false;
    lastScene = scenes[size_t(another(last, 0, int(scenes.size())))];
    leaveFor(lastScene);
    return true;
}

static bool plasticTurn() {
    std::vector<std::string> scenes = Rotation::plasticScenes;
    if (Rotation::withMiniGames) scenes.insert(scenes.end(), 2, "MiniGame-1"); // they come more often
    if (!Rotation::play(std::move(scenes))) return false;
    // Noted only once a scene was found, so a department without scenes doesn't count as having
    // had its turn.
    Rotation::lastPlayed = "PlasticSurgery";
    return true;
}

const DepartmentEntry plasticSurgery({.selection = "PlasticSurgery", .turn = 2, .takeTurn = plasticTurn});
