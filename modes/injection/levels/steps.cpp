#include "steps.h"
#include "kit/curtain.h"
#include "kit/kit.h"
#include "kit/sounds.h"
#include "modes/injection/report-card.h"

namespace Injection {
Routine checkUpReport(int found) {
    static const std::map<std::string, std::string> tests{
        {"Thermometer", "Temperature"}, {"Cuff", "Blood pressure"}, {"Stethoscope", "Heartbeat"}};
    Names lines;
    int ticked = 0;
    Ref<Treatment> treatment = the<Treatment>();
    for (auto& step : treatment->steps) {
        if (!tests.contains(step->name)) continue;
        if (step == treatment->steps[treatment->now]) ticked = int(lines.size());
        lines.push_back(tests.at(step->name));
    }
    return Injection::report("Check-up", the<Patient>()->who, lines, ticked, found);
}

Spot onHim(const std::string& who, const std::string& where) {
    Picture part = "patients/" + who + (where == "mouth" ? "/head" : "/body");
    return {.at = part.point(where), .size = 0.8f};
}

StepEntry toTheBody() {
    return happens("ToTheBody", []() -> Routine {
        the<Curtain>()->closeAndOpen(0.5f, 0.6f);
        co_await seconds(0.55f);
        Object &checkUp = (*game().scene)["CheckUp"], &portrait = (*game().scene)["Portrait"].show();
        portrait["Patient"].get<Patient>().recovers(checkUp["Patient"].get<Patient>().atLeast);
        checkUp.hide();
        co_await seconds(0.5f);
    });
}

StepEntry listen(Spot spot) {
    return stethoscope({.spot = spot, .monitor = {225, -330}, .monitorSize = 0.8f, .well = true, .measured = checkUpReport})
        .with([](Step& step) {
            step.begins += [&monitor = (*step.treatment->panels)["HeartPanel"]] {
                monitor.show();
                playSound("thermometer-slide");
            };
        });
}

// ---- What the kit's steps do here

static StepEntry rubOnSkin(const std::string& tool, const std::string& picture, Vec2 at, const Picture& leaves, float size,
                           float goesAfter = 1) {
    return rub({.tool = tool,
                .look = {.held = picture},
                .spots = {{.at = at}},
                .leaves = leaves,
                .leavesSize = size,
                .goesAfter = goesAfter});
}
StepEntry swab(Vec2 at) { return rubOnSkin("Swab", "injection/vein/swab", at, "injection/vein/alcohol", 0.8f); }
StepEntry cream(Vec2 at) { // it works for a while; whoever needs the place clear lets it end
    return rubOnSkin("Cream", "injection/level-tools/cream-tube", at, "injection/level-tools/cream", 1, never);
}

StepEntry belt(Spot spot) {
    spot.at += Vec2{71, 0} * spot.size; // the middle of the strap
    return put(
        {.tool = "Belt", .look = {.held = "injection/vein/belt", .reach = 60}, .spots = {spot}, .sound = "injection/belt-place"});
}
StepEntry plaster(Vec2 at) {
    return put(
        {.tool = "Plaster", .look = {.held = "injection/injection/plaster-held"}, .spots = {{.at = at}}, .sound = "bandage"});
}

// ---- Taps at the right moment

// A tap counts while the pointer, which glides up and down, is in the green. Only then the hint asks for it.
class TimedTaps : public TapsStep {
public:
    Ref<Object> timing, needle;

    bool isGreen() const { return std::abs(needle->position.y) <= 105; } // a little more than one sees: a finger comes late
    void everyFrame() override {
        timing->show(itsTurn());
        press.shown.quiet = !isGreen();
    }
    Routine byHand() override {
        if (isGreen()) co_return co_await TapsStep::byHand();
        playSound("tool-refused");
        Tween(*timing, Tween::ShakeTurn, {6, 0}).in(0.4f);
    }
};

StepEntry findVein(Vec2 at, const Picture& picture, Vec2 bar) {
    auto sparks = [at] { the<Treatment>()->sparks->hide().at(at).show(); };
    Taps vein{.name = "Vein", .spot = {.at = at, .area = {170, 260}}, .times = 5, .shows = picture, .each = sparks};
    if (bar == Vec2{}) return taps(vein);
    vein.spot.name = "TapNow";
    return stepByHand<TimedTaps>("Vein", {vein.spot}, [bar, vein](TimedTaps& step) {
        step.use(vein);
        step.press.how = Hand::Press::Once; // each at its moment
        Object& timing = step.sidePanel("TimingBar", "injection/level-tools/timing-bar", bar);
        step.timing = timing;
        float side = bar.x > 0 ? -1 : 1; // towards the middle of the screen
        step.needle = timing.image("Pointer", "injection/level-tools/timing-pointer").scaled(side, 1);
        step.needle->add<PositionTween>([side](PositionTween& glide) {
            glide.from = {36 * side, -160}, glide.to = {36 * side, 160}, glide.duration = 2.2f, glide.style = Loop::PingPong;
        });
    });
}

// ---- Holding her chin

class Pinching : public Step {
public:
    static constexpr Vec2 aside{420, 0}; // out of sight
    Pinch row;
    Ref<Object> doctor; // the hand
    bool pinches = false;

