#include "hint.h"
#include "curtain.h"
#include "kit.h"
#include "likeness.h"

static Static<Ref<Hint>> present;

Hint& hint() {
    if (!*present) present = Ref(game().overlay(Layer::ReportCard).child("Hint").add<Hint>());
    return **present;
}

void Hint::created() {
    auto part = [&](const char* name, const char* picture) {
        return Ref<Object>(object.image(name, picture).hidden());
    };
    likeness = object.child("Likeness").hidden();
    ring = part("Ring", "kit/ring");
    arrow = part("Arrow", "kit/arrow");
    toAndFro = part("ToAndFro", "kit/to-and-fro");
    wave = part("Wave", "kit/ring");
    tapHere = part("TapHere", "kit/tap-here");
    clock = part("HoldHere", "kit/hold-here");
    clock->get<Image>().fillFrom = Image::Around;
    hand = part("Hand", "kit/hand");
    hand->get<Image>().pivot = {0.1f, 0.9f}; // the tip of the finger
}

void Hint::lead(const Ref<Object>& tool, const Ref<Object>& target, Gesture gesture) {
    told = {.kind = Lead, .from = tool, .to = target, .gesture = gesture};
}
void Hint::tap(const Ref<Object>& target, Press how) { told = {.kind = Tap, .to = target, .press = how}; }
void Hint::pull(const Ref<Object>& target, Vec2 way) { told = {.kind = Pull, .to = target, .way = way}; }

Hint::Showing Hint::wished() const {
    const Hand::Wish* wish = ::hand().wished();
    if (!wish) return {};
    Ref<Object> place = wish->on() ? wish->on() : wish->nearest();
    if (wish->tools.empty()) {
        if (wish->sign) place = wish->sign;
        if (wish->gesture == Wipe) return {.kind = Rub, .to = place};
        if (wish->way == Vec2{} || wish->press != Once) return {.kind = Tap, .to = place, .press = wish->press, .done = wish->done};
        return {.kind = Pull, .to = place, .way = wish->way * (1 - wish->done), .done = wish->done};
    }
    auto held = std::ranges::find(wish->tools, Ref<Tool>(::hand().holds()));
    const Ref<Tool>& tool = held != wish->tools.end() ? *held : wish->tools.front();
    if (!tool || (tool->grey && !tool->inHand())) return {};
    bool hangs = wish->inAir != Hand::Move::Falls, stays = hangs || !tool->inHand();
    if (stays && !wish->on() && shown.to && shown.to->inScene() && std::ranges::count(wish->places, shown.to)) place = shown.to; // as before
    return {.kind = Lead, .from = tool->object, .to = wish->sign ? wish->sign : place, .gesture = wish->gesture,
            .done = wish->done, .hangs = hangs};
}

// The seconds of one showing: the finger comes down on the tool, takes it along, shows what to do there, and is gone for a while.
constexpr float presses = 0.5f, goes = 0.9f, works = 1.2f, pauses = 0.4f;

void Hint::show(const Showing& next) {
    bool same = shown.kind == next.kind && shown.from == next.from && shown.to == next.to;
    if (!same) shape.clear(), since = game().now(Clock::Game);
    if (same && next.done > shown.done) movedSince = game().now(Clock::Game);
    shown = next;
}

void Hint::copyTool() {
    likeness->destroy();
    likeness = object.child("Likeness");
    likeness->toBack();
    auto* tool = shown.from->look<Tool>();
    copyPictures(tool ? *tool->held : *shown.from, *likeness);
    if (tool && tool->ray && !tool->ray->shown()) copyPictures(*tool->ray, *likeness);
}

Hint::Place Hint::placeOf(const Object& object) {
    if (auto* collider = object.look<Collider>()) {
        Rect bounds = collider->shape().bounds;
        Vec2 half = (bounds.high - bounds.low) / (2 * canvasUnit);
        return {toCanvas(object, bounds.centre()), half, half.length() / 1.4f};
    }
    Place place{toCanvas(object, object.worldPosition())};
    if (auto* graphic = object.look<Graphic>()) {
        place.half = graphic->size * (object.world().size() / canvasUnit / 2);
        place.reach = std::min(place.half.x, place.half.y);
    }
    return place;
}

