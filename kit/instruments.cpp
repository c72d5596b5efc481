/*
 * Runs the steps that examine the patient or keep a tool on him for a while. A measuring step
 * slides its panel in, waits for its own measure() and slides the panel out again; the number it
 * found is handed on later, when the tool is put away. Staying on a spot and scanning have work of
 * their own, without that panel. use() has to come first, since it stores the row and builds the
 * parts that the later routines move.
 */
#include "instruments.h"
#include "engine/device.h"
#include "kit.h"
#include "sounds.h"

namespace {
// Shows what it finds on a panel that slides in beside the patient.
class Measuring : public Step {
public:
    Ref<Object> panel, result; // the label on its edge
    Ref<Text> figures;         // on it, if it counts
    Report measured;
    // Picks the entry from results and from the needle's agrees, so all three have to keep the
    // same order.
    enum Reading { Normal, High, Low } reading = Reading(randomInt(0, 3));
    // An index into the cuff's ways and a factor for the heart, so it has to stay within 0 to 3;
    // use() may fix it, to 0 for who is well.
    int found = randomInt(0, 4);

    Measuring() { heals = false; }

    // The panel has to exist already, as its height places the label: on one 300 high it sits at
    // 122 or at -122.
    void addResult(float edge = 1) { // the upper one, or -1
        float height = panel->get<Image>().size.y;
        result = panel->image("Result", "check-up/result-normal").at(0, edge * (height / 2 - 28)).hidden();
    }
    void addFigures() {
        addResult();
        figures = addText(*result, "Figures", "0", 48, {180, 56}, white).get<Text>();
    }
    // Normal, high or low; it blinks three times.
    Routine tellResult() {
        static const std::pair<const char*, const char*> results[] = {{"normal", "Normal"}, {"high", "High"}, {"low", "Low"}};
        auto& [picture, words] = results[reading];
        result->get<Image>().picture = std::string("check-up/result-") + picture;
        addText(*result, "Words", words, 40, {180, 50}, white);
        playSound("gauge-pop");
        for (int i = 0; i < 7; i++) {
            result->show(i % 2 == 0);
            co_await seconds(0.1f);
        }
    }

    Routine work() override { return showsAll(); }
    // Apart from work() because the cuff calls it from byHand(), where the player pumps while the
    // panel is out.
    Routine showsAll() {
        if (!panel->shown()) playSound("thermometer-slide");
        panel->show();
        co_await seconds(0.5f);
        co_await measure();
        playSound("thermometer-slide");
        panel->get<PositionTween>().playReverse();
        co_await seconds(0.5f);
        panel->hide();
    }
    Routine putAway() override {
        // Awaited before the tool is put away, so what measured does is finished by then; without
        // it the step goes straight on.
        if (measured) co_await measured(found);
        co_await Step::putAway();
    }

protected:
    virtual Routine measure() = 0;
};

// ---- Temperature

class ThermometerStep : public Measuring {
public:
    Thermometer row;
    Ref<Image> bar;
    Ref<Text> display; // of the thermometer itself

    void use(const Thermometer& given) {
        row = given;
        // Fixed at 3, whatever the degrees; those go to row.found as soon as the counting ends.
        measured = row.measured, found = 3;
        panel = sidePanel("Readout", "check-up/readout", row.readout).scaled(0.8f);
        bar = panel->image("Bar", "check-up/readout-fill").at(-28, 36).get<Image>();
        bar->fillFrom = Image::FromBottom;
        bar->fill = 0;
        addFigures();
        Object& screen = tool->held->image("Display", "check-up/display").at(-30, -4).turned(8).show(row.tells);
        display = addText(screen, "Figures", "", 38, {90, 46}, rgb(0x9dffd8)).get<Text>();
    }

