// The curtain between scenes.
#pragma once
#include "engine/game.h"

class Fade : public Behaviour {
public:
    static inline Static<Ref<Fade>> Fade_;
    static inline Static<bool> KeepFaded; // the first scene begins without a curtain

    Ref<Image> imgOfFade;
    bool delayFadeInStart = false;

    void created() override { keepFirst(Fade_, *this, Layer::Fade); }
    void firstFrame() override;

    void ScreenLoad(); // uncovers a new scene in 2 s
    void FadeIn();     // covers in 1 s and stays
    void FadeOut();    // uncovers in 1 s
    void FadeInFadeOut();

    Routine DisableFadeImage();
    Routine FadeOutE();
    Routine FadeInThenFadeOutAnimE();

private:
    void fade(float from, float to, float seconds);
    void markLoading(bool on); // on the scene's quit popup, if it has one
};
