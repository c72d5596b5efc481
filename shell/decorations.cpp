/*
 * Moves the ornaments of the menus and builds some of them. The timed ones run as routines that
 * change a little, wait and go on, while Spinner and JointedLine work frame by frame. Where goOn,
 * give, begin or countOnTo start a routine anew, they stop the old one first, as both would write
 * to the same thing. addGleam and addMarkBar build the objects and hand the moving part its
 * references.
 */
#include "decorations.h"
#include "kit/decorations.h"
#include "kit/kit.h"
#include "scroll-view.h"

Routine ItemSpawner::spawnAll() {
    for (;;) {
        // Not waited for, so `pause` runs from the start of one pair to the start of the next:
        // with 0.8, things fall at 0, 0.3, 0.8 and 1.1 seconds.
        start<&ItemSpawner::spawnPair>();
        co_await seconds(pause);
    }
}

Routine ItemSpawner::spawnPair() {
    auto drop = [this](int kind) {
        spawn(object, "Item", [&](Object& item) {
            item.setWorldPosition({randomFloat(-2.5f, 2.5f), object.worldPosition().y});
            items.at(size_t(kind))(item);
        });
    };
    drop(0);
    co_await seconds(0.3f);
    drop(1);
}

void JointedLine::lateFrame() {
    // The points are in the object's own space, so the joints' world positions go through the
    // inverse.
    Transform here = object.world().inverse();
    auto& points = object.get<Line>().points;
    points.clear();
    for (auto& joint : joints) points.push_back(here * joint->worldPosition());
}

void Spinner::everyFrame() {
    constexpr double between = 0.3; // two looks
    // A hundredth is lost at each frame, not each second, and at 30 or less it stops at once. A
    // flick must add more than 30 to turn a resting spinner.
    speed = speed > 30 ? speed - 0.01f * speed : 0;
    object.rotation += speed * game().delta(Clock::Game);
    double now = game().now(Clock::Game);
    Pointer& finger = pointer();
    if (finger.wentDown) fingerWas = finger.position.x, nextLook = now + between;
    if (!finger.down || now <= nextLook) return;
    nextLook += between;
    // A finger that goes from 100 to 180 between two looks adds 80, and so does one that goes
    // back, as only the distance counts.
    speed += std::abs(finger.position.x - std::exchange(fingerWas, finger.position.x));
}

void SwingingButton::goOn() {
    stop<&SwingingButton::swing>();
    start<&SwingingButton::swing>();
}

void SwingingButton::hold() {
    stop<&SwingingButton::swing>();
    object.stopTweens();
}

Routine SwingingButton::swing() {
    for (float time; (time = nextMove()) >= 0;) co_await seconds(time);
}

// Begins the next movement and tells how long it takes; less than nothing at the end.
float SwingingButton::nextMove() {
    auto grow = [&](Vec2 size) {
        object.grow(size).in(swellTime / 2).ease(Ease::OutQuad);
        return swellTime / 2;
    };
    auto turn = [&](float angle) {
        object.turn(angle).in(swingTime / 2).ease(Ease::OutQuad);
        return swingTime / 2;
    };
    switch (move++) {
    case 0: startSize = object.scale, startRotation = object.rotation; return rest;
    case 1: return grow(swollen);
    case 2: return grow(startSize);
    case 3: swings = swingsEach; return rest;
    case 4: return turn(degrees);
    case 5: return turn(-degrees);
    case 6: return turn(startRotation);
    }
    if (!loop) return -1;
    // 4 begins another swing, 1 the swelling. With swingsEach at 2 the moves run 4, 5, 6, 4, 5, 6,
    // a rest, and 1 again.
    move = --swings > 0 ? 4 : 1;
    return swings > 0 ? nextMove() : rest;
}

Routine Gleam::pass() {
    for (float wait = firstAfter;; wait = 8) {
        co_await seconds(wait);
        for (float way = 0; way <= 1; way += game().delta(Clock::Game)) {
            light->object.position.x = std::lerp(-reach, reach, way);
            // 0 at both ends, 0.75 after a quarter of the way and 1 in the middle, so the light
            // does not appear or vanish abruptly.
            light->opacity = 4 * way * (1 - way);
            co_await nextStep();
        }
        light->object.position.x = -reach;
    }
}

