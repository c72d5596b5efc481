/*
 * Builds the loading bar and runs it by time alone, without asking how far the loading is.
 * addLoadingBar hands the pictures to the script, whose first frame starts the filling, its sound
 * and the dots; a full bar ends the sound and stops the dots.
 */
#include "loading.h"
#include "kit/kit.h"
#include "sound-bank.h"

namespace Injection_Module {
void LoadingScript::fillingSound(bool on) {
    sounds([on](auto& bank) { bank.LoadingBarFilling(on); });
}

void LoadingScript::firstFrame() {
    repeat<&LoadingScript::FillAmountFunction>(0, 0.07f);
    fillingSound(true);
    start<&LoadingScript::dots>();
}

void LoadingScript::FillAmountFunction() {
    // From empty it takes about 50 steps of 0.07 seconds, so some 3.5 seconds. The end is noticed
    // one step after the bar is full.
    if (BarImage->fill < 1) {
        BarImage->fill += 0.02f;
        return;
    }
    fillingSound(false);
    cancel<&LoadingScript::FillAmountFunction>();
    for (auto& dot : circleAnimators) dot->disable();
}

Routine LoadingScript::dots() {
    for (auto& dot : circleAnimators) {
        dot->enable();
        co_await seconds(0.5f);
    }
}

LoadingScript& addLoadingBar(Object& parent, Vec2 place) {
    Object& frame = parent.image("Bar", "kit/bar-frame").at(place);
    auto& loading = frame.add<LoadingScript>();
    loading.BarImage = frame.image("Fill", "kit/bar-fill").get<Image>();
    loading.BarImage->fill = 0;
    for (float x : {-60.0f, 0.0f, 60.0f}) {
        ScaleTween& dance =
            addPulse(frame.image("Dot", "kit/round-blue").at(x, -75).scaled(0.2f), 0.32f, 0.35f);
        dance.enabled = false;
        loading.circleAnimators.push_back(dance);
    }
    return loading;
}

Object& addLoading() {
    Object& panel = addLoadingPanel(game().overlay(Layer::Loading));
    addLoadingBar(panel, {0, -230});
    return panel;
}
} // namespace Injection_Module
