// The department's own front door, for a start without the rest of the hospital: its splash and its menu.
#include "department.h"
#include "kit/effects.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/links.h"
#include "kit/sounds.h"

namespace FootSurgery_Module {
// The key that created writes and the keys that firstFrame counts both come from here, so they
// can't drift apart: level 3 gives "Surgery3".
static std::string winKey(int level) { return "Surgery" + std::to_string(level); }

// Counts the levels that were played.
class SplashManager : public Behaviour {
public:
    // As soon as FirstLaunch holds anything but 0 this leaves the store alone, so a later start
    // can't overwrite what the player has reached.
    void created() override {
        if (store().getInt("FirstLaunch") != 0) return;
        store().set("FirstLaunch", 1);
        store().set(winKey(1), 1);
    }
    void firstFrame() override {
        // This merely sets the departure for half a second later, so the count below is stored and
        // logged before the scene changes.
        later<&SplashManager::loadScene>(0.5f);
        int played = 0;
        // The comparison adds 1 for a key that holds exactly 1 and 0 for another value. With the
        // keys of levels 1 and 2 at 1 and the others at 0, played ends at 2.
        for (int level = 1; level <= levelKeys.count; level++) played += store().getInt(winKey(level)) == 1;
        store().set("LevelsPlayed", played);
        log("Played Levels Count: " + std::to_string(played));
    }
    void loadScene() { leaveFor("MainMenu_FootSurgery", {}); }
};

// A foot that waves, to and fro.
class MainMenuCharacterAnim : public Behaviour {
public:
    Ref<Image> character;

    void firstFrame() override {
        character = object.get<Image>();
        start<&MainMenuCharacterAnim::CharacterAnimation>();
    }
    // Loops without end at ten pictures a second. At picture 16 going up, 17 would be out of
    // range, so way becomes -1 and the picture stays for one more turn; then comes 15. A full
    // round is thus 32 pictures, or 3.2 seconds.
    Routine CharacterAnimation() {
        constexpr int last = 16;
        for (int picture = 1, way = 1;;) {
            character->picture = "foot/mascot/" + std::to_string(picture);
            co_await seconds(0.1f);
            if (picture + way < 1 || picture + way > last) way = -way; // the ends are seen twice
            else picture += way;
        }
    }
};

// Blinks once or twice, and rests for a second or two.
class NurseScript : public Behaviour {
public:
    Ref<Object> eyes;

    void firstFrame() override { start<&NurseScript::EyesBlinkingAnimation>(); }
    // Each blink is started as a routine of its own and not awaited, so its 0.2 seconds don't
    // lengthen the round. With two blinks and a pause of 1, the lids fall at 0 and 1 seconds and
    // the next round begins at 2.
    Routine EyesBlinkingAnimation() {
        for (;;) {
            int blinks = randomInt(1, 3), pause = randomInt(1, 3);
            for (int i = 0; i < blinks; i++) {
                if (i > 0) co_await seconds(1);
                start<&NurseScript::EyesBlinking>();
            }
            co_await seconds(float(pause));
        }
    }
    // The object is the picture of closed lids laid over the nurse, so show shuts her eyes and
    // hide opens them again.
    Routine EyesBlinking() {
        eyes->show();
        co_await seconds(0.2f);
        eyes->hide();
    }
};

class MainMenuScript : public Behaviour {
public:
    Ref<Object> playBtn;
    bool hasAd = true;

    void firstFrame() override { start<&MainMenuScript::PlayButtonScaleAnim>(); }
    // The second wait is as long as the growth, so the pulsing is not set going before the button
    // has its full size, 2.1 seconds after the start.
    Routine PlayButtonScaleAnim() {
        co_await seconds(1.5f);
        playBtn->grow(1).in(0.6f).ease(Ease::Spring);
        co_await seconds(0.6f);
        repeat<&MainMenuScript::PlayScalingPingPong>(0.2f, 2);
    }
    void PlayScalingPingPong() { swell(*playBtn, 1.15f, 0.1f); }
    void PlayClicked() {
        // A second tap while the scene is already being left ends here, without another sound or
        // loading panel.
        if (leaving()) return;
        playSound("button-tap");
        leaveFor("ModeSelection", loadingPanel(), LoadScene(hasAd ? 2.2f : 2));
    }

private:
    // Loads nothing itself: it is the wait handed to leaveFor, 2.2 seconds with hasAd and 2
    // without.
    static Routine LoadScene(float time) { co_await seconds(time); }
};

const SceneEntry splash("Splash_FootSurgery", [](Scene& scene) {
    addBackground(scene, "rooms/clinic-close");
    addText(scene, "Title", "Foot surgery", 84, {700, 120}).at(0, 420);
    scene.image("Mascot", "foot/mascot/8").at(0, -20);
    scene.add<SplashManager>();
});

const SceneEntry menu("MainMenu_FootSurgery", [](Scene& scene) {
    addBackground(scene, "rooms/clinic");
    auto& title = addHoppingWords(scene, "Title", "Foot surgery", 84, inkBlue);
    title.object.at(0, 580), title.sound = "eye/letters";
    Object& nurse = scene.image("Nurse", "people/nurse/figure").at(-190, -40).scaled(0.85f);
    nurse.add<NurseScript>().eyes = nurse.image("Lids", "people/nurse/eyes-closed").hidden();
    scene.image("Mascot", "foot/mascot/1").at(170, -190).add<MainMenuCharacterAnim>();
    auto& menu = scene.add<MainMenuScript>();
    // The place starts at scale 0, which keeps the button out of sight until PlayButtonScaleAnim
    // grows the place to 1. The button's own 1.3 sits on the child, so the growth and the pulse
    // don't disturb it.
    menu.playBtn = scene.child("PlayPlace").at(0, -590).scaled(0);
    addButton(*menu.playBtn, "Play", "kit/button-green", "Play", calling<&MainMenuScript::PlayClicked>(menu)).scaled(1.3f);
    addLinks(scene, {325, 360}, {0, -115});
    furnishRoom(scene);
});

// ---- From the first version; no scene carries them any more

class LoadingAnimation : public Behaviour {};
class AjeebScript : public Behaviour {};

// Writes the time every three seconds, until a developer has seen enough.
class Stop : public Behaviour {
public:
    void firstFrame() override {
        tell("Starting ");
        start<&Stop::WaitAndPrint>(3.0f);
        tell("Done ");
    }
    void everyFrame() override {
        if (!pointer().developerKey(Key::S)) return;
        stop<&Stop::WaitAndPrint>();
        tell("Stopped ");
    }
    Routine WaitAndPrint(float time) {
        for (;;) {
            co_await seconds(time);
            tell("WaitAndPrint ");
        }
    }

private:
    static void tell(const std::string& what) { log(what + std::to_string(game().now(Clock::Game))); }
};
} // namespace FootSurgery_Module