    Routine measure() override {
        constexpr int fever = 100, hottest = 110;
        const int degrees = randomInt(row.finds.first, row.finds.second + 1);
        hint().waitsFor = panel; // he reads it first
        result->show(row.tells);
        playSound("temperature");
        loopSound("temperature-rise");
        for (int value = row.from; value <= degrees; value++) {
            // From 90 up to 102 the bar ends at 12 / 20 = 0.6. row.from has to stay below hottest,
            // or the divisor is no longer positive.
            bar->fill = float(value - row.from) / float(hottest - row.from);
            display->words = std::to_string(value), figures->words = display->words + " °F";
            if (value >= fever) result->get<Image>().picture = "check-up/result-high";
            co_await seconds(0.1f);
        }
        stopSound("temperature-rise");
        playSound("temperature-alert");
        if (row.found) row.found(degrees);
        for (int i = 0; row.tells && i < 8; i++) {
            co_await seconds(0.2f);
            result->show(i % 2);
        }
        co_await seconds(0.8f);
    }
};

// ---- Blood pressure

constexpr float needleAtRest = 180;

// Works in three ways. With row.finds the gauge counts up by itself, from work(); otherwise the
// player pumps, and the needle follows either the angles listed in row.needle or the share of
// presses done. Figures, a result label or neither belong to these ways, so use(), measure() and
// pumpUp() have to test the same conditions.
class CuffStep : public Measuring {
public:
    Ref<Object> pump, needle, tint;
    Cuff row;
    int presses = 0, pumped = 0;

    void use(const Cuff& given) {
        row = given;
        measured = row.measured;
        if (row.well) found = 0;
        // One press for each listed angle, so that the count also serves as an index into the
        // list.
        presses = row.needle.empty() ? row.presses : int(row.needle.size());
        panel = sidePanel("Gauge", "check-up/gauge", row.gauge);
        tint = panel->image("Pressure", "check-up/gauge-tint");
        tint->get<Image>().opacity = 0;
        needle = panel->image("Needle", "check-up/gauge-needle").turned(needleAtRest);
        if (row.finds > 0) addFigures();
        else if (!row.needle.empty()) addResult();
        pump = tool->held->image("Pump", "check-up/pump").at(row.pump);
        Collider& bulb = pump->circle(75, pump->get<Image>().picture.point("bulb")).get<Collider>();
        bulb.takesHits = true, bulb.enabled = false;
        pump->add<TakesPress>();
        addPulse(*pump, 1.12f, 0.4f).enabled = false;
    }

    // Pumping is the player's part, so the whole showing runs here, and work() then has nothing
    // left to do.
    Routine byHand() override { // he pumps
        if (row.finds > 0) co_return co_await Step::byHand();
        layDown();
        co_await showsAll();
        setTreated(0);
    }
    Routine work() override {
        if (row.finds > 0) co_await showsAll();
    }
    void press() {
        // row.counts decides what a press is worth. The same number back leaves the gauge alone,
        // and 0 lets the needle return to rest.
        int before = std::exchange(pumped, row.counts(pumped, presses));
        if (pumped == before) return;
        pump->get<Image>().picture = "check-up/pump-pressed";
        later<&CuffStep::release>(0.15f);
        playSound("pump-click");
        vibrate(30);
        if (row.needle.empty()) {
            static constexpr float ways[] = {80, 118, 138, 163}; // to green, yellow, orange and red
            // With found at 2 and 5 of 10 presses done, the needle goes to 180 - 138 * 5 / 10 =
            // 111.
            needle->turn(needleAtRest - ways[found] * float(pumped) / float(presses)).in(0.2f).ease(Ease::Linear);
            tint->fade(0.09f * float(pumped)).in(0.1f);
        } else needle->turn(pumped > 0 ? row.needle.at(size_t(pumped - 1)) : needleAtRest).in(1);
    }
    void release() { pump->get<Image>().picture = "check-up/pump"; }

