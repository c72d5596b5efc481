// The one door to advertisements. It is there in every run, and no caller waits for an advertisement or asks
// whether there is one:
//     the<AdsWrapper>()->showBigBanner(BannerSize::MediumRectangle, BannerPosition::Bottom);
//     the<AdsWrapper>()->showInterstitial(AdPlacement::OnSuccess);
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

enum class BannerSize { Standard, Smart, MediumRectangle }; // Smart is as wide as the screen
enum class BannerPosition { Top, Bottom };

// Whether somebody fills what is asked for. Otherwise nothing comes and nobody waits for it; only a reward can still be earned.
bool advertisementsFilled();

// What happens behind a loading panel before the next scene may begin: a banner; a full-screen advertisement; or one after
// the other. `after` is what is left to wait when all banners have gone.
Routine bannerBreak(float withBanner, float after = 0);
Routine adBreak(AdPlacement placement, float after = 2);
Routine bannerAndBreak(float untilBanner, float withBanner, AdPlacement placement, float after = 2);
constexpr float bannerGoes = 0.06f; // a large one takes so long, and is not to be seen in the next scene

class AdNetwork;
class AdUnit;

class AdsWrapper : public Behaviour {
public:
    void showBanner(BannerSize size, BannerPosition position);
    void showBigBanner(BannerSize size, BannerPosition position);
    void hideBanners();

    void showInterstitial(AdPlacement placement = AdPlacement::Default);
    void showInterstitialOfSecond(AdPlacement placement);
    void showRewarded(Action reward); // runs it once, when the player has watched to the end

    // Around an advertisement that comes when the player returns to the game.
    void putBannerAside();
    void bringBannerBack();

    // Banners come from the first network, the others from the second one too, when the first has none.
    struct Source {
        Ref<AdNetwork> network;
        Ref<AdUnit> interstitial, rewarded;
    } first, second;
    Ref<AdUnit> banner, bigBanner;

    void firstFrame() override;

private:
    void show(Ref<AdUnit> wanted, BannerSize size, BannerPosition position);
    void hide(const Ref<AdUnit>& one);
    Routine wait(float waitTime, Action action);

    Ref<AdUnit> current, aside; // banners
    int asked = 0;              // for banners, so far
};
