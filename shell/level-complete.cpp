#include "level-complete.h"
#include "ads/ads-wrapper.h"
#include "decorations.h"
#include "kit/decorations.h"
#include "kit/kit.h"
#include "kit/popups.h"
#include "level-end.h"
#include "scene-loader.h"
#include "kit/sounds.h"

void LevelCompletePopup::open() {
    if (leaving()) return;
    if (AfterLevel::played->mode == ConstantsForMode::InjectionMode) leaveFor("_Final Screen Popup", {});
    else if (!BackLayer_->shown()) start<&LevelCompletePopup::ShowSKillAnimation>();
}

void LevelCompletePopup::count(int value) {
    currentCoins = value;
    CoinText->words = std::to_string(value);
}

void LevelCompletePopup::throwCoins(const Ref<ScaleTween>& from) {
    flyCoins(*PopUp_->object.parent, PopUp_->object.position + from->object.position,
             PopUp_->object.position + coinTag->object.position, 16, [this] {
                 playSound("coin");
                 Tween(CoinText->object, Tween::PunchScale, {0.2f, 0.2f}).in(0.2f);
             });
}

static void pop(std::initializer_list<Ref<ScaleTween>> parts, bool in) {
    for (auto& part : parts) {
        part->ease = in ? Ease::OutBack : Ease::InBack;
        in ? part->playForward() : part->playReverse();
    }
}

Routine LevelCompletePopup::fillSkills() {
    co_await seconds(0.5f);
    while (skillsSlider_->value < std::min(skillLevel_, skillsSlider_->high)) {
        skillsSlider_->set(skillsSlider_->value + 0.02f);
        co_await nextStep();
    }
}

Routine LevelCompletePopup::ShowSKillAnimation() {
    for (auto& way : {HomeButton, NextButton}) way->disable(), way->object.scaled(0);
    BackLayer_->show();
    closing = false;
    skillLevel_ = randomFloat(2, 6);
    skillsSlider_->set(0);
    coins = payAward();
    count(0);
    co_await seconds(0.2f);
    RewardButton->object.show();
    pop({PopUp_, Star, Sucess, skillsBar, Chef, coinTag, coinBar, RewardButton}, true);
    playSound("popup-woosh");
    start<&LevelCompletePopup::fillSkills>();
    co_await seconds(1);
    playSound("win");
    confetti->play();
    co_await seconds(0.3f);
    pop({NextButton, HomeButton}, true); // what follows need not be waited for
    co_await seconds(0.9f);
    throwCoins(Sucess);
    co_await seconds(1);
    while (currentCoins < coins) {
        count(currentCoins + 1);
        co_await seconds(0.005f);
    }
}

void LevelCompletePopup::Claim2XCoins() {
    if (closing) return;
    the<AdsWrapper>()->ShowRewardedAd(calling<&LevelCompletePopup::GiveReward>(*this));
}

void LevelCompletePopup::GiveReward() {
    coins = payDouble();
    start<&LevelCompletePopup::RewardCoins>();
}

Routine LevelCompletePopup::RewardCoins() {
    RewardButton->object.scaled(0).hide(); // at once, so that it pays only once
    confetti->play();
    throwCoins(RewardButton);
    while (currentCoins < coins) {
        count(currentCoins + 1);
        co_await seconds(0.01f);
    }
}

void LevelCompletePopup::leave(bool next) {
    if (std::exchange(closing, true)) return;
    stopRoutines(); // the Back key doesn't wait until all is counted
    playSound("well-done-tap");
    AfterLevel::leavesByNext(next);
    start<&LevelCompletePopup::HideSKillAnimation>();
}

Routine LevelCompletePopup::HideSKillAnimation() {
    pop({HomeButton, NextButton, skillsBar, coinTag, coinBar, Chef, Sucess, Star, RewardButton, PopUp_}, false);
    playSound("popup-down");
    co_await seconds(1.5f);
    BackLayer_->hide();
    changeScene(AfterLevel::selection());
}

