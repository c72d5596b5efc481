// The blood-group test: a syringe, three tubes that react or don't, and a look through the microscope.
#pragma once
#include "germ-hunt.h"
#include "vein-tools.h"

namespace Injection_Module {
class InjectionTool;

class GameManagerScript : public Behaviour {
public:
    Ref<Object> bloodTestTube1, bloodTestTubes, injectionParent; // bottle, tubes, and the syringe's tray
    Ref<InjectionTool> movingInjection;
    Ref<Object> handhint, hint3, finalPopup, Timer, bubbleParticles;
    int totalBloodResult = 0, num1 = -1, num2 = -1; // the tubes that react
    std::vector<Ref<Object>> bloodShow;
    std::vector<Ref<Image>> resultSpots; // on the result card
    Picture clottedSpot;
    std::string bloodTypeText;
    Ref<Text> bloodText;
    Ref<RotationTween> needleTweenRotate_;

    void firstFrame() override;
    void bloodFillingDone() { start<&GameManagerScript::swapBottleAndTubes>(); }
    void bloodShowInTube(int num);
    void FinalPopupShow() { start<&GameManagerScript::showResult>(); }
    Routine open();
    Routine swapBottleAndTubes();
    Routine showResult();
};

// Draws blood from the bottle; then a tap drops it into a tube, or the plunger pushes it onto a slide.
class InjectionTool : public PlungerTool {
public:
    Ref<GameManagerScript> gameManager_;
    Ref<Object> workParent;         // where it hangs over the tubes
    Ref<Object> hint2, hint3, hint4; // pull, where to next, press
    std::vector<Ref<Object>> tubehints, bloodDrop, bloodmix; // one for each tube
    Ref<Tool> nextSlide;
    Ref<Object> nextToolHint, bloodInGlass;
    Ref<Image> bloodInTestTube;
    Ref<Collider> plunger, glass;
    int count = 0, BloodTubeNo = -1;
    bool injectionfillBool = false, injectionInsertBool = false, bloodDropBool = false;
    bool toolUseFirst = true, isInTesting = false;
    bool testTubeExistBool = true; // tubes, not the slide

    void canMoveEnable() override;
    void touched(Collider& other) override;
    void fillingDrag() override;
    void pointerDownDrop();

    Routine intoBottle(Vec2 place);
    Routine overTarget(Vec2 place);
    Routine fillingDone();
    Routine dropInto(int tube);
    Routine squirtingDone();

protected:
    void pickedUp() override;
    void backInTray() override;
};

// The slide with the blood, on its way to the microscope.
class bloodSampleGlassTool : public Tool {
public:
    Ref<Object> particles, BloodParticlesPanel;

    void canMoveEnable() override;
    void touched(Collider& other) override;
    Routine look();
};

// Cells that drift to and fro for ever.
class CellsMove : public Behaviour {
public:
    void firstFrame() override;
};

// The lens has found the infected cell.
class OncollionOpen : public Behaviour {
public:
    Ref<MoveTheHole> movehole_;
    Ref<Object> BackButton_;

    void touched(Collider& other) override;
};
} // namespace Injection_Module
