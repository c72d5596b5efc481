// A warning to go slower: the screen blinks red around its caption.
#pragma once
#include "engine/game.h"

class SP_Slowdown : public Behaviour {
public:
    Ref<Object> text;

    void ShowPopup();
    void ClosePopup() { text->grow(0).in(0.3f).ease(Ease::InBack); }
    Routine BG_Blink();

    // Judges one of so many presses that have to come calmly. After a hasty one all begin anew; only the last may just come again.
    enum Pace { Calm, Hasty, NotYet };
    Pace press(int before, int all);

private:
    double pressedAt = -1, waitsUntil = 0;
};
constexpr double hastyPress = 0.2; // seconds since the one before; a calm hand taps thrice a second
SP_Slowdown& addSlowDown(Scene& scene);
