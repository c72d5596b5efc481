// Syringes: those that are emptied into the patient, and the one that draws his blood.
#include "kit/kit.h"
#include "steps.h"
#include "syringe.h"

namespace Injection {
// What both syringes share: addNeedle fills in the syringe, and the Work() of each tool awaits
// pierce() before anything flows.
class NeedleMechanism : public Mechanism {
public:
    Syringe syringe;

protected:
    // Takes a second, and leaves a mark on the skin if it is to.
    Routine pierce(bool leavesPrick) {
        constexpr float depth = 45;
        tool->game->hurt(2);
        play("injection-insert");
        Object& held = *tool->Tool_;
        // The push is turned and scaled like the place where the tool is clipped, so the needle
        // goes in along its own line. Without a turn and at a scale of 0.9, the 45 become a way of
        // 40.5.
        Vec2 way = Transform::of({}, tool->ClipPostion->rotation, tool->ClipPostion->scale) * Vec2{0, depth};
        held.move(way).by().in(1).ease(Ease::Linear);
        // This takes the same second as the move above and the wait below; the three times belong
        // together.
        syringe.pierce(depth, 1);
        co_await seconds(1);
        if (!leavesPrick) co_return;
        tool->game->prick = tool->mark("injection/injection/red-point", object.position).scaled(0.6f);
    }
};

// T must derive from NeedleMechanism, or at least have a syringe that can be set from the held
// object and its content.
template <class T> static T& addNeedle(Tool& tool, Spot spot, const Picture& content) {
    Object& held = tool.hold("injection/injection/barrel-back", {0, 185}, 0.45f, 45);
    T& mechanism = tool.await<T>(spot);
    mechanism.syringe = {held, content};
    letThrough(held);
    // This must follow letThrough(held), so that the barrel itself can still be grasped.
    held.get<Image>().takesHits = true;
    return mechanism;
}

// ---- Giving

class InjectionTool : public NeedleMechanism {
public:
    Shot row;
    size_t point = 0; // which spot has its turn
    // Empty unless the row names such a picture, hence the checks before each use.
    Ref<Object> under;

    void activated() override;

protected:
    Routine Work() override;
    void nextPoint();
};

// Starts the whole tool afresh: the first spot, the needle out, the syringe full. The second
// argument of pierce() and fill() is a time, and 0 sets the state at once.
void InjectionTool::activated() {
    Mechanism::activated();
    point = 0;
    syringe.pierce(0, 0), syringe.fill(1, 0);
    if (under) under->fade(1).in(0.5f);
}

Routine InjectionTool::Work() {
    tool->Clip();
    co_await seconds(row.wait);
    co_await pierce(row.prick);
    tool->game->fade(row.ends, 0);
    if (!row.swelling.empty()) {
        // The swelling runs beside the routine, which doesn't wait for it. With an emptying of 2
        // seconds it grows until 2, stays until 5 and is gone at 7.
        Object& swelling = tool->mark(row.swelling, object.position).scaled(0);
        swelling.grow(1).in(row.emptying);
        swelling.grow(0).after(row.emptying + 3).in(2);
    }
    play("injection/syringe-fill");
    syringe.fill(0, row.emptying);
    // Half a second more than the emptying, so that the syringe is empty before the needle comes
    // out.
    co_await seconds(row.emptying + 0.5f);
    tool->game->fade(row.shows, row.colour);
    syringe.pierce(0, 0.4f);
    // With three spots the counter becomes 1 and 2 and the tool moves on; at 3 it falls through
    // and is put away. A single spot falls through at once.
    if (++point < row.spots.size()) {
        tool->Tool_->grow(0).in(0.1f);
        co_await seconds(0.3f);
        nextPoint();
        co_return;
    }
    if (under) {
        under->fade(0).in(0.8f);
        co_await seconds(0.8f);
    }
    putAway();
}

// A full syringe lies in the tray for it.
void InjectionTool::nextPoint() {
    tool->sparkle();
    tool->restAt(row.spots[point]);
    tool->Tool_->at(0, 0);
    tool->offer();
    syringe.pierce(0, 0), syringe.fill(1, 0);
    // The work for the last spot has left this set; it must be cleared before the tool is made
    // active for the next one.
    begun = false;
    tool->Active();
}

Step shot(Shot row) {
    // The row is copied into the function, which runs later than this call. Its spots must not be
    // empty, as the first one places the needle.
    return Step(row.name, [row](Tool& tool) {
        auto& mechanism = addNeedle<InjectionTool>(tool, row.spots.front(), medicine());
        mechanism.row = row;
        if (row.under.empty()) return;
        mechanism.under = tool.mark(row.under);
        // Present but invisible until activated() fades it in.
        mechanism.under->get<Image>().opacity = 0;
    });
}

// ---- Taking

// Shows how fast the blood runs.
class IntensityBar : public Behaviour {
public:
    Ref<Image> FillArea_;
    float value = 0;

    // Goes a fifth of the remaining way in each frame, so the bar glides after jumps: from 0
    // towards 1 it shows 0.2, 0.36, 0.488.
    void everyFrame() override { FillArea_->fill = std::lerp(FillArea_->fill, value, 0.2f); }
};

// The blood comes by itself, and faster while the player holds the control; but not too fast.
class BloodInjection1 : public NeedleMechanism {
public:
    Ref<IntensityBar> intensityBar_;
    Ref<Object> control, TofastPanal_;
    Names ends;
    Ref<Particles> BloodParticle_, BloodParticalLooped_;
    // Counter measures the present press and falls back to 0 on release; drawn is the filled share
    // of the syringe and only grows until the next activation.
    float Counter = 0, drawn = 0;
    bool PointerDown_ = false, drawing = false;

