// One configured movement of an object, played when it is created, whenever it is shown, or when it is asked for.
#pragma once
#include "engine/game.h"

namespace Injection {
enum class CallType { OnCreation, OnActivation, Manual };
enum class TweenType {
    MoveTo,
    MoveFrom,
    RotateTo,
    RotateFrom,
    ScaleTo,
    ScaleFrom,
    ShakePosition,
    ShakeRotation,
    ShakeScale,
    PunchPosition,
    PunchRotation,
    PunchScale,
    RotateAdd,
    MoveAdd
};
enum class DurationType { time, speed };
enum class CallbackTrigger { onstart, onupdate, oncomplete };

class TweenPlayer : public Behaviour {
public:
    CallType callType = CallType::OnCreation;
    bool useCallDelay = false;
    float callDelayTime = 0;
    bool playFromInitialValues = false; // when shown, back to the beginning first
    TweenType tweenType = TweenType::MoveTo;
    Vec2 tweenValue; // the goal, the source, or the amount; x of a rotation, in degrees
    DurationType durationType = DurationType::time;
    float duration = 0, delay = 0;
    Ease easeType = Ease::InQuad;
    Loop loopType = Loop::Once;
    bool isLocal = true, ignoreTimeScale = false;
    CallbackTrigger callbackTrigger = CallbackTrigger::onstart;
    Event eventCallbacks;

    void created() override;
    void activated() override;
    void PlayTween() { play(tweenValue, easeType, &eventCallbacks, callbackTrigger); }
    virtual void PlayTweenReverse(); // back to where it was created; what swings does so again

protected:
    float callDelay() const { return useCallDelay ? callDelayTime : 0; }
    bool hasGoal() const { return tweenType <= TweenType::ScaleFrom; }
    bool punches() const { return tweenType >= TweenType::PunchPosition && tweenType <= TweenType::PunchScale; }
    Tween::Kind kind() const; // of the movement behind it
    Vec2 initialValue() const;
    Vec2 currentValue(const Object& of) const;
    void play(Vec2 value, Ease ease, const Event* event = nullptr, CallbackTrigger trigger = CallbackTrigger::onstart);
    virtual bool resets(Tween::Kind) const { return true; } // when shown

private:
    Vec2 initial[3]; // place, turn and size
};
} // namespace Injection
