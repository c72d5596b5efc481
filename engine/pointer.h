// The finger: one pointer, mouse or touch, in canvas units. Without a press nothing is entered.
#pragma once
#include "maths.h"
#include "ref.h"
#include <deque>
#include <set>
#include <string>
#include <vector>

class Object;
class Behaviour;
class Collider;

enum class Key { Back, Left, Right, Up, Down, Space, A, B, D, E, Q, R, S, T, W };

class Pointer {
public:
    Vec2 position; // also without a press
    Vec2 moved;    // since the step before
    Vec2 pressedAt;
    bool down = false, wentDown = false, wentUp = false;
    Vec2 worldPosition() const;

    // What is in the hand, with all that hangs under it: its owner moves it. Taking stops its running movement; what it
    // touches at that moment counts anew.
    void take(Object& object);
    void letGo();
    Ref<Object> carried;
    bool holdsOn = false; // it stays there without a press

    bool keyDown(Key key) const { return keysDown.contains(key); } // in this step
    bool keyHeld(Key key) const { return keysHeld.contains(key); }
    bool developerKey(Key key) const; // the same, with the developer switch only

    // From the device or a play script. Each press and release gets a step of its own.
    void feed(Vec2 position, bool down) { fed.push_back({position, down}); }
    void feedKey(Key key, bool down);
    void swiped(); // what it pressed on isn't tapped
    void end();    // at once, as when the window loses the focus: everything is let go of, nothing counts as tapped
    void sceneGone();

    void run();

    // The topmost thing that would take a press there, whatever would answer to it.
    struct Hit {
        Ref<Object> object;
        bool throughCollider = false;
    };
    Hit hitAt(Vec2 canvasPoint, const Object* except = nullptr);
    void changed() { listIsOld = true; }

private:
    // What could take a press, the topmost first: asked several times in each step, and seldom another.
    struct Present {
        Object *object, *root;
        bool heard; // somebody would answer
        int frame;  // that cuts it off, or -1
    };
    struct Cut {
        Object* object;
        int outer; // the frame around it
    };
    std::vector<Present> present;
    std::vector<Cut> frames;
    bool listIsOld = true;
    void list(Object& object, Object& root, bool heard, int frame);
    bool cutOff(int frame, Vec2 world) const;

    void press();
    void move();
    void release(bool mayTap = true);
    void tellAll(const Ref<Object>& object, void (Behaviour::*handler)());

    struct Sample {
        Vec2 position;
        bool down;
    };
    std::deque<Sample> fed;
    std::set<Key> keysDown, keysHeld, keysFed;
    Ref<Object> pressed, dragged, entered, released;
    bool throughCollider = false, pulled = false, dragging = false; // pulled: not a mere tap
};

// The nearest point of the world that the camera sees.
Vec2 withinView(Vec2 place);

// The nearest object from here upwards that hears a kind of pointer event (Behaviour::Press, Drag, Enter).
Object* listener(Object* from, unsigned kind);
