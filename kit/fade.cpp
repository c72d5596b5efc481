#include "fade.h"
#include "popups.h"

void Curtain::firstFrame() {
    imgOfFade = object.look<Image>();
    if (delayFadeInStart) later<&Curtain::ScreenLoad>(delayAmount);
    else ScreenLoad();
}

void Fade::firstFrame() {
    if (KeepFaded) imgOfFade = object.look<Image>();
    else Curtain::firstFrame();
}

void Curtain::fade(float from, float to, float seconds) {
    imgOfFade->opacity = from;
    object.fade(to).in(seconds).realTime();
}

void Curtain::ScreenLoad() {
    imgOfFade->enable();
    fade(1, 0, 2);
    start<&Curtain::DisableFadeImage>();
}

Routine Curtain::DisableFadeImage() {
    co_await seconds(2);
    imgOfFade->disable();
    markLoading(false);
}

void Curtain::FadeIn() {
    stopRoutines(); // it may still be opening
    markLoading(true);
    imgOfFade->enable();
    fade(0, 1, 1);
}

void Curtain::FadeOut() {
    stopRoutines();
    imgOfFade->enable();
    fade(1, 0, 1);
    start<&Curtain::FadeOutE>();
}

Routine Curtain::FadeOutE() {
    co_await seconds(1);
    imgOfFade->disable();
}

void Curtain::FadeInFadeOut() {
    stop<&Curtain::DisableFadeImage>();
    markLoading(true);
    imgOfFade->enable();
    start<&Curtain::FadeInThenFadeOutAnimE>();
}

Routine Curtain::FadeInThenFadeOutAnimE() {
    fade(0, 1, crossTime);
    co_await seconds(crossWait);
    object.fade(0).in(crossTime).realTime();
    co_await seconds(crossTime);
    imgOfFade->disable();
}

void Fade::markLoading(bool on) {
    if (auto quit = Singleton<QuitBtn>::Instance()) quit->isLoading = on;
}

const KeptEntry curtain([] { addCurtain<Fade>(game().canvas(Layer::Fade)); });
