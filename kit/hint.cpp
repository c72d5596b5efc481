#include "hint.h"
#include "kit.h"
#include "likeness.h"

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
void Hint::lead(const Ref<Object>& tool, const Ref<Object>& target) { show(Lead, tool, target); }
void Hint::tap(const Ref<Object>& target, Press how) { press = how, show(Tap, {}, target); }
void Hint::pull(const Ref<Object>& target, Vec2 further) { show(Pull, {}, target, further); }
void Hint::rub(const Ref<Object>& target) { show(Rub, {}, target); }

void Hint::copyTool() {
    likeness->destroy();
    likeness = object.child("Likeness");
    likeness->toBack();
    likeness->alpha = 0.55f;
    copyPictures(*from, *likeness);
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

static bool answersAt(const Object& object, Vec2 place) {
    Object* top = pointer().hitAt(place).object.get();
    return top && top->isUnder(object);
}
static bool inSight(const Object& object) { return answersAt(object, toCanvas(object, object.worldPosition())); }

void Hint::lateFrame() {
    bool there = kind != None && to && to->inScene() && (kind != Lead || (from && from->inScene()));
    Place goal = there ? placeOf(*to) : Place{};
    there = there && !covered(*to, goal.centre);
    there = there && !(waitsFor && inSight(*waitsFor));
    bool held = from && pointer().hand == from && pointer().down; // then the ring alone shows where to
    likeness->show(likeness->shown() && there && kind == Lead && !held);
    ring->show(there && kind == Lead);
    hand->show(there && (kind == Tap || (kind == Lead && !held) || (kind == Rub && !pointer().down)));
    tapHere->show(there && kind == Tap);
    arrow->show(there && kind == Pull);
    wave->show(there && kind == Tap && press != Hold);
    clock->show(there && kind == Tap && press == Hold);
    if (!there) return;
    float time = float(game().now(Clock::Game) - since);
    if (kind == Tap) playTap(goal, time);
    if (kind == Lead) playLead(goal, time);
    if (kind == Rub) playRub(goal, time);
    if (kind == Pull) playPull(goal, time);
}

// One press with a pause, quick ones, or one that lasts while a ring fills around it.
void Hint::playTap(const Place& goal, float time) {
    float period = press == Once ? 1.4f : press == Often ? 0.35f : 2.4f, beat = std::fmod(time, period) / period;
    float up = press == Hold ? std::max(0.0f, 1 - 8 * std::min(beat, 1 - beat)) : std::abs(std::cos(beat * std::numbers::pi_v<float>));
    float size = std::clamp(goal.reach / 75, 0.65f, 1.0f); // small things stay in sight
    // Beside what it explains, where a press still counts, and never beyond the edge.
    Vec2 beside = goal.centre + Vec2{std::min(goal.half.x * 0.6f, 75.0f), -std::min(goal.half.y * 0.6f, 75.0f)};
    beside = {std::clamp(beside.x, -330.0f, 330.0f), std::clamp(beside.y, -640.0f, 640.0f)};
    tapHere->at(answersAt(*to, beside) ? beside : goal.centre).scaled((0.85f + 0.2f * up) * size);
    wave->at(tapHere->position).scaled((0.6f + std::fmod(beat + 0.5f, 1.0f)) * size);
    wave->alpha = 1 - std::fmod(beat + 0.5f, 1.0f);
    clock->at(tapHere->position).scaled(1.25f * size);
    clock->get<Image>().fill = std::clamp((beat - 0.125f) / 0.75f, 0.0f, 1.0f);
    hand->at(tapHere->position + Vec2{34, -44} * (up * size)).scaled(size);
}

void Hint::playLead(const Place& goal, float time) {
    ring->at(goal.centre).scaled(std::clamp(goal.reach / 65, 0.7f, 1.3f) * (1 + 0.07f * std::sin(time * 7)));
    if (!hand->shown()) return;
    float part = std::clamp(std::fmod(time, 2.2f) - 0.6f, 0.0f, 1.0f);
    if (part > 0 && !likeness->shown()) copyTool();
    likeness->show(part > 0);
    constexpr Vec2 grip{36, -24}; // the tool stays in sight
    Vec2 lies = toCanvas(*from, from->worldPosition()), start = lies + grip;
    Vec2 end = goal.centre + lies - placeOf(*from).centre + grip; // with its working end there, but the hand beside it
    Vec2 back = start - goal.centre;
    if (distance(end, goal.centre) < goal.reach) end = goal.centre + back * (goal.reach / std::max(goal.reach, back.length()));
    hand->at(mix(start, end, eased(Ease::InOutSine, part))).scaled(part == 0 ? 1 + 0.1f * std::sin(time * 9) : 1);
    Transform tool = from->world();
    likeness->at(hand->position - grip).turned(tool.degrees()).scaled(tool.size() / canvasUnit);
}

void Hint::playRub(const Place& goal, float time) {
    hand->at(goal.centre + Vec2{std::min(goal.half.x * 0.6f, 160.0f) * std::sin(time * 5), 12 * std::cos(time * 10)}).scaled(1.2f);
}

void Hint::playPull(const Place& goal, float time) {
    float part = std::fmod(time, 1.2f) / 1.2f;
    arrow->at(goal.centre + Vec2{goal.reach * 0.8f, 0} + way * (part * 110 / std::max(1.0f, way.length())));
    arrow->rotation = std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float> + 90; // it is drawn pointing down
    arrow->get<Image>().opacity = 4 * part * (1 - part);
}
