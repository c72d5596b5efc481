/*
 * Plays the celebration at the end of a level and shows the coins earned. addCongratulation()
 * builds the pieces hidden or at size 0, AnimatePanel() settles the award, and one long routine
 * lets the pieces pop up in turn. The player may ask for a video that doubles the coins; success
 * and failure both lead to a message, and closing it brings the coins back with the new total.
 * Home, Next and the back key leave through the same method.
 */
#include "congratulation.h"
#include "ads/ads-wrapper.h"
#include "engine/device.h"
#include "kit/kit.h"
#include "kit/popups.h"
#include "kit/sounds.h"
#include "shell/level-end.h"
#include "kit/patient.h"
#include "shell/scene-loader.h"
#include "shell/wallet.h"
#include "department.h"

namespace Injection_Module {
static std::string playedLevel() { return std::to_string(store().getInt(MyConstants::Current_Inj_Level)); }

void FinishPopUpAnimation::AnimatePanel() {
    the<AdsWrapper>()->HideAllBanner();
    // The award is settled before the show begins, so a player who leaves early does not skip it.
    coinsToAdd = payAward();
    showAward();
    Overlay->object.show();
    start<&FinishPopUpAnimation::sequence>();
}

void FinishPopUpAnimation::showAward() {
    addedCoinsText->words = "+" + std::to_string(coinsToAdd) + " Coins";
}

// Returns at once while the piece is still growing; the pauses between the calls set the rhythm. A
// size of 0 makes a piece vanish.
static void pop(const Ref<Object>& piece, float size, Ease ease = Ease::OutBack) {
    piece->grow(size).in(0.3f).ease(ease);
}

Routine FinishPopUpAnimation::sequence() {
    Overlay->object.fade(0.75f).in(0.3f);
    co_await seconds(0.3f);
    playSound("popup-woosh");
    co_await seconds(0.7f);
    pop(title, 1.8f);
    co_await seconds(0.3f);
    finishParticle->object.show();
    playSound("win");
    co_await seconds(0.6f);
    // The title first overshoots to 1.8, then settles at 1.3 while it rises to make room for the
    // notepad.
    pop(title, 1.3f, Ease::InOutSine);
    title->moveY(456).in(0.3f).ease(Ease::InOutSine);
    pop(homeBtn, 0.8f), pop(nextBtn, 0.8f); // what follows need not be waited for
    co_await seconds(0.6f);

    pop(notepad, 1);
    co_await seconds(0.3f);
    playSound("injection/notepad-tick");
    // The tick is drawn by filling its picture from 0 to 1 within half a second.
    Tween(tickFill->object, Tween::Fill, {1, 0}).in(0.5f);
    co_await seconds(0.5f);
    pop(notepad, 0.4f, Ease::InOutSine);
    notepad->turn(16).in(0.3f).ease(Ease::InOutSine);
    notepad->move({-156, 154}).in(0.3f).ease(Ease::InOutSine);
    co_await seconds(0.9f);

    pop(goodJobTxt, 1);
    co_await seconds(1.8f);
    pop(goodJobTxt, 0, Ease::InBack);
    co_await seconds(0.3f);
    pop(coins, 1);
    pop(coinEarned, 1);
    co_await seconds(0.15f);
    // The pulse starts from this same size of 2.5, so it takes over without a jump.
    pop(doubleCoins, 2.5f);
    co_await seconds(0.3f);
    // The button can be pressed while it is still growing. If an answer has come by then, the
    // pulse must stay off, or it would bring back a button that is already gone.
    if (!answered) doubleCoins->get<ScaleTween>().enable();
}

void FinishPopUpAnimation::OkClicked(bool isNext) {
    // A second press, or the back key after a button, must not start another change of scene.
    if (leaving()) return;
    the<AdsWrapper>()->ShowBanner(BannerSize::Smart, BannerPosition::Top);
    analytics((isNext ? "Quillix_levelcomplete_next_button" : "Quillix_levelcomplete_Home_button") +
              playedLevel());
    // Both buttons lead to the selection scene; this flag tells it whether Next was chosen, so it
    // is set before the change.
    ModeAndLevelIdentify::BoolMyNextTag(isNext);
    changeScene(ModeAndLevelIdentify::mySelectionSceneName());
}

void FinishPopUpAnimation::WatchVideoToDoubleCoin() {
    // Without internet the request goes straight to the failure message and no ad is asked for.
    if (setting("internet") == "off") return RewardFailedCalled();
    analytics("Quillix_RewardedButton_Pressed" + playedLevel());
    the<AdsWrapper>()->ShowRewardedAd(calling<&FinishPopUpAnimation::RewardSuccessCalled>(*this));
}

void FinishPopUpAnimation::open(const Ref<Object>& panel) {
    // The panel is grown from 0, but its parent is hidden as well and has to be shown first.
    panel->parent->show();
    panel->grow(1).in(0.5f).ease(Ease::OutBack);
}

void FinishPopUpAnimation::RewardFailedCalled() {
    // Tells the opening routine, which may still be running, not to start the pulse.
    answered = true;
    open(rewardFailPopUp);
    pop(doubleCoins, 0);
    pop(coinEarned, 0, Ease::InBack);
}

void FinishPopUpAnimation::RewardSuccessCalled() {
    answered = true;
    analytics("Quillix_RewardedGiven" + playedLevel());
    // The amount returned replaces the earlier one, so both the message and the coin line show the
    // new figure.
    coinsToAdd = payDouble();
    doubledText->words = "Wonderful! You have earned " + std::to_string(coinsToAdd) + " coins.";
    showAward();
    // Stop the pulse first: it works on the same scale and would fight the shrinking.
    doubleCoins->get<ScaleTween>().disable();
    pop(doubleCoins, 0);
    pop(coinEarned, 0, Ease::InBack);
    open(PopupInfo);
}

// The panel is taken by value because the lambda runs half a second later, when the caller's
// reference may be gone.
void FinishPopUpAnimation::close(Ref<Object> panel) {
    panel->grow(0).in(0.5f).ease(Ease::InBack).then([panel] { panel->parent->hide(); });
    start<&FinishPopUpAnimation::totalCoinsAdded>();
}

Routine FinishPopUpAnimation::totalCoinsAdded() {
    totalCoinsText->words = "All your coins: " + std::to_string(EconomyManager::Coins());
    // Long enough for the message, which closes in 0.5 seconds, to be out of the way before the
    // coins return.
    co_await seconds(1.5f);
    pop(coinEarned, 1);
    co_await seconds(0.5f);
    pop(totalCoins, 1.5f);
}

// The OK button carries its own panel, so one close() serves both messages.
static Object& addMessage(FinishPopUpAnimation& finish, const std::string& name, const std::string& words) {
    Popup popup = addPopup(finish.object, name, "kit/panel-small", "");
    addText(popup.panel, "Words", words, 42, {460, 180}).at(0, 65);
    addButton(popup.panel, name + "Ok", "kit/button-green", "OK",
              calling<&FinishPopUpAnimation::close>(finish, Ref(popup.panel)))
        .at(0, -105);
    return popup.panel;
}

FinishPopUpAnimation& addCongratulation() {
    Object& place = game().overlay(Layer::LevelComplete).child("Congratulation").hidden();
    auto& finish = place.add<FinishPopUpAnimation>();
    // Pieces start at size 0 and are therefore invisible until pop() grows them.
    auto piece = [&](const char* name, float x, float y) -> Object& {
        return place.child(name).at(x, y).scaled(0);
    };
    auto words = [](Object& parent, const std::string& text, float letters, Vec2 room) -> Text& {
        return addText(parent, "Words", text, letters, room, white).get<Text>();
    };
    // Four units larger than the canvas, so that no gap shows at the edges.
    finish.Overlay =
        place.child("Overlay").plain(black, {canvasWidth + 4, canvasHeight + 4}).hidden().get<Image>();
    finish.Overlay->opacity = 0;
    // Keeps presses from reaching what lies behind the celebration.
    finish.Overlay->stopsPresses = true;

    finish.title = piece("Title", 0, 200);
    words(finish.title->image("Ribbon", "shell/complete/success").scaled(0.62f), "Well done!", 88, {400, 130})
        .object.at(0, 14);
    finish.notepad = piece("Notepad", 0, 20);
    finish.notepad->image("Board", "life/notepad").scaled(1.3f);
    finish.notepad->image("Portrait", "patients/" + patientName(StaticVariables::CharacterSelect) + "/portrait")
        .at(0, 20)
        .scaled(1.7f);
    finish.tickFill = finish.notepad->image("Tick", "kit/tick").at(110, -130).scaled(2.2f).get<Image>();
    // Starts empty for the sequence to fill.
    finish.tickFill->fill = 0;
    finish.goodJobTxt = piece("GoodJob", 0, -120);
    words(finish.goodJobTxt->image("Ribbon", "shell/complete/good-job"), "Good job!", 80, {430, 130})
        .object.at(0, 8);
    finish.coins = piece("Coins", 150, 150);
    finish.coins->image("Heap", "shell/complete/coins").scaled(0.85f);
    finish.coinEarned = piece("Earned", 0, -60);
    finish.addedCoinsText = words(*finish.coinEarned, "", 70, {640, 90});
    finish.totalCoins = piece("Total", 0, -150);
    finish.totalCoinsText = words(*finish.totalCoins, "", 34, {480, 50});

    Object& twice = piece("DoubleCoins", 0, -290);
    twice.image("Button", "shell/complete/double-coins").scaled(0.34f);
    words(twice["Button"], "x2", 76, {130, 100}).object.at(80, 4);
    twice.add<Button>().clicked += calling<&FinishPopUpAnimation::WatchVideoToDoubleCoin>(finish);
    twice.add<ScaleTween>([](ScaleTween& pulse) {
        pulse.from = {2.5f, 2.5f}, pulse.to = {2.7f, 2.7f}, pulse.duration = 0.5f,
        pulse.style = Loop::PingPong;
        // Switched on by the sequence once the button has reached its full size.
        pulse.enabled = false;
    });
    finish.doubleCoins = twice;

    // The button sits inside a piece of its own, so the piece can grow to 0.8 while the button
    // keeps its 1.3; together that makes 1.04.
    auto way = [&](const char* name, const char* picture, const char* label, float x, bool next) -> Object& {
        Object& button = piece(name, x, -510);
        addButton(button, label, picture, label, calling<&FinishPopUpAnimation::OkClicked>(finish, next))
            .scaled(1.3f);
        return button;
    };
    finish.homeBtn = way("HomePlace", "kit/button-blue", "Home", -150, false);
    finish.nextBtn = way("NextPlace", "kit/button-green", "Next", 150, true);
    // The back key counts as Home.
    takeBackKey(place, calling<&FinishPopUpAnimation::OkClicked>(finish, false));
    finish.finishParticle = addConfetti(place, "Confetti").get<Particles>();
    finish.rewardFailPopUp = addMessage(finish, "NoVideo", "There is no video without the internet.");
    // Its words stay empty until the doubled amount is known; doubledText keeps the way to them.
    finish.PopupInfo = addMessage(finish, "Doubled", "");
    finish.doubledText = (*finish.PopupInfo)["Words"].get<Text>();
    return finish;
}
} // namespace Injection_Module
