#include "carried.h"
#include "kit.h"
#include "sounds.h"
#include "treatment.h"

// ---- How it hangs

constexpr float far = 100, about = 40; // canvas units: from where it was taken; a finger that moves no further rests, or rubs

// Close to the lower edge, below which no finger comes, it sinks down to the fingertip.
constexpr float height = 55, lowest = -640, rises = 140;
Vec2 Carried::aboveFinger(Vec2 finger) {
    return {0, height * std::clamp((finger.y - lowest) / rises, 0.0f, 1.0f)};
}
Vec2 Carried::fingerBelow(Vec2 end) {
    return end - Vec2{0, height * std::clamp((end.y - lowest) / (rises + height), 0.0f, 1.0f)};
}

float Carried::turnedInHand() const { return step ? step->turnedInHand() : 0; }

float Carried::facing(Vec2 end, float turned) const {
    float wide = held->get<Image>().size.x, at = tip().x, way = at < 0 ? 1 : -1; // to the rest of it
    if (std::abs(at) < 0.3f * wide || std::abs(turned) > 1) return 1;
    float edge = canvasWidth / 2 + (side < 0 ? -30.0f : 10.0f);
    return end.x * way > 0 && end.x * way + wide / 2 + std::abs(at) > edge ? -1 : 1;
}

void Carried::face(float towards) {
    if (side == towards) return;
    side = towards;
    held->scale.x = side;
    object.get<Collider>().offset.x = tip().x * side;
}

// ---- The finger

// Whether the press that begins now is for this tool. One on what answers by itself is not.
bool Carried::meant() const {
    Vec2 at = pointer().position;
    Object* hit = pointer().hitAt(at).object.get();
    if (hit && !hit->isUnder(object)) return false;
    if ((inHand() && !alone) || grip != ByHand) return true;
    if (!object.inScene() || (step && step->works())) return false;
    Vec2 finger = pointer().worldPosition(); // perhaps it has its turn in a moment
    return hit || covers(rest->get<Image>(), finger) || (plate && object.parent == &plate->object && covers(*plate, finger));
}

void Carried::take(Vec2 from) {
    stopRoutines(); // it may still be on its way home
    if (auto* other = pointer().hand ? pointer().hand->look<Carried>() : nullptr) other->drop();
    pointer().take(object);
    object.get<Collider>().enable();
    pickedUp();
    alone = worked = pressedAgain = false, caught = nullptr;
    finger = takenAt = workedAt = calmAt = from;
    hangs = grip == Anywhere ? aboveFinger(finger) : end() - finger;
}

void Carried::everyFrame() {
    Pointer& press = pointer();
    Vec2 pressed = press.worldPosition() / canvasUnit;
    double now = game().now(Clock::Game);
    if (press.wentDown) {
        follows = meant(), strokeOf = nullptr;
        if (follows && inHand()) { // it held on, or went on alone, and comes to the finger
            hangs = end() - pressed, pressedAgain = true;
            if (alone) goAlone(false);
        }
    }
    if (press.wentUp && follows && !step && distance(press.position, press.pressedAt) > far) finger = pressed, droppedEarly = now;
    if (follows && step) strokeOf = step;
    if (press.down && step && strokeOf == step) sweep();
    if (!inHand()) {
        if (!step || step->works()) return;
        bool pulled = press.down && follows && (grip != ByHand || distance(press.position, press.pressedAt) > 5);
        bool early = waitedFor() && !press.down;
        bool more = step->tool && &step->tool->object == &object && step->goesTo(); // that it does by itself
        if (!pulled && (press.hand || (!early && !more))) return;
        take(pulled ? pressed : early ? finger : end());
        if (pulled) step->treatment->lastTaken = now;
        if (!pulled) start<&Carried::goOnAlone>();
        droppedEarly = -10;
        if (pulled || early) playUnlessPlaying("tool-pick-up"), step->taken(), step->pointTheWay();
    }
    if (!alone && press.down && !follows) return;
    follow();
    if (step && !alone && !step->works()) step->pointTheWay(); // to what is nearest now
    catchTarget();
}

