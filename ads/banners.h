// What a scene puts down to have advertisements without code of its own.
#pragma once
#include "ad-unit.h"

// Decides once, when the scene begins, which banner it has.
class SmartBannerController : public Behaviour {
public:
    enum Banner_ { HideThenShow, ShowBig, Hide, None };

    float Delay_ = 0;
    Banner_ BannerCondition_ = HideThenShow;

    void firstFrame() override { start<&SmartBannerController::policy>(); }

private:
    Routine policy();
};

// An advertisement 3 s after the scene began.
class CallAd : public Behaviour {
public:
    void firstFrame() override { later<&CallAd::show>(3); }

private:
    void show() { the<AdsWrapper>()->ShowInterstitial(AdPlacement::OnSuccess); }
};

// An advertisement for a reward that nobody asked for. The game shows none yet: what it would pay is open.
class RewardedInterstitalManager : public Behaviour {
public:
    Ref<AdUnit> ad_;
    Ref<Text> txtStatus_;

    void created() override { ad_->earned += calling<&RewardedInterstitalManager::earned>(*this); }
    void ShowRewardedInterstitialAd();

private:
    void earned() { tell("IMPLEMENT YOUR REWARD HERE"); }
    void tell(const std::string& words);
};

// Backdrops for the banners, kept from scene to scene. A new scene begins without them.
class AdsBackground : public Behaviour {
public:

    Ref<Object> SmartBannerBG, BigBannerBG;

    void created() override { keepFirst(*this); }
    void sceneLoaded() override { HideSmartBannerBG(), HideBgBannerBG(); }
    void ShowSmartBannerBG() { SmartBannerBG->show(); }
    void HideSmartBannerBG() { SmartBannerBG->hide(); }
    void ShowBigBannerBG() { BigBannerBG->show(); }
    void HideBgBannerBG() { BigBannerBG->hide(); }
};
