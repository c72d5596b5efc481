/*
 * Covers and uncovers scenes by tweening the opacity of one black image, slightly larger than the
 * canvas. Each uncovering pairs its tween with a routine that waits equally long and then disables
 * the image, while FadeIn leaves it enabled. Covering marks the scene's quit popup as loading, and
 * the routine behind ScreenLoad takes that mark back.
 */
#include "fade.h"
#include "popups.h"

void Fade::firstFrame() {
    imgOfFade = object.look<Image>();
    if (KeepFaded) return;
    if (delayFadeInStart) later<&Fade::ScreenLoad>(1);
    else ScreenLoad();
}

void Fade::fade(float from, float to, float seconds) {
    imgOfFade->opacity = from;
    object.fade(to).in(seconds).realTime();
}

void Fade::markLoading(bool on) {
    if (auto quit = Singleton<QuitBtn>::Instance()) quit->isLoading = on;
}

void Fade::ScreenLoad() {
    imgOfFade->enable();
    fade(1, 0, 2);
    start<&Fade::DisableFadeImage>();
}

Routine Fade::DisableFadeImage() {
    co_await seconds(2);
    imgOfFade->disable();
    markLoading(false);
}

void Fade::FadeIn() {
    markLoading(true);
    imgOfFade->enable();
    fade(0, 1, 1);
}

void Fade::FadeOut() {
    fade(1, 0, 1);
    start<&Fade::FadeOutE>();
}

Routine Fade::FadeOutE() {
    co_await seconds(1);
    imgOfFade->disable();
}

void Fade::FadeInFadeOut() {
    markLoading(true);
    imgOfFade->enable();
    start<&Fade::FadeInThenFadeOutAnimE>();
}

Routine Fade::FadeInThenFadeOutAnimE() {
    fade(0, 1, 0.7f);
    // 0.1 s longer than the tween, which keeps the screen fully covered for a moment before it
    // clears.
    co_await seconds(0.8f);
    object.fade(0).in(0.7f).realTime();
    co_await seconds(0.7f);
    imgOfFade->disable();
}

const KeptEntry curtain([] {
    auto& fade = game().canvas(Layer::Fade).child("Fade").plain(black, {canvasWidth + 4, canvasHeight + 4});
    fade.get<Image>().takesHits = false;
    fade.add<Fade>();
});
