// Level 6: somebody has kicked a stone, barefoot.
#include "modes/foot/leg-steps.h"
#include "modes/foot/leg.h"

namespace FootSurgery {
const LegScene stone({
    .number = 6,
    .name = "2-FingerBreakGameplay",
    .card = {"A stone in the way", {{onSkin + "wound", {30, -280}, 0.9f}, {"foot/selection/stone", {-110, -440}}}},
    .left = [](Object& leg) -> std::vector<StepEntry> {
        Spots bruises = addTroubles(leg, "Bruise", {onSkin + "bruise"}, {{-34, -372}, {72, -388}}, 0.46f);
        Spots mud = addTroubles(leg, "Mud", {"troubles/dirt-1", "troubles/dirt-2"}, {{-20, -160}, {75, -135}, {170, -160}}, 0.5f);
        return {cotton(mud), iceBag(bruises)};
    },
    .right = [](Object& leg) -> std::vector<StepEntry> {
        Spots cuts = addTroubles(leg, "Cut", {onSkin + "graze"}, {{15, -30}, {100, 30}}, 0.7f);
        // The bandage step below is given the names Wound and Dressing, so they must be spelled
        // the same here and there.
        leg.image("Wound", onSkin + "wound").at(152, -385).scaled(0.6f);
        Spots hardSkin = addTroubles(leg, "HardSkin", {onSkin + "hard-skin"}, {{-45, -200}, {45, -180}, {135, -195}}, 0.6f);
        // Lies almost exactly where the wound is, x 150 against 152 and the same y. Whoever moves
        // one has to move the other, or the dressing covers the wrong place.
        leg.image("Dressing", surgery + "bandage-toe").at(150, -385).scaled(0.85f);
        return {cracker(hardSkin), gel(cuts), bandage("Wound", "Dressing")};
    },
});
} // namespace FootSurgery
