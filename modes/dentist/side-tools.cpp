/*
 * Puts two tools beside the main treatment, oxygen and suction, which can be used again and again.
 * Each hangs on its own hook, a Tray that stays in place, and has a treatment of one step that
 * begins anew whenever it finishes. The steps are also listed in MouthTreatment, and they open
 * just while no other tool is selected there. Between uses, a loop in SideTool lets the tool pulse
 * now and then.
 */
#include "side-tools.h"
#include "kit/decorations.h"
#include "kit/kit.h"
#include "kit/sounds.h"
#include "treatment.h"

namespace Dentist {
// Begins again after every use, so the old loop has to stop first; otherwise two of them would
// switch `pulses` against each other.
void SideTool::begin() {
    Step::begin();
    stop<&SideTool::goes>();
    start<&SideTool::goes>();
}

Routine SideTool::goes() {
    while (true) {
        pulses = false;
        co_await seconds(pause);
        pulses = true;
        co_await seconds(2);
    }
}

// Calm outside the two seconds of pulsing, while `used` is set, and while the step is closed.
// Target 0 is enough, as a side tool has one spot.
void SideTool::everyFrame() { tool->calm = !pulses || used || !open(0); }

// A tool already in the hand stays usable, since it may itself be the one selected.
bool SideTool::open(size_t target) const {
    return Step::open(target) && (tool->inHand() || !the<MouthTreatment>()->toolSelected());
}

Routine Oxygen::work() {
    co_await seconds(0.5f);
    loopSound("breath-with-oxygen");
    oxygenParticles->playAt(targets[0].object->worldPosition());
    patientFeels(Patient::Happy, 7);
    co_await seconds(7);
    oxygenParticles->stop();
    stopSound("breath-with-oxygen");
}

// A refill may still be running from the last use. It is stopped first, or it would raise the
// water against the suction.
Routine Suction::work() {
    used = true;
    stop<&Suction::waterComesBack>();
    co_await seconds(1);
    loopSound("dentist/water-sucking");
    water->grow(0).in(5).ease(Ease::Linear);
    // Eight turns of 0.6 seconds and the last 0.3 make 5.1, just longer than the five seconds in
    // which the water sinks.
    for (int i = 0; i < 8; i++) {
        tool->held->turn(i % 2 ? -2 : 2).in(0.2f);
        co_await seconds(0.6f);
    }
    tool->held->turn(0).in(0.2f);
    co_await seconds(0.3f);
    stopSound("dentist/water-sucking");
    // Not awaited, so the tool is free again while the water is still low.
    start<&Suction::waterComesBack>();
}

// The water is back after 25 to 30 seconds, and until then `used` keeps the tool from pulsing. It
// can still be taken.
Routine Suction::waterComesBack() {
    co_await seconds(float(randomInt(10, 15)));
    water->grow(1).in(15).ease(Ease::Linear);
    co_await seconds(15);
    used = false;
}

// ---- Their shelf

static Tray& addHook(Object& shelf, const std::string& name, float x) {
    return shelf.child(name).at(x, 0).add<Tray>([&](Tray& hook) {
        // Both ends are the same place, so this tray has no way to slide.
        hook.in = hook.out = hook.object.position, hook.slides = 0;
        hook.layer = shelf.parent->child(name + "InHand");
    });
}

template <std::derived_from<SideTool> T>
static void offer(Object& scene, Tray& hook, const std::string& name, const ToolLook& look, Spot spot,
                  std::function<void(T&)> configure) {
    Treatment& always = treat(scene, hook, {step<T>(name, look, {spot}, configure)}, 0);
    // Starts the single step over each time, so this treatment never comes to a final end.
    always.finished += [&always] { always.begin(); };
    the<MouthTreatment>()->sideTools.push_back(always.steps.front());
}

void addSideTools(Object& scene, Mouth& mouth) {
    scene.image("Counter", "dentist/tools/counter").at(0, -600);
    Object& shelf = scene.image("Shelf", "dentist/tools/shelf").at(0, -478);
    the<MouthTreatment>()->greenOxygen = shelf.image("GreenOxygen", "dentist/tools/gauge").at(246, 60);

    const ToolLook cylinder{
        .held = "dentist/tools/oxygen", .sizeInTray = 1, .reach = 60, .remains = "dentist/tools/oxygen-bottle"};
    Spot open{.at = {0, 60}, .size = 2.2f, .name = "OxygenCylinderCollider", .area = {300, 260}};
    Tray &bottle = addHook(shelf, "OxygenHook", 276), &cup = addHook(shelf, "SuctionHook", -318);
    offer<Oxygen>(scene, bottle, "Oxygen", cylinder, open, [&](Oxygen& step) {
        addHose(bottle.object.child("Valve").at(0, 80), *step.tool->held, {0, -112}, {10, -240}, rgb(0x3fae97), rgb(0xbff2e6));
        step.oxygenParticles = addMist(*step.treatment->panels, "OxygenBubbles", {"kit/bubble"}, {300, 120});
        step.oxygenParticles->order = 0; // below a closer look
    });

    const ToolLook suction{.held = "dentist/tools/suction", .sizeInTray = 1, .reach = 45, .remains = "dentist/tools/suction-cup"};
    Spot water{.at = {40, -128}, .name = "MouthWaterCollider", .area = {360, 110}};
    offer<Suction>(scene, cup, "Suction", suction, water, [&](Suction& step) {
        addHose(cup.object.child("Valve").at(0, -14), *step.tool->held, {52, -46}, {160, -200}, rgb(0x2a6cc6), rgb(0x9fd4ff));
        step.pause = 3;
        // The same object that addMouth() laid in the mouth, so the suction lowers the water the
        // player sees.
        step.water = mouth.water;
    });
}
} // namespace Dentist
