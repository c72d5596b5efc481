// The tools of a treatment and the tray that they lie in: how a tool looks, and where it lies. The hand lifts and carries it (see
// hand.h), and what it does on the patient is told by the step that it is used for (see treatment.h).
#pragma once
#include "engine/game.h"
#include "engine/tween-components.h"
#include "engine/widgets.h"

class Tray;

// How a tool looks. Its working end is the point "tip" of its picture.
struct ToolLook {
    Picture held{};
    Picture inTray{};                 // otherwise "swab" has "swab-tray" there, if it exists, or is itself smaller
    float sizeInTray = 0, turned = 0; // there; 0: it suits
    float reach = 35;                 // of the working end
    Picture worksWith{}; // what it turns into at work; otherwise "tweezer" has "tweezer-closed", or "laser" "laser-firing"
    Picture remains{};   // in the tray meanwhile, such as its cap
};

// It doesn't know what it is for.
class Tool : public TakesPress {
public:
    // How it is taken: by a press on it; by a press anywhere, which brings it under the finger; or by one that moves it
    // as the finger moves.
    enum Grip { ByHand, Anywhere, AsTheFinger };
    Grip grip = ByHand;
    ToolLook look;
    Ref<Object> rest, held, remains; // its two looks; often they are one
    Ref<Object> ray;                 // of light, as long as it is out of the tray: "laser" has "laser-ray"
    Ref<Image> plate;                // it lies there alone: a press beside it takes it, too
    Ref<Tray> tray;
    Ref<Object> livesIn; // here it lies when nobody needs it
    Vec2 home;
    float homeSize = 1, homeTurned = 0, homeTime = 0.4f;
    bool calm = false; // it is one of many, and doesn't pulse
    bool grey = false; // one sees that it isn't its turn: it doesn't pulse, and no hint leads from it
    float turns = 0;   // in the hand: as it will lie on the target

    bool inHand() const { return pointer().carried == object; }
    bool isHome() const { return object.parent == livesIn.get(); } // or soon will be:
    bool fliesHome = false;
    bool isWanted() const; // the player is asked to bring it, or to tap it
    void answers(bool on); // to presses: from when it is wanted first until nobody needs it any more
    bool isShut() const;   // it lies in its tray and answers to nothing
    void pickUp();         // for the hand
    void halt();           // whatever has moved it ends: the hand lets go of it, and it flies no further
    Routine goHome();
    void greyOut(bool on);
    void showAtWork(bool on);
    // Comes to rest with its working end at a point of the canvas.
    void settle(Vec2 at, float turned = 0, float size = 1, float seconds = 0.3f);
    void stay(Object& parent);   // lives there from now on, as it is
    Routine squeeze(float time); // for so long a "tube" looks like "tube-pressed", if there is such a picture
    void split(Ref<Object>& left, Ref<Object>& right, float apart = 0); // "scissors" into "scissors-left" and "scissors-right"
    Vec2 tip() const; // its working end in the held look, from the object's middle
    Vec2 end() const { return object.world() * object.get<Collider>().offset / canvasUnit; } // the same on the canvas
    float facing(Vec2 end, float turned) const; // -1: mirrored, as it would hang over the edge of the screen
    void face(float side);
    float side = 1; // from 1 to -1, as it turns round
    const Image& looks() const { return (rest->shown() ? rest : held)->get<Image>(); }
    void everyFrame() override; // it pulses as long as it waits to be taken

private:
    void show(bool inHand);
    void pop();
    int ways = 0; // that it has begun
};

// Shows all its tools, of which those pulse that are needed; or offers them one by one and slides in between.
class Tray : public Behaviour {
public:
    int places = 1, taken = 0;
    float room = 660; // for all of them
    bool oneByOne = false;
    Vec2 in, out;                   // where it is seen, and where it waits
    float slides = 0.5f, pause = 0; // seconds: to come or leave, and until the next tool comes
    std::vector<Ref<Tool>> tools;   // wherever they are now
    Ref<Object> layer;              // what is used hangs here, above everything
    Tool::Grip grip = Tool::ByHand;
    std::function<void(Tool&)> tooEarly; // one is pressed, or was pulled at, though it can't be taken now

    Vec2 nextPlace(); // for a tool, or for what stands between them
    Routine offer(Ref<Tool> tool);
    Routine clear(Ref<Tool> tool);
    Routine slide(bool inside);
    bool isEmpty() const;
    void everyFrame() override;

private:
    bool isIn = false;
    double emptySince = 0;
    Ref<Tool> offered;
};

// A plate at the lower edge, with room for so many tools. With room for one, they come one by one. It is as wide as it has
// to be, or leaves room beside it.
enum class TrayWidth { AsNeeded, Small };
Tray& addTray(Object& scene, int places, TrayWidth width = TrayWidth::AsNeeded);
Tray& addShelf(Object& parent, const Picture& board, Vec2 at, int places); // stands where it is
Tool& addTool(Tray& tray, const std::string& name, const ToolLook& look);
