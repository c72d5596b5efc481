// The department's own front door, for a start without the rest of the hospital: its splash and its menu.
#include "ads/ads-wrapper.h"
#include "engine/device.h"
#include "modes/injection/faces.h"
#include "modes/injection/loading.h"
#include "modes/injection/sound-bank.h"
#include "kit/kit.h"
#include "kit/popups.h"

namespace Injection_Module {
class SplashManager : public Behaviour {
public:
    void firstFrame() override {
        // Only a missing key is set to 1, so a player who has turned the sound off keeps that
        // choice at the next start.
        for (auto& key : {MyConstants::KEY_SOUND, MyConstants::SFX_KEY_SOUND})
            if (!store().has(key)) MyUtils::SetInt(key, 1);
        start<&SplashManager::loadMenu>();
    }
    Routine loadMenu() {
        co_await seconds(3.5f);
        game().load("Mainmenu");
    }
};

// The buttons call straight into this class. Exit and loading are used on Play without a check, so
// both must be set before the player can press it.
class MainMenuScript : public Behaviour {
public:
    Ref<Exit_Vantor> exit;
    Ref<Object> loading;

    void firstFrame() override {
        analytics("Quillix_GameDesigne", "OnMainMenu", "Started");
        sounds([](auto& bank) { bank.PlayBgMusic(); });
        AdsWrapper::Instance().ShowBanner(BannerSize::Standard, BannerPosition::Top);
        // The flag is written right after the event is sent, so the first opening is counted once
        // and later visits to the menu skip it.
        if (MyUtils::GetInt("GameFirstTime") == 0) {
            analytics("Quillix_GameDesigne", "FirstOpened", "First");
            MyUtils::SetInt("GameFirstTime", 1);
        }
    }
    void PlayButtonPress() {
        // The exit popup's routine is stopped before the change of scene begins, so that it does
        // not run on beside LoadScene.
        exit->StopIEnum();
        tap();
        start<&MainMenuScript::LoadScene>();
    }
    // The whole wait is four seconds: the loading screen at once, the large banner from second 2
    // to second 4, then the next scene. The standard banner is hidden before the large one is
    // shown, and that one is hidden before the load, so neither is left over the next scene.
    Routine LoadScene() {
        auto& ads = AdsWrapper::Instance();
        analytics("Quillix_GameDesigne", "OnMainMenu", "Completed");
        loading->show();
        ads.HideAllBanner();
        co_await seconds(2);
        ads.ShowBigBanner(BannerSize::MediumRectangle, BannerPosition::Bottom);
        co_await seconds(2);
        ads.HideAllBanner();
        MyUtils::SetInt("PlayFirstTime", 1);
        game().load("ModeSelection");
    }
    void PrivacyClicked() { openAddress(setting("privacy policy")); }
    void MoreApps() {
        tap();
        openAddress(setting("privacy policy"));
    }
    void RateApp() {
        tap();
        openAddress(setting("store page"));
    }

private:
    void tap() {
        sounds([](auto& bank) { bank.PlayButtonTapSound(); });
    }
};

// A drop of medicine who watches the finger.
static void addMascot(Scene& scene, Vec2 place) {
    Object& mascot = scene.image("Mascot", "injection/menu/mascot").at(place);
    for (float x : {-64.0f, 76.0f}) {
        // Both eyes have the same name, so the lid is fetched through this eye and not by a search
        // from the mascot.
        Object& eye = mascot.child("Eye").at(x, -62);
        eye.image("Pupil", "injection/menu/pupil").add<MoveEyeBallToCursor>();
        // The lid's picture starts disabled, which leaves the eye open until the blink component
        // shows one of its two lid pictures.
        eye.image("Lid", "injection/menu/lid-half").get<Image>().enabled = false;
        auto& lid = eye["Lid"].add<EyeBlinkCanvas>();
        lid.eyeBlinkSprite1 = "injection/menu/lid-half", lid.eyeBlinkSprite2 = "injection/menu/lid-closed";
    }
}

const SceneEntry splash("Splash_Injection", [](Scene& scene) {
    addBackground(scene, "rooms/clinic-close");
    addMascot(scene, {0, 80});
    addText(scene, "Title", "Injection room", 76, {700, 110}).at(0, 480);
    addLoadingBar(scene, {0, -400});
    // The manager starts the clock in its first frame, so the splash moves on by itself without a
    // press.
    scene.add<SplashManager>();
});

const SceneEntry menu("Mainmenu", [](Scene& scene) {
    addBackground(scene, "rooms/clinic");
    addText(scene, "Title", "Injection room", 84, {700, 120}).at(0, 620);
    addMascot(scene, {0, 90});
    // The manager is added before the buttons because each of them binds to it. Its loading and
    // exit fields can wait until the end, since they are read only after a press.
    auto& menu = scene.add<MainMenuScript>();
    auto& play =
        addButton(scene, "Play", "kit/button-green", "Play", calling<&MainMenuScript::PlayButtonPress>(menu));
    play.at(0, -390).scaled(1.4f);
    addPulse(play, 1.5f);
    addRoundButton(scene, "Rate", "yellow", "rate", calling<&MainMenuScript::RateApp>(menu)).at(-140, -590);
    addRoundButton(scene, "More", "blue", "more", calling<&MainMenuScript::MoreApps>(menu)).at(0, -590);
    addRoundButton(scene, "Privacy", "blue", "check", calling<&MainMenuScript::PrivacyClicked>(menu))
        .at(140, -590);
    menu.loading = addLoading();
    menu.exit = addExitPopup(scene, true);
});
} // namespace Injection_Module
