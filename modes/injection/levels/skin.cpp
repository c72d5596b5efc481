// What prepares the skin: rubbing and tapping.
#include "shell/kit.h"
#include "steps.h"

namespace Injection {
// ---- Rubbing

class AlcholeSwapMachanism : public Mechanism {
public:
    Ref<Object> effect; // on the skin
    float z = 0;

    void activated() override { Mechanism::activated(), z = 0; }
    void touched(Collider&) override {}
    void parted(Collider& other) override {
        if (isTool(other)) Rubbing();
    }
    void Rubbing();
};

void AlcholeSwapMachanism::Rubbing() {
    if (begun) return;
    tool->HintActivate(false);
    play("cotton-rub");
    effect->fade(std::min(1.0f, z * 2 + 0.2f)).in(0.2f);
    if (z < 0.5f) {
        z += 0.1f;
        return;
    }
    begun = true;
    putAway();
    effect->fade(0).after(1).in(1.5f);
}

Step swab(Swab row) {
    return {"Swab", [row](Tool& tool) {
        tool.hold("injection/vein/swab", {-54, 62}, 0.6f);
        auto& mechanism = tool.await<AlcholeSwapMachanism>({row.at});
        mechanism.effect = tool.game->marks->image("SwabMark", "injection/vein/alcohol").at(row.at);
        mechanism.effect->get<Image>().opacity = 0;
        letThrough(*mechanism.effect);
    }};
}

// ---- Tapping

class TapTap : public Mechanism {
public:
    Ref<Image> Vain_;

    void SKinTap();
};

void TapTap::SKinTap() {
    if (begun) return;
    play("injection/hand-tap");
    Tween(*tool->game->body, Tween::Shake, {4, 4}).in(0.2f);
    tool->HintActivate(false);
    Vain_->colour.a += 0.2f;
    if (Vain_->colour.a < 1) return;
    begun = true;
    putAway();
}

// The pointer glides up and down; the tap control is there while it is in the green.
class PerfectTapBar : public Behaviour {
public:
    Ref<Object> Pointer_, Tap_;
    float minPerfect_ = -45, maxPerfect_ = 45;

    void everyFrame() override {
        Tap_->show(Pointer_->position.y >= minPerfect_ && Pointer_->position.y <= maxPerfect_);
    }
};

Step veinTaps(VeinTaps row) {
    return {"Vein", [row](Tool& tool) {
        tool.NonTryTool = true;
        auto& mechanism = tool.await<TapTap>({row.at}, {170, 260});
        Object& vein = tool.game->marks->image("VeinMark", row.vein);
        mechanism.Vain_ = vein.get<Image>();
        mechanism.Vain_->colour.a = 0;
        letThrough(vein);
        if (row.bar == Vec2{}) {
            mechanism.object.add<Touchable>().onPress += calling<&TapTap::SKinTap>(mechanism);
            tool.Hint_ = tool.game->hints->image("TapHere", "kit/tap-here").hidden();
            tool.Hint_->get<Image>().takesHits = false;
            addPulse(*tool.Hint_, 1.15f, 0.35f);
            return;
        }
        Object& bar = mechanism.panel("TimingBar", "injection/level-tools/timing-bar", row.bar);
        auto& timing = bar.add<PerfectTapBar>();
        timing.Pointer_ = bar.image("Pointer", "injection/level-tools/timing-pointer").at(-36, -160).scaled(-1, 1);
        timing.Pointer_->add<PositionTween>([](PositionTween& glide) {
            glide.from = {-36, -160}, glide.to = {-36, 160}, glide.duration = 2.2f, glide.style = Loop::PingPong;
        });
        letThrough(bar);
        Object& tap = mechanism.panel("TapNow", "kit/tap-here", row.at);
        tap.get<Image>().takesHits = true;
        tap.add<Touchable>().onPress += calling<&TapTap::SKinTap>(mechanism);
        timing.Tap_ = tap.hidden();
    }};
}
} // namespace Injection
