#include "hint.h"
#include "curtain.h"
#include "kit.h"
#include "likeness.h"
#include "tool.h"

static Static<Ref<Hint>> present;

Hint& hint() {
    if (!*present) present = Ref(game().overlay(Layer::ReportCard).child("Hint").add<Hint>());
    return **present;
}

void Hint::created() {
    auto part = [&](const char* name, const char* picture) {
        Object& made = object.image(name, picture).hidden();
        made.get<Image>().takesHits = false;
        return Ref<Object>(made);
    };
    likeness = object.child("Likeness").hidden();
    ring = part("Ring", "kit/ring");
    arrow = part("Arrow", "kit/arrow");
    wave = part("Wave", "kit/ring");
    tapHere = part("TapHere", "kit/tap-here");
    clock = part("HoldHere", "kit/hold-here");
    clock->get<Image>().fillFrom = Image::Around;
    hand = part("Hand", "kit/hand");
    hand->get<Image>().pivot = {0.1f, 0.9f}; // the tip of the finger
}

void Hint::show(Kind next, const Ref<Object>& tool, const Ref<Object>& target, Vec2 further) {
    if (kind == next && from == tool && to == target) return;
    kind = next, from = tool, to = target, way = further;
    since = game().now(Clock::Game);
}
void Hint::lead(const Ref<Object>& tool, const Ref<Object>& target, Gesture then) { gesture = then, show(Lead, tool, target); }
void Hint::tap(const Ref<Object>& target, Press how) { press = how, show(Tap, {}, target); }
void Hint::pull(const Ref<Object>& target, Vec2 further) { show(Pull, {}, target, further); }
void Hint::rub(const Ref<Object>& target) { show(Rub, {}, target); }

