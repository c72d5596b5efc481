#include "slow-down.h"
#include "kit.h"
#include "sounds.h"

void SlowDown::warn() {
    playSound("alarm");
    stop<&SlowDown::blink>();
    start<&SlowDown::blink>();
    text->grow(1).in(0.3f).ease(Ease::OutBack);
}

Routine SlowDown::blink() {
    co_await seconds(0.2f);
    for (int blink = 0; blink < 4; blink++) {
        object.fade(1).in(0.15f).realTime();
        co_await seconds(0.2f);
        object.fade(0).in(0.15f).realTime();
        co_await seconds(0.2f);
    }
    calm();
}

SlowDown::Pace SlowDown::press(int before, int all) {
    double now = game().now(Clock::Game);
    if (now < waitsUntil) return NotYet;
    bool hasty = now - std::exchange(pressedAt, now) < hastyPress && before > 0;
    if (!hasty || before + 1 == all) return hasty ? NotYet : Calm;
    waitsUntil = now + 0.3;
    warn();
    playSound("wrong-pressure-check");
    return Hasty;
}

SlowDown& addSlowDown(Scene& scene) {
    Object& warning = scene.image("SlowDown", "kit/alarm");
    warning.get<Image>().opacity = 0;
    auto& slow = warning.add<SlowDown>();
    Object& caption = warning.image("Caption", "kit/button-red").at(0, 440).scaled(0);
    addText(caption, "Words", "Slow down!", 40, {200, 60}, white).at(0, 4);
    slow.text = caption;
    return slow;
}
