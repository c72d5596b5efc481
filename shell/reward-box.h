// The injection department's reward: a box opens, and what is in it flies out piece by piece.
#pragma once
#include "engine/particles.h"

class RewardBox : public Behaviour {
public:
    std::string LevelProgression_name; // the event that tells how levels go
    float startDelay = 2, buttonsDelay = 2, commonDuration = 1, hightScaleMuliplier = 1.25f;
    float durationRewardBoxFade = 0.4f, durationOpenRewardBoxFade = 0.3f;
    Ease boxElementEaseType = Ease::OutBack;
    int numberOfCoins = 0;

    Ref<Object> rewardBox, openRewardBox, openRewardBoxUpper, firworks, table, center;
    Ref<Particles> rewardBoxOpenParticleSystem, rewardBoxParticleSystem;
    Ref<Object> goodJob, coins, doubleRewardButton;     // what flies out
    Ref<Object> goodJobMoveTo, coinsTo, RewardButtonTo; // and where it comes to rest
    Ref<Object> homeButton, nextButton, noThanksButton, watchButton, claimButton;
    Ref<Text> coinsText, question; // question: the words on the double reward

    void firstFrame() override;

    void GetModeForAnalytics();
    void OnClickRewardBox();
    void OnDoubleCoin();
    void GiveCoin();
    void OnNoThanks() { start<&RewardBox::NoThanks>(); }
    void HomeClick() { leave(false); }
    void NextClick() { leave(true); }

    Routine LateStart();
    Routine ShowButtons();
    Routine ShowCoinText(int from);
    Routine DoubleCoin();
    Routine NoThanks();

private:
    void report(const std::string& parameter);
    void leave(bool next);
    void present(const Ref<Object>& element);
    void settle(const Ref<Object>& element, const Ref<Object>& place);
    bool opened = false, doubled = false, left = false;
    int shownCoins = 0;
};
