// The clinic's entrance: eight levels, each behind the one before it.
#include "ads/ads-wrapper.h"
#include "department.h"
#include "kit/hint.h"
#include "kit/kit.h"
#include "shell/departments.h"

namespace Eye {
static Routine wayIn() {
    co_await bannerAndBreak(0, 1, AdPlacement::SelectionScene, 0);
    co_await curtainFalls();
}

// Next keeps the patient; whoever picks a level begins with the first.
static void play(int levelno) {
    if (leaving()) return;
    if (howHeCame != Came::ByNext) store().set(Keys::patient, 1);
    chosenLevel = levelno;
    levelProgression("Started");
    leaveFor(EyeLevel::find(levelno)->scene, loadingPanel(), wayIn());
}

const SceneEntry selection("_SelectionScreen", [](Scene& scene) {
    addBackground(scene, "eye/selection/entrance");
    addText(scene, "Title", "Eye clinic", 60, {480, 84}).at(0, 640);

    bool allWon = levelKeys.isWon(levelKeys.count);
    std::vector<Choice> choices;
    for (int level = 1; level <= levelKeys.count; level++)
        choices.push_back({.name = "Level" + std::to_string(level),
                           .look =
                               [level](Object& button) {
                                   std::string number = std::to_string(level);
                                   button.image("Picture", "eye/selection/level-" + number).at(-2, 30);
                                   addText(button, "Number", number, 36, {70, 40}, white).at(0, -84);
                                   if (levelKeys.isWon(level)) button.image("Treated", "kit/tick").at(-80, 84);
                               },
                           .choose = [level] { play(level); },
                           .isOpen = [level] { return levelKeys.isOpen(level); }});
    addPicker(
        scene, "Levels", std::move(choices),
        {.button = "eye/selection/door", .columns = 2, .rows = 4, .gap = {270, 262}, .lockAt = {74, -78}, .pointsOut = !allWon})
        .object.at(0, 20);

    // Any of the four patients may come first, and another one when all is done.
    Object& patients = addButton(scene, "Patients", "kit/button-blue", "Patients", [] {
                           leaveFor("SelectionScene_Eye", {}, curtainFalls());
                       }).at(0, -610);
    if (allWon) hint().tap(patients);
    furnishMenu(scene);

    // After the last level, Next leads to any of the first four.
    int next = chosenLevel < levelKeys.count ? chosenLevel + 1 : randomInt(1, 5);
    if (howHeCame == Came::ByNext) beginsWith = "Level" + std::to_string(next);
});
} // namespace Eye