bool Carried::waitedFor() const {
    if (game().now(Clock::Game) - droppedEarly < 3) return true;
    return droppedEarly > step->treatment->lastTaken && step->nearest([&](const Step::Target& target) {
        return distance(target.object->worldPosition() / canvasUnit, finger) < far;
    });
}

// What a stroke passes, as one sees it, has its turn, also while the tool is at work.
void Carried::sweep() {
    Collider::Shape way;
    Vec2 now = pointer().worldPosition() / canvasUnit;
    for (Vec2 finger : {now, now - pointer().moved})
        for (Vec2 part : {finger, finger + aboveFinger(finger)}) way.bounds.include(way.points[way.count++] = part * canvasUnit);
    step->passedBy(way);
}

void Carried::follow() {
    Vec2 pressed = pointer().worldPosition() / canvasUnit;
    if (!alone) finger = pressed;
    if (caught && (!step || step->wants(*caught) < 0 || (!alone && distance(finger, caughtAt) > 130))) caught = nullptr;
    if (const Object* spot = step ? step->standsOn() : nullptr) {
        hangs = spot->worldPosition() / canvasUnit - finger;
    } else if (caught || (!alone && grip != AsTheFinger)) {
        Vec2 wanted = caught ? caught->worldPosition() / canvasUnit - caughtAt : aboveFinger(finger);
        hangs += (wanted - hangs) * (alone ? 0.1f : 0.2f);
    }
    float wanted = facing((alone ? caughtAt : finger) + hangs, turnedInHand());
    if (side != wanted) face(std::clamp(side + wanted * 0.15f, -1.0f, 1.0f));
    pointer().carry(finger + hangs + object.worldPosition() / canvasUnit - end() - pressed);
    Vec2 now = end() * canvasUnit;
    object.setWorldPosition(object.worldPosition() + withinView(now) - now);
}

// The nearest open target under its end or the finger; the one to which the hint's hand has led from here; or one that its picture
// covers. Where it moves as the finger does, only the end counts.
Ref<Object> Carried::liesOn() const {
    auto under = [&](std::initializer_list<Collider::Shape> parts) -> Ref<Object> {
        const Step::Target* found = step->nearest([&](const Step::Target& target) {
            Vec2 at = target.object->worldPosition();
            Collider::Shape place = target.object->get<Collider>().shape();
            return withinView(at) == at && std::ranges::any_of(parts, [&](auto& part) { return overlap(place, part); });
        });
        return found ? found->object : nullptr;
    };
    Collider::Shape end = object.get<Collider>().shape(), tip, all;
    tip.points[0] = finger * canvasUnit, tip.count = 1, tip.radius = about * canvasUnit;
    Vec2 round{tip.radius, tip.radius};
    tip.bounds = {tip.points[0] - round, tip.points[0] + round};
    const Image& picture = held->get<Image>();
    for (Vec2 corner : {Vec2{0, 0}, {1, 0}, {1, 1}, {0, 1}})
        all.bounds.include(all.points[all.count++] = held->world() * (picture.low() + corner * picture.size));

    if (Ref<Object> there = grip == AsTheFinger ? under({end}) : under({end, tip})) return there;
    if (Ref<Object> shown = hint().shownTo(finger); shown && step->wants(*shown) >= 0) return shown;
    return grip == AsTheFinger ? nullptr : under({all});
}

void Carried::catchTarget() {
    double now = game().now(Clock::Game);
    if (distance(finger, calmAt) > about) calmAt = finger, calmSince = now;
    bool rests = now - calmSince > 0.2 && distance(finger, takenAt) > far;
    if (rests && !alone && !caught && grip != AsTheFinger && step && !step->works()) caught = liesOn(), caughtAt = finger;
}

