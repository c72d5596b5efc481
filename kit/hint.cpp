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
    auto part = [&](const char* name, const char* picture) { return Ref<Object>(object.image(name, picture).hidden()); };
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

// What he has in hand comes first, then what rests on the patient and waits for him, then the next tool.
Hint::Showing Hint::wished() const {
    if (const Hand::Bring* wish = ::hand().wishFor(::hand().holds())) return wished(*wish);
    auto isSeen = [](const Hand::Wish& wish) { return !wish.shown.quiet && (wish.shown.sign || wish.first()); };
    for (const Hand::Press* wish : ::hand().pressing)
        if (isSeen(*wish)) return wished(*wish);
    for (const Hand::Bring* wish : ::hand().bringing)
        if (isSeen(*wish)) return wished(*wish);
    return {};
}

Hint::Showing Hint::wished(const Hand::Press& wish) const {
    Ref<Object> place = wish.shown.sign ? wish.shown.sign : wish.on() ? wish.on() : wish.first();
    if (wish.shown.rubs) return {.kind = Rub, .to = place};
    auto* pull = dynamic_cast<const Hand::Pull*>(&wish);
    if (pull && !wish.shown.taps)
        return {.kind = Pull, .to = place, .way = pull->way * (1 - wish.progress), .done = wish.progress};
    Press how = wish.how == Hand::Press::Rests ? Hold : wish.how == Hand::Press::Once ? Once : wish.shown.lasts ? Push : Often;
    return {.kind = Tap, .to = place, .press = how, .done = wish.progress};
}

Hint::Showing Hint::wished(const Hand::Bring& wish) const {
    auto held = std::ranges::find(wish.tools, Ref<Tool>(::hand().holds()));
    const Ref<Tool>& tool = held != wish.tools.end() ? *held : wish.tools.front();
    if (!tool || (tool->grey && !tool->inHand())) return {};
    constexpr float stroke = 250;
    bool hangs = wish.inAir != Hand::Bring::Falls;
    Ref<Object> place = wish.on() ? wish.on() : wish.nearest(tool->end());
    bool open = shown.to && shown.to->inScene() && std::ranges::count(wish.places, shown.to);
    // The ring stays where it was, as long as nothing is done elsewhere, or he rubs around there.
    bool rubs = open && wish.shown.rubs && distance(toCanvas(*shown.to, shown.to->worldPosition()), tool->end()) < stroke;
    if (open && (rubs || (!wish.on() && (hangs || !tool->inHand())))) place = shown.to;
    return {.kind = Lead,
            .from = tool->object,
            .to = wish.shown.sign ? wish.shown.sign : place,
            .gesture = wish.shown.rubs  ? Wipe
                       : wish.whileHeld ? Stay
                                        : Lay,
            .done = wish.progress,
            .hangs = hangs};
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
    Object* top = pointer().hitAt(place, pointer().carried.get()).object.get();
    if (!top || top->isUnder(object)) return false;
    for (; top && !object.isUnder(*top); top = top->parent) // a button belongs to the panel behind it
        if (auto* graphic = top->look<Graphic>(); graphic && graphic->stopsPresses) return true;
    return false;
}

// A wide button, whose words have to stay readable: the ring goes round all of it.
static bool hasWords(const Object& object, Vec2 half) {
    return half.x > 1.5f * half.y &&
           std::ranges::any_of(object.children, [](auto& child) { return child->template look<Text>(); });
}

static bool inSight(const Object& object) {
    return object.inScene() && !covered(object, toCanvas(object, object.worldPosition()));
}

static bool goesOn(Hint::Press press) { return press == Hint::Push || press == Hint::Hold; }

void Hint::lateFrame() {
    show(told.to && told.to->inScene() ? told : wished());
    auto& [kind, from, to, gesture, press, way, done, hangs] = shown;
    auto curtain = the<Curtain>();
    bool waits = (curtain && curtain->dims()) || (waitsFor && inSight(*waitsFor));
    if (waits) since = game().now(Clock::Game);
    bool there = kind != None && to && to->inScene() && (kind != Lead || (from && from->inScene()));
    Place goal = there ? placeOf(*to) : Place{};
    there = there && !waits && !covered(*to, goal.centre);
    showParts(there ? kind : None, goal);
    float time = float(game().now(Clock::Game) - since);
    if (!there) return;
    if (kind == Tap) playTap(goal, time);
    if (kind == Lead) playLead(goal, time);
    if (kind == Rub) playRub(goal, time);
    if (kind == Pull) playPull(goal, time);
}

