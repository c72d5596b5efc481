// The waiting room of the injection department.
#include "modes/injection/selection.h"
#include "modes/injection/loading.h"
#include "modes/injection/settings-button.h"
#include "kit/kit.h"
#include "kit/patient.h"

namespace Injection_Module {
// The returned parent is hidden, not the padlock, so one show() reveals the padlock and whatever
// else the caller hangs under it.
static Object& addLock(Object& button, Vec2 place) {
    Object& lock = button.child("Lock");
    lock.image("Padlock", "kit/padlock").at(place).scaled(0.6f);
    return lock.hidden();
}

// Doors stand in two rows of four. Patient 1 is at x -285, patient 4 at 285, and patient 5 starts
// the second row at -285 again.
static void addDoor(Object& parent, SelectionScene& room, int patient) {
    std::string number = std::to_string(patient);
    Object& door = parent.image("Patient" + number, "injection/selection/door-" + number);
    door.at(-285 + 190 * float((patient - 1) % 4), patient <= 4 ? -262 : -458).scaled(0.85f);
    door.image("Portrait", "patients/" + patientName(patient) + "/portrait").at(0, 16).scaled(0.63f);
    // The shade goes behind the padlock but, as part of the lock, still covers the portrait added
    // earlier. The number is added afterwards and stays readable on top.
    addLock(door, {58, -62}).image("Shade", "injection/selection/door-dark").toBack();
    addText(door, "Number", number, 30, {70, 34}).at(0, -81);
    // Stored levels count from 0 while patients count from 1. The door and its check-up button
    // share this action, so either one records the same level.
    Action remember = calling<&SelectionScene::SetMyUnlockLevel>(room, patient - 1);
    door.add<Button>().clicked += calling<&SelectionScene::CharacterSelected>(room, patient);
    door.get<Button>().clicked += remember;

    Object& checkUp = door.image("CheckUp" + number, "injection/selection/check-up").at(66, 84).scaled(0.7f);
    checkUp.add<Button>().clicked += calling<&SelectionScene::CheckUpSelected>(room, patient);
    checkUp.get<Button>().clicked += remember;
    // Both lists are filled together in patient order, so index 0 is patient 1 in each. Doors must
    // be added in ascending order to keep it so.
    room.levels.push_back(door);
    room.checkUps.push_back(checkUp);
}

// The buttons divide a width of 756 evenly around the centre. With 4 levels each has 189, the
// first stands at -283.5 and the size is the full 0.78. With 10 each has 75.6, the first stands at
// -340.2 and the size drops to 0.468. Shrinking begins above 6 levels, where the share falls below
// 126.
static void addProcessLevel(Object& parent, SelectionScene& room, int level, int levels) {
    std::string number = std::to_string(level);
    Object& button = parent.image("Level" + number, "injection/selection/extra-level");
    float width = 756 / float(levels);
    button.at(width * (float(level) - float(levels + 1) / 2), -630).scaled(0.78f * std::min(1.0f, width / 126));
    addText(button, "Number", number, 30, {70, 34}).at(0, -42);
    // These levels continue the numbering of the patients from firstLevel on. The choice is
    // recorded by the first handler, before FirstLevel is asked to start it.
    button.add<Button>().clicked +=
        calling<&SelectionScene::SetMyUnlockLevel>(room, Injection::LevelChoice::firstLevel + level - 1);
    button.get<Button>().clicked += calling<&SelectionScene::FirstLevel>(room, level);
    room.InjectionHyperlevels.push_back(button.add<Injection::HyperInjectionLevels>());
    auto& entry = *room.InjectionHyperlevels.back();
    entry.levelButton_ = button.get<Button>();
    entry.Lock_ = addLock(button, {42, 44});
    // Level 1 is open from the start. The rest begin locked, and the entry keeps both the lock and
    // the button so that it can open them later.
    if (level > 1) {
        entry.Lock_->show();
        entry.levelButton_->interactable = false;
    }
}

const SceneEntry selection("SelectionScene_Injection", [](Scene& scene) {
    addBackground(scene, "injection/selection/waiting-room");
    auto& room = scene.add<SelectionScene>();
    room.switchNextScene_ = addSceneSwitch(scene);
    addText(scene, "Title", "Waiting room", 56, {480, 80}).at(0, 645);

    Object& carousel = scene.child("Carousel").at(0, 200);
    for (int patient = 1; patient <= 8; patient++) {
        Object& figure = carousel.image("Figure" + std::to_string(patient),
                                        "patients/" + patientName(patient) + "/figure");
        // Patient 1 stands in the middle and the others wait 900 to the right, outside the view,
        // until an arrow brings them in.
        figure.at(patient == 1 ? 0 : 900, 0).scaled(0.62f);
        figure.add<Button>().clicked += calling<&SelectionScene::LoadScene>(room);
        addLock(figure, {0, -80}).scaled(2);
        room.cutomer.push_back(figure);
    }
    Object& left = addRoundButton(scene, "Left", "blue", "back", {}).at(-330, 180);
    // The action needs a Ref to the button itself, which exists only once the button has been
    // made. It is therefore created with an empty action, and the list is replaced here.
    left.get<Button>().clicked.actions = {calling<&SelectionScene::LeftArrow>(room, Ref(left))};
    Object& right = addRoundButton(scene, "Right", "blue", "next", {}).at(330, 180);
    right.get<Button>().clicked.actions = {calling<&SelectionScene::RightArrow>(room, Ref(right))};

    for (int patient = 1; patient <= 8; patient++) addDoor(scene, room, patient);
    // Levels are counted by probing scene names until the first gap: with 1, 2 and 4 present the
    // count is 2. With none the loop below does not run, so addProcessLevel is not asked to divide
    // by 0.
    int levels = 0;
    while (sceneExists("Injection " + std::to_string(levels + 1))) levels++;
    for (int level = 1; level <= levels; level++) addProcessLevel(scene, room, level, levels);

    addRoundButton(scene, "Back", "blue", "back", calling<&SelectionScene::backButton>(room))
        .at(-335, 645)
        .scaled(0.8f);
    addSettings(scene, Corner::Right, &SettingsButton::Mainmenu);
    room.loading = addLoading();
    room.exit = addExitPopup(scene);
});
} // namespace Injection_Module
