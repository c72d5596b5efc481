// A warning to go slower: the screen blinks red around its caption.
#pragma once
#include "engine/game.h"

class SP_Slowdown : public Behaviour {
public:
    Ref<Object> text;

    void ShowPopup();
    void ClosePopup() { text->grow(0).in(0.3f).ease(Ease::InBack); }
    Routine BG_Blink();
};
constexpr double hastyPress = 0.2; // seconds since the one before; a calm hand taps thrice a second
SP_Slowdown& addSlowDown(Scene& scene);
