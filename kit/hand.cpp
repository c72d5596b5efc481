#include "hand.h"
#include "kit.h"
#include "sounds.h"

static Static<Ref<Hand>> players;
Hand& hand() {
    if (!*players) players = Ref(game().scene->child("PlayersHand").add<Hand>());
    return **players;
}

// Canvas units.
constexpr float far = 100;                  // who has moved so far has brought the tool somewhere
constexpr float about = 40;                 // a finger that moves no further rests; so broad is what it means
constexpr float fingertip = 35;             // so far beside a small tool it still takes that
constexpr float behind = 90;                // so far behind its end one holds a tool, unless its picture has a "handle"
constexpr float height = 55;                // so far above the fingertip the end hangs, so that both are seen;
constexpr float lowest = -640, rises = 140; // but close to the lower edge, below which no finger comes, it sinks down to it
constexpr float sprayed = 80;               // so much farther reaches what sprays
constexpr float byItself = 8;               // in a step: what was pulled nearly to its end
// Seconds.
constexpr float tap = 0.3f;                     // a shorter press brings no tool that lies elsewhere
constexpr float tapsOn = 0.4f;                  // a finger that rests so long where taps are asked taps once more
constexpr float aims = 0.2f, aimsBeside = 0.6f; // or brings the tool exactly to what it means
constexpr float remembers = 6;                  // what was dropped too early; then he thinks of something else
constexpr float remembersTaps = 3;
// The part of the way that is left, in a step.
constexpr float follows = 0.2f, glides = 0.12f, turnsRound = 0.15f;

