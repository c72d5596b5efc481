// The player's hand: the only one that reads the finger for tools. It knows no step. Who needs a tool somewhere makes a Wish, and
// only as long as that lives can the tool be taken.
#pragma once
#include "tool.h"

class Hand : public Behaviour {
public:
    struct Wish {
        std::vector<Ref<Tool>> tools;    // any of them; without one, the finger itself
        std::vector<Ref<Object>> places; // those that are shown at this moment
        bool sweeps = false;             // it also goes to what the stroke has passed, one after the other
        Ref<Tool> taken{};               // since somebody looked last
        Ref<Object> on{};                // there it is now

        Wish(std::vector<Ref<Tool>> tools, std::vector<Ref<Object>> places, bool sweeps);
        Wish(const Wish&) = delete;
        ~Wish();
        bool isOpen() const;
        Ref<Object> nearest(const std::function<bool(const Object&)>& which) const; // to the tool
    };

    Ref<Tool> holds;
    Vec2 finger;        // on the canvas
    bool keeps = false; // it hangs there without a press

    bool stays(const Object& place) const;  // the tool is held there
    bool passed(const Object& place) const; // by this stroke
    bool uses(const Tool& tool, const Object& place) const { return pressed.get() == &tool && (pointer().down || passed(place)); }
    void keep(bool on);
    void letGo();                                        // something else moves the tool from now on
    void drop(bool refused = false);                     // it flies home
    Routine tap(Ref<Tool> tool, float patience = 1e9f);  // where it lies; taps that came before count, too

    void everyFrame() override;

    // From a fingertip to the working end above it, and from there to the finger.
    static Vec2 aboveFinger(Vec2 finger);
    static Vec2 fingerBelow(Vec2 end);

private:
    Tool* pressedOn() const;
    Wish* wishFor(const Tool* tool) const;
    void take(Tool& tool, Vec2 from);
    void goByItself();
    void follow();
    void fingerUp(Wish& wish);
    Ref<Object> liesOn(const Wish& wish) const;

    std::vector<Wish*> wishes;
    Ref<Tool> pressed; // by the press that lasts, or was the last one
    std::vector<Vec2> stroke;
    int taps = 0, idle = 0; // idle: steps in which nobody has moved the tool
    std::vector<std::pair<Ref<Tool>, Vec2>> early; // dropped there before their turn
    Vec2 hangs, takenAt, calmAt, before; // hangs: the tool's end, seen from the finger
    double calmSince = 0;
    bool worked = false; // since it was taken
    bool used = false;   // the press has held something,
    bool earned = false; // or has done something, and is not refused any more
    bool pressedAgain = false; // since it hangs there
    Ref<Object> glidesTo, caught;
    Vec2 caughtAt; // by the finger
};

Hand& hand();
