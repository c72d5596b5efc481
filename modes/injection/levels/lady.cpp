// Four sore spots on dry lips heal.
#include "steps.h"

namespace Injection {
constexpr Vec2 sores[] = {{-47, -84}, {47, -84}, {41, -131}, {-41, -131}};

static StepEntry lipInjection(int sore, float turned) {
    return syringe({.tool = "LipSyringe", .spots = {{sores[sore], turned, 0.45f}}}).then([sore] {
        the<Treatment>()->dissolve({"Sore" + std::to_string(sore + 1)});
        the<Treatment>()->dissolve({"SoreLips"}, 1 - float(sore + 1) / 4);
    });
}

const LevelEntry lady({
    .number = 4,
    .patient = "lady",
    .complaint = "My lips are so dry and sore. Can you help?",
    .name = "Iris Park",
    .dateOfBirth = "9 October 1979",
    .history = "After a cold winter her lips are dry and cracked, with four sore spots.",
    .task = "Numb her lips with cream, hold her chin, and heal the four sore spots with small injections.",
    .room = "rooms/clinic-close",
    .body = {{"Face", "patients/lady/near"}, {"Eyes", "patients/lady/near-eyes"},
             {"EyesClosed", "patients/lady/near-eyes-closed", {}, 0}, {"Glasses", "patients/lady/near-glasses"},
             {"Lips", "injection/level-4/lips"}, {"Smile", "injection/level-4/smile", {}, 0}, {"SoreLips", "injection/level-4/sore-lips"},
             {"Sore1", "injection/level-4/sore", sores[0]}, {"Sore2", "injection/level-4/sore", sores[1]},
             {"Sore3", "injection/level-4/sore", sores[2]}, {"Sore4", "injection/level-4/sore", sores[3]}},
    .face = {},
    .grip = Tool::AsTheFinger, // the finger needn't hide her mouth
    .steps = [] { return std::vector<StepEntry>{
        cream(sores[0], "injection/level-4/film-1"),
        cream(sores[1], "injection/level-4/film-2"),
        cream(sores[2], "injection/level-4/film-3"),
        cream(sores[3], "injection/level-4/film-4"),
        waiting({.words = "The cream needs a moment", .seconds = 4}).then(dissolves({"Cream", "Cream2", "Cream3", "Cream4"})),
        pinch({.from = {210, -320}, .to = {88, -229}}),
        lipInjection(0, -60),
        lipInjection(1, 85),
        lipInjection(2, -45),
        lipInjection(3, -45),
        again("Pinch").then([] {
            the<Treatment>()->dissolve({"Lips"});
            the<Treatment>()->dissolve({"Smile"}, 1);
        }),
    }; },
});
} // namespace Injection
