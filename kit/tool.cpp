#include "tool.h"
#include "kit.h"
#include "sounds.h"
#include "treatment.h"

// ---- Its turn

void Tool::wake(Step& use) {
    step = use;
    rest->get<Image>().takesHits = held->get<Image>().takesHits = true; // also on its way home
    if (inHand()) goOn();
    else pulse(true);
}

void Tool::goOn() {
    game().touches.forget(object); // what it already lies on counts now
    calmSince = game().now(Clock::Game) + 1; // and what it only covers, if the finger stays
    if (!alone && step->goesOnAlone()) start<&Tool::goOnAlone>();
}

void Tool::sleep() {
    step = nullptr, follows = false, taps = 0;
    rest->get<Image>().takesHits = held->get<Image>().takesHits = false;
    pulse(false);
    if (inHand()) letGo();
}

// Quick hands tap before it waits for that; none of it is lost.
Routine Tool::tap() {
    awaitsTap = true;
    for (auto& look : {rest, held}) look->get<Image>().takesHits = true;
    pulse(true);
    while (taps == 0) co_await nextStep();
    awaitsTap = false, taps--;
    object.scale = object.get<ScaleTween>().from;
    bool atWork = step && step->works(); // more taps may come
    for (auto& look : {rest, held}) look->get<Image>().takesHits = atWork;
    pulse(false);
}
void Tool::pressed() {
    if (awaitsTap || (step && step->works())) taps++;
}

void Tool::pulse(bool on) {
    auto& pulse = object.get<ScaleTween>();
    pulse.from = object.parent == livesIn.get() ? Vec2{1, 1} * homeSize : object.scale, pulse.to = pulse.from * 1.08f;
    if (on && !calm) pulse.restart();
    else pulse.disable();
}

float Tool::facing(Vec2 end, float turned) const {
    float wide = look.held ? look.held.info->width : 0, at = tip().x, way = at < 0 ? 1 : -1; // to the rest of it
    if (std::abs(at) < 0.3f * wide || std::abs(turned) > 1) return 1;
    float edge = canvasWidth / 2 + (side < 0 ? -30.0f : 10.0f);
    return end.x * way > 0 && end.x * way + wide / 2 + std::abs(at) > edge ? -1 : 1;
}

void Tool::face(float towards) {
    if (side == towards) return;
    side = towards;
    held->scale.x = side;
    object.get<Collider>().offset.x = tip().x * side;
}

void Tool::show(bool inHand) {
    if (!inHand) face(1);
    rest->show(!inHand);
    held->show(inHand || rest == held);
    if (remains) remains->show(inHand);
}

// ---- In the hand

constexpr float far = 100, about = 40; // canvas units: from where it was taken; a finger that moves no further rests, or rubs

// Close to the lower edge, below which no finger comes, it sinks down to the fingertip.
constexpr float height = 55, lowest = -640, rises = 140;
Vec2 Tool::aboveFinger(Vec2 finger) {
    return {0, height * std::clamp((finger.y - lowest) / rises, 0.0f, 1.0f)};
}
Vec2 Tool::fingerBelow(Vec2 end) {
    return end - Vec2{0, height * std::clamp((end.y - lowest) / (rises + height), 0.0f, 1.0f)};
}

// Whether the press that begins now is for this tool. One on what answers by itself is not.
bool Tool::meant() const {
    Vec2 at = pointer().position;
    Object* hit = pointer().hitAt(at).object.get();
    if (hit && !hit->isUnder(object)) return false;
    if ((inHand() && !alone) || grip != ByHand) return true;
    if (!object.inScene() || (step && step->works())) return false;
    return hit || rest->get<Image>().contains(pointer().worldPosition()); // perhaps it has its turn in a moment
}

void Tool::take(Vec2 from) {
    stopRoutines(); // it may still be on its way home
    if (auto* other = pointer().hand ? pointer().hand->look<Tool>() : nullptr) other->drop();
    pointer().take(object);
    object.moveTo(*tray->layer);
    pulse(false);
    object.get<Collider>().enable();
    object.grow(1).in(0.15f);
    object.turn(turnedInHand()).in(0.15f);
    show(true);
    alone = worked = false, caught = nullptr;
    finger = takenAt = workedAt = calmAt = from;
    hangs = grip == Anywhere ? aboveFinger(finger) : end() - finger;
}

