// The end of a treatment without a reward box: congratulations, the next patient, and the coins.
#pragma once
#include "engine/particles.h"
#include "engine/tween-components.h"
#include "engine/widgets.h"

namespace Injection_Module {
class FinishPopUpAnimation : public Behaviour {
public:
    Ref<Image> Overlay, tickFill;
    Ref<Object> title, notepad, goodJobTxt, coins, coinEarned, totalCoins, doubleCoins, homeBtn, nextBtn;
    Ref<Particles> finishParticle;
    Ref<Text> addedCoinsText, totalCoinsText, doubledText;
    Ref<Object> rewardFailPopUp, PopupInfo; // panels of popups
    int coinsToAdd = 0;

    void firstFrame() override { AnimatePanel(); }

    void AnimatePanel();
    void OkClicked(bool isNext);
    void WatchVideoToDoubleCoin();
    void RewardSuccessCalled();
    void RewardFailedCalled();
    void close(Ref<Object> panel);

    Routine sequence();
    Routine totalCoinsAdded();

private:
    bool answered = false; // the offer of more coins
    void showAward();
    void open(const Ref<Object>& panel);
};

// Hidden; showing its object starts it.
FinishPopUpAnimation& addCongratulation();
} // namespace Injection_Module
