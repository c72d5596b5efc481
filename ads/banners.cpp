/*
 * Carries out the banner rule of a scene, and shows an advertisement for a reward or a note that
 * there is none.
 */
#include "banners.h"

Routine SceneBanner::policy() {
    AdsWrapper& ads = *the<AdsWrapper>();
    switch (kind) {
    case HideThenShow:
        ads.HideAllBanner();
        // The banner comes 0.11 s after this wait, the delay within ShowBanner().
        co_await seconds(delay);
        ads.ShowBanner(BannerSize::Standard, BannerPosition::Top);
        break;
    case ShowBig: ads.ShowBigBanner(BannerSize::MediumRectangle, BannerPosition::Bottom); break;
    case Hide: ads.HideAllBanner(); break;
    case None: break;
    }
}

void OpenReward::show() {
    if (ad->available()) ad->show();
    else tell("SHOW UI(POPUP) OF VIDEO NOT AVAILABLE");
}

void OpenReward::tell(const std::string& words) {
    log(words);
    status->words = "Rewarded Interstitial : " + words;
}
