// The kinds of steps that a treatment may name, each with what can be said about it. Places are those of the canvas;
// pictures of the body are as large as the screen, so that all of them fit together at the same place.
//
// A tool that works on a spot for a while:
//     beam      the player holds it there, and it works as long as he does: a laser, ice; or it works `.alone` once it is there;
//     rub       the same, but the hint shows him strokes: a swab. With either, a finger that moves there is quicker;
//     stay      he lays it down, and it works alone while his hand is free: a mask (instruments.h);
//     .kept(3)  before it does anything else, he has to hold it there so long.
// Over many small spots he leads a beam with `.rubs = true`, a device that hums, smokes or sprays; `paint` is for what
// changes one picture as large as the body, wherever the tool passes.
#pragma once
#include "effects.h"
#include "treatment.h"

// What one more press makes of those that have counted so far: a hasty one may let all begin anew.
using CountPresses = int (*)(int before, int all);
inline int oneMore(int before, int) { return before + 1; }

// ---- Rubbing, brushing, cleaning

// Wears marks away, or brings something out on the skin, as long as the player rubs there, or rests there, which takes longer.
// Let go of, it flies home, and what is done stays done.
struct Rub {
    std::string tool{};
    ToolLook look{};
    Spots spots{};
    float seconds = 0; // to hold it on each spot, or pairs of strokes, less the last 15 %; 0: 2, or 1 from five spots on
    Picture leaves{};  // appears there; otherwise the spot clears something
    float leavesSize = 1;
    float goesAfter = 1;  // seconds until that fades, or never
    bool shrinks = false; // the marks get smaller, not paler
    bool bar = false;     // shows how far it is
    Picture soils{};      // comes out on the tool meanwhile
    std::string sound = "cotton-rub";
};
class RubStep : public Step {
public:
    Rub row;
    std::vector<float> worn;        // the part that each target is treated
    std::vector<Ref<Object>> marks; // of each: it goes, or comes out
    Ref<ProgressBar> bar;
    Ref<Object> soil;

    RubStep() { wish.whileHeld = wish.shown.rubs = true; }
    void use(const Rub& given);
    void begin() override;
    Routine byHand() override;
    Routine work() override;
    float turnedInHand() const override { return 0; }

protected:
    virtual void show(size_t target); // how much of it is done, in each step
    float wornInAll() const;
    static float effort(); // so many seconds this step counts for: a finger that moves is quicker

private:
    void shrink(size_t target, float size);
    std::vector<Vec2> sizes; // of the marks, at first
};
StepEntry rub(Rub row);

// Laser, shower, lamp, dryer, ice: marks wear away, or come out, as long as the tool points at them. What turns into something
// at work blinks with it.
struct Beam {
    std::string tool{};
    ToolLook look{};
    Spots spots{};
    float seconds = 0;  // to point at each, as when something is rubbed
    bool alone = false; // it is laid down on each, and works so long by itself
    Picture leaves{};
    float goesAfter = 1;
    bool shrinks = false;
    bool bar = false;
    bool rubs = false; // the hint shows strokes
    Picture cloud{};   // smoke or foam where it works
    Vec2 over{50, 30}; // so large
    float cloudSize = 0.7f;
    Picture jet{}; // flows out of the tool as long as it is in the hand
    float jetDirection = -90;
    std::string sound = "laser"; // goes on meanwhile
};
class BeamStep : public RubStep {
public:
    Ref<Particles> cloud, jet;

    void use(const Beam& given);
    void everyFrame() override;
    Routine byHand() override { return alone ? Step::byHand() : RubStep::byHand(); }
    float turnedInHand() const override { return alone ? Step::turnedInHand() : 0; }

private:
    bool alone = false;
    std::string hum;
    double workedAt = -1;
    bool sounding = false;
};
StepEntry beam(Beam row);

// Shaves, drills, plants, scrubs: wherever the tool passes, one picture of the body comes out, or another goes. It is over when
// all places have been passed; what was missed is marked.
struct Paint {
    std::string tool{};
    ToolLook look{};
    std::vector<Vec2> places{};
    std::string comes{}, goes{}; // parts
    float radius = 60;
    bool hurts = false;
    bool trembles = true; // a machine, not a tube
    std::string sound{};  // goes on meanwhile
};
StepEntry paint(Paint row);

