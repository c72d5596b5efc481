// A department's door that opens for coins of the wallet "Coins" or for watched videos.
#pragma once
#include "decorations.h"
#include "departments.h"

class Mode : public Behaviour {
public:
    ConstantsForMode::ModesName MyModes_ = ConstantsForMode::InjectionMode;
    int RequiredCoinToUnlock_ = 0, RequiredRewardedCount_ = 0;
    int VediosLeftToUnlock = 0;
    std::string RewardedCountPref_, ModeUnlockedPref_; // keys: videos watched for it, and whether it is open
    Ref<Object> ModeLock_;
    std::string sceneName; // where it leads

    void firstFrame() override;

    bool isOpen() const { return store().getInt(ModeUnlockedPref_) == 1; }
    void PlayMode();
    void SetModeState(); // shows the padlock of a closed department
    void WatchRewardedVedio();
    void UnlockByReward();
    void UnlockByCoin();
    void UnlockMode();
};

// The hub's side of it: the balance, and the popup that offers to open the department.
class ModeManager : public Behaviour {
public:

    Ref<Counter> ModeCoinText_;
    Ref<Text> RequiredCoinsText_, RequiredVedioText;
    Ref<Mode> CurrentMode_;
    Ref<Object> UnlockPopUp;
    Ref<Particles> HappyPartical_;

    void firstFrame() override;

    void pressed(Ref<Mode> mode); // enters an open department, offers a closed one
    void ShowUnlockModePanal();
    void HideUnlockModePanal() { UnlockPopUp->hide(); }
    void UpdateUnlockPopUpText();
    void UnlockByVedio() { CurrentMode_->WatchRewardedVedio(); }
    void UnlockByCoin() { CurrentMode_->UnlockByCoin(); }
    void VedioToGiveCoins();
    void Reward();
    void GoHome();
};
