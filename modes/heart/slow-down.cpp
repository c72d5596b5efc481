/*
 * Judges how hastily the player presses or strokes, and makes a hasty hand wait. Both checks share
 * the scene's one SlowDown, which slowDown() makes at first need and finds again later, so a
 * warning for a stroke holds back presses too. warn() sets the end of the wait and starts the
 * blinking.
 */
#include "slow-down.h"
#include "kit/hand.h"
#include "kit/kit.h"
#include "kit/sounds.h"

namespace Heart {
class SlowDown : public Behaviour {
public:
    Ref<Object> text;
    double pressedAt = -1, waitsUntil = 0;

    void warn(double pause) {
        waitsUntil = game().now(Clock::Game) + pause;
        playSound("alarm");
        // A blinking that still runs is ended first, or two would fade the same picture against
        // each other.
        stop<&SlowDown::blink>();
        start<&SlowDown::blink>();
        text->grow(1).in(0.3f).ease(Ease::OutBack);
    }
    bool waits() const { return game().now(Clock::Game) < waitsUntil; }

private:
    Routine blink() {
        co_await seconds(0.2f);
        for (int blink = 0; blink < 4; blink++) {
            object.fade(1).in(0.15f).realTime();
            co_await seconds(0.2f);
            object.fade(0).in(0.15f).realTime();
            co_await seconds(0.2f);
        }
        text->grow(0).in(0.3f).ease(Ease::InBack);
    }
};

static SlowDown& slowDown() { // of this scene
    if (auto there = the<SlowDown>()) return *there;
    Object& warning = game().scene->image("SlowDown", "kit/alarm");
    warning.get<Image>().opacity = 0;
    Object& caption = warning.image("Caption", "kit/button-red").at(0, 440).scaled(0);
    addText(caption, "Words", "Slow down!", 40, {200, 60}, white).at(0, 4);
    return warning.add<SlowDown>([&](SlowDown& made) { made.text = caption; });
}

int calmPresses(int before, int all) {
    constexpr double hasty = 0.2; // seconds since the one before; a calm hand taps thrice a second
    SlowDown& slow = slowDown();
    if (slow.waits()) return before;
    double now = game().now(Clock::Game);
    // The exchange stores this press and yields the one before. With 5 presses in all, a second
    // one after 0.15 seconds falls back to 0, but a hasty fifth leaves the count at 4. The first
    // is never hasty.
    if (now - std::exchange(slow.pressedAt, now) > hasty || before == 0) return before + 1;
    if (before + 1 == all) return before;
    slow.warn(0.3f);
    playSound("wrong-pressure-check");
    return 0;
}

bool hastyStroke() {
    constexpr float fastest = 2500; // canvas units a second
    SlowDown& slow = slowDown();
    if (slow.waits()) return true;
    if (hand().speed < fastest) return false;
    slow.warn(2);
    return true;
}
} // namespace Heart
