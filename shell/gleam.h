#pragma once
#include "engine/widgets.h"

// A gleam that passes over a button or a bar now and then, within `size` or a circle.
class Gleam : public Behaviour {
public:
    float firstAfter = 0;
    Ref<Image> light;
    float reach = 0; // how far from the middle it is out of sight

    void activated() override { start<&Gleam::pass>(); }

private:
    Routine pass();
};
Gleam& addGleam(Object& parent, Vec2 size);
Gleam& addRoundGleam(Object& parent, float radius);