void Hint::showParts(Kind kind, const Place& goal) {
    bool leads = kind == Lead, taps = kind == Tap, pulls = kind == Pull, stays = goesOn(shown.press);
    bool held = shown.from && pointer().carried == shown.from && (pointer().down || !shown.hangs); // the ring is enough
    likeness->show(likeness->shown() && leads && !held);
    ring->show(leads);
    toAndFro->show(leads && shown.gesture == Wipe);
    hand->show(taps || (leads && !held) || ((kind == Rub || pulls) && !pointer().down));
    hand->alpha = 1;
    tapHere->show(taps);
    arrow->show(pulls && (shown.done == 0 || game().now(Clock::Game) - movedSince > 1)); // it would cover what is being cut
    wave->show(taps && !stays && !hasWords(*shown.to, goal.half));
    clock->show((taps && stays) || (leads && shown.gesture == Stay));
}

// ---- The hand

constexpr Vec2 wellSeen{390, 700}; // so far from the middle of the canvas
// How far something reaches over the edge of that.
static float beyond(Vec2 place) {
    return std::max(0.0f, std::abs(place.x) - wellSeen.x) + std::max(0.0f, std::abs(place.y) - wellSeen.y);
}
constexpr float beyondIsWorse = 5; // than a degree that something is turned

static float angle(Vec2 way, float side = 1) { return std::atan2(way.y, way.x * side) * 180 / std::numbers::pi_v<float>; }

constexpr float drawn = -52;   // how the hand is turned in its picture, from the fingertip to the wrist,
constexpr float taking = -20;  // and when it takes something
constexpr Vec2 wrist{165, 42}; // from the fingertip, along the hand and to either side

// How a hand lies whose fingertip is there: its wrist is on one side, `turned` from there, as nearly as the edges let it.
struct HandLies {
    float turned = 0, wrong = 0; // wrong: how far from what was wanted, and beyond the edge
};
static HandLies handFrom(Vec2 finger, float side, float wanted, float size) {
    constexpr float lowest = -100, highest = 25;
    HandLies best{0, 1e9f};
    auto consider = [&](float turned) {
        Transform hand = Transform::of(finger, turned * side, {side * size, size});
        float wrong = std::abs(turned - wanted) + beyondIsWorse * (beyond(hand * wrist) + beyond(hand * Vec2{wrist.x, -wrist.y}));
        if (wrong < best.wrong) best = {turned, wrong};
    };
    consider(std::clamp(wanted, lowest, highest));
    for (float turned = lowest; turned <= highest && best.wrong > 0; turned++) consider(turned);
    return best;
}

void Hint::handAt(Vec2 finger, float size, float side, float wanted) {
    hand->at(finger).scaled(size * side, size).turned(side * (handFrom(finger, side, wanted, size).turned - drawn));
}

// It comes from the side that has more room.
static float sideOf(Vec2 place) { return place.x > 200 ? -1 : 1; }

// ---- It taps

// One press with a pause, quick ones, or one that lasts while a ring fills around it.
void Hint::playTap(const Place& goal, float time) {
    constexpr float once = 1.4f, often = 0.35f, lasting = 2.4f; // seconds
    constexpr float comes = 0.125f, stays = 1 - 2 * comes;      // parts of a lasting one
    float period = shown.press == Once ? once : shown.press == Often ? often : lasting, beat = std::fmod(time, period) / period;
    float up = std::abs(std::cos(beat * std::numbers::pi_v<float>));
    if (goesOn(shown.press)) up = std::max(0.0f, 1 - std::min(beat, 1 - beat) / comes);
    if (goesOn(shown.press) && shown.done > 0) beat = comes + stays * shown.done, up = shown.done >= 1; // the player's own press
    float size = std::clamp(goal.reach / 50, 0.6f, 1.6f), spreads = std::fmod(beat + 0.5f, 1.0f);
    wave->at(goal.centre).scaled((0.6f + spreads) * size);
    wave->alpha = 1 - spreads;
    clock->at(goal.centre).scaled(size);
    clock->get<Image>().fill = std::clamp((beat - comes) / stays, 0.0f, 1.0f);
    tapAt(goal, size, up);
}