void Tool::everyFrame() {
    Pointer& press = pointer();
    Vec2 pressed = press.worldPosition() / canvasUnit;
    double now = game().now(Clock::Game);
    if (press.wentDown) {
        follows = meant();
        if (follows && inHand()) { // it held on, or went on alone, and comes to the finger
            hangs = end() - pressed;
            if (alone) obey(), press.holdsOn = false;
        }
    }
    if (press.wentUp && follows && !step && distance(press.position, press.pressedAt) > far) finger = pressed, droppedEarly = now;
    if (press.down && follows && step) sweep();
    if (!inHand()) {
        if (!step || step->works()) return;
        bool pulled = press.down && follows && (grip != ByHand || distance(press.position, press.pressedAt) > 5);
        bool early = now - droppedEarly < 3 && !press.down;
        if (!pulled && (press.hand || (!early && !step->goesTo()))) return;
        take(pulled ? pressed : early ? finger : end());
        if (!pulled) start<&Tool::goOnAlone>();
        if (pulled || early) playUnlessPlaying("tool-pick-up"), step->taken();
        droppedEarly = -10;
        step->pointTheWay();
    }
    if (!alone && press.down && !follows) return;
    follow();
    catchTarget();
}

// What a stroke passes, as one sees it, has its turn, also while the tool is at work.
void Tool::sweep() {
    Collider::Shape way;
    Vec2 now = pointer().worldPosition() / canvasUnit;
    for (Vec2 finger : {now, now - pointer().moved})
        for (Vec2 part : {finger, finger + aboveFinger(finger)}) way.bounds.include(way.points[way.count++] = part * canvasUnit);
    step->passedBy(way);
}

void Tool::follow() {
    Vec2 pressed = pointer().worldPosition() / canvasUnit;
    if (!alone) finger = pressed;
    if (caught && (!step || step->wants(*caught) < 0 || (!alone && distance(finger, caughtAt) > 130))) caught = nullptr;
    if (const Object* spot = step ? step->standsOn() : nullptr) {
        hangs = spot->worldPosition() / canvasUnit - finger;
    } else if (caught || (!alone && grip != AsTheFinger)) {
        Vec2 wanted = caught ? caught->worldPosition() / canvasUnit - caughtAt : aboveFinger(finger);
        hangs += (wanted - hangs) * (alone ? 0.1f : 0.2f);
    }
    float wanted = facing(finger + hangs, turnedInHand());
    if (side != wanted) face(std::clamp(side + wanted * 0.15f, -1.0f, 1.0f));
    pointer().carry(finger + hangs + object.worldPosition() / canvasUnit - end() - pressed);
    Vec2 now = end() * canvasUnit;
    object.setWorldPosition(object.worldPosition() + withinView(now) - now);
}

// Of the open targets under its end, the finger or its picture, the nearest. Where it moves as the finger does, only the end counts.
Ref<Object> Tool::liesOn() const {
    Collider::Shape parts[3]{object.get<Collider>().shape()};
    if (grip != AsTheFinger) {
        auto& [end, tip, all] = parts;
        tip.points[0] = finger * canvasUnit, tip.count = 1, tip.radius = about * canvasUnit;
        Vec2 round{tip.radius, tip.radius};
        tip.bounds = {tip.points[0] - round, tip.points[0] + round};
        const Image& picture = held->get<Image>();
        for (Vec2 corner : {Vec2{0, 0}, {1, 0}, {1, 1}, {0, 1}})
            all.bounds.include(all.points[all.count++] = held->world() * (picture.low() + corner * picture.size));
    }
    const Step::Target* found = step->nearest([&](const Step::Target& target) {
        Vec2 at = target.object->worldPosition();
        Collider::Shape place = target.object->get<Collider>().shape();
        return withinView(at) == at && std::ranges::any_of(parts, [&](auto& part) { return part.count > 0 && overlap(place, part); });
    });
    return found ? found->object : nullptr;
}

void Tool::catchTarget() {
    double now = game().now(Clock::Game);
    if (distance(finger, calmAt) > about) calmAt = finger, calmSince = now;
    bool rests = now - calmSince > 0.2 && distance(finger, takenAt) > far;
    if (rests && !alone && !caught && grip != AsTheFinger && step && !step->works()) caught = liesOn(), caughtAt = finger;
}

void Tool::dragEnded() {
    if (!inHand() || pointer().holdsOn) return;
    bool busy = step && step->works(), near = distance(finger, workedAt) < far; // to where it was taken, or has worked last
    bool putAside = near ? !worked : worked && !liesOn();
    if (!step || (!busy && putAside)) return drop();
    worked = worked && (near || busy);
    start<&Tool::goOnAlone>();
}

