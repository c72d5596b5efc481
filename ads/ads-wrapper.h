// The one door to advertisements. It is there in every run, and no caller waits for an advertisement or asks
// whether there is one:
//     the<AdsWrapper>()->ShowBigBanner(BannerSize::MediumRectangle, BannerPosition::Bottom);
//     the<AdsWrapper>()->ShowInterstitial(AdPlacement::OnSuccess);
#pragma once
#include "engine/game.h"

enum class AdPlacement { SelectionScene = 2, OnSuccess = 4, OnPause = 6, LoadingScene1 = 13, LoadingScene2 = 14, Default = 27 };
using PlaceholderName = AdPlacement;

enum class BannerSize { Standard, Smart, MediumRectangle }; // Smart is as wide as the screen
enum class BannerPosition { Top, Bottom };
enum class CurrentBanner { Nothing, Smart, Big };

// Whether somebody fills what is asked for. Otherwise nothing comes and nobody waits for it; only a reward can still be earned.
bool advertisementsFilled();

// What happens behind a loading panel before the next scene may begin: a banner; a full-screen advertisement; or one after
// the other. `after` is what is left to wait when all banners have gone.
Routine bannerBreak(float withBanner, float after = 0);
Routine adBreak(AdPlacement placement, float after = 2);
Routine bannerAndBreak(float untilBanner, float withBanner, AdPlacement placement, float after = 2);
constexpr float bannerGoes = 0.06f; // a large one takes so long, and is not to be seen in the next scene

class AdsWrapper : public Behaviour {
public:
    void ShowBanner(BannerSize size, BannerPosition position);
    void ShowBigBanner(BannerSize size, BannerPosition position);
    void HideBanner();
    void HideBigBanner();
    void HideAllBanner();

    void ShowInterstitial(AdPlacement placement = AdPlacement::Default);
    void ShowInterstitialMediation(AdPlacement placement); // of the second network only
    void ShowRewardedAd(Action reward);                    // runs it once, when the player has watched to the end
    void RewardedAdNotAvailable();

    // Around an advertisement that comes when the player returns to the game.
    void HideCurrentBanner();
    void ShowPreviousCurrentBanner();
    bool RespawnPreviousBanner = true;

    void firstFrame() override;

private:
    void show(CurrentBanner kind, float delay, BannerSize size, BannerPosition position);
    Routine wait(float waitTime, Action action);

    CurrentBanner current = CurrentBanner::Nothing, previous = CurrentBanner::Nothing;
    int asked = 0; // for banners, so far
    BannerSize previousSize = BannerSize::Standard;
    BannerPosition previousPosition = BannerPosition::Top;
};
