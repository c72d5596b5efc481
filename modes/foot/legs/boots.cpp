// Level 7: the boots were full of water.
#include "modes/foot/leg-steps.h"
#include "modes/foot/leg.h"

namespace FootSurgery {
// Given to suckOut as moves, so the patient speaks when the syringe gets to work and not when the
// step is set up.
static void sting() { patient().says("injection"); }

const LegScene boots({
    .number = 7,
    .name = "3-PhoraGameplay",
    .card = {"Boots that were too tight",
             {{"troubles/boil", {-10, -190}, 0.9f}, {"troubles/boil", {65, -245}, 0.9f}, {"troubles/boil", {140, -185}, 0.9f}}},
    .left = [](Object& leg) -> std::vector<StepEntry> {
        // Used twice: a sore lies under each boil and is wiped with cotton once the boil has been
        // drained.
        std::vector<Vec2> places{{-25, -150}, {70, -120}, {165, -150}};
        Spots sore = addTroubles(leg, "Sore", {"general_hospital/troubles/sore-spot"}, places, 0.6f);
        Spots water = addTroubles(leg, "Boil", {"troubles/boil"}, places, 0.65f);
        // One press and two seconds for each boil.
        return {suckOut(water, 1, 2, sting), cotton(sore)};
    },
    .right = [](Object& leg) -> std::vector<StepEntry> {
        // The dressing further down goes to nearly the same point, {44, -170}, to cover this
        // wound. bandage() takes both by their names.
        leg.image("Wound", onSkin + "wound").at(45, -170);
        Spots cuts = addTroubles(leg, "Cut", {onSkin + "graze"}, {{50, 250}, {65, 340}}, 0.65f);
        Spots water = addTroubles(leg, "Boil", {"troubles/boil"}, {{10, 20}, {100, 60}}, 0.65f);
        leg.image("Dressing", surgery + "bandage-foot").at(44, -170).scaled(0.93f);
        // The bandage must stay last, since the patient then says that the level is complete.
        return {suckOut(water, 1, 2, sting), gel(cuts), bandage("Wound", "Dressing")};
    },
});
} // namespace FootSurgery
