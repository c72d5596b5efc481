/*
 * Watches the finger and the arrow keys in each frame and turns them into calls of left or right.
 */
#include "pagination.h"

// What lies inside this object or around it doesn't cover it; a hit on something unrelated does.
bool Pagination::isOpen(Object* hit) const { return !hit || hit->isUnder(object) || object.isUnder(*hit); }

void Pagination::everyFrame() {
    Pointer& finger = pointer();
    if (finger.wentDown) {
        Object* hit = finger.hitAt(finger.position).object.get();
        meant = isOpen(hit) && !listener(hit, Behaviour::Drag);
    }
    Vec2 way = finger.position - finger.pressedAt;
    // 50 sideways and 30 down is a swipe, 50 and 60 is not.
    if (finger.down && meant && ready && std::abs(way.x) > std::max(40.0f, std::abs(way.y))) {
        meant = false; // one page for a swipe
        finger.swiped();
        turn(way.x > 0 ? right : left);
    }
    bool toLeft = finger.keyDown(Key::Left), key = toLeft || finger.keyDown(Key::Right);
    // A key has no place, so what lies at this object's own position is tested.
    if (key && isOpen(finger.hitAt(toCanvas(object, object.worldPosition())).object.get())) turn(toLeft ? left : right);
}

void Pagination::turn(const Action& page) {
    ready = false; // until the page lies
    page();
    later<&Pagination::rested>(0.4f);
}
