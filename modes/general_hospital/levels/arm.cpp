// The girl who climbed a fence: boils are emptied, bits of metal are pulled out of her arm, and a graze is dressed.
#include "kit/kit.h"
#include "modes/general_hospital/level.h"
#include "modes/general_hospital/steps.h"

namespace GeneralHospital {
constexpr Vec2 cut{0, 400};

const HospitalLevel arm({
    .number = 5, .room = "rooms/surgery", .who = "scout",
    .about = "general_hospital/stories/fence", .patient = "I climbed a fence!", .nurse = "Show me your arm!", .scratch = Vec2{72, -300},
    .steps = [](Object& body) -> std::vector<StepEntry> {
        body.image("Table", "injection/vein/table");
        body.image("Arm", "general_hospital/arm/scout/arm");
        body.image("InCut", troubles + "scratch").at(cut).scaled(1.2f);
        body.image("Stain", troubles + "antiseptic").at(cut).scaled(0.55f);
        body.image("Bleeding", troubles + "bleeding-graze").at(cut);
        Splinters splinters(body, 5, {0, 158}, 50, 0.66f);
        Spots boils = addTroubles(body, "Boil", {"troubles/boil"}, {{-62, 20}, {50, 45}, {-5, -75}, {72, -55}, {-72, -95}}, 0.62f,
                                  {.size = 0.8f, .name = "Phora"});
        body.image("Dressing", "general_hospital/dressings/arm").at(cut);

        Spot wound{.at = cut, .name = "Cut", .area = {170, 120}}, pouring = wound;
        pouring.turned = 80, pouring.brings = "Stain";
        return {
            drain(boils),
            splinters.pull("ArmTweezer"),
            splinters.clean("ArmCotton"),
            rub({.tool = "Tissue", .look = {.held = "eye/tools/tissue"}, .spots = {{.at = cut, .name = "Blood", .area = {170, 110}, .clears = "Bleeding"}},
                 .soils = tools + "soil-juice"}),
            pour({.spot = pouring}),
            wrap({.cut = wound, .bandage = "Dressing"}),
        };
    },
});
} // namespace GeneralHospital