// ---- What is put on the patient

// It stays there, as it is or as another picture, or it vanishes in him. Where the scene has placed what comes instead, it
// vanishes, and its spot `.brings` that part.
struct Put {
    std::string tool{};
    ToolLook look{};
    Spots spots{};
    Picture stays{}; // as large as the body
    bool vanishes = false;
    float goesIn = 0;  // so far it slides under the skin,
    bool hurts = true; // which he feels
    Vec2 drips{};      // a few beads of blood fall from here
    std::string sound = "cotton-rub";
};
class PutStep : public Step {
public:
    Put row;
    Ref<Object> staying;
    Ref<Particles> drops;

    void use(const Put& given);
    void getReady() override;
    Routine work() override;
    Routine putAway() override;
};
StepEntry put(Put row);

// Several tools do the same, and the player takes whichever he likes.
class AnyToolStep : public Step {
public:
    std::vector<Ref<Tool>> tools;

    void getReady() override {
        if (!std::ranges::count(tools, tool)) tool = tools.front();
    }
    std::vector<Ref<Tool>> choice() const override { return tools; }
};

// The roll passes over each spot, and leaves there the part `bandage`; of several spots, each has its own: "Strip1", "Strip2".
class WrapStep : public Step {
public:
    Routine work() override;
    Routine putAway() override;
};
StepEntry wrap(Spots wounds, const std::string& bandage, const ToolLook& roll = {.held = "kit/bandage-roll"});
Routine unroll(Ref<Object> bandage); // the same without a player

// ---- One spot after the other

// Staples, stitches, drops: the tool does the same at each spot, and goes on to the next as long as the finger leads it.
struct Visit {
    std::string tool{};
    ToolLook look{};
    Spots spots{};
    bool inOrder = false;
    Picture leaves{}; // at each
    float seconds = 0.5f;
    std::string sound = "stitches";
    Action each{};
};
class VisitStep : public Step {
public:
    Visit row;

    VisitStep() { wish.sweeps = true; }
    void use(const Visit& given);
    Routine byHand() override;
    Routine work() override;
    float turnedInHand() const override { return 0; }

protected:
    virtual Routine move(); // of the tool, at each spot
};
StepEntry visit(Visit row);

// Scissors and pliers, whose halves snap at each spot.
struct Snip {
    std::string tool = "Scissors";
    ToolLook look{.held = "instruments/scissors", .sizeInTray = 0.42f, .reach = 28};
    Spots spots{};
    Picture leaves{}; // at each
    int snips = 2;
    float before = 0.5f, seconds = 0.8f; // until the first, and for all of them
    std::string sound = "scissor-cutting";
};
class SnipStep : public VisitStep {
public:
    void use(const Snip& given);

protected:
    Routine move() override;

private:
    static constexpr float apart = 13; // degrees
    Snip cut;
    Ref<Object> left, right;
};
StepEntry snip(Snip row);

// Told not only how far it is pulled along its way, but how far the finger has gone, whichever way.
class FreePull : public Hand::Pull {
    static Vec2 aboveFinger() { return hand().finger + Hand::aboveFinger(hand().finger); }
    void begins() override { from = aboveFinger(), Pull::begins(); }

public:
    using Pull::Pull;
    Vec2 from = aboveFinger(); // counted from where the stroke was nearest to this: where it began, or the tool was brought
    Vec2 gone() const { return hand().goneOn(from); }
};

// A pen or a knife follows a line as far as it is pulled along it, and a picture appears with it.
struct Trace {
    std::string tool{};
    ToolLook look{};
    Vec2 from{}, to{};
    std::vector<Vec2> then{};  // the same way again from here, one after the other
    Picture leaves{};          // lies over the way from end to end
    std::string opens{};       // a part of the body that goes, as far as the tool has come
    bool (*waits)() = nullptr; // asked while something is cut: as long as it says so, nothing is
    bool hurts = false;
    std::string sound = "scissor-cutting";
};
StepEntry trace(Trace row);

