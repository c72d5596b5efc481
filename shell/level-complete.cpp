#include "level-complete.h"
#include "ads/ads-wrapper.h"
#include "kit.h"
#include "level-routing.h"
#include "scene-loader.h"
#include "wallet.h"

void levelComplete() {
    if (auto popup = *InjectionNewLevelsFinalPopUp::instance_) popup->ShowLevelCompletePopUp();
}

void InjectionNewLevelsFinalPopUp::ShowLevelCompletePopUp() {
    if (ModeAndLevelIdentify::instance->mode == ConstantsForMode::InjectionMode) game().load("_Final Screen Popup");
    else if (!BackLayer_->shown()) start<&InjectionNewLevelsFinalPopUp::ShowSKillAnimation>();
}

void InjectionNewLevelsFinalPopUp::count(int value) {
    currentCoins = value;
    CoinText->words = std::to_string(value);
}

Routine InjectionNewLevelsFinalPopUp::ShowSKillAnimation() {
    BackLayer_->show();
    skillLevel_ = randomFloat(2, 6);
    coins = randomInt(150, 250);
    co_await seconds(0.2f);
    EconomyManager::Coins(EconomyManager::Coins() + coins);
    RewardButton->object.show();
    for (auto& part : {PopUp_, Star, Sucess, skillsBar, Chef, coinTag, coinBar, RewardButton}) part->playForward();
    confetti->play();
    co_await seconds(1);
    WinSound_->play();
    co_await seconds(1.2f);
    while (skillsSlider_->value < std::min(skillLevel_, skillsSlider_->high)) {
        skillsSlider_->set(skillsSlider_->value + 0.01f);
        co_await seconds(0.005f);
    }
    co_await seconds(1);
    while (currentCoins < coins) {
        count(currentCoins + 1);
        co_await seconds(0.005f);
    }
    for (auto& button : {NextButton, HomeButton}) {
        button->playForward();
        button->object.get<Button>().interactable = true;
    }
}

void InjectionNewLevelsFinalPopUp::Claim2XCoins() {
    AdsWrapper::Instance().ShowRewardedAd(calling<&InjectionNewLevelsFinalPopUp::GiveReward>(*this));
}

void InjectionNewLevelsFinalPopUp::GiveReward() {
    EconomyManager::Coins(EconomyManager::Coins() + coins);
    coins *= 2;
    start<&InjectionNewLevelsFinalPopUp::RewardCoins>();
}

Routine InjectionNewLevelsFinalPopUp::RewardCoins() {
    RewardButton->playReverse();
    RewardButton->object.hide();
    while (currentCoins < coins) {
        count(currentCoins + 1);
        co_await seconds(0.01f);
    }
}

void InjectionNewLevelsFinalPopUp::leave(bool next) {
    for (auto& button : {NextButton, HomeButton}) button->object.get<Button>().interactable = false;
    ModeAndLevelIdentify::BoolMyNextTag(next);
    start<&InjectionNewLevelsFinalPopUp::HideSKillAnimation>();
}

Routine InjectionNewLevelsFinalPopUp::HideSKillAnimation() {
    stop<&InjectionNewLevelsFinalPopUp::RewardCoins>();
    for (auto& part : {HomeButton, NextButton, skillsBar, coinTag, coinBar, Chef, Sucess, Star, RewardButton, PopUp_})
        part->playReverse();
    skillsSlider_->set(0);
    count(0);
    co_await seconds(1.5f);
    BackLayer_->hide();
    changeScene(ModeAndLevelIdentify::instance->mySelectionSceneName);
}

const KeptEntry levelCompletePopup([] {
    Object& place = game().canvas(Layer::LevelComplete).child("LevelComplete");
    auto& popup = place.add<InjectionNewLevelsFinalPopUp>();
    popup.WinSound_ = place.add<AudioSource>([](AudioSource& source) { source.clip = "win"; });
    Object& back = place.child("BackLayer").plain(rgb(0x0d2c40, 0.7f), {canvasWidth + 4, canvasHeight + 4}).hidden();
    back.get<Image>().stopsPresses = true;
    popup.BackLayer_ = back;

    auto grows = [](Object& object, float delay = 0) -> ScaleTween& {
        Vec2 full = object.scale;
        object.scaled(0);
        return object.add<ScaleTween>([&](ScaleTween& tween) {
            tween.to = full, tween.duration = 0.5f, tween.delay = delay, tween.ease = Ease::OutBack;
            tween.enabled = false;
        });
    };
    back.image("Rays", "shell/complete/rays").at(0, 250).get<Image>().takesHits = false;
    back["Rays"].add<RotationTween>([](RotationTween& turn) { turn.to = 360, turn.duration = 40, turn.style = Loop::Loop; });
    Object& panel = back.image("LevelCompletePanel", "kit/panel").at(0, -60);
    popup.PopUp_ = grows(panel);
    popup.Chef = grows(back.image("Cheering", "shell/complete/nurse").at(0, 400).scaled(0.8f), 0.2f);
    panel.toFront();
    Object& ribbon = back.image("Success", "shell/complete/success").at(0, 270);
    addText(ribbon, "Words", "Well done!", 64, {420, 100}, white).at(0, 12);
    popup.Sucess = grows(ribbon, 0.3f);
    popup.Star = grows(back.image("Star", "kit/star").at(-250, 330).turned(15).scaled(1.2f), 0.5f);

    Object& skill = back.image("Skill", "kit/slider-frame").at(0, 90).scaled(1.2f);
    addText(skill, "Words", "Your skill", 34, {300, 50}).at(0, 45);
    Image& fill = skill.image("Fill", "kit/slider-fill").get<Image>();
    popup.skillsSlider_ = skill.add<Slider>([&](Slider& slider) { slider.high = 6, slider.bar = fill; });
    popup.skillsBar = grows(skill, 0.4f);

    Object& purse = back.image("CoinBar", "kit/coin-bar").at(20, -50).scaled(1.3f);
    popup.CoinText = addText(purse, "Coins", "0", 42, {130, 60}, white).at(20, 0).get<Text>();
    popup.coinBar = grows(purse, 0.5f);
    popup.coinTag = grows(back.image("CoinTag", "kit/coin").at(-110, -50).scaled(1.6f), 0.5f);
    Object& twice = back.image("DoubleCoins", "shell/complete/double-coins").at(0, -190);
    twice.add<Button>().clicked += calling<&InjectionNewLevelsFinalPopUp::Claim2XCoins>(popup);
    addText(twice, "Words", "x2", 56, {140, 80}, white).at(70, 4);
    popup.RewardButton = grows(twice, 0.6f);

    Object& home = addButton(back, "LevelHome", "kit/button-blue", "Home",
                             calling<&InjectionNewLevelsFinalPopUp::HomeButtonPress>(popup)).at(-145, -345);
    Object& next = addButton(back, "LevelNext", "kit/button-green", "Next",
                             calling<&InjectionNewLevelsFinalPopUp::NextButtonPress>(popup)).at(145, -345);
    home.get<Button>().interactable = next.get<Button>().interactable = false;
    popup.HomeButton = grows(home);
    popup.NextButton = grows(next, 0.1f);
    popup.confetti = back.child("Confetti").at(0, -300).add<Particles>([](Particles& confetti) {
        confetti.pictures = {"kit/confetti-1", "kit/confetti-2", "kit/confetti-3", "kit/confetti-4", "kit/star"};
        confetti.burst = 90, confetti.life = 2.5f, confetti.speed = 1300, confetti.spread = 100;
        confetti.pull = {0, -1300}, confetti.spin = 400, confetti.endSize = 0.8f, confetti.playsByItself = false;
    });
});
