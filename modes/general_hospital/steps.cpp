#include "steps.h"
#include "department.h"
#include "kit/kit.h"

namespace GeneralHospital_Module {
using namespace SoundController;

StepEntry threePuffs(Spray row) {
    row.first = 1.5f, row.each = row.pause = 1;
    row.pressed = tools + "spray-pressed";
    row.sound = SpraySound;
    if (!row.look.held) row.look = {.held = tools + "spray", .reach = 45};
    return spray(row);
}

const std::string& pickSound() { return SelectionManager::characterNo == 1 ? GirlOuchSound : PlierSound; }

// ---- Boils

class BoilSyringe : public SyringeStep {
public:
    Names boils;

    void drawn(float part) override { treatment->part(boils[size_t(at)]).scaled(1 - part); }
    Routine work() override {
        co_await SyringeStep::work();
        tool->object.moveX(-560).in(0.2f).ease(Ease::Linear);
        co_await seconds(0.8f);
        syringe.fill(0, 0.3f);
        co_await seconds(0.5f);
    }
};

StepEntry drain(Drain row) {
    Syringing syringing{.tool = row.tool, .spots = row.spots, .from = 0, .to = 1,
                        .plunger = Plunger::ByPull, .depth = 30};
    return step<BoilSyringe>(row.tool, syringing.look, row.spots, [=](BoilSyringe& step) {
        step.use(syringing);
        step.boils = row.boils;
    });
}

// ---- Bottles and tubes

class PourStep : public Step {
public:
    Pour row;
    Ref<Object> cap; // lies on the tray while the bottle is in use
    Ref<Particles> liquid;

    void everyFrame() override { cap->show(itsTurn() && (tool->inHand() || works())); }
    Routine work() override {
        if (lastOne()) playerIsDone();
        tool->settle(row.spot.at + Vec2{0, 130}, row.spot.turned, row.spot.size, 0.5f);
        co_await seconds(row.until);
        OintmentSound();
        liquid->play();
        Object& stain = treatment->part(row.stain);
        stain.dissolve(1).in(row.comes);
        co_await seconds(row.lasts);
        liquid->stop();
        if (row.dries) stain.dissolve(0).in(1.5f);
    }
};

StepEntry pour(Pour row) {
    ToolLook look{.held = tools + "bottle-open", .inTray = tools + "bottle", .sizeInTray = 0.6f};
    return step<PourStep>(row.tool, look, {row.spot}, [row](PourStep& step) {
        step.row = row;
        step.treatment->part(row.stain).alpha = 0;
        step.cap = step.treatment->tray->object.image("Cap", tools + "cap").at(0, 10).hidden();
        step.liquid = step.treatment->panels->child("Liquid").at(row.spot.at + Vec2{0, 130}).add<Particles>([](Particles& drops) {
            drops.pictures = {tools + "drop"};
            drops.rate = 40, drops.life = 0.35f, drops.speed = 150, drops.direction = -90, drops.spread = 12;
            drops.pull = {0, -1300}, drops.particleSize = 0.7f, drops.endSize = 0.6f, drops.playsByItself = false;
        });
    });
}

class SqueezeStep : public Step {
public:
    Squeeze row;
    Vec2 full; // size of the dab

    Routine work() override {
        Image& tube = tool->held->get<Image>();
        co_await seconds(row.until);
        tube.picture = "dentist/level-7/cream-tube-squeezed";
        co_await seconds(row.pressed);
        tube.picture = tool->look.held;
        TubeSound();
        Object& paste = treatment->part(row.paste).show();
        paste.grow(full).in(row.comes).ease(Ease::OutBack);
        co_await seconds(row.lasts);
        paste.dissolve(0).in(row.goes);
    }
};

StepEntry squeeze(Squeeze row) {
    return step<SqueezeStep>(row.tool, {.held = "dentist/level-7/cream-tube"}, {row.spot}, [row](SqueezeStep& step) {
        step.row = row;
        Object& paste = step.treatment->part(row.paste).hidden();
        step.full = std::exchange(paste.scale, Vec2{});
    });
}

// ---- Stitches

class SewStep : public Step {
public:
    Sew row;
    size_t stitchNo = 0;

    void reached(size_t target) override {
        StitchSound();
        Tween(*tool->held, Tween::Punch, {0, -14}).in(0.3f);
        treatment->part(row.stitches[stitchNo++]).show();
        if (stitchNo == row.stitches.size()) treated(target);
    }
};

StepEntry sew(Sew row) {
    return step<SewStep>(row.tool, {.held = "dentist/tools/needle", .reach = 25}, {row.cut}, [row](SewStep& step) {
        step.row = row;
        for (auto& stitch : row.stitches) step.treatment->part(stitch).hide();
    });
}
} // namespace GeneralHospital_Module
