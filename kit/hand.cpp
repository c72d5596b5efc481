#include "hand.h"
#include "hint.h"
#include "kit.h"
#include "sounds.h"

static Static<Ref<Hand>> players;
Hand& hand() {
    if (!*players) players = Ref(game().scene->child("PlayersHand").add<Hand>());
    return **players;
}

constexpr float far = 100, about = 40; // canvas units: from where it was taken; a finger that moves no further rests

// Close to the lower edge, below which no finger comes, the tool sinks down to the fingertip.
constexpr float height = 55, lowest = -640, rises = 140;
Vec2 Hand::aboveFinger(Vec2 finger) { return {0, height * std::clamp((finger.y - lowest) / rises, 0.0f, 1.0f)}; }
Vec2 Hand::fingerBelow(Vec2 end) {
    return end - Vec2{0, height * std::clamp((end.y - lowest) / (rises + height), 0.0f, 1.0f)};
}

// ---- Wishes

Hand::Wish::Wish(std::vector<Ref<Tool>> tools, std::vector<Ref<Object>> places, bool sweeps)
    : tools(std::move(tools)), places(std::move(places)), sweeps(sweeps) {
    hand().wishes.push_back(this);
    for (auto& tool : this->tools) tool->answers(true), tool->pulse(!tool->inHand());
    hand().calmSince = game().now(Clock::Game) + 1; // what else the tool only covers isn't meant yet
}
Hand::Wish::~Wish() {
    if (*players) std::erase((**players).wishes, this);
    for (auto& tool : tools)
        if (tool) tool->pulse(false);
}

Ref<Object> Hand::Wish::nearest(const std::function<bool(const Object&)>& which) const {
    Ref<Object> found;
    auto apart = [&](const Object& place) { return tools.empty() ? 0 : distance(place.worldPosition() / canvasUnit, tools[0]->end()); };
    for (auto& place : places)
        if (place && place->inScene() && withinView(place->worldPosition()) == place->worldPosition() && which(*place) &&
            (!found || apart(*place) < apart(*found)))
            found = place;
    return found;
}

bool Hand::Wish::isOpen() const {
    return std::ranges::any_of(places, [](auto& place) { return place && place->inScene(); });
}

static bool any(const Object&) { return true; }

Hand::Wish* Hand::wishFor(const Tool* tool) const {
    for (auto* wish : wishes)
        if (tool && std::ranges::any_of(wish->tools, [&](auto& one) { return one.get() == tool; })) return wish;
    return nullptr;
}

// ---- The finger

static Collider::Shape around(Vec2 place, float radius, Vec2 from) {
    Collider::Shape shape;
    for (Vec2 point : {place, from}) shape.bounds.include(shape.points[shape.count++] = point * canvasUnit);
    shape.radius = radius * canvasUnit;
    Vec2 round{shape.radius, shape.radius};
    shape.bounds = {shape.bounds.low - round, shape.bounds.high + round};
    return shape;
}

// One that is needed goes before others; those may have their turn in a moment.
Tool* Hand::pressedOn() const {
    Vec2 at = pointer().worldPosition();
    Object* hit = pointer().hitAt(pointer().position).object.get();
    if (holds && (!hit || hit->isUnder(holds->object))) return holds.get();
    Tool* found = nullptr;
    for (Behaviour* one : game().everybody()) {
        auto* tool = dynamic_cast<Tool*>(one);
        if (!tool || !tool->object.inScene() || (hit && !hit->isUnder(tool->object))) continue;
        bool there = hit || covers(tool->looks(), at) || (tool->plate && tool->object.parent == &tool->plate->object && covers(*tool->plate, at));
        Wish* wish = wishFor(tool);
        if (!there && !(wish && tool->grip != Tool::ByHand)) continue;
        if (!found || (wish && !wishFor(found))) found = tool;
    }
    return found;
}

