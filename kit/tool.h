// The tools of a treatment and the tray that they lie in. A tool knows how it is taken, carried and put back; what it
// does on the patient is told by the step that it is used for (see treatment.h).
#pragma once
#include "carried.h"
#include "engine/tween-components.h"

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

class Tool : public Carried {
public:
    ToolLook look;
    Ref<Object> remains;
    Ref<Tray> tray;
    Ref<Object> livesIn; // here it lies when nobody needs it
    Vec2 home;
    float homeSize = 1, homeTurned = 0, homeTime = 0.4f;
    Ease homeEase = Ease::OutBack;
    bool calm = false; // it is one of many, and doesn't pulse

    void wake(Step& use); // it has its turn
    void sleep();
    // Ends when it has been tapped where it lies, in its tray or at work, for once; or when the patience is over.
    Routine tap(float patience = 1e9f);
    void showAtWork(bool on);
    // Comes to rest with its working end at a point of the canvas.
    void settle(Vec2 at, float turned = 0, float size = 1, float seconds = 0.3f);
    void stay(Object& parent); // lives there from now on, as it is
    Routine goHome();          // after its work
    Routine squeeze(float time); // for so long a "tube" looks like "tube-pressed", if there is such a picture
    void split(Ref<Object>& left, Ref<Object>& right, float apart = 0); // "scissors" into "scissors-left" and "scissors-right"
    Vec2 tip() const override;
    void pressed() override;

private:
    void pickedUp() override;
    void flyBack() override;
    void show(bool inHand);
    void pulse(bool on);
    Routine comeToRest();
    void fly();
    void pop();

    bool awaitsTap = false;
    int taps = 0; // at work, that are still to count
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
};

// A plate at the lower edge, with room for so many tools. With room for one, they come one by one. It is as wide as it has
// to be, or leaves room beside it.
enum class TrayWidth { AsNeeded, Small };
Tray& addTray(Object& scene, int places, TrayWidth width = TrayWidth::AsNeeded);
Tray& addShelf(Object& parent, const Picture& board, Vec2 at, int places); // stands where it is
Tool& addTool(Tray& tray, const std::string& name, const ToolLook& look);
