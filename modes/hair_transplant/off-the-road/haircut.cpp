// Only a haircut: it pays, but is no day of the patient.
#include "modes/hair_transplant/day.h"
#include "modes/hair_transplant/steps.h"

namespace HairTransplant {
const HairDay haircut({
    .number = 3,
    .patients = {1},
    .room = "rooms/clinic",
    .steps = [](Stages& stages, const std::string& who) -> std::vector<StepEntry> {
        addHead(stages.stage(0), who, InBasin)["hair"].alpha = 1;
        return {onStage(0), cutHair(who), hairSpray()};
    },
    .special = true,
});
} // namespace HairTransplant
