/*
 * Turns the settings of a TweenPlayer into a running Tween. The place, turn and size at creation
 * are recorded first, and serve later as the state to reset to when shown and as the goal of the
 * way back. Creation, activation and direct calls all lead to play(), which looks up the movement
 * in a table by tweenType and applies only the settings that suit its kind.
 */
#include "tween-player.h"

namespace Injection {
// Indexed by TweenType, so the rows must keep the order of that enum: MoveAdd is 13 and finds the
// last row, a Move with `by` set.
static constexpr struct {
    Tween::Kind kind;
    bool from = false, by = false;
} kinds[] = {{Tween::Move},
             {Tween::Move, true},
             {Tween::Turn},
             {Tween::Turn, true},
             {Tween::Scale},
             {Tween::Scale, true},
             {Tween::Shake},
             {Tween::ShakeTurn},
             {Tween::ShakeScale},
             {Tween::Punch},
             {Tween::PunchTurn},
             {Tween::PunchScale},
             {Tween::Turn, false, true},
             {Tween::Move, false, true}};

Tween::Kind TweenPlayer::kind() const { return kinds[int(tweenType)].kind; }
Vec2 TweenPlayer::initialValue() const { return initial[Tween::property(kind())]; }
Vec2 TweenPlayer::currentValue(const Object& of) const { return Tween::value(of, kind(), !isLocal); }

void TweenPlayer::created() {
    // Read in the space that isLocal names at this moment. The resets and movements use the flag
    // again later, so changing it after creation would apply these values in the wrong space.
    for (auto property : {Tween::Move, Tween::Turn, Tween::Scale}) initial[property] = Tween::value(object, property, !isLocal);
    if (callType == CallType::OnCreation) later<&TweenPlayer::PlayTween>(callDelay());
}

void TweenPlayer::activated() {
    if (callType != CallType::OnActivation) return;
    if (playFromInitialValues)
        for (auto property : {Tween::Move, Tween::Turn, Tween::Scale})
            if (resets(property)) Tween(object, property, initial[property]).in(0).world(!isLocal);
    later<&TweenPlayer::PlayTween>(callDelay());
}

void TweenPlayer::play(Vec2 value, Ease ease, const Event* event, CallbackTrigger trigger) {
    auto [kind, from, by] = kinds[int(tweenType)];
    // A {10, 0} on an object turned by 180 degrees becomes {-10, 0}.
    if (isLocal && (kind == Tween::Punch || (kind == Tween::Move && by)))
        value = Transform::of({}, object.rotation, {1, 1}) * value; // along its own axes
    Tween tween(object, kind, value);
    tween.after(delay);
    if (kind < Tween::Shake || kind >= Tween::Punch) tween.ease(ease).loop(loopType).realTime(ignoreTimeScale).world(!isLocal);
    if (from) tween.from();
    if (by) tween.by();
    // With DurationType::speed the field duration holds a speed. Movements without a goal take it
    // as seconds whatever the type says.
    if (hasGoal() && durationType == DurationType::speed) tween.atSpeed(duration);
    else tween.in(duration);
    if (!event || !*event) return;
    // The event is a member of this player, and the tween may outlast it, so the reference is
    // checked before the pointer is used.
    auto fire = [self = Ref(this), event] {
        if (self) (*event)();
    };
    if (trigger == CallbackTrigger::onstart) tween.onStart(fire);
    if (trigger == CallbackTrigger::onupdate) tween.onUpdate(fire);
    if (trigger == CallbackTrigger::oncomplete) tween.then(fire);
}

// The way back to a goal passes no event, so eventCallbacks stays silent. Punches and MoveAdd run
// PlayTween again and do fire it, while RotateAdd does nothing.
void TweenPlayer::PlayTweenReverse() {
    if (hasGoal()) play(initialValue(), easeType);
    else if (punches() || tweenType == TweenType::MoveAdd) PlayTween();
    else if (tweenType != TweenType::RotateAdd) Tween(object, kind(), tweenValue).in(duration); // shakes, at once
}
} // namespace Injection
