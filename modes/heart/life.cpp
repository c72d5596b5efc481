/*
 * Holds the frames of one blink and one heartbeat, which timers start again and again.
 */
#include "life.h"

namespace Heart {
Routine EyeCloseAnim::EyesAnim() {
    Image& eyes = object.get<Image>();
    const Picture open = eyes.picture;
    if (open == eyesSprite2) co_return;
    Picture seen = open;
    // Ends with the picture found at the start, which is back 0.2 seconds after the blink began.
    for (const Picture& next : {eyesSprite1, eyesSprite2, open}) {
        if (eyes.picture != seen) co_return; // he makes another face now
        eyes.picture = seen = next;
        co_await seconds(0.1f);
    }
}

Routine HeartBeat_Animationn::ChestAnimation_New() {
    object.get<Image>().picture = ChestSprtie1;
    co_await seconds(0.8f);
    object.get<Image>().picture = ChestSprtie2;
}
} // namespace Heart
