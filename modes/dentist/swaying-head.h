// A patient's head sways while he waits.
#pragma once
#include "kit/patient.h"

namespace Dentist {
class SwayingHead : public Behaviour {
public:
    void created() override;
    void firstFrame() override { sway(); }
    void lateFrame() override;
    void sway();
    void holdStill(); // and is upright

private:
    Routine swaying();
    Ref<Object> neck;
};
} // namespace Dentist
