// What works only where it passes, and a little farther from moment to moment: the brush on dirty nails, a cream on sore skin.
#pragma once
#include "kit/steps.h"

namespace HyperFootCare {

class Brush : public BeamStep {
public:
    float radius = 30; // at first

    void begin() override;
    Routine byHand() override;

private:
    void paint(size_t target);
};

} // namespace HyperFootCare
