// Level 11: the sewing box was on the floor, and open.
#include "modes/foot/leg-steps.h"
#include "modes/foot/leg.h"

namespace FootSurgery {
static const std::vector<Picture> needles{splinters + "pin-1", splinters + "pin-2", splinters + "pin-3"};

// On the card each pin has the x and scale of its ring and sits 46 above it, as in -230 + 46 =
// -184. Move one of a pair and the other has to go with it.
const LegScene pins({
    .number = 11,
    .name = "7-PinGameplay",
    .card = {"A sewing box fell down",
             {{splinters + "ring", {-15, -230}, 1.1f},
              {splinters + "pin-1", {-15, -184}, 1.1f},
              {splinters + "ring", {75, -290}, 1.1f},
              {splinters + "pin-2", {75, -244}, 1.1f},
              {splinters + "ring", {140, -190}, 1.1f},
              {splinters + "pin-3", {140, -144}, 1.1f}}},
    .left = [](Object& leg) -> std::vector<StepEntry> {
        Spots fluff = addTroubles(leg, "Fluff", {onSkin + "fluff"}, {{60, 270}, {70, 40}});
        Spots pins = stuck(leg, "Pin", needles, {{-25, -140}, {80, -160}, {175, -130}, {-20, -340}});
        return {tweezer(pins), suction(fluff)};
    },
    .right = [](Object& leg) -> std::vector<StepEntry> {
        Spots redness = addTroubles(leg, "Redness", {onSkin + "redness"}, {{60, 90}, {150, -310}}, 1.2f);
        Spots warts = addTroubles(leg, "Wart", {onSkin + "wart"}, {{-40, -155}, {50, -125}, {140, -150}}, 0.8f);
        // The first two pins stand exactly on the two red patches above, so those places have to
        // change in both lists. The third, at {50, 310}, has no redness of its own.
        Spots pins = stuck(leg, "Pin", needles, {{60, 90}, {150, -310}, {50, 310}});
        return {tweezer(pins), laser(warts), iceBag(redness)};
    },
});
} // namespace FootSurgery
