// Another screen after a won level: a hundred coins for the hub's purse, bars for his skill and his dedication, and up
// to three ways on.
#pragma once
#include "results.h"

struct Finish {
    struct Way {
        std::string name, label, picture; // "kit/button-green"
        Action go;
    };
    std::vector<Way> ways;
    std::function<int()> skill = [] { return randomInt(3, 6); }; // of 7, read before the next level is opened
    float breakAfter = 0;                                        // so many seconds, for an advertisement; 0: never
    int coins = 100;                                             // for the hub's purse
    bool video = true;                                           // offers as many more, once
};

class FinishPopup : public Behaviour {
public:
    Finish finish;
    Ref<ScaleTween> panel, nurse;
    Ref<MarkBar> rating, dedication;
    Ref<Counter> coins;
    Ref<Particles> coinRain;
    Ref<Object> videoButton;
    std::vector<Ref<ScaleTween>> buttons;
    bool settled = false;
    int skill = 0, paid = 0;

    void activated() override { start<&FinishPopup::play>(); }
    void settle(); // reads the skill and pays, once: with the last move, or when it is shown
    void showBreak();
    void watchVideo();
    void videoWatched();

private:
    Routine play();
    Routine count();
    void pay();
};

// Hidden; showing its object plays it and pays.
FinishPopup& addFinishPopup(Finish finish);
