// The department's own front door, for a start without the rest of the hospital.
#include "department.h"
#include "engine/device.h"
#include "kit/effects.h"
#include "kit/fade.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/sounds.h"

namespace HairTransplant {
// Nothing has to be tapped here: it sets its keys in the store, waits four seconds and goes on to
// the menu by itself.
class SplashManager : public Behaviour {
public:
    void firstFrame() override {
        for (const char* key : {"keysound", "SfxKeySound", "isapplaunchedfirsttime"}) store().set(key, 1);
        start<&SplashManager::ChangeScene>();
    }
    Routine ChangeScene() {
        log("-- Loading Main Scene --");
        co_await seconds(4);
        leaveFor("MainScreen_Hair", {});
    }
};

// Two routines run side by side from the first frame. One brings in the buttons and the sign and
// at last unlocks Play; the other makes Play beat. Both scale the place of Play, so their times
// have to fit together.
class MainMenu : public Behaviour {
public:
    Ref<Object> play, rate, mg, logo; // mg: more games. The buttons stand on these places

    void firstFrame() override {
        start<&MainMenu::ButtonAnimation>();
        start<&MainMenu::PlayButtonAnimation>();
    }
    void PlayClicked() {
        playSound("button-tap");
        // The flag is cleared only if leaveFor() agrees to leave, so a tap that leads nowhere
        // changes nothing in the store.
        if (leaveFor(selectionScene, {}, wayIn())) store().setBool(MyConstants::ISGAMEPLAY, false);
    }
    // Each of them answers once.
    void open(Ref<Object> button, std::string page) {
        playSound("play-tap");
        button->get<Button>().interactable = false;
        // The short delay lets the tap be heard before the page opens. The name is passed by
        // value, since it has to last until then.
        later<&MainMenu::openPage>(0.3f, page);
    }
    // What is passed around is the name of a setting; the address itself is looked up here.
    void openPage(std::string page) { openAddress(setting(page)); }

private:
    Routine wayIn() {
        the<Fade>()->FadeInFadeOut();
        co_await seconds(0.5f);
        loadingPanel()->show();
        co_await seconds(1.8f);
    }
    Routine ButtonAnimation() {
        co_await seconds(1);
        // Each button needs 0.3 s to grow, but the next follows after 0.25, so they overlap a
        // little.
        for (auto& button : {play, rate, mg}) {
            button->show().grow(1).in(0.3f).ease(Ease::OutBack);
            playSound("hair_transplant/pop");
            co_await seconds(0.25f);
        }
        co_await seconds(0.15f);
        playSound("popup-woosh");
        logo->move({}).in(0.8f).ease(Ease::OutBack);
        // The slide takes 0.8 s. The swing moves the same sign and would disturb it, so it starts
        // after a full second, about 2.9 s from the beginning, and Play answers from then on.
        co_await seconds(1);
        logo->moveY(-14).in(1).ease(Ease::InOutSine).loop(Loop::PingPong);
        (*play)["Play"].get<Button>().interactable = true;
    }
    // One beat, and then two.
    Routine PlayButtonAnimation() {
        // The place of Play grows from 1 to 1.3 s. A beat before that would fight with it over the
        // scale.
        co_await seconds(1.5f);
        for (;;)
            for (float pause : {1.0f, 0.15f, 1.5f}) {
                play->grow(1.1f).in(0.1f).ease(Ease::Linear);
                co_await seconds(0.1f);
                // This shrinking isn't awaited, so the pause runs along with it. The pause of 0.15
                // s is just as long, and the second beat follows the first without a rest.
                play->grow(1).in(0.15f).ease(Ease::Linear);
                co_await seconds(pause);
            }
    }
};

static void addSign(Object& parent) {
    parent.image("Board", "kit/panel-small").at(0, 490).scaled(0.95f, 0.62f);
    addHoppingWords(parent, "Title", "Hair transplant", 64, inkBlue).object.at(0, 545);
    parent.image("Comb", "hair_transplant/tools/comb").at(0, 440).scaled(0.8f);
}

const SceneEntry splash("Splash_Hair", [](Scene& scene) {
    addBackground(scene, "rooms/waiting-room");
    addSign(scene);
    scene.add<SplashManager>();
});

const SceneEntry mainScreen("MainScreen_Hair", [](Scene& scene) {
    addBackground(scene, "rooms/waiting-room");
    auto& menu = scene.add<MainMenu>();
    // The logo starts 500 above its parent, and ButtonAnimation() moves it to the parent's origin.
    // Everything on the sign goes with it.
    menu.logo = scene.child("LogoPlace").child("Logo").at(0, 500);
    addSign(*menu.logo);
    scene.image("Woman", "patients/woman/figure").at(0, -90).scaled(0.9f);

    // The places are hidden and have scale 0, which is where ButtonAnimation() picks them up with
    // show() and grow(1).
    auto place = [&](const char* name, Vec2 at) { return Ref<Object>(scene.child(name).at(at).scaled(0).hidden()); };
    menu.play = place("PlayPlace", {0, -600});
    menu.rate = place("RatePlace", {325, -600});
    menu.mg = place("MorePlace", {-325, -600});
    // The button keeps its own 1.15 while its place does the growing and beating; at the height of
    // a beat it is seen at 1.15 * 1.1 = 1.265.
    Object& play = addButton(*menu.play, "Play", "kit/button-green", "Play", calling<&MainMenu::PlayClicked>(menu)).scaled(1.15f);
    play.get<Button>().interactable = false;
    auto round = [&](const Ref<Object>& parent, const char* name, const char* icon, const char* page) {
        // The button doesn't exist yet when this action is made, so it is found by its name when
        // it is tapped.
        Action open = [&menu, parent, name = std::string(name), page = std::string(page)] { menu.open((*parent)[name], page); };
        addRoundButton(*parent, name, "blue", icon, std::move(open)).scaled(0.9f);
    };
    round(menu.rate, "Rate", "rate", "store page");
    round(menu.mg, "More", "more", "more games");
    addRoundButton(scene, "Privacy", "blue", "check", [] { openAddress(setting("privacy policy")); }).at(335, 645).scaled(0.7f);
    furnishHair(scene, [] { leaveByGear("ModeSelection"); });
});
} // namespace HairTransplant
