#include "ads-manager.h"

static MobileAdsManager& firstNetwork() { return *the<MobileAdsManager>(); }

void MobileAdsManager::created() {
    rewardedAd->failed += calling<&MobileAdsManager::HandleRewardedAdFailedToLoad>(*this);
}

void MobileAdsManager::initializeAds(bool consent, Action callBack) {
    network->initialized += calling<&MobileAdsManager::OnInitSuccess>(*this);
    if (callBack) network->initialized += callBack;
    network->initialize(consent);
}

void MobileAdsManager::OnInitSuccess() {
    interstitial->load();
    rewardedAd->load();
}

void MobileAdsManager::HandleRewardedAdFailedToLoad() {
    log("rewarded ad failed");
    the<AdsWrapper>()->RewardedAdNotAvailable();
}

void DravoAdsManager::InitializeAds(bool consent, Action callBack) {
    firstNetwork().initializeAds(consent, std::move(callBack));
    network->initialized += [] {
        interstitial->load();
        rewardedVideo->load();
    };
    network->initialize(consent);
}

static void showBanner(AdUnit& unit, BannerSize size, BannerPosition position) {
    if (unit.isLoading) return;
    unit.size = size, unit.position = position;
    unit.load();
}
void DravoAdsManager::ShowBannerAd(BannerSize size, BannerPosition position) {
    showBanner(*firstNetwork().bannerView, size, position);
}
void DravoAdsManager::ShowRectBanner(BannerSize size, BannerPosition position) {
    showBanner(*firstNetwork().largeBannerView, size, position);
}
void DravoAdsManager::HideBannerAd() { firstNetwork().bannerView->remove(); }
void DravoAdsManager::HideLargeBanner() { firstNetwork().largeBannerView->remove(); }

void DravoAdsManager::ShowInterstitialAd(AdPlacement placement) {
    if (firstNetwork().interstitial->available()) firstNetwork().interstitial->show();
    else ShowInterstitialAdOnlyMediation(placement);
}

void DravoAdsManager::ShowInterstitialAdOnlyMediation(AdPlacement placement) {
    if (!interstitial->available()) return;
    log("Mediation interstitial for placement " + std::to_string(int(placement)));
    interstitial->show();
}

void DravoAdsManager::ShowRewardedAd(Action reward) {
    for (auto& unit : {firstNetwork().rewardedAd, *rewardedVideo})
        if (unit->available()) return unit->show(std::move(reward));
}
