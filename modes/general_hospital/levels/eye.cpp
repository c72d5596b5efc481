// The girl who met a gust of wind: what flew into her eye is taken out, and drops calm it.
#include "kit/kit.h"
#include "modes/general_hospital/level.h"
#include "modes/general_hospital/steps.h"

namespace GeneralHospital {
static const std::string art = "general_hospital/eye/girl/";
// The three bits use their points twice, for the picture and for the place where the tweezers take
// hold, so a change here moves both.
constexpr Vec2 eye{6, 71}, fluff{-122, -8}, leaf{8, -62}, eyelash{136, -2}; // they lie on the white

static StepEntry tweezers() {
    Carry row{.tool = "Tweezer",
              .look = {.held = "instruments/tweezers", .reach = 30},
              .dish = {265, -455},
              .dishComes = true,
              .sound = pickSound(),
              .lands = "metal-collision"};
    // Putting "In" before the name gives the picture to clear, so "greenDirt" becomes
    // "IngreenDirt". The pictures in the level must be spelled just so, small letter included. The
    // std::string is needed because two bare literals can't be added.
    for (auto& [name, place] : {std::pair{"dirt1", fluff}, {"greenDirt", leaf}, {"pin", eyelash}})
        row.pieces.push_back({.at = place, .name = name, .clears = std::string("In") + name});
    return carry(row);
}

// Besides returning a step this adds the four boils to body, so it has to be called while the
// steps are being built. Their names must come out as InPimple1 to InPimple4, as .seen lists them
// for the copies on her face.
static StepEntry wand(Object& body) {
    Spots pimples = addTroubles(body, "InPimple", {"troubles/boil"}, {{-300, -175}, {-180, -265}, {180, -265}, {300, -175}}, 0.5f,
                                {.name = "Pimple"});
    return beam({.tool = "Laser", .look = {.held = "instruments/laser"}, .spots = pimples, .cloud = "kit/spark"});
}

const HospitalLevel eyeLevel({
    .number = 2,
    .name = "Eye_Genral",
    .room = "rooms/clinic",
    .who = "girl",
    .about = "general_hospital/stories/wind",
    .patient = "Dust flew in my eye!",
    .nurse = "Look up, please!",
    .seen = {.parts = {"SoreRing", "Tears", "InPimple1", "InPimple2", "InPimple3", "InPimple4"},
             .from = {-1, 76},
             .to = {-62, 90},
             .size = 0.145f},
    .steps = [](Object& body) -> std::vector<StepEntry> {
        body.image("Face", art + "face");
        // Both pictures of the eye are there from the start, and the closed one is made
        // transparent and not hidden, so that a blink need only change alpha. The references are
        // later captured by value, since these locals are gone when the drops fall.
        Ref<Object> open = body.image("Open", art + "open"), closed = body.image("Closed", art + "closed");
        closed->alpha = 0;
        body.image("SoreRing", art + "red-circle");
        body.image("Indirt1", art + "fluff").at(fluff);
        body.image("IngreenDirt", art + "leaf").at(leaf);
        body.image("Inpin", art + "eyelash").at(eyelash);
        body.image("Tears", art + "tears");
        body.image("Towel", "general_hospital/dressings/towel").at(0, -586);

        return {
            rub({.tool = "TissueEye",
                 .look = {.held = "eye/tools/tissue"},
                 .spots = {{.at = {6, -60}, .name = "Water", .area = {260, 130}, .clears = "Tears"}},
                 .soils = tools + "soil-wet"}),
            tweezers(),
            wand(body),
            rub({.tool = "CottonEye",
                 .look = {.held = "instruments/pad"},
                 .spots = {{.at = {6, -138}, .name = "RedCircle", .area = {260, 110}, .clears = "SoreRing"}},
                 .soils = tools + "soil-wet"}),
            drip({.look = {.held = "kit/dropper"},
                  .spots = {{.at = eye, .name = "Eye", .area = {200, 160}}},
                  .drops = 3,
                  .above = 250,
                  .sound = "general_hospital/drop",
                  .each =
                      [open, closed] { // she blinks
                          // The eye shuts at once. After 0.25 seconds the two pictures fade into
                          // each other for 0.05, so it is open again 0.3 seconds after the drop.
                          // Both values are set afresh here, whatever an earlier blink has left.
                          open->alpha = 0, closed->alpha = 1;
                          open->dissolve(1).after(0.25f).in(0.05f);
                          closed->dissolve(0).after(0.25f).in(0.05f);
                      }}),
        };
    },
});
} // namespace GeneralHospital
