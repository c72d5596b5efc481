// Tools that take hold of what they treat: tweezers for a pimple, and pickers for shards and pins.
#pragma once
#include "tool.h"

namespace HyperFootCare {

// A tool of the foot, and the area with all that it treats. Both are hidden until their turn.
struct Placed {
    Ref<Object> tool, region;
};

// The sole is as large as the screen, toes up: the arch lies around (25, -110), the ball of the foot around (60, 80) and is
// 440 wide and 170 high.
Placed addTweezer(Tray& tray, Object& sole);
Placed addPicker(Tray& tray, Object& sole, TagAssigner::Tags what); // Glass or Pin

} // namespace HyperFootCare