// Whether something lies over it that is meant to be looked at first.
static bool covered(const Object& object, Vec2 place) {
    Object* top = pointer().hitAt(place, pointer().hand.get()).object.get();
    if (!top || top->isUnder(object) || object.isUnder(*top)) return false;
    auto* graphic = top->look<Graphic>();
    return graphic && graphic->stopsPresses;
}

// A wide button, whose words have to stay readable: the ring goes round all of it.
static bool hasWords(const Object& object, Vec2 half) {
    return half.x > 1.5f * half.y && std::ranges::any_of(object.children, [](auto& child) { return child->template look<Text>(); });
}

static bool inSight(const Object& object) { return object.inScene() && !covered(object, toCanvas(object, object.worldPosition())); }

static bool goesOn(Hint::Press press) { return press == Hint::Push || press == Hint::Hold; }

void Hint::lateFrame() {
    show(told.to && told.to->inScene() ? told : wished());
    auto& [kind, from, to, gesture, press, way, done, hangs] = shown;
    double now = game().now(Clock::Game);
    auto curtain = the<Curtain>();
    bool dark = curtain && curtain->dims();
    if (dark) since = now;
    bool there = kind != None && to && to->inScene() && (kind != Lead || (from && from->inScene()));
    Place goal = there ? placeOf(*to) : Place{};
    there = there && !dark && !covered(*to, goal.centre);
    there = there && !(waitsFor && inSight(*waitsFor));
    bool held = from && pointer().hand == from && (pointer().down || !hangs); // then the ring alone shows where to
    likeness->show(likeness->shown() && there && kind == Lead && !held);
    ring->show(there && kind == Lead);
    toAndFro->show(there && kind == Lead && gesture == Wipe);
    hand->show(there && (kind == Tap || (kind == Lead && !held) || ((kind == Rub || kind == Pull) && !pointer().down)));
    tapHere->show(there && kind == Tap);
    arrow->show(there && kind == Pull && (done == 0 || now - movedSince > 1)); // it would cover what is being cut
    bool lasts = goesOn(press);
    wave->show(there && kind == Tap && !lasts && !hasWords(*to, goal.half));
    clock->show(there && ((kind == Tap && lasts) || (kind == Lead && gesture == Stay)));
    hand->alpha = 1;
    if (!there) return;
    float time = float(now - since);
    if (kind == Tap) playTap(goal, time);
    if (kind == Lead) playLead(goal, time);
    if (kind == Rub) playRub(goal, time);
    if (kind == Pull) playPull(goal, time);
}

// ---- The hand

// How far something reaches over the edge of the screen.
static float beyond(Vec2 place) {
    return std::max(0.0f, std::abs(place.x) - 390) + std::max(0.0f, std::abs(place.y) - 700);
}

constexpr float drawn = -52; // how the hand is turned in its picture, from the fingertip to the wrist

// How a hand lies whose fingertip is there: its wrist is on one side, `turned` from there, as nearly as the edges let it.
struct HandLies {
    float turned = 0, wrong = 0; // wrong: how far from what was wanted, and beyond the edge
};
static HandLies handFrom(Vec2 finger, float side, float wanted, float size) {
    HandLies best{0, 1e9f};
    for (float turned = -100; turned <= 25; turned++) {
        Transform hand = Transform::of(finger, turned * side, {side * size, size});
        float wrong = std::abs(turned - wanted) + 5 * (beyond(hand * Vec2{165, 42}) + beyond(hand * Vec2{165, -42}));
        if (wrong < best.wrong) best = {turned, wrong};
    }
    return best;
}
static float angle(Vec2 way, float side) { return std::atan2(way.y, way.x * side) * 180 / std::numbers::pi_v<float>; }

void Hint::handAt(Vec2 finger, float size, float side, float wanted) {
    hand->at(finger).scaled(size * side, size).turned(side * (handFrom(finger, side, wanted, size).turned - drawn));
}

