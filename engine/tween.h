// Movements that run by themselves.
#pragma once
#include "maths.h"
#include "ref.h"
#include <functional>
#include <memory>
#include <optional>
#include <vector>

class Object;

// How a movement speeds up and slows down.
enum class Ease {
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InSine,
    OutSine,
    InOutSine,
    InExpo,
    OutExpo,
    InOutExpo,
    InCirc,
    OutCirc,
    InOutCirc,
    Linear,
    Spring,
    InBounce,
    OutBounce,
    InOutBounce,
    InBack,
    OutBack,
    InOutBack,
    InElastic,
    OutElastic,
    InOutElastic
};
float eased(Ease ease, float t);

enum class Loop { Once, Loop, PingPong };

// One movement of one object. It is complete when the line that asks for it ends, and begins then.
// Movements of different kinds run side by side; of one kind, the newer takes over when its delay is over.
// Hiding an object ends its routines, lets its movements stand still until it is shown, and its `later` calls run on.
class Tween {
public:
    enum Kind { Move, Turn, Scale, Fade, Fill, Dissolve, Shake, ShakeTurn, ShakeScale, Punch, PunchTurn, PunchScale };

    static Kind property(Kind kind); // what it changes: the place for Move, Shake and Punch, and so on
    static Vec2 value(const Object& object, Kind kind, bool world = false); // of that, in the units that it counts in

    Tween(Object& object, Kind kind, Vec2 to);
    Tween(Tween&&) = default;
    ~Tween(); // lets it begin

    Tween&& in(float seconds) { return plan->duration = seconds, std::move(*this); }
    Tween&& atSpeed(float unitsPerSecond) { return plan->speed = unitsPerSecond, std::move(*this); }
    Tween&& after(float seconds) { return plan->delay = seconds, std::move(*this); }
    Tween&& ease(Ease ease) { return plan->ease = ease, std::move(*this); }
    Tween&& loop(Loop loop) { return plan->loop = loop, std::move(*this); }
    Tween&& world(bool on = true) { return plan->world = on, std::move(*this); }
    Tween&& realTime(bool on = true) { return plan->realTime = on, std::move(*this); }
    Tween&& only(bool x, bool y) { return plan->x = x, plan->y = y, std::move(*this); }
    Tween&& from() { return plan->from = true, std::move(*this); }     // from the value to where it is now
    Tween&& by() { return plan->relative = true, std::move(*this); }   // so much further than now
    Tween&& whole() { return plan->longWay = true, std::move(*this); } // turns the whole way, not the short one
    Tween&& onStart(std::function<void()> action) { return plan->started = std::move(action), std::move(*this); }
    Tween&& onUpdate(std::function<void()> action) { return plan->updated = std::move(action), std::move(*this); }
    Tween&& then(std::function<void()> action) { return plan->ended = std::move(action), std::move(*this); }

    struct Plan {
        Ref<Object> object{};
        Kind kind{};
        Vec2 to{};
        float duration = 1, speed = 0, delay = 0;
        Ease ease = Ease::OutExpo;
        Loop loop = Loop::Once;
        bool world = false, realTime = false, x = true, y = true, from = false, relative = false, longWay = false;
        std::function<void()> started{}, updated{}, ended{};

        bool begun = false, moving = false, done = false; // moving: its delay is over
        bool calling = false;                             // one of its actions runs
        long asked = 0;                                   // in which step
        double time = 0;
        Vec2 start{}, goal{}, last{}; // last: where a shake or punch left its object

        bool sameAs(const Plan& other) const;
    };

private:
    std::unique_ptr<Plan> plan;
};

class Tweens {
public:
    void begin(std::unique_ptr<Tween::Plan> plan);
    void run();
    void advance(Tween::Plan& plan, double step);
    void stop(Object& object, std::optional<Tween::Kind> kind = {}); // all, or those of a kind
    bool running(Object& object, std::optional<Tween::Kind> kind = {}) const;

private:
    void endOthers(const Tween::Plan& plan);
    void start(Tween::Plan& plan);

    std::vector<std::unique_ptr<Tween::Plan>> plans;
};
