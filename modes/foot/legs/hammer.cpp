// Level 9: the hammer has met the big toe.
#include "modes/foot/leg-steps.h"
#include "modes/foot/leg.h"

namespace FootSurgery {
const LegScene hammer({
    .level = 9, .name = "5-ThumbBreakGameplay",
    .left = [](Object& leg) -> std::vector<StepEntry> {
        Names cuts = trouble(leg, "Cut", {troubles + "graze"}, {{-20, -330}, {60, 20}}, 0.7f);
        Names mud = trouble(leg, "Mud", {"sticky/paint"}, {{-20, -160}, {75, -135}, {170, -160}}, 0.5f);
        return {cotton(mud), gel(cuts)};
    },
    .right = [](Object& leg) -> std::vector<StepEntry> {
        Names swelling = trouble(leg, "Swelling", {"general_hospital/troubles/swelling"}, {{152, -365}, {50, -30}}, 0.8f);
        Names dirt = trouble(leg, "Dirt", {"sticky/fluff"}, {{-30, -190}, {70, -200}, {60, 240}}, 0.6f);
        return {suction(dirt), iceBag(swelling)};
    },
});
} // namespace FootSurgery
