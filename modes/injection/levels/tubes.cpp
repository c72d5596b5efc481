// What happens to the blood in the laboratory.
#include "kit/kit.h"
#include "steps.h"
#include "syringe.h"

namespace Injection {
// The two ends of every colour change in the laboratory steps: mix() goes from the first to the
// second as its last argument goes from 0 to 1.
constexpr Colour red = rgb(0xe0203a), sick = rgb(0x86d152);

// A step that plays in the laboratory. It begins by itself and ends with what was found.
class LaboratoryStep : public Mechanism {
public:
    // Both have to be set before the step has its turn, because activated() uses them at once:
    // addLaboratory gives the room, addResult the panel with the result.
    Ref<Object> room, virusDetected;

    void activated() override {
        // The base clears begun first, so that begin() can start Work() again when the step has
        // another turn. The result of an earlier turn is hidden before the work starts.
        Mechanism::activated();
        room->get<Image>().opacity = 0;
        room->fade(1).in(0.4f);
        virusDetected->hide();
        begin();
    }

protected:
    Routine turnIll(Ref<Image> liquid, float seconds) {
        // Each step of 0.05 seconds adds its share of the whole: for 2 seconds that is 0.025, so
        // about 40 steps. The parameter hides the function seconds(), hence the leading :: on the
        // wait.
        for (float part = 0; part < 1; part += 0.05f / seconds) {
            liquid->colour = mix(red, sick, part);
            co_await ::seconds(0.05f);
        }
    }
    void found() {
        play("temperature-alert");
        // It starts at size zero so that it can grow into view. The step is not over yet: that
        // takes a press on the panel's button.
        virusDetected->scaled(0).show();
        virusDetected->grow(1).in(0.4f).ease(Ease::OutBack);
    }
};

template <class T> static T& addLaboratory(Tool& tool) {
    // Nothing is dragged here, so the tool needs no tray and the area that would await it is a
    // mere point. The room is made before the caller adds its own pictures, which are to be seen
    // in front of it.
    tool.NonTryTool = true;
    T& step = tool.await<T>({}, {1, 1});
    step.room = step.panel("Laboratory", "rooms/laboratory", {});
    step.room->template get<Image>().stopsPresses = true;
    return step;
}

// Over everything else of its step, with a button that goes on.
static void addResult(LaboratoryStep& step, const std::string& words) {
    // To be called last, after the other pictures of the step, and even when there are no words:
    // activated() hides this panel in any case.
    Object& panel = step.panel("VirusFound", "injection/level-tools/virus-found", {});
    panel.get<Image>().stopsPresses = true;
    addText(panel, "Words", words, 46, {480, 110}).at(0, -115);
    addButton(panel, "ResultOk", "kit/button-green", "OK", calling<&Tool::ToolWorkComplete>(*step.tool))
        .at(0, -240);
    step.virusDetected = panel;
}

// ---- The rack

class TestTubeProcess : public LaboratoryStep {
public:
    Ref<Object> Injection_, hint_, Clock_;
    std::vector<Ref<Object>> TubeLiquids_;
    Syringe syringe;
    // Runs from 0 up to the number of tubes, which means that the last one has been filled.
    size_t CurrentTubeNumber_ = 0;
    // True while the syringe moves or empties, and a tap does nothing then. It starts as true
    // because the syringe has yet to come down.
    bool InjectingProcess_ = true;

    void InjectionTap() { start<&TestTubeProcess::fillTube>(); }

protected:
    Routine Work() override;
    Routine fillTube();
    Routine result();
    Vec2 overTube() const {
        // The list holds the liquids, so the tube is the parent and the stand the parent of that.
        // The stand is scaled and the syringe is not its child, so x must be scaled too: -130 in a
        // stand of 1.2 gives -156. The index must be below the number of tubes.
        Object& tube = *TubeLiquids_[CurrentTubeNumber_]->parent;
        return {tube.position.x * tube.parent->scale.x, 440};
    }

