/*
 * Opens a department for coins or for a number of watched videos, and enters it once it is open.
 * ModeManager::pressed either enters the pressed door or makes it the current one for the popup,
 * whose buttons act on CurrentMode_. Both ways of paying end in UnlockMode, which stores the open
 * state, hides lock and popup and clicks the door's button.
 */
#include "mode-button.h"
#include "ads/ads-wrapper.h"
#include "engine/device.h"
#include "engine/particles.h"
#include "engine/widgets.h"
#include "scene-loader.h"
#include "wallet.h"

void Mode::firstFrame() {
    auto& mode = ConstantsForMode::modes[MyModes_];
    // Both keys must be there before SetModeState, which reads the store through them.
    RewardedCountPref_ = std::string("RewardCount") + mode.key;
    ModeUnlockedPref_ = std::string("ModeUnlocked") + mode.key;
    SetModeState();
}

void Mode::SetModeState() {
    // With 3 required and 1 watched, 2 are left; more than required still gives 0.
    VediosLeftToUnlock = std::max(0, RequiredRewardedCount_ - store().getAmount(RewardedCountPref_));
    if (ModeLock_) ModeLock_->show(!isOpen());
}

void Mode::PlayMode() {
    analytics("Quillix_GameDesigne", "ModeSelected", ConstantsForMode::modes[MyModes_].name);
    changeScene(sceneName, false, true);
}

void Mode::WatchRewardedVedio() {
    the<AdsWrapper>()->ShowRewardedAd(calling<&Mode::UnlockByReward>(*this));
}

void Mode::UnlockByReward() {
    store().add(RewardedCountPref_, 1);
    SetModeState();
    auto manager = the<ModeManager>();
    manager->UpdateUnlockPopUpText();
    if (VediosLeftToUnlock > 0) return;
    manager->HideUnlockModePanal();
    UnlockMode();
}

void Mode::UnlockByCoin() {
    // With too few coins nothing is taken and the popup stays as it is.
    if (Wallet::Coins() < RequiredCoinToUnlock_) return;
    Wallet::Earn(-RequiredCoinToUnlock_);
    UnlockMode();
}

void Mode::UnlockMode() {
    store().set(ModeUnlockedPref_, 1);
    if (ModeLock_) ModeLock_->hide();
    the<ModeManager>()->HideUnlockModePanal();
    // Comes after the key is stored, so that isOpen is already true for whatever answers the
    // click.
    object.get<Button>().click();
    if (auto particles = the<HappyConfetti>()) particles->play();
}

void ModeManager::firstFrame() {
    if (store().getInt("FirstTimeGameOpen") != 1) {
        Wallet::Earn(500);
        store().set("FirstTimeGameOpen", 1);
    }
    auto show = [text = ModeCoinText_](int coins) {
        if (text) text->countOnTo(coins);
    };
    // Later changes reach the counter through this callback; the present balance has to be shown
    // by the direct call after it.
    Wallet::balanceChanged = show;
    show(Wallet::Coins());
}

void ModeManager::pressed(Ref<Mode> mode) {
    // Set before the popup is filled, since its price and its number of videos are read from this
    // door.
    CurrentMode_ = mode;
    mode->isOpen() ? mode->PlayMode() : ShowUnlockModePanal();
}

void ModeManager::ShowUnlockModePanal() {
    UpdateUnlockPopUpText();
    UnlockPopUp->show();
}

void ModeManager::UpdateUnlockPopUpText() {
    RequiredCoinsText_->words = std::to_string(CurrentMode_->RequiredCoinToUnlock_);
    RequiredVedioText->words = "x" + std::to_string(CurrentMode_->VediosLeftToUnlock);
}

void ModeManager::VedioToGiveCoins() {
    the<AdsWrapper>()->ShowRewardedAd(calling<&ModeManager::Reward>(*this));
}

void ModeManager::Reward() {
    if (HappyPartical_) HappyPartical_->play();
    Wallet::Earn(100);
}

void ModeManager::GoHome() { changeScene("MainMenu", true, false); }
