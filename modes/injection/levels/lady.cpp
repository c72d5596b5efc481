// Pale lips get their colour back.
#include "steps.h"

namespace Injection {
// It glides over each spot, and brings back a quarter of the colour.
class Balm : public Step {
    Routine work() override {
        co_await seconds(0.6f);
        for (float x : {24.0f, -48.0f, 48.0f, -24.0f}) {
            tool->object.move({x, 0}).by().in(0.25f).ease(Ease::InOutQuad);
            co_await seconds(0.25f);
        }
    }
};
static StepEntry balm(Vec2 at, float turned, float colour) {
    return step<Balm>("LipSyringe", {.held = "injection/level-4/balm"}, {{at, turned, 0.7f}}).then([colour] {
        the<Treatment>()->fade({"Lips", "Cheeks"}, colour);
    });
}

const LevelEntry lady({
    .number = 4,
    .patient = "lady",
    .complaint = "My lips are as pale as paper. Can you help?",
    .name = "Iris Park",
    .dateOfBirth = "9 October 1979",
    .history = "After a cold winter her lips are dry and have no colour left.",
    .task = "Warm her lips with cream and balm, while Puff the chick cuddles her cheek.",
    .room = "rooms/clinic-close",
    .body = {{"Face", "injection/level-4/face"}, {"Eyes", "injection/level-4/eyes"},
             {"EyesClosed", "injection/level-4/eyes-closed", {}, 0}, {"Cheeks", "injection/level-4/cheeks", {}, 0},
             {"Lips", "injection/level-4/lips", {}, 0}},
    .face = {},
    .grip = Tool::AsTheFinger, // the finger needn't hide her lips
    .steps = [] { return std::vector<StepEntry>{
        cream({-85, -25}, "injection/level-4/gloss-1"),
        cream({70, -15}, "injection/level-4/gloss-2"),
        cream({60, -80}, "injection/level-4/gloss-3"),
        cream({-60, -85}, "injection/level-4/gloss-4"),
        waiting({.words = "The cream needs a moment", .seconds = 4, .ends = {"Cream", "Cream2", "Cream3", "Cream4"}}),
        pinch({.from = {290, 20}, .to = {236, 50}}),
        balm({-85, -25}, -40, 0.25f),
        balm({-20, -5}, 20, 0.5f),
        balm({0, -90}, 40, 0.75f),
        balm({-70, -80}, -20, 1),
        again("Pinch"),
    }; },
});
} // namespace Injection