// up: the finger, from 0 to 1.
void Hint::tapAt(const Place& goal, float size, float up) {
    constexpr Vec2 button{130, 45};                        // half of the picture that goes round one
    constexpr Vec2 onButton{0.5f, -0.8f}, onRing{22, -32}; // there the finger comes down,
    constexpr Vec2 raised{24, -30};                        // and so far it goes up
    bool around = !goesOn(shown.press) && hasWords(*shown.to, goal.half);
    tapHere->get<Image>().show(around ? "kit/tap-button" : "kit/tap-here");
    if (around)
        tapHere->at(goal.centre).scaled(goal.half.x / button.x * (1 + 0.04f * up), goal.half.y / button.y * (1 + 0.08f * up));
    else tapHere->at(goal.centre).scaled((0.9f + 0.15f * up) * size);
    float side = sideOf(goal.centre), large = std::clamp(size, 0.7f, 1.0f);
    Vec2 finger = around ? onButton * goal.half : onRing * size;
    finger = finger + raised * (up * large);
    handAt(goal.centre + Vec2{finger.x * side, finger.y}, large, side, drawn);
}

// ---- It leads a tool

void Hint::playLead(const Place& goal, float time) {
    constexpr Vec2 inside{350, 660}; // there the ring is wholly seen
    Vec2 centre{std::clamp(goal.centre.x, -inside.x, inside.x), std::clamp(goal.centre.y, -inside.y, inside.y)};
    float size = std::clamp(goal.reach / 65, 0.7f, 1.3f), now = momentOf(time);
    float worked = hand->shown() ? std::clamp((now - presses - goes) / works, 0.0f, 1.0f) : 0;
    ringAt(centre, size, time);
    clock->at(centre).scaled(size * 1.2f).get<Image>().fill = shown.done > 0 ? shown.done : worked;

    auto* tool = shown.from->look<Tool>();
    start = toCanvas(*shown.from, shown.from->worldPosition());
    Vec2 lies = (tool ? tool->end() : placeOf(*shown.from).centre) - start;
    bool along = !tool || tool->grip == Tool::AsTheFinger; // it moves as the finger does
    end = along ? goal.centre - lies : Hand::fingerBelow(goal.centre);
    if (along && pointer().down && pointer().carried == shown.from) // so far still
        end = pointer().position + goal.centre - start - lies;
    float part = std::clamp((now - presses) / goes, 0.0f, 1.0f);
    if (tool && tool->fliesHome && !repeatsWork()) // the showing begins when it lies there again
        since = game().now(Clock::Game), hand->hide(), likeness->hide();
    if (!hand->shown()) return;
    carryTool({.goal = goal.centre,
               .tip = tool ? tool->tip() : lies / (shown.from->world().size() / canvasUnit),
               .along = along,
               .inHand = tool && tool->inHand() && shown.gesture != Wipe,
               .now = now,
               .part = part,
               .taken = eased(Ease::InOutSine, part),
               .worked = worked});
}

// Who has let go too early sees at once what to do there, and only then the way.
bool Hint::repeatsWork() const {
    double leftAt = ::hand().leftAt;
    return since <= leftAt && game().now(Clock::Game) < leftAt + 2 * works;
}

float Hint::momentOf(float time) const {
    if (repeatsWork()) return presses + goes + std::fmod(float(game().now(Clock::Game) - ::hand().leftAt), works);
    return std::fmod(time, presses + goes + works + pauses);
}

void Hint::ringAt(Vec2 centre, float size, float time) {
    constexpr float blinks = 0.9f, blink = 0.3f;       // seconds, when a tool was refused: it belongs here
    constexpr float pace = 7, sways = 16;              // of the double arrow,
    constexpr float apart = 72, above = 45, top = 500; // which is above the ring, or below it at the top
    double left = ::hand().refusedAt + blinks - game().now(Clock::Game);
    ring->at(centre).scaled(size * (left > 0 ? 1.25f : 1 + 0.07f * std::sin(time * pace)));
    ring->alpha = left > 0 && std::fmod(left, blink) < blink / 2 ? 0.2f : 1;
    toAndFro->at(centre + Vec2{sways * std::sin(time * pace), (centre.y > top ? -1 : 1) * (apart * size + above)}).scaled(0.75f);
}

// Points all over what can be seen of a picture, in its pixels.
static std::vector<Vec2> inkOf(const PictureInfo& picture) {
    constexpr int every = 10;      // pixels
    constexpr uint8_t clear = 128; // what is paler isn't seen
    std::vector<Vec2> ink;
    std::vector<uint8_t> pixels = pixelsOf(picture);
    for (int y = 0; y < picture.h; y += every)
        for (int x = 0; x < picture.w; x += every)
            if (pixels[size_t(y * picture.w + x) * 4 + 3] > clear) ink.push_back({float(x), float(picture.h - y)});
    return ink;
}

