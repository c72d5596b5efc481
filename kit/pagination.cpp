#include "pagination.h"

bool Pagination::isMeant() const {
    Object* hit = pointer().hitAt(pointer().position).object.get();
    return !hit || ((hit->isUnder(object) || object.isUnder(*hit)) && !listener(hit, Behaviour::Drag));
}

void Pagination::everyFrame() {
    Pointer& finger = pointer();
    if (finger.wentDown) meant = isMeant();
    Vec2 way = finger.position - finger.pressedAt;
    if (finger.down && meant && ready && std::abs(way.x) > std::max(40.0f, std::abs(way.y))) {
        meant = false; // one page for a swipe
        finger.swiped();
        turn(way.x > 0 ? right : left);
    }
    if (finger.keyDown(Key::Left)) turn(left);
    else if (finger.keyDown(Key::Right)) turn(right);
}

void Pagination::turn(const Action& page) {
    ready = false; // until the page lies
    page();
    later<&Pagination::rested>(0.4f);
}
