// The department's own front door, for a start without the rest of the hospital.
#include "department.h"
#include "kit/effects.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/links.h"
#include "kit/sounds.h"

namespace GeneralHospital_Module {
// Registers two scenes: a title that goes on by itself after three seconds, and a menu whose play
// button beats until it is pressed. The first finds the second by its scene name, so the two
// strings must agree. In the menu the behaviour gets its reference to the button's place while the
// scene is built, before its first frame starts the beating.
class StartingSceneManager : public Behaviour {
public:
    void firstFrame() override { later<&StartingSceneManager::goOn>(3); }
    void goOn() { leaveFor("Splash_Genral", {}); }
};

class SplashScript : public Behaviour {
public:
    Ref<Object> playBtn;

    void firstFrame() override { start<&SplashScript::PlayBtnAnim>(); }
    // The test keeps a second press from sounding again and starting another change of scene while
    // one is under way.
    void PlayClicked() {
        if (leaving()) return;
        playSound("button-tap");
        leaveFor(selectionScene, addLoading(), wait(4));
    }

    // One beat or two, again and again.
    Routine PlayBtnAnim() {
        for (;;) {
            co_await seconds(1);
            // The upper bound is left out, so 3 means two beats at most. A beat takes 0.2 seconds,
            // out and back, after a pause of one second.
            for (int beats = randomInt(1, 3); beats > 0; beats--) {
                playBtn->grow(1.15f).in(0.1f);
                co_await seconds(0.1f);
                playBtn->grow(1).in(0.1f);
                co_await seconds(0.1f);
            }
        }
    }
};

const SceneEntry start("Start_Genral", [](Scene& scene) {
    addBackground(scene, "rooms/corridor");
    addHoppingWords(scene, "Words", "General hospital", 76, inkBlue).object.at(0, 480);
    scene.add<StartingSceneManager>();
});

const SceneEntry splash("Splash_Genral", [](Scene& scene) {
    addBackground(scene, "rooms/corridor");
    addHoppingWords(scene, "Title", "General hospital", 76, inkBlue).object.at(0, 480);
    scene.image("Nurse", "people/nurse/figure").at(0, -75).scaled(0.96f);
    auto& splash = scene.add<SplashScript>();
    // What beats is this place, not the button in it, so the button keeps its own scale: at the
    // peak it appears at 1.15 * 1.2 = 1.38.
    splash.playBtn = scene.child("PlayPlace").at(0, -615);
    addButton(*splash.playBtn, "Play", "kit/button-green", "Play", calling<&SplashScript::PlayClicked>(splash)).scaled(1.2f);
    addLinks(scene, {325, -120}, {0, -115});
    furnishRoom(scene);
});
} // namespace GeneralHospital_Module
