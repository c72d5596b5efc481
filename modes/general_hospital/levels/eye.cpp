// The girl who stood before a party popper: its confetti is picked off her cheek, then a little cloud calms the closed eye.
#include "kit/kit.h"
#include "modes/general_hospital/level.h"
#include "modes/general_hospital/steps.h"

namespace GeneralHospital {
static const std::string art = "general_hospital/eye/girl/";
constexpr Vec2 eye{0, 71}, star{-200, -400}, heart{80, -355}, blossom{-60, -320}; // all of it on her cheek

static StepEntry tweezers() {
    Carry row{.tool = "Tweezer", .look = {.held = "dentist/tools/pliers", .reach = 30}, .dish = {265, -455}, .dishComes = true,
              .sound = pickSound(), .lands = "metal-collision"};
    for (auto& [name, place] : {std::pair{"dirt1", star}, {"greenDirt", heart}, {"pin", blossom}}) {
        row.pieces.push_back({.at = place, .name = name});
        row.marks.push_back(std::string("In") + name);
    }
    return carry(row);
}

static StepEntry wand(Object& body) {
    Beam row{.tool = "Laser", .look = {.held = "fat_surgery/tools/wand"}, .seconds = 1.7f, .cloud = "kit/spark"};
    for (Vec2 place : {Vec2{-300, -175}, Vec2{-180, -265}, Vec2{180, -265}, Vec2{300, -175}}) {
        std::string name = "Pimple" + std::to_string(row.spots.size() + 1);
        body.image("In" + name, troubles + "dot-" + std::to_string(row.spots.size() % 3 + 1)).at(place);
        row.spots.push_back({.at = place, .name = name});
        row.marks.push_back("In" + name);
    }
    return beam(row);
}

const HospitalLevel eyeLevel({
    .number = 2, .room = "rooms/clinic", .who = "girl",
    .about = "general_hospital/stories/party", .patient = "Confetti flew at me!", .nurse = "Close your eyes!",
    .steps = [](Object& body) -> std::vector<StepEntry> {
        body.image("Face", art + "face");
        Ref<Image> lid = body.image("Lid", art + "shut").get<Image>();
        body.image("Redness", troubles + "redness").at(eye).scaled(1.25f, 0.75f);
        body.image("SoreCheek", troubles + "sore-cheek").at(0, -220);
        body.image("Indirt1", troubles + "star").at(star).scaled(1.2f);
        body.image("IngreenDirt", troubles + "heart").at(heart).scaled(1.1f);
        body.image("Inpin", troubles + "blossom").at(blossom);
        body.image("Towel", "general_hospital/dressings/towel").at(0, -586);
        Object& tears = body.child("Tears");
        for (Vec2 place : {Vec2{-85, -185}, {0, -200}, {85, -185}}) tears.image("Drop", "general_hospital/pond/drop").at(place).scaled(0.55f);

        return {
            rub({.tool = "TissueEye", .look = {.held = "eye/tools/tissue"}, .spots = {{.at = {0, -185}, .name = "Water", .area = {30, 170}}},
                 .times = 20, .marks = {"Tears"}, .soils = tools + "soil-wet"}),
            tweezers(),
            wand(body),
            rub({.tool = "CottonEye", .look = {.held = tools + "cotton"}, .spots = {{.at = {0, -220}, .name = "RedCircle", .area = {30, 150}}},
                 .times = 20, .marks = {"SoreCheek"}, .soils = tools + "soil-wet"}),
            drip({.look = {.held = tools + "cloud", .sizeInTray = 0.9f}, .spots = {{.at = eye, .name = "Eye", .area = {200, 160}}},
                  .drops = 3, .above = 250, .marks = {"Redness"}, .sound = "general_hospital/drop"}).done([lid] { lid->picture = art + "open"; }),
        };
    },
});
} // namespace GeneralHospital
