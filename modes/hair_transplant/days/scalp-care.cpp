// The second day: what troubles the scalp is found through a magnifying glass and cleared away, and the new hair grows strong.
#include "kit/kit.h"
#include "kit/sound-controller.h"
#include "modes/hair_transplant/day.h"

namespace HairTransplant {
namespace {
enum Stage { Whole, Scalp };
const std::string care = "hair_transplant/after-care/";

// What it finds comes to sight in its glass.
class Day2_MagGlass : public Step {
public:
    Ref<Object> found;

    Routine work() override {
        SoundController::PlayCollisionSound();
        found->dissolve(1).in(0.4f);
        co_await seconds(0.5f);
        SoundController::PlayToolFound();
        swell(*found, 1.15f, 0.3f);
        patientFeels(Patient::Sad, 3);
        co_await seconds(1.2f);
    }
    Routine putAway() override {
        tool->stay(*treatment->marks);
        co_await treatment->tray->clear(tool);
    }
};

// Sweeps over the scalp, to and fro, while all of it heals.
class Day2_UV : public Step {
public:
    Names heals{}, comes{};

    Routine work() override {
        playerIsDone();
        co_await seconds(0.5f);
        SoundController::PlayLaserSound();
        for (auto& part : heals) treatment->part(part).dissolve(0).after(1.5f).in(4.5f);
        for (auto& part : comes) treatment->part(part).dissolve(1).in(4.5f);
        for (Vec2 way : {Vec2{430, -120}, Vec2{-10, -330}, Vec2{430, -560}}) {
            tool->object.move(start + way).in(1.8f).ease(Ease::InOutSine);
            co_await seconds(1.9f);
        }
        SoundController::StopLaserSound();
        patientFeels(Patient::Happy);
        co_await seconds(0.3f);
    }

private:
    Vec2 start{-150, 250};
};

struct Trouble {
    std::string name; // and picture
    std::vector<Vec2> places;
    std::vector<Spot> spots{};
    Names marks{};
};
void addTrouble(Object& stage, Trouble& trouble) {
    for (Vec2 place : trouble.places) {
        trouble.marks.push_back(trouble.name + std::to_string(trouble.marks.size() + 1));
        Object& one = stage.image(trouble.marks.back(), care + trouble.name).at(place);
        addRocking(one, 5, randomFloat(0.8f, 1.2f));
        trouble.spots.push_back({.at = place, .area = {110, 100}});
    }
}
} // namespace

const HairDay scalpCare({
    .day = 2, .patients = {1, 2, 3}, .room = "rooms/clinic",
    .steps = [](HT_SceneChanger& stages, const std::string& who) -> std::vector<StepEntry> {
        const std::string own = "hair_transplant/scalp/" + who + "/";
        addHead(stages.stage(Whole), who)["sprouts"].alpha = 1;

        Object& scalp = stages.stage(Scalp);
        for (const char* part : {"scalp", "sore-scalp", "damaged", "healthy"}) scalp.image(part, own + part);
        scalp["healthy"].alpha = 0;
        Trouble flakes{"flake", {{-230, 300}, {90, 330}, {-60, 40}, {240, -150}}}, grease{"grease", {{-250, 90}, {110, 130}, {-40, -290}}},
            itches{"itch", {{235, 260}, {-90, 190}, {-210, -170}, {60, -110}}};
        for (auto* trouble : {&flakes, &grease, &itches}) addTrouble(scalp, *trouble);

        Spot crown{.at = {0, 250}, .name = "MagCollider", .area = {300, 180}};
        return {
            onStage(Whole),
            step<Day2_MagGlass>("MagGlass", {.held = care + "magnifier"}, {crown}, [own](Day2_MagGlass& glass) {
                glass.found = glass.tool->held->image("Found", own + "found").at(glass.tool->tip());
                glass.found->image("Flake", care + "flake").scaled(0.72f);
                glass.found->alpha = 0;
                letThrough(*glass.found);
            }),
            onStage(Scalp),
            beam({.tool = "Laser", .look = {.held = care + "laser"}, .spots = flakes.spots, .seconds = 2.1f, .marks = flakes.marks, .shrinks = true,
                  .atWork = care + "laser-on"}),
            beam({.tool = "Shower", .look = {.held = care + "shower"}, .spots = grease.spots, .seconds = 2, .marks = grease.marks,
                  .cloud = "kit/drop", .cloudSize = 0.8f, .jet = "kit/drop", .jetDirection = 125, .sound = "hair_transplant/shower"}),
            beam({.tool = "Steamer", .look = {.held = care + "steamer"}, .spots = itches.spots, .seconds = 2, .marks = itches.marks,
                  .cloud = "kit/smoke", .sound = "hair_transplant/steam"}),
            step<Day2_UV>("UVLamp", {.held = care + "uv-lamp", .worksWith = care + "uv-lamp-on"},
                          {{.at = {-150, 250}, .name = "UVCollider", .area = {260, 220}}}, [](Day2_UV& lamp) {
                              lamp.heals = {"sore-scalp", "damaged"};
                              lamp.comes = {"healthy"};
                          }),
        };
    },
});
} // namespace HairTransplant
