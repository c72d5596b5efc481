/*
 * Turns one configured movement into a Tween on its object, and plays it back. What the object was
 * like at its creation is kept, local and in the world, as the goal of the way back and for a
 * reset. play() takes the bare tween from begin() and adds delay, time, ease and callback; a shake
 * on the way back goes past it. The tests for goal, shake and punch compare places in TweenType,
 * so its order matters.
 */
#include "tween-player.h"

static Vec3 degrees(float angle) { return {0, 0, wrapped(angle)}; }
static Vec3 vector(Vec2 v, float z = 0) { return {v.x, v.y, z}; }

Tween::Kind TweenPlayerBase::property() const {
    switch (tweenType) {
    case TweenType::MoveTo:
    case TweenType::MoveFrom:
    case TweenType::ShakePosition:
    case TweenType::PunchPosition:
    case TweenType::MoveAdd: return Tween::Move;
    case TweenType::RotateTo:
    case TweenType::RotateFrom:
    case TweenType::ShakeRotation:
    case TweenType::PunchRotation:
    case TweenType::RotateAdd: return Tween::Turn;
    default: return Tween::Scale;
    }
}

// The values are read before anything is played, since they have to be those of the untouched
// object. Size has no world version; initialValue() gives the local one for both.
void TweenPlayerBase::created() {
    initialPositionLocal = vector(object.position);
    initialRotationLocal = degrees(object.rotation);
    initialScaleLocal = vector(object.scale, 1);
    initialPositionWorld = vector(object.worldPosition());
    initialRotationWorld = degrees(object.world().degrees());
    if (callType == CallType::OnCreation) playLater(useCallDelay ? callDelayTime : 0);
}

void TweenPlayerBase::activated() {
    if (callType != CallType::OnActivation) return;
    // The reset comes before the delay, so the object already waits at its beginning.
    if (playFromInitialValues) resetToInitial();
    playLater(useCallDelay ? callDelayTime : 0);
}

void TweenPlayerBase::resetToInitial() {
    for (Tween::Kind property : {Tween::Move, Tween::Turn, Tween::Scale}) reset(property);
}

void TweenPlayerBase::reset(Tween::Kind property) {
    game().tweens.stop(object, property); // it may have been hidden on its way
    if (property == Tween::Scale) object.scale = {initialScaleLocal.x, initialScaleLocal.y};
    if (property == Tween::Move) {
        if (isLocal) object.position = {initialPositionLocal.x, initialPositionLocal.y};
        else object.setWorldPosition({initialPositionWorld.x, initialPositionWorld.y});
    }
    if (property == Tween::Turn) {
        // Only the local turn can be set, so the difference in the world is added to it. Local 30
        // under a parent turned by 20 is 50 in the world; to get back to 10 there, 30 + 10 - 50 =
        // -10 is set.
        if (isLocal) object.rotation = initialRotationLocal.z;
        else object.rotation = wrapped(object.rotation + initialRotationWorld.z - object.world().degrees());
    }
}

Vec3 TweenPlayerBase::initialValue() const {
    switch (property()) {
    case Tween::Move: return isLocal ? initialPositionLocal : initialPositionWorld;
    case Tween::Turn: return isLocal ? initialRotationLocal : initialRotationWorld;
    default: return initialScaleLocal;
    }
}

Vec3 TweenPlayerBase::currentValue(const Object& of) const {
    switch (property()) {
    case Tween::Move: return vector(isLocal ? of.position : of.worldPosition());
    case Tween::Turn: return degrees(isLocal ? of.rotation : of.world().degrees());
    default: return vector(of.scale, 1);
    }
}

