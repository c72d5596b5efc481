// What the finger carries: how it hangs there, which target it catches, and how it goes on when the finger lets go. The tools of a
// treatment are that (see tool.h).
#pragma once
#include "engine/game.h"

class Step;

// Its working end stands just above the fingertip, so that one sees both it and its target. What that touches counts at once. What
// only the finger or another part of it lies on counts as soon as they rest there or the player lets go: it glides to it. Let go of
// at work it goes on by itself, also to what its stroke has passed.
class Carried : public Behaviour {
public:
    // How it is taken: by a press on it; by a press anywhere, which brings it under the finger; or by one that moves it
    // as the finger moves.
    enum Grip { ByHand, Anywhere, AsTheFinger };
    Grip grip = ByHand;
    Ref<Object> rest, held; // its two looks; often they are one
    Ref<Image> plate;       // it lies there alone: a press beside it takes it, too
    Vec2 finger;            // that holds it, on the canvas, or would
    bool alone = false;     // it goes on without a finger

    bool inHand() const { return pointer().hand.get() == &object; }
    void goOn();                     // in the hand, with the next target
    void holdOn(bool on);            // it stays in the hand without a press, as it holds something
    void letGo();                    // stays where it is, no longer in the hand
    void drop(bool refused = false); // flies back, and can be taken again at once

    virtual Vec2 tip() const = 0; // its working end in the held look, from the object's middle
    Vec2 end() const { return object.world() * object.get<Collider>().offset / canvasUnit; } // the same on the canvas
    float turnedInHand() const;
    float facing(Vec2 end, float turned) const; // -1: mirrored, as it would hang over the edge of the screen
    // From a fingertip to the working end above it, and from there to the finger.
    static Vec2 aboveFinger(Vec2 finger);
    static Vec2 fingerBelow(Vec2 end);

    void dragEnded() override;
    void everyFrame() override;
    void touched(Collider& other) override;
    void touching(Collider& other) override;
    void parted(Collider& other) override;

protected:
    virtual void pickedUp() = 0;
    virtual void flyBack() = 0;
    void face(float side);

    Ref<Step> step;       // what it is needed for now
    Ref<Step> strokeOf;   // for which the press that lasts has begun
    bool follows = false; // the press that lasts

private:
    bool meant() const;
    void take(Vec2 from);
    void follow();
    void sweep();
    Ref<Object> liesOn() const;
    void catchTarget();
    Routine goOnAlone();
    void goAlone(bool on); // or obey the finger
    void count(Collider& other, void (Step::*what)(size_t), bool there = true);

    Vec2 hangs;                // its end, seen from the finger
    float side = 1;            // from 1 to -1, as it turns round
    Vec2 takenAt, workedAt;    // by the finger; workedAt: when it last touched a target
    bool worked = false;       // since it was taken
    bool pressedAgain = false; // since it holds on
    Vec2 calmAt;               // the finger has been about there,
    double calmSince = 0;      // so long
    Ref<Object> caught;        // the target to which it has glided; it moves about it as the finger does
    Vec2 caughtAt;
    double droppedEarly = -10; // before it had its turn: it takes itself there as soon as it has,
    bool waitedFor() const;    // unless the player has done something else since
};
