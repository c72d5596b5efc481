// The screen after a won level: how well it went, the coins, and the ways on.
#pragma once
#include "counter.h"
#include "kit/leave.h"

struct LevelResult {
    struct Way {
        std::string name, label; // of its button
        Action go;
    };
    std::vector<Way> ways; // the first is the large one; the second leads home, also by the Back key
    std::function<int()> skill = [] { return randomInt(2, 7); }; // of 7, read before the next level is opened
    enum Pays { Award, Fund, Nothing } pays = Award;             // as any level does, or a hundred for the hub's purse
    float breakAfter = 0;                                        // so many seconds, for an advertisement; 0: never
};

class LevelCompletePopup : public Behaviour {
public:
    LevelResult result;
    Ref<Object> panel, nurse, ribbon, purse, twice, confetti;
    Ref<Image> skill, dedication; // the bars
    Ref<Counter> coins;

    void settle(); // reads the skill and pays, once: with the last move, or when it is shown
    void open();
    void activated() override { start<&LevelCompletePopup::play>(); }
    void watchVideo();
    void leave(bool next); // for the selection, where Next begins the next level

private:
    Routine play();
    Routine close();
    void pay();
    void countCoins(const Object& from);
    void takeBreak();
    void videoWatched();
    bool settled = false, closing = false;
    int mark = 0, paid = 0;
};

// Hidden; showing its object plays it and pays.
LevelCompletePopup& addLevelComplete(LevelResult result);