// One press with a pause, quick ones, or one that lasts while a ring fills around it.
void Hint::playTap(const Place& goal, float time) {
    float period = shown.press == Once ? 1.4f : shown.press == Often ? 0.35f : 2.4f, beat = std::fmod(time, period) / period;
    bool lasts = goesOn(shown.press);
    float up = lasts ? std::max(0.0f, 1 - 8 * std::min(beat, 1 - beat)) : std::abs(std::cos(beat * std::numbers::pi_v<float>));
    if (lasts && shown.done > 0) beat = 0.125f + 0.75f * shown.done, up = shown.done >= 1; // the player's own press
    float size = std::clamp(goal.reach / 50, 0.6f, 1.6f);
    bool around = !lasts && hasWords(*shown.to, goal.half);
    tapHere->get<Image>().show(around ? "kit/tap-button" : "kit/tap-here");
    if (around) tapHere->at(goal.centre).scaled(goal.half.x / 130 * (1 + 0.04f * up), goal.half.y / 45 * (1 + 0.08f * up));
    else tapHere->at(goal.centre).scaled((0.9f + 0.15f * up) * size);
    wave->at(goal.centre).scaled((0.6f + std::fmod(beat + 0.5f, 1.0f)) * size);
    wave->alpha = 1 - std::fmod(beat + 0.5f, 1.0f);
    clock->at(goal.centre).scaled(size);
    clock->get<Image>().fill = std::clamp((beat - 0.125f) / 0.75f, 0.0f, 1.0f);
    float side = goal.centre.x > 200 ? -1 : 1, large = std::clamp(size, 0.7f, 1.0f);
    Vec2 finger = around ? Vec2{0.5f * side, -0.8f} * goal.half : Vec2{22 * side, -32} * size;
    handAt(goal.centre + finger + Vec2{24 * side, -30} * (up * large), large, side, drawn);
}

// Points all over what can be seen of a picture, in its object's units.
static std::vector<Vec2> shapeOf(const Object& object) {
    std::vector<Vec2> shape;
    auto* image = object.look<Image>();
    if (!image || !image->picture) return {{-30, -30}, {30, -30}, {30, 30}, {-30, 30}};
    const PictureInfo& seen = *image->picture.info();
    std::vector<uint8_t> pixels = pixelsOf(seen);
    auto [low, high] = seen.storedIn(image->low(), image->size);
    Vec2 unit = (high - low) / Vec2{float(seen.w), float(seen.h)};
    for (int y = 0; y < seen.h; y += 10)
        for (int x = 0; x < seen.w; x += 10)
            if (pixels[size_t(y * seen.w + x) * 4 + 3] > 128) shape.push_back({low.x + float(x) * unit.x, high.y - float(y) * unit.y});
    if (shape.empty()) shape.push_back({});
    return shape;
}

// How the tool can be held behind its tip, so that it and the hand are wholly seen: turned a little if need be, before they
// set out. It leans to the same side as in the player's hand.
void Hint::chooseGrasp(Vec2 goal, Vec2 tip, const Object& rest, float turned, float faces, bool turns) {
    auto furthest = [](const std::vector<Vec2>& points, auto far) { return *std::ranges::max_element(points, {}, far); };
    std::vector<float> lies{0};
    for (float further = 15; turns && further <= 75; further += 15) lies.insert(lies.end(), {further, -further});

    auto* tool = shown.from->look<Tool>(); // its picture tells where it is held if something long hangs on it
    std::vector<Vec2> handles = tool && tool->look.held.has("handle") ? std::vector{tool->look.held.point("handle")} : shape;
    std::vector<Vec2> lain;
    for (Vec2 point : shapeOf(rest)) lain.push_back(toCanvas(rest, rest.world() * point) - start);
    float least = 1e9f;
    for (float side : {1.0f, -1.0f}) {
        Vec2 edge = furthest(lain, [&](Vec2 point) { return point.x * side - std::abs(point.y) / 2; });
        float atFirst = handFrom(start + edge, side, -20, 1).wrong;
        for (float further : lies) {
            Transform lie = Transform::of({}, turned + further, {faces, 1});
            Vec2 end = lie * tip;
            Vec2 handle = furthest(handles, [&](Vec2 point) {
                Vec2 from = lie * point - end;
                return 0.3f * (from.x * side - from.y) - std::abs(from.length() - Hand::behindEnd(tool)); // where he may let go
            });
            Vec2 hold = lie * handle - end;
            float outside = 0;
            for (Vec2 point : shape) outside = std::max(outside, beyond(goal + lie * point - end));
            float wrong = std::abs(further) + 5 * outside + atFirst +
                          handFrom(goal + hold, side, angle(hold, side), 1).wrong;
            if (wrong >= least) continue;
            least = wrong;
            grasp = {side, faces, turned + further, mix(handle, tip, 0.08f), edge, start, goal};
        }
    }
}

