// The curtain between scenes. There is one, above everything but questions and advertisements.
#pragma once
#include "engine/game.h"

class Curtain : public Behaviour {
public:
    Ref<Image> cloth;

    void created() override { cloth = object.look<Image>(); }
    void firstFrame() override { openSlowly(); }

    void openSlowly();                                        // uncovers a new scene in 2 s, half of it at once
    void close();                                             // covers in 1 s and stays
    void open();                                              // uncovers in 1 s
    void closeAndOpen(float each = 0.7f, float until = 0.8f); // covers, and begins to uncover after a while
    bool closed() const { return isClosed; }
    bool dims() const { return cloth->enabled && cloth->opacity > 0.1f; } // what is behind it

private:
    void fade(float from, float to, float time);
    Routine clear(float after, float time);
    bool isClosed = false;
};

// For the way to the next scene: the screen is covered when it ends.
Routine curtainFalls();
