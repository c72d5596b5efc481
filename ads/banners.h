// What a scene puts down to have advertisements without code of its own.
#pragma once
#include "ad-unit.h"

// Decides once, when the scene begins, which banner it has.
class SceneBanner : public Behaviour {
public:
    enum Kind { HideThenShow, ShowBig, Hide, None };

    float delay = 0;
    Kind kind = HideThenShow;

    void firstFrame() override { start<&SceneBanner::policy>(); }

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
class OpenReward : public Behaviour {
public:
    Ref<AdUnit> ad;
    Ref<Text> status;

    void created() override { ad->earned += calling<&OpenReward::earned>(*this); }
    void show();

private:
    void earned() { tell("IMPLEMENT YOUR REWARD HERE"); }
    void tell(const std::string& words);
};

// Backdrops for the banners, kept from scene to scene. A new scene begins without them.
class BannerBackdrops : public Behaviour {
public:
    Ref<Object> strip, rectangle;

    void created() override { // the first ones stay
        if (the<BannerBackdrops>().get() == this) object.moveTo(game().canvas(Layer::Services));
        else object.destroy();
    }
    void sceneLoaded() override { show(false, false); }
    void show(bool behindStrip, bool behindRectangle) { strip->show(behindStrip), rectangle->show(behindRectangle); }
};
