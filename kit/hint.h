// Shows the next move: a hand takes the tool's likeness to a ring on its target, one taps what is to be pressed or stays on
// it while a ring fills, and an arrow runs where something is to be pulled. The ways are worked out at each step, also when
// things move. What a popup covers is not hinted at.
#pragma once
#include "engine/game.h"

class Hint : public Behaviour {
public:
    void lead(const Ref<Object>& tool, const Ref<Object>& target);
    enum Press { Once, Often, Hold };
    void tap(const Ref<Object>& target, Press how = Once);
    void pull(const Ref<Object>& target, Vec2 way);
    void rub(const Ref<Object>& target); // with the finger, to and fro
    void off() { kind = None; }
    Ref<Object> waitsFor; // what the player uses meanwhile, as long as it can be seen

    // What it shows now.
    enum Kind { None, Lead, Tap, Pull, Rub } kind = None;
    Press press = Once;
    Ref<Object> from, to;
    Vec2 way;

    void created() override;
    void lateFrame() override;

private:
    void show(Kind next, const Ref<Object>& from, const Ref<Object>& to, Vec2 way = {});
    void copyTool();
    struct Place { // what can be touched of something, on the screen's canvas
        Vec2 centre, half{45, 45};
        float reach = 45;
    };
    static Place placeOf(const Object& object);
    void playTap(const Place& goal, float time);
    void playLead(const Place& goal, float time);
    void playRub(const Place& goal, float time);
    void playPull(const Place& goal, float time);
    Ref<Object> ring, hand, tapHere, arrow, wave, clock, likeness;
    double since = 0;
};

// The one of this scene.
Hint& hint();
