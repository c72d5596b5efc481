// Levels 5 to 7 look at the heart from near by, through a window over the open chest.
#pragma once
#include "chest.h"

namespace Heart {
inline const std::string closeUps = "heart/close-ups/";

// The one row of such a level. Its steps say what is done in the window; tools come one by one. With the player's last
// move the level is won, and when the window closes, the heart in the chest is well.
StepEntry lookThroughWindow(const std::string& name, std::function<std::vector<StepEntry>(Object& view)> steps);

// The heart, as large as the window. It is pale and doesn't beat.
Object& addBigHeart(Object& view);
void recovers(Object& bigHeart, float part); // so much of its colour comes back
void heal(Object& bigHeart);                 // it beats again

// Troubles with pictures and sizes of a close-up. All their spots have one name.
Spots addAilments(Object& on, const std::string& picture, const std::string& collider, const std::vector<Vec2>& places);
} // namespace Heart
