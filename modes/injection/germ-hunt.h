// The germ hunt: a scope is steered over the skin, and what it finds is treated.
#pragma once
#include "scene-switch.h"
#include "kit/tool.h"
#include "sound-bank.h"

namespace Injection_Module {
// A stick on the screen; the arrow keys work too.
class Joystick : public Behaviour {
public:
    Ref<Object> knob;
    float reach = 70;
    Vec2 axes; // -1 to 1 each
    bool held = false;

    void everyFrame() override;
    void pressed() override { held = true; }
    void released() override { held = false; }
};
} // namespace Injection_Module

// Follows the finger while it may, unless that is on the stick.
class MoveTheHole : public Behaviour {
public:
    bool canMove = false;
    Ref<Injection_Module::Joystick> stick;

    void everyFrame() override;
};

namespace Injection_Module {
class joyStickController : public Behaviour {
public:
    Ref<Joystick> Controller;
    Ref<Object> maskImage;
    bool isJoyStickEnable = true, sound = false;

    void everyFrame() override;

private:
    float owed = 0;
};

class LaserTool;

// What the scope finds: the pimple, then three bacteria in any order, then the germ.
class maskCollideWithGerms : public Behaviour {
public:
    Ref<joyStickController> joystick_;
    Ref<Object> maskImg;
    int toolCount = 0;
    std::vector<Ref<Tool>> toolEnable; // antiseptic, laser, dropper
    Ref<Collider> boxColl_;
    Ref<LaserTool> laserTool_;
    Ref<Object> laserParent, DropperGerm, MoveHint;
    Ref<MoveTheHole> moveTheHole;

    void touched(Collider& other) override;
    void laserGermParentEnable() { toolCount++, laserParent->show(); }
    void DropperGermEnable() { toolCount++, DropperGerm->show(); }
    void joystickEnable();
};

class GamePlay3Manager : public Behaviour {
public:
    Ref<Object> finalPopup;

    void finalPopupEnable() { start<&GamePlay3Manager::end>(); }
    Routine end();
};

// What the three tools share: they glide to their work, go home, and leave the screen.
class HuntTool : public Tool {
public:
    Ref<maskCollideWithGerms> maskCollideWithGerms_;

protected:
    void work(Collider& target, Vec2 spot, float time);
    Routine goHome();
};

class AnticepticTool : public HuntTool {
public:
    Ref<Image> droppingImg; // the liquid that runs from the bottle
    Ref<Object> droppedImg;

    void touched(Collider& other) override;
    Routine treat(Ref<Object> pimple);
};

class LaserTool : public HuntTool {
public:
    int bacteriaCount = 0, currentBacteria = 0;
    Ref<Object> laserLight;
    bool laserAnimBool = false;

    void touched(Collider& other) override;
    Routine treat(Ref<Object> bacterium);
    Routine blink();
};

class DropperTool : public HuntTool {
public:
    Ref<Object> drop, droppedImg, germ, BloodParticleTesting;
    Ref<Image> dropperImg;
    Picture dropperSprite[2];
    Ref<GamePlay3Manager> gameManager3_;
    bool dropperDown = false;

    void touched(Collider& other) override;
    void pressed() override { dropperPointerDown(); }
    void dropperPointerDown();
    Routine attach();
    Routine squeeze();
};
} // namespace Injection_Module
