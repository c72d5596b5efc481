// The way from one treatment to the next: the screen goes dark, and a second later the patient's next scene begins.
#pragma once
#include "kit/fade.h"
#include "state.h"

namespace Injection_Module {
class Fade : public Curtain {}; // each scene of the department has its own

class SwitchNextScene : public Behaviour {
public:
    Ref<Fade> fade_;

    void firstFrame() override { fade_ = findFirst<Fade>(); }

    void switchtoDetailScene();
    void switchtoGP1Scene() { go([] { return "GamePlay1_Injection"; }); }
    void switchtoGP2Scene();
    void switchtoGP3Scene();
    void switchtoGP4Scene() { go([] { return "GamePlay4_Injection"; }); }
    void switchtoFinalScene() { go([] { return "FinalScreen_Injection"; }); }
    void switchtoGP1Scene_BloodDraw() { go([] { return "GamePlay2_BD_Injection"; }); }
    void switchtoCheckUp_BloodDraw() { go([] { return "GamePlay1_BD_Injection"; }); }

private:
    using Choice = const char* (*)(); // made when the screen is dark
    void go(Choice scene) { start<&SwitchNextScene::change>(scene); }
    Routine change(Choice scene);
};

// Gives a scene its curtain and its switcher.
SwitchNextScene& addSceneSwitch(Scene& scene);
} // namespace Injection_Module
