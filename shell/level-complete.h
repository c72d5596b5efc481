// The screen after a won level: how well it went, the coins, and the way on.
#pragma once
#include "results.h"

class LevelCompletePopup : public Behaviour {
public:
    Ref<Object> back;
    Ref<ScaleTween> panel, star, nurse, ribbon, nextPlace, homePlace, purse, doubleCoins, skillFrame;
    Ref<MarkBar> skill;
    Ref<Counter> coins;
    Ref<Particles> confetti;

    void sceneLoaded() override {
        cancel<&LevelCompletePopup::open>(); // it was for the scene before
        stopRoutines();
        back->hide();
    }

    void open();
    void watchVideo();
    void videoWatched();
    void goHome() { leave(false); }
    void goOn() { leave(true); }

    Routine comes();
    Routine goes();

private:
    void leave(bool next);
    void throwCoins(const Ref<ScaleTween>& from);
    bool closing = false;
};
