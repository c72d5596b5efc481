// Strings that hang between moving things, and the ways that a map of levels reveals.
#pragma once
#include "engine/tween-components.h"

// Keeps the line of its object on a row of joints, wherever they go.
class lr_LineController : public Behaviour {
public:
    std::vector<Ref<Object>> points;

    void lateFrame() override;
};

// Leads from its object to a tool, as long as that is seen.
class Hose : public Behaviour {
public:
    Ref<Object> tool;
    Vec2 end, before; // where it meets the tool, and where it comes from; in units of the tool

    void lateFrame() override;
};
void addHose(Object& socket, Object& tool, Vec2 end, Vec2 before, Colour dark, Colour light);

// A piece of the way from one level to the next. It slides into its place at 0, 0.
class line : public Behaviour {
public:
    Ref<PositionTween> tweenPosition;
    Ref<Object> Plane; // shown as soon as the piece opens

    void animateMe() {
        Plane->show();
        tweenPosition->enable();
    }
    void iamOpen() { object.position = {}; }
    void JustOpenMyplane() { Plane->show(); }
};

// The way up to the current level: what was walked lies there, and its last piece is opened before the player's eyes.
class LineME : public Behaviour {
public:
    std::vector<Ref<line>> Lines;
    int currentLevl = 0; // counted from 1

    void firstFrame() override;
};
