// Tells the player what he would otherwise learn too late: that his game can't be saved, or that it was damaged.
#include "kit/kit.h"
#include "kit/leave.h"

class SavingWatch : public Behaviour {
public:
    void firstFrame() override { repeat<&SavingWatch::look>(4, 1); }
    void look() {
        if (leaving() || game().sceneName == "Splash") return; // the next scene would wipe it away
        if (store().wasDamaged() && !std::exchange(toldOfDamage, true))
            start<&SavingWatch::say>(std::string("Your saved game was damaged. You go on with what was left of it."));
        else if (store().failed() && !std::exchange(toldOfFailure, true))
            start<&SavingWatch::say>(std::string("Your game can't be saved. Please make room on your device!"));
    }
    Routine say(std::string words) { return tell({.name = "Saving", .words = words}); }

private:
    bool toldOfDamage = false, toldOfFailure = false;
};

const KeptEntry saving([] { game().canvas(Layer::Services).child("SavingWatch").add<SavingWatch>(); });
