// Pale lips get their colour back.
#include "steps.h"

using namespace Injection;

// The syringe of each spot brings back a quarter of the colour.
static StepEntry lipInjection(Vec2 at, float turned, float colour) {
    return syringe({.tool = "LipSyringe", .spots = {{at, turned, 0.7f}}, .seconds = 1, .swelling = "injection/level-4/swelling"})
        .then([colour] { findFirst<Treatment>()->fade({"Lips", "Cheeks"}, colour); });
}

const LevelEntry lady({
    .number = 4,
    .patient = "lady",
    .LevelDescription = "My lips are as pale as paper. Can you help?",
    .name = "Iris Park",
    .dateOfBirth = "9 October 1979",
    .history = "After a cold winter her lips are dry and have no colour left.",
    .task = "Numb her lips with cream, hold them, and give her vitamins in four spots.",
    .room = "rooms/clinic-close",
    .body = {{"Face", "injection/level-4/face"}, {"Eyes", "injection/level-4/eyes"},
             {"EyesClosed", "injection/level-4/eyes-closed", {}, 0}, {"Cheeks", "injection/level-4/cheeks", {}, 0},
             {"Lips", "injection/level-4/lips", {}, 0}},
    .face = {},
    .movementType = Tool::AsTheFinger, // the finger needn't hide her lips
    .ProcessSequence_ = [] { return std::vector<Process>{
        {"Preparation", {
            cream({-85, -25}),
            cream({70, -15}),
            cream({60, -80}),
            cream({-60, -85}),
            waiting({.words = "The cream needs a moment", .seconds = 4, .ends = {"Cream", "Cream2", "Cream3", "Cream4"}}),
            pinch({.from = {560, -60}, .to = {440, -60}}),
        }},
        {"Treatment", {
            lipInjection({-85, -25}, -120, 0.25f),
            lipInjection({-20, -5}, -160, 0.5f),
            lipInjection({0, -90}, -10, 0.75f),
            lipInjection({-70, -80}, -50, 1),
            again("Pinch"),
        }},
    }; },
});
