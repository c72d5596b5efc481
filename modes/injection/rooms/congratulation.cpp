/*
 * Shows the end of a level as a timed sequence over the game, pays the coins and offers to double
 * them for a video. addCongratulation builds all the pieces beforehand, hidden and mostly at scale
 * 0, and firstFrame then makes them grow, finding them by the same names. celebrate runs beside it
 * and adds sounds and confetti, so its waits have to agree with the times in that table. The way
 * out is leave, for both buttons and the back key; a press on the offer ends in answer, with or
 * without a video.
 */
#include "congratulation.h"
#include "ads/ads-wrapper.h"
#include "engine/device.h"
#include "kit/kit.h"
#include "kit/popups.h"
#include "kit/sounds.h"
#include "modes/injection/department.h"
#include "shell/level-end.h"
#include "shell/scene-loader.h"

namespace Injection {
static std::string playedLevel() { return std::to_string(store().getInt(Keys::played)); }

// One piece after the other pops up and makes way for the next.
void Congratulation::firstFrame() {
    the<AdsWrapper>()->HideAllBanner();
    // Paid as the show begins and not at a button, so a player who leaves early has had his coins.
    coins = payAward();
    showCoins();
    struct Pop {
        const char* piece;
        float when, size;
        Ease ease = Ease::OutBack;
    };
    // A piece listed twice first pops up and then settles: the title grows to 1.8 from second 1 to
    // 1.3 and goes to its final 1.3 at 1.9. Entries for one piece must not overlap in time. Size 0
    // takes a piece away: "GoodJob" is gone at 6.3, just as the coins come.
    for (auto& [piece, when, size, ease] : {Pop{"Title", 1, 1.8f},
                                            {"Title", 1.9f, 1.3f, Ease::InOutSine},
                                            {"HomePlace", 1.9f, 0.8f},
                                            {"NextPlace", 1.9f, 0.8f},
                                            {"Notepad", 2.5f, 1},
                                            {"Notepad", 3.3f, 0.4f, Ease::InOutSine},
                                            {"GoodJob", 4.2f, 1},
                                            {"GoodJob", 6, 0, Ease::InBack},
                                            {"Coins", 6.3f, 1},
                                            {"Earned", 6.3f, 1},
                                            {"DoubleCoins", 6.45f, 2.5f}})
        object[piece].grow(size).after(when).in(0.3f).ease(ease);
    object["Overlay"].fade(0.75f).in(0.3f);
    object["Title"].moveY(456).after(1.9f).in(0.3f).ease(Ease::InOutSine);
    // The tick is drawn at 2.8, together with its sound in celebrate.
    Tween(object["Tick"], Tween::Fill, {1, 0}).after(2.8f).in(0.5f);
    object["Notepad"].turn(16).after(3.3f).in(0.3f).ease(Ease::InOutSine);
    object["Notepad"].move({-156, 154}).after(3.3f).in(0.3f).ease(Ease::InOutSine);
    start<&Congratulation::celebrate>();
}

// The waits add up to 0.3, 1.3, 2.8 and 6.75 seconds. The last is when "DoubleCoins" has finished
// growing (6.45 + 0.3), so the pulse takes over at the size 2.5 it has just reached.
Routine Congratulation::celebrate() {
    co_await seconds(0.3f);
    playSound("popup-woosh");
    co_await seconds(1);
    object["Confetti"].show();
    playSound("win");
    co_await seconds(1.5f);
    playSound("injection/notepad-tick");
    co_await seconds(3.95f);
    // If the player has already pressed the offer, it has been taken away, and a pulse would bring
    // it back to full size.
    if (!answered) object["DoubleCoins"].get<ScaleTween>().enable();
}

void Congratulation::showCoins() { object["Earned/Words"].get<Text>().words = "+" + std::to_string(coins) + " Coins"; }

void Congratulation::leave(bool next) {
    // A second press, or the back key during the change of scene, must not count or load anything
    // again.
    if (leaving()) return;
    the<AdsWrapper>()->ShowBanner(BannerSize::Smart, BannerPosition::Top);
    analytics((next ? "Quillix_levelcomplete_next_button" : "Quillix_levelcomplete_Home_button") + playedLevel());
    AfterLevel::leavesByNext(next);
    changeScene(AfterLevel::selection());
}

void Congratulation::askForVideo() {
    // Without internet no video is asked for and no coins are added, but the offer goes away just
    // the same, through answer.
    if (setting("internet") == "off")
        return void(start<&Congratulation::answer>(std::string("There is no video without the internet.")));
    analytics("Quillix_RewardedButton_Pressed" + playedLevel());
    the<AdsWrapper>()->ShowRewardedAd(calling<&Congratulation::doubleCoins>(*this));
}

void Congratulation::doubleCoins() {
    analytics("Quillix_RewardedGiven" + playedLevel());
    // From here on coins holds what payDouble returns, and both the label and the message use this
    // new number.
    coins = payDouble();
    showCoins();
    start<&Congratulation::answer>("Wonderful! You have earned " + std::to_string(coins) + " coins.");
}

// Takes the words by value, because the routine goes on after its caller has returned. The flag is
// set before the first wait, so that celebrate sees it in time.
Routine Congratulation::answer(std::string words) {
    answered = true;
    // The pulse is switched off first, or it would work against the shrinking.
    object["DoubleCoins"].get<ScaleTween>().disable();
    object["DoubleCoins"].grow(0).in(0.3f).ease(Ease::OutBack);
    object["Earned"].grow(0).in(0.3f).ease(Ease::InBack);
    Message message{.name = "Answer", .words = words};
    co_await tell(message);
    // Written only after the message is closed, so the total is the one after the payment.
    object["Total/Words"].get<Text>().words = "All your coins: " + store().text(coinsKey);
    object["Earned"].grow(1).after(1.5f).in(0.3f).ease(Ease::OutBack);
    object["Total"].grow(1.5f).after(2).in(0.3f).ease(Ease::OutBack);
}

Congratulation& addCongratulation() {
    Object& place = game().overlay(Layer::LevelComplete).child("Congratulation").hidden();
    auto& finish = place.add<Congratulation>();
    // Scale 0 keeps each piece out of sight until its turn in firstFrame.
    auto piece = [&](const char* name, float x, float y) -> Object& { return place.child(name).at(x, y).scaled(0); };
    // The text is always a child called "Words"; showCoins and answer reach it as "Earned/Words"
    // and "Total/Words".
    auto words = [](Object& parent, const std::string& text, float letters, Vec2 room) -> Object& {
        return addText(parent, "Words", text, letters, room, white);
    };
    // Two units larger than the canvas on each side, so no edge shows. It keeps presses from the
    // game beneath even while it is still transparent.
    Image& overlay = place.child("Overlay").plain(black, {canvasWidth + 4, canvasHeight + 4}).get<Image>();
    overlay.opacity = 0, overlay.stopsPresses = true;

    words(piece("Title", 0, 200).image("Ribbon", "shell/complete/success").scaled(0.62f), "Well done!", 88, {400, 130}).at(0, 14);
    Object& notepad = piece("Notepad", 0, 20);
    notepad.image("Board", "life/notepad").scaled(1.3f);
    notepad.image("Portrait", "patients/" + patientName(Chosen::patient) + "/portrait").at(0, 20).scaled(1.7f);
    notepad.image("Tick", "kit/tick").at(110, -130).scaled(2.2f).get<Image>().fill = 0;
    words(piece("GoodJob", 0, -120).image("Ribbon", "shell/complete/good-job"), "Good job!", 80, {430, 130}).at(0, 8);
    piece("Coins", 150, 150).image("Heap", "shell/complete/coins").scaled(0.85f);
    words(piece("Earned", 0, -60), "", 70, {640, 90});
    words(piece("Total", 0, -150), "", 34, {480, 50});

    Object& twice = piece("DoubleCoins", 0, -290);
    // A quarter of its size, because the piece around it grows to 2.5: that makes 0.625 on the
    // screen, and 0.675 at the top of the pulse.
    Object& button = twice.image("Button", "shell/complete/double-coins").scaled(0.25f);
    button.get<Image>().takesHits = true;
    addText(button, "Words", "x2", 76, {130, 100}, rgb(0x6a45b8)).at(80, 4);
    twice.add<Button>().clicked += calling<&Congratulation::askForVideo>(finish);
    twice.add<ScaleTween>([](ScaleTween& pulse) {
        pulse.from = {2.5f, 2.5f}, pulse.to = {2.7f, 2.7f}, pulse.duration = 0.5f, pulse.style = Loop::PingPong;
        // Off until celebrate enables it; otherwise the offer would show itself too early.
        pulse.enabled = false;
    });
    auto way = [&](const char* name, const char* picture, const char* label, float x, float size, bool next) -> Object& {
        // The size counts within a piece that grows to 0.8, so "Next" ends at 1.7 * 0.8 = 1.36 and
        // "Home" at 0.84.
        return addButton(piece(name, x, -510), label, picture, label, calling<&Congratulation::leave>(finish, next)).scaled(size);
    };
    way("HomePlace", "kit/button-blue", "Home", -240, 1.05f, false);
    addPulse(way("NextPlace", "kit/button-green", "Next", 145, 1.7f, true));
    takeBackKey(place, calling<&Congratulation::leave>(finish, false));
    addConfetti(place, "Confetti");
    return finish;
}
} // namespace Injection
