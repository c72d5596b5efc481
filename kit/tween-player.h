// One configured movement of an object, played when it is created, whenever it is shown, or when it is asked for.
#pragma once
#include "engine/game.h"

enum class CallType { OnCreation, OnActivation, Manual };
enum class TweenType {
    MoveTo, MoveFrom, RotateTo, RotateFrom, ScaleTo, ScaleFrom, ShakePosition, ShakeRotation, ShakeScale,
    PunchPosition, PunchRotation, PunchScale, RotateAdd, MoveAdd, AddRotation = RotateAdd
};
enum class DurationType { time, speed };
enum class CallbackTrigger { onstart, onupdate, oncomplete };

struct Vec3 {
    float x = 0, y = 0, z = 0; // of a rotation only z counts
    bool operator==(const Vec3&) const = default;
};

class TweenPlayerBase : public Behaviour {
public:
    CallType callType = CallType::OnCreation;
    bool useCallDelay = false;
    float callDelayTime = 0;
    bool playFromInitialValues = false; // when shown, back to the beginning first
    TweenType tweenType = TweenType::MoveTo;
    Vec3 tweenValue; // the goal, the source, or the amount
    DurationType durationType = DurationType::time;
    float duration = 0, delay = 0;
    Ease easeType = Ease::InQuad;
    Loop loopType = Loop::Once;
    bool isLocal = true, ignoreTimeScale = false;

    Vec3 initialPositionLocal, initialRotationLocal, initialScaleLocal;
    Vec3 initialPositionWorld, initialRotationWorld;

    void created() override;
    void activated() override;

    virtual void PlayTween() = 0;
    virtual void PlayTweenReverse() = 0;

protected:
    struct Callback {
        const Event* event = nullptr;
        CallbackTrigger trigger = CallbackTrigger::onstart;
    };
    bool hasGoal() const { return tweenType <= TweenType::ScaleFrom; }
    bool shakes() const { return tweenType >= TweenType::ShakePosition && tweenType <= TweenType::ShakeScale; }
    bool punches() const { return tweenType >= TweenType::PunchPosition && tweenType <= TweenType::PunchScale; }

    void play(Vec3 value, Ease ease, Callback callback);
    void shakeAgain(); // with its amount and time alone
    Tween::Kind property() const; // Move, Turn or Scale
    void playLater(float wait) { later<&TweenPlayerBase::PlayTween>(wait); }
    Vec3 initialValue() const; // of its property
    Vec3 currentValue(const Object& of) const;
    virtual void resetToInitial();
    void reset(Tween::Kind property);

private:
    Tween begin(Vec3 value);
};

// The general one.
class TweenPlayer : public TweenPlayerBase {
public:
    CallbackTrigger callbackTrigger = CallbackTrigger::onstart;
    Event eventCallbacks;

    void PlayTween() override { play(tweenValue, easeType, {&eventCallbacks, callbackTrigger}); }
    void PlayTweenReverse() override;
    void InvokeEventCallback() { eventCallbacks(); }
};

class TweenPlayer_Injection : public TweenPlayer {
public:
    void PlayTweenReverse() override; // what was moved on moves on again
    void SetCurrentValuesAsTarget() {
        if (hasGoal()) tweenValue = currentValue(object);
    }
};

namespace FootSurgery_Module {
class TweenPlayer : public ::TweenPlayer {};
} // namespace FootSurgery_Module

namespace Injection {
// Plays both ways, with an event for each; the way back mirrors the ease.
class TweenPlay : public TweenPlayerBase {
public:
    CallbackTrigger forwardCallbackTrigger = CallbackTrigger::onstart;
    Event forwardEventCallbacks;
    CallbackTrigger reverseCallbackTrigger = CallbackTrigger::onstart;
    Event reverseEventCallbacks;

    void PlayTween() override { play(tweenValue, easeType, {&forwardEventCallbacks, forwardCallbackTrigger}); }
    void PlayTweenReverse() override;
    void InvokeForwardEventCallback() { forwardEventCallbacks(); }
    void InvokeReverseEventCallback() { reverseEventCallbacks(); }

    void PlayTweenWithOriginalDelay() { playLater(useCallDelay ? callDelayTime : 0); }
    void PlayTweenReverseWithOriginalDelay() { reverseLater(useCallDelay ? callDelayTime : 0); }
    void PlayTweenReverseWithOriginalDelayAlways() { reverseLater(callDelayTime); }
    void SetCurrentValuesAsTarget() { SetCurrentValuesAsTarget(object); }
    void SetCurrentValuesAsTarget(const Object& t) {
        if (hasGoal()) tweenValue = currentValue(t);
    }

protected:
    void resetToInitial() override { reset(property()); }

private:
    void reverseLater(float wait) { later<&TweenPlayerBase::PlayTweenReverse>(wait); }
};
} // namespace Injection

Ease mirrored(Ease ease); // an ease-in becomes the ease-out of its kind, and back
