#include "hand.h"
#include "hint.h"
#include "kit.h"
#include "sounds.h"

static Static<Ref<Hand>> players;
Hand& hand() {
    if (!*players) players = Ref(game().scene->child("PlayersHand").add<Hand>());
    return **players;
}

constexpr float far = 100, about = 40; // canvas units: a tool was brought somewhere; a finger that moves no further rests
constexpr float lastPart = 0.9f;       // from here on, what is pulled goes by itself

// Close to the lower edge, below which no finger comes, the tool sinks down to the fingertip.
constexpr float height = 55, lowest = -640, rises = 140;
Vec2 Hand::aboveFinger(Vec2 finger) { return {0, height * std::clamp((finger.y - lowest) / rises, 0.0f, 1.0f)}; }
Vec2 Hand::fingerBelow(Vec2 end) {
    return end - Vec2{0, height * std::clamp((end.y - lowest) / (rises + height), 0.0f, 1.0f)};
}

static double now() { return game().now(Clock::Game); }
static bool any(const Object&) { return true; }
static Vec2 onCanvas(const Object& object) { return object.worldPosition() / canvasUnit; }

// ---- One drag

void Hand::everyFrame() {
    feel();
    for (auto* wished : wishes)
        if (wished->tools.empty()) pressOrPull(*wished);
    Move* wished = moveOf(pressedTool.get());
    constexpr float tap = 0.3f; // seconds; it means no tool that lies elsewhere
    bool busy = holds && (holds == pressedTool || state == Glides);
    bool moves = stroke.size() > 1 || (pressedTool && pressedTool->grip != Tool::ByHand && now() - tappedAt > tap);
    if (pointer().down && !busy && moves && wished && wished->isOpen()) take(*pressedTool);
    else if (!pointer().down && !holds) goByItself(wished);
    if (holds) carry();
}

// The finger: where it is, what it presses, and what it has passed.
void Hand::feel() {
    Pointer& press = pointer();
    Vec2 last = finger;
    if (press.down || press.wentUp) finger = press.worldPosition() / canvasUnit;
    moved = press.wentDown ? Vec2{} : finger - last;
    constexpr float span = 0.1f; // seconds
    speed = speed * (1 - float(stepLength) / span) + moved.length() / span;
    if (press.wentDown) this->press();
    if (press.wentUp && now() - tappedAt > 1) refuse(); // he has pulled at it, and looked elsewhere
    if (press.down && (stroke.empty() || distance(stroke.back(), finger) > 5)) stroke.push_back(finger);
    if (press.wentUp && pressedTool && cameOf == Nothing && distance(stroke.front(), finger) > far) early.push_back({pressedTool, finger, now()});
}

void Hand::refuse() {
    if (!holds && pressedTool && pressedTool->isShut() && pressedTool->tray->tooEarly) pressedTool->tray->tooEarly(*pressedTool);
}

void Hand::press() {
    Object* hit = pointer().hitAt(pointer().position).object.get();
    pressedTool = toolAt(hit);
    stroke = {finger}, slack = 0;
    pressedAgain = holds && pressedTool == holds, droppedEarly = false;
    bool works = pressedTool && !moveOf(pressedTool.get()) && pressedTool->object.parent != pressedTool->livesIn.get();
    cameOf = works ? Worked : pressedAgain ? Carried : Nothing;
    if (pressedAgain) hangs = holds->end() - finger, state = Follows, under = nullptr; // it comes to the finger

    if (std::exchange(tappedOn, hit) != tappedOn) taps = 0;
    taps++, tappedAt = now();
    refuse();
    for (auto* wished : wishes) {
        if (!wished->tools.empty()) continue;
        bool free = !hit || !listener(hit, Press | Drag); // no button, and nothing else that wants it
        wished->on = wished->nearest([&](const Object& place) {
            return (hit && hit->isUnder(place)) || (free && (wished->anywhere || wished->way != Vec2{}));
        });
        if (wished->on && wished->way == Vec2{}) wished->taps++, taps = 0;
    }
}

// Whether a fingertip of that breadth touches a picture.
static bool touches(const Image& picture, Vec2 finger, float breadth) {
    Transform place = picture.object.world();
    if (place.flat()) return false;
    Vec2 at = place.inverse() * finger, low = picture.low(), high = low + picture.size;
    return distance(place * Vec2{std::clamp(at.x, low.x, high.x), std::clamp(at.y, low.y, high.y)}, finger) <= breadth * canvasUnit;
}

