// Level 8: a jar of glass beads has fallen on the floor.
#include "modes/foot/leg-steps.h"
#include "modes/foot/leg.h"

namespace FootSurgery {
const LegScene glass({
    .level = 8, .name = "4-KanchGameplay",
    .left = [](Object& leg) -> std::vector<StepEntry> {
        Names blood = trouble(leg, "Blood", {"sticky/print"}, {{-20, -150}, {75, -130}, {170, -155}}, 0.9f);
        Names splinters = trouble(leg, "Glass", {"sticky/bead-1", "sticky/bead-2", "sticky/bead-3"},
                                  {{-20, -150}, {75, -130}, {170, -155}});
        return {tweezer(splinters, blood), cotton(blood)};
    },
    .right = [](Object& leg) -> std::vector<StepEntry> {
        leg.image("Wound", troubles + "wound").at(45, -170);
        Names cuts = trouble(leg, "Cut", {troubles + "graze"}, {{0, 30}, {95, 70}, {55, 260}}, 0.65f);
        Names splinters = trouble(leg, "Glass", {"sticky/bead-3", "sticky/bead-1", "sticky/bead-2"},
                                  {{0, 70}, {95, 110}, {55, 300}});
        leg.image("Dressing", troubles + "bandage-foot").at(44, -170).scaled(0.93f);
        return {tweezer(splinters), gel(cuts), bandage("Wound", "Dressing")};
    },
});
} // namespace FootSurgery
