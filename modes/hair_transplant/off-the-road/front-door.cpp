// For a start without the rest of the hospital.
#include "kit/effects.h"
#include "kit/curtain.h"
#include "modes/hair_transplant/department.h"
#include "shell/front-door.h"

namespace HairTransplant {
// Places are relative to the parent: the splash passes the scene itself, while the menu passes a
// child that can slide in with the whole sign on it.
static void addSign(Object& parent) {
    parent.image("Board", "kit/panel-small").at(0, 490).scaled(0.95f, 0.62f);
    addHoppingWords(parent, "Title", "Hair transplant", 64, inkBlue).object.at(0, 545);
    parent.image("Comb", "hair_transplant/tools/comb").at(0, 440).scaled(0.8f);
}

// The buttons come one after the other, and then the sign. From then on Play answers.
static void lookAtMenu(Scene& scene) {
    addBackground(scene, "rooms/waiting-room");
    Object& sign = scene.child("Sign").at(0, 500);
    addSign(sign);
    scene.image("Woman", "patients/woman/figure").at(0, -90).scaled(0.9f);
    float comes = 1;
    for (const char* name : {"PlayPlace", "Rate", "More"}) {
        Object& button = scene[name];
        // The size is read before scaled(0) wipes it out, so that the button grows back to what it
        // was given.
        Vec2 size = button.scale;
        button.scaled(0).grow(size).after(comes).in(0.3f).ease(Ease::OutBack).onStart([] { playSound("hair_transplant/pop"); });
        // The buttons start at 1, 1.25 and 1.5 s and take 0.3 s each, so the last one stands at
        // 1.8 s, just before the sign sets off at 1.9.
        comes += 0.25f;
    }
    Button& play = scene["Play"].get<Button>();
    play.interactable = false;
    sign.move({}).after(1.9f).in(0.8f).ease(Ease::OutBack).onStart([] { playSound("popup-woosh"); });
    // The slide ends at 1.9 + 0.8 = 2.7 s. The swing moves the same sign, so it waits until 2.9,
    // and its start is what unlocks Play.
    sign.moveY(-14).after(2.9f).in(1).ease(Ease::InOutSine).loop(Loop::PingPong).onStart([&play] { play.interactable = true; });
    furnishHair(scene, [] { leaveByGear("ModeSelection"); });
}

static Routine wayIn() {
    the<Curtain>()->closeAndOpen();
    co_await seconds(0.5f);
    loadingPanel()->show();
    co_await seconds(1.8f);
}

// Play clears showsDays, which the waiting room reads in openPanel(): with it false, that opens
// the people and not the days of one patient.
const FrontDoorEntry frontDoor({
    .splash = {.name = "Splash_Hair",
               .switchesOn = {"keysound", "SfxKeySound", "isapplaunchedfirsttime"},
               .looks =
                   [](Scene& scene) {
                       addBackground(scene, "rooms/waiting-room");
                       addSign(scene);
                   }},
    .menu = "MainScreen_Hair",
    .looks = lookAtMenu,
    .play = {.at = {0, -600},
             .size = 1.15f,
             .pauses = {1.5f, 1.05f, 0.2f},
             .beats = 1.1f,
             .leadsTo = selectionScene,
             .way = wayIn,
             .then = [] { store().setBool(showsDays, false); }},
    .links = {{"Rate", "rate", "store page", {325, -600}, 0.9f},
              {"More", "more", "more games", {-325, -600}, 0.9f},
              {"Privacy", "check", "privacy policy", {335, 645}, 0.7f}},
});
} // namespace HairTransplant
