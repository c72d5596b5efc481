// The department's own front door, for a start without the rest of the hospital: its splash and its menu.
#include "ads/ads-wrapper.h"
#include "department.h"
#include "engine/device.h"
#include "kit/faces.h"
#include "kit/kit.h"
#include "kit/links.h"
#include "kit/popups.h"
#include "kit/music.h"
#include "kit/sounds.h"

namespace Injection_Module {
// A bar that fills, and three dots that begin to dance one after the other.
class LoadingScript : public Behaviour {
public:
    // Both are filled in by addLoadingBar; the first frame needs them.
    Ref<Image> BarImage;
    std::vector<Ref<ScaleTween>> circleAnimators;

    void firstFrame() override {
        repeat<&LoadingScript::FillAmountFunction>(0, 0.07f);
        loopSound("injection/loading-bar", true);
        // Each dot gets its own delay and its index: the three start at 0, 0.5 and 1 second.
        for (size_t i = 0; i < circleAnimators.size(); i++) later<&LoadingScript::dance>(0.5f * float(i), i);
    }
    // The sound is a loop, so it must also be stopped when the bar goes away before it is full.
    void deactivated() override { loopSound("injection/loading-bar", false); }
    void dance(size_t dot) { circleAnimators[dot]->enable(); }
    void FillAmountFunction() {
        // About 50 steps of 0.07 seconds fill the bar, some 3.5 seconds, which is also how long
        // the splash stays.
        if (BarImage->fill < 1) {
            BarImage->fill += 0.02f;
            return;
        }
        loopSound("injection/loading-bar", false);
        cancel<&LoadingScript::FillAmountFunction>();
        for (auto& dot : circleAnimators) dot->disable();
    }
};

static void addLoadingBar(Object& parent, Vec2 place) {
    Object& frame = parent.image("Bar", "kit/bar-frame").at(place);
    frame.add<LoadingScript>([&](LoadingScript& loading) {
        loading.BarImage = frame.image("Fill", "kit/bar-fill").get<Image>();
        loading.BarImage->fill = 0;
        for (float x : {-60.0f, 0.0f, 60.0f}) {
            loading.circleAnimators.push_back(addPulse(frame.image("Dot", "kit/round-blue").at(x, -75).scaled(0.2f), 1.6f, 0.35f));
            // Switched off until its turn comes in dance(); otherwise the three would move
            // together from the start.
            loading.circleAnimators.back()->enabled = false;
        }
    });
}

class SplashManager : public Behaviour {
public:
    void firstFrame() override {
        // Sound and effects are on at the first start. A value that is there already is kept, so
        // that a player who has muted them is not overruled.
        for (auto& key : {::MyConstants::KEY_SOUND, ::MyConstants::SFX_KEY_SOUND})
            if (!store().has(key)) store().set(key, 1);
        // By time only: the bar does not tell when it is full, so a change of its speed has to be
        // matched here.
        later<&SplashManager::loadMenu>(3.5f);
    }
    void loadMenu() { leaveFor("Mainmenu", {}); }
};

static Routine behindABanner() {
    AdsWrapper& ads = *the<AdsWrapper>();
    // Takes away the menu's banner at the top before the big one comes. The big one is shown for
    // two of the four seconds and hidden again, so that it does not stay over the next scene.
    ads.HideAllBanner();
    co_await seconds(2);
    ads.ShowBigBanner(BannerSize::MediumRectangle, BannerPosition::Bottom);
    co_await seconds(2);
    ads.HideAllBanner();
}

static void PlayButtonPress() {
    playSound("button-tap");
    analytics("Quillix_GameDesigne", "OnMainMenu", "Completed");
    store().set("PlayFirstTime", 1);
    // The routine goes along with the loading panel, so the banner has its time while the scenes
    // change.
    leaveFor("ModeSelection", loadingPanel(), behindABanner());
}

// A drop of medicine who watches the finger.
static void addMascot(Scene& scene, Vec2 place) {
    Object& mascot = scene.image("Mascot", "injection/menu/mascot").at(place);
    for (float x : {-64.0f, 76.0f}) {
        Object& eye = mascot.child("Eye").at(x, -62);
        eye.image("Pupil", "injection/menu/pupil").add<MoveEyeBallToCursor>();
        // Made before the blinking is added, which looks it up by name. It is off at first, so the
        // eye starts open.
        eye.image("Lid", "injection/menu/lid-closed").get<Image>().enabled = false;
        eye.add<EyesAnimation>([&](EyesAnimation& blink) { blink.eyeShades = eye["Lid"].get<Image>(), blink.randomBlinkDelay = {1, 2, 3}; });
    }
}

const SceneEntry splash("Splash_Injection", [](Scene& scene) {
    addBackground(scene, "rooms/clinic-close");
    addMascot(scene, {0, 80});
    addText(scene, "Title", "Injection room", 76, {700, 110}).at(0, 480);
    addLoadingBar(scene, {0, -400});
    scene.add<SplashManager>();
});

const SceneEntry menu("Mainmenu", [](Scene& scene) {
    analytics("Quillix_GameDesigne", "OnMainMenu", "Started");
    // A key that was not set yet counts as 0. It is set right after the report, so later visits to
    // the menu do not report a first opening.
    if (store().getInt("GameFirstTime") == 0) {
        analytics("Quillix_GameDesigne", "FirstOpened", "First");
        store().set("GameFirstTime", 1);
    }
    Music::play("injection/music");
    the<AdsWrapper>()->ShowBanner(BannerSize::Standard, BannerPosition::Top);
    addBackground(scene, "rooms/clinic");
    addText(scene, "Title", "Injection room", 84, {700, 120}).at(0, 620);
    addMascot(scene, {0, 90});
    addPulse(addButton(scene, "Play", "kit/button-green", "Play", PlayButtonPress).at(0, -390).scaled(1.4f), 1.07f);
    addPageButton(scene, "Rate", "rate", "store page").at(-140, -590);
    addPageButton(scene, "More", "more", "privacy policy").at(0, -590);
    addPageButton(scene, "Privacy", "check", "privacy policy").at(140, -590);
    addExitPopup(scene);
});
} // namespace Injection_Module
