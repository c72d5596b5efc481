/*
 * Builds and moves scenery: an ambulance, its ride past a window, hoses, eyes and lids. The add
 * functions make the objects and hand the behaviours what they need. From then on these run alone,
 * by a step in each frame or by a routine begun on activation; that is why showing the siren is
 * enough to make its lamps blink.
 */
#include "decorations.h"
#include "engine/screen.h"
#include "engine/tween-components.h"

namespace {
// Two lamps that blink by turns.
class Lamps : public Behaviour {
public:
    Ref<Image> left, right;

    void activated() override { start<&Lamps::blink>(); }

private:
    Routine blink() {
        // A cycle has 11 steps of 0.025 s, about 0.28 s: left brightens from 0 to 1 while right
        // fades from 1 to 0, then both jump back.
        for (int tenths = 0;; tenths = (tenths + 1) % 11) {
            co_await seconds(0.025f);
            left->colour.a = float(tenths) / 10, right->colour.a = 1 - float(tenths) / 10;
        }
    }
};

// A landscape that passes by for ever, the nearer the faster, and each time behind another horizon.
class Ride : public Behaviour {
public:
    struct Layer {
        Ref<Image> image;
        float speed; // canvas units a second
    };
    std::vector<Layer> layers; // from the horizon on

    void activated() override {
        constexpr const char* horizons[] = {"hills", "town", "sea"};
        // The upper bound of randomInt() is exclusive, so this adds 1 or 2 and never lands on the
        // same horizon: from 2 it goes to 0 or 1.
        horizon = (horizon + randomInt(1, 3)) % 3;
        layers[0].image->picture = std::string("life/") + horizons[horizon];
    }
    // scroll counts picture widths, so the speed is divided by the width; fmod drops whole widths
    // and keeps the number small however long the ride lasts.
    void everyFrame() override {
        for (auto& [image, speed] : layers)
            image->scroll = std::fmod(image->scroll - speed * game().delta(Clock::Game) / image->size.x, 1.0f);
    }

private:
    int horizon = 0;
};

class Hose : public Behaviour {
public:
    Ref<Object> tool;
    Vec2 end, before;

    void lateFrame() override {
        Line& line = object.get<Line>();
        line.points.clear();
        if (!tool || !tool->inScene()) return;
        Transform there = object.world().inverse() * tool->world();
        // up and from bend the curve between the socket at 0 and the tool at to. A tool far to the
        // side lifts it: from (200, 100) gives high = 250 and up = (50, 250), while (80, 20) gives
        // 80 and leaves (0, 110).
        Vec2 to = there * end, from = there * before, up{0, 110};
        if (float high = from.y + 0.75f * std::abs(from.x); high > up.y)
            up = {0.25f * std::abs(from.x), high}; // round what lies between
        // A cubic Bézier curve in 21 points. The limit lies above 1 because the summed floats may
        // pass it slightly, which would cost the last point.
        for (float t = 0; t < 1.01f; t += 0.05f) {
            Vec2 a = up * t, b = mix(up, from, t), c = mix(from, to, t);
            line.points.push_back(mix(mix(a, b, t), mix(b, c, t), t));
        }
    }
};

// Keeps pictures of the screen, for a developer who holds the space bar.
class Screenshots : public Behaviour {
public:
    void everyFrame() override {
        if (game().developer && pointer().keyHeld(Key::Space))
            saveShot("shot_" + std::to_string(game().now(Clock::Game)) + ".png", 2);
    }
};
const KeptEntry shots([] { game().canvas(Layer::Services).child("Screenshots").add<Screenshots>(); });
} // namespace

Object& addAmbulance(Object& parent) {
    Object& car = parent.image("Ambulance", "life/ambulance");
    for (float x : {-102.0f, 112.0f}) car.image("Wheel", "life/wheel").at(x, -84);
    Object& siren = car.child("Siren").at(23, 94).hidden();
    siren.add<Lamps>([&](Lamps& lamps) {
        lamps.left = siren.image("Left", "life/siren").at(-18, 0).get<Image>();
        lamps.right = siren.image("Right", "life/siren").at(18, 0).get<Image>();
    });
    return car;
}

void addRide(Object& parent) {
    Object& land = parent.child("Ride").at(0, 150).plain(rgb(0xbfe8fb), {656, 356});
    land.add<Frame>().size = {656, 356};
    land.add<Ride>([&](Ride& ride) {
        for (auto [name, y, speed] : {std::tuple{"hills", -20.0f, 64.0f}, {"trees", -30.0f, 280.0f}, {"road", -156.0f, 800.0f}})
            ride.layers.push_back({land.image(name, std::string("life/") + name).at(0, y).scaled(0.6f).get<Image>(), speed});
    });
    Object& car = addAmbulance(land).at(0, -82).scaled(0.62f);
    car["Siren"].show();
    for (auto& part : car.children)
        if (part->name == "Wheel") part->add<Spins>().speed = -500;
    car.add<PositionTween>([&](PositionTween& shaking) {
        shaking.from = car.position, shaking.to = car.position + Vec2{0, 3};
        shaking.duration = 0.14f, shaking.style = Loop::PingPong;
    });
    parent.image("Window", "life/window").at(0, 146);
}

void addHose(Object& socket, Object& tool, Vec2 end, Vec2 before, Colour dark, Colour light) {
    for (bool shine : {false, true}) {
        Object& hose = socket.child("Hose").at(shine ? -3.0f : 0.0f, 0);
        hose.add<Line>([&](Line& line) { line.width = shine ? 7 : 20, line.colour = shine ? light : dark; });
        hose.add<Hose>([&](Hose& one) { one.tool = tool, one.end = end, one.before = before; });
    }
}

void DriftsToFinger::everyFrame() {
    Vec2 way = (pointer().worldPosition() - from) / canvasUnit;
    // Shortens the way but keeps its direction: 500 units become 200 by default. Below, the share
    // is capped at 1, so that a long frame ends at the goal and not beyond it.
    if (way.length() > maxDistance) way = way * (maxDistance / way.length());
    object.position = mix(object.position, place + way, std::min(1.0f, speed * game().delta(Clock::Game)));
}

// The step is made in the world, but the limits are in the parent's units, so the clamp comes
// last. No min may exceed its max, as std::clamp demands.
void Eyeball::everyFrame() {
    object.setWorldPosition(
        mix(object.worldPosition(), pointer().worldPosition(), std::min(1.0f, 2 * game().delta(Clock::Game))));
    object.position = {std::clamp(object.position.x, minX, maxX), std::clamp(object.position.y, minY, maxY)};
}

Routine Blinks::blink() {
    for (;;) {
        object.alpha = 0;
        co_await seconds(pauses[size_t(randomInt(0, int(pauses.size())))]);
        object.alpha = 1;
        co_await seconds(closed);
    }
}
