/*
 * Moves the content inside its frame, by the pointer's way during a drag and by the fading rest of
 * that speed afterwards. Both go through setPosition, whose clamp keeps the content within
 * reach(), the length that does not fit.
 */
#include "scroll-view.h"

float ScrollView::reach() const {
    Vec2 seen = object.get<Frame>().size;
    return std::max(0.0f, sideways ? contentSize.x - seen.x : contentSize.y - seen.y);
}

float ScrollView::position() const {
    // With 300 to reach, y = -150 gives 1, the top, and y = 150 gives 0. If everything fits, it
    // counts as the top.
    float all = reach();
    if (all == 0) return 1;
    return sideways ? 0.5f + content->position.x / all : 0.5f - content->position.y / all;
}

void ScrollView::setPosition(float part) {
    part = std::clamp(part, 0.0f, 1.0f) - 0.5f;
    if (sideways) content->position.x = part * reach();
    else content->position.y = -part * reach();
}

void ScrollView::moveBy(float way) {
    if (float all = reach(); all > 0) setPosition(position() + (sideways ? way : -way) / all);
}

void ScrollView::dragged() {
    speed = sideways ? pointer().moved.x : pointer().moved.y;
    moveBy(speed);
}

void ScrollView::everyFrame() {
    if (speed == 0) return;
    if (pointer().down) { // resting on it stops it; events come less often than steps
        if (pointer().moved == Vec2{}) speed *= 0.8f;
        return;
    }
    speed *= 0.97f;
    if (std::abs(speed) < 0.05f) speed = 0;
    moveBy(speed);
}
