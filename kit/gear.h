// The gear in the corner of a screen. It folds a Home button and a music switch out of itself.
#pragma once
#include "leave.h"

class Gear : public Behaviour {
public:
    // How the buttons come out: where to, how fast, and how they go back.
    struct Way {
        Vec2 home{0, -115}, music{0, -230}, rate{0, -345};
        float outIn = 0.35f, backIn = 0.25f;
        Ease out = Ease::OutBack, back = Ease::InBack;
    };
    Way way;
    Ref<Object> wheel, home, music, rate; // rate: not everywhere
    bool foldedOut = false;
    std::string key; // that stores this, if it outlasts the scene

    void firstFrame() override;
    void fold();
    void rested();
    void switchMusic();
    void rateGame(); // the game's page in the store

private:
    void showMusic();
    void place(bool atOnce);
    Vec2 size;
};

// In the upper left corner, unless the scene gives another place. Home runs an action.
Gear& addGear(Object& parent, Action home, Vec2 place = {-335, 645}, bool foldedOut = false);
void addRateButton(Gear& gear); // hidden while settings.txt names no page