    Routine countUp() {
        loopSound("heartbeat");
        figures->object.parent->show();
        // Takes as long as the counting below: 120 needs 60 steps of 0.05 seconds, which is 3, or
        // 120 / 40. An odd number ends one short, 121 at 120.
        needle->turn(needleAtRest - 90).in(float(row.finds) / 40).ease(Ease::Linear);
        for (int value = 2; value <= row.finds; value += 2) {
            co_await seconds(0.05f);
            figures->words = std::to_string(value);
        }
        stopSound("heartbeat");
    }

    Routine measure() override {
        playSound("cuff-attached");
        if (row.finds > 0) {
            co_await countUp();
            co_return co_await seconds(1); // to read it
        }
        co_await pumpUp();
        // With listed angles pumpUp() has already told the result, and the needle stays where it
        // agrees with it.
        if (!row.needle.empty()) co_return;
        playSound("gauge-pop");
        co_await seconds(0.4f);
        loopSound("gauge-falling");
        tint->fade(0).in(1);
        needle->turn(needleAtRest).whole().in(2).ease(Ease::Linear);
        co_await seconds(2);
        stopSound("gauge-falling");
    }
    Routine pumpUp() {
        pumped = 0;
        pump->get<Collider>().enable();
        pump->get<ScaleTween>().enable(!row.needle.empty()); // other tools may have the hint
        Hand::Press pumping({pump}, Hand::Press::Often);
        while (pumped < presses)
            if ((co_await pumping).tapped) press();
        playerIsDone();
        pumping.end();
        pump->get<Collider>().disable();
        pump->get<ScaleTween>().disable(), pump->scaled(1);
        if (!row.needle.empty()) {
            hint().waitsFor = panel;
            co_await seconds(0.15f);
            static constexpr float agrees[] = {100, 17, 158}; // with the colours of the gauge
            needle->turn(agrees[reading]).in(0.4f);
            co_await tellResult();
            co_await seconds(2.3f);
        }
    }
};

// ---- Heart

class StethoscopeStep : public Measuring {
public:
    Ref<Object> health1, health2, line;

    void use(const Stethoscope& row) {
        measured = row.measured;
        if (row.well || !measured) found = 0;
        panel = addHeartMonitor(*this, row.monitor).scaled(row.monitorSize);
        line = (*panel)["HeartLine"];
        line->alpha = 0;              // until it hears him
        if (row.tells) addResult(-1); // the stethoscope hangs over the upper one
        health1 = (*panel)["Health1"], health2 = (*panel)["Health2"];
    }

    Routine measure() override {
        playSound("stethoscope-fix");
        line->alpha = 1;
        loopSound("heartbeat");
        if (result) hint().waitsFor = panel;
        // Without a result, found from 0 to 3 gives 150, 102, 54 and 6.
        const float far = result ? reading == Normal ? 150 : 5 : 150 - 48 * float(found); // only who is well comes to the green
        health1->moveX(far).in(2.2f).ease(Ease::InOutSine);
        health2->moveX(far).in(2.8f).ease(Ease::InOutSine);
        // The slower marker needs 2.8 seconds: without a result it arrives first, with one the
        // label already blinks over its last stretch.
        co_await seconds(result ? 2.5f : 2.9f);
        stopSound("heartbeat");
        if (!result) co_return;
        // The fill runs in a loop since addHeartMonitor(), which would overwrite the 1 set next.
        line->stopTweens();
        line->get<Image>().fill = 1;
        co_await tellResult();
        co_await seconds(0.3f); // to read it
    }
};

// ---- Air

class StayStep : public Step {
public:
    Stay row;
    Ref<Particles> cloud;

