// The boy who fell into a hedge.
#include "modes/dentist/mouth.h"

namespace Dentist {
const MouthLevel level2({
    .number = 2, .who = "boy", .tools = 2,
    .story = "Tom fell into a hedge.", .task = "Take the leaves out!",
    .steps = [](Mouth&) -> std::vector<StepEntry> {
        return {put({.tool = "Mask", .look = {.held = "check-up/mask"}, .spots = {{Mouth::tongue}}})};
    },
});
} // namespace Dentist
