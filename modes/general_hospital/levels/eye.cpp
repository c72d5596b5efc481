// The girl whom a gust met in the sewing room: what landed on her lid is taken off, then she opens the eye, and drops calm it.
#include "kit/kit.h"
#include "modes/general_hospital/level.h"
#include "modes/general_hospital/steps.h"

namespace GeneralHospital {
constexpr Vec2 eye{0, 71};

static StepEntry tweezers() {
    Carry row{.tool = "Tweezer", .look = {.held = "eye/tools/tweezer"}, .dish = {265, -455}, .dishComes = true,
              .sound = pickSound(), .lands = "metal-collision"};
    for (auto& [name, place] : {std::pair{"dirt1", Vec2{-215, 70}}, {"greenDirt", Vec2{210, 66}}, {"pin", Vec2{10, -30}}}) {
        row.pieces.push_back({.at = place, .name = name});
        row.marks.push_back(std::string("In") + name);
    }
    return carry(row);
}

static StepEntry laser(Object& body) {
    Beam row{.tool = "Laser", .look = {.held = "eye/tools/laser", .reach = 25}, .seconds = 1.7f, .atWork = "eye/tools/laser-on",
             .cloud = "kit/smoke", .sound = "laser"};
    for (Vec2 place : {Vec2{-285, -190}, Vec2{-100, -270}, Vec2{100, -270}, Vec2{285, -190}}) {
        std::string name = "Pimple" + std::to_string(row.spots.size() + 1);
        body.image("In" + name, "general_hospital/troubles/boil-" + std::to_string(row.spots.size() % 3 + 1)).at(place).scaled(0.62f);
        row.spots.push_back({.at = place, .name = name});
        row.marks.push_back("In" + name);
    }
    return beam(row);
}

const HospitalLevel eyeLevel({
    .number = 2, .room = "rooms/clinic", .who = "girl",
    .patient = "A gust blew buttons at my eye!", .nurse = "Keep it shut. I'll help!",
    .steps = [](Object& body) -> std::vector<StepEntry> {
        const std::string own = "eye/cleaning/girl/";
        body.image("Ball", "eye/troubles/ball");
        body.image("Iris", own + "iris").at(eye);
        body.image("Redness", "eye/troubles/redness");
        Object& lid = body.image("UpperLid", own + "upper-lid");
        body.image("Face", own + "face");
        body.image("SoreRing", troubles + "red-circle").at(eye);
        Object& lashes = body.image("Lashes", own + "lashes");
        lashes.alpha = 0;
        Object& shut = body.image("Shut", own + "shut");
        body.image("Indirt1", troubles + "fluff").at(-215, 70);
        body.image("IngreenDirt", troubles + "button").at(210, 66).scaled(0.9f);
        body.image("Inpin", troubles + "pin").at(10, -30).scaled(0.85f);
        Object& tears = body.child("Tears");
        for (Vec2 place : {Vec2{-75, -62}, {0, -85}, {75, -62}}) tears.image("Drop", "general_hospital/pond/drop").at(place).scaled(0.55f);

        return {
            rub({.tool = "TissueEye", .look = {.held = "eye/tools/tissue"}, .spots = {{.at = {0, -50}, .name = "Water", .area = {30, 170}}},
                 .times = 20, .marks = {"Tears"}, .soils = tools + "soil-wet"}),
            tweezers(),
            laser(body),
            rub({.tool = "CottonEye", .look = {.held = tools + "cotton"}, .spots = {{.at = {0, -135}, .name = "RedCircle", .area = {30, 150}}},
                 .times = 20, .marks = {"SoreRing"}, .soils = tools + "soil-blood"})
                .then([&shut, &lashes] { shut.dissolve(0).in(0.5f), lashes.dissolve(1).in(0.5f); }),
            drip({.spots = {{.at = eye, .turned = 45, .name = "Eye", .area = {200, 160}}}, .drops = 3, .above = 150, .marks = {"Redness"},
                  .sound = "general_hospital/drop"}).then([&lid, &lashes] {
                for (Object* one : {&lid, &lashes}) { // that was good
                    one->moveY(-128).in(0.15f);
                    one->moveY(0).after(0.25f).in(0.2f);
                }
            }),
        };
    },
});
} // namespace GeneralHospital
