/*
 * Picks the next game by turns. goOn may repeat the last scene once; otherwise it asks the
 * departments in order, beginning after the one played last, until one takes its turn. plasticTurn
 * sets lastScene and lastPlayed before it leaves, since the next goOn reads them.
 */
#include "level-launcher.h"
#include "hub.h"
#include "scene-loader.h"

void Rotation::goOn() {
    rotates = true;
    if (std::exchange(*repeats, false) && !lastScene->empty()) return void(leaveFor(lastScene));
    auto all = departmentsInTurn();
    auto last = std::ranges::find(all, *lastPlayed, &Department::selection);
    if (last != all.end()) std::ranges::rotate(all, last + 1);
    for (auto* department : all)
        if (department->takeTurn()) return;
}

int Rotation::another(Static<int>& last, int a, int b) {
    // If b is a + 1 there is one number to draw, and without the second condition the loop would
    // not end.
    int next = randomInt(a, b);
    while (next == last && b - a > 1) next = randomInt(a, b);
    return last = next;
}

void Rotation::enter(const std::string& scene) {
    if (changeScene(scene)) countFirstMode(scene);
}

static bool plasticTurn() {
    static Static<int> last;
    std::vector<std::string> scenes = Rotation::plasticScenes;
    std::erase_if(scenes, [](auto& name) { return !sceneExists(name); });
    if (scenes.empty()) return false;
    Rotation::lastScene = scenes[size_t(Rotation::another(last, 0, int(scenes.size())))];
    Rotation::lastPlayed = "PlasticSurgery";
    leaveFor(Rotation::lastScene);
    return true;
}

const DepartmentEntry plasticSurgery({.selection = "PlasticSurgery", .turn = 2, .takeTurn = plasticTurn});