// One that is needed goes before others; those may have their turn in a moment. Who presses on none means one beside his finger.
Tool* Hand::toolAt(Object* hit) const {
    Vec2 at = pointer().worldPosition();
    if (holds && (!hit || hit->isUnder(holds->object))) return holds.get();
    Tool* found = nullptr;
    for (float breadth : {0.0f, 35.0f}) {
        for (Behaviour* one : game().everybody()) {
            auto* tool = dynamic_cast<Tool*>(one);
            if (!tool || !tool->object.inScene()) continue;
            bool itself = hit && hit->isUnder(tool->object);
            if (hit && !itself && !tool->object.isUnder(*hit)) continue; // a close-up takes the presses on what lies in it
            bool there = itself || touches(tool->looks(), at, breadth) ||
                         (tool->plate && tool->object.parent == &tool->plate->object && covers(*tool->plate, at));
            bool needed = moveOf(tool);
            if (!there && !(needed && tool->grip != Tool::ByHand)) continue;
            if (!found || (needed && !moveOf(found))) found = tool;
        }
        if (found) break;
    }
    return found;
}

// Without the finger a tool goes to what its stroke has passed, or to what it was dropped on before its turn.
void Hand::goByItself(Move* wished) {
    if (Ref<Object> next = wished && wished->sweeps ? wished->nearest([&](const Object& place) { return passed(place); }) : nullptr) {
        take(*pressedTool);
        state = Glides, goal = next;
        return;
    }
    std::erase_if(early, [](const Early& one) { return !one.tool || now() - one.since > 6; }); // he thinks of something else
    for (auto [tool, at, since] : early) {
        Move* meant = moveOf(tool.get());
        if (!meant || !meant->isOpen()) continue;
        finger = at;
        take(*tool);
        droppedEarly = true;
        return;
    }
}

void Hand::take(Tool& tool) {
    std::erase_if(early, [&](const Early& one) { return one.tool.get() == &tool; });
    if (holds) drop();
    holds = tool;
    pointer().take(tool.object);
    pointer().holdsOn = true; // until it is let go of here
    tool.lift();
    if (cameOf == Nothing) cameOf = Carried;
    state = Follows, pressedAgain = droppedEarly = false, under = nullptr, taps = 0;
    takenAt = calmAt = finger, near = far, before = tool.end();
    hangs = tool.grip == Tool::Anywhere ? aboveFinger(finger) : tool.end() - (finger - moved);
    Move* wished = moveOf(&tool);
    comes = tool.grip != Tool::AsTheFinger && wished && !wished->sweeps;
    if (wished) wished->taken = tool;
    playUnlessPlaying("tool-pick-up");
}

// Whether one of them is only coming, and the tool may be there before it.
static bool arrives(const Hand::Move& wished) {
    for (auto& place : wished.places)
        for (Object* at = place.get(); at; at = at->parent)
            if (game().tweens.running(*at, Tween::Move)) return true;
    return false;
}

void Hand::carry() {
    Move* wished = moveOf(holds.get());
    auto turnTo = [this](auto next) { state = next, since = now(); };
    if (state == Follows && !(pointer().down && pressedTool == holds)) {
        turnTo(Rests);
        if (wished) fingerUp(*wished);
    }
    if (state == Waits) {
        if (wished && (goal = liesOn(*wished))) turnTo(Glides);
        else if (!wished || !arrives(*wished) || now() - since > 2) drop(true);
    }
    if (state == Glides && (!wished || !goal || !goal->inScene())) turnTo(Rests);
    bool stays = wished && wished->inAir != Move::Falls;
    if (state == Rests && !stays && now() - since > 0.02) drop(); // no step has taken it
    if (!holds) return;
    follow(wished);
    if (comes) before = holds->end(); // what lies between the tray and the finger isn't meant
    comes = comes && state == Follows && distance(hangs, aboveFinger(finger)) > about;
    if (!wished || comes) return;
    touch(*wished);
    if (state == Glides && wished->on) turnTo(Rests);
}

// The finger has let go of it: it goes to what it lies on, stays there, or flies home.
void Hand::fingerUp(const Move& wished) {
    bool brought = pressedAgain || droppedEarly || distance(finger, takenAt) > near, falls = wished.inAir == Move::Falls;
    if (wished.on) return falls ? drop() : void(); // what it has done there stays done
    if (brought) goal = wished.inAir == Move::GoesOn ? wished.nearest(any) : liesOn(wished, cameOf != Worked);
    if (brought && goal) state = Glides;
    else if (falls && brought && cameOf != Worked && arrives(wished)) state = Waits;
    else if (falls) drop(brought && cameOf != Worked);
}

