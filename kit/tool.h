// The tools of a treatment and the tray that they lie in. A tool knows how it is taken, carried and put back; what it
// does on the patient is told by the step that it is used for (see treatment.h).
#pragma once
#include "engine/game.h"
#include "engine/tween-components.h"

class Step;
class Tray;

// How a tool looks. Its working end is the point "tip" of its picture.
struct ToolLook {
    Picture held{};
    Picture inTray{};                 // otherwise "swab" has "swab-tray" there, if it exists, or is itself smaller
    float sizeInTray = 0, turned = 0; // there; 0: it suits
    float reach = 35;                 // of the working end
    Picture worksWith{};              // what it turns into at work; otherwise "tweezer" has "tweezer-closed", if it exists
    Picture remains{};                // in the tray meanwhile, such as its cap
};

// In the hand its working end stands just above the fingertip, so that one sees both it and its target. What it touches
// counts at once. What only the finger or another part of the tool lies on counts as soon as they rest there or the player lets
// go: the tool glides to it.
class Tool : public Behaviour {
public:
    // How it is taken: by a press on it; by a press anywhere, which brings it under the finger; or by one that moves it
    // as the finger moves.
    enum Grip { ByHand, Anywhere, AsTheFinger };
    Grip grip = ByHand;
    ToolLook look;
    Ref<Object> rest, held; // its two looks; often they are one
    Ref<Object> remains;
    Ref<Tray> tray;
    Ref<Object> livesIn; // here it lies when nobody needs it
    Vec2 home;
    float homeSize = 1, homeTurned = 0, homeTime = 0.4f;
    Ease homeEase = Ease::OutBack;
    bool calm = false; // it is one of many, and doesn't pulse
    bool keepsPlace = false; // where tools come one by one, it stays after its turn, and the next ones lie beside it

    void wake(Step& use); // it has its turn
    void sleep();
    bool inHand() const { return pointer().hand.get() == &object; }
    Routine tap(); // ends when it has been tapped where it lies, in its tray or at work, for once
    void goOn(); // in the hand, with the next target
    void holdOn(bool on); // it stays in the hand without a press, as it holds something
    bool alone = false;   // in the hand of nobody: it goes on by itself
    Vec2 finger;          // that holds it, on the canvas, or would
    void drop(bool refused = false); // flies home, and can be taken again at once
    void letGo();         // stays where it is, no longer in the hand
    void showAtWork(bool on);
    // Comes to rest with its working end at a point of the canvas.
    void settle(Vec2 at, float turned = 0, float size = 1, float seconds = 0.3f);
    void stay(Object& parent); // lives there from now on, as it is
    Routine goHome();          // after its work
    Routine squeeze(float time); // for so long a "tube" looks like "tube-pressed", if there is such a picture
    void split(Ref<Object>& left, Ref<Object>& right, float apart = 0); // "scissors" into "scissors-left" and "scissors-right"
    Vec2 tip() const; // of the held look, from the object's middle
    float turnedInHand() const;
    float facing(Vec2 end, float turned) const; // -1: mirrored, as it would hang over the edge of the screen
    Vec2 end() const { return object.world() * object.get<Collider>().offset / canvasUnit; } // the same on the canvas
    // From a fingertip to the working end above it, and from there to the finger.
    static Vec2 aboveFinger(Vec2 finger);
    static Vec2 fingerBelow(Vec2 end);

    void pressed() override;
    void dragEnded() override;
    void everyFrame() override;
    void touched(Collider& other) override;
    void touching(Collider& other) override;
    void parted(Collider& other) override;

private:
    void count(Collider& other, void (Step::*what)(size_t), bool there = true);
    void show(bool inHand);
    void pulse(bool on);
    void take(Vec2 from);
    Routine comeToRest();
    void fly();
    void face(float side);
    void pop();
    bool meant() const;
    void sweep();
    void follow();
    Ref<Object> liesOn() const;
    void catchTarget();
    Routine goOnAlone();
    void obey();

    Ref<Step> step; // what it is needed for now
    bool follows = false; // the press that lasts
    bool worked = false;  // since it was taken
    bool awaitsTap = false;
    int taps = 0; // at work, that are still to count
    float side = 1; // from 1 to -1, as it turns round
    Vec2 takenAt, workedAt; // by the finger; workedAt: when it last touched a target
    Vec2 hangs;           // its end, seen from the finger
    Vec2 calmAt;          // the finger has been about there,
    double calmSince = 0; // so long
    Ref<Object> caught;   // the target to which it has glided; it moves about it as the finger does
    Vec2 caughtAt;
    double droppedEarly = -10; // before it had its turn: it takes itself there as soon as it has
};

// Shows all its tools, of which one pulses; or offers them one by one and slides in between.
class Tray : public Behaviour {
public:
    int places = 1, taken = 0;
    float room = 660; // for all of them
    bool oneByOne = false;
    Vec2 in, out; // where it is seen, and where it waits
    float slides = 0.5f, pause = 0; // seconds: to come or leave, and until the next tool comes
    Ref<Object> layer; // what is used hangs here, above everything
    Tool::Grip grip = Tool::ByHand;

    Vec2 nextPlace(); // for a tool, or for what stands between them
    Routine offer(Ref<Tool> tool);
    Routine clear(Ref<Tool> tool);
    Routine slide(bool inside);
    void everyFrame() override;

private:
    bool isIn = false;
    double emptySince = 0;
    Ref<Tool> offered;
    float beside = 0; // what has kept its place
};

// A plate at the lower edge, with room for so many tools. With room for one, they come one by one. It is as wide as it has
// to be, or leaves room beside it.
enum class TrayWidth { AsNeeded, Small };
Tray& addTray(Object& scene, int places, TrayWidth width = TrayWidth::AsNeeded);
Tray& addShelf(Object& parent, const Picture& board, Vec2 at, int places); // stands where it is
Tool& addTool(Tray& tray, const std::string& name, const ToolLook& look);
