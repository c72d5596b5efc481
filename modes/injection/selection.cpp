// The waiting room: eight patients behind their doors, a look at each of them, and the levels beside them.
#include "ads/ads-wrapper.h"
#include "department.h"
#include "engine/device.h"
#include "kit/gear.h"
#include "kit/kit.h"
#include "kit/sounds.h"
#include "shell/level-end.h"

namespace Injection {
// For the popups after a level, and for those who count how levels go.
static void rememberPlayed(int index) {
    // The index counts from zero and the report from one: patient 3 comes in as 2, is reported as
    // 3 and is stored as 2.
    reportLevel("LevelProgression_Injection", "Started", index + 1);
    // goOn reads this number back after Next; below ExtraLevels::firstLevel it stands for a
    // patient, from there on for an extra level.
    store().set(Keys::played, index);
}

// The steps wait for one another, so the curtain does not fall before the ad break is over; after
// Next the ad break is left out.
static Routine wayIn(bool afterNext) {
    co_await seconds(0.5f);
    if (!afterNext) co_await adBreak(AdPlacement::SelectionScene);
    co_await curtainFalls();
}

static void treatPatient(int patient, bool checkUp) {
    // Once a change of scene is under way a further tap must do nothing, or it would report
    // another start, swap the chosen patient and turn atElbow over again.
    if (leaving()) return;
    rememberPlayed(patient - 1);
    Chosen::patient = patient;
    Chosen::atElbow = !Chosen::atElbow;
    // A treatment asks treatmentRoom(), after the choice above has been stored; a check-up of
    // patients 1 to 5 opens CharacterDetail_Injection, one of 6 to 8 goes to
    // GamePlay1_BD_Injection.
    std::string room = !checkUp ? treatmentRoom() : patient > 5 ? "GamePlay1_BD_Injection" : "CharacterDetail_Injection";
    leaveFor(room, loadingPanel(), wayIn(howHeCame == Came::ByNext));
}

static void playExtraLevel(int level) {
    // Extra levels are counted on from firstLevel: level 1 is stored as firstLevel itself, level 3
    // as firstLevel + 2. goOn undoes this sum, so the two must change together.
    rememberPlayed(ExtraLevels::firstLevel + level - 1);
    Music::stop();
    leaveFor("Injection " + std::to_string(level), loadingPanel(), adBreak(AdPlacement::SelectionScene));
}

// One patient beyond the treated ones is open: with none treated that is patient 1, with three
// treated 1 to 4.
static bool isOpen(int patient) { return patient <= treatedPatients() + 1; }

static void dressDoor(Object& door, int patient) {
    std::string number = std::to_string(patient);
    door.get<Image>().show("injection/selection/door-" + number);
    door.image("Portrait", "patients/" + patientName(patient) + "/portrait").at(0, 16).scaled(0.63f);
    addText(door, "Number", number, 30, {70, 34}).at(0, -81);
    if (patient <= treatedPatients()) door.image("Treated", "kit/tick").at(-62, -58);
    // This button starts a treatment by itself, past the picker's own choose, so it needs its own
    // test and stays hidden at a closed door.
    Object& checkUp =
        door.image("CheckUp" + number, "injection/selection/check-up").at(66, 84).scaled(0.7f).show(isOpen(patient));
    checkUp.add<Button>().clicked += [patient] { playSound("button-tap"), treatPatient(patient, true); };
}

// Doors and carousel share this list and differ in the prefix of the names and in the look. isOpen
// is a function, so the answer is worked out when it is asked for.
static std::vector<Choice> patients(const std::string& name, std::function<void(Object&, int)> look) {
    std::vector<Choice> all;
    for (int patient = 1; patient <= 8; patient++)
        all.push_back({.name = name + std::to_string(patient),
                       .look = [look, patient](Object& button) { look(button, patient); },
                       .choose = [patient] { treatPatient(patient, false); },
                       .isOpen = [patient] { return isOpen(patient); }});
    return all;
}

static std::vector<Choice> extraLevels() {
    std::vector<Choice> all;
    // Stops at the first number without a scene, so the numbering must have no gaps: with scenes
    // 1, 2 and 4 the list ends at 2. Through std::max level 1 is open even while the store holds
    // 0.
    for (int level = 1; sceneExists("Injection " + std::to_string(level)); level++)
        all.push_back({.name = "Level" + std::to_string(level),
                       .look =
                           [number = std::to_string(level)](Object& button) {
                               button.get<Image>().show("injection/selection/extra-level-" + number);
                               addText(button, "Number", number, 30, {70, 34}).at(0, -45);
                           },
                       .choose = [level] { playExtraLevel(level); },
                       .isOpen = [level] { return level <= std::max(1, store().getInt(ExtraLevels::openLevels)); }});
    return all;
}

// Straight into a single treatment, for those who work on it.
class DeveloperDoors : public Behaviour {
public:
    void everyFrame() override {
        constexpr std::pair<Key, const char*> doors[] = {{Key::Q, "WristGamePlay2"},
                                                         {Key::W, "BloodTest3_Injection"},
                                                         {Key::E, "GamePlay4_Injection"},
                                                         {Key::R, "GamePlay3_BD_Injection"},
                                                         {Key::T, "GamePlay4_BD_Injection"}};
        for (auto& [key, room] : doors)
            if (pointer().developerKey(key)) Chosen::patient = 2, leadsTo(room)();
    }
};

// After Next the newest patient follows, or the level after the one just played. After the last of either the player
// chooses.
static void goOn() {
    // After extra level 3 the stored number is firstLevel + 2, and adding 2 to the difference
    // gives Level4. With all eight patients treated the name becomes Patient9, which no choice
    // bears.
    int played = store().getInt(Keys::played);
    if (howHeCame != Came::ByNext) store().set(Keys::played, 0);
    else if (played < ExtraLevels::firstLevel) beginsWith = "Patient" + std::to_string(treatedPatients() + 1);
    else beginsWith = "Level" + std::to_string(played - ExtraLevels::firstLevel + 2);
}

const SceneEntry selection("SelectionScene_Injection", [](Scene& scene) {
    the<AdsWrapper>()->HideAllBanner();
    addBackground(scene, "injection/selection/waiting-room");
    addText(scene, "Title", "Waiting room", 56, {480, 80}).at(0, 645);

    // Who is looked at is also the one whom arrows and a tap mean; at first that is the newest.
    auto figure = [](Object& button, int patient) { button.get<Image>().show("patients/" + patientName(patient) + "/figure"); };
    // One column and one row make a page of one patient, which is why the page can stand for the
    // patient below: page 0 is patient 1.
    Picker& carousel = addPicker(scene, "Carousel", patients("Figure", figure),
                                 {.button = "patients/baby/figure",
                                  .columns = 1,
                                  .rows = 1,
                                  .pageWidth = 900,
                                  .lockAt = {235, -450},
                                  .arrows = {330, -20},
                                  .scale = 0.62f,
                                  .pointsOut = false});
    carousel.object.at(0, 200);
    carousel.turned += [&carousel] {
        if (!leaving()) Chosen::patient = carousel.page + 1; // or somebody else has been chosen meanwhile
    };

    Picker& doors = addPicker(scene, "Doors", patients("Patient", dressDoor),
                              {.button = "injection/selection/door-1",
                               .columns = 4,
                               .rows = 2,
                               .gap = {190, 196},
                               .lockAt = {58, -62},
                               .scale = 0.85f});
    doors.object.at(0, -360);
    for (auto& door : doors.buttons) (*door)["Lock"].image("Shade", "injection/selection/door-dark").toBack();
    addPicker(scene, "Levels", extraLevels(),
              {.button = "injection/selection/extra-level-1",
               .columns = 6,
               .rows = 1,
               .gap = {130, 0},
               .lockAt = {46, 54},
               .lockSize = 0.5f,
               .scale = 0.88f,
               .pointsOut = false})
        .object.at(0, -630);

    furnish(scene, "SelectionScene_Injection", [] { leaveFor("ModeSelection"); });
    addRateButton(scene["Settings"].get<Gear>());
    scene.add<DeveloperDoors>();
    goOn();
});
} // namespace Injection
