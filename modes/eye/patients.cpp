// Four patients wait for the doctor. The one who steps forward is examined.
#include "department.h"
#include "kit/hint.h"
#include "kit/kit.h"
#include "menus.h"

namespace Eye {
// A patient in front. He comes in from the left each time.
class CharacterSelect_Eye : public Behaviour {
public:
    int characterPrefKey = 1;

    void activated() override { object.move({}); }
    void deactivated() override { object.at(-1083, 0); }
    void tapped() override {
        if (leaving()) return;
        hint().off();
        playSound("character-selection");
        store().set(MyConstants_Eye::SELECTED_CHARACTER, characterPrefKey);
        leaveFor("GamePlayCommon", {}, throughLoading(2.5f));
    }
};

class SelectionManager_Eye : public Behaviour {
public:
    std::vector<Ref<Object>> frontCharacters, backCharacters;
    int selectedCharacterIndex = 0;

    void firstFrame() override { hint().tap(frontCharacters[0]); }
    void RightButton() { turn(1); }
    void LeftButton() { turn(-1); }

private:
    void turn(int by) {
        if (leaving()) return;
        hint().off();
        playSound("popup-woosh");
        int count = int(frontCharacters.size());
        selectedCharacterIndex = (selectedCharacterIndex + by + count) % count;
        for (int i = 0; i < count; i++) {
            frontCharacters[size_t(i)]->show(i == selectedCharacterIndex);
            backCharacters[size_t(i)]->show(i != selectedCharacterIndex);
        }
    }
};

const SceneEntry patients("SelectionScene_Eye", [](Scene& scene) {
    addBackground(scene, "rooms/waiting-room");
    addTitle(scene, "Who is next?", 64).object.at(20, 630);
    Object &back = scene.child("Back").at(0, -190), &front = scene.child("Front").at(0, -260);
    auto& manager = scene.add<SelectionManager_Eye>();
    constexpr float places[] = {-325, 325, -215, 215};
    for (int number : {1, 2, 3, 4}) {
        std::string figure = "patients/" + patientCalled(number) + "/figure";
        Object& waiting = back.image("Waiting" + std::to_string(number), figure).at(places[number - 1], 0).scaled(0.36f);
        waiting.show(number > 1);
        Object& shown = front.image("Patient" + std::to_string(number), figure).at(-1083, 0).scaled(0.85f).show(number == 1);
        shown.add<CharacterSelect_Eye>().characterPrefKey = number;
        manager.backCharacters.push_back(waiting), manager.frontCharacters.push_back(shown);
    }
    addRoundButton(scene, "LeftButton", "blue", "back", calling<&SelectionManager_Eye::LeftButton>(manager)).at(-325, -560);
    addRoundButton(scene, "RightButton", "blue", "next", calling<&SelectionManager_Eye::RightButton>(manager)).at(325, -560);
    furnishMenu(scene);
});
} // namespace Eye
