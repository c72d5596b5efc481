// A configured movement that plays both ways, with an event for each. The way back mirrors the ease.
#pragma once
#include "tween-player.h"

namespace Injection {
// An ease-in becomes the ease-out of its kind, and back.
constexpr Ease mirrored(Ease ease) {
    if (ease == Ease::Linear || ease == Ease::Spring) return ease;
    int place = int(ease) - (ease > Ease::Spring ? 2 : 0);
    constexpr int opposite[] = {1, -1, 0}; // in, out and in-out of a curve stand side by side
    return Ease(int(ease) + opposite[place % 3]);
}

class TweenPlay : public TweenPlayer {
public:
    CallbackTrigger reverseCallbackTrigger = CallbackTrigger::onstart;
    Event reverseEventCallbacks;

    void PlayTweenReverse() override {
        if (!hasGoal() && !punches()) return TweenPlayer::PlayTweenReverse();
        play(hasGoal() ? initialValue() : tweenValue, mirrored(easeType), &reverseEventCallbacks, reverseCallbackTrigger);
    }
    void PlayTweenWithOriginalDelay() { later<&TweenPlay::PlayTween>(callDelay()); }
    void PlayTweenReverseWithOriginalDelay() { later<&TweenPlay::PlayTweenReverse>(callDelay()); }
    void PlayTweenReverseWithOriginalDelayAlways() { later<&TweenPlay::PlayTweenReverse>(callDelayTime); }
    void SetCurrentValuesAsTarget(const Object& other) {
        if (hasGoal()) tweenValue = currentValue(other);
    }

protected:
    bool resets(Tween::Kind property) const override { return property == Tween::property(kind()); }
};
} // namespace Injection
