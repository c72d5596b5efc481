// The boy who fell off his bike: dirt is wiped off his forehead, a thorn is pulled out of it, and a plaster covers the graze.
#include "kit/kit.h"
#include "modes/general_hospital/steps.h"
#include "modes/general_hospital/level.h"
#include "kit/decorations.h"

namespace GeneralHospital::Head {
static const std::string art = "general_hospital/head/boy/";
constexpr Vec2 wound{10, 150}, prick{-6, -9}; // where the thorn is in the skin, from there

// The pliers grip the thorn. It comes out as far as the player pulls, whichever way he goes, and leaves in them.
class NailPliers : public Step {
public:
    Ref<Object> nail, bleeding;

    Routine byHand() override {
        constexpr Vec2 way{95, 75};
        constexpr float quickest = 0.35f; // seconds
        layDown();
        playSound(pickSound());
        Vec2 grip = here().spot.at, stuck = nail->position;
        Object& handles = tool->held->child("Handles").at(tool->tip() * -0.8f); // there the arrow hides no thorn
        FreePull pull({tool->object}, way, {.sign = handles});
        pull.from = grip;
        for (float out = 0; out < 1; pull.progress += (co_await pull).pulled) {
            float slack = pull.from == grip ? 80 : 20; // the stroke that brings the pliers may go too far
            if (hand().presses()) pull.progress = std::max(pull.progress, (pull.gone().length() - slack) / way.length());
            float next = std::min({1.0f, pull.progress, out + float(stepLength) / quickest});
            if (next <= out) continue;
            if (out == 0) hurts(1.5f);
            out = next;
            tool->settle(grip + way * out, 0, 1, 0);
            nail->at(stuck + way * out);
        }
        setTreated(size_t(at));
    }
    Routine work() override {
        playSound("level-1-pop");
        nail->moveTo(*tool->held);
        bleeding->dissolve(1).in(0.4f);
        co_await seconds(0.6f);
    }
};

// His eyes close when it hurts, and while the pliers are near them.
class Eyelids : public Behaviour {
public:
    Ref<Object> shut;
    bool nearEyes = false;

    void lateFrame() override {
        auto patient = the<Patient>();
        if (nearEyes) patient->object["eyes"].get<Image>().picture = "patients/boy/eyes-closed";
        shut->show(nearEyes || patient->shown == Patient::Pain);
    }
};

const HospitalLevel head({
    .number = 1,
    .name = "Head_Genral",
    .room = "rooms/surgery",
    .who = "boy",
    .about = "general_hospital/stories/bicycle",
    .patient = "I fell off my bike!",
    .nurse = "Oh dear! Let me help you.",
    .seen = {.parts = {"Scratch", "Nail"}, .from = wound, .to = {-8, 146}, .size = 0.36f},
    .steps = [](Object& body) -> std::vector<StepEntry> {
        body.image("Wall", "rooms/clinic-close"); // no lamp over his hair
        body.image("Face", art + "face");
        body.image("Eyes", art + "eyes");
        body.image("Lids", art + "eyes-closed").add<Blinks>();
        auto& lids = body.add<Eyelids>();
        lids.shut = body.image("Shut", art + "eyes-closed").hidden();
        addMood(body, art);
        body.image("Scratch", troubles + "scratch").at(wound).image("Prick", troubles + "prick").at(prick);
        body.image("Sore", "general_hospital/splinters/sore").at(wound + Vec2{-3, -4}).scaled(0.7f);
        Object& bleeding = body.image("Bleeding", troubles + "bleeding-prick").at(wound + prick);
        bleeding.alpha = 0;
        body.image("Dirt", "troubles/dirt-1").at(wound + Vec2{0, -10}).scaled(1.4f);
        Object& nail = body.image("Nail", troubles + "thorn").at(wound + Vec2{37, 22});

        return {
            rub({.tool = "Cotton1",
                 .look = {.held = "instruments/pad"},
                 .spots = {{.at = wound, .name = "Dirt", .area = {200, 140}, .clears = "Dirt"}},
                 .soils = tools + "soil-dirt"}),
            threePuffs({.tool = "Spray1", .spots = {{.at = wound, .area = {140, 140}}}}).then([&lids] {
                lids.nearEyes = true, patientFeels(Patient::Brave);
            }),
            step<NailPliers>("Plier", {.held = "instruments/pliers"}, {{.at = wound + Vec2{66, 44}, .name = "NailHead"}},
                             [&](NailPliers& step) { step.nail = nail, step.bleeding = bleeding; })
                .done([&lids] { lids.nearEyes = false; }),
            rub({.tool = "Tissue1",
                 .look = {.held = "eye/tools/tissue"},
                 .spots = {{.at = wound, .name = "InjuryBold", .area = {170, 110}, .clears = "Bleeding"}},
                 .soils = tools + "soil-juice"}),
            put({.tool = "Bandage",
                 .look = {.held = "injection/injection/plaster-held"},
                 .spots = {{.at = wound, .name = "InjurySmall", .area = {140, 120}, .clears = "Scratch"}},
                 .sound = "bandage"}),
        };
    },
});
} // namespace GeneralHospital::Head
