/*
 * Rocks a patient's head about an empty pivot at the neck: a routine turns only the pivot, and
 * each late frame hands its angle on to the layers, so holding still needs no more than turning
 * the pivot back.
 */
#include "swaying-head.h"

namespace Dentist {
void SwayingHead::created() { neck = object.child("Neck").at(object.get<Patient>().point("mouth") + Vec2{0, -95}); }

// All layers but the body turn around the neck.
void SwayingHead::lateFrame() {
    Vec2 middle = neck->position;
    Transform turned = Transform::of({}, neck->rotation, {1, 1});
    for (auto& layer : object.children) {
        if (layer->name == "body" || layer.get() == neck.get()) continue;
        layer->rotation = neck->rotation;
        // Keeps the pivot where it is: a layer's point p lands at turned * p + position, which for
        // p = middle gives middle again.
        layer->position = middle - turned * middle;
    }
}

void SwayingHead::sway() {
    // Ends a sway already under way, or two routines would pull at one pivot.
    stop<&SwayingHead::swaying>();
    start<&SwayingHead::swaying>();
}

void SwayingHead::holdStill() {
    stop<&SwayingHead::swaying>();
    neck->turn(0).in(0.5f).ease(Ease::Linear);
}

Routine SwayingHead::swaying() {
    while (true) {
        neck->turn(10).in(1).ease(Ease::InOutSine);
        co_await seconds(1);
        neck->turn(-10).in(2).ease(Ease::InOutSine);
        co_await seconds(2);
        neck->turn(0).in(1).ease(Ease::InOutSine);
        // Rests for 1, 2 or 3 seconds, as the upper bound is left out.
        co_await seconds(float(randomInt(1, 4)));
    }
}
} // namespace Dentist