// Tweezers take pieces, which stay in them without a press, and bring them to a dish.
struct Carry {
    std::string tool{};
    ToolLook look{};
    Spots pieces{};
    float size = 0;  // of a piece as long as it is held; 0: it suits
    float hangs = 0; // so far below the end of the tool
    Vec2 dish{};
    bool dishComes = false; // for each piece, and leaves with it; otherwise it stands there
    bool dishStays = false; // once it has come, until all are in it
    std::string into{};     // a part that is there takes them; otherwise a dish comes and goes
    std::string sound = "tweezer-pick";
    std::string lands{};  // its sound in the dish; otherwise that of any tool that is dropped
    bool inOrder = false; // one piece after the other
    Action picked{};
    std::function<void(Object& piece)> landed{}; // what the dish does with it; otherwise it lies there
};
StepEntry carry(Carry row);

// It stands by itself over each spot and sprays.
struct Spray {
    std::string tool{};
    ToolLook look{};
    Spots spots{};
    int puffs = 3;
    float first = 0.3f, each = 0.5f, pause = 0; // seconds until the first, of each, and between them
    Picture drops = "kit/smoke";
    std::string sound = "spray";
};
StepEntry spray(Spray row);

// A tube comes to each spot, is pressed, and leaves a dab that the skin takes up.
struct Squeeze {
    std::string tool = "Tube";
    ToolLook look{.held = "instruments/cream-tube"};
    Spots spots{};
    Picture leaves{};
    float leavesSize = 1;
    float goesAfter = 1;
    float until = 0.7f, pressed = 0.7f, comes = 1, lasts = 1.5f; // seconds; lasts: until the next spot
    std::string sound = "tube";
};
StepEntry squeeze(Squeeze row);

// Hangs over each spot, and lets a drop fall at each tap.
struct Drip {
    std::string tool = "Dropper";
    ToolLook look{.held = "kit/dropper", .sizeInTray = 0.5f};
    Spots spots{};
    int drops = 1;
    float above = 40;
    Picture drop = "kit/drop"; // takes the colour of the "Potion" that the tool holds
    float patience = 1e9f;     // seconds after which a drop falls by itself
    bool shrinks = false;      // they get smaller meanwhile
    std::string sound = "collision";
    Action each{}; // when a drop has landed
};
StepEntry drip(Drip row);

// ---- Without a tool

// Something on the patient is tapped. A picture may come out, a little more with each tap; what its spot `.brings` comes after
// the last.
struct Taps {
    std::string name{};
    Spot spot{.area = {200, 200}};
    int times = 1;
    Picture shows{};    // there,
    std::string part{}; // or one that the scene has placed
    bool bar = false;
    std::string sound = "hand-tap";
    Action each{};
};
class TapsStep : public Step {
public:
    Taps row;
    Ref<Object> shows;
    Ref<ProgressBar> bar;
    int taps = 0;

    void use(const Taps& given);
    void begin() override;
    Routine byHand() override;
};
StepEntry taps(Taps row);

// Something happens by itself, or lasts until the player has closed what it shows.
StepEntry happens(const std::string& name, std::function<Routine()> what);
// Time to look at what he has done. When a level ends with it, the step before has won.
StepEntry pause(float seconds);
StepEntry pause(std::function<Routine()> what);
// Something happens once the player has tapped a tool where it lies in the tray.
StepEntry happensAtTap(const std::string& tool, const ToolLook& look, std::function<Routine(Step&)> what);

// Opens a view over the treatment and its tray, in which so many tools of its own are used, and closes it when all is done.
//     happens("Gum", [] { return lookCloser("GumView", "dentist/level-2/gum", 2, sewTheGum); })
Routine lookCloser(std::string name, Picture view, int tools, std::function<std::vector<StepEntry>(Object& view)> steps);
// The same with a treatment that brings its own tray.
Routine lookCloser(std::string name, Picture view, std::function<Treatment&(Object& view)> place);
