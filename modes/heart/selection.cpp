// The hall of the heart clinic: eight levels, and the way to the patients.
#include "ads/ads-wrapper.h"
#include "chest.h"
#include "department.h"
#include "gift.h"
#include "engine/device.h"
#include "kit/curtain.h"
#include "kit/hint.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/picker.h"
#include "kit/sounds.h"

namespace Heart {
static const std::string selectionArt = "heart/selection/";

class Selection : public Behaviour {
public:
    // Cleared here and not in the scene's builder, which still reads it for the portrait, the hint
    // and the page that the picker opens at.
    void firstFrame() override { Chosen::levelLeft = false; }
    void play(int tag) {
        // Has to be set before leaving, because the operating room finds its row by this number.
        Chosen::level = tag;
        log("GP_NO :" + std::to_string(tag));
        analytics("Quillix_LevelStarted_Heart" + std::to_string(tag));
        leaveFor(sceneOf(tag), loadingPanel(), bannerAndBreak(1.7f, 1, AdPlacement::SelectionScene, 1.7f));
    }
};

static void dressCard(Object& card, int level) {
    std::string number = std::to_string(level);
    card.image("Picture", selectionArt + "level-" + number).at(-5, 40);
    addText(card, "Number", "Level " + number, 38, {200, 50}, white).at(-5, -78);
    if (levelKeys.isWon(level)) card.image("Treated", "kit/tick").at(-92, 104);
}

// The heart that lives here blinks and beats.
static void addMascot(Scene& scene) {
    Object& heart = scene.image("Heart", selectionArt + "heart").at(-165, -385).scaled(0.72f);
    heart.image("Eyes", selectionArt + "eyes").at(0, -30).add<Flipbook>([](Flipbook& eyes) {
        // One round is 2.8 + 0.1 + 0.1 = 3 long, and the eyes are fully open for 2.8 of it.
        eyes.pages = {{selectionArt + "eyes", 2.8f}, {selectionArt + "eyes-half", 0.1f}, {selectionArt + "eyes-closed", 0.1f}};
    });
    heart.image("Smile", selectionArt + "smile").at(0, -90);
    addPulse(heart, 1.05f, 0.5f);
}

// Nothing is left to do for him: now the next one has his turn.
static bool isCured() { return *Chosen::levelLeft && Chosen::level == levelKeys.count; }

// Who is treated. His portrait leads to the patients, and pulses when a new one has come.
static void addPatientsDoor(Scene& scene) {
    Patient& chosen = addFace(scene, chosenPatient(), {170, -385});
    // The order of the tests counts: after the last level levelLeft is true as well, so isCured()
    // has to be asked first. Coming back from level 3 shows him brave, from the last one happy,
    // and without a level just left he is ill.
    chosen.feel(isCured() ? Patient::Happy : *Chosen::levelLeft ? Patient::Brave : Patient::Ill);
    Object& door = *chosen.object.parent;
    door.name = "Patients";
    door.scaled(2.6f);
    Object& sign = door.image("Sign", "kit/button-blue").at(0, -64).scaled(0.34f);
    sign.get<Image>().takesHits = true; // it reaches below the door
    addText(sign, "Words", "Patients", 46, {210, 70}, white).at(0, 4);
    door.add<Button>().clicked += [] {
        playSound("play-tap");
        leaveFor("CharacterSelection_Heart", {}, curtainFalls());
    };
    if (*newPatient) addPulse(door, 1.1f);
    // Only one thing is pointed at: when this hint shows the door, pointsOut is false for the
    // picker.
    if (isCured()) hint().tap(door);
}

const SceneEntry selection("GPSelectionScreen", [](Scene& scene) {
    the<AdsWrapper>()->HideAllBanner();
    addBackground(scene, selectionArt + "hall");
    addText(scene, "Title", "Heart clinic", 60, {480, 84}).at(0, 640);
    if (levelKeys.isWon(levelKeys.count)) addDiploma(scene).at(20, -150).scaled(0.3f);
    addMascot(scene);
    addPatientsDoor(scene);

    // Added before the choices are made, as each of them keeps a reference to it. The level itself
    // is captured by value, since the loop's variable is gone when a card is tapped.
    auto& manager = scene.add<Selection>();
    std::vector<Choice> levels;
    // Levels 1 to 3 need only their key. From 4 on a SurgeryLevel with that number must exist too,
    // or the card stays locked.
    for (int level = 1; level <= levelKeys.count; level++)
        levels.push_back({.name = "Level" + std::to_string(level),
                          .look = [level](Object& card) { dressCard(card, level); },
                          .choose = [&manager, level] { manager.play(level); },
                          .isOpen = [level] { return levelKeys.isOpen(level) && (level < 4 || SurgeryLevel::find(level)); }});
    PickerLook look{.button = selectionArt + "card",
                    .columns = 2,
                    .rows = 2,
                    .gap = {290, 310},
                    .lockAt = {86, -106},
                    .arrows = {330, 0},
                    .pointsOut = !isCured()};
    // Cards count from 0 and levels from 1, so the number of the level just left is already the
    // index of the next: after level 3 it is 3, the card of level 4. After the last level min()
    // keeps it on the last card.
    if (*Chosen::levelLeft) look.opensAt = [] { return std::min(*Chosen::level, levelKeys.count - 1); }; // the next one
    Picker& picker = addPicker(scene, "Levels", std::move(levels), look);
    picker.object.at(0, 230);
    // The shade goes behind the other parts of the lock, so that it darkens the card and not the
    // lock's own picture.
    for (auto& card : picker.buttons) (*card)["Lock"].image("Shade", selectionArt + "shade").toBack();
    furnishRoom(scene);
});
} // namespace Heart
