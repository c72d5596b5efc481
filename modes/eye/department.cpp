// The eye clinic, in the order of play: the level is chosen (selection), by the way also the patient (nurse-menu, patients).
// He is examined (check-up), looks through two glasses (eye-test), his eyes are cleaned (cleaning) and trained (boards, with
// answers and wires), and he gets lenses and glasses (fitting), after which the clinic has a screen of its own (finish).
#include "department.h"
#include "ads/ads-wrapper.h"
#include "kit/decorations.h"
#include "kit/patient.h"
#include "shell/level-end.h"

namespace Eye {
static const std::string selectionScene = "_SelectionScreen";

const EyeRow& levelHere() {
    const EyeRow* chosen = EyeLevel::find(chosenLevel);
    bool here = chosen && chosen->scene == game().sceneName;
    return here ? *chosen : *std::ranges::find(EyeLevel::all(), game().sceneName, &EyeRow::scene);
}

void playEyeLevel(int number) {
    chosenLevel = number;
    playLevel({.mode = ConstantsForMode::EyeMode, .won = [number] { levelKeys.won(number); }});
}

void levelProgression(const std::string& moment) { reportLevel("LevelProgression_Eye", moment, chosenLevel); }

int patientNumber() {
    int chosen = store().getInt(Keys::patient);
    return chosen < 1 || chosen > 4 ? 1 : chosen;
}
std::string patientCalled(int number) { return oneOf({"woman", "man", "girl", "boy"}, number); }

static void leaveByGear(const std::string& scene) {
    if (leaving()) return;
    levelProgression("BackToMenu");
    the<AdsWrapper>()->HideAllBanner();
    leaveFor(scene, loadingPanel(), bannerBreak(4, 2));
}

static void furnishRoom(Scene& scene) {
    bool here = game().sceneName == selectionScene;
    furnish(scene, selectionScene, [goal = here ? "ModeSelection" : selectionScene] { leaveByGear(goal); });
}
void furnishLevel(Scene& scene) {
    Music::play("eye/music");
    furnishRoom(scene);
}
void furnishMenu(Scene& scene) {
    Music::play("eye/menu-music");
    furnishRoom(scene);
}

// The eye on the hub's page looks at the finger, and blinks.
static void openEye(Object& picture) {
    picture.image("White", "shell/hub/eye-white");
    auto& ball = picture.child("Socket").at(0, -8).image("Ball", "shell/hub/eye-ball").add<Eyeball>();
    ball.minX = -38, ball.maxX = 38, ball.minY = -5, ball.maxY = 7;
    picture.image("Lids", "shell/hub/eye-lids");
    picture.image("Closed", "shell/hub/eye-closed").add<Blinks>([](Blinks& lids) {
        lids.pauses = {2.5f, 3.5f, 5}, lids.closed = 0.5f;
    });
}

const DepartmentEntry eye({.mode = ConstantsForMode::EyeMode,
                           .selection = selectionScene,
                           .effects = {{{effectsKey}}},
                           .page = {.place = 3,
                                    .name = "Eye clinic",
                                    .door = "Entereye",
                                    .picture = "shell/hub/eye",
                                    .words = "Tests, drops and new glasses",
                                    .key = "MODE_2_unlock",
                                    .price = 200,
                                    .event = "EyeSurgery",
                                    .paint = openEye}});
} // namespace Eye
