// The department's own front door, for a start without the rest of the hospital.
#include "department.h"
#include "figure.h"
#include "kit/fade.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/links.h"
#include "kit/popups.h"
#include "kit/sounds.h"

namespace FatSurgery {
class MainMenuScript : public Behaviour {
public:
    // The scene entry fills these after adding the script; AnimationRun and PlayButtonPress use
    // them without asking whether they are set.
    Ref<Object> bg, logo, play, more, rate;

    void firstFrame() override { start<&MainMenuScript::AnimationRun>(); }
    void everyFrame() override { // the player is drawn into the picture
        if (!playButtonCick) return;
        // t runs from 0 to 1 in one second of game time and stops there. The curve starts and ends
        // gently: t = 0.25 gives about 0.16, and t = 0.5 gives 0.5.
        t = std::min(1.0f, t + game().delta(Clock::Game));
        game().scene->viewHeight = std::lerp(worldHeight, endSize, t * t * (3 - 2 * t));
    }
    void PlayButtonPress() {
        // If the leave is refused, nothing else may change, or the menu would stay without its
        // Play button.
        if (!leaveFor(selectionScene, {}, wayIn())) return;
        playSound("play-tap");
        playButtonCick = true;
        StaticVariables::invited = 0; // nobody is chosen yet
        play->hide();
        more->moveX(-520).in(0.3f).ease(Ease::InBack);
        rate->moveX(520).in(0.3f).ease(Ease::InBack);
        // This growth takes 5 seconds, longer than the 3 before the curtain in wayIn, so the
        // picture is still moving when the curtain begins to fall.
        bg->grow(1.15f).in(5).ease(Ease::OutQuad);
    }

private:
    static constexpr float endSize = 6; // world units that are seen then
    bool playButtonCick = false;
    float t = 0;

    Routine wayIn() {
        co_await seconds(3);
        co_await curtainFalls();
    }
    // The sign drops to 480 and then sways between there and 464. The side buttons follow one
    // after the other, at 1 and 1.2 seconds.
    Routine AnimationRun() {
        co_await seconds(0.5f);
        logo->moveY(480).in(0.2f).ease(Ease::Linear);
        co_await seconds(0.5f);
        logo->moveY(464).in(1).ease(Ease::InOutSine).loop(Loop::PingPong);
        more->moveX(-320).in(0.4f).ease(Ease::OutBack);
        co_await seconds(0.2f);
        rate->moveX(320).in(0.4f).ease(Ease::OutBack);
    }
};

// Nothing here listens to it, but the foot surgery does.
static void SoundButton(Object& button) {
    playSound("button-tap");
    // A stored 0 means that sound is on. So off is the state after this press: 0 becomes 1, and
    // the icon changes to sound-off.
    bool off = store().getInt("Sound") == 0;
    store().set("Sound", off ? 1 : 0);
    button["Icon"].get<Image>().show(off ? "kit/sound-off" : "kit/sound-on");
}

const SceneEntry mainMenu("MainMenu_Fat", [](Scene& scene) {
    auto& menu = scene.add<MainMenuScript>();
    menu.bg = scene.child("bg");
    // The background and both patients hang on bg, so that its growth in PlayButtonPress takes
    // them all along.
    addBackground(scene, "rooms/waiting-room").moveTo(*menu.bg);
    addStanding(*menu.bg, "woman", veryRound).object.at(130, -40).scaled(0.62f);
    addStanding(*menu.bg, "man", veryRound).object.at(-185, -120).scaled(0.62f);
    menu.logo = scene.image("Logo", "fat_surgery/front/sign").at(0, 900);
    addText(*menu.logo, "Words", "Fat surgery", 92, {560, 130}).at(0, 8);
    menu.play = addButton(scene, "PlayButton", "kit/button-green", "Play",
                          calling<&MainMenuScript::PlayButtonPress>(menu)).at(0, -590).scaled(1.15f);
    addPulse(*menu.play, 1.2f);
    // Both side buttons begin at 520 from the middle; AnimationRun brings them in to 320, and
    // PlayButtonPress sends them back out.
    menu.more = addPageButton(scene, "MoreAppButton", "more", "more games").at(-520, -590).scaled(0.9f);
    menu.rate = addPageButton(scene, "RateAppButton", "rate", "store page").at(520, -590).scaled(0.9f);
    addPageButton(scene, "Privacy", "check", "privacy policy").at(335, 645).scaled(0.7f);
    addRoundButton(scene, "SoundButton", "blue", store().getInt("Sound") == 0 ? "sound-on" : "sound-off",
                   [&scene] { SoundButton(scene["SoundButton"]); }).at(235, 645).scaled(0.7f);
    furnish(scene, selectionScene, [] { leaveFor("ModeSelection"); });
    addRoundButton(scene, "ExitButton", "red", "exit", [] { the<Exit_Vantor>()->ExitClicked(); }).at(-235, 645).scaled(0.7f);
});
} // namespace FatSurgery
