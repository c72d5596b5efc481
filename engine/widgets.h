// Things that are pressed and pulled.
#pragma once
#include "object.h"
#include "picture.h"

// Runs its actions when tapped. While it can't be pressed it still lets nothing through.
class Button : public Behaviour {
public:
    Event clicked;
    bool interactable = true;

    void click() { clicked(); } // as if the player had pressed it
    void pressed() override;
    void released() override;
    void tapped() override;
    void deactivated() override;

private:
    Vec2 rest{1, 1};
    bool isDown = false;
};

// A press on its object ends there, for the hand to make something of it.
class TakesPress : public Behaviour {
public:
    void pressed() override {}
    void dragStarted() override {}
};

// Pointer events of an object that a scene binds by itself.
class Touchable : public Behaviour {
public:
    Event onPress, onRelease, onTap, onDragStart, onDrag, onDragEnd;

    void pressed() override { onPress(); }
    void released() override { onRelease(); }
    void tapped() override { onTap(); }
    void dragStarted() override { onDragStart(); }
    void dragged() override { onDrag(); }
    void dragEnded() override { onDragEnd(); }
};

// A value between two ends. With `pulls` the player can move it by its knob.
class Slider : public Behaviour {
public:
    float low = 0, high = 1, value = 0;
    Event changed;
    Ref<Image> bar;   // shows it as its fill
    Ref<Object> knob; // moves along it
    bool pulls = false;

    void set(float next); // kept between the ends
    void firstFrame() override { place(); }
    void pressed() override { pull(); }
    void dragged() override { pull(); }

private:
    void pull();
    void place();
};
