// The woman whose toolbox fell on her hand: her fingers are cleaned, and bits of metal are pulled out of it.
#include "kit/kit.h"
#include "modes/general_hospital/level.h"
#include "modes/general_hospital/steps.h"

namespace GeneralHospital::Finger {
// The first point places the cut, its stain, the dressing and three steps; the other two are the
// targets of the tissue, in that order.
constexpr Vec2 cut{-46, 150}, dusty{-182, 130}, swollen{90, 130};

// Only the dust soils it.
class Tissue : public RubStep {
    // The base goes first, so that the alpha set here is the last one written. Index 0 is the dust
    // because it stands first among the tissue's spots; with the two spots swapped, the swelling
    // would soil the tissue instead. While the swelling is rubbed, the soil stays as the dust left
    // it.
    void show(size_t target) override {
        RubStep::show(target);
        soil->alpha = worn[0];
    }
};

// There is no .seen here, so its list of parts is empty and showTroubles makes no copies on the
// patient.
const HospitalLevel finger({
    .number = 6,
    .name = "Finger_Genral",
    .room = "rooms/surgery",
    .who = "woman",
    .about = "general_hospital/stories/toolbox",
    .patient = "I dropped my toolbox!",
    .nurse = "Show me your hand!",
    .steps = [](Object& body) -> std::vector<StepEntry> {
        body.image("Table", "injection/vein/table");
        body.image("Hand", "general_hospital/finger/woman/hand");
        body.image("Towel", "general_hospital/dressings/towel").at(0, -586);
        body.image("InCut", troubles + "cut").at(cut).turned(-35).scaled(0.4f);
        body.image("Stain", troubles + "antiseptic").at(cut).scaled(0.3f, 0.45f);
        // Lies a little beside the cut, at {-20, 126}, while the step that clears it aims at the
        // cut itself with an area of 110 by 110.
        body.image("Bleeding", troubles + "bleeding-little").at(cut + Vec2{26, -24}).scaled(0.45f);
        body.image("Dust", troubles + "dust").at(dusty);
        body.image("Swollen", "general_hospital/finger/woman/swelling");
        Splinters splinters(body, 7, {0, -190}, 66, 0.75f);
        body.image("Dressing", "general_hospital/dressings/finger").at(cut);

        // The copy is taken before the turn and the stain are set, so the wrapping still gets the
        // plain spot.
        Spot wound{.at = cut, .name = "Cut", .area = {130, 150}}, pouring = wound;
        pouring.turned = -80, pouring.brings = "Stain";
        return {
            rub({.tool = "CottonFinger",
                 .look = {.held = "instruments/pad"},
                 .spots = {{.at = cut, .name = "Blood", .area = {110, 110}, .clears = "Bleeding"}},
                 .soils = tools + "soil-juice"}),
            pour({.spot = pouring}),
            step<Tissue>(Rub{.tool = "TissueFinger",
                             .look = {.held = "eye/tools/tissue"},
                             .spots = {{.at = dusty, .name = "BloodDirt", .area = {110, 110}, .clears = "Dust"},
                                       {.at = swollen, .name = "Swelling", .area = {110, 110}, .clears = "Swollen"}},
                             .soils = tools + "soil-dirt"}),
            splinters.pull("FingerTweezer"),
            splinters.clean("CottonFinger1"),
            wrap({wound}, "Dressing"),
        };
    },
});
} // namespace GeneralHospital::Finger