    static constexpr float AnimationTime_ = 0.6f;
};

Routine TestTubeProcess::Work() {
    InjectingProcess_ = true;
    CurrentTubeNumber_ = 0;
    syringe.fill(1, 0);
    co_await seconds(AnimationTime_);
    Injection_->move(overTube()).in(AnimationTime_);
    // As long as the move takes: taps count only once the syringe hangs over the first tube.
    co_await seconds(AnimationTime_);
    InjectingProcess_ = false;
    hint_->show();
}

Routine TestTubeProcess::fillTube() {
    // Drops a tap that comes during a move or a filling, and one after the last tube.
    if (InjectingProcess_ || CurrentTubeNumber_ >= TubeLiquids_.size()) co_return;
    InjectingProcess_ = true;
    hint_->hide();
    play("injection/syringe-drop");
    // The tube being filled is not counted yet, hence the + 1: with three tubes the syringe goes
    // down to 2/3, 1/3 and 0. Its level and the liquid in the tube change over the same time.
    syringe.fill(1 - float(CurrentTubeNumber_ + 1) / float(TubeLiquids_.size()), AnimationTime_);
    TubeLiquids_[CurrentTubeNumber_]->grow({1, 1}).in(AnimationTime_).ease(Ease::Linear);
    co_await seconds(AnimationTime_ + 0.5f);
    // Counts first and compares then: after the third of three tubes 3 == 3, and overTube() is not
    // asked for a fourth. InjectingProcess_ stays true on this way out, so the syringe takes no
    // more taps until Work() resets it.
    if (++CurrentTubeNumber_ == TubeLiquids_.size()) {
        start<&TestTubeProcess::result>();
        co_return;
    }
    Injection_->move(overTube()).in(AnimationTime_).ease(Ease::InOutQuad);
    co_await seconds(AnimationTime_ + 0.2f);
    InjectingProcess_ = false;
    hint_->show();
}

Routine TestTubeProcess::result() {
    Injection_->moveY(1000).in(AnimationTime_).ease(Ease::InQuad);
    co_await seconds(AnimationTime_ + 0.3f);
    Clock_->scaled(0).show();
    Clock_->grow(1.2f).in(0.4f).ease(Ease::OutBack);
    play("clock-finish");
    co_await seconds(0.7f);
    // One tube, picked at random, shows the illness. The clock stays until the colour has changed,
    // because the routine waits for turnIll() to end.
    co_await turnIll(TubeLiquids_[size_t(randomInt(0, int(TubeLiquids_.size())))]->get<Image>(), 2);
    Clock_->grow(0).in(0.4f).ease(Ease::InBack);
    co_await seconds(1);
    found();
}

Step tubeRack(TubeRack row) {
    return Step("Rack", [row](Tool& tool) {
        auto& step = addLaboratory<TestTubeProcess>(tool);
        Object& stand = step.object.child("Stand").at(0, 24).scaled(1.2f);
        stand.image("Back", "injection/lab-blood-test/rack");
        // The order of the list is the order of filling, from left to right. The tubes are made
        // between the back and the front of the rack, so that they stand inside it.
        for (float x : {-130.0f, 0.0f, 130.0f}) {
            Object& tube = stand.image("Tube", "injection/lab-blood-test/tube").at(x, 10);
            Object& liquid = tube.image("Liquid", "injection/level-2/tube-liquid").at(0, -196).scaled(1, 0);
            liquid.get<Image>().colour = red;
            step.TubeLiquids_.push_back(liquid);
        }
        stand.image("Front", "injection/lab-blood-test/rack-front");
        letThrough(stand);
        // The x is that of the first tube as overTube() works it out, -130 * 1.2, so the syringe
        // comes straight down.
        Object& syringe = step.object.image("RackSyringe", "injection/injection/barrel-back").at(-156, 1000);
        syringe.turned(180).scaled(0.8f).add<Touchable>().onPress +=
            calling<&TestTubeProcess::InjectionTap>(step);
        step.syringe = {syringe, blood()};
        step.Injection_ = syringe;
        // Turned by 180 degrees like the syringe it hangs on, which brings it upright again.
        step.hint_ = syringe.image("TapHere", "kit/tap-here").turned(180).at(-60, 20).hidden();
        addPulse(*step.hint_, 1.15f, 0.35f);
        step.Clock_ = step.object.image("Clock", "injection/level-tools/clock").at(0, 430).hidden();
        addResult(step, row.result);
    });
}

// ---- Drop by drop into a tube, which is then shaken

class AccelationMovement : public LaboratoryStep {
public:
    Ref<Object> Blood_, Injection_, Object_, Cap_, holdHint, ShakeHint_;
    Ref<Particles> BloodDrops_;
    Syringe syringe;

    void SetHold(bool on);
    void everyFrame() override;

protected:
    Routine Work() override;
    Routine StartTube();
    void detectShake();
    float acceleration(); // to either side, as a tilted device would tell

