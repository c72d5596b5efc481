// The healing potion: three herbs in the order of the recipe, which chance picks.
#pragma once
#include "engine/game.h"

namespace FootSurgery {
Routine brewPotion(Ref<Image> dropper); // which is filled with it
} // namespace FootSurgery