// The same in its object's units.
static std::vector<Vec2> shapeOf(const Object& object) {
    static std::map<std::string, std::vector<Vec2>> known; // it takes long to unpack a picture
    auto* image = object.look<Image>();
    if (!image || !image->picture) return {{-30, -30}, {30, -30}, {30, 30}, {-30, 30}};
    const PictureInfo& seen = *image->picture.info();
    if (!known.contains(seen.name)) known[seen.name] = inkOf(seen);
    std::vector<Vec2> shape = known[seen.name];
    auto [low, high] = seen.storedIn(image->low(), image->size);
    for (Vec2& point : shape) point = low + point * ((high - low) / Vec2{float(seen.w), float(seen.h)});
    if (shape.empty()) shape.push_back({});
    return shape;
}

// How the tool can be held behind its tip, so that it and the hand are wholly seen: turned a little if need be, before they
// set out. It leans to the same side as in the player's hand.
void Hint::chooseGrasp(const Way& way, const Object& rest, float turned, float faces) {
    constexpr float further = 15, most = 75; // degrees
    std::vector<float> leans{0};
    if (!way.along && !way.inHand && way.tip != Vec2{})
        for (float more = further; more <= most; more += further) leans.insert(leans.end(), {more, -more});
    std::vector<Vec2> lain;
    for (Vec2 point : shapeOf(rest)) lain.push_back(toCanvas(rest, rest.world() * point) - start);
    float least = 1e9f;
    for (float side : {1.0f, -1.0f}) {
        Vec2 edge = *std::ranges::max_element(lain, {}, [&](Vec2 point) { return point.x * side - std::abs(point.y) / 2; });
        float atFirst = handFrom(start + edge, side, taking, 1).wrong;
        for (float more : leans) {
            Grasp next{side, faces, turned + more, {}, edge, start, way.goal};
            next.handle = handleOf(next, way.tip);
            float wrong = std::abs(more) + atFirst + outside(next, way.tip);
            if (wrong < least) least = wrong, grasp = next;
        }
    }
}

// Where the finger is on the tool.
Vec2 Hint::handleOf(const Grasp& how, Vec2 tip) const {
    constexpr float aside =
        0.3f; // it is rather held at the hand's side, and low, than just as far behind its end as he may let go
    constexpr float onIt = 0.08f;          // of the way to the tip: the fingertip isn't only at its edge
    auto* tool = shown.from->look<Tool>(); // its picture tells where it is held if something long hangs on it
    std::vector<Vec2> handles = tool && tool->look.held.has("handle") ? std::vector{tool->look.held.point("handle")} : shape;
    Transform lie = Transform::of({}, how.turned, {how.faces, 1});
    Vec2 end = lie * tip;
    Vec2 handle = *std::ranges::max_element(handles, {}, [&](Vec2 point) {
        Vec2 from = lie * point - end;
        return aside * (from.x * how.side - from.y) - std::abs(from.length() - Hand::behindEnd(tool));
    });
    return mix(handle, tip, onIt);
}

// How far the tool would be beyond the edge at the goal, and how wrongly the hand would lie there.
float Hint::outside(const Grasp& how, Vec2 tip) const {
    Transform lie = Transform::of({}, how.turned, {how.faces, 1});
    float most = 0;
    for (Vec2 point : shape) most = std::max(most, beyond(how.to + lie * (point - tip)));
    Vec2 finger = lie * (how.handle - tip);
    return beyondIsWorse * most + handFrom(how.to + finger, how.side, angle(finger, how.side), 1).wrong;
}

// So that its tip comes to the goal.
void Hint::carryTool(const Way& way) {
    auto* tool = shown.from->look<Tool>();
    Transform lying = shown.from->world();
    float leans = tool ? tool->turns : lying.degrees();
    float faces = way.inHand ? tool->held->scale.x : tool ? tool->facing(way.goal, leans) : 1;
    bool changed = distance(start, grasp.from) + distance(way.goal, grasp.to) > 5 || faces != grasp.faces;
    if (shape.empty() || (way.part == 0 && changed)) {
        shape = shapeOf(tool ? *tool->held : *shown.from);
        chooseGrasp(way, tool ? *tool->rest : *shown.from, leans, faces);
    }
    float small = lying.size() / canvasUnit, size = std::lerp(small, tool ? 1 : small, way.taken);
    float turned = std::lerp(lying.degrees(), grasp.turned, way.taken);
    Transform held = Transform::of({}, turned, {size * grasp.faces, size});
    Vec2 at = mix(start, way.goal - held * way.tip, way.taken) + bend(way);
    bool seen = way.now < presses + goes + works;
    if (way.part > 0 && seen) at = copyAt(way, held, at);
    likeness->at(at).turned(turned).scaled(size * grasp.faces, size);
    likeness->show(way.part > 0 && seen && !way.inHand); // there are not two of it
    fingerOn(way, held, at);
    hand->alpha = seen ? 1 : 0;
}

