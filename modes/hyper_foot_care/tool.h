// The tools of the foot care, which follow the finger and work where they touch what carries their own tag. Whoever leads
// a treatment, of a foot or of a hand, says when they may move and work.
#pragma once
#include "kit/tool.h"

namespace HyperFootCare {

// Leads the treatment of this scene.
class Leader : public Behaviour {
public:

    enum MovementType { FingerPotion, ReleventFingerPostion }; // the tool comes under the finger, or moves as it moves
    MovementType movementType = FingerPotion;
    bool ToolCanMove = true;  // not while it holds something
    bool toolCanWork = false;
    float toolDelayTime = 0.5f; // from the moment a tool comes until it may work
    Event CallNextTool;         // a tool has done its work, once
    Ref<Object> limb;           // what is treated; the pictures before and after show it
    bool fingerIsFree = false;  // it is down, and not on a button or a panel

    void everyFrame() override;
    void OpenCanWork(); // what the tool in the hand touches already counts now
    virtual bool isLastStep() const = 0;
    void lastMarkGone() const; // of this step; with that of the last one, the level is won
    void LevelCompleted();     // all tools are done, and what was treated can be seen
    void showResult();
};
Leader& leader();

const std::string& patientHere(); // as in kit/patient.h: foot, hand and face are his

// What a tool and its targets have in common.
class TagAssigner : public Behaviour {
public:
    enum Tags { Trimmer, Twizer, Scrubber, nailCutter, Gangagi, SoapPartical, Clipper, Glass, Pin };
    Tags tags = Trimmer;
};
Object& tagged(Object& object, TagAssigner::Tags tag);

// On the root of a tool, whose origin is its working tip.
class MoveMe : public Behaviour {
public:
    static constexpr Vec2 aboveFinger{0, 20}; // there its tip is, so that the finger on a target counts, too
    float Difference_Value_X = 0, Difference_Value_Y = 0; // from its middle to the tip
    float deltaX = 0, deltaY = 0;                         // from the finger to the tip, where it moves as the finger moves
    Ref<Tray> tray; // it lies there until it is taken

    void hang(Vec2 tip); // it lies in the tray by its middle
    void activated() override;
    void everyFrame() override;
    void dragEnded() override {} // it can be taken hold of
    void This_ToolWorkCompleted(); // flies away and makes way for the next one

private:
    void take();
    bool finished = false;
};

// What every tool does alike. Its own work begins where `counts` says yes.
class CareTool : public Behaviour {
public:
    bool UseVibration = true;

    bool counts(const Collider& other) const; // it may work, is in the hand, and this is one of its targets
    void ToolWorkCompleted();                 // sparkles and ends its step, once
    void lateFrame() override { pointTheWay(); }
    virtual void pointTheWay(); // the hint leads to the nearest target that is left

protected:
    Ref<Object> nearestTarget() const;
    Ref<MoveMe> moveMe() const { return object.lookUpwards<MoveMe>(); }
    bool done = false;

private:
    Ref<Object> goal;
};

// Places a hidden tool in the tray, with a trigger area around the tip of its picture.
Object& addCareTool(Tray& tray, const std::string& name, const Picture& picture, TagAssigner::Tags tag, float reach = 30);

// A brush has been moved from one place to another: where it has been meanwhile.
void alongStroke(Vec2 from, Vec2 to, float radius, const std::function<void(Vec2)>& dot);

} // namespace HyperFootCare
