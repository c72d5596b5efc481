// The first day: hair is taken from the back of the head and planted at the front.
#include "modes/hair_transplant/day.h"

namespace HairTransplant {
const HairDay surgery({
    .day = 1, .patients = {1, 2, 3}, .room = "rooms/surgery",
    .steps = [](HT_SceneChanger& stages, const std::string& who) -> std::vector<StepEntry> {
        addHead(stages.stage(0), who);
        addHeadFromBehind(stages.stage(3), who);
        return {
            onStage(0),
            visit({.tool = "Marker", .look = {.held = "heart/tools/marker"}, .spots = {{{-200, 90}}, {{0, 184}}, {{200, 90}}}}),
            onStage(3),
            visit({.tool = "Marker2", .look = {.held = "heart/tools/marker"}, .spots = {{{0, 90}}}}),
        };
    },
});
} // namespace HairTransplant
