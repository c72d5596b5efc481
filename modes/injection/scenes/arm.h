// What the scenes with an arm have in common.
#pragma once
#include "modes/injection/hints.h"
#include "modes/injection/report-card.h"
#include "modes/injection/vein-tools.h"

namespace Injection_Module {
// Something that appears on the object "Arm" when it is rubbed, with the bar that shows how far it is.
void addRub(Scene& scene, RubTool& tool, const std::string& picture, Vec2 place);

// The layers of a syringe in the hand, its plunger at a height where the finger can pull it.
void dressSyringe(PlungerTool& syringe, const Picture& fluid, float plunger);

// The lamp over the arm, and the dark around it.
void addLamp(Scene& scene);

// The fist and the taps that bring out the picture "Vein".
void wireVeinReveal(Scene& scene, VeinReveal& manager, TapOnHandScript& tap, const std::string& who, Vec2 place);
} // namespace Injection_Module
