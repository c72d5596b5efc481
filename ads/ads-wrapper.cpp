#include "ads-wrapper.h"

AdsWrapper& AdsWrapper::Instance() {
    if (!*instance) instance = game().canvas(Layer::Services).child("Ads").add<AdsWrapper>();
    return **instance;
}

const KeptEntry advertisements([] { AdsWrapper::Instance(); });

// Until a network answers, every advertisement is off.
void AdsWrapper::ShowBanner(BannerSize, BannerPosition) {}
void AdsWrapper::ShowBigBanner(BannerSize, BannerPosition) {}
void AdsWrapper::HideBanner() {}
void AdsWrapper::HideBigBanner() {}
void AdsWrapper::HideAllBanner() {}
void AdsWrapper::ShowInterstitial(AdPlacement) {}
void AdsWrapper::ShowInterstitialMediation(AdPlacement) {}
void AdsWrapper::ShowRewardedAd(Action) {}
