// The waiting room of the heart clinic. Whoever steps forward is treated from now on.
#include "ads/ads-wrapper.h"
#include "department.h"
#include "kit/curtain.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/picker.h"
#include "kit/sounds.h"

namespace Heart {
class WaitingRoom : public Behaviour {
public:
    Ref<Picker> people;

    void firstFrame() override {
        newPatient = false;
        if (!*Chosen::levelLeft) return;
        loadingPanel()->show(); // he has chosen already
        later<&WaitingRoom::goOn>(1);
    }
    void goOn() { choose(people->newest() + 1); }
    void choose(int tag) {
        if (leaving()) return;
        playSound("play-tap");
        Chosen::patient = tag;
        leaveFor("GPSelectionScreen", {}, curtainFalls());
    }
    // For a video that was watched to its end. His door takes a moment to open.
    void unlock(int number) {
        openPatient(number);
        newPatient = false; // he stands before him
        later<&WaitingRoom::opened>(0.5f);
    }
    void opened() {
        people->refresh();
        playSound("tool-found");
    }
};

// Whoever is locked waits behind a door, and a sign tells what brings him.
static void dressLock(Object& lock) {
    lock.image("Door", "heart/selection/glass-door").toBack();
    lock["Padlock"].scaled(1.3f);
    Object& sign = lock.image("Sign", "kit/button-blue").at(0, -135);
    sign.image("Video", "kit/video").at(-72, 4);
    addText(sign, "Words", "Meet me", 40, {150, 60}, white).at(34, 4);
}

const SceneEntry patientSelection("CharacterSelection_Heart", [](Scene& scene) {
    addBackground(scene, "rooms/waiting-room");
    addText(scene, "Title", "Who is next?", 60, {480, 84}).at(0, 640);
    auto& manager = scene.add<WaitingRoom>();
    std::vector<Choice> all;
    for (int number = 1; number <= patients; number++)
        all.push_back(
            {.name = "Patient" + std::to_string(number),
             .look = [number](Object& figure) { figure.get<Image>().show("patients/" + patientCalled(number) + "/figure"); },
             .choose = [&manager, number] { manager.choose(number); },
             .isOpen = [number] { return isPatientOpen(number); },
             .whenClosed = [&manager,
                            number] { the<AdsWrapper>()->ShowRewardedAd(calling<&WaitingRoom::unlock>(manager, number)); }});
    Picker& picker = addPicker(
        scene, "People", std::move(all),
        {.button = "patients/man/figure", .columns = 1, .rows = 1, .lockAt = {0, 20}, .arrows = {325, -300}, .scale = 1.05f});
    picker.object.at(0, -160);
    for (auto& figure : picker.buttons) dressLock((*figure)["Lock"]);
    manager.people = picker;
    furnishRoom(scene);
});
} // namespace Heart
