// What is looked through: a hole that follows the finger or a stick.
#pragma once
#include "engine/game.h"
#include "engine/widgets.h"

namespace Injection {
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
    void deactivated() override { held = false; } // it goes away under the finger when something is found
};

// Follows the finger while it may, unless that has gone down on the stick or on a button. Taken by its handle it is held there.
class Lens : public Behaviour {
public:
    bool canMove = false;
    Ref<Joystick> stick;

    void everyFrame() override {
        if (pointer().wentDown) {
            Object* hit = pointer().hitAt(pointer().position).object.get();
            onButton = hit && hit->lookUpwards<Button>();
            Vec2 finger = pointer().worldPosition();
            grip = covers(object["Rim"].get<Image>(), finger) ? object.worldPosition() - finger : Vec2{};
        }
        if (!canMove || !pointer().down || onButton || (stick && stick->held)) return;
        object.setWorldPosition(pointer().worldPosition() + grip);
        if (stick) object.position = withinReach(object.position);
    }
    // As far as the stick moves it: never under the buttons, where a press on it would lead home.
    static Vec2 withinReach(Vec2 place) { return {std::clamp(place.x, -230.0f, 230.0f), std::clamp(place.y, -393.0f, 323.0f)}; }

private:
    bool onButton = false;
    Vec2 grip; // from the finger to its middle
};
} // namespace Injection
