#include "reward-box.h"
#include "ads/ads-wrapper.h"
#include "kit/kit.h"
#include "level-end.h"
#include "scene-loader.h"
#include "kit/sounds.h"

static const char* const currentLevel = "Current_Inj_Level"; // index of the level that was played

void RewardBox::firstFrame() {
    GetModeForAnalytics();
    numberOfCoins = payAward();
    start<&RewardBox::LateStart>();
}

void RewardBox::GetModeForAnalytics() {
    static const char* const names[] = {"Injection", "Dentist", "Eye", "Foot", "Runner", "heartLine", "ICU", "Other"};
    LevelProgression_name = std::string("LevelProgression_") + names[AfterLevel::played->mode];
}

void RewardBox::report(const std::string& parameter) {
    reportLevel(LevelProgression_name, parameter, store().getAmount(currentLevel, 1));
}

Routine RewardBox::LateStart() {
    report("Completed");
    co_await seconds(startDelay);
    homeButton->show(), nextButton->show(); // what follows need not be waited for
    OnClickRewardBox();
}

void RewardBox::OnClickRewardBox() {
    if (std::exchange(opened, true)) return; // it opens by itself, or at a tap before that
    rewardBox->fade(0).in(durationRewardBoxFade).then([box = rewardBox] { box->hide(); });
    for (auto& part : {openRewardBox, openRewardBoxUpper}) {
        part->show();
        part->get<Image>().opacity = 0;
        part->fade(1).in(durationOpenRewardBoxFade);
    }
    rewardBoxOpenParticleSystem->play();
    playSound("win");
    start<&RewardBox::ShowButtons>();
}

void RewardBox::present(const Ref<Object>& element) {
    element->show();
    playSound("popup-woosh");
    element->grow(element->scale * hightScaleMuliplier).in(commonDuration);
    element->move(center->position).in(commonDuration);
}

void RewardBox::settle(const Ref<Object>& element, const Ref<Object>& place) {
    element->grow(element->scale / hightScaleMuliplier).in(commonDuration);
    element->move(place->position).in(commonDuration).ease(boxElementEaseType);
}

Routine RewardBox::ShowButtons() {
    co_await seconds(1);
    firworks->show();
    playSound("particles");
    co_await seconds(buttonsDelay);
    present(goodJob);
    co_await seconds(commonDuration);
    playSound("good-job");
    settle(goodJob, goodJobMoveTo);
    co_await seconds(commonDuration);
    present(coins);
    coinsText->object.parent->show();
    co_await seconds(commonDuration);
    start<&RewardBox::ShowCoinText>(0);
    settle(coins, coinsTo);
    co_await seconds(commonDuration);
    present(doubleRewardButton);
    co_await seconds(commonDuration);
    for (auto& part : {openRewardBox, openRewardBoxUpper})
        part->moveX(-8).world().in(commonDuration);
    rewardBoxParticleSystem->stop();
    settle(doubleRewardButton, RewardButtonTo);
    co_await seconds(commonDuration);
    table->moveY(-8).world().in(commonDuration);
}

Routine RewardBox::ShowCoinText(int from) {
    auto& source = from == 0 ? openRewardBox : doubleRewardButton;
    flyCoins(*coinsTo, source->position - coinsTo->position, {}, 14, [] { playSound("coin"); });
    for (; shownCoins < numberOfCoins; co_await nextStep())
        coinsText->words = "+" + std::to_string(++shownCoins) + " Coins";
}

void RewardBox::OnDoubleCoin() {
    if (doubled) return; // the button takes a moment to go
    the<AdsWrapper>()->ShowRewardedAd(calling<&RewardBox::GiveCoin>(*this));
}

void RewardBox::GiveCoin() {
    if (left || std::exchange(doubled, true)) return;
    int from = std::exchange(numberOfCoins, payDouble());
    start<&RewardBox::ShowCoinText>(from);
    start<&RewardBox::DoubleCoin>();
}

Routine RewardBox::DoubleCoin() {
    question->words = "Your coins are doubled!";
    noThanksButton->get<Image>().show("kit/button-green");
    (*noThanksButton)["Label"].get<Text>().words = "Continue";
    watchButton->grow(0).in(0.5f);
    claimButton->grow(0).in(0.5f);
    co_await seconds(0.3f);
    noThanksButton->grow(noThanksButton->scale * 1.2f).in(0.5f);
    noThanksButton->moveX(0).in(0.5f);
}

Routine RewardBox::NoThanks() {
    doubleRewardButton->dissolve(0).in(0.3f).then([card = doubleRewardButton] { card->hide(); });
    homeButton->show();
    co_await seconds(0.5f);
    nextButton->show();
}

void RewardBox::leave(bool next) {
    if (std::exchange(left, true)) return;
    playSound("final-done");
    report(next ? "NextButton" : "HomeButton");
    AfterLevel::leavesByNext(next);
    changeScene(AfterLevel::selection());
}
