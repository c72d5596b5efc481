// Level 8: a glass has fallen on the floor.
#include "modes/foot/leg-steps.h"
#include "modes/foot/leg.h"

namespace FootSurgery {
// One picture for each of the three places on either leg.
static const std::vector<Picture> shards{splinters + "glass-1", splinters + "glass-2", splinters + "glass-3"};

const LegScene glass({
    .number = 8,
    .name = "4-KanchGameplay",
    .card = {"A broken glass",
             {{splinters + "ring", {-15, -230}, 1.1f},
              {splinters + "glass-1", {-15, -184}, 1.1f},
              {splinters + "ring", {75, -290}, 1.1f},
              {splinters + "glass-2", {75, -244}, 1.1f},
              {splinters + "ring", {140, -190}, 1.1f},
              {splinters + "glass-3", {140, -144}, 1.1f}}},
    .left = [](Object& leg) -> std::vector<StepEntry> {
        Spots glass = stuck(leg, "Glass", shards, {{-20, -170}, {75, -150}, {170, -175}});
        // These rings bleed and therefore stay when the glass is out, which gives the cotton
        // something to clean.
        return {tweezer(glass, true), cotton(rings(glass))};
    },
    .right = [](Object& leg) -> std::vector<StepEntry> {
        leg.image("Wound", onSkin + "wound").at(45, -170);
        // Each cut lies 10 below the ring of a shard: {0, 30} under {0, 40}, whose glass sits at
        // {0, 82}.
        Spots cuts = addTroubles(leg, "Cut", {onSkin + "graze"}, {{0, 30}, {95, 70}, {55, 260}}, 0.65f);
        Spots glass = stuck(leg, "Glass", shards, {{0, 40}, {95, 80}, {55, 270}});
        leg.image("Dressing", surgery + "bandage-foot").at(44, -170).scaled(0.93f);
        // Without bleeding the rings fade by themselves, so no cotton is needed and the gel can
        // follow on the cuts.
        return {tweezer(glass), gel(cuts), bandage("Wound", "Dressing")};
    },
});
} // namespace FootSurgery
