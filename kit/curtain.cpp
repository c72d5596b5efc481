/*
 * Fades one cloth over the screen and away, in real time. Each change begins with fade(), which
 * stops what still runs; so clear(), which ends an uncovering and switches the cloth off, must be
 * started after it.
 */
#include "curtain.h"

void Curtain::fade(float from, float to, float time) {
    stopRoutines(); // what it did until now
    isClosed = to == 1;
    cloth->enable();
    cloth->opacity = from;
    object.fade(to).in(time).realTime();
}

Routine Curtain::clear(float after, float time) {
    if (after > 0) co_await realSeconds(after);
    isClosed = false;
    object.fade(0).in(time).ease(Ease::OutQuart).realTime(); // bright soon, and softly
    co_await realSeconds(time);
    cloth->disable();
}

void Curtain::openSlowly() {
    fade(1, 0.5f, 0.3f);
    start<&Curtain::clear>(0.3f, 1.7f);
}

void Curtain::close() { fade(0, 1, 1); }

void Curtain::open() {
    fade(1, 0, 1);
    start<&Curtain::clear>(0.0f, 1.0f);
}

void Curtain::closeAndOpen(float each, float until) {
    fade(0, 1, each);
    start<&Curtain::clear>(until, each);
}

Routine curtainFalls() {
    the<Curtain>()->close();
    co_await seconds(1);
}

const KeptEntry curtain([] {
    Object& cloth = game().canvas(Layer::Fade).child("Fade").plain(rgb(0xd3eefa), {canvasWidth + 4, canvasHeight + 4});
    cloth.add<Curtain>();
});
