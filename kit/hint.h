// Shows the next move: a hand takes the tool, as it will be held, to a ring on its target, and lets go, rubs there, or stays
// while the ring fills; a double arrow says that it is rubbed to and fro. One taps what is to be pressed or stays on it; and an
// arrow runs where something is to be pulled. It reads what is wished of the player's hand and what that does, unless somebody
// tells it what to show, and changes nothing. What a popup covers is not hinted at.
#pragma once
#include "hand.h"

class Hint : public Behaviour {
public:
    enum Gesture { Lay, Wipe, Stay };       // at the end of the way
    enum Press { Once, Often, Push, Hold }; // Push: often, and the finger stays down

    // For those who have no wish: instead of what the steps wish, until off().
    void lead(const Ref<Object>& tool, const Ref<Object>& target, Gesture gesture = Lay);
    void tap(const Ref<Object>& target, Press how = Once);
    void pull(const Ref<Object>& target, Vec2 way);
    void off() { told = {}; }

    Ref<Object> waitsFor; // what the player uses meanwhile, as long as it can be seen

    enum Kind { None, Lead, Tap, Pull, Rub };
    struct Showing {
        Kind kind = None;
        Ref<Object> from{}, to{};
        Gesture gesture = Lay;
        Press press = Once;
        Vec2 way{};         // to pull
        float done = 0;     // part of the way, or of the time that the tool has to stay
        bool hangs = false; // the tool, in the air
    } shown;
    Vec2 start, end; // of the hand, when it leads

    void created() override;
    void lateFrame() override;

private:
    Showing wished() const;
    Showing wished(const Hand::Bring& wish) const;
    Showing wished(const Hand::Press& wish) const;
    void show(const Showing& next);
    Showing told;
    void copyTool();
    struct Place { // what can be touched of something, on the screen's canvas
        Vec2 centre, half{45, 45};
        float reach = 45;
    };
    static Place placeOf(const Object& object);
    void showParts(Kind kind, const Place& goal);
    void handAt(Vec2 finger, float size, float side, float wanted);
    void playTap(const Place& goal, float time);
    void tapAt(const Place& goal, float size, float up);
    void playRub(const Place& goal, float time);
    void playPull(const Place& goal, float time);
    void playLead(const Place& goal, float time);
    bool repeatsWork() const;
    float momentOf(float time) const; // of the showing
    void ringAt(Vec2 centre, float size, float time);

    struct Grasp {
        float side = 1, faces = 1, turned = 0; // of the hand; of the tool
        Vec2 handle, edge;                     // where the finger is on the tool in the hand; and on the one in the tray
        Vec2 from, to;                         // for this way
    } grasp;
    std::vector<Vec2> shape; // of the tool in the hand
    struct Way {             // of a tool, and how far it is
        Vec2 goal, tip;
        bool along, inHand;             // it moves as the finger does; the player has it, and it waits there with what it holds
        float now, part, taken, worked; // the moment of the showing; parts of the time, of the way, and of the work at its end
    };
    void chooseGrasp(const Way& way, const Object& rest, float turned, float faces);
    Vec2 handleOf(const Grasp& how, Vec2 tip) const;
    float outside(const Grasp& how, Vec2 tip) const;
    void carryTool(const Way& way);
    Vec2 bend(const Way& way) const;
    Vec2 copyAt(const Way& way, const Transform& held, Vec2 at);
    void fingerOn(const Way& way, const Transform& held, Vec2 at);
    Ref<Object> ring, hand, tapHere, arrow, toAndFro, wave, clock, likeness;
    double since = 0, movedSince = 0; // movedSince: what is pulled
};

// The one of this scene.
Hint& hint();
