/*
 * Darkens the screen and loads the next scene, which for most ways is chosen by a small function
 * that `change` calls after its second of waiting, so that the state of that moment decides.
 */
#include "scene-switch.h"

namespace Injection_Module {
void SwitchNextScene::switchtoDetailScene() {
    if (fade_) fade_->FadeIn();
    game().load("CharacterDetail_Injection");
}

void SwitchNextScene::switchtoGP2Scene() {
    go([] {
        // Patient 1 has no blood drawn and goes straight to the injection; for the others
        // sceneTypeBool decides between elbow and wrist.
        if (StaticVariables::CharacterSelect == 1) return "GamePlay4_Injection";
        return StaticVariables::sceneTypeBool ? "GamePlay2_Injection" : "WristGamePlay2";
    });
}

void SwitchNextScene::switchtoGP3Scene() {
    go([] { return StaticVariables::sceneTypeBool ? "GamePlay3_Injection" : "BloodTest3_Injection"; });
}

Routine SwitchNextScene::change(Choice scene) {
    if (fade_) fade_->FadeIn();
    co_await seconds(1);
    game().load(scene());
}

SwitchNextScene& addSceneSwitch(Scene& scene) {
    addCurtain<Fade>(game().overlay(Layer::Fade));
    return scene.add<SwitchNextScene>();
}
} // namespace Injection_Module
