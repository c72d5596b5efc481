// Pausing, quitting, and the question that the Back key asks.
#pragma once
#include "engine/game.h"
#include "preferences.h"

// A pause with Resume and Home.
class Pause : public Behaviour {
public:
    static inline Static<bool> pauseClicked{true}; // the exit popup acts only while it is true

    Ref<Object> pausePopupParent, popup;

    void PauseClicked();
    void ResumeClick();
    void Home();
    Routine PausePopupEnableDelay();
    Routine PausePopUpCloseDelay();
};

// A plainer one. The popup's second child is the panel that opens and closes.
class PauseBtn : public Behaviour {
public:
    Ref<Object> pausePopup;

    void PauseBtnMethod();
    void Resume();
    void Quit() { game().quit(); }
    void Home(std::string sceneName);
    Routine ResumeE();
};

// Asks whether to quit; knows whether the screen is loading or paused.
class QuitBtn : public Behaviour {
public:
    Ref<Object> quitPopup; // its second child is the panel
    bool isLoading = false;
    bool isPauseEnable = false; // the settings' pause holds the time

    void QuitClicked() { QuitBtnMethod(); }
    void QuitBtnMethod();
    void QuitYes();
    void No();
};

// The Back key's question. It is not asked while scenes change.
class Exit_Vantor : public Behaviour {
public:
    static inline Static<bool> stopExitPopUp;       // a pause is open below: No leaves the time stopped
    static inline Static<bool> stopAtLoading{true}; // a scene is changing
    static inline Static<Ref<Exit_Vantor>> exit;

    Ref<Object> exitPopupParent, popup, exitButtonGO;
    bool isMainMenu = false;
    float exitDelay = 3;

    void created() override { exit = Ref(this); }
    void firstFrame() override;
    void everyFrame() override;

    void ExitClicked();
    void YesClick() { game().quit(); }
    void NoClick();
    void StopIEnum(); // before a scene change: Back is ignored until the next scene has settled
    void ExitPopupCloseDelay();
    Routine AnimStopE(float delay);
    Routine EnableExitClick();
    Routine wait5sec();
};

// Places the exit popup of a scene, above everything but advertisements.
Exit_Vantor& addExitPopup(Scene& scene, bool isMainMenu = false);
