// A knee after the big game.
#include "kit/sounds.h"
#include "modes/injection/frames.h"
#include "steps.h"

namespace Injection {
// The shin answers to each hit.
class Hammer : public Step {
    Routine work() override {
        Object& shin = treatment->part("Shin");
        co_await seconds(0.6f);
        tool->object.turn(-40).by().in(0.3f).ease(Ease::InOutQuad);
        co_await seconds(0.3f);
        tool->object.turn(40).by().in(0.15f).ease(Ease::InQuad);
        playSound("pump-click");
        co_await seconds(0.15f);
        shin.turn(24).by().in(0.25f).ease(Ease::OutQuad);
        co_await seconds(0.25f);
        shin.turn(-24).by().in(0.6f).ease(Ease::InOutQuad);
        co_await seconds(0.8f);
    }
};

constexpr Vec2 wrapped{150, 188};

const LevelEntry teen({
    .number = 6,
    .patient = "teen",
    .complaint = "I fell on my knee, and the final is on Sunday!",
    .name = "Leo Reed",
    .dateOfBirth = "30 August 2009",
    .history = "He scored three goals. Then he fell, and now the knee is thick and hot.",
    .task = "Look into the knee, calm it with injections, test it, and bandage it.",
    .room = "rooms/clinic-close",
    .body = {{"Shin", "injection/level-6/shin", {130, 201}},
             {"Thigh", "injection/level-6/thigh"},
             {"Ache", "injection/level-6/ache", {150, 180}},
             {"Bones", "injection/level-6/x-ray", {}, 0},
             {"Table", "injection/level-6/side-table", {-220, -500}},
             {"Vial", "injection/level-6/tablets-0", {-220, -300}},
             {"Dressing", "injection/level-6/bandage", wrapped}},
    .steps =
        [] {
            return std::vector<StepEntry>{
                scan({.spots = {{{150, 170}}}, .bones = "injection/level-6/x-ray", .way = {{-190, 220}, {}}}),
                swab({150, 180}),
                syringe({.tool = "KneeSyringe",
                         .spots = {{{200, 285}, -150, 0.7f}, {{225, 140}, 20, 0.7f}, {{70, 135}, -60, 0.7f}},
                         .inOrder = true,
                         .seconds = 1,
                         .under = "Bones"}),
                syringe({.tool = "Syringe", .spots = {{{160, 190}, 35, 0.8f}}}).done(dissolves({"Ache"})),
                step<Hammer>("Hammer", {.held = "injection/level-6/hammer", .sizeInTray = 0.4f}, {{{215, 130}}, {{215, 130}}},
                             [](Hammer& step) { step.inOrder = true; }),
                wrap({{.at = wrapped, .area = {200, 200}}}, "Dressing"),
                frames({.name = "Bottle",
                        .spot = {.at = {-220, -300}, .area = {200, 200}},
                        .sprites = {"injection/level-6/tablets-0", "injection/level-6/tablets-1", "injection/level-6/tablets-2"},
                        .shownBy = "Vial",
                        .each = 0.4f,
                        .sound = "tweezer-pick"})
                    .then([] { // now his face is what matters
                        Object& portrait = (*game().scene)["Portrait"];
                        portrait.move({205, 533}).in(0.6f), portrait.grow(2.9f).in(0.6f);
                    }),
                put({.tool = "Tablet",
                     .look = {.held = "injection/level-6/tablet"},
                     .spots = {{.at = {205, 475}, .clears = "Vial"}},
                     .vanishes = true,
                     .sound = "medicine"}),
            };
        },
});
} // namespace Injection
