// Level 8: a glass has fallen on the kitchen floor.
#include "modes/foot/leg-steps.h"
#include "modes/foot/leg.h"

namespace FootSurgery {
const LegScene glass({
    .level = 8, .name = "4-KanchGameplay",
    .left = [](Object& leg) -> std::vector<StepEntry> {
        Names blood = trouble(leg, "Blood", {troubles + "blood-mark"}, {{-20, -190}, {75, -170}, {170, -195}}, 0.9f);
        Names splinters = trouble(leg, "Glass", {troubles + "glass-1", troubles + "glass-2", troubles + "glass-3"},
                                  {{-20, -150}, {75, -130}, {170, -155}});
        return {tweezer(splinters, blood), cotton(blood)};
    },
    .right = [](Object& leg) -> std::vector<StepEntry> {
        leg.image("Wound", troubles + "wound").at(45, -170);
        Names cuts = trouble(leg, "Cut", {"general_hospital/troubles/scratch"}, {{0, 30}, {95, 70}, {55, 260}}, 0.65f);
        Names splinters = trouble(leg, "Glass", {troubles + "glass-3", troubles + "glass-1", troubles + "glass-2"},
                                  {{0, 70}, {95, 110}, {55, 300}});
        leg.image("Dressing", troubles + "bandage-foot").at(44, -170).scaled(0.93f);
        return {tweezer(splinters), gel(cuts), bandage("Wound", "Dressing")};
    },
});
} // namespace FootSurgery
