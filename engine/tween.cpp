/*
 * Plays movements: begin takes in a plan, run hands each one the time that has passed, and advance
 * waits out the delay, has start measure the way, and then writes a value to the object. Plans for
 * the same property settle through their x and y flags who moves which axis, while shakes and
 * punches swing on top of a plain movement. Callbacks may begin or stop movements at any point, so
 * plans are just marked as done and leave the list at the end of a run. Components advance plans
 * of their own that are not in the list.
 */
#include "game.h"
#include "picture.h"
#include <tweeny/easing.h>

static float bounceOut(float t) { return tweeny::easing::bounceOut.run(t, 0.0f, 1.0f); }

// Turns the share of time into the share of the way. Some curves leave the range from 0 to 1 on
// their way, such as Back and Elastic.
float eased(Ease ease, float t) {
    using namespace tweeny;
#define CURVE(name, curve)                                                                                                       \
    case Ease::name: return easing::curve.run(t, 0.0f, 1.0f)
    switch (ease) {
        CURVE(InQuad, quadraticIn);
        CURVE(OutQuad, quadraticOut);
        CURVE(InOutQuad, quadraticInOut);
        CURVE(InCubic, cubicIn);
        CURVE(OutCubic, cubicOut);
        CURVE(InOutCubic, cubicInOut);
        CURVE(InQuart, quarticIn);
        CURVE(OutQuart, quarticOut);
        CURVE(InOutQuart, quarticInOut);
        CURVE(InQuint, quinticIn);
        CURVE(OutQuint, quinticOut);
        CURVE(InOutQuint, quinticInOut);
        CURVE(InSine, sinusoidalIn);
        CURVE(OutSine, sinusoidalOut);
        CURVE(InOutSine, sinusoidalInOut);
        CURVE(InExpo, exponentialIn);
        CURVE(OutExpo, exponentialOut);
        CURVE(InOutExpo, exponentialInOut);
        CURVE(InCirc, circularIn);
        CURVE(OutCirc, circularOut);
        CURVE(InOutCirc, circularInOut);
        CURVE(InBack, backIn);
        CURVE(OutBack, backOut);
        CURVE(InOutBack, backInOut);
        CURVE(InElastic, elasticIn);
        CURVE(OutElastic, elasticOut);
        CURVE(InOutElastic, elasticInOut);
    // The curve at the end, played backwards; InOutBounce puts both together at half size, so that
    // they meet at 0.5.
    case Ease::InBounce: return 1 - bounceOut(1 - t);
    case Ease::OutBounce: return bounceOut(t);
    case Ease::InOutBounce: return t < 0.5f ? (1 - bounceOut(1 - 2 * t)) / 2 : (1 + bounceOut(2 * t - 1)) / 2;
    case Ease::Spring: { // swings past its goal a few times
        float rest = 1 - t;
        float swing = std::sin(t * std::numbers::pi_v<float> * (0.2f + 2.5f * t * t * t));
        // At t = 1 the rest is 0, which leaves t alone, so it ends exactly at 1.
        return (swing * std::pow(rest, 2.2f) + t) * (1 + 1.2f * rest);
    }
    case Ease::Linear: break;
    }
#undef CURVE
    return t;
}

// These two rely on the order of the enum: the shakes come after all plain kinds, and the punches
// last.
static bool isPunch(Tween::Kind kind) { return kind >= Tween::Punch; }
static bool swings(Tween::Kind kind) { return kind >= Tween::Shake; } // and returns to where it was

// Shakes and punches repeat the order Move, Turn, Scale. PunchTurn is 10 and Shake 6, so 4 % 3
// gives 1, which is Turn.
Tween::Kind Tween::property(Kind kind) { return swings(kind) ? Kind((kind - Shake) % 3) : kind; }

// What is a single number travels in x. An object without the fitting look reads as 1.
Vec2 Tween::value(const Object& object, Kind kind, bool world) {
    switch (property(kind)) {
    case Move: return world ? object.worldPosition() : object.position;
    case Turn: return {world ? object.world().degrees() : object.rotation, 0};
    case Scale: return object.scale;
    case Fade: return {object.look<Graphic>() ? object.look<Graphic>()->opacity : 1, 0};
    case Fill: return {object.look<Image>() ? float(object.look<Image>()->fill) : 1, 0};
    default: return {object.alpha, 0};
    }
}

static Vec2 value(const Tween::Plan& plan) { return Tween::value(*plan.object, plan.kind, plan.world); }

