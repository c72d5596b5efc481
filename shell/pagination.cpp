/*
 * Turns sideways travel of a finger, or an arrow key, into one step of a panel between two resting
 * places. The frame update feeds the touch to checkSwipe, which starts move; move holds off
 * further swipes until its tween has had its time.
 */
#include "pagination.h"

void Pagination::everyFrame() {
    Pointer& finger = pointer();
    if (finger.wentDown) fingerUp = fingerDown = finger.position;
    bool moves = finger.down && finger.moved != Vec2{} && !detectSwipeOnlyAfterRelease;
    if (moves || finger.wentUp) {
        fingerDown = finger.position;
        checkSwipe();
    }
    if (finger.keyDown(Key::Left)) OnSwipeLeft();
    else if (finger.keyDown(Key::Right)) OnSwipeRight();
}

void Pagination::checkSwipe() {
    // With the threshold of 10, a travel of 12 across and 5 down counts, but 12 across and 15 down
    // does not.
    if (!canSwipe_ || horizontalValMove() <= SWIPE_THRESHOLD || horizontalValMove() <= verticalMove()) return;
    fingerDown.x > fingerUp.x ? OnSwipeRight() : OnSwipeLeft();
    // The end of this swipe is the start of the next, so the same travel isn't counted twice.
    fingerUp = fingerDown;
}

Routine Pagination::move(int way) {
    canSwipe_ = false;
    Playtween_->tweenValue.x = float(way) * swipeValue_;
    float x = RectTransform->worldPosition().x;
    // The margin of 0.01 allows for rounding: at x 0 a step of -4.2 may run, at -4.2 only the one
    // back.
    if (way < 0 ? x > -0.01f : x < -4.19f) {
        Playtween_->PlayTween();
        log((way < 0 ? "Swipe left : " : "Swipe Right : ") + std::to_string(Playtween_->tweenValue.x));
    }
    co_await seconds(Playtween_->duration);
    canSwipe_ = true;
}
