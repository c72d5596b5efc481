// The pump of the blood-pressure cuff with its gauge.
#pragma once
#include "engine/game.h"
#include "engine/picture.h"

namespace Injection_Module {
// A red shine that deepens with the pressure.
class AplhaFadeController : public Behaviour {
public:
    Ref<Image> image;

    void aplhaCHange(float more) { image->colour.a = std::min(image->colour.a + more, 1.0f); }
    void ResetAlpha_() { start<&AplhaFadeController::AlphaReset>(); }
    Routine AlphaReset();
};

// A warning to go slower: the screen blinks red around its caption.
class SP_Slowdown : public Behaviour {
public:
    Ref<Object> text;

    void ShowPopup();
    void ClosePopup() { text->grow(0).in(0.3f).ease(Ease::InBack); }
    Routine BG_Blink();
};

// The rubber bulb on the cuff: six presses drive the needle up, the seventh lets the air out.
class BPToolScript : public Behaviour {
public:
    Event done; // the measurement
    Ref<Image> bulb;
    Picture spriteOfMovableTool1, spriteOfMovableTool2; // pressed, and at rest
    Ref<AplhaFadeController> PressureImage_;
    Ref<Object> BPReader, niddle, BpPressHint; // gauge, needle, and the call to press
    Ref<SP_Slowdown> slowdown_;
    float randomBPValue = 15; // degrees for each press
    int clicks = 0;
    bool toolProcessed = false; // presses count
    bool firstTime = true;      // he has not been warned yet

    void pressed() override { Press(); }
    void released() override { Unpress(); }

    void BPReaderToolAnimateForward();
    void BPReaderToolAnimateBack();
    void Press();
    void Unpress() { bulb->picture = spriteOfMovableTool2; }
    Routine delayActive();
    Routine MoveBpArrow();
    Routine MoveDownArrow();

private:
    double previousTime = -1;
};
} // namespace Injection_Module
