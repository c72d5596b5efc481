#include "last-popup.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/preferences.h"
#include "kit/sound-controller.h"
#include "shell/level-end.h"

namespace FootSurgery_Module {
void LastPopup::CheckLevelLock() {
    if (level < 12) MyUtils::SetBool("level_" + std::to_string(level + 1) + "_unlock_Foot", true);
    MyUtils::SetInt("Surgery" + std::to_string(std::min(level + 1, 12)), 1);
}
void LastPopup::PopUpScaleUp() {
    if (leaving()) return;
    levelComplete();
    SoundController::PlayGoodJobSound();
}
void LastPopup::OkClicked(bool) { leaveFor("SelectionScene_FootSurgery"); }

LastPopup& playFootLevel(Scene& scene, int level, Action next) {
    LastPopup& last = scene.child("LastPopup").add<LastPopup>();
    last.level = level;
    Popup popup = addPopup(game().overlay(Layer::Messages), "FinishPop", "kit/panel-small", "Well done!");
    popup.panel.scaled(1);
    last.FinishPop = popup.parent;
    addButton(popup.panel, "Ok", next ? "kit/button-blue" : "kit/button-green", "OK", [&last] { last.OkClicked(true); }).at(next ? -125 : 0, -90).scaled(0.88f);
    if (next) addButton(popup.panel, "Next", "kit/button-green", "Next", next).at(125, -90).scaled(0.88f);
    playLevel({.won = [&last] { last.CheckLevelLock(); }, .between = Level::HomeKeepsLevel, .popup = popup.parent});
    return last;
}
} // namespace FootSurgery_Module
