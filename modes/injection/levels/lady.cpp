// Four cold sores on her chapped lips heal, one after the other.
#include "steps.h"

namespace Injection {
// These places serve the cream, the syringe and the sore pictures alike, so a changed value moves
// all three together. The index is one less than the number in the picture's name: sores[0]
// belongs to "Sore1".
constexpr Vec2 sores[] = {{-66, -82}, {40, -74}, {64, -134}, {-34, -144}};

// The sore shrinks as the medicine goes in, then the lip around it is smooth again.
static StepEntry lipInjection(int sore, float turned) {
    // The index counts from 0 but the pictures from 1: lipInjection(2, -45) clears "Sore3" and
    // dissolves "Dry3". Both names must stand in the body table below.
    std::string number = std::to_string(sore + 1);
    return syringe(
               {.tool = "LipSyringe", .spots = {{.at = sores[sore], .turned = turned, .size = 0.45f, .clears = "Sore" + number}}})
        .done(dissolves({"Dry" + number}));
}

// An empty face makes open() skip the face window, whose default is {290, 590}; here the brows and
// eyes are pictures of the body instead. Those with opacity 0 are laid out from the start, so that
// a step can find them by name.
const LevelEntry lady({
    .number = 4,
    .patient = "lady",
    .complaint = "I have sores on my lips. It hurts when I eat!",
    .name = "Iris Park",
    .dateOfBirth = "9 October 1979",
    .history = "She has a bad cold. Her lips are cracked, and four sores hurt her.",
    .task = "Numb the sores with cream, hold her chin, and put medicine into each of them.",
    .room = "rooms/clinic-close",
    .body = {{"Face", "patients/lady/near"},
             {"Eyes", "patients/lady/near-eyes"},
             {"EyesClosed", "patients/lady/near-eyes-closed", {}, 0},
             {"Worried", "patients/lady/near-brows-worried"},
             {"Brows", "patients/lady/near-brows", {}, 0},
             {"Glasses", "patients/lady/near-glasses"},
             {"Cheeks", "injection/level-4/cheeks", {}, 0},
             {"Lips", "injection/level-4/lips"},
             {"Smile", "injection/level-4/smile", {}, 0},
             {"Dry1", "injection/level-4/dry-1"},
             {"Dry2", "injection/level-4/dry-2"},
             {"Dry3", "injection/level-4/dry-3"},
             {"Dry4", "injection/level-4/dry-4"},
             {"Sore1", "injection/level-4/sore", sores[0]},
             {"Sore2", "injection/level-4/sore", sores[1]},
             {"Sore3", "injection/level-4/sore", sores[2]},
             {"Sore4", "injection/level-4/sore", sores[3]}},
    .face = {},
    .grip = Tool::AsTheFinger, // the finger needn't hide her mouth
    .steps =
        [] {
            // All four sores get their cream before the one wait, which then dissolves the four
            // cream pictures together. The first of them is called "Cream", without a number.
            return std::vector<StepEntry>{
                cream(sores[0]),
                cream(sores[1]),
                cream(sores[2]),
                cream(sores[3]),
                waiting({.words = "The cream needs a moment"}).then(dissolves({"Cream", "Cream2", "Cream3", "Cream4"})),
                pinch({.from = {210, -320}, .to = {88, -229}}),
                lipInjection(0, -60),
                lipInjection(1, 85),
                lipInjection(2, -45),
                lipInjection(3, -45),
                again("Pinch").then([] {
                    // The cracked lips and worried brows go out while their healthy counterparts,
                    // which began at opacity 0, come up to 1.
                    the<Treatment>()->dissolve({"Lips", "Worried"});
                    the<Treatment>()->dissolve({"Smile", "Cheeks", "Brows"}, 1);
                }),
            };
        },
});
} // namespace Injection