    void use(const Stay& given) {
        row = given;
        wish.sweeps = row.spots.size() > 1;
        cloud = addMist(*treatment->panels, name + "Cloud", {row.cloud}, row.over);
    }
    Routine work() override {
        cloud->playAt(here().object->worldPosition());
        if (!row.sound.empty()) loopSound(row.sound);
        if (here().clears) here().clears->dissolve(0).in(row.seconds).ease(Ease::Linear);
        co_await seconds(row.seconds);
        if (!row.sound.empty()) stopSound(row.sound);
        cloud->stop();
    }
};

// ---- X-ray

// Content of a window that moves: it stays where it is, at its own size.
class StandsStill : public Behaviour {
public:
    // Undoes what the window above it did: back to the world's origin, and with the parent at
    // twice the canvas unit, scaled by 0.5. A size of 0 has no inverse and is left out.
    void lateFrame() override {
        object.setWorldPosition({});
        float size = object.parent->world().size() / canvasUnit;
        if (size > 0) object.scaled(1 / size);
    }
};
} // namespace

StepEntry thermometer(Thermometer row) {
    return step<ThermometerStep>("Thermometer", {.held = "check-up/thermometer"}, {row.spot}, row);
}

StepEntry cuff(Cuff row) { return step<CuffStep>("Cuff", {.held = row.held, .inTray = "check-up/cuff-tray"}, {row.spot}, row); }

// The line empties once a second until its tweens are stopped, so a step that wants it whole has
// to end them first.
Object& addHeartMonitor(Step& step, Vec2 at) {
    Object& monitor = step.sidePanel("HeartPanel", "check-up/heart-panel", at);
    Object& line = monitor.image("HeartLine", "check-up/heart-line").at(0, 86);
    line.get<Image>().fill = 0;
    Tween(line, Tween::Fill, {1, 0}).in(1).loop(Loop::Loop);
    monitor.image("Health1", "check-up/health-1").at(-80, -63);
    monitor.image("Health2", "check-up/health-2").at(-80, -141);
    return monitor;
}

StepEntry stethoscope(Stethoscope row) {
    return step<StethoscopeStep>("Stethoscope", {.held = "check-up/stethoscope"}, {row.spot}, row);
}

StepEntry stay(Stay row) { return step<StayStep>(row); }

StepEntry mask(Mask row) {
    return stay({.tool = "Mask",
                 .look = {.held = "check-up/mask"},
                 .spots = {row.spot},
                 .seconds = row.seconds,
                 .cloud = "kit/bubble",
                 .over = {80, 30},
                 .sound = row.breath})
        .done([] { playSound("oxygen-mask"); })
        .with([](Step& step) { step.heals = false; });
}

// Builds one of two scans. Alone, the tool travels by itself, and a second picture of the bones
// waits unseen for work() to show it; otherwise the player moves the window to and fro, and bones
// is not set. The picture in the window stands still, so moving the tool uncovers another part of
// it.
void ScanStep::use(const Scan& given) {
    row = given;
    Object& window = tool->held->child("Window");
    window.add<Frame>().size = {376, 296};
    seen = window.image("Bones", row.bones);
    seen->add<StandsStill>();
    wish.sweeps = wish.whileHeld = wish.shown.rubs = !alone();
    if (!alone()) return void(wish.inAir = Hand::Bring::Hangs);
    bones = mark(row.bones, Spot{.on = row.spots[0].on});
    bones->alpha = 0;
}

Routine ScanStep::byHand() {
    if (alone()) co_return co_await Step::byHand();
    playSound(row.hums);
    setTreated(size_t(at));
}

Routine ScanStep::work() {
    if (!alone()) co_return;
    co_await seconds(0.4f);
    loopSound(row.hums);
    for (Vec2 to : row.way) {
        // The move and the wait share the 1.2 seconds and have to change together; three places
        // take 3.6.
        tool->settle(to, 0, 1, 1.2f);
        co_await seconds(1.2f);
    }
    stopSound(row.hums);
    // Not awaited: the tool goes home while the bones appear.
    tool->start<&Tool::goHome>();
    playSound(row.finds);
    loopSound(row.shows);
    bones->dissolve(1).in(0.5f);
    // Counts from the start of the fade, so the first half second of it goes to that.
    co_await seconds(row.lasts);
    stopSound(row.shows);
    bones->dissolve(0).in(1);
}

StepEntry scan(Scan row) { return step<ScanStep>(row); }
