// For a start without the rest of the hospital.
#include "ads/ads-wrapper.h"
#include "engine/device.h"
#include "kit/decorations.h"
#include "kit/kit.h"
#include "kit/popups.h"
#include "shell/front-door.h"

namespace Injection {
// A drop of medicine who watches the finger.
static void addMascot(Scene& scene, Vec2 place) {
    Object& mascot = scene.image("Mascot", "injection/menu/mascot").at(place);
    Object &eyes = mascot.child("Eyes").at(0, -62), &lids = mascot.child("Lids").at(0, -62);
    // Eyes and Lids stand at the same (0, -62) and share these x values, so each lid lies over its
    // own eye. Move one group and the other has to follow.
    for (float x : {-64.0f, 76.0f}) {
        eyes.child("Eye").at(x, 0).image("Pupil", "injection/menu/pupil").add<Eyeball>();
        lids.image("Lid", "injection/menu/lid-closed").at(x, 0);
    }
    lids.add<Blinks>([](Blinks& both) { both.pauses = {1, 2, 3}, both.closed = 0.5f; });
}

static void lookAtSplash(Scene& scene) {
    addBackground(scene, "rooms/clinic-close");
    addMascot(scene, {0, 80});
    addText(scene, "Title", "Injection room", 76, {700, 110}).at(0, 480);
    auto [bar, filling] = addBar(scene, "Bar", {0, -400});
    // Fills evenly over 3.5 seconds, the same number as the splash's waits in frontDoor below.
    // Keep the two equal, so that the bar is full when the wait is over.
    Tween(filling.object, Tween::Fill, {1, 0}).in(3.5f).ease(Ease::Linear).onStart([] { loopSound("injection/loading-bar"); });
    // The factor dot - 1 puts them at x -60, 0 and 60, and they start after 0, 0.5 and 1 second.
    for (int dot : {0, 1, 2}) // they begin to dance one after the other
        bar.image("Dot", "kit/round-blue")
            .at(60 * float(dot - 1), -75)
            .scaled(0.2f)
            .grow(0.32f)
            .after(0.5f * float(dot))
            .in(0.35f)
            .ease(Ease::InOutSine)
            .loop(Loop::PingPong);
}

static void lookAtMenu(Scene& scene) {
    analytics("Quillix_GameDesigne", "OnMainMenu", "Started");
    // A stored 0 counts as the first start. Writing 1 straight after the report keeps later visits
    // to the menu from sending it again.
    if (store().getInt("GameFirstTime") == 0) {
        analytics("Quillix_GameDesigne", "FirstOpened", "First");
        store().set("GameFirstTime", 1);
    }
    Music::play("injection/music");
    the<AdsWrapper>()->ShowBanner(BannerSize::Standard, BannerPosition::Top);
    addBackground(scene, "rooms/clinic");
    addText(scene, "Title", "Injection room", 84, {700, 120}).at(0, 620);
    addMascot(scene, {0, 90});
    // These objects are looked up by name and must exist before this runs. Rate, More and Privacy
    // are the names given in frontDoor's links, so a new name there is needed here too.
    closeGaps({scene["Rate"], scene["More"], scene["Privacy"]});
    addPulse(scene["PlayPlace"], 1.07f);
    addExitPopup(scene);
}

// Takes down the menu's top banner, waits 2 seconds, shows the big one for 2 more and hides it
// again: 4 seconds in all.
static Routine behindABanner() {
    auto ads = the<AdsWrapper>();
    ads->HideAllBanner();
    co_await seconds(2);
    ads->ShowBigBanner(BannerSize::MediumRectangle, BannerPosition::Bottom);
    co_await seconds(2);
    ads->HideAllBanner();
}

const FrontDoorEntry frontDoor({
    .splash = {.name = "Splash_Injection", .waits = 3.5f, .switchesOn = {"keysound", "SfxKeySound"}, .looks = lookAtSplash},
    .menu = "Mainmenu",
    .looks = lookAtMenu,
    .play = {.at = {0, -390},
             .size = 1.4f,
             .cover = loadingPanel,
             .way = behindABanner,
             .then =
                 [] {
                     analytics("Quillix_GameDesigne", "OnMainMenu", "Completed");
                     store().set("PlayFirstTime", 1);
                 }},
    .links = {{"Rate", "rate", "store page", {-140, -590}},
              {"More", "more", "privacy policy", {0, -590}},
              {"Privacy", "check", "privacy policy", {140, -590}}},
    .linksWait = 0,
});
} // namespace Injection
