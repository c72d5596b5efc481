// What faces do by themselves.
#pragma once
#include "engine/tween-components.h"
#include "kit/faces.h"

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
