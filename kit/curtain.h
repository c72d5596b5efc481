// The curtain between scenes. There is one, above everything but questions and advertisements.
#pragma once
#include "engine/game.h"

class Fade : public Behaviour {
public:
    Ref<Image> imgOfFade;

    void created() override { imgOfFade = object.look<Image>(); }
    void firstFrame() override { ScreenLoad(); }

    void ScreenLoad(); // uncovers a new scene in 2 s, half of it at once
    void FadeIn();     // covers in 1 s and stays
    void FadeOut();    // uncovers in 1 s
    void FadeInFadeOut(float each = 0.7f, float until = 0.8f); // covers, and begins to uncover after a while
    bool closed() const { return isClosed; }

private:
    void fade(float from, float to, float time);
    Routine clear(float after, float time);
    bool isClosed = false;
};

// For the way to the next scene: the screen is dark when it ends.
Routine curtainFalls();
