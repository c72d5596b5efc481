// A warning to go slower: the screen blinks red around its caption.
#pragma once
#include "engine/game.h"

class SP_Slowdown : public Behaviour {
public:
    Ref<Object> text;

    void ShowPopup();
    void ClosePopup() { text->grow(0).in(0.3f).ease(Ease::InBack); }
    Routine BG_Blink();

    // Tells whether presses follow each other too fast, and warns once.
    bool tooFast(float least = 0.3f);

private:
    double last = -1;
    bool warned = false;
};
SP_Slowdown& addSlowDown(Scene& scene);
