#include "pagination.h"

bool Pagination::isMeant() const {
    Object* hit = pointer().hitAt(pointer().position).object.get();
    return !hit || ((hit->isUnder(object) || object.isUnder(*hit)) && !listener(hit, Behaviour::Drag));
}

void Pagination::everyFrame() {
    Pointer& finger = pointer();
    if (finger.wentDown) fingerUp = finger.position, meant = isMeant();
    if (finger.down && finger.moved != Vec2{} && meant) {
        fingerDown = finger.position;
        checkSwipe();
    }
    if (finger.keyDown(Key::Left)) OnSwipeLeft();
    else if (finger.keyDown(Key::Right)) OnSwipeRight();
}

void Pagination::checkSwipe() {
    Vec2 way = fingerDown - fingerUp;
    if (!canSwipe_ || std::abs(way.x) <= SWIPE_THRESHOLD || std::abs(way.x) <= std::abs(way.y)) return;
    way.x > 0 ? OnSwipeRight() : OnSwipeLeft();
    meant = false; // one page for a swipe
}

void Pagination::turn(const Action& page) {
    canSwipe_ = false; // until the page lies
    page();
    later<&Pagination::CanTap>(moveTime);
}
