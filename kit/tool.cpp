/*
 * Tools move between their place in the tray, the hand and a point on the patient, while the tray
 * offers them and slides in and out. pickUp(), settle(), goHome() and stay() first call halt(),
 * which makes the hand let go, switches the collider off and counts `ways` up, so that an earlier
 * flight home knows it is outdated. In use a tool hangs in the tray's layer; at rest it hangs in
 * `livesIn`, with the place, size and turn kept in its home fields. A tray has to exist before
 * addTool() can put anything on it.
 */
#include "hand.h"
#include "kit.h"
#include "sounds.h"

bool Tool::isWanted() const {
    auto isTapped = [this](const Hand::Press* wish) { return wish->tool.get() == this; };
    return hand().wishFor(this) || std::ranges::any_of(hand().pressing, isTapped);
}

void Tool::answers(bool on) {
    for (auto& look : {rest, held}) look->get<Image>().takesHits = on;
}

bool Tool::isShut() const { return object.parent == &tray->object && !rest->get<Image>().takesHits; }

void Tool::everyFrame() {
    auto& pulse = object.get<ScaleTween>();
    bool waits = !calm && !grey && !inHand() && !fliesHome && isWanted();
    // Only a change is acted on. Restarting the pulse in each frame would hold it at its first
    // moment.
    if (waits == pulse.enabled) return;
    if (!waits) return pulse.disable(), void(object.scale = pulse.from);
    // At home the size comes from homeSize, because the scale itself may still be growing. A tool
    // with homeSize 0.6 swells to 0.648 and gets exactly 0.6 back when the pulse stops.
    pulse.from = isHome() ? Vec2{1, 1} * homeSize : object.scale, pulse.to = pulse.from * 1.08f;
    pulse.restart();
}

void Tool::greyOut(bool on) {
    grey = on;
    for (Behaviour* one : behavioursBelow(object))
        if (auto* image = dynamic_cast<Image*>(one)) image->grey = on, image->colour = on ? rgb(0xb4bac4, 0.6f) : white;
}

void Tool::show(bool inHand) {
    if (!inHand) face(1);
    rest->show(!inHand);
    // This has to come after the line for `rest`: when both are the same object, the hiding there
    // is undone here.
    held->show(inHand || rest == held);
    if (remains) remains->show(inHand);
    if (ray) ray->show(inHand);
}

void Tool::pickUp() {
    halt();
    object.get<Collider>().enable();
    object.moveTo(*tray->layer);
    object.grow(1).in(0.15f);
    object.turn(turns).in(0.15f);
    show(true);
}

void Tool::halt() {
    if (inHand()) hand().letGo();
    object.get<Collider>().disable();
    fliesHome = false, ways++;
}

Routine Tool::goHome() {
    halt();
    // Taken after halt() has counted up. If anything calls halt() during the flight, the numbers
    // differ at the end, and the resting look isn't forced on a tool that is in use again.
    const int way = ways;
    fliesHome = true;
    if (livesIn == tray->object) tray->start<&Tray::slide>(true);
    held->get<Image>().picture = look.held;
    if (ray) ray->hide();
    object.moveTo(*livesIn);
    object.moveX(home.x).in(homeTime).ease(Ease::OutBack);
    object.moveY(home.y).in(homeTime).ease(Ease::OutQuart); // it would swing out below the screen's edge
    object.turn(homeTurned).in(homeTime);
    object.grow(homeSize).in(homeTime);
    co_await seconds(homeTime);
    if (way != ways) co_return; // somebody has moved it elsewhere
    fliesHome = false;
    show(false);
}

// Mirrors the tool only if its working end lies well off its middle and it is hardly turned. With
// a picture 200 wide and the tip at x = -100, the far side reaches 200 to the right of `end`;
// beyond the edge it turns round. Once mirrored it is measured against an edge 40 further in, so
// that it doesn't flicker between both sides at the limit.
float Tool::facing(Vec2 end, float turned) const {
    float wide = held->get<Image>().size.x, at = tip().x, way = at < 0 ? 1 : -1; // to the rest of it
    if (std::abs(at) < 0.3f * wide || std::abs(turned) > 1) return 1;
    float edge = canvasWidth / 2 + (side < 0 ? -30.0f : 10.0f);
    return end.x * way > 0 && end.x * way + wide / 2 + std::abs(at) > edge ? -1 : 1;
}