// Without the finger it does what it lies on, and then what its stroke has passed. Where there is nothing it is refused, unless a
// target is only coming.
Routine Tool::goOnAlone() {
    pointer().holdsOn = alone = true, caught = nullptr;
    Vec2 lies = finger, place;
    double now = game().now(Clock::Game), end = now + 3, patience = 0;
    while (step && inHand()) {
        now = game().now(Clock::Game);
        if (caught && step->gesture == Hint::Wipe) finger = caughtAt + Vec2{70, 30} * std::sin(float(now) * 16);
        if (!caught && !step->works()) {
            finger = caughtAt = lies;
            if (!worked) caught = liesOn();
            if (!caught) caught = step->goesTo();
            const Step::Target* next = step->nearest();
            bool moves = distance(next ? next->object->worldPosition() / canvasUnit : Vec2{}, place) > 0.8f;
            if (next) place = next->object->worldPosition() / canvasUnit;
            if (moves && now < end) patience = now + 0.05;
            if (!caught && (worked || now > patience)) break;
        }
        co_await nextStep();
    }
    drop(!worked);
}

// What it has taken up stays in it without a press.
void Tool::holdOn(bool on) {
    if (!inHand()) return;
    if (on) takenAt = finger;    // and is carried further, too
    else hangs = end() - finger; // it comes to the finger from where it rested
    if (!step || !step->goesOnAlone()) obey();
    pointer().holdsOn = on || alone;
    if (!pointer().holdsOn && !pointer().down) drop();
}

void Tool::obey() {
    stop<&Tool::goOnAlone>();
    alone = false;
}

void Tool::letGo() {
    if (inHand()) pointer().letGo();
    alone = false;
    object.get<Collider>().disable();
}

void Tool::drop(bool refused) {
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
    if (livesIn == tray->object) tray->start<&Tray::slide>(true);
    start<&Tool::comeToRest>();
    if (step) step->putAside(), step->pointTheWay();
}

void Tool::fly() {
    object.moveTo(*livesIn);
    object.move(home).in(homeTime).ease(homeEase);
    object.turn(homeTurned).in(homeTime);
    object.grow(homeSize).in(homeTime);
}

Routine Tool::comeToRest() {
    fly();
    co_await seconds(homeTime);
    show(false);
    if (step) pulse(true);
}

Routine Tool::goHome() {
    letGo();
    pop();
    held->get<Image>().picture = look.held;
    fly();
    co_await seconds(homeTime);
    show(false);
}

// ---- On the patient

Routine Tool::squeeze(float time) {
    Image& image = held->get<Image>();
    Picture released = image.picture;
    if (std::string pressed = released.name() + "-pressed"; pictureExists(pressed)) image.picture = pressed;
    co_await seconds(time);
    image.picture = released;
}

void Tool::split(Ref<Object>& left, Ref<Object>& right, float apart) {
    left = held->image("Left", look.held.name() + "-left").turned(apart);
    right = held->image("Right", look.held.name() + "-right").turned(-apart);
    letThrough(*held);
}

float Tool::turnedInHand() const { return step ? step->turnedInHand() : 0; }

Vec2 Tool::tip() const { return look.held.has("tip") ? look.held.point("tip") : Vec2{}; }

void Tool::settle(Vec2 at, float turned, float size, float time) {
    bool arrives = inHand();
    letGo();
    object.moveTo(*tray->layer);
    face(facing(at, turned));
    if (arrives) pop();
    Vec2 end = Transform::of({}, turned, {size, size}) * object.get<Collider>().offset;
    object.move(object.parent->world().inverse() * (at * canvasUnit) - end).in(time).ease(Ease::OutQuad);
    object.turn(turned).in(time).ease(Ease::OutQuad);
    object.grow(size).in(time).ease(Ease::OutQuad);
    showAtWork(true);
}

// It swells for a moment, when it arrives and when it is done.
void Tool::pop() {
    if (game().tweens.running(*held, Tween::Scale)) return;
    Vec2 usual = held->scale;
    held->grow(usual * 1.2f).in(0.15f);
    held->grow(usual).after(0.15f).in(0.15f);
}

void Tool::showAtWork(bool on) {
    if (look.worksWith) held->get<Image>().picture = on ? look.worksWith : look.held;
}

void Tool::stay(Object& parent) {
    object.moveTo(parent);
    livesIn = parent, rest = held;
    home = object.position, homeSize = object.scale.x, homeTurned = object.rotation;
}

void Tool::count(Collider& other, void (Step::*what)(size_t), bool there) {
    if (!step || !inHand()) return;
    Vec2 place = other.object.worldPosition();
    int target = step->wants(other.object);
    if (target < 0 || withinView(place) != place) return;
    if (there) worked = true, workedAt = finger;
    ((*step).*what)(size_t(target));
}
void Tool::touched(Collider& other) { count(other, &Step::arrives); }
void Tool::touching(Collider& other) { count(other, &Step::stays); }
void Tool::parted(Collider& other) { count(other, &Step::left, false); }

