// What the five instruments of the check-up have in common.
#pragma once
#include "hints.h"
#include "kit/tool.h"
#include "sound-bank.h"

namespace Injection_Module {
class GamePlay1Manager;

// Where an instrument goes on one patient, seen from the patient's middle.
struct Placement {
    Vec2 spot;
    float size = 1, turn = 0;
    Vec2 hint = spot; // where the hand leads to
};

// A tool that snaps into its place on the patient. A hand shows the way there while it waits in the tray, and
// a pale copy marks the place while it is carried.
class CheckUpTool : public Tool {
public:
    std::string colliderObjectName; // its target
    Placement place;
    Ref<GamePlay1Manager> gameMangaer1_;
    Ref<Object> hintObject; // the pale copy
    Ref<HintPlayer> hintHath_;

    void touched(Collider& other) override;
    void canMoveEnable() override;
    void HintObjectPositionSet(); // aims the hand
    void PlayHathHint_();
    void OffHints();

protected:
    virtual void placed() = 0; // begins its work

    void pickedUp() override;
    void droppedElsewhere() override;
    void positionSet();
    void workDone(); // with sparks
};

// Gives a tool its marks on the patient; `layer` lies above him, with its origin in his middle.
void dressCheckUpTool(CheckUpTool& tool, Object& layer, const ToolLook& look, const Placement& place);
} // namespace Injection_Module