void Tool::face(float towards) {
    if (side == towards) return;
    side = towards;
    held->scale.x = side;
    // The collider marks the working end, so it has to change sides with the picture; end() and
    // settle() read it.
    object.get<Collider>().offset.x = tip().x * side;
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
}

Vec2 Tool::tip() const { return look.held.has("tip") ? look.held.point("tip") : Vec2{}; }

void Tool::settle(Vec2 at, float turned, float size, float time) {
    // Asked before halt(), after which the hand no longer carries it.
    bool arrives = inHand();
    halt();
    object.moveTo(*tray->layer);
    face(facing(at, turned));
    if (arrives) pop();
    // Where the tip will lie from the object's middle once turned and sized. It is read after
    // face(), which may mirror the offset. With the tip at (-100, 0), no turn and size 1, the
    // middle goes 100 to the right of the target.
    Vec2 end = Transform::of({}, turned, {size, size}) * object.get<Collider>().offset;
    object.move(object.parent->world().inverse() * (at * canvasUnit) - end).in(time).ease(Ease::OutQuad);
    object.turn(turned).in(time).ease(Ease::OutQuad);
    object.grow(size).in(time).ease(Ease::OutQuad);
    showAtWork(true);
}

// It swells for a moment, when it arrives and when it is done.
void Tool::pop() {
    // A second swelling on top of the first would take a half swollen scale for the usual one and
    // leave the tool too big.
    if (game().tweens.running(*held, Tween::Scale)) return;
    Vec2 usual = held->scale;
    held->grow(usual * 1.2f).in(0.15f);
    held->grow(usual).after(0.15f).in(0.15f);
}

void Tool::showAtWork(bool on) {
    if (look.worksWith) held->get<Image>().picture = on ? look.worksWith : look.held;
}

void Tool::stay(Object& parent) {
    halt();
    object.moveTo(parent);
    // With `rest` the same as `held`, show() no longer swaps pictures when it comes back here.
    livesIn = parent, rest = held;
    home = object.position, homeSize = object.scale.x, homeTurned = object.rotation;
}

// ---- The tray

Vec2 Tray::nextPlace() {
    // Four places in a room of 660 are 165 apart, at -247.5, -82.5, 82.5 and 247.5; three keep the
    // full 200. The count wraps round, so a tray with one place puts each tool in the middle.
    float gap = std::min(200.0f, room / float(places));
    return {(float(taken++ % places) - float(places - 1) / 2) * gap, 0};
}

Routine Tray::slide(bool inside) {
    // `isIn` tells where the tray is bound for, not where it is. Whoever asks for the same
    // direction again starts no second move and only waits for the first.
    if (std::exchange(isIn, inside) == inside) { // perhaps it is still on its way
        while (game().tweens.running(object, Tween::Move)) co_await nextStep();
        co_return;
    }
    object.move(inside ? in : out).in(slides).ease(inside ? Ease::OutBack : Ease::InBack);
    co_await seconds(slides);
}

bool Tray::isEmpty() const {
    return std::ranges::none_of(object.children, [](auto& one) { return one->shown(); });
}

// What offers its tools one by one leaves when nothing lies on it.
void Tray::everyFrame() {
    double now = game().now(Clock::Game);
    // The clock starts over as long as something lies here or the tray is out, so it leaves only
    // after 0.4 seconds of being empty without a break.
    if (!oneByOne || !isIn || !isEmpty()) emptySince = now;
    else if (now - emptySince > 0.4) start<&Tray::slide>(false);
}

