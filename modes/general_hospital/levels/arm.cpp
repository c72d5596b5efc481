// The girl who climbed a fence: boils are emptied, bits of metal are pulled out of her arm, and a graze is dressed.
#include "kit/kit.h"
#include "modes/general_hospital/level.h"
#include "modes/general_hospital/steps.h"

namespace GeneralHospital {
// The scratch, its stain, the blood, the cloth, the dressing and the spots of three steps all
// share this point, as does the copy on the patient. Move it here and they stay together.
constexpr Vec2 cut{0, 400};

const HospitalLevel arm({
    .number = 5,
    .name = "Arm_Genral",
    .room = "rooms/surgery",
    .who = "scout",
    .about = "general_hospital/stories/fence",
    .patient = "I climbed a fence!",
    .nurse = "Show me your arm!",
    .seen = {.parts = {"InCut"}, .from = cut, .to = {72, -300}, .size = 0.5f},
    .steps = [](Object& body) -> std::vector<StepEntry> {
        body.image("Table", "injection/vein/table");
        body.image("Arm", "general_hospital/arm/scout/arm");
        // The name must match the one in .seen, by which showTroubles finds it.
        body.image("InCut", troubles + "scratch").at(cut).scaled(1.2f);
        body.image("Stain", troubles + "antiseptic").at(cut).scaled(0.55f);
        body.image("Bleeding", troubles + "bleeding-graze").at(cut);
        Splinters splinters(body, 5, {0, 158}, 50, 0.66f);
        // Each cloth lies over work that is still to come. The one at the splinters dissolves when
        // the boils are drained, the one at the graze when the splinters have been pulled and
        // cleaned.
        body.image("ClothOnMetal", "general_hospital/dressings/cloth").at(0, 158);
        body.image("ClothOnGraze", "general_hospital/dressings/cloth").at(cut);
        Spots boils = addTroubles(body, "Boil", {"troubles/boil"}, {{-54, 42}, {40, 50}, {-2, -76}, {64, -26}, {-60, -32}}, 0.4f,
                                  {.size = 0.8f, .name = "Phora"});
        body.image("Dressing", "general_hospital/dressings/arm").at(cut);

        // pouring is a copy, so the turn and the stain set on it below don't reach wound, which
        // the wrapping uses.
        Spot wound{.at = cut, .name = "Cut", .area = {170, 120}}, pouring = wound;
        pouring.turned = 80, pouring.brings = "Stain";
        return {
            drain(boils).then(dissolves({"ClothOnMetal"})),
            splinters.pull("ArmTweezer"),
            splinters.clean("ArmCotton").then(dissolves({"ClothOnGraze"})),
            rub({.tool = "Tissue",
                 .look = {.held = "eye/tools/tissue"},
                 .spots = {{.at = cut, .name = "Blood", .area = {170, 110}, .clears = "Bleeding"}},
                 .soils = tools + "soil-juice"}),
            pour({.spot = pouring}),
            wrap({wound}, "Dressing"),
        };
    },
});
} // namespace GeneralHospital
