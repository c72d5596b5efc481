// What follows the last tool of a day: a panel with its stars; in after-care then a second one, on which the patient waits for
// his next day. Their Home leads to the screen with the coins.
#pragma once
#include "countdown.h"

namespace HairTransplant {
class GameplayEndScript : public Behaviour {
public:
    Appointment today;
    bool lastGameplay = false; // after-care: the second panel follows
    Ref<Object> ToolCompletePopup, GameplayEndPopup; // parked below the screen

    Routine GameplayEnd();
    void HomeClick(); // of the gear, too

private:
    Routine ShowToolPopup();
    Routine ShowNextGameplayPopup();
    Routine HomeButtonClick();
    Ref<Object> panel() const { return lastGameplay ? GameplayEndPopup : ToolCompletePopup; }
    bool stands = false, goes = false;
};
GameplayEndScript& addEndOfDay(Scene& scene, const Appointment& today);
} // namespace HairTransplant
