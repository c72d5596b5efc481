/*
 * Registers up to two scenes for a department that starts on its own: a splash that stores its
 * switches and opens the menu after a wait, and the menu itself. In the menu, Play leaves with the
 * cover and routine that the FrontDoor supplies, or with no cover and a plain wait where it
 * supplies none. Link buttons open addresses looked up in the settings.
 */
#include "front-door.h"
#include "engine/device.h"

namespace {
class SplashScreen : public Behaviour {
public:
    FrontDoor door;

    void firstFrame() override { later<&SplashScreen::openMenu>(door.splash.waits); }
    void openMenu() { leaveFor(door.menu, {}); }
};

class Menu : public Behaviour {
public:
    FrontDoor door;
    Ref<Object> place; // of its Play

    void firstFrame() override {
        if (!door.play.pauses.empty()) start<&Menu::beat>();
    }
    Routine beat() {
        co_await seconds(door.play.firstBeat);
        for (;;)
            for (float pause : door.play.pauses) {
                co_await seconds(pause);
                swell(*place, door.play.beats, door.play.each);
                // Lets the swell finish, out and back, before the next pause counts: with 0.1 s
                // each way that is 0.2 s.
                co_await seconds(2 * door.play.each);
            }
    }
    void play() {
        if (leaving()) return;
        playSound(door.play.sound);
        leaveFor(door.play.leadsTo, door.play.cover ? door.play.cover() : nullptr,
                 door.play.way ? door.play.way() : load(door.play.loads));
        if (door.play.then) door.play.then();
    }
    Routine follow(std::string page) {
        playSound("button-tap");
        co_await seconds(door.linksWait);
        openAddress(setting(page));
    }

private:
    static Routine load(float time) { co_await seconds(time); }
};

void addMenu(Scene& scene, const FrontDoor& door) {
    Menu& menu = scene.add<Menu>([&](Menu& made) { made.door = door; });
    Object& buttons = scene.child("Buttons");
    menu.place = buttons.child("PlayPlace").at(door.play.at);
    addButton(*menu.place, "Play", "kit/button-green", "Play", calling<&Menu::play>(menu)).scaled(door.play.size);
    for (auto& link : door.links)
        addRoundButton(buttons, link.name, "blue", link.icon, calling<&Menu::follow>(menu, link.page))
            .at(link.at)
            .scaled(link.size)
            .show(!setting(link.page).empty());
    door.looks(scene);
    // looks() adds its pictures after the buttons, so these go to the front again; otherwise the
    // pictures could cover them.
    buttons.toFront();
}
} // namespace

FrontDoorEntry::FrontDoorEntry(FrontDoor door) {
    // Both scene functions hold their own copy of the door, since they can run after this
    // parameter is gone.
    SceneEntry(door.menu, [door](Scene& scene) { addMenu(scene, door); });
    if (door.splash.name.empty()) return;
    SceneEntry(door.splash.name, [door](Scene& scene) {
        for (auto& key : door.splash.switchesOn) store().setBool(key, true);
        door.splash.looks(scene);
        scene.add<SplashScreen>([&](SplashScreen& splash) { splash.door = door; });
    });
}

// The links stand in a row, one gap apart: from {-200, 0} with a gap of {200, 0} they lie at x =
// -200, 0 and 200.
std::vector<FrontDoor::Link> usualLinks(Vec2 first, Vec2 gap) {
    return {{"More", "more", "more games", first, 0.8f},
            {"Rate", "rate", "store page", first + gap, 0.8f},
            {"Privacy", "check", "privacy policy", first + gap * 2, 0.8f}};
}
