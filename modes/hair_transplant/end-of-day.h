// What follows the last tool of a day: a panel with its stars; in after-care then a second one, on which the patient waits for
// his next day. Their Home leads to the screen with the coins.
#pragma once
#include "countdown.h"

namespace HairTransplant {
class EndOfDay : public Behaviour {
public:
    Appointment today;
    bool waits = false;                   // after-care: the second panel follows
    Ref<Object> starsPanel, waitingPanel; // parked below the screen

    Routine end();
    void homePressed(); // of the gear, too

private:
    Routine showStars();
    Routine showWaiting();
    Routine goHome();
    Ref<Object> panel() const { return waits ? waitingPanel : starsPanel; }
    bool stands = false, goes = false;
};
// A panel waits beside the screen.
constexpr float parked = -1000;
void slideIn(const Ref<Object>& popup, float after = 0);
void slideAway(const Ref<Object>& popup, float to = parked);
EndOfDay& addEndOfDay(Scene& scene, const Appointment& today);
} // namespace HairTransplant