Tween TweenPlayerBase::begin(Vec3 value) {
    Vec2 flat{value.x, value.y}, angle{value.z, 0};
    Vec2 way = flat; // of what is added
    // Only PunchPosition and MoveAdd use this. On an object turned by 180, {10, 0} becomes {-10,
    // 0}; a shake keeps its amount unturned.
    if (isLocal) way = Transform::of({}, object.rotation, {1, 1}) * flat; // along the object's own axes
    switch (tweenType) {
    case TweenType::MoveTo: return object.move(flat);
    case TweenType::MoveFrom: return object.move(flat).from();
    case TweenType::RotateTo: return object.turn(value.z);
    case TweenType::RotateFrom: return object.turn(value.z).from();
    case TweenType::ScaleTo: return object.grow(flat);
    case TweenType::ScaleFrom: return object.grow(flat).from();
    case TweenType::ShakePosition: return {object, Tween::Shake, flat};
    case TweenType::ShakeRotation: return {object, Tween::ShakeTurn, angle};
    case TweenType::ShakeScale: return {object, Tween::ShakeScale, flat};
    case TweenType::PunchPosition: return {object, Tween::Punch, way};
    case TweenType::PunchRotation: return {object, Tween::PunchTurn, angle};
    case TweenType::PunchScale: return {object, Tween::PunchScale, flat};
    case TweenType::RotateAdd: return object.turn(value.z).by();
    case TweenType::MoveAdd: return object.move(way).by();
    }
    return object.move(flat);
}

void TweenPlayerBase::play(Vec3 value, Ease ease, Callback callback) {
    Tween tween = begin(value);
    tween.after(delay);
    // Only what has a goal can go by speed. For the others the duration stays a time, whatever
    // durationType says: 2 is a speed for MoveTo, but 2 seconds for MoveAdd.
    if (hasGoal() && durationType == DurationType::speed) tween.atSpeed(duration);
    else tween.in(duration);
    if (!shakes()) tween.ease(ease).loop(loopType).realTime(ignoreTimeScale).world(!isLocal);
    if (!callback.event || !*callback.event) return;
    // The event is a member of the player, so the pointer holds only as long as the player does;
    // the Ref is asked before it is followed.
    auto fire = [self = Ref(this), event = callback.event] {
        if (self) (*event)();
    };
    if (callback.trigger == CallbackTrigger::onstart) tween.onStart(fire);
    if (callback.trigger == CallbackTrigger::onupdate) tween.onUpdate(fire);
    if (callback.trigger == CallbackTrigger::oncomplete) tween.then(fire);
}

void TweenPlayerBase::shakeAgain() { begin(tweenValue).in(duration); }

// The way back calls no event, except for a punch, which is simply played again. RotateAdd and
// MoveAdd pass none of the three tests, so nothing moves.
void TweenPlayer::PlayTweenReverse() {
    if (hasGoal()) play(initialValue(), easeType, {});
    if (shakes()) shakeAgain();
    if (punches()) PlayTween();
}

void TweenPlayer_Injection::PlayTweenReverse() {
    if (tweenType == TweenType::MoveAdd) PlayTween();
    else TweenPlayer::PlayTweenReverse();
}

// A goal and a punch call the reverse event; a shake calls none, as shakeAgain() takes no
// callback.
void Injection::TweenPlay::PlayTweenReverse() {
    Callback callback{&reverseEventCallbacks, reverseCallbackTrigger};
    if (hasGoal()) play(initialValue(), mirrored(easeType), callback);
    if (shakes()) shakeAgain();
    if (punches()) play(tweenValue, mirrored(easeType), callback);
}

// Linear and Spring have no counterpart and come back as they are. Beyond Spring 2 is taken off,
// so that the groups of three begin at a multiple of 3 again: remainder 0 goes one up, 1 goes one
// down, 2 stays. A new ease put between the others would upset this.
Ease mirrored(Ease ease) {
    if (ease == Ease::Linear || ease == Ease::Spring) return ease;
    int place = int(ease) - (ease > Ease::Spring ? 2 : 0);
    constexpr int opposite[] = {1, -1, 0}; // in, out and in-out of a curve stand side by side
    return Ease(int(ease) + opposite[place % 3]);
}