    void activated() override;
    void everyFrame() override;
    // A press before the needle is in, or after the syringe is full, doesn't count.
    void PointerDown() { PointerDown_ = drawing; }
    void PointerUp();

protected:
    Routine Work() override;
    void warn(bool on);

    // Counter grows by 0.3 in a second, so the warning comes after about 2.2 seconds of holding
    // and the overrun after about 3.3.
    static constexpr float RedZoneCount_ = 0.66f, maxCount_ = 1;
    // Untouched, the syringe is full after 14 seconds; held, it would take 5, but no single press
    // may last that long.
    static constexpr float byItself = 1 / 14.0f, held = 1 / 5.0f; // of the syringe, in a second
};

void BloodInjection1::activated() {
    Mechanism::activated();
    Counter = drawn = 0;
    drawing = PointerDown_ = false;
    syringe.pierce(0, 0), syringe.fill(0, 0);
    control->hide(), TofastPanal_->hide(), intensityBar_->object.hide();
}

// Ends as soon as the blood can flow. From then on everyFrame() fills the syringe and puts the
// tool away.
Routine BloodInjection1::Work() {
    tool->Clip();
    co_await seconds(0.7f);
    co_await pierce(true);
    drawing = true;
    control->show(), intensityBar_->object.show();
}

void BloodInjection1::everyFrame() {
    if (!drawing) return;
    float time = game().delta(Clock::Game);
    drawn += time * (PointerDown_ ? held : byItself);
    syringe.fill(drawn, 0);
    if (PointerDown_) {
        Counter += time * 0.3f;
        if (Counter > RedZoneCount_) warn(true);
        if (Counter >= maxCount_) { // the press has overrun
            Tween(game().scene->camera, Tween::Shake, {0.1f, 0.1f}).in(0.4f);
            BloodParticle_->play();
            tool->game->hurt(1);
            // Ends the press as if the player had let go. The finger may still be down, but it
            // must press anew to draw faster again.
            PointerUp();
        }
    }
    intensityBar_->value = Counter;
    if (drawn < 1) return;
    // Cleared first of all, so that the ending below runs only once.
    drawing = false;
    warn(false);
    control->hide(), intensityBar_->object.hide();
    syringe.pierce(0, 0.4f);
    tool->game->fade(ends, 0);
    putAway();
}

void BloodInjection1::PointerUp() {
    PointerDown_ = false;
    // The whole count is forgiven, so several short presses draw fast without a warning.
    Counter = 0;
    warn(false);
}

void BloodInjection1::warn(bool on) {
    // everyFrame() asks for the warning in each frame above the limit; only a change may play the
    // sound and start the drops.
    if (on == TofastPanal_->shown()) return;
    TofastPanal_->show(on);
    if (!on) return BloodParticalLooped_->stop();
    play("injection/bacteria-alert");
    BloodParticalLooped_->play();
}

// A burst with no rate gives the single splash of an overrun, a rate with no burst the steady
// drops of the warning. Neither starts by itself.
static Particles& addBlood(Object& parent, Vec2 place, int burst, float rate) {
    return parent.child("Blood").at(place).add<Particles>([&](Particles& drops) {
        drops.pictures = {"injection/lab-blood-test/drop"};
        drops.burst = burst, drops.rate = rate, drops.life = 0.5f, drops.speed = 260, drops.spread = 130;
        drops.pull = {0, -1200}, drops.particleSize = 0.6f, drops.playsByItself = false;
    });
}

Step drawBlood(BloodDraw row) {
    return Step("BloodSyringe", [row](Tool& tool) {
        auto& mechanism = addNeedle<BloodInjection1>(tool, row.spot, blood());
        mechanism.ends = row.ends;
        Object& bar = mechanism.sidePanel("SpeedBar", "injection/level-2/speed-bar", row.bar);
        mechanism.intensityBar_ = bar.add<IntensityBar>();
        mechanism.intensityBar_->FillArea_ =
            bar.image("Filling", "injection/level-2/speed-filling").at(0, 27).get<Image>();
        mechanism.intensityBar_->FillArea_->fillFrom = Image::FromBottom;
        // The bar only shows something and must not catch touches.
        letThrough(bar);
        mechanism.TofastPanal_ = mechanism.panel("TooFast", "injection/level-2/too-fast", {0, 380});
        addText(*mechanism.TofastPanal_, "Words", "Too fast! Let go for a moment.", 44, {370, 130}).at(90, 0);
        mechanism.BloodParticle_ = addBlood(mechanism.object, {}, 24, 0);
        mechanism.BloodParticalLooped_ = addBlood(mechanism.object, {}, 0, 30);

        Object& control = mechanism.panel("Draw", "kit/round-red", row.control).scaled(1.5f);
        control.get<Image>().takesHits = true;
        addText(control, "Words", "Hold", 34, {90, 50}, white).at(0, 4);
        // The hand lies over the button, so it lets the press through to it.
        control.image("HoldHere", "kit/hand").at(62, -62).scaled(0.5f).get<Image>().takesHits = false;
        addPulse(control["HoldHere"], 0.58f, 0.4f);
        auto& touch = control.add<Touchable>();
        touch.onPress += calling<&BloodInjection1::PointerDown>(mechanism);
        touch.onRelease += calling<&BloodInjection1::PointerUp>(mechanism);
        mechanism.control = control;
    });
}
} // namespace Injection
