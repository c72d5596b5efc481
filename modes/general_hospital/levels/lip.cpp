// The man who kissed a cactus: his lips are cleaned, boils are emptied, and a cut is sewn.
#include "kit/kit.h"
#include "modes/general_hospital/level.h"
#include "modes/general_hospital/steps.h"

namespace GeneralHospital::Lip {
// Lays out a mouth with three sores, three boils, two patches of blood and a cut, and returns the
// steps that treat them in turn. The helpers that add cuts, sores and boils also return the spots,
// which go on to the steps, so that picture and target share a place. The last step carries two
// actions for its end: the cut fades with its stitches, and the mouth smiles.
constexpr Vec2 left{-255, 55}, right{255, 55}, above{245, 300}, cut{0, 52}, fresh{-96, 138}, dried{100, 138};

const HospitalLevel lip({
    .number = 3,
    .name = "Lip_Genral",
    .room = "rooms/clinic",
    .who = "man",
    .about = "general_hospital/stories/cactus",
    .patient = "I kissed a cactus!",
    .nurse = "Oh dear! Keep still.",
    .seen = {.parts = {"InCut", "Dried", "Fresh", "Boil1", "Boil2", "Boil3"}, .from = {0, 95}, .size = 0.16f},
    .steps = [](Object& body) -> std::vector<StepEntry> {
        const std::string art = "general_hospital/lip/man/";
        body.image("Face", art + "face");
        Ref<Image> mouth = body.image("Mouth", art + "brave").get<Image>();
        // Three stitches on a cut of size 0.75 stand 215 / 3 * 0.75 = 53.75 apart, the middle one
        // at the cut's centre.
        Spots stitches = addCut(body, {.at = cut, .size = 0.75f}, 3);
        body.image("Dried", troubles + "dry-blood").at(dried).scaled(0.5f);
        body.image("Fresh", troubles + "bleeding").at(fresh).scaled(0.62f);

        Spots sores =
            addTroubles(body, "Sore", {troubles + "sore-spot"}, {right, above, left}, 0.85f, {.size = 0.8f, .name = "Chala"});
        // Spots are picked by number here, so the order of the places counts: right, above, left
        // for the sores, but right, left, above for the boils.
        sores[0].turned = sores[1].turned = -45;
        Spots boils = addTroubles(body, "Boil", {"troubles/boil"}, {right, left, above}, 0.62f, {.size = 0.8f, .name = "Phora"});

        // Both kinds of blood are rubbed off alike. The mark must be the name of a picture added
        // above, as the spot clears it by that name.
        auto wipe = [](const char* tool, const Picture& look, const char* target, Vec2 at, const char* mark) {
            return rub({.tool = tool,
                        .look = {.held = look},
                        .spots = {{.at = at, .name = target, .area = {120, 110}, .clears = mark}},
                        .soils = tools + "soil-juice"});
        };
        // The mouth and the path of its pictures are captured by value in the last action, since
        // it runs long after this function and its locals are gone.
        return {
            wipe("Cotton", "instruments/pad", "RedBlood", fresh, "Fresh"),
            wipe("Tissue", "eye/tools/tissue", "DryBlood", dried, "Dried"),
            drain(boils),
            spray(
                {.tool = "Spray", .look = {.held = "instruments/spray", .reach = 45}, .spots = sores, .puffs = 1, .first = 0.5f}),
            squeeze({.spots = {{.at = cut, .name = "TubeSpot", .area = {160, 120}}},
                     .leaves = troubles + "paste",
                     .goesAfter = 0,
                     .until = 0,
                     .pressed = 0.8f,
                     .comes = 0.5f,
                     .lasts = 1}),
            sew(stitches).done(heals(body, stitches)).done([mouth, art] { mouth->picture = art + "smile"; }),
        };
    },
});
} // namespace GeneralHospital::Lip
