// A button for each kind of advertisement, for whoever works on them: ./play --scene AdsTest
#include "ads/ads-manager.h"
#include "ads/app-open.h"
#include "ads/banners.h"
#include "ads/cross-promotion.h"
#include "kit/kit.h"
#include "kit/popups.h"
#include "kit/preferences.h"

// The buttons outlive this function, so their actions hold `tell` by value. What they take by
// reference, the scene and the ads wrapper, lives outside it.
const SceneEntry adsTest("AdsTest", [](Scene& scene) {
    addBackground(scene, "rooms/clinic");
    Ref<Text> status = addText(scene, "Status", "Advertisements", 44, {740, 60}).at(0, 160).get<Text>();
    // Makes an action instead of doing it: tell("...") shows nothing until it is called, which is
    // why the uses below end in a second pair of brackets.
    auto tell = [status](const std::string& words) { return [status, words] { status->words = words; }; };

    scene.child("AdsBackground").add<BannerBackdrops>([&](BannerBackdrops& behind) {
        behind.strip = behind.object.child("Strip").at(0, 661).plain(rgb(0x1f5673, 0.3f), {800, 100});
        behind.rectangle = behind.object.child("Rectangle").at(0, 451).plain(rgb(0x1f5673, 0.3f), {800, 520});
    });

    int count = 0;
    auto button = [&](const char* name, const char* label, Action action) {
        // Two columns, filled from left to right: count 0 stands at (-190, 60), 1 at (190, 60) and
        // 5 at (190, -124), as count / 2 drops the remainder. A button put in between moves those
        // that follow.
        addButton(scene, name, "kit/button-blue", label, std::move(action))
            .at(count % 2 ? 190 : -190, 60 - 92 * float(count / 2))
            .scaled(0.85f);
        count++;
    };
    auto& ads = *the<AdsWrapper>();
    button("TestingBannerButton", "Banner", [&ads] {
        the<BannerBackdrops>()->show(true, false);
        ads.ShowBanner(BannerSize::Standard, BannerPosition::Top);
    });
    button("TestingBigBannerButton", "Big banner", [&ads] {
        the<BannerBackdrops>()->show(false, true);
        ads.ShowBigBanner(BannerSize::MediumRectangle, BannerPosition::Top);
    });
    button("HideAllBanner", "No banner", [&ads] {
        the<BannerBackdrops>()->show(false, false);
        ads.HideAllBanner();
    });
    button("ShowAppOpen", "At the start", [] { the<WelcomeAd>()->show(); });
    button("CallInterstitial", "Full screen", [&] { ads.ShowInterstitial(AdPlacement::OnPause); });
    button("Call_mediationInterstital", "Second network", [&] { ads.ShowInterstitialMediation(AdPlacement::Default); });
    button("ShowRewardedAd", "For a reward", [&ads, tell] {
        // The count goes up in the callback, not at the tap, and is read back from the store, so
        // the status shows the total kept there.
        ads.ShowRewardedAd([tell] {
            store().add("RewardsPaid", 1);
            tell("Rewards paid: " + store().text("RewardsPaid"))();
        });
    });
    // Hands over no callback, so nothing here counts a reward.
    button("MediationRewarded", "Pays nobody", [] { (*Networks::rewarded)->show(); });

    // Its status text and ad unit are set by hand, before the button can call show().
    auto& untold = scene.add<OpenReward>();
    untold.status = status;
    untold.ad = scene.add<AdUnit>([](AdUnit& unit) {
        unit.network = the<FirstNetwork>()->network;
        unit.kind = AdKind::Rewarded;
        unit.ids = {"rewarded-interstitial-1"};
    });
    button("ShowRewardedInterstitialAd", "Reward open", calling<&OpenReward::show>(untold));
    button("ShowPanel", "Another game", [tell] {
        if (!the<CrossPromotion>()->ShowPanel()) tell("There is no promotion")();
    });
    // Goes straight to Networks, past the AdsWrapper that "Big banner" uses, and leaves the
    // backdrops as they are.
    button("ThoraAlagSeCallKAro", "Big at once",
           [] { Networks::showLargeBanner(BannerSize::MediumRectangle, BannerPosition::Top); });
    button("LevelStartCall", "An event", [] { analytics("LevelProgression", "Test", "Level1"); });
    // Each tap adds one more SceneBanner to the scene; the button below does the same with CallAd.
    button("SmartBanner", "Scene's banner", [&scene] { scene.add<SceneBanner>(); });
    button("CallAd", "After a while", [&scene] { scene.add<CallAd>(); });
    button("IS_mediation_Initaialized", "Second ready?",
           [tell] { tell((*Networks::network)->isInitialized ? "True" : "False")(); });
    // Consent counts as given only at 1; any other stored number passes false.
    button("Do_initializeMediation", "Start second", [] { (*Networks::network)->initialize(store().getInt("setConsent") == 1); });
    addExitPopup(scene);
});
