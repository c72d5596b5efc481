// Tells a sideways swipe, or an arrow key, to whatever has pages.
#pragma once
#include "engine/game.h"

class Pagination : public Behaviour {
public:
    Action left, right;
    Vec2 fingerDown, fingerUp; // where the finger is, and where its touch began
    bool detectSwipeOnlyAfterRelease = false;
    float SWIPE_THRESHOLD = 10, moveTime = 0.4f;
    bool canSwipe_ = false;

    void firstFrame() override { later<&Pagination::CanTap>(1.5f); }
    void everyFrame() override;

    void CanTap() { canSwipe_ = true; }
    void OnSwipeLeft() { turn(left); }
    void OnSwipeRight() { turn(right); }

private:
    void checkSwipe();
    void turn(const Action& page);
};
