// Tells a sideways swipe, or an arrow key, to whatever has pages. A swipe begins on it or beside it, and not on something that
// moves with the finger itself.
#pragma once
#include "engine/game.h"

class Pagination : public Behaviour {
public:
    Action left, right; // the way of the finger

    void firstFrame() override { later<&Pagination::rested>(0.5f); }
    void everyFrame() override;

private:
    bool isOpen(Object* hit) const; // no panel lies over it
    void rested() { ready = true; }
    void turn(const Action& page);
    bool meant = false, ready = false;
};
