// The gift after the last level.
#pragma once
#include "engine/game.h"

namespace Heart {
// A box over the level. Tapped, it opens, shows the surgeon's diploma, and leads to the levels.
void showGift();
Object& addDiploma(Object& parent); // hangs in the hall from then on
} // namespace Heart
