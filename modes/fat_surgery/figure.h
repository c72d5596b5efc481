// The patients of the fat surgery are round before their operations and slim after them.
#pragma once
#include "kit/patient.h"

namespace FatSurgery {
constexpr float veryRound = 1.25f, lessRound = 1.12f, slim = 1;
Patient& addFigure(Object& parent, const std::string& who, float roundness);   // from head to hips
Patient& addStanding(Object& parent, const std::string& who, float roundness); // on his feet
Patient& addLying(Object& parent, const std::string& who, float roundness);    // in bed
} // namespace FatSurgery
