// A book whose leaves turn over a spine on the left, by arrows or by a swipe. A leaf has two pages.
#pragma once
#include "engine/game.h"

class PageBook : public Behaviour {
public:
    std::vector<Ref<Object>> leaves; // the first lies on top
    int leaf = 0;                    // the one that is seen
    Event turned;

    void open(int next); // at once
    void next() { turn(1); }
    void back() { turn(-1); }

    void firstFrame() override { open(leaf); }

private:
    void turn(int by);
    Routine over(int from, int to);

    bool turning = false;
    int afterwards = 0; // where to, if it was asked while a leaf turned
};
