// The surgeon's hand has to be calm. A hasty one is warned: the screen blinks red around its caption.
#pragma once
#include "engine/game.h"

namespace Heart {
// For rows whose tool is pressed: after a hasty press all begin anew; only the last may just come again.
int calmPresses(int before, int all);
// For lines: whoever draws too quickly has to wait.
bool hastyStroke();
} // namespace Heart
