// Taps on the arm: the patient makes a fist, opens it again, and a light shows where the work is.
#pragma once
#include "engine/tween-components.h"
#include "sound-bank.h"

namespace Injection_Module {
// "Tap here" on the hand. The first tap closes it and leads to the vein; a later one opens it for the cotton.
class TapOnHandScript : public Behaviour {
public:
    bool handPressEnable = false, handPressAnimForward = false, handPressAnimReverse = false;
    bool forwardBoolAnim = false; // the closing has been asked for
    Ref<Image> CharacterImg;      // the hand of the patient that is treated
    std::vector<Picture> SprChar; // from the open hand to the fist, five frames
    Ref<Image> cottonMedicine;
    Ref<Object> TapHere, circleHintForVeins, handHintForVeins, cottonTool, cottonHint, Tap7Times;
    int gamplayNum = 2;
    Ref<AudioSource> ThapThap_;

    void tapped() override { TapHandFunction(); }

    void TapOnHandEnable();
    void TapOnHandEnableReverse();
    void TapHandFunction();
    Routine HandPressAnimation();
    Routine ReverseHandAnimation();

private:
    void showTapHere();
    void hideTapHere();
};

// A lamp over the arm; the rest of the room grows dark.
class FocusLight : public Behaviour {
public:
    static inline Static<Ref<FocusLight>> Instance;

    Ref<PositionTween> tweenPosition_;
    float BringinTime = 0.6f;
    Ref<Object> DarkLayer;
    Ref<Image> Light;

    void created() override {
        if (!*Instance) Instance = Ref(this);
    }
    void BringIN_focus() { start<&FocusLight::in>(); }
    void BringOut_focus() { start<&FocusLight::out>(); }
    Routine in();
    Routine out();
};
template <class Call> void focusLight(Call call) {
    if (auto light = *FocusLight::Instance) call(*light);
}

// The arm is tapped until its vein is plain to see; then the first tool has its turn. Both scenes with veins
// share it.
class VeinReveal : public Behaviour {
public:
    Ref<Image> vein;
    int tapCount = 0;
    float veinAlpha = 0;
    bool tapEnable = true;
    Ref<Object> TapCircleHint, TapHint, Tap7Object;
    Ref<TapOnHandScript> tapOnHand_;
    Ref<AudioSource> ThapThap_;

    void tap7Times();

protected:
    void hideVein();
    virtual void revealed() = 0;
};

class GamePlay2Manager : public VeinReveal {
public:
    Ref<Object> alcohalSnapTool, alcohalSnapHint, hint1, TapParticles;

    void firstFrame() override;
    Routine begin();

protected:
    void revealed() override;
};

class GamePlay4Manager : public VeinReveal {
public:
    Ref<Object> injectionTool, injectionHint, cottonParticles;

    void firstFrame() override;
    Routine begin();

protected:
    void revealed() override;

private:
    void wakeSyringe();
};
} // namespace Injection_Module
