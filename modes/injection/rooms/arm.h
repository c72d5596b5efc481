// The patient's arm on the table, and what is done there: rows for the treatments of several rooms.
#pragma once
#include "engine/tween-components.h"
#include "kit/syringe.h"

namespace Injection {
void shine(bool on); // a lamp over the arm; the rest of the room grows dark

// Stays on the arm where it is put. A tap tightens it, a later one takes it off.
class Belt : public PutStep {
public:
    Ref<Object> strap; // its end, which slides

    Routine work() override;
    void stretch(bool tight);
};

// Fills with blood at the syringe.
class BloodTube : public PutStep {
public:
    Ref<Image> blood;
    Ref<Object> bag; // comes when it is full

    Routine work() override;
};

class Arm {
public:
    Arm(Scene& scene, Vec2 at, Vec2 puncture);

    StepEntry belt() const;
    StepEntry tighten() const; // taps on the belt
    StepEntry loosen() const;
    StepEntry fist() const;     // the hand closes
    StepEntry release() const;  // it opens again, and the vein goes
    StepEntry findVein() const; // nine taps bring it out
    StepEntry swab() const;
    StepEntry needle() const;
    StepEntry bottle() const;
    StepEntry intoBag() const;
    StepEntry takeOut() const; // of the needle
    StepEntry cotton() const;
    Action hidesVein() const;
    StepEntry fill() const; // a syringe at the vial
    StepEntry inject() const;
    StepEntry plaster() const;

private:
    Ref<Scene> scene;
    std::string who;
    Vec2 at, puncture;
};
} // namespace Injection
