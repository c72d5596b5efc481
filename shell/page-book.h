// A book whose leaves turn over a spine on the left, by arrows or by a swipe. A leaf has two pages.
#pragma once
#include "engine/game.h"

class PageBook : public Behaviour {
public:
    std::vector<Ref<Object>> leaves; // the first lies on top
    Event turned;

    int currentPage() const { return 2 * leaf; }
    void open(int leaf); // at once
    void next() { turn(1); }
    void back() { turn(-1); }

    void firstFrame() override { open(leaf); }
    void dragStarted() override { swiped = false; }
    void dragged() override;

private:
    void turn(int by);
    Routine over(int from, int to);

    int leaf = 0;
    bool turning = false, swiped = false;
};