void Hint::copyTool() {
    likeness->destroy();
    likeness = object.child("Likeness");
    likeness->toBack();
    likeness->alpha = 0.8f;
    auto* tool = from->look<Tool>();
    copyPictures(tool ? *tool->held : *from, *likeness);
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

// Half of the room that a picture takes on the canvas.
static Vec2 extentOf(const Object& object) {
    Transform lies = object.world();
    Vec2 half = object.get<Image>().size / (2 * canvasUnit);
    return {std::abs(lies.a) * half.x + std::abs(lies.c) * half.y, std::abs(lies.b) * half.x + std::abs(lies.d) * half.y};
}

// Whether something lies over it that is meant to be looked at first.
static bool covered(const Object& object, Vec2 place) {
    Object* top = pointer().hitAt(place, pointer().hand.get()).object.get();
    if (!top || top->isUnder(object) || object.isUnder(*top)) return false;
    auto* graphic = top->look<Graphic>();
    return graphic && graphic->stopsPresses;
}

static bool answersAt(const Object& object, Vec2 place) {
    Object* top = pointer().hitAt(place).object.get();
    return top && top->isUnder(object);
}
static bool inSight(const Object& object) { return answersAt(object, toCanvas(object, object.worldPosition())); }

void Hint::lateFrame() {
    double now = game().now(Clock::Game);
    auto curtain = the<Curtain>();
    bool dark = curtain && curtain->dims();
    if (dark) since = now;
    if (pointer().wentDown || pointer().moved.length() > 3) restsSince = now;
    bool there = kind != None && to && to->inScene() && (kind != Lead || (from && from->inScene()));
    Place goal = there ? placeOf(*to) : Place{};
    there = there && !dark && !covered(*to, goal.centre);
    there = there && !(waitsFor && inSight(*waitsFor));
    auto* tool = from ? from->look<Tool>() : nullptr;
    bool held = from && pointer().hand == from && (pointer().down || (tool && tool->alone)); // then the ring alone shows where to
    likeness->show(likeness->shown() && there && kind == Lead && !held);
    ring->show(there && kind == Lead);
    hand->show(there && (kind == Tap || (kind == Lead && !held) || (kind == Rub && !pointer().down)));
    tapHere->show(there && kind == Tap);
    arrow->show(there && kind == Pull);
    wave->show(there && kind == Tap && press != Hold);
    clock->show(there && ((kind == Tap && press == Hold) || (kind == Lead && gesture == Stay)));
    hand->alpha = 1;
    if (!there) return;
    float time = float(now - since);
    if (kind == Tap && press == Often && pointer().down && now - restsSince > 0.4) tapOn();
    if (kind == Tap) playTap(goal, time);
    if (kind == Lead) playLead(goal, time);
    if (kind == Rub) playRub(goal, time);
    if (kind == Pull) playPull(goal, time);
}

void Hint::tapOn() {
    Pointer& finger = pointer();
    const Object* answers = listener(finger.hitAt(finger.position).object.get(), Behaviour::Press);
    const Object* asked = listener(to.get(), Behaviour::Press);
    if (!answers || !asked || !asked->isUnder(*answers)) return;
    for (bool down : {false, true}) finger.feed(finger.position, down);
}

// The side on which there is room for the hand.
static float comesFrom(Vec2 goal) { return goal.x > 250 ? -1 : 1; }

// Close to the lower edge the hand lies on its side.
static float lying(float y) { return std::clamp((-500 - y) / 100, 0.0f, 1.0f); }

// Where the fingertip covers nothing of what is there: below it, or beside it.
static Vec2 outside(Vec2 centre, Vec2 half, float side) {
    float low = lying(centre.y - half.y / 2);
    return centre + Vec2{half.x * side * std::lerp(0.5f, 1.0f, low), -half.y * std::lerp(0.9f, 0.2f, low)};
}

// One press with a pause, quick ones, or one that lasts while a ring fills around it.
void Hint::playTap(const Place& goal, float time) {
    float period = press == Once ? 1.4f : press == Often ? 0.35f : 2.4f, beat = std::fmod(time, period) / period;
    float up = press == Hold ? std::max(0.0f, 1 - 8 * std::min(beat, 1 - beat)) : std::abs(std::cos(beat * std::numbers::pi_v<float>));
    float size = std::clamp(goal.reach / 80, 0.55f, 1.0f); // small things stay in sight
    // Beside what it explains, where a press still counts, and never beyond the edge.
    Vec2 aside{std::min(goal.half.x * 0.75f, 110.0f) * comesFrom(goal.centre), -std::min(goal.half.y * 0.75f, 130.0f)};
    Vec2 beside = goal.centre + aside;
    beside = {std::clamp(beside.x, -330.0f, 330.0f), std::clamp(beside.y, -640.0f, 640.0f)};
    tapHere->at(answersAt(*to, beside) ? beside : goal.centre).scaled((0.85f + 0.2f * up) * size);
    wave->at(tapHere->position).scaled((0.6f + std::fmod(beat + 0.5f, 1.0f)) * size);
    wave->alpha = 1 - std::fmod(beat + 0.5f, 1.0f);
    clock->at(tapHere->position).scaled(1.25f * size);
    clock->get<Image>().fill = std::clamp((beat - 0.125f) / 0.75f, 0.0f, 1.0f);
    handAt(tapHere->position + Vec2{34 * comesFrom(goal.centre), -44} * (up * size), size, comesFrom(goal.centre));
}

// The finger comes down on the tool, takes it along so that its working end is on the target, and shows what to do there.
void Hint::playLead(const Place& goal, float time) {
    constexpr float press = 0.5f, goes = 0.9f, there = 1.2f, pause = 0.4f;
    float size = std::clamp(goal.reach / 65, 0.7f, 1.3f), now = std::fmod(time, press + goes + there + pause);
    float part = std::clamp((now - press) / goes, 0.0f, 1.0f), stays = std::clamp((now - press - goes) / there, 0.0f, 1.0f);
    double left = blinks - game().now(Clock::Game);
    Vec2 centre{std::clamp(goal.centre.x, -350.0f, 350.0f), std::clamp(goal.centre.y, -660.0f, 660.0f)};
    ring->at(centre).scaled(size * (left > 0 ? 1.25f : 1 + 0.07f * std::sin(time * 7)));
    ring->alpha = left > 0 && std::fmod(left, 0.3) < 0.15 ? 0.2f : 1;
    clock->at(centre).scaled(size * 1.2f).get<Image>().fill = std::max(done, hand->shown() ? stays : 0);

    auto* tool = from->look<Tool>();
    start = toCanvas(*from, from->worldPosition());
    Vec2 lies = (tool ? tool->end() : placeOf(*from).centre) - start;
    bool along = !tool || tool->grip == Tool::AsTheFinger; // it moves as the finger does
    end = along ? goal.centre - lies : Tool::fingerBelow(goal.centre);
    if (along && pointer().hand == from && pointer().down) end = pointer().position + goal.centre - start - lies; // so far still
    if (!hand->shown()) return;
    float taken = eased(Ease::InOutSine, part), aside = std::clamp((end.y - start.y) / 3, 0.0f, 180.0f);
    Vec2 bow{(start.x < 0 ? -aside : aside) * std::sin(taken * std::numbers::pi_v<float>), 0}; // not across a sitter's lap
    if (gesture == Wipe) bow += Vec2{40, 60} * std::sin(stays * 18);
    Vec2 finger = mix(start, end, taken) + bow;
    bool up = part == 0 || (gesture == Lay && stays > 0.3f);
    Vec2 lain = tool ? extentOf(*tool->rest) : placeOf(*from).half;
    float side = comesFrom(end); // all the way
    Vec2 takes = outside(start, lain, side), brings = takes + end - start;
    if (!along) {
        Transform hanging = Transform::of({}, tool->turnedInHand(), {tool->facing(end, 0), 1});
        Vec2 handle = centre - hanging * tool->tip() * 1.9f; // if it hangs down, it is held there
        brings = handle.y < centre.y - 60 ? handle : outside(centre, Vec2{80, 80} * size, side);
    }
    handAt(mix(takes, brings, taken) + bow, up ? 1.1f + 0.08f * std::sin(time * 9) : 1, side);
    hand->alpha = now < press + goes + there ? 1 : 0;

    if (part > 0 && !likeness->shown()) copyTool();
    likeness->show(part > 0 && now < press + goes + there);
    Transform lying = from->world();
    float held = tool ? std::min(1.0f, part * 4) : 0; // it turns and grows as soon as it is taken
    float turned = std::lerp(lying.degrees(), tool ? tool->turnedInHand() : 0, held);
    float grown = std::lerp(lying.size() / canvasUnit, 1.0f, held);
    Vec2 hangs = along ? lies : mix(lies, Tool::aboveFinger(finger), held);
    float faces = tool ? tool->facing(finger + hangs, turned) : 1;
    Vec2 tip = tool ? Transform::of({}, turned, {grown * faces, grown}) * tool->tip() : lies;
    likeness->at(finger + hangs - tip).turned(turned).scaled(grown * faces, grown);
}

void Hint::handAt(Vec2 finger, float size, float side) {
    finger.x = std::clamp(finger.x, -330.0f, 330.0f);
    hand->at(finger).scaled(size * side, size).turned(side * 48 * lying(finger.y));
}

void Hint::playRub(const Place& goal, float time) {
    handAt(goal.centre + Vec2{std::min(goal.half.x * 0.6f, 160.0f) * std::sin(time * 5), 12 * std::cos(time * 10)}, 1.2f,
           comesFrom(goal.centre));
}

void Hint::playPull(const Place& goal, float time) {
    float part = std::fmod(time, 1.2f) / 1.2f;
    arrow->at(goal.centre + Vec2{goal.reach * 0.8f, 0} + way * (part * std::min(1.0f, 110 / std::max(1.0f, way.length()))));
    arrow->rotation = std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float> + 90; // it is drawn pointing down
    arrow->get<Image>().opacity = 4 * part * (1 - part);
}
