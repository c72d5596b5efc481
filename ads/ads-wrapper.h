// The one door to advertisements. It is there in every run, and no caller waits for an advertisement or asks
// whether there is one:
//     AdsWrapper::Instance().ShowBigBanner(BannerSize::MediumRectangle, BannerPosition::Bottom);
//     AdsWrapper::Instance().ShowInterstitial(AdPlacement::OnSuccess);
#pragma once
#include "engine/game.h"

enum class AdPlacement {
    SelectionScene = 2,
    OnSuccess = 4,
    OnPause = 6,
    LoadingScene1 = 13,
    LoadingScene2 = 14,
    Default = 27
};
using PlaceholderName = AdPlacement;

enum class BannerSize { Standard, Smart, MediumRectangle }; // Smart is as wide as the screen
enum class BannerPosition { Top, Bottom };

class AdsWrapper : public Behaviour {
public:
    static inline Static<Ref<AdsWrapper>> instance;
    static AdsWrapper& Instance(); // never missing

    void ShowBanner(BannerSize size, BannerPosition position);
    void ShowBigBanner(BannerSize size, BannerPosition position);
    void HideBanner();
    void HideBigBanner();
    void HideAllBanner();

    void ShowInterstitial(AdPlacement placement = AdPlacement::Default);
    void ShowInterstitialMediation(AdPlacement placement);
    void ShowRewardedAd(Action reward); // runs it once, when the player has watched to the end
};
