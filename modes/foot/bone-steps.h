// The tools that mend a broken bone, in a view that shows it through an opening.
#pragma once
#include "kit/steps.h"

namespace FootSurgery {
// Places the bone, its pieces and the skin round it, whose owner is one of the leg patients.
void addBrokenBone(Object& view, const std::string& who);

StepEntry pieces();  // tweezers lay the broken ones on a tray, and bring new ones from it
StepEntry setBone(); // a clamp turns the lower part until it fits
StepEntry bonePlate();
Spots holesOfPlate();
StepEntry screws(const Spots& holes);      // one for each
StepEntry screwdriver(const Spots& holes); // each hurts, and the patient is glad after the last one
StepEntry drill(const Spots& holes);       // for operations: nothing hurts
} // namespace FootSurgery
