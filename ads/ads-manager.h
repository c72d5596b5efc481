// Who serves what behind the door: banners come from the first network, full-screen advertisements from the
// second one too, when the first has none.
#pragma once
#include "ad-unit.h"

class FirstNetwork : public Behaviour {
public:
    Ref<AdNetwork> network;
    Ref<AdUnit> banner, largeBanner, interstitial, rewardedAd;

    void created() override;
    void initialize(bool consent, Action callBack);
    void loadBoth();
    void rewardFailed();
};

struct Networks {
    static inline Static<Ref<AdNetwork>> network; // the second one
    static inline Static<Ref<AdUnit>> interstitial, rewarded;

    static void initialize(bool consent, Action callBack);
    static void showBanner(BannerSize size, BannerPosition position);
    static void hideBanner();
    static void showLargeBanner(BannerSize size, BannerPosition position);
    static void hideLargeBanner();
    static void showInterstitial(AdPlacement placement);
    static void showInterstitialOfSecond(AdPlacement placement);
    static void ShowRewardedAd(Action reward);
};
