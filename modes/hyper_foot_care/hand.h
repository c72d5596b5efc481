/*
 * Declares what places a hand's troubles and returns its steps.
 */
#pragma once
#include "kit/treatment.h"

namespace HyperFootCare {

std::vector<StepEntry> careForHand(Object& hand, const std::string& who);

} // namespace HyperFootCare