    static constexpr float emptying = 4, shaking = 0.012f; // seconds to hold; progress of a step of shaking
    // poured and shaken are progress, done at 1. lastX is where the finger was at the previous
    // step of shaking.
    float poured = 0, shaken = 0, lastX = 0;
    // pours says that the syringe is in place and not yet empty; Hold says that it is also being
    // pressed.
    bool Hold = false, pours = false;
};

Routine AccelationMovement::Work() {
    poured = shaken = 0;
    pours = Hold = false;
    Blood_->get<Image>().colour = red;
    Object_->rotation = 0;
    syringe.fill(1, 0);
    co_await seconds(0.5f);
    Injection_->moveY(450).in(0.6f);
    co_await seconds(0.6f);
    // Only now does a press count. One that began earlier has to be repeated, since SetHold()
    // looks at pours at the moment of the press.
    pours = true;
    holdHint->show();
}

void AccelationMovement::SetHold(bool on) {
    Hold = on && pours;
    if (Hold) holdHint->hide(), BloodDrops_->play();
    else BloodDrops_->stop();
}

void AccelationMovement::everyFrame() {
    if (!Hold) return;
    // Pouring goes on from where it was when the finger comes back, and takes 4 seconds of holding
    // in all. The liquid reaches three quarters of its height: after 2 seconds poured is 0.5 and
    // the height 0.375.
    poured += game().delta(Clock::Game) / emptying;
    syringe.fill(1 - std::min(1.0f, poured), 0);
    Blood_->scale = {1, 0.75f * std::min(1.0f, poured)};
    if (poured < 1) return;
    // Clears pours and, through SetHold(), Hold as well. A finger that is still down then pours no
    // more, and StartTube() starts only once.
    SetHold(pours = false);
    start<&AccelationMovement::StartTube>();
}

Routine AccelationMovement::StartTube() {
    Injection_->moveY(1100).in(0.6f).ease(Ease::InQuad);
    co_await seconds(0.6f);
    Cap_->show();
    Cap_->moveY(250).in(0.4f).ease(Ease::OutBounce);
    play("injection/tube-attached");
    co_await seconds(0.5f);
    ShakeHint_->show();
    // Taken right before the shaking begins, so that the way the finger went earlier does not
    // count as the first shake.
    lastX = pointer().position.x;
    repeat<&AccelationMovement::detectShake>(0, 0.02f);
}

float AccelationMovement::acceleration() {
    // The exchange stores the new place while it hands out the old one, so each call tells the
    // movement since the last. Calling it twice in one step would lose that movement.
    float moved = pointer().position.x - std::exchange(lastX, pointer().position.x);
    float keys = float(pointer().keyHeld(Key::Right)) - float(pointer().keyHeld(Key::Left));
    // A movement of 6 gives 0.5, and from 24 on it stays at 2. An arrow key adds or takes 1, both
    // together cancel out.
    return std::clamp(moved / 12, -2.0f, 2.0f) + keys;
}

void AccelationMovement::detectShake() {
    constexpr float speed = 14; // degrees
    float value = acceleration() * speed;
    // The tube covers 16 % of the way to the wanted angle in each step, so it swings softly and
    // comes back upright when the finger rests.
    Object_->rotation += (value - Object_->rotation) * 0.16f;
    // Small movements do not count: at 14 degrees a unit, the finger must move by more than about
    // 1.7 within a step. With 0.012 for each step that counts, 84 of them finish the job.
    if (std::abs(value) <= 2) return;
    shaken += shaking;
    Blood_->get<Image>().colour = mix(red, sick, shaken);
    if (int(shaken / shaking) % 12 == 0) play("injection/syringe-drop");
    if (shaken < 1) return;
    // Without this the next step would report the result again.
    cancel<&AccelationMovement::detectShake>();
    ShakeHint_->hide();
    Object_->turn(0).in(0.5f);
    found();
}

Step shakenTube(ShakenTube row) {
    return Step("Tube", [row](Tool& tool) {
        auto& step = addLaboratory<AccelationMovement>(tool);
        Object& tube = step.object.child("TestTube").at(0, 20);
        step.Object_ = tube;
        Object& liquid =
            tube.image("Liquid", "injection/level-tools/test-tube-liquid").at(0, -236).scaled(1, 0);
        step.Blood_ = liquid;
        tube.image("Glass", "injection/level-tools/test-tube");
        step.Cap_ = tube.image("Cap", "injection/level-tools/test-tube-cap").at(0, 800).hidden();
        tube["Cap"].get<Image>().takesHits = false;
        tube.add<Touchable>(); // a press on it is meant for it
        Object& syringe = step.object.image("TubeSyringe", "injection/injection/barrel-back").at(0, 1100);
        syringe.turned(180).scaled(0.8f);
        step.syringe = {syringe, blood()};
        step.Injection_ = syringe;
        auto& touch = syringe.add<Touchable>();
        touch.onPress += calling<&AccelationMovement::SetHold>(step, true);
        touch.onRelease += calling<&AccelationMovement::SetHold>(step, false);
        step.holdHint = syringe.image("HoldHere", "kit/tap-here").turned(180).at(-60, 20).hidden();
        addPulse(*step.holdHint, 1.15f, 0.35f);
        step.BloodDrops_ = step.object.child("Drops").at(0, 280).add<Particles>([](Particles& drops) {
            drops.pictures = {"injection/lab-blood-test/drop"};
            drops.rate = 7, drops.life = 0.5f, drops.speed = 0, drops.pull = {0, -2200};
            drops.particleSize = drops.endSize = 0.6f, drops.fades = false, drops.playsByItself = false;
        });
        step.ShakeHint_ = step.object.image("Shake", "injection/level-tools/shake").at(0, -330).hidden();
        addPulse(*step.ShakeHint_, 1.15f, 0.25f);
        letThrough(*step.ShakeHint_);
        addResult(step, row.result);
    });
}

// ---- Waiting

static std::string FormatTime(float t) {
    // Whole minutes are dropped: 12.5 gives 12:500, and 65 gives 05:00. The time must not be
    // negative.
    int whole = int(t), milliseconds = int((t - float(whole)) * 1000);
    auto twoDigits = [](int n) { return (n < 10 ? "0" : "") + std::to_string(n); };
    return twoDigits(whole % 60) + ":" + twoDigits(milliseconds);
}

class Wait : public LaboratoryStep {
public:
    Waiting row;
    Ref<Object> Watch_;
    Ref<Text> Time_;
    // Set only if the row has a result; without one there is no blood to be seen.
    Ref<Image> tube;

protected:
    Routine Work() override {
        Time_->words = FormatTime(row.seconds);
        co_await seconds(0.5f);
        Watch_->grow(1.5f).in(0.5f).ease(Ease::OutBack);
        co_await seconds(0.5f);
        Tween(*Watch_, Tween::ShakeTurn, {6, 0}).in(row.seconds);
        Injection_Module::sounds(
            [](auto& bank) { bank.loop("clock-tick", true, Injection_Module::MyConstants::KEY_SOUND); });
        // Counts its own waits. Since it goes on only while more than 0.02 is left, the time does
        // not fall below zero; the exact zero is written after the loop.
        for (float left = row.seconds; left > 0.02f;) {
            left -= 0.02f;
            Time_->words = FormatTime(left);
            if (tube) tube->colour = mix(red, sick, 1 - left / row.seconds);
            co_await seconds(0.02f);
        }
        Time_->words = FormatTime(0);
        Injection_Module::sounds([](auto& bank) { bank.stop("clock-tick"); });
        play("clock-finish");
        tool->game->fade(row.ends, 0);
        co_await seconds(1);
        // Without a result no button is shown to go on, so the step has to end itself.
        if (row.result.empty()) tool->ToolWorkComplete();
        else found();
    }
};

Step waiting(Waiting row) {
    return Step("Wait", [row](Tool& tool) {
        auto& step = addLaboratory<Wait>(tool);
        step.row = row;
        step.Watch_ = step.object.image("Watch", "injection/level-tools/watch")
                          .at(row.result.empty() ? 0 : -170, 60)
                          .scaled(0);
        Object& board = step.object.image("Board", "kit/panel-wide").at(0, 420).scaled(0.9f);
        addText(board, "Words", row.words, 48, {600, 100}).at(0, 50);
        step.Time_ = addText(board, "Time", "", 72, {400, 110}).at(0, -55).get<Text>();
        if (!row.result.empty()) {
            Object& glass = step.object.child("TestTube").at(170, 20);
            Object& liquid =
                glass.image("Liquid", "injection/level-tools/test-tube-liquid").at(0, -236).scaled(1, 0.75f);
            glass.image("Glass", "injection/level-tools/test-tube");
            step.tube = liquid.get<Image>();
        }
        // The order matters: the room is made to take presses again after the whole step lets them
        // through, and the result with its button comes later so that it is not affected.
        letThrough(step.object);
        step.room->get<Image>().takesHits = true;
        addResult(step, row.result);
    });
}
} // namespace Injection
