// Movements that a scene configures and then switches on and off.
#pragma once
#include "game.h"

// Runs between two values. Enabling plays it, also again after an end; disabling freezes it.
template <class Value> class TweenComponent : public Behaviour {
public:
    Value from{}, to{};
    float duration = 1, delay = 0;
    Loop style = Loop::Once;
    Ease ease = Ease::Linear;
    bool realTime = false;
    Event finished;

    // From what is shown now to one of the ends. At the goal already, nothing moves.
    void playForward() { playTo(to); }
    void playReverse() { playTo(from); }

    void enable(bool on = true) { // one that has ended is still switched on
        if (on && enabled && !running) run(from, to);
        Behaviour::enable(on);
    }

    void restart() { // with new ends, wherever it was frozen
        run(from, to);
        enable();
    }

    void activated() override {
        if (!running) run(from, to);
    }
    void animate() override {
        double step = game().delta(clockOf(object, realTime ? Clock::Real : Clock::Game));
        if (!running || step == 0) return;
        // What began after the movements of that step makes up for it: it ends before an equal wait does.
        if (!std::exchange(begun, true) && asked < game().steps) step *= 2;
        time += step;
        if (time < 0) return;
        constexpr double hair = 1e-5;
        if (style == Loop::Once && time >= length - hair) {
            running = false;
            set(goal);
            finished();
            return;
        }
        while (time >= length - hair && length > 0) {
            time -= length;
            if (style == Loop::PingPong) std::swap(start, goal);
        }
        set(mix(start, goal, eased(ease, length > 0 ? std::max(0.0f, float(time)) / length : 1)));
    }

protected:
    virtual Value shown() const = 0;
    virtual void set(Value now) = 0;

private:
    void run(Value first, Value last) {
        start = first, goal = last, length = duration, time = -delay, running = true;
        begun = false, asked = game().steps;
    }
    void playTo(Value end) {
        Value now = shown();
        if (now == end) {
            running = false;
            return;
        }
        run(now, end);
        if (!enabled) enable();
    }

    Value start{}, goal{};
    float length = 0;
    double time = 0;
    long asked = 0;
    bool running = false, begun = false;
};

class PositionTween : public TweenComponent<Vec2> {
    Vec2 shown() const override { return object.position; }
    void set(Vec2 now) override { object.position = now; }
};

class ScaleTween : public TweenComponent<Vec2> {
    Vec2 shown() const override { return object.scale; }
    void set(Vec2 now) override { object.scale = now; }
};

// Turns the whole way, also more than once around.
class RotationTween : public TweenComponent<float> {
    float shown() const override { return object.rotation; }
    void set(float now) override { object.rotation = now; }
};