void Hand::follow(const Move* wished) {
    Tool& tool = *holds;
    Vec2 end = tool.end(), to = end;
    if (state == Glides) {
        Vec2 way = onCanvas(*goal) - end;
        to = end + way * std::min(1.0f, std::max(0.12f, 6 / std::max(1.0f, way.length())));
    } else if (state != Rests) {
        if (wished) aim(*wished);
        Vec2 wanted = under ? onCanvas(*under) - restsAt : aboveFinger(finger);
        if (tool.grip != Tool::AsTheFinger) hangs += (wanted - hangs) * 0.2f;
        to = finger + hangs;
    }
    float wanted = tool.facing(to, tool.turns);
    if (tool.side != wanted) tool.face(std::clamp(tool.side + wanted * 0.15f, -1.0f, 1.0f));
    tool.object.setWorldPosition(tool.object.worldPosition() + withinView(to * canvasUnit) - tool.end() * canvasUnit);
}

// Where the finger rests, the tool comes to lie exactly on what it is at, or what the finger or another part of it covers. From
// then on it moves about that as the finger does.
void Hand::aim(const Move& wished) {
    if (under && (!under->inScene() || distance(finger, restsAt) > 130)) under = nullptr;
    bool rubs = !wished.on && wished.gesture != Move::Lay; // beside it, as who looks only at his finger
    if (distance(finger, calmAt) > (rubs ? far : about)) calmAt = finger, calmSince = now();
    if (under || now() - calmSince < (rubs ? 0.6 : 0.2) || state != Follows || (!wished.on && distance(finger, takenAt) < far)) return;
    under = wished.on ? wished.on : liesOn(wished, cameOf != Worked), restsAt = finger; // who pauses at work means no other place
}

static Collider::Shape around(Vec2 place, float radius, Vec2 from) {
    Collider::Shape shape;
    for (Vec2 point : {place, from}) shape.bounds.include(shape.points[shape.count++] = point * canvasUnit);
    shape.radius = radius * canvasUnit;
    Vec2 round{shape.radius, shape.radius};
    shape.bounds = {shape.bounds.low - round, shape.bounds.high + round};
    return shape;
}
static auto meets(const Collider::Shape& part) {
    return [part](const Object& place) { return overlap(place.get<Collider>().shape(), part); };
}

// Where its working end is now, or has come by in this step.
void Hand::touch(Move& wished) {
    Vec2 end = holds->end();
    auto there = meets(around(end, holds->look.reach, std::exchange(before, end)));
    if (wished.on && !(wished.on->inScene() && there(*wished.on))) wished.on = nullptr;
    if (wished.on || !(wished.on = wished.nearest(there))) return;
    Rect place = wished.on->get<Collider>().shape().bounds;
    spot = place.centre() / canvasUnit;
    cameOf = Worked, takenAt = finger, near = far + distance(place.low, place.high) / (2 * canvasUnit); // it may go on to its middle
}

// The nearest place under its end or the finger; roughly also the one to which the hint's hand has led, or that its picture covers.
Ref<Object> Hand::liesOn(const Move& wished, bool roughly) const {
    bool along = holds->grip == Tool::AsTheFinger;
    Vec2 end = along ? holds->end() : finger + aboveFinger(finger);
    if (Ref<Object> there = wished.nearest(meets(around(end, holds->look.reach, end))); there || along) return there;
    if (Ref<Object> there = wished.nearest(meets(around(finger, about, finger)))) return there;
    if (!roughly || wished.searches) return nullptr;
    if (Ref<Object> there = hint().shownTo(finger); there && there->inScene() && std::ranges::count(wished.places, there)) return there;
    Collider::Shape all;
    const Image& picture = holds->held->get<Image>();
    for (Vec2 corner : {Vec2{0, 0}, {1, 0}, {1, 1}, {0, 1}})
        all.bounds.include(all.points[all.count++] = holds->held->world() * (picture.low() + corner * picture.size));
    return wished.nearest(meets(all));
}

bool Hand::presses() const { return pointer().down; }

void Hand::letGo() {
    if (!holds) return;
    std::exchange(holds, nullptr)->object.get<Collider>().disable();
    pointer().letGo();
    slack = pointer().down ? canvasHeight : 0;
}