void Hint::playLead(const Place& goal, float time) {
    float size = std::clamp(goal.reach / 65, 0.7f, 1.3f), now = std::fmod(time, presses + goes + works + pauses);
    double leftAt = ::hand().leftAt, workLasts = leftAt + 2 * works - game().now(Clock::Game);
    if (since <= leftAt && workLasts > 0) { // who has let go too early sees at once what to do there, and only then the way
        since = leftAt + works - presses - goes;
        now = presses + goes + works - float(std::fmod(workLasts, works));
    }
    float worked = hand->shown() ? std::clamp((now - presses - goes) / works, 0.0f, 1.0f) : 0;
    double left = ::hand().refusedAt + 0.9 - game().now(Clock::Game); // the ring blinks: the tool belongs here
    Vec2 centre{std::clamp(goal.centre.x, -350.0f, 350.0f), std::clamp(goal.centre.y, -660.0f, 660.0f)};
    ring->at(centre).scaled(size * (left > 0 ? 1.25f : 1 + 0.07f * std::sin(time * 7)));
    float above = (centre.y > 500 ? -1 : 1) * (72 * size + 45);
    toAndFro->at(centre + Vec2{16 * std::sin(time * 7), above}).scaled(0.75f);
    ring->alpha = left > 0 && std::fmod(left, 0.3) < 0.15 ? 0.2f : 1;
    clock->at(centre).scaled(size * 1.2f).get<Image>().fill = shown.done > 0 ? shown.done : worked;

    auto* tool = shown.from->look<Tool>();
    start = toCanvas(*shown.from, shown.from->worldPosition());
    Vec2 lies = (tool ? tool->end() : placeOf(*shown.from).centre) - start;
    bool along = !tool || tool->grip == Tool::AsTheFinger; // it moves as the finger does
    end = along ? goal.centre - lies : Hand::fingerBelow(goal.centre);
    if (along && pointer().hand == shown.from && pointer().down) end = pointer().position + goal.centre - start - lies; // so far still
    if (hand->shown()) carryTool(goal.centre, tool ? tool->tip() : lies / (shown.from->world().size() / canvasUnit), along, now, worked);
}

// Its way is bent: not across a large face or a sitter's lap, nor with the handle over the goal.
Vec2 Hint::bend(Vec2 goal, Vec2 tip) const {
    Vec2 rises = Transform::of({}, grasp.turned, {grasp.faces, 1}) * (grasp.handle - tip);
    float aside = std::clamp((end.y - start.y) / 2.4f, 0.0f, 300.0f), way = aside > 250 ? goal.x : start.x;
    if (rises.y > 40 || (aside > 250 && std::abs(goal.x) < 60)) way = rises.x; // to a forehead: the hand passes beside the eye
    return {way < 0 ? -aside : aside, 0};
}

