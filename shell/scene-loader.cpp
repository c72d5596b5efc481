/*
 * Covers a change of scene with the loading panel and runs banner and full advertisement beneath
 * one routine, which is handed to leaveFor along with the scene.
 */
#include "scene-loader.h"
#include "level-end.h"

static Routine advertisements(bool interstitial, bool mediation) {
    // With no advertisement filled, the routine ends at once and none of the waits below are
    // spent.
    if (!advertisementsFilled()) co_return;
    AdsWrapper& ads = *the<AdsWrapper>();
    co_await seconds(0.5f);
    ads.HideAllBanner();
    co_await seconds(1);
    ads.ShowBigBanner(BannerSize::MediumRectangle, BannerPosition::Bottom);
    co_await seconds(1);
    // After Next this is false even if the caller asked for it, and the mediation one shows only
    // if it was asked for as well.
    bool ordinary = interstitial && !AfterLevel::byNext;
    if (ordinary) ads.ShowInterstitial(AdPlacement::SelectionScene);
    else if (mediation) ads.ShowInterstitialMediation(AdPlacement::SelectionScene);
    co_await seconds(ordinary || mediation ? 2 : 1);
    ads.HideAllBanner();
    co_await seconds(bannerGoes);
}

bool changeScene(const std::string& scene, bool interstitial, bool mediation) {
    return leaveFor(scene, loadingPanel(), advertisements(interstitial, mediation));
}
