// He gives a blood sample.
#include "modes/injection/frames.h"
#include "steps.h"

namespace Injection {
// The face is left out, so the default window applies and open() adds both the sitting patient and
// the face. The arm and the hand share the offset {0, 160}, which the vein, swab, needle and
// plaster use again below; move them together.
const LevelEntry man({
    .number = 2,
    .patient = "man",
    .complaint = "I am so tired. Is there something in my blood?",
    .name = "Oscar Bell",
    .dateOfBirth = "11 March 1988",
    .history = "He sleeps all day, and nothing tastes good to him. Find out why!",
    .task = "Find his vein, draw some blood, and test it.",
    .room = "injection/vein/table",
    .body = {{"Arm", "injection/arm/man/arm", {0, 160}}, {"Hand", "injection/arm/man/hand-0", {0, 160}}},
    .checkUpFirst = true,
    .steps =
        [] {
            // Temperature and heartbeat are taken on the sitting man, so they must come before
            // toTheBody(). The fist plays its frames on the body's "Hand" picture, whose first
            // picture is also hand-0, and again("Fist") finds the step by that name.
            return std::vector<StepEntry>{
                thermometer({.spot = onHim("man", "mouth")}),
                listen(onHim("man", "chest")),
                toTheBody(),
                belt({{4, 420}, 0, 0.9f}),
                frames({.name = "Fist",
                        .spot = {.at = {-40, -190}, .area = {300, 260}},
                        .sprites = {"injection/arm/man/hand-0", "injection/arm/man/hand-1", "injection/arm/man/hand-2",
                                    "injection/arm/man/hand-3", "injection/arm/man/hand-4"},
                        .shownBy = "Hand"}),
                findVein({0, 160}, "injection/vein/vein"),
                swab({0, 160}),
                drawBlood({.spot = {{0, 160}, 40, 0.9f}}).done(dissolves({"Belt", "Vein"})),
                tubeRack("A virus makes him tired! Soup and sleep will help him."),
                again("Fist"),
                plaster({0, 160}),
            };
        },
});
} // namespace Injection
