// The teenager whose rucksack rubbed: two pimples are squeezed, and his shoulder is dried, cooled and cleaned.
#include "kit/kit.h"
#include "modes/general_hospital/level.h"
#include "modes/general_hospital/steps.h"

namespace GeneralHospital::Shoulder {
// Sets up a chain in which one step leaves what a later one removes: the burst pimples leave
// liquid for the tissue, and the poured antiseptic stays to be wiped off. Two subclasses of
// RubStep add what plain rubbing lacks, a burst at the end of a pimple and veins that pale with
// the wear. The level's function makes the pictures first, collects spots and references in a
// loop, and hands them to the steps in their setup functions.
constexpr Vec2 places[] = {{45, 170}, {215, 170}}, middle{130, 170}; // in a row, so that one stroke crosses both

// Squeezed for a while, a pimple is empty, and leaves something to wipe away.
class PimpleSqueezer : public RubStep {
public:
    // Both run parallel to the step's spots: entry 0 belongs to the first pimple. They must be
    // filled before work runs, which takes its entries by the number of the current spot.
    std::vector<Ref<Object>> splashes, liquids;

    void show(size_t target) override {
        patientFeels(Patient::Pain, 0.6f);
        RubStep::show(target);
    }
    // The burst runs as a routine of its own, so the step needn't wait half a second for it. It
    // gets its two objects as arguments, and so keeps to its pimple even when the step has gone on
    // to the next.
    Routine work() override {
        start<&PimpleSqueezer::bursts>(splashes[size_t(at)], liquids[size_t(at)]);
        co_return;
    }
    // The splash grows from nothing to full size in half a second and then gives way to the
    // liquid, which stays for the tissue.
    Routine bursts(Ref<Object> splash, Ref<Object> liquid) {
        playSound("general_hospital/squeeze");
        splash->show().scaled(0);
        splash->grow(1).in(0.5f).ease(Ease::Linear);
        co_await seconds(0.5f);
        splash->hide();
        liquid->show();
    }
};

// The veins around the wound pale with what is wiped off it.
class Calming : public RubStep {
public:
    Ref<Object> veins;

    // The veins show what is left of the wear: at 0.25 worn their alpha is 0.75, and at 1 they are
    // gone. This suits a step with a single spot; with several, the one shown last would decide.
    void show(size_t target) override {
        RubStep::show(target);
        veins->alpha = 1 - worn[target];
    }
};

const HospitalLevel shoulder({
    .number = 4,
    .name = "Shoulder_Genral",
    .room = "rooms/clinic",
    .who = "teen",
    .about = "general_hospital/stories/rucksack",
    .patient = "My rucksack rubs!",
    .nurse = "Let's cool that!",
    .steps = [](Object& body) -> std::vector<StepEntry> {
        body.image("Shoulder", "general_hospital/shoulder/teen/shoulder");
        Object& veins = body.image("Veins", troubles + "veins").at(middle).scaled(0.65f);
        body.image("Scratch", troubles + "scratch").at(middle);
        body.image("Redness", troubles + "redness").at(middle).scaled(0.7f);
        // Tissue and gel start without spots. The loop below adds one to each per pimple, so their
        // order is that of the pimples.
        Rub tissue{.tool = "Tissue", .look = {.held = "eye/tools/tissue"}, .soils = tools + "soil-wet"};
        Squeeze gel{.look = {.held = "dentist/tools/gel"},
                    .leaves = troubles + "gel",
                    .leavesSize = 0.8f,
                    .goesAfter = 0,
                    .until = 0.3f,
                    .pressed = 0.4f,
                    .lasts = 1};
        Spots zits;
        std::vector<Ref<Object>> splashes, liquids;
        // Each round makes one pimple with all that belongs to it, tied together by its number:
        // "Zit1" is squeezed, "Goo1" wiped off and "Sore1" covered with gel. The first is the big
        // one: its boil is scaled 1.1 * 0.75 = 0.825, the second's 0.75 * 0.75 = 0.5625.
        for (size_t i = 0; i < 2; i++) {
            std::string number = std::to_string(i + 1);
            float size = i == 0 ? 1.1f : 0.75f;
            body.image("Sore" + number, troubles + "sore-spot").at(places[i]).scaled(0.8f);
            // Hidden until the burst shows it.
            liquids.push_back(body.image("Goo" + number, troubles + "liquid").at(places[i]).scaled(size * 0.8f).hidden());
            body.image("Zit" + number, "troubles/boil").at(places[i]).scaled(size * 0.75f);
            splashes.push_back(body.image("Splash" + number, troubles + "splash").at(places[i]).hidden());
            zits.push_back(
                {.at = places[i], .name = i == 0 ? "BigZit" : "SmallZit", .area = {110, 130}, .clears = "Zit" + number});
            tissue.spots.push_back({.at = places[i], .name = "Liquid" + number, .area = {110, 110}, .clears = "Goo" + number});
            gel.spots.push_back(
                {.at = places[i], .name = i == 0 ? "ChalaBig" : "ChalaSmall", .area = {110, 130}, .clears = "Sore" + number});
        }
        // The pour brings this stain and, as dries is false, leaves it there; otherwise the
        // Calming step would have nothing to wipe.
        body.image("Antiseptic", troubles + "antiseptic").at(middle).scaled(0.85f);

        // The order matters: the liquid appears when the pimples burst, so the tissue must follow
        // the squeezer, and the antiseptic must be poured before it is wiped off.
        return {
            step<PimpleSqueezer>(Rub{.tool = "Zit", .look = {.held = "instruments/squeezer"}, .spots = zits, .shrinks = true},
                                 [=](PimpleSqueezer& step) { step.splashes = splashes, step.liquids = liquids; }),
            rub(tissue),
            squeeze(gel),
            rub({.tool = "Ice",
                 .look = {.held = tools + "ice"},
                 .spots = {{.at = middle, .name = "RedInjury", .area = {240, 160}, .clears = "Redness"}},
                 .sound = ""}),
            pour({.spot = {.at = middle, .turned = 110, .name = "Chalay", .area = {160, 160}, .brings = "Antiseptic"},
                  .dries = false}),
            step<Calming>(Rub{.tool = "Tissue1",
                              .look = {.held = "eye/tools/tissue"},
                              .spots = {{.at = middle, .name = "LiquidOnCut", .area = {240, 160}, .clears = "Antiseptic"}},
                              .soils = tools + "soil-amber"},
                          [veins = Ref(veins)](Calming& step) { step.veins = veins; }),
            threePuffs({.tool = "Spray",
                        .spots = {{.at = middle, .size = 0.85f, .name = "Chalay", .area = {160, 160}, .clears = "Scratch"}}}),
        };
    },
});
} // namespace GeneralHospital::Shoulder
