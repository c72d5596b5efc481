// A face that is frozen gets warm, and smiles again.
#include "steps.h"

namespace Injection {
// It glides over each spot, and brings a quarter of the warmth.
class Sun : public Step {
    Routine work() override {
        co_await seconds(0.6f);
        for (float x : {24.0f, -48.0f, 48.0f, -24.0f}) {
            tool->object.move({x, 0}).by().in(0.25f).ease(Ease::InOutQuad);
            co_await seconds(0.25f);
        }
    }
};
static StepEntry sun(Vec2 at, float turned, float warmth) {
    return step<Sun>("LipSyringe", {.held = "injection/level-4/sun"}, {{at, turned, 0.7f}}).then([warmth] {
        Treatment& treatment = *the<Treatment>();
        treatment.fade({"Cheeks"}, warmth), treatment.fade({"Cold"}, 1 - warmth);
        if (warmth == 0.5f) treatment.fade({"Shiver"}), treatment.fade({"Smile"}, 1);
    });
}

const LevelEntry lady({
    .number = 4,
    .patient = "lady",
    .complaint = "Brrr! My face is frozen. Can you help?",
    .name = "Iris Park",
    .dateOfBirth = "9 October 1979",
    .history = "She built a snowman all day. Now her nose is as cold as his.",
    .task = "Melt the snow with cream, let Puff the chick cuddle her, and warm her with a little sun.",
    .room = "rooms/clinic-close",
    .body = {{"Face", "injection/level-4/face"}, {"Eyes", "injection/level-4/eyes"},
             {"EyesClosed", "injection/level-4/eyes-closed", {}, 0}, {"Cheeks", "injection/level-4/cheeks", {}, 0},
             {"Smile", "injection/level-4/smile", {}, 0}, {"Cold", "injection/level-4/cold"},
             {"Shiver", "injection/level-4/shiver"}, {"Frost", "injection/level-4/frost"}},
    .face = {},
    .grip = Tool::AsTheFinger, // the finger needn't hide her mouth
    .steps = [] { return std::vector<StepEntry>{
        cream({-85, -25}),
        cream({70, -15}),
        cream({60, -80}),
        cream({-60, -85}),
        waiting({.words = "The cream needs a moment", .seconds = 4, .ends = {"Cream", "Cream2", "Cream3", "Cream4", "Frost"}}),
        pinch({.from = {290, 20}, .to = {236, 50}}),
        sun({-85, -25}, -40, 0.25f),
        sun({-20, -5}, 20, 0.5f),
        sun({0, -90}, 40, 0.75f),
        sun({-70, -80}, -20, 1),
        again("Pinch"),
    }; },
});
} // namespace Injection
