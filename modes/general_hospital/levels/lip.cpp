// The man who kissed a frog: its kiss is wiped off, bubbles and duckweed of its pond are cleared away, and his lips get balm.
#include "kit/decorations.h"
#include "kit/kit.h"
#include "modes/general_hospital/level.h"
#include "modes/general_hospital/steps.h"

namespace GeneralHospital::Lip {
constexpr Vec2 boils[] = {{255, 55}, {-255, 55}, {245, 300}}, cut{0, 64};

const HospitalLevel lip({
    .number = 3, .room = "rooms/clinic", .who = "man",
    .about = "general_hospital/stories/frog", .patient = "I kissed a frog!", .nurse = "Oh dear! Keep still.",
    .steps = [](Object& body) -> std::vector<StepEntry> {
        const std::string art = "general_hospital/lip/", head = "general_hospital/head/man/";
        for (const char* part : {"face", "eyes"}) body.image(part, head + part);
        body.image("Lids", head + "eyes-closed").add<Blinks>();
        Ref<Image> mood = body.image("Mood", head + "sad").get<Image>();
        Names strips = addCut(body, {.at = cut}, 3, troubles + "sore-spot", art + "balm-");
        body.image("Ointment", troubles + "paste").at(cut);
        body.image("Dried", "general_hospital/pond/lily").at(120, 165).scaled(0.75f);
        body.image("Fresh", art + "kiss").at(-120, 165);

        Drain syringe;
        Spray can{.tool = "Spray", .look = {.held = tools + "spray", .reach = 45}, .puffs = 1, .first = 0.5f,
                  .sound = "spray"};
        // The second spot lies under the third boil, and the third under the second.
        const size_t under[] = {0, 2, 1};
        for (size_t i = 0; i < 3; i++) {
            std::string number = std::to_string(i + 1);
            Vec2 sore = boils[under[i]];
            body.image("Sore" + number, "sticky/duckweed").at(sore).scaled(0.7f);
            can.spots.push_back({.at = sore, .turned = sore.x > 0 ? -45.0f : 0, .size = 0.8f, .name = "Chala" + number});
            can.marks.push_back("Sore" + number);
        }
        for (size_t i = 0; i < 3; i++) {
            std::string number = std::to_string(i + 1);
            body.image("Boil" + number, "kit/bubble").at(boils[i]);
            syringe.spots.push_back({.at = boils[i], .size = 0.8f, .name = "Phora" + number});
            syringe.boils.push_back("Boil" + number);
        }

        auto wipe = [](const char* tool, const Picture& look, const char* target, Vec2 at, const char* mark) {
            return rub({.tool = tool, .look = {.held = look}, .spots = {{.at = at, .name = target, .area = {30, 160}}}, .times = 20,
                        .marks = {mark}, .soils = tools + "soil-wet"});
        };
        return {
            wipe("Cotton", tools + "cotton", "RedBlood", {-120, 165}, "Fresh"),
            wipe("Tissue", "eye/tools/tissue", "DryBlood", {120, 165}, "Dried"),
            drain(syringe),
            spray(can),
            squeeze({.spot = {.at = cut, .name = "TubeSpot", .area = {160, 120}}, .paste = "Ointment", .until = 0, .pressed = 0.8f,
                     .comes = 0.5f, .lasts = 1, .goes = 1}),
            tape({.cut = {.at = cut, .name = "Cut", .area = {30, 140}}, .strips = strips, .roll = art + "stick"})
                .done(heals(body, strips)).done([mood, head] { mood->picture = head + "smile"; }),
        };
    },
});
} // namespace GeneralHospital::Lip