void Hand::everyFrame() {
    Pointer& press = pointer();
    Vec2 now = press.worldPosition() / canvasUnit;
    if (press.wentDown) {
        Tool* on = pressedOn();
        if (pressed != on) taps = 0;
        pressed = on, stroke = {now}, taps++, used = on == holds.get();
        Object* hit = press.hitAt(press.position).object.get();
        for (auto* wish : wishes)
            if (wish->tools.empty() && hit) wish->on = wish->nearest([&](const Object& place) { return hit->isUnder(place); });
        earned = on && !wishFor(on) && on->object.parent != on->livesIn.get(); // it is at work
        pressedAgain = holds && pressed == holds;
        if (pressedAgain) hangs = holds->end() - now, glidesTo = caught = nullptr, worked = false; // it comes to the finger
    }
    if (press.down && (stroke.empty() || distance(stroke.back(), now) > 5)) stroke.push_back(now);
    if (press.wentUp && pressed && !used && !earned && distance(press.position, press.pressedAt) > far) early.emplace_back(pressed, now);
    if (pressed && (press.down || press.wentUp)) finger = now;

    if (!holds) goByItself();
    Wish* wish = wishFor(pressed.get());
    bool pulled = press.down && wish && (pressed->grip != Tool::ByHand || distance(press.position, press.pressedAt) > 5);
    if (pulled && holds != pressed && !glidesTo && wish->isOpen()) take(*pressed, now);
    if (holds) follow();
}

// Without the finger a tool goes to what its stroke has passed, or to what it was dropped on before its turn.
void Hand::goByItself() {
    if (Wish* wish = wishFor(pressed.get()); wish && wish->sweeps && stroke.size() > 1 && distance(stroke.front(), stroke.back()) > far)
        if (Ref<Object> next = wish->nearest([&](const Object& place) { return passed(place); })) {
            take(*pressed, pressed->end());
            return void(glidesTo = next);
        }
    for (auto [tool, at] : early) {
        Wish* wish = wishFor(tool.get());
        if (!wish || !wish->nearest(any) || pointer().down) continue;
        finger = at;
        take(*tool, at);
        glidesTo = liesOn(*wish);
        if (!glidesTo) drop(true);
        return;
    }
}

void Hand::take(Tool& tool, Vec2 from) {
    std::erase_if(early, [&](auto& one) { return !one.first || one.first == Ref(tool); });
    if (holds) drop();
    holds = tool;
    pointer().take(tool.object);
    pointer().holdsOn = true; // until it is let go of here
    tool.lift();
    keeps = worked = pressedAgain = false, glidesTo = caught = nullptr, taps = 0, used = true;
    takenAt = calmAt = from, before = tool.end();
    hangs = tool.grip == Tool::Anywhere ? aboveFinger(from) : tool.end() - from;
    if (Wish* wish = wishFor(&tool)) wish->taken = tool;
    playUnlessPlaying("tool-pick-up");
}

void Hand::follow() {
    Tool& tool = *holds;
    Wish* wish = wishFor(&tool);
    bool down = pointer().down && pressed == holds;
    double now = game().now(Clock::Game);
    if (glidesTo && (!wish || !glidesTo->inScene())) glidesTo = nullptr;
    idle = down || keeps || glidesTo ? 0 : idle + 1;
    if (!down && !glidesTo && wish) fingerUp(*wish);
    else if (idle > 2) drop();
    if (!holds) return;

    Vec2 end = tool.end(), goal;
    if (glidesTo) {
        Vec2 way = glidesTo->worldPosition() / canvasUnit - end;
        goal = end + way * std::min(1.0f, std::max(0.12f, 6 / std::max(1.0f, way.length())));
    } else {
        if (caught && (!caught->inScene() || distance(finger, caughtAt) > 130)) caught = nullptr;
        Vec2 wanted = caught ? caught->worldPosition() / canvasUnit - caughtAt : aboveFinger(finger);
        if (caught || tool.grip != Tool::AsTheFinger) hangs += (wanted - hangs) * 0.2f;
        goal = finger + hangs;
    }
    float wanted = tool.facing(goal, tool.turns);
    if (tool.side != wanted) tool.face(std::clamp(tool.side + wanted * 0.15f, -1.0f, 1.0f));
    Vec2 seen = withinView(goal * canvasUnit);
    tool.object.setWorldPosition(tool.object.worldPosition() + seen - tool.end() * canvasUnit);

    // Where a finger rests the tool glides to what it or another part of it lies on.
    if (distance(finger, calmAt) > about) calmAt = finger, calmSince = now;
    bool rests = down && now - calmSince > 0.2 && distance(finger, takenAt) > far && tool.grip != Tool::AsTheFinger;
    if (rests && wish && !glidesTo) glidesTo = liesOn(*wish), calmSince = now;

    Collider::Shape reach = around(tool.end(), tool.look.reach, before);
    before = tool.end();
    if (!wish || wish->on) return;
    wish->on = wish->nearest([&](const Object& place) { return overlap(place.get<Collider>().shape(), reach); });
    if (!wish->on) return;
    worked = earned = true, hangs = tool.end() - finger;
    if (glidesTo) caught = std::exchange(glidesTo, nullptr), caughtAt = finger; // it moves about it as the finger does
}

