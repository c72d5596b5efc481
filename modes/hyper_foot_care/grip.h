// What holds something while the finger works on it, wherever that presses then: tweezers, pickers, a clamp.
#pragma once
#include "kit/steps.h"

namespace HyperFootCare {

class Grip : public VisitStep {
public:
protected:
    Vec2 way; // that the finger has pulled

    virtual Routine hold(Object& thing) = 0; // until that is gone
    Routine pull(Vec2 shown, float least); // ends when the finger has come so far, a moment later: then one sees how quick it is

private:
    Routine byHand() override;
    Routine work() override { co_return; }
};

template <std::derived_from<Grip> T> StepEntry grip(const std::string& tool, const Picture& picture, Spots spots) {
    return step<T>(Visit{.tool = tool, .look = {.held = picture}, .spots = std::move(spots), .sound = "tweezer-pick"});
}

// A pimple, and where it is held.
Spot addPimple(Object& limb, Vec2 place);

} // namespace HyperFootCare