// So that its tip comes to the goal.
void Hint::carryTool(Vec2 goal, Vec2 tip, bool along, float now, float worked) {
    auto* tool = shown.from->look<Tool>();
    Transform lying = shown.from->world();
    float small = lying.size() / canvasUnit, part = std::clamp((now - presses) / goes, 0.0f, 1.0f);
    bool inHand = tool && tool->inHand() && shown.gesture != Wipe; // and waits there with what it holds; what sweeps on is carried further
    float leans = tool ? tool->turns : lying.degrees(), faces = inHand ? tool->held->scale.x : tool ? tool->facing(goal, leans) : 1;
    bool changed = distance(start, grasp.from) + distance(goal, grasp.to) > 5 || faces != grasp.faces;
    if (shape.empty() || (part == 0 && changed)) {
        shape = shapeOf(tool ? *tool->held : *shown.from);
        chooseGrasp(goal, tip, tool ? *tool->rest : *shown.from, leans, faces, !along && !inHand && tip != Vec2{});
    }
    float taken = eased(Ease::InOutSine, part);
    Vec2 bow = bend(goal, tip) * std::sin(taken * std::numbers::pi_v<float>);
    if (shown.gesture == Wipe) bow += Vec2{40, 60} * std::sin(worked * 18);
    float turned = std::lerp(lying.degrees(), grasp.turned, taken), grown = std::lerp(small, tool ? 1 : small, taken);
    Transform held = Transform::of({}, turned, {grown * grasp.faces, grown});
    Vec2 at = mix(start, goal - held * tip, taken) + bow;
    Rect room;
    for (Vec2 point : shape) room.include(held * point);
    if (part > 0) at.x = std::max(std::min(at.x, 395 - room.high.x), -395 - room.low.x);
    if (part > 0) at.y = std::max(std::min(at.y, 705 - room.high.y), -705 - room.low.y);
    if (part > 0 && !inHand && !likeness->shown()) copyTool();
    bool seen = now < presses + goes + works;
    likeness->show(part > 0 && seen && !inHand); // there are not two of it
    // As long as it lies over the one in the tray, both would look like one thing.
    float apart = std::max((distance(at, start) - std::max(180.0f, room.high.y - room.low.y)) / 60, 4 * part - 3);
    likeness->alpha = 0.8f * (tip == Vec2{} ? std::clamp(apart, 0.0f, 1.0f) : 1);
    likeness->at(at).turned(turned).scaled(grown * grasp.faces, grown);

    float firm = inHand ? 1 : std::min(1.0f, part * 3), lifted = part == 0 ? 14 * std::abs(std::sin(now * 6)) : 0;
    Vec2 handle = held * grasp.handle;
    Vec2 finger = inHand ? mix(start + handle, goal, taken) : at + mix(grasp.edge, handle, firm); // without the tool it goes to the goal itself
    handAt(finger + Vec2{grasp.side * lifted, 0}, 1, grasp.side,
           std::lerp(-20.0f, angle(handle - held * tip, grasp.side), firm));
    hand->alpha = seen ? 1 : 0;
}

void Hint::playRub(const Place& goal, float time) {
    handAt(goal.centre + Vec2{std::min(goal.half.x * 0.6f, 160.0f) * std::sin(time * 5), 12 * std::cos(time * 10)}, 1.2f,
           goal.centre.x > 200 ? -1 : 1, drawn);
}

// The hand takes it and pulls, where the arrow beside it points.
void Hint::playPull(const Place& goal, float time) {
    float part = std::clamp(std::fmod(time, 1.6f) - 0.3f, 0.0f, 1.0f), side = goal.centre.x > 200 ? -1 : 1;
    Vec2 from{std::clamp(goal.centre.x, -340.0f, 340.0f), std::clamp(goal.centre.y, -640.0f, 640.0f)};
    Vec2 pulled = shown.way * (eased(Ease::InOutSine, part) * std::min(1.0f, 110 / std::max(1.0f, shown.way.length())));
    handAt(from + pulled, 1, side, drawn);
    Vec2 beside{-std::max(60.0f, goal.reach * 0.8f) * side, 0};
    if (beyond(from + beside * 1.7f) > 0) beside = {0, std::abs(beside.x) + 40}; // at the edge it runs above
    arrow->at(from + pulled + beside).get<Image>().opacity = std::min(1.0f, 6 * (1 - part) + 0.3f);
    arrow->rotation = std::atan2(shown.way.y, shown.way.x) * 180 / std::numbers::pi_v<float> + 90; // it is drawn pointing down
}
