// The curtain between scenes. There is one, above everything but questions and advertisements.
#pragma once
#include "engine/game.h"

class Fade : public Behaviour {
public:
    static inline Static<bool> KeepFaded; // the first scene begins without it

    Ref<Image> imgOfFade;
    bool delayFadeInStart = false;
    float delayAmount = 1;

    void created() override;
    void firstFrame() override;

    void ScreenLoad(); // uncovers a new scene in 2 s, half of it at once
    void FadeIn();     // covers in 1 s and stays
    void FadeOut();    // uncovers in 1 s
    void FadeInFadeOut(float each = 0.7f, float until = 0.8f); // covers, and begins to uncover after a while
    bool closed() const { return isClosed; }

private:
    void fade(float from, float to, float seconds);
    Routine switchOff(float after);
    Routine clearUp(float rest);
    Routine cross(float each, float until);
    bool isClosed = false;
};

// For the way to the next scene: the screen is dark when it ends.
Routine curtainFalls();