static void setValue(const Tween::Plan& plan, Vec2 now) {
    Object& object = *plan.object;
    Vec2 before = value(plan);
    // An axis that the plan doesn't own, or has lost to a newer one, keeps what it has.
    if (!plan.x) now.x = before.x;
    if (!plan.y) now.y = before.y;
    switch (Tween::property(plan.kind)) {
    case Tween::Move: plan.world ? object.setWorldPosition(now) : void(object.position = now); break;
    // In the world only the difference is added, the short way round: from 350 to 10 degrees the
    // remainder of -340 is 20.
    case Tween::Turn: object.rotation = plan.world ? object.rotation + std::remainder(now.x - before.x, 360.0f) : now.x; break;
    case Tween::Scale: object.scale = now; break;
    case Tween::Fade:
        if (auto* graphic = object.look<Graphic>()) graphic->opacity = now.x;
        break;
    case Tween::Fill:
        if (auto* image = object.look<Image>()) image->fill = now.x;
        break;
    default: object.alpha = now.x;
    }
}

Tween::Tween(Object& object, Kind kind, Vec2 to) : plan(std::make_unique<Plan>()) {
    plan->object = object;
    plan->kind = kind;
    plan->to = to;
    if (kind == Fade || kind == Fill || kind == Dissolve) plan->ease = Ease::Linear;
}

Tween::~Tween() {
    // One that was moved from has no plan left and begins nothing.
    if (plan) game().tweens.begin(std::move(plan));
}

bool Tween::Plan::sameAs(const Plan& o) const {
    // Relative movements and swings never count as the same, as asking twice means moving twice.
    // The actions are not compared, since begin joins them.
    return realTime == o.realTime && object == o.object && kind == o.kind && to == o.to && duration == o.duration &&
           speed == o.speed && delay == o.delay && ease == o.ease && loop == o.loop && world == o.world && x == o.x && y == o.y &&
           from == o.from && !relative && !o.relative && !swings(kind);
}

static void call(Tween::Plan& plan, const std::function<void()>& action) {
    if (!action) return;
    plan.calling = true;
    guarded("A movement of '" + (plan.object ? plan.object->name : "") + "'", action);
    plan.calling = false;
}

static std::function<void()> both(std::function<void()> first, std::function<void()> second) {
    // Calling an empty function would throw, so a missing one is left out of the chain.
    if (!first || !second) return first ? first : second;
    return [first = std::move(first), second = std::move(second)] { first(), second(); };
}

// Something else has put its object elsewhere.
static bool disturbed(const Tween::Plan& plan) {
    Vec2 now = value(plan);
    // Before it moves, `last` has not been measured and says nothing.
    return plan.moving && ((plan.x && now.x != plan.last.x) || (plan.y && now.y != plan.last.y));
}

void Tweens::begin(std::unique_ptr<Tween::Plan> plan) {
    if (!plan->object) return;
    for (auto& other : plans)
        if (!other->done && other->sameAs(*plan) && !disturbed(*other)) { // it goes on, for both
            // Joining would also replace the function that is running right now.
            if (other->calling) return;                                   // it asked for itself
            for (auto action : {&Tween::Plan::started, &Tween::Plan::updated, &Tween::Plan::ended})
                (*other).*action = both(std::move((*other).*action), std::move((*plan).*action));
            return;
        }
    // One with a delay leaves the others alone until start.
    if (plan->delay <= 0) endOthers(*plan);
    plan->asked = game().steps;
    // The present value becomes the goal, and the object jumps to the other end at once, even if a
    // delay follows.
    if (plan->from) {
        plan->goal = value(*plan);
        setValue(*plan, plan->to);
    }
    plan->time = -plan->delay;
    plans.push_back(std::move(plan));
    Tween::Plan& fresh = *plans.back();
    // Without any duration it is complete here, not in the next run. With a speed the duration is
    // unknown until start.
    if (fresh.delay <= 0 && fresh.speed == 0 && fresh.duration <= 0) advance(fresh, 0);
}

// Whatever moves the same property gives way; what swings around its place goes back to it.
void Tweens::endOthers(const Tween::Plan& plan) {
    for (auto& other : plans) {
        if (other.get() == &plan || other->done || other->object != plan.object || (!other->moving && other->delay > 0) ||
            Tween::property(other->kind) != Tween::property(plan.kind) || swings(other->kind) != swings(plan.kind))
            continue;
        // Put back before it loses its axes, or the offset of the swing would be taken for the
        // object's place.
        if (other->moving && swings(other->kind)) setValue(*other, other->goal);
        // Axis by axis: a new movement of x alone leaves an older one its y, and that is done when
        // both are gone.
        other->x &= !plan.x, other->y &= !plan.y;
        other->done = !other->x && !other->y;
    }
}