Routine Tray::offer(Ref<Tool> tool) {
    Ref<Tool> before = std::exchange(offered, tool);
    // The pause separates two different tools; the first one and a repeated one come without it.
    if (pause > 0 && before && before != tool) co_await seconds(pause);
    tool->object.show();
    bool isUsed = before == tool && isIn; // he needs not wait until it is home again
    if (tool->object.isUnder(object) && !isUsed) co_await slide(true);
    auto outside = [&] { return withinView(tool->object.worldPosition()) != tool->object.worldPosition(); };
    while (outside()) co_await nextStep(); // it lies on something that is only coming
}

Routine Tray::clear(Ref<Tool> tool) {
    if (!oneByOne) co_return;
    co_await slide(false);
    // Hidden only after the tray has left, and only if it still lies there: it may have been moved
    // elsewhere meanwhile.
    if (tool->object.isUnder(object)) tool->object.hide();
}

Tray& addTray(Object& scene, int places, TrayWidth width) {
    bool small = places <= 2 || width == TrayWidth::Small;
    Object& plate = scene.image("Tray", small ? "kit/tray-small" : "kit/tray").at(0, -860);
    return plate.add<Tray>([&](Tray& tray) {
        tray.in = {0, -600}, tray.out = {0, -860};
        tray.places = places, tray.oneByOne = places == 1;
        if (small) tray.room = 400;
        tray.layer = scene.child("InHand");
    });
}

Tray& addShelf(Object& parent, const Picture& board, Vec2 at, int places) {
    Object& shelf = parent.image("Shelf", board).at(at);
    return shelf.add<Tray>([&](Tray& tray) {
        // Both ends are the same and the way takes no time, so the calls that slide a tray work on
        // a shelf without moving it.
        tray.in = tray.out = at, tray.slides = 0;
        tray.places = places;
        tray.layer = parent.child("InHand");
    });
}

Tool& addTool(Tray& tray, const std::string& name, const ToolLook& given) {
    ToolLook look = given;
    // A picture given in the look goes before one found by its name. Of the two endings below, the
    // first that exists wins.
    if (std::string own = look.held.name() + "-tray"; !look.inTray && pictureExists(own)) look.inTray = own;
    for (const char* how : {"-closed", "-firing"})
        if (std::string own = look.held.name() + how; !look.worksWith && pictureExists(own)) look.worksWith = own;
    Object& object = tray.object.child(name).at(tray.nextPlace());
    Object& held = object.image("InHand", look.held);
    Object& rest = look.inTray ? object.image("InTray", look.inTray) : held;
    Tool& tool = object.add<Tool>([&](Tool& made) {
        made.look = look, made.rest = rest, made.held = held, made.tray = tray, made.grip = tray.grip;
        made.livesIn = tray.object, made.home = object.position;
    });
    if (look.inTray) {
        rest.scaled(look.sizeInTray > 0 ? look.sizeInTray : 1).turned(look.turned);
        held.hide();
    } else {
        // Without a picture of its own for the tray, the whole object is made smaller, and
        // homeSize has to remember that for the way back. With one, only that picture is scaled
        // and homeSize stays 1.
        tool.homeSize = look.sizeInTray > 0 ? look.sizeInTray : 0.6f, tool.homeTurned = look.turned;
        object.scaled(tool.homeSize).turned(tool.homeTurned);
    }
    if (std::string ray = look.held.name() + "-ray"; pictureExists(ray)) tool.ray = held.image("Ray", ray).hidden();
    if (look.remains) {
        tool.remains = tray.object.image("Remains", look.remains).at(object.position).hidden();
        if (look.sizeInTray > 0) tool.remains->scaled(look.sizeInTray);
    }
    addPulse(object).enabled = false;
    // Off until pickUp(), so that a tool in the tray touches no target.
    object.circle(look.reach, tool.tip()).get<Collider>().enabled = false;
    tray.tools.push_back(tool);
    if (tray.places > 1 && tray.taken > tray.places)
        logError("The tool '" + name + "' lies on another: its tray has only " + std::to_string(tray.places) + " places");
    if (tray.oneByOne) object.hide(), tool.plate = tray.object.look<Image>();
    return tool;
}
