// The first scene: the logo beats while the game gets ready.
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/preferences.h"
#include "shell/splash.h"

// What a new player starts with. A later start leaves his choices alone.
static void writeDefaults() {
    const std::string launched = "isapplaunchedfirsttime";
    if (!store().getBool(launched))
        for (auto& key : {musicKey, effectsKey, launched}) store().setBool(key, true);
    store().setBool("char_unlock_1", true);
}

// A heart's line that runs across its monitor.
class HeartLine : public Behaviour {
public:
    void everyFrame() override {
        object.get<Image>().scroll = float(std::fmod(game().now(Clock::Game) * -0.3, 1)); // widths of the picture a second
    }
};

class SplashManager : public Behaviour {
public:
    void firstFrame() override { start<&SplashManager::loadMain>(); }
    Routine loadMain() {
        log("-- Loading Main Scene --");
        co_await seconds(4);
        leaveFor("MainMenu", {});
    }
};

const SceneEntry splash("Splash", [](Scene& scene) {
    addBackground(scene, "shell/splash/background");
    scene.image("Logo", "shell/splash/logo-1").at(0, 120).add<Flipbook>([](Flipbook& heartbeat) {
        for (int page : {1, 2, 3, 4, 5, 6, 7, 6, 5, 4, 3, 2})
            heartbeat.pages.emplace_back("shell/splash/logo-" + std::to_string(page), page == 1   ? 0.9f
                                                                                      : page == 7 ? 0.1f
                                                                                                  : 0.05f);
    });
    addText(scene, "Title", productName, 76, {720, 110}).at(0, -230);
    Object& pulse = scene.image("Pulse", "life/heartbeat").at(0, -385);
    pulse.get<Image>().colour.a = 0.6f;
    pulse.add<HeartLine>();
    Bar bar = addBar(scene, "Bar", {0, -560});
    bar.frame.add<FillsUp>([&](FillsUp& filling) {
        filling.image = bar.filling;
        filling.duration = 4.6f; // full just before the main menu opens
    });
    scene.add<SplashManager>();
});

// Also a start in the middle of the game finds them.
const KeptEntry defaults(writeDefaults);
