// Her hand gets a cannula: for a sample, to let bad blood out, and for the drip.
#include "modes/injection/frames.h"
#include "steps.h"

namespace Injection {
const LevelEntry woman({
    .number = 3,
    .patient = "woman",
    .complaint = "I feel so hot and weak, Doctor. What is it?",
    .name = "Nora Lind",
    .dateOfBirth = "23 June 1991",
    .history = "She came back from a long journey with a fever, and can hardly drink.",
    .task = "Put a cannula into her hand, test her blood, and connect the drip.",
    .room = "rooms/clinic-close",
    .body = {{"Hand", "injection/level-3/hand"}},
    .checkUpFirst = true,
    .steps = [] { return std::vector<StepEntry>{
        thermometer({.spot = onHim("woman", "mouth")}),
        listen(onHim("woman", "chest")),
        toTheBody(),
        belt({{0, 500}, 0, 0.9f}),
        findVein({0, 160}, "injection/level-3/vein"),
        swab({0, 200}),
        put({.tool = "Cannula", .look = {.held = "injection/level-3/cannula"}, .spots = {{{0, 200}}},
             .stays = "injection/level-3/cannula-in", .goesIn = 107, .ends = {"Belt", "Vein"}})
            .with([](Step& step) { step.done += [&step] { step.hurts(1); }; }),
        frames({.name = "Tube", .look = {.held = "injection/vein/tube-held"}, .spot = {.at = {0, 70}, .area = {110, 90}},
                .sprites = {"injection/level-3/tube-0", "injection/level-3/tube-1", "injection/level-3/tube-2",
                            "injection/level-3/tube-3", "injection/level-3/tube-4"},
                .each = 0.6f, .sound = "injection/tube-attached"}),
        waiting({.words = "Testing the blood", .seconds = 4, .result = "A virus from far away! She needs medicine.",
                 .ends = {"Tube"}}),
        put({.tool = "Line", .look = {.held = "injection/level-3/tubing"}, .spots = {{{0, 70}}},
             .stays = "injection/level-3/drain", .drips = {290, -115}, .sound = "injection/tube-attached"})
            .then([] { the<Treatment>()->fade({"Line"}); }),
        put({.tool = "Drip", .look = {.held = "injection/level-3/drip", .sizeInTray = 0.36f}, .spots = {{{0, 70}}},
             .stays = "injection/level-3/drip-hanging", .sound = "injection/tube-attached"}),
    }; },
});
} // namespace Injection
