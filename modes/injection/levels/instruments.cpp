// The instruments of the check-up.
#include "report.h"
#include "kit/kit.h"
#include "steps.h"

namespace Injection {
// ---- Thermometer

class ThermometerMechanism : public Mechanism {
public:
    Ref<Object> readout;
    Ref<Image> Liquid_;
    // Shown from halfway through the rise of the bar until a little after it.
    Ref<Object> BoilingParticle_;

protected:
    Routine Work() override;
};

// Runs on fixed waits that have to fit the tweens. The bar rises for 1.4 s; the bubbles appear
// after 0.7 s and stay for 1.9 s, which is 1.2 s longer than the rise. The panel gets half a
// second to slide away before the tool is reported as done.
Routine ThermometerMechanism::Work() {
    constexpr float duration = 1.4f;
    tool->Clip();
    co_await seconds(0.7f);
    play("temperature");
    readout->show();
    co_await seconds(1);
    Tween(Liquid_->object, Tween::Fill, {0.45f, 0}).in(duration).ease(Ease::InOutSine);
    co_await seconds(duration / 2);
    BoilingParticle_->show();
    co_await seconds(duration + 0.5f);
    BoilingParticle_->hide();
    play("temperature-alert");
    co_await seconds(1.5f);
    readout->get<PositionTween>().playReverse();
    co_await seconds(0.5f);
    ReportManager::Instance->note(ReportManager::temprature);
    tool->ToolWorkComplete();
}

Step thermometer(Thermometer row) {
    return Step("Thermometer", [row](Tool& tool) {
        tool.hold("injection/check-up/thermometer", {102, 12}, 0.7f, 30);
        auto& mechanism = tool.await<ThermometerMechanism>(row.spot);
        mechanism.readout = mechanism.sidePanel("Readout", "injection/check-up/readout", row.readout);
        mechanism.readout->scaled(0.8f).hide();
        Object& bar = mechanism.readout->image("Bar", "injection/check-up/readout-fill").at(-28, 36);
        mechanism.Liquid_ = bar.get<Image>();
        mechanism.Liquid_->fillFrom = Image::FromBottom;
        // Starts empty and fills from the bottom, so that the tween in Work makes it rise to 0.45.
        mechanism.Liquid_->fill = 0;
        mechanism.BoilingParticle_ = mechanism.readout->child("Sparks").at(-28, -140).hidden();
        mechanism.BoilingParticle_->add<Particles>([](Particles& bubbles) {
            bubbles.pictures = {"kit/bubble"};
            bubbles.rate = 12, bubbles.life = 0.8f, bubbles.area = {40, 20}, bubbles.speed = 160;
            bubbles.spread = 60;
            bubbles.particleSize = 0.15f, bubbles.endSize = 0.3f;
        });
    });
}

// ---- Blood pressure

class BpMechanism : public Mechanism {
public:
    Ref<Object> AttachedBp_, Needle_, pressHere;
    Ref<Image> Pump_;
    int totalNUmberOfPress = 0, numberOfPressed_ = 0;
    // Open only between strokes: false until the cuff is on, during a stroke and after the last
    // one.
    bool canPress = false;

    void activated() override;
    void Press() { start<&BpMechanism::Press_>(); }

protected:
    Routine Work() override;
    Routine Press_();
    Routine Complete();
};

// Sets the count and the gate back, so that the cuff can be put on anew. The needle needs no
// reset, as Complete has turned it back.
void BpMechanism::activated() {
    Mechanism::activated();
    numberOfPressed_ = 0;
    canPress = false;
    AttachedBp_->hide();
}

// Swaps the carried cuff for the worn one and ends once the pump may be pressed. From there the
// presses drive the step, through Press_ to Complete.
Routine BpMechanism::Work() {
    tool->HintActivate(false);
    tool->Tool_->hide();
    AttachedBp_->show();
    play("injection/cuff-attached");
    co_await seconds(0.8f);
    canPress = true;
    pressHere->show();
}

Routine BpMechanism::Press_() {
    // Closes the gate and tests it in one go, so a second press during a stroke is dropped instead
    // of counted.
    if (!std::exchange(canPress, false)) co_return;
    pressHere->hide();
    play("pump-click");
    Pump_->picture = "injection/check-up/pump-pressed";
    // All strokes together turn the needle by 150 degrees: with 5 presses each adds -30, and it
    // goes from 180 to 30. The number of presses must be above zero.
    Needle_->turn(-150.0f / float(totalNUmberOfPress)).by().in(0.5f).ease(Ease::OutBack);
    Tween(*AttachedBp_, Tween::PunchScale, {0.03f, 0.03f}).in(0.5f);
    co_await seconds(0.65f);
    Pump_->picture = "injection/check-up/pump";
    // The count goes up first, so with 5 presses the gate opens again after the fourth and stays
    // shut after the fifth, which starts Complete.
    canPress = ++numberOfPressed_ < totalNUmberOfPress;
    if (!canPress) start<&BpMechanism::Complete>();
}

Routine BpMechanism::Complete() {
    Needle_->turn(180).whole().in(0.9f).ease(Ease::InOutSine);
    play("injection/gauge-pop");
    co_await seconds(1);
    ReportManager::Instance->SetReport(ReportManager::Bp);
    co_await seconds(1);
    tool->ToolWorkComplete();
}

Step cuff(Cuff row) {
    return Step("Cuff", [row](Tool& tool) {
        tool.hold("injection/check-up/cuff", {}, 0.8f);
        auto& mechanism = tool.await<BpMechanism>({row.at});
        mechanism.totalNUmberOfPress = row.presses;
        Object& worn = mechanism.panel("Worn", row.worn, {});
        mechanism.AttachedBp_ = worn;
        Object& gauge = worn.image("Gauge", "injection/check-up/gauge").at(row.gauge);
        mechanism.Needle_ = gauge.image("Needle", "injection/check-up/gauge-needle").turned(180);
        letThrough(worn);
        Object& pump = worn.image("Pump", "injection/check-up/pump").at(row.pump);
        pump.add<Touchable>().onPress += calling<&BpMechanism::Press>(mechanism);
        mechanism.Pump_ = pump.get<Image>();
        mechanism.pressHere = pump.image("PressHere", "kit/tap-here").at(60, -230).hidden();
        // The sign lies over the pump and would otherwise take the presses meant for it.
        mechanism.pressHere->get<Image>().takesHits = false;
        addPulse(*mechanism.pressHere, 1.15f, 0.35f);
    });
}

// ---- Stethoscope

class StethoscopeMachanism : public Mechanism {
public:
    Ref<PositionTween> Monitor_;
    Ref<Object> Line_;

