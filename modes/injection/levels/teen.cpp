// A knee after the big game.
#include "steps.h"

namespace Injection {
const Simultanius hammerBack{.tweenTypes = Simultanius::RelativeRotateTo, .relativeTweenValue = {-40, 0}};
const Simultanius hammerHits{.tweenTypes = Simultanius::RelativeRotateTo, .relativeTweenValue = {40, 0},
                             .easeType = Ease::InQuad};
const Simultanius shinUp{"Shin", Simultanius::RelativeRotateTo, {24, 0}, Ease::OutQuad};
const Simultanius shinDown{"Shin", Simultanius::RelativeRotateTo, {-24, 0}, Ease::InOutQuad};

const LevelEntry teen({
    .number = 6,
    .patient = "teen",
    .LevelDescription = "I fell on my knee, and the final is on Sunday!",
    .name = "Leo Reed",
    .dateOfBirth = "30 August 2009",
    .history = "He scored three goals. Then he fell, and now the knee is thick and hot.",
    .task = "Look into the knee, calm it with injections, test it, and bandage it.",
    .room = "rooms/clinic-close",
    .body = {{"Shin", "injection/level-6/shin", {130, 201}}, {"Thigh", "injection/level-6/thigh"},
             {"Ache", "injection/level-6/ache", {150, 180}}, {"Bones", "injection/level-6/x-ray", {}, 0},
             {"Table", "injection/level-6/side-table", {-220, -500}}, {"Vial", "injection/level-6/tablets-0", {-220, -300}}},
    .ProcessSequence_ = [] { return std::vector<Process>{
        {"Check-up", {
            xRay({.bones = "injection/level-6/x-ray", .from = {150, 170}, .to = {-190, 220}}),
            swab({150, 180}),
        }},
        {"Treatment", {
            syringe({.tool = "KneeSyringe",
                  .spots = {{{90, 260}, -150, 0.7f}, {{230, 200}, 100, 0.7f}, {{130, 110}, 60, 0.7f}},
                  .inOrder = true, .seconds = 1, .under = "Bones"}),
            syringe({.tool = "Syringe", .spots = {{{160, 190}, 70, 0.8f}}, .ends = {"Ache"}}),
            motion({.name = "Hammer", .look = {.held = "injection/level-6/hammer", .sizeInTray = 0.4f}, .spot = {{215, 130}},
                    .consecutiveTweens = {{{hammerBack}, 0, 0.3f}, {{hammerHits}, 0, 0.15f, 0, "pump-click"},
                                          {{shinUp}, 0, 0.25f}, {{shinDown}, 0, 0.6f, 0.2f, "", true},
                                          {{hammerBack}, 0, 0.3f}, {{hammerHits}, 0, 0.15f, 0, "pump-click"},
                                          {{shinUp}, 0, 0.25f}, {{shinDown}, 0, 0.6f, 0.3f}}}),
        }},
        {"Care", {
            frames({.name = "Bandage", .spot = {.at = {70, 400}, .area = {200, 200}},
                    .sprites = {"injection/level-6/bandage-0", "injection/level-6/bandage-1",
                                "injection/level-6/bandage-2", "injection/level-6/bandage-3",
                                "injection/level-6/bandage-4"}, .each = 0.5f, .sound = "bandage"}),
            frames({.name = "Bottle", .spot = {.at = {-220, -300}, .area = {200, 200}},
                    .sprites = {"injection/level-6/tablets-0", "injection/level-6/tablets-1",
                                "injection/level-6/tablets-2"}, .shownBy = "Vial", .each = 0.4f,
                    .sound = "tweezer-pick"}),
            put({.tool = "Tablet", .look = {.held = "injection/level-6/tablet", .sizeInTray = 1}, .spots = {{{288, 552}, 0, 0.5f}},
                 .vanishes = true, .ends = {"Vial"}, .sound = "capsule-eating"}),
        }},
    }; },
});
} // namespace Injection
