// Hints that show where a tool goes.
#pragma once
#include "engine/game.h"
#include "engine/tween-components.h"

namespace Injection_Module {
// A hand that pulses, glides to the target, and begins again, as long as it is shown.
class HintPlayer : public Behaviour {
public:
    Ref<Object> GreenHint; // pulses with it
    Vec2 ScalePunchValue_{0.2f, 0.2f};
    float punchtime_ = 1;
    Vec2 from, to; // the glide

    void activated() override { start<&HintPlayer::PlayHint_>(); }
    void deactivated() override { stop<&HintPlayer::PlayHint_>(); }
    Routine PlayHint_();
};

// On a target: the hint that belongs to it.
class HintObjectReference : public Behaviour {
public:
    Ref<Object> hintObject;
};
void showHintOf(const Ref<Object>& target, bool on);

// Lifts all pictures under an object above others.
class ChangeLayeringOrder : public Behaviour {
public:
    Ref<Object> parent;
    int ordersToAdd = 0;
    void ChangeLayerOrder();
};

// Places a hand that leads from a tool's place to its target. Hidden.
Object& addHandHint(Object& parent, const std::string& name, Vec2 from, Vec2 to);
} // namespace Injection_Module
