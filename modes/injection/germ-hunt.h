// What is looked through: a hole that follows the finger or a stick.
#pragma once
#include "engine/game.h"

namespace Injection_Module {
// A stick on the screen; the arrow keys work too.
class Joystick : public Behaviour {
public:
    Ref<Object> knob;
    float reach = 70;
    Vec2 axes; // -1 to 1 each
    bool held = false;

    void everyFrame() override;
    void pressed() override { held = true; }
    void released() override { held = false; }
};
} // namespace Injection_Module

// Follows the finger while it may, unless that is on the stick.
class MoveTheHole : public Behaviour {
public:
    bool canMove = false;
    Ref<Injection_Module::Joystick> stick;

    void everyFrame() override {
        if (!canMove || !pointer().down || (stick && stick->held)) return;
        object.setWorldPosition(pointer().worldPosition());
    }
};
