// A treatment is a row of steps, each of which has its turn when the one before is done:
//     treat(scene, addTray(scene, 3), {
//         rub({.tool = "Swab", .look = {.held = "injection/vein/swab"}, .spots = {{{-46, 160}}}, .leaves = "injection/vein/alcohol"}),
//         put({.tool = "Plaster", .look = {.held = "injection/injection/plaster-held"}, .spots = {{{-46, 160}}}}),
//     });
// steps.h has the kinds that there are. A new one is a class:
//     step<Feather>("Feather", {.held = "dentist/tools/feather"}, {{{0, 90}}})
#pragma once
#include "effects.h"
#include "hint.h"
#include "patient.h"

using Names = std::vector<std::string>;

// Where a tool works: its working end comes to the point `at`.
struct Spot {
    Vec2 at{};
    float turned = 0, size = 1; // how the tool lies there
    std::string name{};         // of the target; that of the tool "Swab" is the "SwabSpot"
    Vec2 area{90, 90};
    std::string on{};               // it is counted from this part, and moves with it
    std::string clears{}, brings{}; // parts that go there, and come, which aren't seen until then
};
using Spots = std::vector<Spot>;

// Pictures of one kind that have to go: "Boil1", "Boil2" and so on. If there are fewer than places, they begin anew. Each has
// its spot, which keeps its size, and is otherwise as `like`.
Spots addTroubles(Object& on, const std::string& name, const std::vector<Picture>& pictures, const std::vector<Vec2>& places,
                  float size = 1, Spot like = {.area = {110, 110}});
// When the action is called: all at once would frighten. Until then they are pale, or not there yet.
Action seenLater(Object& on, const Spots& troubles, float pale = 0.6f);
// The same the other way round, also of what steps have left: `.done(dissolves({"Belt", "Vein"}))`.
Action dissolves(const Names& parts);

class Treatment;
struct StepEntry;

// One turn: the player brings the tool to a target, and does there what `byHand` tells; what needs no player follows in `work`;
// and so on until all targets are treated. What was hidden goes on where it was.
class Step : public Behaviour {
public:
    Step() { lastsHidden = true; }

    struct Target {
        Ref<Object> object;
        Spot spot;
        bool treated = false;
        float kept = 0; // so long the tool was there, if it has to be
        Ref<Object> clears{}, brings{};
    };
    std::string name;
    Ref<Treatment> treatment;
    Ref<Tool> tool; // some steps have none
    std::vector<Target> targets;
    Event begins, taken, done, ends; // taken: the tool, each time. done: by the player; the rest follows by itself

    Hand::Bring wish;         // what the player is to do: to bring the tool to one of the targets,
    Hand::Press press;        // or to press one, if there is no tool
    bool inOrder = false;     // one target after the other
    float keepFor = 0;        // so long the tool has to be kept on each target before that is reached
    bool isPause = false;     // the player has done his part before
    bool heals = true;        // an instrument that only measures doesn't
    Ref<ProgressBar> keptBar; // how long it was

    // What a kind of step tells.
    virtual Routine turn();
    virtual Routine byHand(); // what the player does on the target `at`; by default, bringing the tool was all
    virtual Routine work();   // what then goes on by itself; by default, its parts change
    virtual void begin();
    virtual void getReady() {}                     // before each target
    virtual bool open(size_t target) const;        // it is waiting to be treated
    virtual std::vector<Ref<Tool>> choice() const; // any of these will do
    virtual void over(size_t) {}                   // as long as the tool has to be kept there,
    virtual void left(size_t) {}                   // and when it no longer is
    virtual Routine putAway();                     // when all targets are treated
    virtual void showTargets();                    // those that are open, as long as he is to bring something there
    virtual float turnedInHand() const;            // the tool: as it will lie there

    Routine bring();    // until the tool is on an open target, or one is pressed
    void layDown();     // the tool lies there, and the hand is free
    void changeParts(); // what the spot in work clears goes, and what it brings comes
    Hand::Wish& wished() { return tool ? static_cast<Hand::Wish&>(wish) : press; }
    bool isOn(const Target& target) { return wished().on() && wished().on() == target.object; }
    bool isHeld() { return isOn(here()); } // the tool on the target `at`, or the finger still presses there
    void setTreated(size_t target) { targets[target].treated = true; }
    bool allTreated() const { return std::ranges::all_of(targets, &Target::treated); }
    void playerIsDone();                       // only who has work within his work says it
    Routine toolTapped(float patience = 1e9f); // until the player has tapped the tool, in its tray or at work

    bool itsTurn() const { return phase == Asks || phase == WorksUnheld; }
    bool worksUnheld() const { return phase == WorksUnheld; } // the tool needn't be held there, or no longer
    bool isOver() const { return phase == Waits; }
    bool playerHasDone = false; // his part; perhaps it still moves

