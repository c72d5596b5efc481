// The rarer kinds of steps, to be tried by hand.
#include "kit/gear.h"
#include "kit/instruments.h"
#include "kit/kit.h"
#include "kit/syringe.h"

// Builds the scene when "KitTest" is loaded. Its rows name every field, so one can be altered to
// try a case without touching the others.
const SceneEntry kitTest("KitTest", [](Scene& scene) {
    addBackground(scene, "rooms/clinic");
    addGear(scene, [] { leaveFor("MainMenu"); });
    scene.image("Chair", "check-up/chair");
    addPatient(scene, "boy").feel(Patient::Ill);
    // The rows for `carry()` and `rub()` need spots that clear something, or `use()` throws
    // NothingThere. So both kinds of troubles are placed before the steps.
    Spots splinters = addTroubles(scene, "Splinter", {"kit/star"}, {{-60, 0}, {60, 0}}, 0.6f);
    Spots dirt = addTroubles(scene, "Dirt", {"kit/smoke"}, {{-80, -120}, {0, -120}, {80, -120}}, 0.6f, {});

    const ToolLook tweezers{.held = "check-up/thermometer"}, swab{.held = "kit/star"}, bottle{.held = "kit/spark"};
    // The tray is made for five tools, one for each row. The stapler's spots are the beginning,
    // middle and end of the pen's line.
    treat(scene, addTray(scene, 5),
          {
              carry({.tool = "Tweezers", .look = tweezers, .pieces = splinters, .dish = {230, -300}}),
              rub({.tool = "Swab", .look = swab, .spots = dirt, .seconds = 0.6f, .bar = true}),
              trace({.tool = "Pen", .look = bottle, .from = {-100, 60}, .to = {100, 60}, .leaves = "kit/bar-fill"}),
              visit({.tool = "Stapler",
                     .look = swab,
                     .spots = {{{-100, 60}}, {{0, 60}}, {{100, 60}}},
                     .inOrder = true,
                     .leaves = "kit/spark"}),
              spray({.tool = "Spray", .look = bottle, .spots = {{{-60, -40}}, {{60, -40}}}, .puffs = 2}),
          })
        .finished += [] { log("Everything was tried"); };
});