static Gleam& addGleam(Object& parent, const std::function<void(Collider&)>& shape, float reach) {
    Object& place = parent.child("Shine");
    Collider& window = place.add<Collider>([&](Collider& collider) { shape(collider), collider.enabled = false; });
    Image& light = place.image("Gleam", "life/shine").get<Image>();
    light.window = window;
    light.takesHits = false;
    return place.add<Gleam>([&](Gleam& gleam) {
        // With half the light's own width added it starts and ends wholly outside: a window 200
        // wide and a light 60 wide give 100 + 30 = 130.
        gleam.light = light, gleam.reach = reach + light.size.x / 2;
        light.object.at(-gleam.reach, 0);
    });
}

Gleam& addGleam(Object& parent, Vec2 size) {
    return addGleam(parent, [=](Collider& window) { window.size = size; }, size.x / 2);
}

Gleam& addRoundGleam(Object& parent, float radius) {
    return addGleam(parent, [=](Collider& window) { window.radius = radius; }, radius);
}

void MarkBar::give(int mark) {
    clear();
    start<&MarkBar::fill>(mark);
}

void MarkBar::clear() {
    stopRoutines();
    filling->fill = 0;
}

Routine MarkBar::fill(int mark) {
    for (int i = 1; i <= mark; i++) {
        // Each tween ends after 0.12 seconds, before the next begins at 0.15. Mark 3 goes through
        // 0.2, 0.29 and 0.43; mark 0 leaves the bar empty.
        Tween(filling->object, Tween::Fill, {std::max(0.2f, float(i) / 7), 0}).in(0.12f);
        co_await seconds(0.15f);
    }
}

MarkBar& addMarkBar(Object& parent, const std::string& name, const std::string& words, const Picture& sign) {
    Object& place = parent.child(name);
    addText(place, "Words", words, 38, {400, 50}).at(0, 50);
    Object& frame = place.image("Frame", "kit/bar-frame").at(14, 0).scaled(0.78f, 0.95f);
    Image& filling = frame.image("Fill", "kit/bar-fill").get<Image>();
    filling.fill = 0;
    Image& icon = place.image("Sign", sign).at(-188, 4).get<Image>();
    icon.object.scaled(74 / icon.size.x);
    return place.add<MarkBar>([&](MarkBar& made) { made.filling = filling; });
}

void FillsUp::begin() {
    stop<&FillsUp::fill>();
    start<&FillsUp::fill>();
}

Routine FillsUp::fill() {
    image->fill = 0;
    // A fixed step at each nextStep(), however much time has passed: `duration` 2 gives about two
    // hundred steps of 0.005.
    for (float count = 0, step = 1 / (duration * 100); image->fill < 1;) {
        co_await nextStep();
        image->fill = count += step;
    }
    for (auto& button : buttons) button->interactable = true;
}

void Counter::countOnTo(int next) {
    stop<&Counter::count>(); // two at once would write over each other
    start<&Counter::count>(std::exchange(goal, next), next);
}

Routine Counter::count(int from, int to) {
    auto show = [this](float value) {
        char digits[20];
        std::snprintf(digits, sizeof digits, "%02.0f", value);
        object.get<Text>().words = digits;
    };
    for (float time = 0; time < duration; time += game().delta(Clock::Game)) {
        show(std::lerp(float(from), float(to), time / duration));
        co_await nextStep();
    }
    show(float(to));
}

Routine ScrollsUp::scroll() {
    for (auto& view = object.get<ScrollView>(); view.position() < to;) {
        view.setPosition(view.position() + 0.01f);
        co_await seconds(0.01f);
    }
}

void WalkedWay::firstFrame() {
    if (level == 1) pieces.at(0).bed->show();
    // At level 4 this is 2: pieces 0 and 1 are put in place at once, and piece 2 shows its bed and
    // slides. At level 1 it is -1 and the loop does nothing.
    int last = level - 2; // it opens now
    for (int i = 0; i <= last && i < int(pieces.size()); i++) {
        auto& [path, bed] = pieces[size_t(i)];
        if (i < last) path->object.position = {};
        else bed->show(), path->enable();
    }
}

Object& addCheeringNurse(Object& parent) {
    Object& place = parent.child("Cheers").at(0, 400);
    place.image("Rays", "shell/complete/rays").at(0, -150).scaled(1.2f).add<Spins>().speed = 9;
    place.image("Nurse", "people/nurse/cheers").at(0, 78).scaled(0.6f);
    return place;
}

Object& addWellDone(Object& panel) {
    Object& ribbon = panel.image("Success", "shell/complete/success").at(0, 330);
    addText(ribbon, "Words", "Well done!", 64, {420, 100}, white).at(0, 12);
    return ribbon;
}