const KeptEntry levelCompletePopup([] {
    Object& place = game().canvas(Layer::LevelComplete).child("LevelComplete");
    auto& popup = place.add<LevelCompletePopup>();
    Object& back = place.child("BackLayer").plain(rgb(0xfff1d0, 0.8f), {canvasWidth + 4, canvasHeight + 4}).hidden();
    back.get<Image>().stopsPresses = true;
    popup.BackLayer_ = back;
    takeBackKey(back, calling<&LevelCompletePopup::HomeButtonPress>(popup));

    auto grows = [](Object& object, float delay = 0) -> ScaleTween& {
        Vec2 full = object.scale;
        object.scaled(0);
        return object.add<ScaleTween>([&](ScaleTween& tween) {
            tween.to = full, tween.duration = 0.5f, tween.delay = delay;
            tween.enabled = false;
        });
    };
    Object& chef = back.child("Chef").at(0, 400);
    Object& rays = chef.image("Rays", "shell/complete/rays").at(0, -150).scaled(1.2f);
    rays.add<Spins>().speed = 9;
    chef.image("Nurse", "people/nurse/cheers").at(0, 46).scaled(0.6f);
    popup.Chef = grows(chef);

    // All else stands on the panel and closes with it.
    Object& panel = back.image("LevelCompletePanel", "kit/panel").at(0, -60);
    popup.PopUp_ = grows(panel);
    Object& ribbon = panel.image("Success", "shell/complete/success").at(0, 330);
    addText(ribbon, "Words", "Well done!", 64, {420, 100}, white).at(0, 12);
    popup.Sucess = grows(ribbon, 0.3f);
    popup.Star = grows(panel.image("Star", "kit/star").at(-250, 390).turned(15).scaled(1.2f), 0.5f);

    Object& skill = panel.image("Skill", "kit/bar-frame").at(0, 145);
    addText(skill, "Words", "Your skill", 44, {400, 60}).at(0, 58);
    Image& fill = skill.image("Fill", "kit/bar-fill").get<Image>();
    popup.skillsSlider_ = skill.add<Slider>([&](Slider& slider) { slider.high = 6, slider.bar = fill; });
    addGleam(skill, {440, 44}).firstAfter = 3;
    popup.skillsBar = grows(skill, 0.4f);

    Object& purse = panel.image("CoinBar", "kit/coin-bar").at(20, 15).scaled(1.3f);
    popup.CoinText = addText(purse, "Coins", "0", 42, {130, 60}, white).at(20, 0).get<Text>();
    popup.coinBar = grows(purse, 0.5f);
    popup.coinTag = grows(panel.image("CoinTag", "kit/coin").at(-110, 15).scaled(1.6f), 0.5f);
    Object& twice = panel.image("DoubleCoins", "shell/complete/double-coins").at(0, -125);
    twice.add<Button>().clicked += calling<&LevelCompletePopup::Claim2XCoins>(popup);
    addText(twice, "Words", "x2", 56, {140, 80}, white).at(70, 4);
    popup.RewardButton = grows(twice, 0.6f);

    Object &home = panel.child("HomePlace").at(-145, -280), &next = panel.child("NextPlace").at(145, -280);
    addButton(home, "LevelHome", "kit/button-blue", "Home",
              calling<&LevelCompletePopup::HomeButtonPress>(popup));
    addPulse(addButton(next, "LevelNext", "kit/button-green", "Next",
                       calling<&LevelCompletePopup::NextButtonPress>(popup)));
    popup.HomeButton = grows(home);
    popup.NextButton = grows(next, 0.1f);
    popup.confetti = back.child("Confetti").at(0, -760).add<Particles>([](Particles& confetti) {
        confetti.pictures = {"kit/confetti-1", "kit/confetti-2", "kit/confetti-3", "kit/confetti-4", "kit/spark"};
        confetti.burst = 120, confetti.life = 3, confetti.area = {760, 60}, confetti.speed = 1900, confetti.spread = 20;
        confetti.pull = {0, -1300}, confetti.spin = 400, confetti.endSize = 0.8f, confetti.playsByItself = false;
    });
});
