/*
 * Judges how calmly a row of presses comes and warns when one is hasty: alarm, caption and four
 * blinks, after which the caption closes by itself.
 */
#include "slow-down.h"
#include "kit.h"
#include "sounds.h"

void SP_Slowdown::ShowPopup() {
    playSound("alarm");
    // A blink still running would otherwise close the new caption too early.
    stop<&SP_Slowdown::BG_Blink>();
    start<&SP_Slowdown::BG_Blink>();
    text->grow(1).in(0.3f).ease(Ease::OutBack);
}

Routine SP_Slowdown::BG_Blink() {
    co_await seconds(0.2f);
    for (int blink = 0; blink < 4; blink++) {
        object.fade(1).in(0.15f).realTime();
        co_await seconds(0.2f);
        object.fade(0).in(0.15f).realTime();
        co_await seconds(0.2f);
    }
    ClosePopup();
}

SP_Slowdown::Pace SP_Slowdown::press(int before, int all) {
    double now = game().now(Clock::Game);
    if (now < waitsUntil) return NotYet;
    // Of five presses, the third coming 0.1 seconds after the second is Hasty and blocks the next
    // 0.3 seconds; a fifth as quick is only NotYet. Presses during the block don't move
    // `pressedAt`.
    bool hasty = now - std::exchange(pressedAt, now) < hastyPress && before > 0;
    if (!hasty || before + 1 == all) return hasty ? NotYet : Calm;
    waitsUntil = now + 0.3;
    ShowPopup();
    playSound("wrong-pressure-check");
    return Hasty;
}

SP_Slowdown& addSlowDown(Scene& scene) {
    Object& warning = scene.image("SlowDown", "kit/alarm");
    warning.get<Image>().opacity = 0;
    auto& slow = warning.add<SP_Slowdown>();
    Object& caption = warning.image("Caption", "kit/button-red").at(0, 440).scaled(0);
    addText(caption, "Words", "Slow down!", 40, {200, 60}, white).at(0, 4);
    slow.text = caption;
    letThrough(warning);
    return slow;
}
