// Movements that a scene configures and then switches on and off.
#pragma once
#include "game.h"

// Runs between two values. Switching it on plays it, also again after an end; disabling freezes it.
template <Tween::Kind kind> class TweenComponent : public Behaviour {
public:
    Vec2 from, to;
    float duration = 1, delay = 0;
    Loop style = Loop::Once;
    Ease ease = Ease::Linear;
    bool realTime = false;
    Event finished;

    // From what is shown now to one of the ends. At the goal already, nothing moves.
    void playForward() { playTo(to); }
    void playReverse() { playTo(from); }

    void restart() { // one that has ended is still enabled
        run(from, to);
        enable();
    }

    void activated() override {
        if (way.done) run(from, to);
    }
    void animate() override {
        float step = game().delta(clockOf(object, realTime ? Clock::Real : Clock::Game));
        if (way.done || step == 0) return;
        game().tweens.advance(way, step);
        if (way.done) finished();
    }

private:
    void run(Vec2 first, Vec2 last) {
        way = {.object = object,
               .kind = kind,
               .duration = duration,
               .ease = ease,
               .loop = style,
               .moving = true,
               .asked = game().steps,
               .time = -delay,
               .start = first,
               .goal = last};
    }
    void playTo(Vec2 end) {
        Vec2 now = Tween::value(object, kind);
        way.done = now == end;
        if (way.done) return;
        run(now, end);
        if (!enabled) enable();
    }

    Tween::Plan way{.done = true};
};

using PositionTween = TweenComponent<Tween::Move>;
using ScaleTween = TweenComponent<Tween::Scale>;
using RotationTween = TweenComponent<Tween::Turn>; // the whole way, also more than once around; x counts
