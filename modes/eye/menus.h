// What the clinic's menus share: a title that hops, and the way to the next room.
#pragma once
#include "kit/effects.h"

namespace Eye {
HoppingWords& addTitle(Object& parent, const std::string& words, float letters);
Routine throughLoading(float loads); // the screen darkens, and a lens turns for so many seconds
} // namespace Eye
