// The transplant's countdown, and what happens when it is over.
#pragma once
#include "engine/widgets.h"

namespace Heart {
// The alarm screen of somebody who has given up.
class Gameover : public Behaviour {
public:
    Ref<Object> text, home;

    void ShowPopup();
    void HomeClick();

private:
    Routine BG_Blink();
};

class GpTimer : public Behaviour {
public:
    Ref<Image> bar;
    Ref<Text> timerText;
    Ref<Object> GameOverPanel, panel; // with its dark layer, and what grows
    Ref<Gameover> gameover;
    int timer = 220, totalTime = 220; // seconds

    void DisplayTime();
    void BringBar();
    void BarBack();
    void RewardedVideoComplete(); // another minute, as often as he asks
    void ClickCancel();

private:
    void Timer() { repeat<&GpTimer::TimerStart>(0.1f, 1); }
    void TimerStart();
    void UpgradeTimer();
    bool close(); // only the first press counts
};
GpTimer& addClock(Scene& scene);
} // namespace Heart
