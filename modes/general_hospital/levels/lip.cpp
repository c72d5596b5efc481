// The man who kissed a cactus: his lips are cleaned, boils are emptied, and a cut is sewn.
#include "kit/kit.h"
#include "modes/general_hospital/level.h"
#include "modes/general_hospital/steps.h"

namespace GeneralHospital::Lip {
constexpr Vec2 boils[] = {{255, 55}, {-255, 55}, {245, 300}}, cut{0, 52}, fresh{-96, 138}, dried{100, 138};

const HospitalLevel lip({
    .number = 3, .room = "rooms/clinic", .who = "man",
    .about = "general_hospital/stories/cactus", .patient = "I kissed a cactus!", .nurse = "Oh dear! Keep still.",
    .steps = [](Object& body) -> std::vector<StepEntry> {
        const std::string art = "general_hospital/lip/man/";
        body.image("Face", art + "face");
        Ref<Image> mouth = body.image("Mouth", art + "brave").get<Image>();
        Names stitches = addCut(body, {.at = cut, .size = 0.75f}, 3);
        body.image("Dried", troubles + "dry-blood").at(dried).scaled(0.5f);
        body.image("Fresh", troubles + "bleeding").at(fresh).scaled(0.62f);

        Drain syringe;
        Spray can{.tool = "Spray", .look = {.held = "instruments/spray", .reach = 45}, .puffs = 1, .first = 0.5f,
                  .sound = "spray"};
        // The second spot lies under the third boil, and the third under the second.
        const size_t under[] = {0, 2, 1};
        for (size_t i = 0; i < 3; i++) {
            std::string number = std::to_string(i + 1);
            Vec2 sore = boils[under[i]];
            body.image("Sore" + number, troubles + "sore-spot").at(sore).scaled(0.85f);
            can.spots.push_back({.at = sore, .turned = sore.x > 0 ? -45.0f : 0, .size = 0.8f, .name = "Chala" + number});
            can.marks.push_back("Sore" + number);
        }
        for (size_t i = 0; i < 3; i++) {
            std::string number = std::to_string(i + 1);
            body.image("Boil" + number, "troubles/boil").at(boils[i]).scaled(0.62f);
            syringe.spots.push_back({.at = boils[i], .size = 0.8f, .name = "Phora" + number});
            syringe.boils.push_back("Boil" + number);
        }

        auto wipe = [](const char* tool, const Picture& look, const char* target, Vec2 at, const char* mark) {
            return rub({.tool = tool, .look = {.held = look}, .spots = {{.at = at, .name = target, .area = {120, 110}}},
                        .marks = {mark}, .soils = tools + "soil-juice"});
        };
        return {
            wipe("Cotton", "instruments/pad", "RedBlood", fresh, "Fresh"),
            wipe("Tissue", "eye/tools/tissue", "DryBlood", dried, "Dried"),
            drain(syringe),
            spray(can),
            squeeze({.spots = {{.at = cut, .name = "TubeSpot", .area = {160, 120}}}, .leaves = troubles + "paste", .until = 0, .pressed = 0.8f,
                     .comes = 0.5f, .lasts = 1, .goes = 1}),
            sew({.cut = {.at = cut, .name = "Cut", .area = {160, 110}}, .stitches = stitches})
                .done(heals(body, stitches)).done([mouth, art] { mouth->picture = art + "smile"; }),
        };
    },
});
} // namespace GeneralHospital::Lip
