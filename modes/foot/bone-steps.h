// The tools that mend a broken bone, in a view that shows it through an opening.
#pragma once
#include "kit/steps.h"

namespace FootSurgery_Module {
// Places the bone, its pieces and the skin round it, whose owner is one of the leg patients.
void addBrokenBone(Object& view, const std::string& who);

StepEntry pieces();    // tweezers lay the broken ones on a tray, and bring new ones from it
StepEntry setBone();   // a clamp turns the lower part until it fits
StepEntry bonePlate();
StepEntry screws();    // one for each hole of the plate
StepEntry screwdriver();
} // namespace FootSurgery_Module