// Its way is bent: not across a large face or a sitter's lap, nor with the handle over the goal. There it may rub.
Vec2 Hint::bend(const Way& way) const {
    constexpr float most = 300, large = 250, steep = 2.4f, middle = 60, high = 40;
    constexpr Vec2 strokes{40, 60};
    constexpr float pace = 18;
    Vec2 rises = Transform::of({}, grasp.turned, {grasp.faces, 1}) * (grasp.handle - way.tip);
    float aside = std::clamp((end.y - start.y) / steep, 0.0f, most), to = aside > large ? way.goal.x : start.x;
    if (rises.y > high || (aside > large && std::abs(way.goal.x) < middle))
        to = rises.x; // to a forehead: the hand passes beside the eye
    Vec2 bow{(to < 0 ? -aside : aside) * std::sin(way.taken * std::numbers::pi_v<float>), 0};
    return shown.gesture == Wipe ? bow + strokes * std::sin(way.worked * pace) : bow;
}

// Returns where it is wholly on the screen.
Vec2 Hint::copyAt(const Way& way, const Transform& held, Vec2 at) {
    constexpr Vec2 inside{395, 705};
    constexpr float near = 180, comes = 60, pale = 0.8f;
    Rect room;
    for (Vec2 point : shape) room.include(held * point);
    at.x = std::max(std::min(at.x, inside.x - room.high.x), -inside.x - room.low.x);
    at.y = std::max(std::min(at.y, inside.y - room.high.y), -inside.y - room.low.y);
    if (!way.inHand && !likeness->shown()) copyTool();
    // As long as it lies over the one in the tray, both would look like one thing.
    float apart = std::max((distance(at, start) - std::max(near, room.high.y - room.low.y)) / comes, 4 * way.part - 3);
    likeness->alpha = pale * (way.tip == Vec2{} ? std::clamp(apart, 0.0f, 1.0f) : 1);
    return at;
}

// It knocks on the tool in the tray, and slides to its handle as that is lifted.
void Hint::fingerOn(const Way& way, const Transform& held, Vec2 at) {
    constexpr float knocks = 14, pace = 6, quickly = 3;
    float firm = way.inHand ? 1 : std::min(1.0f, way.part * quickly);
    float lifted = way.part == 0 ? knocks * std::abs(std::sin(way.now * pace)) : 0;
    Vec2 handle = held * grasp.handle;
    Vec2 finger = way.inHand ? mix(start + handle, way.goal, way.taken) // without the tool it goes to the goal itself
                             : at + mix(grasp.edge, handle, firm);
    handAt(finger + Vec2{grasp.side * lifted, 0}, 1, grasp.side,
           std::lerp(taking, angle(handle - held * way.tip, grasp.side), firm));
}

// ---- It rubs, or pulls

void Hint::playRub(const Place& goal, float time) {
    constexpr float widest = 160, high = 12, pace = 5;
    Vec2 strokes{std::min(goal.half.x * 0.6f, widest) * std::sin(time * pace), high * std::cos(time * 2 * pace)};
    handAt(goal.centre + strokes, 1.2f, sideOf(goal.centre), drawn);
}

// The hand takes it and pulls, where the arrow beside it points.
void Hint::playPull(const Place& goal, float time) {
    constexpr float lasts = 1.6f, rests = 0.3f; // seconds
    constexpr float furthest = 110;
    constexpr Vec2 inside{340, 640};
    float part = std::clamp(std::fmod(time, lasts) - rests, 0.0f, 1.0f), side = sideOf(goal.centre);
    Vec2 from{std::clamp(goal.centre.x, -inside.x, inside.x), std::clamp(goal.centre.y, -inside.y, inside.y)};
    Vec2 way = shown.way * std::min(1.0f, furthest / std::max(1.0f, shown.way.length()));
    Vec2 pulled = way * eased(Ease::InOutSine, part);
    handAt(from + pulled, 1, side, drawn);
    Vec2 beside{-std::max(60.0f, goal.reach * 0.8f) * side, 0};
    if (beyond(from + way + beside * 1.7f) > 0) beside = {0, std::abs(beside.x) + 40}; // at the edge it runs above
    arrow->at(from + pulled + beside).get<Image>().opacity = std::min(1.0f, 6 * (1 - part) + 0.3f);
    arrow->rotation = angle(shown.way) + 90; // it is drawn pointing down
}
