// The old man who swam in a pond: his ear is emptied, cleaned, rinsed, sewn and cooled.
#include "kit/decorations.h"
#include "kit/instruments.h"
#include "kit/kit.h"
#include "modes/general_hospital/level.h"
#include "modes/general_hospital/steps.h"

namespace GeneralHospital::Ear {
// Several pictures and steps share these points: pond alone places the mud, the drops, the spray
// and the copy on the patient. Change them here and not at one use.
constexpr Vec2 canal{45, 75}, spot{150, 20}, cut{52, -84}, pond{80, 215}, middle{75, 190};

// The ice aims at the same point as the Redness picture that it clears, so the two must keep the
// same centre.
static StepEntry ice() {
    return stay({.tool = "EarIce",
                 .look = {.held = tools + "ice"},
                 .spots = {{.at = middle, .name = "IceInjury", .area = {220, 220}, .clears = "Redness"}},
                 .over = {220, 60}});
}

// For the copy of the mud, pond {80, 215} times 0.36 is {28.8, 77.4}. Taken from {150, 85}, that
// puts the copies' origin at {121.2, 7.6} from the mouth, and the mud itself comes out at {150,
// 85}.
const HospitalLevel ear({
    .number = 8,
    .name = "Ear_Genral",
    .room = "rooms/clinic",
    .who = "grandpa",
    .about = "general_hospital/stories/pond",
    .patient = "I swam in the pond!",
    .nurse = "It's still in your ear!",
    .seen = {.parts = {"Mud"}, .from = pond, .to = {150, 85}, .size = 0.36f},
    .carries = "general_hospital/pond/towel",
    .steps = [](Object& body) -> std::vector<StepEntry> {
        const std::string art = "general_hospital/pond/";
        const std::string head = "general_hospital/ear/grandpa/";
        body.image("Ear", head + "ear");
        body.image("Eye", head + "open");
        body.image("Lid", head + "shut").add<Blinks>();
        addMood(body, head);
        body.image("Redness", troubles + "redness").at(middle).scaled(0.65f, 1.1f);
        // Has the same centre and the same turn of 28 as the cut made next, so the soreness lies
        // along it.
        body.image("SoreCut", troubles + "redness").at(cut).turned(28).scaled(0.5f, 0.4f);
        // These spots are used twice, for the sewing and for the healing after the ice, so both
        // work on the same three stitches.
        Spots stitches = addCut(body, {.at = cut, .turned = 28, .size = 0.6f}, 3);
        body.image("Wax", art + "wax").at(canal).scaled(0.6f);
        body.image("Spot", art + "spot").at(spot).scaled(0.4f);

        // The places are offsets from pond and come to {-20, 205}, {80, 275} and {180, 215}.
        Spots drops =
            addTroubles(body, "Water", {art + "drop"}, {pond + Vec2{-100, -10}, pond + Vec2{0, 60}, pond + Vec2{100, 0}}, 0.75f,
                        {.name = "SplashTissue", .area = {90, 110}});
        // Made now but run when the spray step is over, just before the tissue step that works on
        // these same drops.
        Action wet = seenLater(body, drops, 0);
        // The weed is a child of the mud, so the scales multiply, 0.85 * 0.7 = 0.595, and it
        // belongs to what the spray clears.
        body.image("Mud", "troubles/dirt-2").at(pond).scaled(0.85f).image("Weed", art + "weed").scaled(0.7f);

        Spots boils = addTroubles(body, "Boil", {"troubles/boil"}, {{205, 215}, {-160, 110}}, 0.6f,
                                  {.size = 0.8f, .name = "InjectionInjury"});
        // The actions in this list run long after this function has returned. That is why the one
        // after the squeeze refers to body, which belongs to the scene, and not to a local such as
        // art or head.
        return {
            drain(boils, "EarInjection"),
            rub({.tool = "CottonBud",
                 .look = {.held = "instruments/bud", .inTray = art + "jar", .sizeInTray = 0.65f, .remains = art + "jar"},
                 .spots = {{.at = canal, .name = "CottonBudDirt", .area = {110, 110}, .clears = "Wax"}}}),
            beam({.tool = "Laser",
                  .look = {.held = "instruments/laser"},
                  .spots = {{.at = spot, .name = "LaserSpot", .clears = "Spot"}},
                  .cloud = "kit/spark"}),
            squeeze({.spots = {{.at = cut, .name = "Cut", .area = {150, 130}, .clears = "SoreCut"}},
                     .leaves = troubles + "paste",
                     .leavesSize = 0.85f,
                     .until = 0.3f,
                     .pressed = 0.4f,
                     .lasts = 1})
                .then([&body] { body["InCut"].dissolve(0.6f).in(1); }),
            beam({.tool = "Spray",
                  .look = {.held = "eye/tools/shower"},
                  .spots = {{.at = pond, .name = "SprayDirt", .area = {240, 140}, .clears = "Mud"}},
                  .cloud = "kit/bubble",
                  .over = {220, 100},
                  .jet = "kit/drop",
                  .jetDirection = -165,
                  .sound = "shower"})
                .then(wet),
            rub({.tool = "TissueEar",
                 .look = {.held = "eye/tools/tissue"},
                 .spots = drops,
                 .shrinks = true,
                 .soils = tools + "soil-wet"}),
            sew(stitches),
            ice().then(heals(body, stitches)),
        };
    },
});
} // namespace GeneralHospital::Ear
