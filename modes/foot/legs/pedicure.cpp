// Level 10: a day full of painting, and then a bath for both.
#include "modes/foot/leg-steps.h"
#include "modes/foot/leg.h"

namespace FootSurgery {
static const std::vector<Vec2> places{{-20, -165}, {60, -150}, {140, -165}};
constexpr float aTouch = 0.17f; // seconds: one pass over all foam is enough
static Spots addMud(Object& leg) { return addTroubles(leg, "Mud", {"troubles/dirt-1", "troubles/dirt-2"}, places, 0.5f); }

// What comes where the others go, for the next tool.
static Spots addNext(Object& leg, Spots& others, const std::string& name, const Picture& picture, float size) {
    // The new spots lie on the same places as those they follow, so both lists run in the same
    // order and can be paired by index.
    Spots next = addTroubles(leg, name, {picture}, places, size, {.area = {80, 120}});
    // Spot i of others brings what clears spot i of next, so others needs at least as many entries
    // as next. The link is written into the caller's own list.
    for (size_t i = 0; i < next.size(); i++) others[i].brings = next[i].clears;
    return next;
}
static Spots addFoam(Object& leg, Spots& mud) { return addNext(leg, mud, "Foam", onSkin + "foam", 0.8f); }

const LegScene pedicure({
    .number = 10,
    .name = "6-PedicureGameplay",
    .card = {"A whole day on foot",
             {{onSkin + "hard-skin", {-10, -160}, 0.8f},
              {onSkin + "hard-skin", {95, -150}, 0.8f},
              {onSkin + "hard-skin", {50, -260}, 0.8f}}},
    .left = [](Object& leg) -> std::vector<StepEntry> {
        // The declarators run from left to right, which the chain needs: foam is made from mud,
        // and drops from foam. Clearing mud 0 thus brings foam 0, and clearing that brings drops
        // 0.
        Spots mud = addMud(leg), foam = addFoam(leg, mud), drops = addNext(leg, foam, "Drops", onSkin + "drops", 0.7f);
        return {soap(mud), shower(foam, aTouch), tissue(drops)};
    },
    .right = [](Object& leg) -> std::vector<StepEntry> {
        Spots mud = addMud(leg), foam = addFoam(leg, mud);
        Spots hardSkin = addTroubles(leg, "HardSkin", {onSkin + "hard-skin"}, {{-10, 40}, {60, 50}, {130, 40}}, 0.5f);
        Spots tired = addTroubles(leg, "Tired", {onSkin + "redness"}, {{60, -90}}, 1.6f);
        return {cracker(hardSkin), soap(mud), shower(foam, aTouch), massager(tired)};
    },
});
} // namespace FootSurgery
