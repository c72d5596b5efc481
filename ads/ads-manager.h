// Who serves what behind the door: banners come from the first network, full-screen advertisements from the
// second one too, when the first has none.
#pragma once
#include "ad-unit.h"

class MobileAdsManager : public Behaviour {
public:

    Ref<AdNetwork> network;
    Ref<AdUnit> bannerView, largeBannerView, interstitial, rewardedAd;

    void created() override;
    void initializeAds(bool consent, Action callBack);
    void OnInitSuccess();
    void HandleRewardedAdFailedToLoad();
};

struct DravoAdsManager {
    static inline Static<Ref<AdNetwork>> network; // the second one
    static inline Static<Ref<AdUnit>> interstitial, rewardedVideo;

    static void InitializeAds(bool consent, Action callBack);
    static void ShowBannerAd(BannerSize size, BannerPosition position);
    static void HideBannerAd();
    static void ShowRectBanner(BannerSize size, BannerPosition position);
    static void HideLargeBanner();
    static void ShowInterstitialAd(AdPlacement placement);
    static void ShowInterstitialAdOnlyMediation(AdPlacement placement);
    static void ShowRewardedAd(Action reward);
};
