// How the dentist's patients live: their faces, a head that sways while it waits, and what blinks and smiles on the wall.
#pragma once
#include "engine/tween-components.h"
#include "kit/patient.h"

namespace Dentist {
// The head of a patient sways.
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

// One face at a time, on a patient.
class Expression : public Behaviour {
public:
    Ref<ScaleTween> trembling; // he trembles
    Ref<SwayingHead> head;

    void created() override;
    void smile() { feel(Patient::Happy); }
    void calmDown() { feel(Patient::Calm); }
    void beBrave() { feel(Patient::Brave); }
    void hurt() {
        feel(Patient::Pain);
        later<&Expression::smile>(4);
    }
    void tremble() {
        feel(Patient::Pain);
        trembling->enable();
    }
    void sways() { head->sway(); }
    void holdsStill() { head->holdStill(); }

private:
    void feel(Patient::Face face);
};
} // namespace Dentist
