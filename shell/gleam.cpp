/*
 * Sends a light across a button or bar, seen only through a window of the given shape. A pass
 * takes one second of game time, and after the first wait the pauses last 8 s.
 */
#include "gleam.h"

Routine Gleam::pass() {
    for (float wait = firstAfter;; wait = 8) {
        co_await seconds(wait);
        for (float way = 0; way <= 1; way += game().delta(Clock::Game)) {
            light->object.position.x = std::lerp(-reach, reach, way);
            // Brightest in the middle and dark at both ends: 0.75 at a quarter of the way, 1 at
            // half.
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
    return place.add<Gleam>([&](Gleam& gleam) {
        // Half the light's width is added so that it starts and ends wholly outside the window.
        gleam.light = light, gleam.reach = reach + light.size.x / 2;
        light.object.at(-gleam.reach, 0);
    });
}

Gleam& addGleam(Object& parent, Vec2 size) {
    return addGleam(
        parent, [=](Collider& window) { window.size = size; }, size.x / 2);
}

Gleam& addRoundGleam(Object& parent, float radius) {
    return addGleam(
        parent, [=](Collider& window) { window.radius = radius; }, radius);
}
