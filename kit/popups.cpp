#include "popups.h"
#include "kit.h"

static void open(const Ref<Object>& panel, float to, float seconds) {
    panel->grow(to).in(seconds).ease(Ease::Linear).realTime();
}

void Pause::PauseClicked() {
    object.toFront();
    pauseClicked = true;
    Exit_Vantor::stopExitPopUp = true;
    pausePopupParent->show();
    stop<&Pause::PausePopUpCloseDelay>();
    start<&Pause::PausePopupEnableDelay>();
}

Routine Pause::PausePopupEnableDelay() {
    open(popup, 1, 0.2f);
    co_await seconds(0.2f);
    game().timeScale = 0;
}

void Pause::ResumeClick() {
    stop<&Pause::PausePopupEnableDelay>(); // a quick Resume must not be overtaken by the pause
    Exit_Vantor::stopExitPopUp = false;
    game().timeScale = 1;
    open(popup, 0, 0.2f);
    start<&Pause::PausePopUpCloseDelay>();
}

Routine Pause::PausePopUpCloseDelay() {
    co_await seconds(0.5f);
    pausePopupParent->hide();
}

void Pause::Home() {
    Exit_Vantor::stopExitPopUp = false;
    Exit_Vantor::stopAtLoading = true;
    game().timeScale = 1;
    game().load("ModeSelection");
}

void PauseBtn::PauseBtnMethod() {
    game().timeScale = 0;
    pausePopup->show();
    open(pausePopup->childAt(1), 1, 0.15f);
}

void PauseBtn::Resume() {
    game().timeScale = 1;
    start<&PauseBtn::ResumeE>();
}

Routine PauseBtn::ResumeE() {
    open(pausePopup->childAt(1), 0, 0.2f);
    co_await seconds(0.3f);
    pausePopup->hide();
}

void PauseBtn::Home(std::string sceneName) {
    game().timeScale = 1;
    game().load(sceneName);
}

void QuitBtn::QuitBtnMethod() {
    quitPopup->show();
    open(quitPopup->childAt(1), 1, 0.15f);
    game().timeScale = 0;
}

void QuitBtn::QuitYes() {
    if (!isPauseEnable) game().timeScale = 1;
    game().quit();
}

void QuitBtn::No() {
    log("In");
    quitPopup->hide();
    if (!isPauseEnable) game().timeScale = 1;
}

void Exit_Vantor::firstFrame() {
    if (exitButtonGO) exitButtonGO->show(isMainMenu);
    start<&Exit_Vantor::EnableExitClick>();
}

void Exit_Vantor::everyFrame() {
    if (pointer().keyDown(Key::Back) && !stopAtLoading && Pause::pauseClicked) ExitClicked();
    if (pointer().developerKey(Key::S)) stop<&Exit_Vantor::AnimStopE>(), stop<&Exit_Vantor::EnableExitClick>();
}

void Exit_Vantor::ExitClicked() {
    object.toFront();
    cancel<&Exit_Vantor::ExitPopupCloseDelay>(); // it may still be closing
    exitPopupParent->show();
    open(popup, 1, 0.2f);
    if (!stopAtLoading) start<&Exit_Vantor::AnimStopE>(0.0f);
}

Routine Exit_Vantor::AnimStopE(float delay) {
    co_await seconds(delay);
    game().timeScale = 0;
    log("Stop Coroutine");
}

void Exit_Vantor::NoClick() {
    if (!Pause::pauseClicked) return;
    open(popup, 0, 0.2f);
    if (stopExitPopUp) {
        start<&Exit_Vantor::wait5sec>();
        return;
    }
    stop<&Exit_Vantor::AnimStopE>();
    game().timeScale = 1;
    later<&Exit_Vantor::ExitPopupCloseDelay>(0.21f);
}

Routine Exit_Vantor::wait5sec() {
    co_await realSeconds(0.5f);
    exitPopupParent->hide();
}

void Exit_Vantor::ExitPopupCloseDelay() { exitPopupParent->hide(); }

Routine Exit_Vantor::EnableExitClick() {
    auto word = [] { return std::string(stopAtLoading ? "true" : "false"); };
    log(word());
    co_await seconds(exitDelay);
    stopAtLoading = false;
    log("After " + word());
}

void Exit_Vantor::StopIEnum() {
    stop<&Exit_Vantor::AnimStopE>();
    stop<&Exit_Vantor::EnableExitClick>();
    stopAtLoading = true;
}

Exit_Vantor& addExitPopup(Scene& scene, bool isMainMenu) {
    Exit_Vantor& exit = scene.child("ExitPopup").add<Exit_Vantor>();
    Popup popup = addPopup(game().overlay(Layer::ExitPopup), "ExitPopup", "kit/panel-small", "Leave the game?");
    addButton(popup.panel, "ExitYes", "kit/button-red", "Yes", calling<&Exit_Vantor::YesClick>(exit)).at(-125, -90).scaled(0.88f);
    addButton(popup.panel, "ExitNo", "kit/button-green", "No", calling<&Exit_Vantor::NoClick>(exit)).at(125, -90).scaled(0.88f);
    exit.exitPopupParent = popup.parent;
    exit.popup = popup.panel;
    exit.isMainMenu = isMainMenu;
    return exit;
}
