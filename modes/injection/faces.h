// What faces do by themselves.
#pragma once
#include "engine/tween-components.h"
#include "shell/patient.h"

// A colour that flashes up over something and fades.
class FadeMe : public Behaviour {
public:
    Ref<Object> Color;
    Ref<ColourTween> tweenColor;

    void FadeINOut() { start<&FadeMe::flash>(); }
    Routine flash();
};

namespace Injection_Module {
// The patient who is being treated. He blinks, and winces when something hurts.
class CharacterAnimation : public Behaviour {
public:
    Ref<Patient> Character;
    Ref<FadeMe> flush; // his skin reddens with it

    void PainAnimation() { start<&CharacterAnimation::wince>(); }
    Routine wince();
};
CharacterAnimation& addChosenPatient(Object& parent);

// Closed lids that are shown for a moment, again and again.
class EyeBlinkCanvas : public Behaviour {
public:
    Picture eyeBlinkSprite1, eyeBlinkSprite2; // half and fully closed

    void firstFrame() override { start<&EyeBlinkCanvas::blink>(); }
    Routine blink();
};
} // namespace Injection_Module

// An eyeball that follows the finger as far as its eye lets it.
class MoveEyeBallToCursor : public Behaviour {
public:
    float minX = -20, maxX = 20, minY = -20, maxY = 10;
    float Gap_ = 0; // so far below the finger it looks, in the world

    void everyFrame() override;
};