    // Something on the patient, and something beside him that glides in when it is shown.
    Object& mark(const Picture& picture, Vec2 place = {});
    Object& mark(const Picture& picture, const Spot& where);
    Object& sidePanel(const std::string& name, const Picture& picture, Vec2 place);
    void hurts(float seconds);
    void sparkle(size_t target);

protected:
    Routine finish();
    int at = -1; // the target in work,
    Target& here() { return targets[size_t(at)]; }
    void showDone(float part) { wished().progress = part; } // the hint's ring fills with the player's own work

private:
    Routine worksAlone();
    Routine ask(); // the hand, as soon as there is something to do
    void showWhere();
    Routine keep(); // the tool there, as long as it has to be
    bool goesOn() const;
    bool liesIdle() const;

    enum Phase { Waits, Asks, WorksUnheld, Leaves } phase = Waits; // asks: the player to bring the tool, or to hold it there
    void stopAsking(Phase then);
};

class Treatment : public Behaviour {
public:
    std::vector<Ref<Step>> steps;
    size_t now = 0;
    Ref<Tray> tray;
    Ref<Object> targets, marks, panels; // marks: what is done to the patient; panels: what shows beside him
    Ref<Object> sparks;
    Event finished;
    bool isPart = false; // of another one, such as a close-up: that tells how well the patient is by now

    void begin(size_t step = 0);
    void next();
    size_t lastWork() const; // the last step but for any pause after it
    Step* current() const { return now < steps.size() ? steps[now].get() : nullptr; }
    Step& operator[](const std::string& name) const;
    Step& make(const StepEntry& row);
    // Parts of the body, or what steps have left on it: that of the step "Belt" is called by its name.
    void dissolve(const Names& names, float to = 0);
    Object& part(const std::string& name) const;
};

// What is done with a step, or without asking for it: `[](Step& step) { step.hurts(1); }`, or `lastMove`.
struct ForStep : std::function<void(Step&)> {
    template <class Do> ForStep(Do what) {
        if constexpr (std::invocable<Do&, Step&>) function::operator=(std::move(what));
        else function::operator=([what](Step&) { what(); });
    }
};

// A row of the table.
struct StepEntry {
    std::string name;
    std::function<Step&(Treatment&, const std::string& name)> make; // without it, the step of that name has its turn again

    std::vector<std::pair<Event Step::*, ForStep>> heard{};

    StepEntry then(ForStep action) const;  // when it is over
    StepEntry done(ForStep action) const;  // as soon as the player has done his part
    StepEntry taken(ForStep action) const; // each time its tool is taken
    StepEntry lies(Spot where) const;      // there the tool waits for its turn, not in the tray; unseen if that is hidden
    StepEntry kept(float seconds) const;   // so long the tool has to be kept there before it works, also with breaks
    StepEntry sleeps() const;              // from the end of this step on the patient sleeps,
    StepEntry wakes() const;               // or wakes again, also in his portrait
    StepEntry with(ForStep change) const;  // whatever else its step needs, once that is made
};
inline StepEntry again(std::string name) { return {std::move(name), {}}; }
// Steps that have their turn at the same time, each with a tool of its own, for the player to choose. It is over with the
// last one.
StepEntry together(const std::string& name, const std::vector<StepEntry>& entries);

// Places a treatment in a scene, or in a close-up, and begins it after a moment; or never, until somebody else does.
constexpr float never = -1;
Treatment& treat(Object& scene, Tray& tray, const std::vector<StepEntry>& steps, float after = 1);

// Makes a step of a kind. It has a tool of its own, unless the tray has one of that name already, and targets. `how` is a row,
// which the step takes with `use`, or a function that is given the step.
//     step<Brush>("Brush", {.held = "dentist/tools/brush"}, {{{0, 90}}}, [](Brush& step) { … })
template <std::derived_from<Step> T, class How = void (*)(T&)>
StepEntry step(
    const std::string& tool, const ToolLook& look, Spots spots, How how = [](T&) {});
// The same where the row names tool, look and spots: step<Brush>(Rub{.tool = "Brush", …})
template <std::derived_from<Step> T, class Row, class Then = void (*)(T&)>
StepEntry step(
    const Row& row, Then then = [](T&) {}) {
    return step<T>(row.tool, row.look, row.spots, [=](T& made) { made.use(row), then(made); });
}
// Without a tool: a press on a target begins the work.
template <std::derived_from<Step> T, class How = void (*)(T&)>
StepEntry stepByHand(
    const std::string& name, Spots spots, How how = [](T&) {});

void placeTool(Step& step, const std::string& tool, const ToolLook& look);
void placeTargets(Step& step, const Spots& spots);

template <class T, class How> void make(T& step, const How& how) {
    if constexpr (requires { how(step); }) how(step);
    else step.use(how);
}
template <std::derived_from<Step> T, class How> StepEntry stepByHand(const std::string& name, Spots spots, How how) {
    return {name, [=](Treatment& treatment, const std::string& own) -> Step& {
                T& made = treatment.object.child(own + "Step").template add<T>();
                made.name = own, made.treatment = treatment;
                placeTargets(made, spots);
                make(made, how);
                return made;
            }};
}
template <std::derived_from<Step> T, class How>
StepEntry step(const std::string& tool, const ToolLook& look, Spots spots, How how) {
    return stepByHand<T>(tool, {}, [=](T& made) {
        placeTool(made, tool, look);
        placeTargets(made, spots);
        make(made, how);
    });
}
