// The tools of the blood draw and of the injection.
#pragma once
#include "fist.h"
#include "scene-switch.h"
#include "kit/tool.h"

namespace Injection_Module {
// Rubs something onto the arm: each stroke over the target shows more of it, until all of it is there.
class RubTool : public Tool {
public:
    std::string target;
    Ref<Image> medicine; // what appears on the arm; may carry a progress bar and a hint
    Ref<Object> nextToolHint;
    float SpeedOfWork = 0.1f, CottonAlpha = 0, fadeTime = 1;

    void firstFrame() override;
    void touched(Collider& other) override;

protected:
    virtual void stroked() {}
    virtual void done() { start<&RubTool::finish>(); }
    Routine finish(); // back to the tray, and on to the next tool
    void showProgress(float part);
};

// The alcohol swab before the needle.
class CottonTool : public RubTool {
public:
    CottonTool() { target = "alcoholSwapColor", fadeTime = 2; }
};

// The cotton on the puncture. After the blood draw it ends the scene.
class CottonRubTool : public RubTool {
public:
    Ref<Image> veins;
    int gamplayNum = 2;
    Ref<SwitchNextScene> switchNextScene_;

    CottonRubTool() { target = "cottonMedicine"; }

protected:
    void stroked() override;
    void done() override { start<&CottonRubTool::leave>(); }
    Routine leave();
};

class SyrengeTool;

// Stays on the arm where it is put; a tap tightens it, a later one opens it.
class BeltFixTool : public Tool {
public:
    Ref<Object> hint2, belt2, beltMoveBackHint, syrengeMoveOuthint; // belt2: its end, which slides
    Ref<TapOnHandScript> tapOnHand_;
    Ref<SyrengeTool> syrengeTool_;
    bool beltStretchEnable = false, beltMoveForward = false, beltMoveReverse = false;

    void touched(Collider& other) override;
    void tapped() override { beltStretchFunction(); }
    void beltStretchFunction();
    void beltMoveBackEnable() { beltStretchEnable = beltMoveReverse = true; }
    Routine placed();
};

// Finds the vein, and leaves it at a tap when the blood is drawn.
class SyrengeTool : public Tool {
public:
    Ref<Collider> syrengeBoxColl; // where the bottle is attached
    Ref<Object> nextToolHint, syrengeMoveOutHint, particles, hintObject;
    Ref<TapOnHandScript> tapOnHand_;
    bool syrengeMoveOutBool = false, wristGamePlay = false;

    void canMoveEnable() override;
    void touched(Collider& other) override;
    void pressed() override { syrengePointerDown(); }
    void syrengePointerDown();
    Routine intoTheVein();
    Routine outOfTheArm();
};

// Fills with blood at the syringe and goes into the bag.
class bloodBottleTool : public Tool {
public:
    Ref<Object> nextHint, syrengeMoveOuthint, movingBloodParticles, medicineBag, beltMoveBackHint;
    Ref<Image> bloodfillingImg, movingSyrenge;
    Ref<PositionTween> ToolLayer; // the tray; backwards it slides out
    Picture syrengeWithBlood, syrengeWithoutBlood;
    Ref<SyrengeTool> syrengeTool_;
    Ref<BeltFixTool> beltFixTool_;
    bool bottleCollideWithSyrenge = false, wristGamePlay = false;
    float FillSpeedDelay = 0.0001f, FillSpeed = 0.005f;

    void ObjectBeginDrag() override;
    void ObjectEndDrag() override;
    void touched(Collider& other) override;
    Routine fill();
    Routine reachable();
    Routine bottleMoveToBag(Ref<Object> bag);

private:
    Vec2 atSyringe() const { return wristGamePlay ? Vec2{256, -365} : Vec2{268, -263}; }
};

// A syringe whose plunger the finger moves, a small step at each of its movements.
class PlungerTool : public Tool {
public:
    Ref<Object> injectionHandle, fluidFill; // the plunger, and what is in the barrel
    float SpeedOfWork = 2, liquidFillAmount_ = 0.016f;
    bool injectionHandleBool = false; // the plunger can be moved
    Vec2 lastTouchPosition;

    virtual void fillingDrag() = 0; // at every movement of the finger on the plunger

protected:
    void movePlunger(float way) {
        injectionHandle->position.y += way;
        fluidFill->scale.y += way < 0 ? liquidFillAmount_ : -liquidFillAmount_;
    }
};

// Is filled at the vial and emptied into the arm.
class InjectionToolScript : public PlungerTool {
public:
    Ref<Object> hint2, hint3, hint4; // pull the plunger, bring it to the arm, push the plunger
    Ref<Object> nextToolHint, particles, injectionRedPoint;
    Ref<Collider> injectionColl;
    bool fillMedicineBool = false, insertBool = false, toolFinishBool = false, toolUseFirst = true;

    void touched(Collider& other) override;
    void fillingDrag() override;
    Routine ontoVial();
    Routine fillingEnd();
    Routine intoArm();
    Routine injectionEnd();
    Routine comeBack();

protected:
    void pickedUp() override;
    void backInTray() override;

private:
    void step(float way);
};

// The plaster, and with it the end.
class SaniplastTool : public Tool {
public:
    Ref<SwitchNextScene> switchNextScene_;

    void touched(Collider& other) override;
    Routine ToolDone();
};
} // namespace Injection_Module
