// A patient of the fat surgery as he is seen from head to hips, round before his operations and slim after them.
#pragma once
#include "kit/patient.h"

namespace FatSurgery {
constexpr float veryRound = 1.35f, lessRound = 1.15f, slim = 1;
Patient& addFigure(Object& parent, const std::string& who, float roundness);
} // namespace FatSurgery
