// What is done to the skin: rubbing, tapping, pinching.
#include "kit/kit.h"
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
    effect->fade(0).after(1).in(1.5f);
    putAway();
}

Step rub(Rub row) {
    return Step(row.name, [row](Tool& tool) {
        tool.hold(row.tool, row.workingEnd);
        auto& mechanism = tool.await<AlcholeSwapMachanism>({row.at});
        mechanism.effect = tool.mark(row.leaves, row.at).scaled(row.size);
        mechanism.effect->get<Image>().opacity = 0;
    });
}

Step swab(Vec2 at) {
    return rub({.name = "Swab",
                .at = at,
                .tool = "injection/vein/swab",
                .workingEnd = {-54, 62},
                .leaves = "injection/vein/alcohol",
                .size = 0.8f});
}

Step cream(Vec2 at) {
    return rub({.name = "Cream",
                .at = at,
                .tool = "injection/level-tools/cream-tube",
                .workingEnd = {-84, -100},
                .leaves = "injection/level-tools/cream",
                .size = 0.7f});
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

static void addTimingBar(TapTap& mechanism, const VeinTaps& row) {
    Object& bar = mechanism.sidePanel("TimingBar", "injection/level-tools/timing-bar", row.bar);
    auto& timing = bar.add<PerfectTapBar>();
    float side = row.bar.x > 0 ? -1 : 1; // towards the middle of the screen
    timing.Pointer_ = bar.image("Pointer", "injection/level-tools/timing-pointer").scaled(side, 1);
    timing.Pointer_->add<PositionTween>([side](PositionTween& glide) {
        glide.from = {36 * side, -160}, glide.to = {36 * side, 160}, glide.duration = 2.2f,
        glide.style = Loop::PingPong;
    });
    letThrough(bar);
    Object& tap = mechanism.panel("TapNow", "kit/tap-here", row.at).hidden();
    tap.get<Image>().takesHits = true;
    tap.add<Touchable>().onPress += calling<&TapTap::SKinTap>(mechanism);
    timing.Tap_ = tap;
}

Step veinTaps(VeinTaps row) {
    return Step("Vein", [row](Tool& tool) {
        tool.NonTryTool = true;
        auto& mechanism = tool.await<TapTap>({row.at}, {170, 260});
        mechanism.Vain_ = tool.mark(row.vein, row.veinAt).get<Image>();
        mechanism.Vain_->colour.a = 0;
        if (row.bar != Vec2{}) return addTimingBar(mechanism, row);
        mechanism.object.add<Touchable>().onPress += calling<&TapTap::SKinTap>(mechanism);
        tool.hintTap();
    });
}

// ---- Pinching

constexpr Vec2 outside{300, 0}; // where the hand waits, seen from where it comes to

class PinchTool : public Mechanism {
public:
    struct Bone {
        Ref<Object> object;
        float open, pinched;
    };
    Pinch row;
    Ref<Object> hand, shadow;
    std::vector<Bone> bones;
    bool isReverse = false;

    void activated() override {
        Mechanism::activated();
        if (!isReverse) hand->move(row.from).in(0.5f);
        object.position = isReverse ? row.to : row.from;
    }

protected:
    Routine Work() override {
        constexpr float handAppearDuration = 0.7f, handPinchDuration = 0.8f;
        bool pinches = !std::exchange(isReverse, !isReverse);
        tool->HintActivate(false);
        if (pinches) {
            hand->move(row.to).in(handAppearDuration);
            co_await seconds(handAppearDuration);
        }
        for (auto& bone : bones) bone.object->turn(pinches ? bone.pinched : bone.open).in(handPinchDuration);
        shadow->fade(pinches ? 1 : 0).in(handPinchDuration / 2);
        play("cotton-rub");
        co_await seconds(handPinchDuration);
        if (!pinches) {
            hand->move(row.from + outside).in(handAppearDuration);
            co_await seconds(handAppearDuration);
        }
        tool->ToolWorkComplete();
    }
};

// Fingers of two bones each, which come out of the palm.
Step pinch(Pinch row) {
    return Step("Pinch", [row](Tool& tool) {
        tool.NonTryTool = true;
        auto& mechanism = tool.await<PinchTool>({row.from}, {420, 240});
        mechanism.row = row;
        mechanism.object.add<Touchable>().onPress += [&mechanism] { mechanism.begin(); };
        tool.hintTap({-230, -40});

        mechanism.shadow = tool.mark("injection/level-4/pinch-shadow", row.to + Vec2{-310, 0}).scaled(0.6f);
        mechanism.shadow->get<Image>().opacity = 0;
        Object& hand = tool.marks->child("Hand").at(row.from + outside);
        mechanism.hand = hand;
        auto bone = [&](Object& parent, const char* name, Vec2 joint, float open, float pinched) -> Object& {
            Object& made =
                parent.image(name, std::string("injection/level-4/") + name).at(joint).turned(open);
            mechanism.bones.push_back({made, open, pinched});
            return made;
        };
        bone(bone(hand, "thumb-1", {-54, -74}, 26, 16), "thumb-2", {-112, 0}, -16, -48);
        bone(bone(hand, "index-1", {-74, 56}, -24, -14), "index-2", {-132, 0}, 20, 44);
        hand.image("Palm", "injection/level-4/palm");
        letThrough(hand);
    });
}
} // namespace Injection
