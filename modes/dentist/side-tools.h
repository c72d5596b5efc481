// What stands beside the mouth and is at hand in all its treatments: oxygen, which cheers the patient up, and the hook
// that sucks up the water.
#pragma once
#include "engine/particles.h"
#include "mouth.h"

namespace Dentist {
// It may be taken at any time, but not while another tool works or holds something. It calls for attention now and then.
class SideTool : public Step {
public:
    float pause = 5;                   // between two pulses
    bool pulses = false, used = false; // used: as long as it isn't needed again, it doesn't call for attention

    SideTool() { wish.shown.quiet = true, heals = false; } // the hint belongs to the treatment itself
    void begin() override;
    bool open(size_t target) const override;
    void everyFrame() override;

private:
    Routine goes();
};

class Oxygen : public SideTool {
public:
    Ref<Particles> oxygenParticles;
    Routine work() override;
};

class Suction : public SideTool {
public:
    Ref<Object> water;
    Routine work() override;
    Routine waterComesBack();
};

void addSideTools(Object& scene, Mouth& mouth);
} // namespace Dentist
