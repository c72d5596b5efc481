// The department's own kinds of steps, beside those of the kit.
#pragma once
#include "kit/steps.h"

namespace HairTransplant {
inline const std::string tools = "hair_transplant/tools/", care = "hair_transplant/after-care/"; // the sheets

// Draws off a drop as long as it is held there.
StepEntry suck(const std::string& blood, Vec2 place);

// Two snips at each lock, and it falls.
StepEntry cutLocks(const Spots& locks);

// The player closes the cut; each time the lever goes down.
StepEntry staple(const Spots& places, Action each);

// The player strokes the hair until it lies smoothly over all that was done under it.
StepEntry comb(Vec2 place);

// Spreads over the hair, around the place.
StepEntry gel(Vec2 place);

// Rests there until drops come.
StepEntry ice(Vec2 place);

// Stands there, and the player presses it twice.
StepEntry pressedSpray(Vec2 place);

// What is held over the hair, until one look of it has become another. `target` is the spot's name.
Beam overHair(const std::string& target, const std::string& goes, const std::string& comes, Beam tool);

// Shortens the fringe, lock by lock.
StepEntry cutHair(const std::string& who);
StepEntry hairSpray();
} // namespace HairTransplant