// The delay is over: the way is measured.
void Tweens::start(Tween::Plan& plan) {
    if (plan.delay > 0) endOthers(plan);
    // In the middle of a shake the present value contains its offset, so the place that it swings
    // around counts instead.
    Vec2 rest = value(plan);
    for (auto& other : plans)
        if (other->moving && !other->done && other->object == plan.object && swings(other->kind) &&
            Tween::property(other->kind) == Tween::property(plan.kind))
            rest = other->goal;
    plan.moving = true;
    plan.start = plan.from ? plan.to : rest;
    plan.last = value(plan);
    if (swings(plan.kind)) plan.goal = rest;
    else if (!plan.from) plan.goal = plan.relative ? rest + plan.to : plan.to;
    if (plan.kind == Tween::Turn && !plan.relative && !plan.longWay) {
        float way = wrapped(plan.goal.x - plan.start.x);
        // The start is shifted, not the goal, so that it ends on the number asked for: from 350 to
        // 10 the way is 20, and it starts at -10.
        plan.start.x = plan.goal.x - (way > 180 ? way - 360 : way);
    }
    if (plan.speed > 0) {
        Vec2 way = plan.goal - plan.start;
        // Only the axes that it moves count: a way of 30 and 40 at speed 100 takes 50 / 100 = 0.5
        // seconds.
        plan.duration = Vec2{plan.x ? way.x : 0, plan.y ? way.y : 0}.length() / plan.speed;
    }
    call(plan, plan.started);
}

void Tweens::advance(Tween::Plan& plan, double step) {
    // Steps add up with rounding errors, and without this margin an end could come a step late.
    constexpr double hair = 1e-5;
    // One that was asked for after the movements of that step makes up for it: it ends before an equal wait does.
    if (!std::exchange(plan.begun, true) && plan.asked < game().steps) step *= 2;
    plan.time += step;
    if (plan.time < -hair) return;
    if (!plan.moving) start(plan);
    // The action at the start may have stopped it or removed its object.
    if (plan.done || !plan.object) return;

    bool over = plan.time >= plan.duration - hair;
    // A loop without duration ends like a single movement, as subtracting 0 would never leave the
    // loop below.
    if (over && plan.loop != Loop::Once && plan.duration > 0) {
        // A long step can hold several rounds: 1.2 with a duration of 0.5 leaves 0.2, and two
        // swaps restore the direction.
        while (plan.time >= plan.duration - hair) {
            plan.time -= plan.duration;
            if (plan.loop == Loop::PingPong) std::swap(plan.start, plan.goal);
        }
        over = false;
    }
    if (swings(plan.kind) && value(plan) != plan.last) plan.goal = value(plan); // something else moved it
    // At the end nothing is divided, which matters when the duration is 0.
    float t = over ? 1 : std::max(0.0f, float(plan.time)) / plan.duration;
    if (over) {
        setValue(plan, plan.goal);
    } else if (isPunch(plan.kind)) {
        // About three swings, each weaker: halfway through, the factor is 2 to the -5, or 1/32.
        float swing = std::exp2(-10 * t) * std::sin(t * 2 * std::numbers::pi_v<float> / 0.3f);
        setValue(plan, plan.goal + plan.to * swing);
    } else if (swings(plan.kind)) {
        // The reach shrinks evenly: 10 units have become 7.5 after a quarter of the time.
        Vec2 reach = plan.to * (1 - t);
        setValue(plan, plan.goal + Vec2{randomFloat(-reach.x, reach.x), randomFloat(-reach.y, reach.y)});
    } else {
        setValue(plan, mix(plan.start, plan.goal, eased(plan.ease, t)));
    }
    // Read back instead of copied, as a value may return slightly rounded and later comparisons
    // are exact.
    plan.last = value(plan);
    call(plan, plan.updated);
    if (!over) return;
    // Marked first, so that an action asking for the same movement again gets a new one.
    plan.done = true;
    call(plan, plan.ended);
}

void Tweens::run() {
    for (size_t i = 0; i < plans.size(); i++) { // callbacks may begin further ones
        // The plan stays where it is in memory even if a callback makes the list grow, because the
        // list holds pointers.
        Tween::Plan& plan = *plans[i];
        if (!plan.object) plan.done = true;
        if (plan.done || !plan.object->inScene()) continue;
        Clock clock = clockOf(*plan.object, plan.realTime ? Clock::Real : Clock::Game);
        if (clock != Clock::Device && game().standsStill()) continue;
        if (game().delta(clock) > 0) advance(plan, game().delta(clock));
    }
    std::erase_if(plans, [](auto& plan) { return plan->done; });
}

static bool moves(const Tween::Plan& plan, const Object& object, std::optional<Tween::Kind> kind) {
    // The kind itself must match, not the property: stopping Move leaves a Shake running.
    return !plan.done && plan.object.get() == &object && (!kind || plan.kind == *kind);
}

void Tweens::stop(Object& object, std::optional<Tween::Kind> kind) {
    // The object stays where it is, even in the middle of a shake.
    for (auto& plan : plans) plan->done |= moves(*plan, object, kind);
}

bool Tweens::running(Object& object, std::optional<Tween::Kind> kind) const {
    // One that still waits for its delay counts, too.
    return std::ranges::any_of(plans, [&](auto& plan) { return moves(*plan, object, kind); });
}
