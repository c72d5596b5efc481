// The player's hand. A drag goes one way: the finger moves the hand, that carries a tool, and a step awaits what comes of it and
// treats the patient. Who needs something done makes a Wish, and only as long as that asks can its tools be taken:
//     Hand::Pull pull({plunger}, {0, 90});
//     while (pull.progress < 1) pull.progress += (co_await pull).pulled;
#pragma once
#include "tool.h"

// How the hint shows a wish. The hand doesn't look at it.
struct ForHint {
    Ref<Object> sign{}; // there it leads instead
    bool quiet = false; // not before its tool is in the hand
    bool rubs = false;  // strokes to and fro
    bool lasts = false; // the finger stays down
    bool taps = false;  // on what may also be pulled
};

class Hand : public Behaviour {
public:
    // What the player has done since it was last awaited.
    struct News {
        Ref<Object> on{}; // there the tool is, or the finger presses
        Ref<Tool> taken{};
        bool tapped = false; // quick taps are told one by one
        float pulled = 0;    // this part of the way
    };
    using Which = std::function<bool(const Object& place)>;
    // What the player is to do at one of some places. Who wishes it writes this, and the hand its news.
    class Wish {
    public:
        std::vector<Ref<Object>> places; // also hidden ones, which don't count until they are shown
        float progress = 0;              // so much of it is done
        ForHint shown;

        Wish() = default;
        Wish(const Wish&) = delete;
        virtual void ask() { asks = true; } // from now on,
        virtual void end();                 // until now
        bool isAsked() const { return asks; }
        const Ref<Object>& on() const { return news.on; }
        void anew() { news.on = nullptr; } // where the tool is already is told once more; what is pressed, at the next press
        Ref<Object> first(const Which& which = [](const Object&) { return true; }) const; // of those that are shown

        // `co_await wish`: in the next step
        bool await_ready() const { return false; }
        void await_suspend(Routine::Handle routine) { nextStep().await_suspend(routine); }
        News await_resume();

    protected:
        ~Wish() = default;

        News news;
        int untold = 0;     // taps
        Ref<Object> tapped; // last
        bool asks = false;
        friend Hand;
    };
    // A tool is brought to a place.
    class Bring : public Wish {
    public:
        std::vector<Ref<Tool>> tools; // any of them
        bool sweeps = false;          // the tool also goes to what the stroke has passed, one after the other
        bool whileHeld = false;       // it works only as long as he holds it there
        bool sprays = false;          // it needs not be as close as what touches
        bool inTurn = false;          // brought before it was asked for, it has to be brought again
        // Let go of elsewhere, the tool flies home, or hangs there; or it goes on to the place that he was bringing it to.
        enum { Falls, Hangs, GoesOn } inAir = Falls;

        ~Bring() { Bring::end(); }
        void ask() override;
        void end() override;
        Ref<Object> nearest(
            Vec2 to, const Which& which = [](const Object&) { return true; }) const;
    };
    // A place is pressed.
    class Press : public Wish {
    public:
        enum How {
            Once,
            Often, // who presses longer goes on tapping
            Rests  // a finger that is already there counts
        } how = Once;
        bool anywhere = false; // a press beside the place counts, too
        Ref<Tool> tool{};      // that is to be tapped

        Press() = default;
        explicit Press(std::vector<Ref<Object>> places, How how = Once, ForHint shown = {});
        ~Press() { Press::end(); }
        void ask() override;
        void end() override;

    protected: // of a stroke, as the hand tells
        virtual void begins();
        virtual void goesOn() {}
        virtual void stops();
        Ref<Object> placeUnder(const Ref<Object>& hit) const;
        void isTapped(const Ref<Object>& place);
        friend Hand;
    };
    // What rests there is pulled along a way, wherever the finger presses. It may also be tapped.
    class Pull : public Press {
    public:
        Vec2 way; // its last part goes by itself

        Pull(std::vector<Ref<Object>> places, Vec2 way, ForHint shown = {});

    protected:
        void begins() override;
        void goesOn() override;
        void stops() override;
    };

    std::vector<Bring*> bringing; // those that ask now
    std::vector<Press*> pressing;
    Bring* wishFor(const Tool* tool) const;
    static bool playerIsAsked(); // there is something that he can do

    Vec2 finger;                                    // on the canvas, or where it was last
    Vec2 moved;                                     // in this step, as long as it is down
    float speed = 0;                                // canvas units a second
    bool presses() const { return pointer().down; } // without a break, also while a resting finger taps on
    Tool* holds() const { return pointer().carried ? pointer().carried->look<Tool>() : nullptr; }
    void letGo(); // whoever moves the tool elsewhere has it from here

    // This stroke, or the last one: what it has passed, and how far it has gone on from where it was nearest to a place.
    bool passed(const Object& place) const;
    Vec2 goneOn(Vec2 from) const;

    static constexpr double longAgo = -100;
    double refusedAt = longAgo, leftAt = longAgo; // when a tool belonged nowhere there, and when he let go of one at work

    void everyFrame() override;
    void lateFrame() override;

    // Where a finger lets go for a place: right below it, as the working end hangs above the fingertip, or no further from it
    // than the tool is held behind its end.
    static Vec2 aboveFinger(Vec2 finger);
    static Vec2 fingerBelow(Vec2 end);
    static float behindEnd(const Tool* tool);

private:
    // From one press to the next.
    struct Stroke {
        Ref<Object> on{}; // that was pressed,
        Ref<Tool> tool{}; // and that he means
        std::vector<Vec2> path{{}};
        double since = longAgo, movedAt = longAgo; // last, however little
        enum { Nothing, Carried, Worked } cameOf = Nothing;
        float slack = 0; // so far it only brings the tool to its spot, and pulls nothing yet
        Vec2 spot{};
    };
    // From one tool to the next.
    struct Held {
        enum State {
            Comes,   // to the finger: what lies between isn't meant
            Follows, // the finger
            Glides,  // by itself, to a place
            Rests,   // nobody moves it: it hangs in the air, or a step takes it now
        } state = Rests;
        Ref<Object> glidesTo{};
        Ref<Object> centredOn{}; // it moves about that as the finger about `restsAt`
        Vec2 hangs{}, end{};     // its end: seen from the finger, and on the canvas in the step before
        Vec2 from{};             // here the finger has taken it, or it has worked: close by it was brought nowhere,
        bool hung = false;       // unless he has taken it out of the air
        Vec2 restsAt{};          // about here the finger stays, since then
        double restsSince = 0;
    };
    struct Early { // dropped there before its turn, or before the place has come
        Ref<Tool> tool;
        Vec2 at;
        double since;
    };

    void feel(bool before); // the finger
    void press();
    void release();
    bool takes() const;
    void take(Tool& tool);
    void carry();
    void sendOn(const Bring* wish);
    bool isBrought() const;
    void follow();
    void aim(const Bring& wish);
    void touch(Bring& wish);
    Ref<Object> meant(const Bring& wish, const Tool& tool, Vec2 at) const;
    void sendHome(const std::string& sound = "tool-drop");
    void refuse();

    bool isAwaited(const Tool& tool) const;
    Tool* toolAt(Object* hit) const;
    void answerTooEarly();
    void goByItself();
    bool keepsTapping() const;

    bool feltDown = pointer().down; // one that rests where taps are asked goes up and down for it
    int taps = 0;                   // on one thing, for which nobody has waited yet
    Stroke stroke;
    Held held;
    std::vector<Early> early;
};

Hand& hand();
