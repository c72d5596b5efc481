// The transplant's countdown. When it is over the player asks for another minute, as often as he likes, or gives up.
#pragma once
#include "engine/widgets.h"

namespace Heart {
class Countdown : public Behaviour {
public:
    Ref<Image> bar;
    Ref<Text> words;
    Ref<Object> timeUp, gameOver; // panels of popups
    int left = 220, of = 220;     // seconds

    void begin();
    void end();
    void moreTime();
    void giveUp();

private:
    void count() { repeat<&Countdown::tick>(0.1f, 1); }
    void tick();
    void show();
    void anotherMinute();
    void tryAgain();
    bool close(); // only the first press counts
};
Countdown& addCountdown(Scene& scene);
} // namespace Heart