    void activated() override { Mechanism::activated(), Line_->hide(); }

protected:
    Routine Work() override;
};

// The heartbeat has to be switched off here, after 3.7 s. Panel and line go before the report is
// set, and the tool is done 2.5 s later.
Routine StethoscopeMachanism::Work() {
    Line_->show();
    tool->Clip();
    play("stethoscope-fix");
    Injection_Module::sounds([](auto& bank) { bank.heartBeatSound(true); });
    co_await seconds(3.7f);
    Injection_Module::sounds([](auto& bank) { bank.heartBeatSound(false); });
    Monitor_->playReverse();
    Line_->hide();
    ReportManager::Instance->SetReport(ReportManager::SthethoScope);
    co_await seconds(2.5f);
    tool->ToolWorkComplete();
}

Step stethoscope(Stethoscope row) {
    return Step("Stethoscope", [row](Tool& tool) {
        tool.hold("injection/check-up/stethoscope", {}, 0.55f);
        auto& mechanism = tool.await<StethoscopeMachanism>(row.spot);
        Object& monitor = mechanism.sidePanel("Monitor", "injection/check-up/heart-panel", row.monitor);
        mechanism.Monitor_ = monitor.get<PositionTween>();
        mechanism.Line_ = monitor.image("Line", "injection/check-up/heart-line").at(0, 86);
        // Loops from the time the tool is set up. Whether the trace is seen depends on Line_ being
        // shown, which Work and activated decide.
        Tween(*mechanism.Line_, Tween::Fill, {1, 0}).in(1).loop(Loop::Loop);
        mechanism.Line_->get<Image>().fill = 0;
        letThrough(monitor);
    });
}

// ---- X-ray

// Content of a window that moves: it stays where it is, at its own size.
class StandsStill : public Behaviour {
public:
    // Undoes the movement of the window each frame. The scale is one divided by that of the object
    // two levels up: under a scanner at 0.35 it is about 2.86, and the two multiply to 1. A scale
    // of zero is passed on as zero, since it cannot divide.
    void lateFrame() override {
        object.setWorldPosition({});
        object.scale =
            object.parent->parent->scale == Vec2{} ? Vec2{} : Vec2{1, 1} / object.parent->parent->scale;
    }
};

class XrayTool : public Mechanism {
public:
    Ref<Object> zoomSprite; // the whole picture
    Vec2 xrayPoint;

protected:
    // Each wait matches the tween before it, 2 s out to the point and 1.5 s back to the centre.
    // The bones stand still at the world's origin, so moving the scanner uncovers other parts of
    // them. Then the whole picture fades in and the scanner is hidden.
    Routine Work() override {
        tool->Clip();
        co_await seconds(1);
        play("sugar-check");
        // The target is in canvas units and the movement in world units, hence the factor.
        tool->Tool_->move(xrayPoint * canvasUnit).world().in(2).ease(Ease::Linear);
        co_await seconds(2);
        tool->Tool_->move({}).world().in(1.5f).ease(Ease::Linear);
        co_await seconds(1.5f);
        zoomSprite->fade(1).in(0.5f);
        tool->Tool_->hide();
        play("tool-found");
        co_await seconds(2.5f);
        zoomSprite->fade(0).in(1);
        putAway();
    }
};

Step xRay(XRay row) {
    return Step("Scanner", [row](Tool& tool) {
        Object& scanner = tool.hold("injection/level-tools/scanner", {}, 0.35f);
        Object& window = scanner.child("Window");
        window.add<Frame>().size = {376, 296};
        // StandsStill reads the scale two levels up, so the bones must stay a child of the window
        // and the window a child of the scanner.
        window.image("Bones", row.bones).add<StandsStill>();
        letThrough(window);
        auto& mechanism = tool.await<XrayTool>({row.from}, {200, 160});
        mechanism.xrayPoint = row.to;
        // The same picture once more, outside the window. It is there from the start but has no
        // opacity until Work fades it in.
        mechanism.zoomSprite = tool.mark(row.bones);
        mechanism.zoomSprite->get<Image>().opacity = 0;
    });
}
} // namespace Injection
