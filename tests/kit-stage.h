// A tray of tools and a patient for them, and the hand that plays.
#pragma once
#include "kit/kit.h"
#include "kit/steps.h"
#include "stage.h"
#include "engine/script.h"

// Sets up a treatment and works it by raw presses or through the scripted hand. begin() starts the
// steps, lets 0.7 seconds pass and throws away what was noted by then, so a later told() holds
// only what the test itself brought about. place() and press() share canvas units.
class Kit : public Stage {
protected:
    ~Kit() { EXPECT_EQ(errorsLogged(), 0); }
    void begin(int places, std::vector<StepEntry> steps) {
        play([=](Scene& scene) { treat(scene, addTray(scene, places), steps, 0).finished += [] { note("finished"); }; });
        pass(0.7f);
        told();
    }
    Tool& tool(const std::string& name) { return scene()[name].get<Tool>(); }
    Vec2 place(const std::string& name) { return scene()[name].worldPosition() / canvasUnit; }
    // Press and release are two calls, and three steps after each give the scene time to answer.
    void press(Vec2 at, bool down = true) { pointer().feed(at, down), step(3); }
    PlayerHand hand{[this] { step(); }};

    static Rub swab(std::vector<Vec2> places) {
        Rub row{.tool = "Swab", .look = {.held = "kit/star"}, .seconds = 0.05f, .leaves = "kit/spark"};
        for (Vec2 at : places) row.spots.push_back({.at = at});
        return row;
    }
    static Put plaster(Vec2 at) { return {.tool = "Plaster", .look = {.held = "kit/star"}, .spots = {{.at = at}}}; }
    static Routine lookAtOne() {
        return lookCloser("Closer", "kit/panel", 2, [](Object&) -> std::vector<StepEntry> { return {put(plaster({0, 0}))}; });
    }
};
