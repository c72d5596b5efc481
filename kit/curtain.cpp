#include "fade.h"

void Fade::fade(float from, float to, float time) {
    stopRoutines(); // what it did until now
    isClosed = to == 1;
    imgOfFade->enable();
    imgOfFade->opacity = from;
    object.fade(to).in(time).realTime();
}

Routine Fade::clear(float after, float time) {
    if (after > 0) co_await seconds(after);
    isClosed = false;
    object.fade(0).in(time).realTime();
    co_await seconds(time);
    imgOfFade->disable();
}

void Fade::ScreenLoad() {
    fade(1, 0.5f, 0.3f);
    start<&Fade::clear>(0.3f, 1.7f);
}

void Fade::FadeIn() { fade(0, 1, 1); }

void Fade::FadeOut() {
    fade(1, 0, 1);
    start<&Fade::clear>(0.0f, 1.0f);
}

void Fade::FadeInFadeOut(float each, float until) {
    fade(0, 1, each);
    start<&Fade::clear>(until, each);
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
