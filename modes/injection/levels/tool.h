// A step of a level: the tool that comes in the tray, and what awaits it on the patient.
#pragma once
#include "engine/picture.h"
#include "game-manager.h"
#include "modes/injection/sound-bank.h"

namespace Injection {
// Where a tool comes to rest: its working end lies at the spot.
struct Spot {
    Vec2 at;
    float turned = 0, size = 1;
};

// Lets a tool follow the finger, wherever that comes down.
class ToolMovement : public Behaviour {
public:
    Vec2 Difference_Value{0, 40}; // from the finger, which would hide it
    bool CanTap = false;

    void firstFrame() override { later<&ToolMovement::EnableTap>(0.5f); }
    void everyFrame() override;
    void deactivated() override;
    void dragStarted() override {} // a press on the tool is meant for it, not for what lies behind

    void EnableTap() { CanTap = true; }
    bool IsPointerOverUIObject() const; // the finger is on something that answers to it by itself
    void clampPlayerMovement();

private:
    bool follows = false;
    Vec2 offset;
};

class InjectionTray : public Behaviour {
public:
    static inline Static<Ref<InjectionTray>> instance_;

    Vec2 in{0, -600}, out{0, -860};
    float DurationOfAnimation = 0.5f;

    void created() override { instance_ = Ref(this); }
    void TrayIn(Action action) { start<&InjectionTray::slide>(in, std::move(action)); }
    void TrayOut(Action action) { start<&InjectionTray::slide>(out, std::move(action)); }

private:
    Routine slide(Vec2 to, Action action);
};

// Has its turn when the one before is done: comes with the tray, waits to be used, goes back, and reports.
class Tool : public Behaviour {
public:
    Ref<Object> Tool_;      // what the finger drags; some steps have none
    Ref<Object> Mechanism_; // what awaits it on the patient
    Ref<Object> Hint_, ClipPostion, marks;
    Ref<GameManager> game;
    bool NonTryTool = false; // it needs no tray

    void ActivateTool();
    void Active();
    void HintActivate(bool OnOff);
    void pointTheWay(bool on); // a hand leads from the tool to where it is awaited
    void Clip();
    void DeActivateTool(Action action) { start<&Tool::DeActivateTool_>(std::move(action)); }
    void ToolWorkComplete();
    void sparkle();
    void offer(); // lies in the tray again

    // For the rows of a table: what is dragged, with its working end; and what waits at a spot.
    Object& hold(const Picture& picture, Vec2 workingEnd, float sizeInTray = 0.6f, float turned = 0);
    template <class T> T& await(Spot spot, Vec2 area = {90, 90});
    Object& mark(const Picture& picture, Vec2 place = {}); // something that shows on the patient
    void restAt(Spot spot);                                // where the mechanism is, too
    void hintTap(Vec2 away = {});                          // instead of the way from the tray

private:
    Routine DeActivateTool_(Action action);

    bool itsTurn = false;
    Vec2 workingEnd;
    float sizeInTray = 1, turnInTray = 0;
};

// What happens on the patient when the tool arrives. It begins once in each turn.
class Mechanism : public Behaviour {
public:
    Ref<Tool> tool;

    void activated() override { begun = false; }
    void touched(Collider& other) override;
    // What is seen as long as the step lasts; a side panel glides in from the edge of the screen.
    Object& panel(const std::string& name, const Picture& picture, Vec2 place);
    Object& sidePanel(const std::string& name, const Picture& picture, Vec2 place);

    void begin(); // what the arrival does, for steps that begin otherwise

protected:
    virtual Routine Work() { co_return; }
    bool isTool(const Collider& other) const;
    void putAway(); // the tool goes back to its tray, then the next one has its turn

    bool begun = false;
};

template <class T> T& Tool::await(Spot spot, Vec2 area) {
    T& mechanism = Mechanism_->box(area.x, area.y).add<T>();
    mechanism.tool = this;
    restAt(spot);
    return mechanism;
}

using Injection_Module::play;
} // namespace Injection
