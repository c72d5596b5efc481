// Tells that a patient's next day has opened while his last one is still on the screen.
#pragma once
#include "end-of-day.h"

namespace HairTransplant {
class NextDayNews : public Behaviour {
public:
    Ref<Object> popup, icon;
    Ref<EndOfDay> day;
    bool announced = false;

    void dayOpened(Appointment opened);
    void open();
    void close();
    void goHome();

private:
    void shakeIcon();
    Routine announce();
};
NextDayNews& addNotification(EndOfDay& end);
} // namespace HairTransplant
