// Dry, sore lips heal and get their colour back.
#include "steps.h"

namespace Injection {
static StepEntry lipInjection(Vec2 at, float turned, float healed) {
    return syringe({.tool = "LipSyringe", .spots = {{at, turned, 0.6f}}}).then([healed] {
        the<Treatment>()->fade({"Cheeks"}, healed);
        the<Treatment>()->fade({"SoreLips"}, 1 - healed);
    });
}

const LevelEntry lady({
    .number = 4,
    .patient = "lady",
    .complaint = "My lips are so dry and sore. Can you help?",
    .name = "Iris Park",
    .dateOfBirth = "9 October 1979",
    .history = "After a cold winter her lips are pale, dry and cracked.",
    .task = "Numb her lips with cream, hold her cheek, and give four small injections.",
    .room = "rooms/clinic-close",
    .body = {{"Face", "injection/level-4/face"}, {"Eyes", "injection/level-4/eyes"},
             {"EyesClosed", "injection/level-4/eyes-closed", {}, 0}, {"Cheeks", "injection/level-4/cheeks", {}, 0},
             {"Lips", "injection/level-4/lips"}, {"SoreLips", "injection/level-4/sore-lips"}},
    .face = {},
    .grip = Tool::AsTheFinger, // the finger needn't hide her mouth
    .steps = [] { return std::vector<StepEntry>{
        cream({-59, -21}),
        cream({49, -14}),
        cream({42, -60}),
        cream({-42, -63}),
        waiting({.words = "The cream needs a moment", .seconds = 4}).then(fades({"Cream", "Cream2", "Cream3", "Cream4"})),
        pinch({.from = {222, -34}, .to = {196, -12}}),
        lipInjection({-59, -21}, -60, 0.25f),
        lipInjection({-14, -7}, -35, 0.5f),
        lipInjection({0, -67}, -10, 0.75f),
        lipInjection({-49, -60}, -50, 1),
        again("Pinch"),
    }; },
});
} // namespace Injection