// ---- The tray

Vec2 Tray::nextPlace() {
    float gap = std::min(200.0f, room / float(places));
    return {(float(taken++ % places) - float(places - 1) / 2) * gap, 0};
}

Routine Tray::slide(bool inside) {
    if (std::exchange(isIn, inside) == inside) { // perhaps it is still on its way
        while (game().tweens.running(object, Tween::Move)) co_await nextStep();
        co_return;
    }
    object.move(inside ? in : out).in(slides).ease(inside ? Ease::OutBack : Ease::InBack);
    co_await seconds(slides);
}

// What offers its tools one by one leaves when nothing lies on it.
void Tray::everyFrame() {
    double now = game().now(Clock::Game);
    if (!oneByOne || !isIn || std::ranges::any_of(object.children, [](auto& one) { return one->shown(); })) emptySince = now;
    else if (now - emptySince > 0.4) start<&Tray::slide>(false);
}

Routine Tray::offer(Ref<Tool> tool) {
    Ref<Tool> before = std::exchange(offered, tool);
    if (pause > 0 && before && before != tool) co_await seconds(pause);
    if (beside > 0 && tool->home.x != beside) tool->home.x = tool->object.position.x = beside;
    tool->object.show();
    if (tool->object.isUnder(object)) co_await slide(true);
    auto outside = [&] { return withinView(tool->object.worldPosition()) != tool->object.worldPosition(); };
    while (outside()) co_await nextStep(); // it lies on something that is only coming
}

Routine Tray::clear(Ref<Tool> tool) {
    if (!oneByOne) co_return;
    if (tool->keepsPlace) {
        beside = 85;
        tool->home.x = -beside;
        tool->object.moveX(-beside).in(0.3f);
        co_return;
    }
    co_await slide(false);
    if (tool->object.isUnder(object)) tool->object.hide();
}

Tray& addTray(Object& scene, int places, TrayWidth width) {
    bool small = places <= 2 || width == TrayWidth::Small;
    Object& plate = scene.image("Tray", small ? "kit/tray-small" : "kit/tray").at(0, -860);
    plate.get<Image>().takesHits = false;
    return plate.add<Tray>([&](Tray& tray) {
        tray.in = {0, -600}, tray.out = {0, -860};
        tray.places = places, tray.oneByOne = places == 1;
        if (small) tray.room = 400;
        tray.layer = scene.child("InHand");
    });
}

Tray& addShelf(Object& parent, const Picture& board, Vec2 at, int places) {
    Object& shelf = parent.image("Shelf", board).at(at);
    shelf.get<Image>().takesHits = false;
    return shelf.add<Tray>([&](Tray& tray) {
        tray.in = tray.out = at, tray.slides = 0;
        tray.places = places;
        tray.layer = parent.child("InHand");
    });
}

Tool& addTool(Tray& tray, const std::string& name, const ToolLook& given) {
    ToolLook look = given;
    if (std::string own = look.held.name() + "-tray"; !look.inTray && pictureExists(own)) look.inTray = own;
    if (std::string closed = look.held.name() + "-closed"; !look.worksWith && pictureExists(closed)) look.worksWith = closed;
    Object& object = tray.object.child(name).at(tray.nextPlace());
    Object& held = object.image("InHand", look.held);
    Object& rest = look.inTray ? object.image("InTray", look.inTray) : held;
    held.get<Image>().takesHits = rest.get<Image>().takesHits = false;
    Tool& tool = object.add<Tool>([&](Tool& made) {
        made.look = look, made.rest = rest, made.held = held, made.tray = tray, made.grip = tray.grip;
        made.livesIn = tray.object, made.home = object.position;
    });
    if (look.inTray) {
        rest.scaled(look.sizeInTray > 0 ? look.sizeInTray : 1).turned(look.turned);
        held.hide();
    } else {
        tool.homeSize = look.sizeInTray > 0 ? look.sizeInTray : 0.6f, tool.homeTurned = look.turned;
        object.scaled(tool.homeSize).turned(tool.homeTurned);
    }
    if (look.remains) {
        tool.remains = tray.object.image("Remains", look.remains).at(object.position).hidden();
        tool.remains->get<Image>().takesHits = false;
        if (look.sizeInTray > 0) tool.remains->scaled(look.sizeInTray);
    }
    addPulse(object).enabled = false;
    object.circle(look.reach, tool.tip()).get<Collider>().enabled = false;
    if (tray.oneByOne) object.hide();
    return tool;
}
