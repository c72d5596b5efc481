// Level 7: the new boots were too tight.
#include "modes/foot/leg-steps.h"
#include "modes/foot/leg.h"

namespace FootSurgery {
static const std::string hurts = "general_hospital/troubles/";

const LegScene boils({
    .level = 7, .name = "3-PhoraGameplay",
    .left = [](Object& leg) -> std::vector<StepEntry> {
        // Sores and boils share these places, so each boil hides a sore that is left for the
        // cotton once the boil is gone.
        std::vector<Vec2> places{{-25, -150}, {70, -120}, {165, -150}};
        Names sore = trouble(leg, "Sore", {hurts + "sore-spot"}, places, 0.6f);
        Names swollen = trouble(leg, "Boil", {hurts + "boil-1", hurts + "boil-2", hurts + "boil-3"}, places, 0.65f);
        return {injection(swollen), cotton(sore)};
    },
    .right = [](Object& leg) -> std::vector<StepEntry> {
        // The dressing below is placed almost on the same point. Both are named here because
        // bandage() finds them by name.
        leg.image("Wound", troubles + "wound").at(45, -170);
        Names cuts = trouble(leg, "Cut", {troubles + "graze"}, {{50, 250}, {65, 340}}, 0.65f);
        Names swollen = trouble(leg, "Boil", {hurts + "boil-3", hurts + "boil-1"}, {{10, 20}, {100, 60}}, 0.65f);
        leg.image("Dressing", troubles + "bandage-foot").at(44, -170).scaled(0.93f);
        // The bandage comes last: its closing line says that the level is complete.
        return {injection(swollen), gel(cuts), bandage("Wound", "Dressing")};
    },
});
} // namespace FootSurgery
