// The screen after a won level: how well it went, the coins, and the way on.
#pragma once
#include "engine/particles.h"
#include "engine/tween-components.h"
#include "engine/widgets.h"

class LevelCompletePopup : public Behaviour {
public:

    Ref<Object> BackLayer_;
    Ref<ScaleTween> PopUp_, Star, Chef, Sucess, NextButton, HomeButton, coinTag, coinBar, RewardButton, skillsBar;
    Ref<Slider> skillsSlider_;
    Ref<Text> CoinText;
    Ref<Particles> confetti;
    int coins = 0, currentCoins = 0; // the award, and what the counter shows
    float skillLevel_ = 0;

    void sceneLoaded() override {
        cancel<&LevelCompletePopup::open>(); // it was for the scene before
        BackLayer_->hide();
    }

    void open();
    void Claim2XCoins();
    void GiveReward();
    void HomeButtonPress() { leave(false); }
    void NextButtonPress() { leave(true); }

    Routine fillSkills();
    Routine ShowSKillAnimation();
    Routine HideSKillAnimation();
    Routine RewardCoins();

private:
    void leave(bool next);
    void count(int value);
    void throwCoins(const Ref<ScaleTween>& from);
    bool closing = false;
};
