// The potion that lets new hair grow: three of nine bottles, as the recipe says, go into a bowl, and what comes of it onto the
// head.
#pragma once
#include "kit/steps.h"

namespace HairTransplant {
Routine mixPotion();
StepEntry pourPotion(const std::vector<Vec2>& places);
} // namespace HairTransplant
