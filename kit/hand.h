// The player's hand: the only one that reads the finger for tools. It knows no step. Who needs something done makes a Wish for a
// Move, and only as long as that lives can its tools be taken. The hint shows what is wished for.
//     Hand::Wish pull({.places = {plunger}, .way = {0, 90}});
//     while (pull->done < 1) co_await nextStep();
#pragma once
#include "tool.h"

class Hand : public Behaviour {
public:
    // A tool is brought to a place. Without tools a place is pressed; with a way, what rests there is pulled along it.
    struct Move {
        std::vector<Ref<Tool>> tools{};    // any of them
        std::vector<Ref<Object>> places{}; // those that are shown at this moment
        Vec2 way{};
        bool anywhere = false; // a press beside the place counts, too; when something is pulled it always does
        bool sweeps = false;   // the tool also goes to what the stroke has passed, one after the other
        bool searches = false; // what only its picture covers isn't meant
        enum { Falls, Hangs, GoesOn } inAir = Falls; // let go of there, the tool flies home, hangs there, or goes to the nearest place
        // How the hint shows it.
        enum Gesture { Lay, Wipe, Stay } gesture = Lay; // at the end of the way
        enum Press { Once, Often, Push, Hold } press = Once;
        bool tapsOn = false; // what can be pulled is shown to be tapped
        Ref<Object> sign{};  // there the hint leads instead
        bool quiet = false;  // not before the tool is taken

        // What has come of it.
        Ref<Object> on{};  // there the tool is, or the finger presses
        Ref<Tool> taken{}; // since somebody looked last
        int taps = 0;      // the same
        float done = 0;    // of the way, or of the time that the tool has to stay

        bool isOpen() const;
        Ref<Object> nearest(const std::function<bool(const Object&)>& which) const; // of its places, to the tool
    };
    class Wish {
    public:
        explicit Wish(Move what);
        Wish(const Wish&) = delete;
        ~Wish();
        Move* operator->() { return &move; }
        const Move* operator->() const { return &move; }

    private:
        Move move;
    };
    const Move* wished() const; // what comes first, for the hint

    Ref<Tool> holds;
    Vec2 finger;     // on the canvas, or where it was last
    Vec2 moved;      // in this step, as long as it is down
    float speed = 0; // canvas units a second
    bool presses() const; // the finger is down

    bool stays(const Object& place) const;                    // the tool is held there
    bool passed(const Object& place) const;                   // by this stroke
    bool goesOn(const Tool& tool, const Object& place) const; // this stroke takes it there next
    void endStroke() { stroke = {finger}; }                   // what it has passed belonged to the step that is over
    void letGo();                                             // something else moves the tool from now on
    void drop(bool refused = false);                          // it flies home

    void created() override;
    void everyFrame() override;

    // From a fingertip to the working end above it, and from there to the finger.
    static Vec2 aboveFinger(Vec2 finger);
    static Vec2 fingerBelow(Vec2 end);

private:
    Move* moveOf(const Tool* tool) const; // that needs it
    Tool* toolAt(Object* hit) const;
    void feel();
    void press();
    void refuse(); // what is pressed can't be taken now
    void goByItself(Move* wished);
    void take(Tool& tool);
    void carry();
    void fingerUp(const Move& wished);
    void follow(const Move* wished);
    void aim(const Move& wished);
    void touch(Move& wished);
    Ref<Object> liesOn(const Move& wished, bool roughly = true) const;
    void pressOrPull(Move& wished);

    std::vector<Move*> wishes;

    // The press that lasts, or was the last one.
    Ref<Tool> pressedTool;
    std::vector<Vec2> stroke;
    enum { Nothing, Carried, Worked } cameOf = Nothing;
    float slack = 0; // so far it only brings the tool to its spot, and pulls nothing yet
    Vec2 spot;
    Ref<Object> tappedOn;
    int taps = 0; // on that, for which nobody has waited yet
    double tappedAt = 0;
    struct Early { // dropped there before its turn
        Ref<Tool> tool;
        Vec2 at;
        double since;
    };
    std::vector<Early> early;

    // What it holds.
    enum {
        Follows, // the finger
        Glides,  // by itself, to its goal
        Waits,   // for a place that is still arriving
        Rests,   // nobody moves it: it hangs in the air, or a step takes it now
    } state = Follows;
    double since = 0;    // it is in that state
    Ref<Object> goal;
    Vec2 hangs, takenAt; // hangs: its end, seen from the finger
    float near = 0;      // so far from there it hasn't been brought anywhere
    Vec2 before;         // where its end was in the last step
    bool comes = false;        // it is still on its way to the finger
    bool pressedAgain = false; // it hung in the air
    bool droppedEarly = false; // before its turn, and goes there now
    Vec2 calmAt;         // here the finger rests,
    double calmSince = 0;
    Ref<Object> under; // and the tool lies on this,
    Vec2 restsAt;      // since the finger was there
};

Hand& hand();
