/*
 * Wears marks away under a stroke: begin() gives the layers their coats, byHand() adds wear to the
 * current target and paints each untreated one, and paint() treats a target once at most 8% of its
 * mark is left.
 */
#include "brush.h"

namespace HyperFootCare {

void Brush::begin() {
    auto coat = [](Object& layer, bool whole) {
        Image& image = layer.get<Image>();
        image.coat = std::make_shared<Coat>(image, whole);
        layer.alpha = 1;
    };
    for (auto& mark : marks) coat(*mark, true);
    for (auto& target : targets)
        if (target.brings) coat(*target.brings, false);
    // The coats are ready before the base class begins, as paint() uses them unchecked.
    BeamStep::begin();
}

Routine Brush::byHand() {
    for (size_t target = size_t(at); !targets[target].treated && isHeld(); co_await nextStep()) {
        worn[target] += effort() / row.seconds;
        for (size_t i = 0; i < targets.size(); i++)
            if (!targets[i].treated) paint(i);
    }
}

void Brush::paint(size_t target) {
    constexpr float clean = 0.08f; // nobody sees the rest
    auto pass = [&](Object& layer, bool comes) {
        Coat& coat = *layer.get<Image>().coat;
        // Wear widens the stroke: with radius 30 and worn at 0.5 it paints 45 wide.
        for (Vec2 place : {tool->end(), hand().finger}) // some look only at their finger
            coat.paint(layer.world().inverse() * (place * canvasUnit), radius * (1 + worn[target]), comes);
        return coat.share();
    };
    const Ref<Object>& comes = targets[target].brings;
    if (comes) pass(*comes, true);
    if (pass(*marks[target], false) > clean) return;
    if (comes) comes->dissolve(0).after(0.7f).in(1);
    marks[target]->dissolve(0).in(0.25f);
    setTreated(target);
}

} // namespace HyperFootCare
