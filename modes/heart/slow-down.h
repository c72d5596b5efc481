// A warning to go slower: the screen blinks red around its caption.
#pragma once
#include "engine/game.h"

class SlowDown : public Behaviour {
public:
    Ref<Object> text;

    void warn();
    void calm() { text->grow(0).in(0.3f).ease(Ease::InBack); }
    Routine blink();

    // Judges one of so many presses that have to come calmly. After a hasty one all begin anew; only the last may just come again.
    enum Pace { Calm, Hasty, NotYet };
    Pace press(int before, int all);

private:
    double pressedAt = -1, waitsUntil = 0;
};
constexpr double hastyPress = 0.2; // seconds since the one before; a calm hand taps thrice a second
SlowDown& addSlowDown(Scene& scene);
