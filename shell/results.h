// What is shown of a result: coins that are counted, marks, and the nurse who cheers.
#pragma once
#include "engine/particles.h"
#include "engine/tween-components.h"
#include "engine/widgets.h"

// A number that counts up or down.
class Counter : public Behaviour {
public:
    float duration = 1, each = 0; // in seconds: for all, or for one
    const char* words = "%02.0f";

    void begin(int at);
    void countOnTo(int next); // from where it was going

private:
    Routine count(int from, int to);
    void show(float value);
    int goal = 0;
};

// How well it was done, from 1 to 7: a bar that fills step by step. Also the lowest mark is a fifth of it.
class MarkBar : public Behaviour {
public:
    Ref<Image> filling;
    void give(int mark);
    void clear();

private:
    Routine fill(int mark);
};
MarkBar& addMarkBar(Object& parent, const std::string& name, const std::string& words, const Picture& sign);

// Over and on the panel of a won level.
Object& addCheeringNurse(Object& parent);
Object& addWellDone(Object& panel);
