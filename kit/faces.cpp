/*
 * Shows closed lids at intervals and lets an eyeball follow the finger within its limits. The lid
 * routines run until they are stopped, so StartBlink() ends an old one before it begins another.
 */
#include "faces.h"

void EyesAnimation::StartBlink() {
    StopBlink();
    start<&EyesAnimation::blink>();
}

Routine EyesAnimation::blink() {
    co_await seconds(startDelay);
    for (;;) {
        co_await seconds(blinkDelay);
        eyeShades->enable();
        co_await seconds(0.5f);
        eyeShades->disable();
        if (!randomBlinkDelay.empty())
            blinkDelay = randomBlinkDelay[size_t(randomInt(0, int(randomBlinkDelay.size())))];
    }
}

void MoveEyeBallToCursor::everyFrame() {
    Vec2 here = object.worldPosition(), there = pointer().worldPosition() - Vec2{0, Gap_};
    object.setWorldPosition(mix(here, there, std::min(1.0f, 2 * game().delta(Clock::Game))));
    object.position = {std::clamp(object.position.x, minX, maxX), std::clamp(object.position.y, minY, maxY)};
}

Routine EyeBlinkCanvas::blink() {
    while (true) {
        object.alpha = 1;
        co_await seconds(0.1f);
        object.alpha = 0;
        // Adds 1 or 2, as the upper bound is exclusive: the eyes are open for 1.1 or 2.1 s.
        co_await seconds(0.1f + float(randomInt(1, 3)));
    }
}
