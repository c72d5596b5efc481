// Level 9: the hammer has met the big toe.
#include "modes/foot/leg-steps.h"
#include "modes/foot/leg.h"

namespace FootSurgery {
const LegScene hammer({
    .number = 9,
    .name = "5-ThumbBreakGameplay",
    .card = {"A hammer on the toe", {{onSkin + "bruise", {-30, -390}, 0.6f}, {"foot/selection/hammer", {-110, -330}, 1.5f}}},
    .left = [](Object& leg) -> std::vector<StepEntry> {
        // The first cut is on the injured toe, the other further up the foot.
        Spots cuts = addTroubles(leg, "Cut", {onSkin + "graze"}, {{-20, -330}, {60, 20}}, 0.7f);
        // The three lie in a row 95 apart, so one stroke of the cotton can cross them all.
        Spots mud = addTroubles(leg, "Mud", {"troubles/dirt-1", "troubles/dirt-2"}, {{-20, -160}, {75, -135}, {170, -160}}, 0.5f);
        // The mud is wiped off before gel goes on the cuts.
        return {cotton(mud), gel(cuts)};
    },
    .right = [](Object& leg) -> std::vector<StepEntry> {
        Spots swelling = addTroubles(leg, "Swelling", {onSkin + "swelling"}, {{152, -365}, {50, -30}}, 0.62f);
        Spots dirt = addTroubles(leg, "Dirt", {onSkin + "fluff"}, {{-30, -190}, {70, -200}, {60, 240}}, 0.9f);
        // The fluff is sucked away first; the ice bag on both swellings ends the level.
        return {suction(dirt), iceBag(swelling)};
    },
});
} // namespace FootSurgery
