// The player's hand. A drag goes one way: the finger moves the hand, that carries a tool, and a step awaits what comes of it and
// treats the patient. Who needs something done makes a Wish, and only as long as that lives can its tools be taken:
//     Hand::Wish pull({.places = {plunger}, .way = {0, 90}});
//     while (pull.done < 1) pull.done += (co_await pull).pulled;
#pragma once
#include "tool.h"

class Hand : public Behaviour {
public:
    // What the player is to do; only who wishes it changes this. A tool is brought to a place. Without tools a place is pressed; with a
    // way, what rests there is pulled along it.
    struct Move {
        std::vector<Ref<Tool>> tools{};    // any of them
        std::vector<Ref<Object>> places{}; // those that are shown at this moment
        Vec2 way{};
        bool anywhere = false; // a press beside the place counts, too; when something is pulled it always does
        bool sweeps = false;   // the tool also goes to what the stroke has passed, one after the other
        // Let go of there, the tool flies home, or hangs there; or it goes on to the place that he was bringing it to, if to any.
        enum { Falls, Hangs, GoesOn } inAir = Falls;
        // How the hint shows it.
        enum Gesture { Lay, Wipe, Stay } gesture = Lay; // at the end of the way
        enum Press { Once, Often, Push, Hold } press = Once; // Often, Push: who presses longer goes on tapping
        Ref<Object> sign{};  // there the hint leads instead
        bool quiet = false;  // not before the tool is taken
        float done = 0;      // of the way, or of the work: the last part of a way goes by itself

        // Of its places, to the tool.
        Ref<Object> nearest(const std::function<bool(const Object&)>& which = [](const Object&) { return true; }) const;
    };
    // What he has done since he was last asked: only the hand tells it.
    struct Done {
        Ref<Object> on{};  // there the tool is, or the finger presses
        Ref<Tool> taken{};
        int taps = 0;
        float pulled = 0;  // this part of the way
    };
    class Wish : public Move {
    public:
        explicit Wish(Move what);
        Wish(const Wish&) = delete;
        ~Wish();
        const Ref<Object>& on() const { return has.on; }
        void anew() { has.on = nullptr; } // where the tool lies already, or what is still pressed, is told once more

        // `co_await wish`: in the next step
        bool await_ready() const { return false; }
        void await_suspend(Routine::Handle routine) { nextStep().await_suspend(routine); }
        Done await_resume() { return std::exchange(has, {.on = has.on}); }

    private:
        Done has;
        friend Hand;
    };
    const Wish* wished() const; // what comes first, for the hint
    static bool isAsked();      // there is something that the player can do

    Vec2 finger;     // on the canvas, or where it was last
    Vec2 moved;      // in this step, as long as it is down
    float speed = 0; // canvas units a second
    bool presses() const { return pointer().down; }
    Tool* holds() const { return held.tool && held.tool->inHand() ? held.tool.get() : nullptr; }

    // This stroke, or the last one: what it has passed, and how far it has gone on from where it was nearest to a place.
    bool passed(const Object& place) const;
    Vec2 goneOn(Vec2 from) const;

    static constexpr double longAgo = -100;
    double refusedAt = longAgo, leftAt = longAgo; // when a tool belonged nowhere there, and when he let go of one at work

    void everyFrame() override;
    void lateFrame() override;

    // Where a finger lets go for a place: right below it, as the working end hangs above the fingertip, or no further from it than
    // the tool is held behind its end.
    static Vec2 aboveFinger(Vec2 finger);
    static Vec2 fingerBelow(Vec2 end);
    static float behindEnd(const Tool* tool);

private:
    // From one press to the next.
    struct Stroke {
        Ref<Object> on{}; // that was pressed,
        Ref<Tool> tool{}; // and that he means
        std::vector<Vec2> path{{}};
        double since = longAgo, restsSince = longAgo;
        enum { Nothing, Carried, Worked } cameOf = Nothing;
        float slack = 0; // so far it only brings the tool to its spot, and pulls nothing yet
        Vec2 spot{};
    };
    // From one tool to the next.
    struct Held {
        Ref<Tool> tool{};
        enum State {
            Comes,   // to the finger: what lies between isn't meant
            Follows, // the finger
            Glides,  // by itself, to its goal
            Rests,   // nobody moves it: it hangs in the air, or a step takes it now
        } state = Rests;
        Ref<Object> goal{};   // there it glides, or lies as long as the finger rests
        Vec2 hangs{}, end{};  // its end: seen from the finger, and on the canvas in the step before
        Vec2 from{};          // here the finger has taken it, or it has worked: close by it was brought nowhere,
        bool hung = false;    // unless he has taken it out of the air
        Vec2 restsAt{};       // about here the finger moves, since then
        double restsSince = 0;
    };
    struct Early { // dropped there before its turn, or before the place has come
        Ref<Tool> tool;
        Vec2 at;
        double since;
    };

    Wish* wishFor(const Tool* tool) const;
    void feel();
    bool keepsTapping() const;
    void press();
    bool takes() const;
    Tool* toolAt(Object* hit) const;
    void answerTooEarly();
    void pressOn(Wish& wish);
    void pressOrPull(Wish& wish);
    void goByItself();
    void take(Tool& tool);
    void carry();
    void fingerUp(const Wish* wish);
    bool isBrought() const;
    void follow(const Wish* wish);
    void aim(const Wish& wish);
    void touch(Wish& wish);
    Ref<Object> meant(const Wish& wish, const Tool& tool, Vec2 at) const;
    void drop(const std::string& sound = "tool-drop");
    void refuse();
    void letGo();

    std::vector<Wish*> wishes;
    bool down = pointer().down; // as it feels the finger: one that rests may tap on
    int taps = 0;               // on one thing, for which nobody has waited yet
    Stroke stroke;
    Held held;
    std::vector<Early> early;
};

Hand& hand();
