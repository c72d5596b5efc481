// The tools of the treatment: the finger takes one out of the tray and brings it to the patient.
#pragma once
#include "engine/game.h"
#include "engine/tween-components.h"

// What a scene may leave out, such as a hint.
inline void showIf(const Ref<Object>& object, bool on = true) {
    if (object) object->show(on);
}

// Whatever can have its turn: tools, but also buttons and steps without a tool.
class Wakeable {
public:
    virtual ~Wakeable() = default;
    virtual void canMoveEnable() = 0;
};

// Waits in its tray until it is woken, follows the finger, and flies home when it is let go of elsewhere. What it
// does on the patient is its own: override touched() and ask `reaches(other, "Target")` there.
class Tool : public Behaviour, public Wakeable {
public:
    Ref<Image> toolRaycast;                       // while it takes hits, the tool can be picked up
    Ref<Object> moveableParent, stationaryParent; // above everything, and the tray
    Ref<Object> stationaryGO, moveableGO;         // how it looks in the tray, and in the hand
    Ref<Collider> boxCollider2D_;                 // on only while it is in the hand
    Ref<ScaleTween> tweenScaleOfTool_;            // its pulse while it waits to be taken
    Ref<Object> hint;                             // shown while it waits
    Ref<Object> nextTool, finishParticles;
    Vec2 stationartyPos; // its place in the tray: where it stands at first, unless the scene gives another
    bool homeIsGiven = false;
    bool canMove = true;

    Vec2 fingerOffset; // where it hangs, seen from the finger
    float homeTime = 0.4f, restTime = 0.31f; // the flight home, and when it looks at rest again
    Ease homeEase = Ease::OutBack;
    bool soundOnDrop = true;

    void firstFrame() override {
        if (!homeIsGiven) stationartyPos = object.position;
    }
    void livesAt(Vec2 home) { stationartyPos = home, homeIsGiven = true; }
    void dragStarted() override { ObjectBeginDrag(); }
    void dragged() override { ObjectDrag(); }
    void dragEnded() override { ObjectEndDrag(); }

    void canMoveEnable() override;
    virtual void ObjectBeginDrag();
    virtual void ObjectDrag();
    virtual void ObjectEndDrag();

    Routine nextTap();  // at rest again after a drop elsewhere
    Routine MoveBack(); // home after its work, and on to the next tool

protected:
    virtual void pickedUp() {}
    virtual void droppedElsewhere() {}
    virtual void backInTray(); // after a drop elsewhere

    // Whether a touch is the tool's own arrival: in the hand, at a target of this name.
    bool reaches(const Collider& other, std::string_view target) const;
    void arrive(Collider& target); // stops following the finger; the target takes no second drop
    void flyHome();
    void lookAtRest(bool rest);
};

// Places a tool in a tray with its two looks. It sleeps until it is woken.
struct ToolLook {
    Picture rest, held;
    Vec2 collider{90, 90};
    Vec2 colliderOffset{}; // where the working end is
};
void dressTool(Tool& tool, Object& layer, const ToolLook& look);
template <class T> T& addTool(Object& tray, Object& layer, const std::string& name, Vec2 place, const ToolLook& look) {
    T& tool = tray.child(name).at(place).add<T>();
    dressTool(tool, layer, look);
    return tool;
}

// A place on the patient that tools are brought to.
Object& addTarget(Object& parent, const std::string& name, Vec2 place, Vec2 size);