static double now() { return game().now(Clock::Game); }
static Vec2 middleOf(const Object& object) { return object.worldPosition() / canvasUnit; }
static auto under(const Ref<Object>& hit) {
    return [hit](const Object& place) { return hit && hit->isUnder(place); };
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

Vec2 Hand::aboveFinger(Vec2 finger) { return {0, height * std::clamp((finger.y - lowest) / rises, 0.0f, 1.0f)}; }
Vec2 Hand::fingerBelow(Vec2 end) { return end - Vec2{0, height * std::clamp((end.y - lowest) / (rises + height), 0.0f, 1.0f)}; }
float Hand::behindEnd(const Tool* tool) {
    return tool && tool->look.held.has("handle") ? distance(tool->look.held.point("handle"), tool->tip()) : behind;
}

// ---- One drag

void Hand::everyFrame() {
    const bool before = std::exchange(feltDown, pointer().down && !(feltDown && keepsTapping()));
    feel(before);
    if (feltDown && !before) press();
    for (Press* wish : pressing) wish->goesOn();
    if (before && !feltDown) release();
    if (takes()) take(*stroke.tool);
    else if (!pointer().down && !holds()) goByItself();
    if (holds()) carry();
}

// Where the finger is, how it moves, and what it passes.
void Hand::feel(bool before) {
    constexpr float span = 0.1f; // seconds
    Vec2 last = finger;
    if (pointer().down || before) finger = pointer().worldPosition() / canvasUnit;
    moved = feltDown && !before ? Vec2{} : finger - last;
    speed = speed * (1 - float(stepLength) / span) + moved.length() / span;
    if (feltDown && before && distance(stroke.path.back(), finger) > 5) stroke.path.push_back(finger), stroke.movedAt = now();
}

void Hand::press() {
    Ref<Object> hit = pointer().hitAt(pointer().position).object;
    taps = hit == stroke.on ? taps + 1 : 1;
    stroke = {.on = hit, .tool = toolAt(hit.get()), .path = {finger}, .since = now(), .movedAt = now()};
    Tool* tool = stroke.tool.get();
    if (tool && tool == holds()) { // it hung in the air, and comes to the finger
        stroke.cameOf = Stroke::Carried;
        held.state = Held::Follows, held.centredOn = nullptr;
        held.hangs = tool->end() - finger, held.from = finger, held.hung = true;
    } else if (tool && !wishFor(tool) && !tool->isHome() && !isAwaited(*tool)) stroke.cameOf = Stroke::Worked; // it is at work
    answerTooEarly();
    for (Press* wish : pressing) wish->begins();
}

void Hand::release() {
    for (Press* wish : pressing) wish->stops();
    if (!stroke.tool || stroke.cameOf != Stroke::Nothing) return;
    if (now() - stroke.since > 1) answerTooEarly(); // he has pulled at it, and looked elsewhere
    if (distance(stroke.path.front(), finger) > far) early.push_back({stroke.tool, finger, now()});
}

// A tool that is needed is taken as soon as the finger moves; one that comes from elsewhere, also when it rests.
bool Hand::takes() const {
    const Bring* wish = wishFor(stroke.tool.get());
    bool busy = holds() && (stroke.tool == holds() || held.state == Held::Glides);
    auto isShown = [](const Ref<Object>& place) { return place && place->inScene(); };
    if (!pointer().down || busy || !wish || std::ranges::none_of(wish->places, isShown)) return false;
    return stroke.path.size() > 1 || (stroke.tool->grip != Tool::ByHand && now() - stroke.since > tap);
}

void Hand::take(Tool& tool) {
    std::erase_if(early, [&](const Early& one) { return one.tool.get() == &tool; });
    sendHome();
    if (tool.isHome()) stroke.path = {finger}; // what it has passed before belonged to a step that is over
    tool.pickUp();
    pointer().take(tool.object);
    pointer().holdsOn = true; // until it is let go of here
    if (stroke.cameOf == Stroke::Nothing) stroke.cameOf = Stroke::Carried;
    taps = 0;
    Bring* wish = wishFor(&tool);
    bool comes = tool.grip != Tool::AsTheFinger && wish && !wish->sweeps;
    held = {
        .state = comes ? Held::Comes : Held::Follows, .end = tool.end(), .from = finger, .restsAt = finger, .restsSince = now()};
    held.hangs = tool.grip == Tool::Anywhere ? aboveFinger(finger) : tool.end() - (finger - moved);
    if (wish) wish->news.taken = tool;
    playUnlessPlaying("tool-pick-up");
}

void Hand::carry() {
    Bring* wish = wishFor(holds());
    bool led = held.state == Held::Comes || held.state == Held::Follows, falls = !wish || wish->inAir == Bring::Falls;
    if (led && !(pointer().down && stroke.tool == holds())) sendOn(wish);
    else if (held.state == Held::Rests && falls) sendHome(); // no step has taken it
    else if (held.state == Held::Glides && (!wish || !held.glidesTo || !held.glidesTo->inScene())) held.state = Held::Rests;
    if (!holds()) return;
    if (wish && held.state == Held::Follows) aim(*wish);
    follow();
    if (held.state == Held::Comes) held.end = holds()->end();
    else if (wish) touch(*wish);
}

static bool liesUnderButton(const Tool& tool) {
    Ref<Object> top = pointer().hitAt(toCanvas(tool.object, tool.object.worldPosition())).object;
    return top && top->lookUpwards<Button>();
}

// It goes to what is meant, hangs in the air where it can be taken again, or flies home; what it has done stays done.
void Hand::sendOn(const Bring* wish) {
    held.state = Held::Rests;
    if (!wish) return;
    const Tool& tool = *holds();
    bool brought = !wish->on() && isBrought();
    auto isNearer = [this](auto& place) { return distance(middleOf(place), finger) < distance(middleOf(place), held.from); };
    if (brought) held.glidesTo = wish->inAir == Bring::GoesOn ? wish->nearest(tool.end(), isNearer) : meant(*wish, tool, finger);
    if (brought && held.glidesTo) held.state = Held::Glides;
    else if (wish->inAir != Bring::Falls && !liesUnderButton(tool)) return; // it hangs there
    else if (brought && stroke.cameOf != Stroke::Worked) refuse();
    else sendHome();
}

bool Hand::isBrought() const { return held.hung || distance(finger, held.from) >= far; }

void Hand::follow() {
    Tool& tool = *holds();
    Vec2 end = tool.end(), to = end;
    if (held.state == Held::Glides) {
        Vec2 way = middleOf(*held.glidesTo) - end;
        to = end + way * std::min(1.0f, std::max(glides, 6 / std::max(1.0f, way.length())));
    } else if (held.state != Held::Rests) {
        Vec2 wanted = held.centredOn ? middleOf(*held.centredOn) - held.restsAt : aboveFinger(finger);
        if (tool.grip != Tool::AsTheFinger) held.hangs += (wanted - held.hangs) * follows;
        if (distance(held.hangs, wanted) <= about) held.state = Held::Follows;
        to = finger + held.hangs;
    }
    float side = tool.facing(to, tool.turns);
    if (tool.side != side) tool.face(std::clamp(tool.side + side * turnsRound, -1.0f, 1.0f));
    tool.object.setWorldPosition(tool.object.worldPosition() + withinView(to * canvasUnit) - tool.end() * canvasUnit);
}

// Where the finger rests, the tool comes to lie exactly on what it is at, or what is meant. From then on it moves about that as
// the finger does. Somebody rests with a swab at the edge of a stain, say: the swab slides to the stain's middle, and his next
// strokes go to and fro across that.
void Hand::aim(const Bring& wish) {
    if (held.centredOn && (!held.centredOn->inScene() || distance(finger, held.restsAt) > far + about)) held.centredOn = nullptr;
    if (held.centredOn) return;
    bool rubsBeside = !wish.on() && wish.whileHeld; // as who looks only at his finger
    if (distance(finger, held.restsAt) > (rubsBeside ? far : about)) held.restsAt = finger, held.restsSince = now();
    if (now() - held.restsSince < (rubsBeside ? aimsBeside : aims)) return;
    auto slippedOff = [&](auto& place) { return middleOf(place) == stroke.spot && distance(finger, stroke.spot) < far + about; };
    held.centredOn = wish.on() || !isBrought() ? wish.on() : meant(wish, *holds(), finger);
    if (!held.centredOn && rubsBeside && stroke.cameOf == Stroke::Worked) held.centredOn = wish.first(slippedOff);
    if (held.centredOn) held.restsAt = finger;
}

// What its working end is on now, or has come by in this step.
void Hand::touch(Bring& wish) {
    Vec2 end = holds()->end();
    auto there = meets(around(end, holds()->look.reach, std::exchange(held.end, end)));
    Ref<Object>& on = wish.news.on;
    if (on && !(on->inScene() && there(*on))) on = nullptr, held.restsAt = finger, held.restsSince = now();
    if (on) return;
    on = wish.nearest(end, there);
    if (!on) return;
    stroke.cameOf = Stroke::Worked, stroke.spot = middleOf(*on);
    held.from = finger, held.hung = false;
    if (held.centredOn != on) held.centredOn = nullptr; // he has gone on to the next one
    if (held.state == Held::Glides) held.state = Held::Rests;
}

// Who lets go of a tool there means the nearest place under its end or the finger; and if he has done nothing yet, what is near.
// Somebody drops a plaster with his fingertip on a cut, say, and its end hangs above: he means the cut, unless another one lies
// right under that end.
Ref<Object> Hand::meant(const Bring& wish, const Tool& tool, Vec2 at) const {
    bool along = tool.grip == Tool::AsTheFinger;
    Vec2 end = !along ? at + aboveFinger(at) : holds() ? tool.end() : at;
    if (Ref<Object> there = wish.nearest(end, meets(around(end, tool.look.reach, end)))) return there;
    if (along) at = end; // his finger is elsewhere
    if (Ref<Object> there = wish.nearest(end, meets(around(at, about, at)))) return there;
    bool isDone = stroke.cameOf == Stroke::Worked && !(wish.sprays && wish.sweeps); // he may have sprayed something on his way
    if (isDone || wish.inAir == Bring::Hangs) return nullptr;
    float beside = wish.sprays ? about + sprayed : about;
    auto isNear = [&](const Object& place) {
        return distance(middleOf(place), at) < behindEnd(&tool) + beside || distance(middleOf(place), end) < behind + beside;
    };
    return wish.nearest(end, isNear);
}

void Hand::sendHome(const std::string& sound) {
    Tool* tool = holds();
    if (!tool) return;
    const Bring* wish = wishFor(tool);
    if (wish && wish->on() && wish->whileHeld) leftAt = now();
    playUnlessPlaying(sound);
    tool->start<&Tool::goHome>();
}

void Hand::refuse() {
    log("'" + holds()->object.name + "' is refused");
    refusedAt = now();
    early.push_back({holds(), finger, now()});
    sendHome("tool-refused");
}

void Hand::letGo() {
    if (Bring* wish = wishFor(holds())) wish->news.on = nullptr;
    pointer().letGo();
    stroke.slack = pointer().down ? canvasHeight : 0;
}

void Hand::lateFrame() {
    if (holds() && !holds()->object.inScene()) holds()->halt(); // it was hidden
}

// ---- Which tool

// Whether a fingertip of that breadth touches a picture.
static bool touches(const Image& picture, Vec2 finger, float breadth) {
    Transform place = picture.object.world();
    if (place.flat()) return false;
    Vec2 at = place.inverse() * finger, low = picture.low(), high = low + picture.size;
    return distance(place * Vec2{std::clamp(at.x, low.x, high.x), std::clamp(at.y, low.y, high.y)}, finger) <=
           breadth * canvasUnit;
}

// He reaches for it where it lies as a rule, before it is back.
bool Hand::isAwaited(const Tool& tool) const {
    return !tool.isHome() && !tool.inHand() &&
           distance(finger, tool.livesIn->world() * tool.home / canvasUnit) < about + fingertip;
}

// One that is needed goes before others; those may have their turn in a moment. Who presses on none means one beside his finger.
Tool* Hand::toolAt(Object* hit) const {
    Vec2 at = pointer().worldPosition();
    if (holds() && (!hit || hit->isUnder(holds()->object))) return holds();
    Tool* found = nullptr;
    for (float breadth : {0.0f, fingertip}) {
        for (Behaviour* one : game().everybody()) {
            auto* tool = dynamic_cast<Tool*>(one);
            if (!tool || !tool->object.inScene()) continue;
            bool itself = hit && hit->isUnder(tool->object);
            if (hit && !itself && !tool->object.isUnder(*hit)) continue; // a close-up takes the presses on what lies in it
            bool there = itself || touches(tool->looks(), at, breadth) || (breadth > 0 && isAwaited(*tool)) ||
                         (tool->plate && tool->object.parent == &tool->plate->object && covers(*tool->plate, at));
            bool needed = wishFor(tool);
            if (!there && !(needed && tool->grip != Tool::ByHand)) continue;
            if (!found || (needed && !wishFor(found))) found = tool;
        }
        if (found) break;
    }
    return found;
}

void Hand::answerTooEarly() {
    Tool* tool = stroke.tool.get();
    if (!holds() && tool && tool->isShut() && tool->tray->tooEarly) tool->tray->tooEarly(*tool);
}

// Without the finger a tool goes to what its stroke has passed, or to what it was dropped on too early.
void Hand::goByItself() {
    auto goes = [this](Tool& tool, const Ref<Object>& place) {
        if (place) take(tool), held.glidesTo = place, held.state = Held::Glides;
        return bool(place);
    };
    Bring* wish = wishFor(stroke.tool.get());
    auto isPassed = [this](const Object& place) { return passed(place); };
    if (wish && wish->sweeps && !stroke.tool->isHome() && goes(*stroke.tool, wish->nearest(stroke.tool->end(), isPassed))) return;
    std::erase_if(early, [](const Early& one) { return !one.tool || now() - one.since > remembers; });
    for (auto [tool, at, since] : early)
        if (Bring* wish = wishFor(tool.get()); wish && !wish->inTurn && goes(*tool, meant(*wish, *tool, at))) return;
}

// ---- Wishes

void Hand::Wish::end() { news = {}, asks = false; }

Hand::News Hand::Wish::await_resume() {
    News his = std::exchange(news, {.on = news.on});
    if (untold > 0) untold--, his.tapped = true, his.on = tapped;
    return his;
}

Ref<Object> Hand::Wish::first(const Which& which) const {
    auto isSeen = [](const Object& place) {
        return place.inScene() && withinView(place.worldPosition()) == place.worldPosition();
    };
    for (auto& place : places)
        if (place && isSeen(*place) && which(*place)) return place;
    return nullptr;
}

Ref<Object> Hand::Bring::nearest(Vec2 to, const Which& which) const {
    Ref<Object> found;
    auto away = [to](const Object& place) { return distance(middleOf(place), to); };
    auto isNearer = [&](const Object& place) { return which(place) && (!found || away(place) < away(*found)); };
    while (Ref<Object> next = first(isNearer)) found = next;
    return found;
}

void Hand::Bring::ask() {
    for (auto& tool : tools) (void)*tool; // one that is gone ends it here, before anybody knows of it
    for (auto& tool : tools) tool->answers(true);
    hand().bringing.push_back(this);
    Wish::ask();
}
void Hand::Bring::end() {
    if (!isAsked()) return;
    if (*players) std::erase((**players).bringing, this);
    Wish::end();
}

Hand::Bring* Hand::wishFor(const Tool* tool) const {
    for (Bring* wish : bringing)
        if (tool && std::ranges::count(wish->tools, tool, &Ref<Tool>::get)) return wish;
    return nullptr;
}

// ---- Without a tool

Hand::Press::Press(std::vector<Ref<Object>> where, How how, ForHint shown) : how(how) {
    places = std::move(where), this->shown = std::move(shown);
    Press::ask();
}
void Hand::Press::ask() {
    Hand& his = hand();
    his.pressing.push_back(this);
    Wish::ask();
    if (how == Rests && his.feltDown) news.on = placeUnder(pointer().hitAt(pointer().position).object);
    if (his.taps == 0 || now() - his.stroke.since > remembersTaps) return; // a quick hand doesn't wait until it is asked
    if (Ref<Object> place = first(under(his.stroke.on))) isTapped(place);
}
void Hand::Press::end() {
    if (!isAsked() || !*players) return;
    std::erase((**players).pressing, this);
    (**players).taps += std::exchange(untold, 0); // for who asks next
    Wish::end();
}
void Hand::Press::isTapped(const Ref<Object>& place) {
    tapped = place, untold++;
    hand().taps = std::max(0, hand().taps - 1);
}

// There, or beside it, if nothing else wants the finger.
Ref<Object> Hand::Press::placeUnder(const Ref<Object>& hit) const {
    bool free = !hit || !listener(hit.get(), Behaviour::Press | Behaviour::Drag);
    return first([&](const Object& place) { return (anywhere && free) || under(hit)(place); });
}

void Hand::Press::begins() {
    news.on = placeUnder(hand().stroke.on);
    if (on()) isTapped(on());
}
void Hand::Press::stops() { news.on = nullptr; }

Hand::Pull::Pull(std::vector<Ref<Object>> places, Vec2 way, ForHint shown) : way(way) {
    this->places = std::move(places), this->shown = std::move(shown), anywhere = true;
    Press::ask();
    const Stroke& last = hand().stroke; // that has brought the tool: it may pull it further
    if (pointer().down && last.tool) news.on = first(under(last.tool->object));
}

void Hand::Pull::begins() { news.on = placeUnder(hand().stroke.on); }

void Hand::Pull::goesOn() {
    constexpr float lastPart = 0.9f;
    const float length = way.length();
    if (progress >= lastPart) news.pulled += byItself / length;
    if (!on()) return;
    auto along = [&](Vec2 by) { return (by.x * way.x + by.y * way.y) / length; };
    Stroke& stroke = hand().stroke;
    float pulled = along(hand().moved);
    if (stroke.slack > 0) { // he may overshoot
        stroke.slack = std::min(stroke.slack - pulled, std::max(0.0f, along(stroke.spot - hand().finger)) + 2 * about);
        pulled = -stroke.slack;
    }
    news.pulled += std::max(0.0f, pulled) / length;
}

// What is pulled may be tapped as well.
void Hand::Pull::stops() {
    const Stroke& stroke = hand().stroke;
    bool onIt = on() && (under(stroke.on)(*on()) || distance(hand().finger, middleOf(*on())) < far);
    if (onIt && stroke.path.size() < 3) isTapped(on());
    news.on = nullptr;
}

// Who presses longer where taps are asked goes on tapping.
bool Hand::keepsTapping() const {
    if (holds() || now() - stroke.movedAt < tapsOn) return false;
    Ref<Object> hit = pointer().hitAt(pointer().position).object;
    return std::ranges::any_of(pressing, [&](const Press* wish) { return wish->how == Press::Often && wish->first(under(hit)); });
}

bool Hand::playerIsAsked() {
    auto isOpen = [](const Wish* wish) { return bool(wish->first()); };
    return *players && (std::ranges::any_of((**players).bringing, isOpen) || std::ranges::any_of((**players).pressing, isOpen));
}

// ---- What a step asks

Vec2 Hand::goneOn(Vec2 from) const {
    auto apart = [&](Vec2 at) { return distance(at + aboveFinger(at), from); };
    return finger - *std::ranges::min_element(stroke.path, {}, apart);
}

bool Hand::passed(const Object& place) const {
    const std::vector<Vec2>& path = stroke.path;
    if (distance(path.front(), path.back()) <= far) return false;
    for (size_t i = 1; i < path.size(); i++)
        for (Vec2 above : {Vec2{}, aboveFinger(path[i])})
            if (meets(around(path[i] + above, 1, path[i - 1] + above))(place)) return true;
    return false;
}
