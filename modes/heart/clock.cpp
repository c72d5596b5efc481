/*
 * Runs a countdown with a popup at its end, where the player may add a minute or give up. Both
 * buttons go through `close`, which lets one press pass, and a delayed call then carries on.
 * `begin` brings the clock into place, `end` cancels pending calls and sends it back.
 */
#include "clock.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/sounds.h"

namespace Heart {
void Countdown::show() {
    char time[16];
    // 75 reads "01 : 15". The bar shows the share of `of`, so 45 out of 60 fills three quarters.
    snprintf(time, sizeof time, "%02d : %02d", left / 60, left % 60);
    words->words = time;
    bar->fill = float(left) / float(of);
}

void Countdown::begin() {
    show();
    object.moveY(640).in(0.2f).ease(Ease::OutBack);
    later<&Countdown::count>(2);
}

void Countdown::end() {
    cancelCalls();
    timeUp->parent->hide();
    object.moveY(840).after(0.5f).in(0.2f).ease(Ease::InBack);
}

void Countdown::tick() {
    // Zero stays on the clock for one tick before the popup opens, since 1 becomes 0 here and
    // returns.
    if (left > 0) return left--, show();
    cancel<&Countdown::tick>();
    playSound("clock-finish");
    openPopup(*timeUp->parent, 0.2f);
}

bool Countdown::close() {
    // Refused while the panel grows or shrinks, so a double press, or one on each button, can't
    // schedule two follow-ups.
    if (timeUp->scale.x < 0.9f || game().tweens.running(*timeUp)) return false;
    timeUp->grow(0).in(0.2f).ease(Ease::InBack).then([panel = timeUp] { panel->parent->hide(); });
    return true;
}

void Countdown::moreTime() {
    if (close()) later<&Countdown::anotherMinute>(0.5f);
}

void Countdown::anotherMinute() {
    // Setting `of` as well makes the bar start full again.
    left = of = 60;
    show();
    later<&Countdown::count>(1);
}

void Countdown::giveUp() {
    if (close()) later<&Countdown::tryAgain>(0.2f);
}

void Countdown::tryAgain() {
    openPopup(*gameOver->parent, 0.2f);
    playSound("alarm");
    (*gameOver->parent)["Alarm"].fade(1).after(0.2f).in(0.2f).realTime().loop(Loop::PingPong);
}

Countdown& addCountdown(Scene& scene) {
    auto [frame, filling] = addBar(scene, "Clock", {-30, 840});
    Countdown& clock = frame.scaled(0.8f).add<Countdown>();
    clock.bar = filling;
    clock.words = addText(frame, "Time", "", 44, {220, 60}).get<Text>();
    frame.image("Icon", "heart/tools/clock").at(-255, 6).scaled(1.1f);

    Popup popup = addPopup(game().overlay(Layer::Messages), "TimeUp", "kit/panel", "Time is up!");
    clock.timeUp = popup.panel;
    popup.panel.image("Bell", "heart/tools/time-up").at(0, 60);
    addButton(popup.panel, "MoreTime", "kit/button-green", "+1 minute", calling<&Countdown::moreTime>(clock)).at(0, -130);
    addButton(popup.panel, "GiveUp", "kit/button-blue", "Give up", calling<&Countdown::giveUp>(clock)).at(0, -260).scaled(0.8f);

    Popup over = addPopup(game().overlay(Layer::Messages), "GameOver", "kit/panel-small", "Try again!");
    clock.gameOver = over.panel;
    Image& alarm = over.whole.image("Alarm", "heart/tools/late").scaled(4.1f).get<Image>();
    alarm.opacity = 0;
    // Takes the panel's own index, so the alarm lies behind the panel and its button.
    alarm.object.toIndex(over.panel.index());
    over.panel.image("Bell", "heart/tools/time-up").at(0, 215).scaled(0.8f);
    addButton(over.panel, "GameOverHome", "kit/button-green", "Home", [] { leaveFor("GPSelectionScreen"); }).at(0, -70);
    return clock;
}
} // namespace Heart
