// Level 11: the sewing box was on the floor, and open.
#include "modes/foot/leg-steps.h"
#include "modes/foot/leg.h"

namespace FootSurgery {
static const Names pictures{"sticky/button-1", "sticky/button-2", "sticky/button-3"};

const LegScene pins({
    .level = 11, .name = "7-PinGameplay",
    .left = [](Object& leg) -> std::vector<StepEntry> {
        Names fluff = trouble(leg, "Fluff", {"sticky/fluff"}, {{60, 270}, {70, 40}}, 0.7f);
        Names stuck = trouble(leg, "Pin", pictures, {{-25, -110}, {80, -130}, {175, -100}, {-20, -310}});
        return {tweezer(stuck), suction(fluff)};
    },
    .right = [](Object& leg) -> std::vector<StepEntry> {
        Names redness = trouble(leg, "Redness", {"sticky/print"}, {{60, 90}, {150, -290}}, 1.2f);
        Names warts = trouble(leg, "Wart", {troubles + "wart"}, {{-40, -180}, {50, -150}, {140, -185}}, 0.7f);
        Names stuck = trouble(leg, "Pin", pictures, {{60, 90}, {150, -290}, {50, 310}});
        return {tweezer(stuck), laser(warts), iceBag(redness)};
    },
});
} // namespace FootSurgery
