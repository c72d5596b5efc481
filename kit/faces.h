// What faces do by themselves, and how a figure shows its mood.
#pragma once
#include "patient.h"
#include "kit/tween-player.h"

// Closed lids that are shown for half a second, again and again.
class EyesAnimation : public Behaviour {
public:
    CallType callType = CallType::OnCreation;
    Ref<Image> eyeShades;
    float startDelay = 0, blinkDelay = 5;
    std::vector<float> randomBlinkDelay; // if there are any, each blink picks the wait for the next one

    void firstFrame() override {
        if (callType == CallType::OnCreation) StartBlink();
    }
    void activated() override {
        if (callType == CallType::OnActivation) StartBlink();
    }
    void deactivated() override {
        if (eyeShades) eyeShades->disable();
    }
    void StartBlink();
    void StopBlink() { stop<&EyesAnimation::blink>(); }
    Routine blink();
};

// Closed lids that lie over the eyes for a moment, every second or two.
class EyeBlinkCanvas : public Behaviour {
public:
    void activated() override { start<&EyeBlinkCanvas::blink>(); }
    void deactivated() override { stopRoutines(); }

private:
    Routine blink();
};

// An eyeball that follows the finger as far as its eye lets it.
class MoveEyeBallToCursor : public Behaviour {
public:
    float minX = -20, maxX = 20, minY = -20, maxY = 10;
    float Gap_ = 0; // so far below the finger it looks, in the world

    void everyFrame() override;
};

// The three moods that a scene asks of its patient.
class CharacterControllerScript : public Behaviour {
public:
    void Normal() { object.get<Patient>().feel(Patient::Calm); }
    void Happy() { object.get<Patient>().feel(Patient::Happy); }
    void Pain() { object.get<Patient>().feel(Patient::Pain); }
};
