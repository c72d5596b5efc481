// Level 10: a day full of painting, and then a bath for both.
#include "modes/foot/leg-steps.h"
#include "modes/foot/leg.h"

namespace FootSurgery {
static const std::vector<Vec2> places{{-20, -165}, {60, -150}, {140, -165}};
static Names addMud(Object& leg) { return trouble(leg, "Mud", {"troubles/dirt-1", "troubles/dirt-2"}, places, 0.5f); }
static Names addFoam(Object& leg) { return trouble(leg, "Foam", {onSkin + "foam"}, places, 0.75f); }

const LegScene pedicure({
    .level = 10, .name = "6-PedicureGameplay",
    .left = [](Object& leg) -> std::vector<StepEntry> {
        Names mud = addMud(leg), foam = addFoam(leg), drops = trouble(leg, "Drops", {onSkin + "drops"}, places, 0.7f);
        return {soap(mud, foam), shower(foam, drops), tissue(drops)};
    },
    .right = [](Object& leg) -> std::vector<StepEntry> {
        Names mud = addMud(leg), foam = addFoam(leg);
        Names hardSkin = trouble(leg, "HardSkin", {onSkin + "hard-skin"}, {{-10, 40}, {60, 50}, {130, 40}}, 0.5f);
        trouble(leg, "Tired", {onSkin + "redness"}, {{60, -90}}, 1.6f);
        return {cracker(hardSkin), soap(mud, foam), shower(foam), massager("Tired1")};
    },
});
} // namespace FootSurgery
