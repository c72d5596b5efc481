// The lens menu: a lens turns and shows its strength, and the buttons slide in.
#include "department.h"
#include "kit/kit.h"
#include "menus.h"

namespace Eye {
// lensMenu fills these fields after adding the behaviour. rotatingLense and lenseText must be set
// before the first everyFrame, which uses both without a check.
class MainMenu : public Behaviour {
public:
    Ref<Object> rotatingLense, playButton, rateButton, moreGamesButton;
    Ref<Text> lenseText;

    void firstFrame() override {
        start<&MainMenu::buttonsCome>();
        repeat<&MainMenu::LenseAnimation>(1, 2);
    }
    void everyFrame() override {
        // std::to_string writes six decimals, and the cut keeps the point and two digits after it:
        // a wrapped rotation of 90 becomes 0.900000 and shows as 0.90.
        std::string reading = std::to_string(wrapped(rotatingLense->rotation) / 100);
        lenseText->words = reading.substr(0, reading.find('.') + 3);
    }
    Routine LenseAnimation() {
        co_await seconds(0.1f);
        rotatingLense->turn(float(randomInt(-45, 155))).in(1).ease(Ease::Linear);
    }
    void PlayButtonClick() { playFrom(*playButton, 3.5f); }

private:
    // Play rises at 1 second, the other two at 1.5, and from 1.9 all three swell. The sizes follow
    // each other after 0.2 while a growth takes 0.3, so the shrinking starts before the swelling
    // is over.
    Routine buttonsCome() {
        co_await seconds(1);
        playButton->moveY(0).in(0.3f).ease(Ease::OutBack);
        co_await seconds(0.5f);
        for (auto& button : {moreGamesButton, rateButton}) button->moveY(0).in(0.3f).ease(Ease::OutBack);
        co_await seconds(0.4f);
        for (float size : {1.3f, 1.0f}) {
            for (auto& button : {playButton, moreGamesButton, rateButton}) button->grow(size).in(0.3f);
            co_await seconds(0.2f);
        }
    }
};

const SceneEntry lensMenu("MainScreen_Eye", [](Scene& scene) {
    addBackground(scene, "rooms/clinic-close");
    addTitle(scene, "Eye clinic", 84).object.at(20, 560);
    auto& menu = scene.add<MainMenu>();
    menu.rotatingLense = scene.image("Lens", "eye/menu/dial").at(0, 230).scaled(1.1f);
    Object& reading = scene.image("Reading", "eye/menu/reading").at(0, -95);
    menu.lenseText = addText(reading, "Strength", "", 56, {240, 64}, white).at(0, 5).get<Text>();
    // The slide ends at y 0 of the holder, so PlayPlace and Pages carry the resting places, and
    // Play's 1.4 is untouched by grow(1.0).
    constexpr float below = -700;
    menu.playButton = addButton(scene.child("PlayPlace").at(0, -330).scaled(1.4f), "Play", "kit/button-green", "Play",
                                calling<&MainMenu::PlayButtonClick>(menu)).at(0, below);
    Object& row = scene.child("Pages").at(0, -550);
    menu.rateButton = addPageButton(row, "Rate", "rate", "store page").at(-150, below);
    menu.moreGamesButton = addPageButton(row, "More", "more", "more games").at(0, below);
    // The menu keeps no Ref to this one, so it stands in place from the start.
    addPageButton(row, "Privacy", "check", "privacy policy").at(150, 0);
    furnishMenu(scene);
});
} // namespace Eye
