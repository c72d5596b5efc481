// Tools that take hold of what they treat: tweezers and a clamp for little monsters, and pickers for shards and pins.
// While one holds something it doesn't follow the finger, which now works on what is held.
#pragma once
#include "kit/tween-player.h"
#include "tool.h"
#include "utilities.h"

namespace HyperFootCare {

// A tool of the foot, and the area with all that it treats. Both are hidden until their turn.
struct Placed {
    Ref<Object> tool, region;
};

// The sole is as large as the screen, toes up: the arch lies around (25, -110), the ball of the foot around (60, 80) and is
// 440 wide and 170 high.
Placed addTweezer(Tray& tray, Object& sole);
Placed addPicker(Tray& tray, Object& sole, TagAssigner::Tags what); // Glass or Pin

// How far the finger has pulled, looked at a moment after it has set out, so that a quick pull can be told from a slow one.
class Pull {
public:
    void begin(Vec2 place) { intpos = place, tapedOnPoint = true, since = -1; }
    void end() { tapedOnPoint = false; }
    bool over(float least); // it can be judged now, once
    Vec2 way() const { return pointer().position - intpos; }

private:
    Vec2 intpos;
    bool tapedOnPoint = false;
    double since = -1;
};

// Hangs on a monster, the first thing on its target.
class MonsterTool : public CareTool {
public:
    Ref<Object> Pimple, PimpleParent;
    bool Collition_Stayed = false;

    void touched(Collider& other) override;

protected:
    void release(); // the monster is gone
};

// Squeezes it as long as the finger is down, until it bursts.
class Twizer : public MonsterTool {
public:
    Ref<Object> TwizerImage;
    Vec2 PumpSize{0.14f, 0.14f}, MaxPimpleSize{1.6f, 1.6f}, Twizer_Scale_Vector{0.1f, 0.1f};
    float TimeToPump = 0.3f, AnimateTime = 0.3f, Twizer_Rotation_Vector = 8;

    void everyFrame() override;
    void pointTheWay() override;

private:
    void OnPress();
    double pumpedAt = -1;
};

// Shakes it with short swipes, and a quick one flicks it away.
class Clipper : public MonsterTool {
public:
    Vec2 ShakeSize{0.35f, 0.35f};
    float TimeToPump = 0.5f;

    void touched(Collider& other) override;
    void fingerEntered() override;
    void everyFrame() override;
    void pointTheWay() override;
    void ToolWorkCompleted();

private:
    void OnPress();
    Pull swipe;
    bool gripped = false; // by another press than the one that brought it
};

// Its jaws close on a thing, and pull it out at once or by halves.
class Picker : public CareTool {
public:
    int TotalObjectCount = 0;
    Ref<Object> pickable_, pickableParent_; // what it holds, and the wound
    Ref<Object> picker_Object_, Frount, Back;
    Vec2 litePull_{6, 18}, completePull_{50, 170};
    float time_Picker_Animation = 0.1f, Frount_object_Close = 0, Back_object_Close = 0;
    bool Collition_Stayed = false, halfpick = false;
    Vec2 TwizzerIntialPostion;
    Pull tug;

    void firstFrame() override { TwizzerIntialPostion = picker_Object_->position; }
    void touched(Collider& other) override;
    void parted(Collider& other) override;
    void pressed() override { pointer_down(true); }
    void pointer_down(bool value);
    void pointTheWay() override;
    void Pick_Half(Vec2 to);
    void Pick_Completely(Vec2 to);

private:
    void pull(Vec2 to);
    void OpenPicker();
    void SetIntialPostion();
    void turnJaws(float front, float back);
};

// Tells how far the finger pulls what the picker holds.
class Picker_Pull : public Behaviour {
public:
    Ref<Picker> picker;
    float HalfPick = 10, FullPick = 30;

    void everyFrame() override;
};

// Little pictures that fly apart.
void splash(Vec2 worldPlace, const Picture& drops, int burst = 14, float spin = 0);

} // namespace HyperFootCare
