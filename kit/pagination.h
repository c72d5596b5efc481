// Tells a sideways swipe, or an arrow key, to whatever has pages. A swipe begins on it or beside it, and not on something that
// moves with the finger itself.
#pragma once
#include "engine/game.h"

class Pagination : public Behaviour {
public:
    Action left, right;
    Vec2 fingerDown, fingerUp; // where the finger is, and where its touch began
    float SWIPE_THRESHOLD = 40, moveTime = 0.4f;
    bool canSwipe_ = false;

    void firstFrame() override { later<&Pagination::CanTap>(0.5f); }
    void everyFrame() override;

    void CanTap() { canSwipe_ = true; }
    void OnSwipeLeft() { turn(left); }
    void OnSwipeRight() { turn(right); }

private:
    bool isMeant() const;
    void checkSwipe();
    void turn(const Action& page);
    bool meant = false;
};
