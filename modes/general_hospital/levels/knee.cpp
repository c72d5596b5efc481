// The lady with new roller skates: her knee is cleaned, cooled and sewn.
#include "kit/kit.h"
#include "modes/general_hospital/level.h"
#include "modes/general_hospital/steps.h"

namespace GeneralHospital::Knee {
// Describes one level as a table of texts and pictures, with a function that lays the pictures on
// the body and then returns the treatment in order. Pictures and steps meet by name: what a spot
// clears, and the "Dressing" of the wrap, must be spelt as in body.image. One centre, cut, places
// both the wound's pictures and the tools' targets.
constexpr Vec2 cut{0, 110};

const HospitalLevel knee({
    .number = 7,
    .name = "Knee_Genral",
    .room = "rooms/surgery",
    .who = "lady",
    .about = "general_hospital/stories/skate",
    .patient = "My skates are fast!",
    .nurse = "Let's see your knee!",
    .seen = {.parts = {"InCut"}, .from = cut, .to = {74, -512}, .size = 0.4f},
    .steps = [](Object& body) -> std::vector<StepEntry> {
        body.image("Table", "injection/vein/table");
        body.image("Knee", "general_hospital/knee/lady/knee");
        body.image("Towel", "general_hospital/dressings/towel").at(0, -586);
        body.image("Redness", troubles + "redness").at(cut).scaled(0.95f, 1.1f);
        // Five stitches on a cut of size 1.3 stand 215 / 5 * 1.3 = 55.9 apart along its slant. The
        // spots are kept for sew, further down.
        Spots stitches = addCut(body, {.at = cut, .turned = 20, .size = 1.3f}, 5);
        // Turned by the same 20 as the cut, so that the blood lies along it; change both together.
        body.image("Bleeding", troubles + "bleeding").at(cut).turned(20).scaled(1.15f);
        body.image("Dressing", "general_hospital/dressings/knee").at(cut).scaled(0.85f, 1);

        // Spray, tube and dressing share this place. It names no picture to clear or bring; the
        // wrap gets its picture as an argument.
        Spot wound{.at = cut, .name = "Cut", .area = {200, 150}};
        return {
            rub({.tool = "KneeCotton",
                 .look = {.held = "instruments/pad"},
                 .spots = {{.at = cut, .name = "Blood", .area = {200, 150}, .clears = "Bleeding"}},
                 .soils = tools + "soil-juice"}),
            beam({.tool = "Ice",
                  .look = {.held = tools + "ice"},
                  .spots = {{.at = cut, .name = "IceInjury", .area = {200, 150}, .clears = "Redness"}},
                  .bar = true,
                  .sound = ""}),
            threePuffs({.tool = "Spray", .spots = {wound}}),
            squeeze({.tool = "KneeTube",
                     .spots = {wound},
                     .leaves = troubles + "paste",
                     .leavesSize = 1.3f,
                     .until = 0.3f,
                     .pressed = 0.4f,
                     .lasts = 1}),
            sew(stitches),
            wrap({wound}, "Dressing"),
        };
    },
});
} // namespace GeneralHospital::Knee
