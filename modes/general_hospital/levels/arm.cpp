// The girl who climbed a fence: boils are emptied, bits of metal are pulled out of her arm, and a graze is dressed.
#include "kit/kit.h"
#include "modes/general_hospital/level.h"
#include "modes/general_hospital/steps.h"

namespace GeneralHospital {
constexpr Vec2 boils[] = {{-62, 20}, {50, 45}, {-5, -75}, {72, -55}, {-72, -95}}, cut{0, 400};

const HospitalLevel arm({
    .number = 5, .room = "rooms/surgery", .who = "scout",
    .about = "general_hospital/stories/fence", .patient = "I climbed a fence!", .nurse = "Show me your arm!", .scratch = Vec2{72, -300},
    .steps = [](Object& body) -> std::vector<StepEntry> {
        body.image("Table", "injection/vein/table");
        body.image("Arm", "general_hospital/arm/scout/arm");
        body.image("InCut", troubles + "scratch").at(cut).scaled(1.2f);
        body.image("Stain", troubles + "antiseptic").at(cut).scaled(0.55f);
        body.image("Bleeding", troubles + "bleeding-graze").at(cut);
        Splinters splinters(body, 5, {0, 158}, 56, 0.66f);
        Drain syringe;
        for (Vec2 place : boils) {
            std::string number = std::to_string(syringe.boils.size() + 1);
            syringe.boils.push_back("Boil" + number);
            body.image(syringe.boils.back(), "troubles/boil").at(place).scaled(0.62f);
            syringe.spots.push_back({.at = place, .size = 0.8f, .name = "Phora" + number});
        }
        body.image("Dressing", "general_hospital/dressings/arm").at(cut);

        Spot wound{.at = cut, .name = "Cut", .area = {170, 120}}, pouring = wound;
        pouring.turned = 80;
        return {
            drain(syringe),
            splinters.pull("ArmTweezer"),
            splinters.clean("ArmCotton"),
            rub({.tool = "Tissue", .look = {.held = "eye/tools/tissue"}, .spots = {{.at = cut, .name = "Blood", .area = {170, 110}}},
                 .marks = {"Bleeding"}, .soils = tools + "soil-juice"}),
            pour({.spot = pouring, .stain = "Stain"}),
            wrap({.cut = wound, .bandage = "Dressing"}),
        };
    },
});
} // namespace GeneralHospital
