// A number that counts up or down.
#pragma once
#include "engine/widgets.h"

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
