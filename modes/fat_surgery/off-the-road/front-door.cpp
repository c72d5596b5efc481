// For a start without the rest of the hospital.
#include "kit/curtain.h"
#include "kit/popups.h"
#include "modes/fat_surgery/department.h"
#include "modes/fat_surgery/figure.h"
#include "shell/front-door.h"

namespace FatSurgery {
// The player is drawn into the picture.
class Zoom : public Behaviour {
public:
    float t = 0;
    void everyFrame() override {
        // The step is cut off at 1, so the view ends exactly at 6 world units after one second,
        // however long the frames are.
        t = std::min(1.0f, t + game().delta(Clock::Game));
        game().scene->viewHeight = std::lerp(worldHeight, 6.0f, t * t * (3 - 2 * t));
    }
};

// Nothing here listens to it, but the foot surgery does.
static void switchSound() {
    playSound("button-tap");
    // The value before the press decides: a stored 0 means that sound is on, so this press turns
    // it off and stores 1.
    bool off = store().getInt("Sound") == 0;
    store().set("Sound", int(off));
    (*game().scene)["SoundButton/Icon"].get<Image>().show(off ? "kit/sound-off" : "kit/sound-on");
}

// "PlayPlace", "More", "Rate" and "Privacy" are only looked up here, so they must already be in
// the scene when this runs.
static void lookAtMenu(Scene& scene) {
    Object& picture = scene.child("bg");
    addBackground(scene, "rooms/waiting-room").moveTo(picture);
    addStanding(picture, "woman", veryRound).object.at(130, -40).scaled(0.62f);
    addStanding(picture, "man", veryRound).object.at(-185, -120).scaled(0.62f);
    Object& sign = scene.image("Logo", "fat_surgery/front/sign").at(0, 900);
    addText(sign, "Words", "Fat surgery", 84, {560, 130}).at(0, 8);
    sign.moveY(480).after(0.5f).in(0.2f).ease(Ease::Linear);
    // The fall ends at 0.5 + 0.2 = 0.7 seconds and the swaying begins at 1, so the two moves never
    // pull at the sign together.
    sign.moveY(464).after(1).in(1).ease(Ease::InOutSine).loop(Loop::PingPong);
    addPulse(scene["PlayPlace"], 1.2f);
    scene["More"].moveX(-320).after(1).in(0.4f).ease(Ease::OutBack);
    scene["Rate"].moveX(320).after(1.2f).in(0.4f).ease(Ease::OutBack);
    // Beside the privacy button the sound button stands at 235; if that one isn't shown, it takes
    // its place at 335.
    addRoundButton(scene, "SoundButton", "blue", store().getInt("Sound") == 0 ? "sound-on" : "sound-off", switchSound)
        .at(scene["Privacy"].shown() ? 235 : 335, 645)
        .scaled(0.7f);
    furnish(scene, selectionScene, [] { leaveFor("ModeSelection"); });
    addRoundButton(scene, "ExitButton", "red", "exit", [] { the<ExitQuestion>()->ask(); }).at(-235, 645).scaled(0.7f);
}

// The side buttons go back out to 520, where the links below place them at first. The zoom is
// added only now, so its second counts from here.
static void goIn() {
    Scene& scene = *game().scene;
    Progress::invited = 0; // nobody is chosen yet
    scene["PlayPlace"].hide();
    scene["More"].moveX(-520).in(0.3f).ease(Ease::InBack);
    scene["Rate"].moveX(520).in(0.3f).ease(Ease::InBack);
    scene["bg"].grow(1.15f).in(5).ease(Ease::OutQuad);
    scene.add<Zoom>();
}

// The wait leaves time for the one-second zoom to end before the curtain falls.
static Routine wayIn() {
    co_await seconds(3);
    co_await curtainFalls();
}

const FrontDoorEntry frontDoor({
    .menu = "MainMenu_Fat",
    .looks = lookAtMenu,
    .play = {.size = 1.15f, .sound = "play-tap", .leadsTo = selectionScene, .way = wayIn, .then = goIn},
    .links = {{"More", "more", "more games", {-520, -590}, 0.9f},
              {"Rate", "rate", "store page", {520, -590}, 0.9f},
              {"Privacy", "check", "privacy policy", {335, 645}, 0.7f}},
    .linksWait = 0,
});
} // namespace FatSurgery
