// What is done for a foot, and what for a hand: each places it with its troubles, and gives the steps that it needs.
#pragma once
#include "kit/treatment.h"

namespace HyperFootCare {

constexpr int footLevels = 8;
std::vector<StepEntry> careForFoot(Object& foot, const std::string& who,
                                   int level); // beyond the last level it is as chance wants
std::vector<StepEntry> careForHand(Object& hand, const std::string& who);

} // namespace HyperFootCare
