// The time until a patient's next day, which also goes on while the game is closed.
#pragma once
#include "department.h"

namespace HairTransplant {
class RealTimeCounter : public Behaviour {
public:
    Appointment day; // that it opens
    Ref<Text> timerText;
    Ref<Image> bar; // not everywhere
    Event opened; // also if that was while it wasn't shown

    void activated() override { isStartTimer = true; }
    void everyFrame() override;
    void DisplayTime(float seconds);

private:
    bool isStartTimer = false;
};
RealTimeCounter& addCountdown(Object& parent, const Appointment& day, Vec2 place);
} // namespace HairTransplant