void Hand::fingerUp(Wish& wish) {
    if (keeps) {
        if (pressedAgain || distance(finger, takenAt) > far) glidesTo = wish.nearest(any), takenAt = finger, pressedAgain = false; // where it belongs
        return;
    }
    bool brought = distance(finger, takenAt) > far;
    if (!worked && brought) glidesTo = liesOn(wish);
    if (!glidesTo) drop(!earned && brought);
}

// The nearest place under its end or the finger; the one to which the hint's hand has led; or one that its picture covers.
Ref<Object> Hand::liesOn(const Wish& wish) const {
    auto under = [&](const Collider::Shape& part) {
        return wish.nearest([&](const Object& place) { return overlap(place.get<Collider>().shape(), part); });
    };
    Vec2 end = holds->grip == Tool::AsTheFinger ? holds->end() : finger + aboveFinger(finger);
    if (Ref<Object> there = under(around(end, holds->look.reach, end))) return there;
    if (holds->grip == Tool::AsTheFinger) return nullptr;
    if (Ref<Object> there = under(around(finger, about, finger))) return there;
    if (Ref<Object> shown = hint().shownTo(finger); shown && std::ranges::count(wish.places, shown) && shown->inScene()) return shown;
    Collider::Shape all;
    const Image& picture = holds->held->get<Image>();
    for (Vec2 corner : {Vec2{0, 0}, {1, 0}, {1, 1}, {0, 1}})
        all.bounds.include(all.points[all.count++] = holds->held->world() * (picture.low() + corner * picture.size));
    return under(all);
}

// ---- What a step asks

bool Hand::stays(const Object& place) const {
    return holds && (keeps || (pointer().down && pressed == holds)) &&
           overlap(place.get<Collider>().shape(), around(holds->end(), holds->look.reach, holds->end()));
}

bool Hand::passed(const Object& place) const {
    Collider::Shape shape = place.get<Collider>().shape();
    for (size_t i = 1; i < stroke.size(); i++)
        for (Vec2 above : {Vec2{}, aboveFinger(stroke[i])})
            if (overlap(shape, around(stroke[i] + above, 1, stroke[i - 1] + above))) return true;
    return false;
}

void Hand::keep(bool on) {
    if (!holds) return;
    keeps = on, worked = !on, takenAt = finger, pressedAgain = false;
}

void Hand::letGo() {
    if (!holds) return;
    std::exchange(holds, nullptr)->object.get<Collider>().disable();
    pointer().letGo();
    keeps = false, glidesTo = nullptr;
}

void Hand::drop(bool refused) {
    if (!holds) return;
    Ref<Tool> dropped = holds;
    letGo();
    stroke.clear();
    if (refused) {
        log("'" + dropped->object.name + "' is refused");
        playSound("tool-refused");
        hint().blink();
    } else playUnlessPlaying("tool-drop");
    dropped->start<&Tool::goHome>();
}

Routine Hand::tap(Ref<Tool> tool, float patience) {
    tool->answers(true), tool->pulse(true);
    for (double end = game().now(Clock::Game) + patience; (pressed != tool || taps == 0) && game().now(Clock::Game) < end;)
        co_await nextStep();
    taps = std::max(0, taps - 1);
    tool->object.scale = tool->object.get<ScaleTween>().from;
    tool->pulse(false);
}
