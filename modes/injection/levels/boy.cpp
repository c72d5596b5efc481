// He has never been vaccinated.
#include "steps.h"

namespace Injection {
// The steps are given as a function that builds a new list at each call. Names and places in them
// have to agree with one another, as they are plain text and numbers.
const LevelEntry boy({
    .number = 1,
    .patient = "boy",
    .complaint = "Will it hurt, Doctor? I am a little afraid.",
    .name = "Toby Finch",
    .dateOfBirth = "4 May 2018",
    .history = "Toby is pale and tired. He has not had his vaccine yet.",
    .task = "See how he is. Then he gets vitamins, his vaccine and a plaster.",
    .room = "rooms/clinic-close",
    .body = {{"Arm", "injection/level-1/arm"}},
    .steps =
        [] {
            // The order matters. The vein is found at {110, -110}, where the vitamins then go in,
            // and after them "Belt" and "Vein" dissolve. Swab, vaccine and plaster share {130,
            // 290}; move one and the other two have to follow.
            return std::vector<StepEntry>{
                thermometer({.spot = {{-28, 262}, 0, 0.8f}}),
                cuff({.spot = {.at = {102, 60}},
                      .held = "injection/level-1/cuff",
                      .pump = {8, -80},
                      .presses = 5,
                      .well = true,
                      .measured = checkUpReport}),
                listen({{-230, 320}}),
                belt({{100, 60}, 0, 0.78f}),
                findVein({110, -110}, "injection/level-1/vein", {-320, -160}),
                syringe({.tool = "Vitamins", .spots = {{{110, -110}, 40, 0.8f}}}).done(dissolves({"Belt", "Vein"})),
                swab({130, 290}),
                syringe({.tool = "Vaccine",
                         .spots = {{{130, 290}, 30, 0.8f}},
                         .leaves = "injection/injection/red-point",
                         .swelling = "injection/level-tools/bump"}),
                plaster({130, 290}),
            };
        },
});
} // namespace Injection
