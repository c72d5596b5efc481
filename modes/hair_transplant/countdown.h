// The time until a patient's next day, which also goes on while the game is closed.
#pragma once
#include "department.h"

namespace HairTransplant {
class Countdown : public Behaviour {
public:
    Appointment day; // that it opens
    Ref<Text> text;
    Ref<Image> bar;
    Event opened; // also if that was while it wasn't shown

    void activated() override { runs = true; }
    void everyFrame() override;

private:
    void show(float left);
    bool runs = false;
};
Countdown& addCountdown(Object& parent, const Appointment& day, Vec2 place);
} // namespace HairTransplant
