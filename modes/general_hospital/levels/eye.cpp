// The girl whom a gust met in the sewing room: what landed on her lid is taken off, then she opens the eye, and drops calm it.
#include "kit/kit.h"
#include "modes/general_hospital/level.h"
#include "modes/general_hospital/steps.h"

namespace GeneralHospital {
constexpr Vec2 eye{0, 71};

// It hangs over the eye, and each squeeze gives a drop.
class EyeDropper : public Step {
public:
    Ref<Object> drop, redness;
    std::vector<Ref<Object>> lids; // the upper one and its lashes

    Routine work() override {
        tool->settle(eye + Vec2{0, 150}, 45, 1, 1);
        co_await seconds(1);
        for (int left = 2; left >= 0; left--) {
            co_await toolTapped();
            if (left == 0) playerIsDone();
            playSound("general_hospital/drop");
            drop->at(eye + Vec2{0, 130}).show();
            drop->move(eye).in(0.5f).ease(Ease::Linear);
            co_await tool->squeeze(0.5f);
            drop->hide();
            redness->dissolve(float(left) / 3).in(0.4f);
        }
        for (auto& lid : lids) { // that was good
            lid->moveY(-128).in(0.15f);
            lid->moveY(0).after(0.25f).in(0.2f);
        }
        co_await seconds(0.5f);
    }
};

static StepEntry tweezers() {
    Carry row{.tool = "Tweezer", .look = {.held = "eye/tools/tweezer"}, .dish = {265, -455}, .dishComes = true,
              .sound = pickSound(), .lands = "metal-collision"};
    for (auto& [name, place] : {std::pair{"dirt1", Vec2{-215, 70}}, {"greenDirt", Vec2{210, 66}}, {"pin", Vec2{10, -30}}}) {
        row.pieces.push_back({.at = place, .name = name});
        row.marks.push_back(std::string("In") + name);
    }
    return carry(row);
}

static StepEntry laser(Object& body) {
    Beam row{.tool = "Laser", .look = {.held = "eye/tools/laser", .reach = 25}, .seconds = 1.7f, .atWork = "eye/tools/laser-on",
             .cloud = "kit/smoke", .sound = "laser"};
    for (Vec2 place : {Vec2{-285, -190}, Vec2{-100, -270}, Vec2{100, -270}, Vec2{285, -190}}) {
        std::string name = "Pimple" + std::to_string(row.spots.size() + 1);
        body.image("In" + name, "general_hospital/troubles/boil-" + std::to_string(row.spots.size() % 3 + 1)).at(place).scaled(0.62f);
        row.spots.push_back({.at = place, .name = name});
        row.marks.push_back("In" + name);
    }
    return beam(row);
}

const HospitalLevel eyeLevel({
    .number = 2, .room = "rooms/clinic", .who = "girl",
    .patient = "The wind blew my sewing away!", .nurse = "Right onto your eye! Hold still.",
    .steps = [](Object& body) -> std::vector<StepEntry> {
        const std::string own = "eye/cleaning/girl/";
        body.image("Ball", "eye/troubles/ball");
        body.image("Iris", own + "iris").at(eye);
        Object& redness = body.image("Redness", "eye/troubles/redness");
        Object& lid = body.image("UpperLid", own + "upper-lid");
        body.image("Face", own + "face");
        body.image("SoreRing", troubles + "red-circle").at(eye);
        Object& lashes = body.image("Lashes", own + "lashes");
        lashes.alpha = 0;
        Object& shut = body.image("Shut", own + "shut");
        body.image("Indirt1", troubles + "fluff").at(-215, 70);
        body.image("IngreenDirt", troubles + "button").at(210, 66).scaled(0.9f);
        body.image("Inpin", troubles + "pin").at(10, -30).scaled(0.85f);
        body.image("Tears", "eye/troubles/water");

        return {
            rub({.tool = "TissueEye", .look = {.held = "eye/tools/tissue"}, .spots = {{.at = {0, -50}, .name = "Water", .area = {30, 170}}},
                 .times = 20, .marks = {"Tears"}, .soils = tools + "soil-wet"}),
            tweezers().then([&shut, &lashes] { shut.dissolve(0).in(0.5f), lashes.dissolve(1).in(0.5f); }),
            laser(body),
            rub({.tool = "CottonEye", .look = {.held = tools + "cotton"}, .spots = {{.at = {0, -135}, .name = "RedCircle", .area = {30, 150}}},
                 .times = 20, .marks = {"SoreRing"}, .soils = tools + "soil-blood"}),
            step<EyeDropper>("Dropper", {.held = "injection/germ-hunt/dropper"}, {{.at = eye, .name = "Eye", .area = {200, 160}}},
                             [&](EyeDropper& step) {
                                 step.redness = redness, step.lids = {lid, lashes};
                                 step.drop = step.treatment->panels->image("Drop", "kit/drop").hidden();
                             }),
        };
    },
});
} // namespace GeneralHospital
