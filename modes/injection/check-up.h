// The check-up: who watches over it, and its five instruments in the order of their turns.
#pragma once
#include "blood-pressure.h"
#include "check-up-tool.h"
#include "mini-game.h"
#include "scene-switch.h"
#include "kit/patient.h"

namespace Injection_Module {
// The patient pulls a face at every tool and smiles when it has done its work. In the middle of the check-up
// the second tray takes the place of the first.
class GamePlay1Manager : public Behaviour {
public:
    Ref<Patient> Character;
    Ref<Tool> bpTool_, OxygenTool_; // the first tool of each tray
    Ref<Object> toolLayer1, toolLayer2;
    Ref<Object> popupGP, popupPanel; // between the trays

    void firstFrame() override { start<&GamePlay1Manager::hintEnable>(); }

    Routine hintEnable();
    void smileAnim() { Character->feelFor(Patient::Happy, 1); }
    void PainAnim();
    void DisablePainAnim() { Character->calm(); }
    void PopupPanelEnable();
    void PopupPanelClose();
    void ToolLayerMove();
    Routine oxygemMaskHintEnable();
};

// The cuff for the arm. Its pump measures the blood pressure.
class BPTool : public CheckUpTool {
public:
    Ref<BPToolScript> pump;

    void firstFrame() override;
    void BPToolDone();
    Routine MoveBack();

protected:
    void placed() override { pump->BPReaderToolAnimateForward(); }
};

// The thermometer for the mouth. A big scale beside the patient shows how the temperature rises.
class ThermometerTool : public CheckUpTool {
public:
    Ref<Object> thermometerBack;
    Ref<Image> thermometerBar;

    Routine scaleTemperatureBar();
    Routine MoveBack();

protected:
    void placed() override;
};

// The stethoscope for the chest, with a screen that shows the heartbeat. It ends the first tray.
class SthethoTool : public CheckUpTool {
public:
    Ref<Object> SthethoscopeMachine, health1, health2;

    Routine sthethoToolCall();
    Routine MoveBack();

protected:
    void placed() override;
};

// The oxygen mask: three deep breaths.
class OxygenTool : public CheckUpTool {
public:
    Ref<Object> OxygenParticles;

    Routine oxygenToolDone();
    Routine MoveBack();

protected:
    void placed() override;
};

// The tablet. It is swallowed, and the ball-and-brick game shows what it does inside.
class TabletTool : public CheckUpTool, public IMinigameCallerTool {
public:
    Ref<SwitchNextScene> switchNextScene_;

    void MinigameDone() override { start<&TabletTool::ToolWorkDone>(); }
    Routine ToolDone();
    Routine ToolWorkDone();

protected:
    void placed() override;
};
} // namespace Injection_Module