    void begin() override {
        if (!pinches) doctor->move(row.from).in(0.5f);
        Step::begin();
    }
    Routine work() override {
        pinches = !pinches;
        if (pinches) {
            doctor->move(row.to).in(0.7f);
            co_await seconds(0.7f);
        }
        doctor->turn(pinches ? -3 : 0).in(0.8f);
        playSound("cotton-rub");
        co_await seconds(0.8f);
        if (!pinches) doctor->move(row.from + aside).in(0.7f);
    }
};

StepEntry pinch(Pinch row) {
    Spot fingers{.at = row.from, .area = {220, 260}};
    return stepByHand<Pinching>("Pinch", {fingers}, [row](Pinching& step) {
        step.row = row;
        step.doctor = step.treatment->marks->image("DoctorsHand", "injection/level-4/hand").at(row.from + Pinching::aside);
    });
}

// ---- Drawing blood

// The first blood comes by itself, the rest as long as the player holds the control; but not too fast.
class DrawsBlood : public SyringeStep {
public:
    Ref<ProgressBar> speedBar;
    Ref<Object> control, warning;
    Ref<Particles> splash, dripping; // beads of blood, the second as long as it is too fast

    Routine plunge() override {
        constexpr float letGo = 0.4f, tooFast = 0.66f, most = 1, byItself = 0.2f, perSecond = 0.2f; // the last two: of the blood
        control->show(), speedBar->object.show();
        Hand::Press hold({control}, Hand::Press::Rests);
        for (float haste = 0, amount = 0; amount < 1; co_await nextStep()) {
            if (hold.on() || amount < byItself) amount += perSecond * float(stepLength);
            syringe.fill(amount);
            haste = hold.on() ? haste + 0.3f * float(stepLength) : 0;
            speedBar->set(haste);
            hold.progress = std::min(1.0f, haste / letGo); // then the hint lets go
            warn(haste > tooFast);
            if (haste < most) continue;
            hold.anew(); // until he presses again
            Tween(game().scene->camera, Tween::Shake, {0.1f, 0.1f}).in(0.4f);
            splash->playAt(vein());
            patientFeels(Patient::Brave, 1);
        }
        warn(false);
        control->hide(), speedBar->object.hide();
    }
    void warn(bool on) {
        if (on && !warning->shown()) playSound("injection/bacteria-alert");
        warning->show(on);
        on ? dripping->playAt(vein()) : dripping->stop();
    }
    Vec2 vein() const { return targets.front().object->worldPosition(); }
};

StepEntry drawBlood(BloodDraw row) {
    return step<DrawsBlood>("BloodSyringe", syringeLook, {row.spot}, [row](DrawsBlood& step) {
        step.use({.content = "syringe/blood", .from = 0, .to = 1, .leaves = "injection/injection/red-point"});
        Object& panels = *step.treatment->panels;
        Object& bar = panels.image("SpeedBar", "injection/level-2/speed-bar").at(row.bar).hidden();
        Image& filling = bar.image("Filling", "injection/level-2/speed-filling").at(0, 27).get<Image>();
        filling.fillFrom = Image::FromBottom, filling.fill = 0;
        step.speedBar = bar.add<ProgressBar>([&](ProgressBar& one) { one.filling = filling; });
        Object& warning = panels.image("TooFast", "injection/level-2/too-fast").at(0, -312).hidden();
        addText(warning, "Words", "Too fast! Let go for a moment.", 44, {370, 130}).at(90, 0);
        step.warning = warning;
        auto beads = [&](int burst, float rate) -> Particles& {
            return panels.child("Beads").add<Particles>([&](Particles& made) {
                made.pictures = {"kit/blood"};
                made.burst = burst, made.rate = rate, made.speed = 160, made.pull = {0, -500};
                made.particleSize = 0.7f, made.endSize = 0.5f, made.playsByItself = false;
            });
        };
        step.splash = beads(5, 0), step.dripping = beads(0, 3);
        Object& control = panels.image("Draw", "kit/round-blue").at(row.control).scaled(1.5f).hidden();
        addText(control, "Words", "Hold", 25, {60, 40}, white).at(0, 4);
        control.add<TakesPress>();
        step.control = control;
    });
}
} // namespace Injection
