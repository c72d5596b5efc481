/*
 * Pays for a finished level and stages the reward. The first frame names the event, pays, and
 * starts begin, which opens the box after a delay unless open was called sooner; unpack then
 * brings out praise, coins and the offer in turn. A watched video pays once more and recounts the
 * coins, and leaving reports the button and changes the scene. The flags opened, doubled and left
 * let these steps happen once, whichever way they are reached.
 */
#include "reward-box.h"
#include "ads/ads-wrapper.h"
#include "kit/kit.h"
#include "level-end.h"
#include "scene-loader.h"
#include "kit/sounds.h"

static const char* const currentLevel = "Current_Inj_Level"; // index of the level that was played

void RewardBox::firstFrame() {
    // The name must be there before begin runs, as its first report uses it.
    nameEvent();
    numberOfCoins = payAward();
    start<&RewardBox::begin>();
}

void RewardBox::nameEvent() {
    // The order is that of the mode numbers, which must lie between 0 and 7: mode 1 gives
    // "LevelProgression_Dentist".
    static const char* const names[] = {"Injection", "Dentist", "Eye", "Foot", "Runner", "heartLine", "ICU", "Other"};
    event = std::string("LevelProgression_") + names[AfterLevel::played->mode];
}

void RewardBox::report(const std::string& parameter) {
    reportLevel(event, parameter, store().getAmount(currentLevel, 1));
}

Routine RewardBox::begin() {
    report("Completed");
    co_await seconds(startDelay);
    open();
}

void RewardBox::open() {
    if (std::exchange(opened, true)) return; // it opens by itself, or at a tap before that
    closedBox->fade(0).in(closedFades).then([box = closedBox] { box->hide(); });
    for (auto& part : {openBox, lid}) {
        part->show();
        // Set to nothing first, so that the fade to 1 starts from an unseen picture.
        part->get<Image>().opacity = 0;
        part->fade(1).in(openComes);
    }
    burst->play();
    playSound("win");
    start<&RewardBox::unpack>();
}

void RewardBox::present(const Ref<Object>& element, const Ref<Object>& place) {
    element->show();
    playSound("popup-woosh");
    element->grow(element->scale * larger).in(each);
    element->move(place->position).in(each);
}

void RewardBox::settle(const Ref<Object>& element, const Ref<Object>& place) {
    // Undoes the growth of present: a scale of 0.8 went to 1 and comes back to 0.8. The scale is
    // read now, so present must have finished, which is why unpack waits between the two.
    element->grow(element->scale / larger).in(each);
    element->move(place->position).in(each).ease(settles);
}

Routine RewardBox::unpack() {
    co_await seconds(1);
    fireworks->show();
    playSound("particles");
    co_await seconds(buttonsDelay);
    present(goodJob, center);
    co_await seconds(each);
    playSound("good-job");
    settle(goodJob, goodJobTo);
    co_await seconds(each);
    present(coins, center);
    coinsText->object.parent->show();
    countCoins(openBox);
    homeButton->show(), nextButton->show(); // what follows need not be waited for
    co_await seconds(each);
    settle(coins, coinsTo);
    co_await seconds(each);
    present(offer, offerTo); // below the coins
    co_await seconds(each);
    for (auto& part : {openBox, lid})
        part->moveX(-8).world().in(each);
    glitter->stop();
    settle(offer, offerTo);
    co_await seconds(each);
    table->moveY(-8).world().in(each);
}

void RewardBox::countCoins(const Ref<Object>& from) {
    flyCoins(*coinsTo, from->position - coinsTo->position, {}, 14, [] { playSound("coin"); });
    coinsText->countOnTo(numberOfCoins);
}

void RewardBox::watchVideo() {
    if (doubled) return; // the button takes a moment to go
    the<AdsWrapper>()->ShowRewardedAd(calling<&RewardBox::videoWatched>(*this));
}

void RewardBox::videoWatched() {
    // A video that ends after the player has left pays nothing, and a second answer doesn't pay
    // again.
    if (left || std::exchange(doubled, true)) return;
    numberOfCoins = payDouble();
    // The counter goes on from the first award to the new number, and the coins now fly from the
    // offer.
    countCoins(offer);
    start<&RewardBox::countDouble>();
}

Routine RewardBox::countDouble() {
    question->words = "Your coins are doubled!";
    noThanksButton->get<Image>().show("kit/button-green");
    (*noThanksButton)["Label"].get<Text>().words = "Continue";
    watchButton->grow(0).in(0.5f);
    claimButton->grow(0).in(0.5f);
    co_await seconds(0.3f);
    noThanksButton->grow(noThanksButton->scale * 1.2f).in(0.5f);
    noThanksButton->moveX(0).in(0.5f);
}

// The offer goes first, and the button to the next level comes half a second after the one home.
Routine RewardBox::foldAway() {
    offer->dissolve(0).in(0.3f).then([card = offer] { card->hide(); });
    homeButton->show();
    co_await seconds(0.5f);
    nextButton->show();
}

void RewardBox::leave(bool next) {
    // The first button pressed decides; another press while the scene changes is neither reported
    // nor acted on.
    if (std::exchange(left, true)) return;
    playSound("final-done");
    report(next ? "NextButton" : "HomeButton");
    AfterLevel::leavesByNext(next);
    changeScene(AfterLevel::selection());
}
