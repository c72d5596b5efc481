// The curtain between scenes.
#pragma once
#include "engine/game.h"

class Curtain : public Behaviour {
public:
    Ref<Image> imgOfFade; // the image of its own object
    bool delayFadeInStart = false;
    float delayAmount = 1;

    void firstFrame() override;

    void ScreenLoad(); // uncovers a new scene in 2 s
    void FadeIn();     // covers in 1 s and stays
    void FadeOut();    // uncovers in 1 s
    void FadeInFadeOut();

    Routine DisableFadeImage();
    Routine FadeOutE();
    Routine FadeInThenFadeOutAnimE();

protected:
    float crossTime = 1, crossWait = 1.2f; // of FadeInFadeOut, each way
    virtual void markLoading(bool) {}

private:
    void fade(float from, float to, float seconds);
};

// The one that is kept from scene to scene.
class Fade : public Curtain {
public:
    static inline Static<Ref<Fade>> Fade_;
    static inline Static<bool> KeepFaded; // the first scene begins without a curtain

    Fade() { crossTime = 0.7f, crossWait = 0.8f; }
    void created() override { keepFirst(Fade_, *this, Layer::Fade); }
    void firstFrame() override;

protected:
    void markLoading(bool on) override; // on the scene's quit popup, if it has one
};

// Gives an object the look of a curtain and the behaviour that moves it.
template <class T> T& addCurtain(Object& parent) {
    Object& curtain = parent.child("Fade").plain(black, {canvasWidth + 4, canvasHeight + 4});
    curtain.get<Image>().takesHits = false;
    return curtain.add<T>();
}
