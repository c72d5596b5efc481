#include "banners.h"

Routine SmartBannerController::policy() {
    AdsWrapper& ads = *the<AdsWrapper>();
    switch (BannerCondition_) {
    case HideThenShow:
        ads.HideAllBanner();
        co_await seconds(Delay_);
        ads.ShowBanner(BannerSize::Standard, BannerPosition::Top);
        break;
    case ShowBig: ads.ShowBigBanner(BannerSize::MediumRectangle, BannerPosition::Bottom); break;
    case Hide: ads.HideAllBanner(); break;
    case None: break;
    }
}

void RewardedInterstitalManager::ShowRewardedInterstitialAd() {
    if (ad_->available()) ad_->show();
    else tell("SHOW UI(POPUP) OF VIDEO NOT AVAILABLE");
}

void RewardedInterstitalManager::tell(const std::string& words) {
    log(words);
    txtStatus_->words = "Rewarded Interstitial : " + words;
}
