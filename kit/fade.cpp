/*
 * Covers the screen with one cloth and clears it again. fade() stops older routines and sets the
 * start value, so the routine that ends an uncovering by switching the cloth off is started after
 * it.
 */
#include "fade.h"

void Fade::created() { imgOfFade = object.look<Image>(); }

void Fade::firstFrame() {
    if (KeepFaded) return;
    if (delayFadeInStart) later<&Fade::ScreenLoad>(delayAmount);
    else ScreenLoad();
}

void Fade::fade(float from, float to, float seconds) {
    stopRoutines(); // what it did until now
    isClosed = to == 1;
    imgOfFade->enable();
    imgOfFade->opacity = from;
    object.fade(to).in(seconds).realTime();
}

void Fade::ScreenLoad() {
    // Half is gone after 0.3 s; clearUp() waits that long and takes 1.7 s for the rest, 2 s in
    // all.
    fade(1, 0.5f, 0.3f);
    start<&Fade::clearUp>(1.7f);
}

Routine Fade::clearUp(float rest) {
    co_await seconds(0.3f);
    object.fade(0).in(rest).realTime();
    co_await seconds(rest);
    imgOfFade->disable();
}

void Fade::FadeIn() { fade(0, 1, 1); }

void Fade::FadeOut() {
    fade(1, 0, 1);
    start<&Fade::switchOff>(1.0f);
}

Routine Fade::switchOff(float after) {
    co_await seconds(after);
    imgOfFade->disable();
}

void Fade::FadeInFadeOut(float each, float until) {
    fade(0, 1, each);
    start<&Fade::cross>(each, until);
}

Routine Fade::cross(float each, float until) {
    // Counted from the start of the covering, so until includes each: by default 0.1 s of full
    // cover remains.
    co_await seconds(until);
    isClosed = false;
    object.fade(0).in(each).realTime();
    co_await seconds(each);
    imgOfFade->disable();
}

Routine curtainFalls() {
    the<Fade>()->FadeIn();
    co_await seconds(1);
}

const KeptEntry curtain([] {
    Object& cloth = game().canvas(Layer::Fade).child("Fade").plain(black, {canvasWidth + 4, canvasHeight + 4});
    cloth.get<Image>().takesHits = false;
    cloth.add<Fade>();
});