void Hand::drop(bool refused) {
    if (!holds) return;
    Ref<Tool> dropped = holds;
    if (const Move* wished = moveOf(holds.get()); wished && wished->on && wished->gesture != Move::Lay) hint().letGoEarly();
    letGo();
    endStroke();
    if (refused) {
        log("'" + dropped->object.name + "' is refused");
        playSound("tool-refused");
        hint().blink();
    } else playUnlessPlaying("tool-drop");
    dropped->start<&Tool::goHome>();
}

// ---- Wishes

Hand::Wish::Wish(Move what) : move(std::move(what)) {
    Hand& players = hand();
    players.wishes.push_back(&move);
    for (auto& tool : move.tools) tool->wanted(true);
    players.calmSince = now() + 1; // what else the tool only covers isn't meant yet
    if (!move.tools.empty()) return;
    auto at = [](const Ref<Object>& hit) { return [hit](const Object& place) { return hit && hit->isUnder(place); }; };
    if (players.taps > 0 && now() - players.tappedAt < 1) // a quick hand doesn't wait until it is asked
        if ((move.on = move.nearest(at(players.tappedOn)))) move.taps = 1, players.taps--;
    // The stroke that has brought the tool may pull it further.
    if (move.way != Vec2{} && pointer().down && players.pressedTool) move.on = move.nearest(at(players.pressedTool->object));
}
Hand::Wish::~Wish() {
    if (*players) std::erase((**players).wishes, &move);
    for (auto& tool : move.tools)
        if (tool) tool->wanted(false);
}

Ref<Object> Hand::Move::nearest(const std::function<bool(const Object&)>& which) const {
    Ref<Object> found;
    auto apart = [&](const Object& place) { return tools.empty() ? 0 : distance(onCanvas(place), tools[0]->end()); };
    for (auto& place : places)
        if (place && place->inScene() && withinView(place->worldPosition()) == place->worldPosition() && which(*place) &&
            (!found || apart(*place) < apart(*found)))
            found = place;
    return found;
}

bool Hand::Move::isOpen() const {
    return std::ranges::any_of(places, [](auto& place) { return place && place->inScene(); });
}

Hand::Move* Hand::moveOf(const Tool* tool) const {
    for (auto* wished : wishes)
        if (tool && std::ranges::count(wished->tools, Ref(const_cast<Tool*>(tool)))) return wished;
    return nullptr;
}

// What it has in hand comes first, then what rests on the patient and waits for it, then the next tool.
const Hand::Move* Hand::wished() const {
    if (const Move* wished = moveOf(holds.get())) return wished;
    for (bool tools : {false, true})
        for (auto* wished : wishes)
            if (wished->tools.empty() != tools && !wished->quiet && (wished->sign || wished->nearest(any))) return wished;
    return nullptr;
}

void Hand::created() { hint(); } // which shows what is wished for

// A press lasts until the finger goes up. What is pulled may be tapped as well.
void Hand::pressOrPull(Move& wished) {
    constexpr float byItself = 8; // canvas units in a step
    float length = wished.way.length();
    if (length > 0 && wished.done >= lastPart) wished.done += byItself / length;
    if (!wished.on) return;
    if (length > 0) {
        auto along = [&](Vec2 way) { return (way.x * wished.way.x + way.y * wished.way.y) / length; };
        float pulled = along(moved);
        if (slack > 0) pulled = -(slack = std::min(slack - pulled, std::max(0.0f, along(spot - finger)) + 2 * about)); // he may overshoot
        wished.done += std::max(0.0f, pulled) / length;
    }
    if (pointer().down) return;
    bool onIt = (tappedOn && tappedOn->isUnder(*wished.on)) || distance(finger, onCanvas(*wished.on)) < far;
    if (length > 0 && stroke.size() < 3 && onIt) wished.taps++;
    wished.on = nullptr;
}

// ---- What a step asks

bool Hand::stays(const Object& place) const {
    const Move* wished = moveOf(holds.get());
    bool held = state == Follows || (state == Rests && wished && wished->inAir == Move::Hangs);
    return holds && held && meets(around(holds->end(), holds->look.reach, holds->end()))(place);
}

bool Hand::passed(const Object& place) const {
    if (distance(stroke.front(), stroke.back()) <= far) return false;
    for (size_t i = 1; i < stroke.size(); i++)
        for (Vec2 above : {Vec2{}, aboveFinger(stroke[i])})
            if (meets(around(stroke[i] + above, 1, stroke[i - 1] + above))(place)) return true;
    return false;
}

bool Hand::goesOn(const Tool& tool, const Object& place) const {
    return pressedTool.get() == &tool && (pointer().down || passed(place));
}
