// Tells that a patient's next day has opened while his last one is still on the screen.
#pragma once
#include "end-of-day.h"

namespace HairTransplant {
class NotificationPopup : public Behaviour {
public:
    Ref<Object> notifiPopup, icon, picture, trans; // trans: the dark layer behind the panel
    Ref<GameplayEndScript> day;
    bool isShowNotification = false;

    void ShowNotification(Appointment opened);
    void ShowNotificationPopup();
    void Cancel();
    void Home();

private:
    void IconAnimation();
    Routine announce();
};
NotificationPopup& addNotification(GameplayEndScript& end);
} // namespace HairTransplant
