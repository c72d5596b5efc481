// Dry, sore lips heal and get their colour back.
#include "steps.h"

namespace Injection {
constexpr Vec2 cracks[] = {{-56, -80}, {28, -78}, {52, -112}, {-18, -125}};

static StepEntry lipInjection(int crack, float turned) {
    return syringe({.tool = "LipSyringe", .spots = {{cracks[crack], turned, 0.45f}}}).then([crack] {
        float healed = float(crack + 1) / 4;
        the<Treatment>()->fade({"Crack" + std::to_string(crack + 1)});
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
    .task = "Numb her lips with cream, hold her chin, and heal the four sore cracks with small injections.",
    .room = "rooms/clinic-close",
    .body = {{"Face", "injection/level-4/face"}, {"Eyes", "injection/level-4/eyes"},
             {"EyesClosed", "injection/level-4/eyes-closed", {}, 0}, {"Cheeks", "injection/level-4/cheeks", {}, 0},
             {"Lips", "injection/level-4/lips"}, {"SoreLips", "injection/level-4/sore-lips"},
             {"Crack1", "injection/level-4/crack", cracks[0]}, {"Crack2", "injection/level-4/crack", cracks[1]},
             {"Crack3", "injection/level-4/crack", cracks[2]}, {"Crack4", "injection/level-4/crack", cracks[3]}},
    .face = {},
    .grip = Tool::AsTheFinger, // the finger needn't hide her mouth
    .steps = [] { return std::vector<StepEntry>{
        cream(cracks[0]),
        cream(cracks[1]),
        cream(cracks[2]),
        cream(cracks[3]),
        waiting({.words = "The cream needs a moment", .seconds = 4}).then(fades({"Cream", "Cream2", "Cream3", "Cream4"})),
        pinch({.from = {150, -300}, .to = {6, -228}}),
        lipInjection(0, -60),
        lipInjection(1, 60),
        lipInjection(2, 45),
        lipInjection(3, -45),
        again("Pinch"),
    }; },
});
} // namespace Injection