void Carried::dragEnded() {
    if (!inHand()) return;
    if (pointer().holdsOn) { // who carries it on and lets go wants it where it belongs
        if (!alone && step && (pressedAgain || distance(finger, takenAt) > far) && step->goesTo()) start<&Carried::goOnAlone>();
        return;
    }
    if (!step) return drop();
    bool busy = step->works(), near = distance(finger, workedAt) < far; // to where it was taken, or has worked last
    bool further = step->inOrder && step->goesTo(); // the stroke has passed more than is open yet
    bool putAside = near ? !worked : worked && !liesOn() && !further;
    if (!busy && putAside) return drop();
    worked = worked && (near || busy);
    start<&Carried::goOnAlone>();
}

// Without the finger it does what it lies on, and then what its stroke has passed. Where there is nothing it is refused, unless a
// target is only coming.
Routine Carried::goOnAlone() {
    goAlone(true), caught = nullptr;
    Vec2 lies = finger, before;
    double patience = 0, end = game().now(Clock::Game) + 3;
    while (step && inHand()) {
        double now = game().now(Clock::Game);
        if (caught && step->gesture == Hint::Wipe) finger = caughtAt + Vec2{45, 25} * std::sin(float(now) * 16);
        if (!caught && !step->works()) {
            finger = caughtAt = lies;
            if (!worked) caught = liesOn();
            if (!caught) caught = step->goesTo();
            const Step::Target* next = step->nearest();
            Vec2 place = next ? next->object->worldPosition() / canvasUnit : before;
            if (distance(place, std::exchange(before, place)) > 0.8f && now < end) patience = now + 0.05;
            if (!caught && (worked || now > patience)) break;
        }
        co_await nextStep();
    }
    drop(!worked);
}

// What it has taken up stays in it without a press.
void Carried::holdOn(bool on) {
    if (!inHand()) return;
    if (on) takenAt = finger, pressedAgain = false; // and is carried further, too
    else hangs = end() - finger; // it comes to the finger from where it rested
    if (!step || !step->goesOnAlone()) goAlone(false);
    pointer().holdsOn = on || alone;
    if (!pointer().holdsOn && !pointer().down) drop();
}

void Carried::goAlone(bool on) {
    if (!on) stop<&Carried::goOnAlone>();
    pointer().holdsOn = alone = on;
}

void Carried::letGo() {
    if (inHand()) pointer().letGo();
    alone = false;
    object.get<Collider>().disable();
}

void Carried::drop(bool refused) {
    std::vector<Ref<Collider>> under = game().touches.with(object.get<Collider>());
    for (auto& other : under)
        if (other) parted(*other); // letting go ends a stroke, too
    if (!inHand()) return;         // which may have been the last one
    letGo();
    if (refused) {
        log("'" + object.name + "' is refused");
        playSound("tool-refused");
        hint().blink();
    } else playUnlessPlaying("tool-drop");
    flyBack();
    if (step) step->putAside(), step->pointTheWay();
}

// ---- What it touches

void Carried::goOn() {
    game().touches.forget(object); // what it already lies on counts now
    calmSince = game().now(Clock::Game) + 1; // and what it only covers, if the finger stays
    if (!alone && step->goesOnAlone()) start<&Carried::goOnAlone>();
}

void Carried::count(Collider& other, void (Step::*what)(size_t), bool there) {
    if (!step || !inHand()) return;
    Vec2 place = other.object.worldPosition();
    int target = step->wants(other.object);
    if (target < 0 || withinView(place) != place) return;
    if (there) worked = true, workedAt = finger;
    ((*step).*what)(size_t(target));
}
void Carried::touched(Collider& other) { count(other, &Step::arrives); }
void Carried::touching(Collider& other) { count(other, &Step::stays); }
void Carried::parted(Collider& other) { count(other, &Step::left, false); }
