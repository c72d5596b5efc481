/*
 * Runs the pump of the cuff from the moment its gauge slides in until it slides away. The forward
 * animation lets presses count after a delay, Press() counts them and sends the needle on, and the
 * press after the sixth starts the descent, which puts the gauge away and fires done.
 * toolProcessed is the gate between these steps.
 */
#include "blood-pressure.h"
#include "engine/device.h"
#include "sound-bank.h"

namespace Injection_Module {
constexpr float needleAtRest = 180;

Routine AplhaFadeController::AlphaReset() {
    // A pass takes 0.05 off every 0.1 seconds, so an alpha of 0.54 is used up after 11 passes,
    // about 1.1 seconds.
    while (image->colour.a > 0) {
        co_await seconds(0.1f);
        image->colour.a -= 0.05f;
    }
    image->disable();
}

void SP_Slowdown::ShowPopup() {
    sounds([](auto& bank) { bank.AlarmSound(); });
    start<&SP_Slowdown::BG_Blink>();
    text->grow(1.6f).in(0.3f).ease(Ease::OutBack);
}

Routine SP_Slowdown::BG_Blink() {
    co_await seconds(0.2f);
    for (int blink = 0; blink < 4; blink++) {
        object.fade(1).in(0.15f).realTime();
        co_await seconds(0.2f);
        object.fade(0).in(0.15f).realTime();
        co_await seconds(0.2f);
    }
    ClosePopup();
}

void BPToolScript::BPReaderToolAnimateForward() {
    BpPressHint->show();
    bulb->takesHits = true;
    BPReader->moveX(-200).in(0.5f).ease(Ease::OutBack);
    start<&BPToolScript::delayActive>();
}

Routine BPToolScript::delayActive() {
    co_await seconds(1.2f);
    toolProcessed = true;
}

void BPToolScript::BPReaderToolAnimateBack() {
    toolProcessed = false;
    bulb->takesHits = false;
    BPReader->moveX(-800).in(0.5f).ease(Ease::InBack);
}

void BPToolScript::Press() {
    if (!toolProcessed) return;
    sounds([](auto& bank) { bank.bloodPressureSound(); });
    bulb->picture = spriteOfMovableTool1;

    double now = game().now(Clock::Game);
    // Two presses at most 0.3 seconds apart bring the warning, and only once; the -1 in
    // previousTime keeps the very first press out of the comparison.
    if (firstTime && previousTime >= 0 && now - previousTime <= 0.3) {
        firstTime = false;
        slowdown_->ShowPopup();
    }
    previousTime = now;

    if (clicks < 6) {
        clicks++;
        PressureImage_->aplhaCHange(0.09f);
        vibrate(30);
        start<&BPToolScript::MoveBpArrow>();
    } else {
        toolProcessed = false;
        BpPressHint->hide();
        start<&BPToolScript::MoveDownArrow>();
    }
}

Routine BPToolScript::MoveBpArrow() {
    co_await seconds(0.1f);
    // The angle comes from the whole count and not from where the needle stands, so quick presses
    // add up no error: at 15 degrees each, click 6 aims at 180 - 90 = 90.
    niddle->turn(needleAtRest - randomBPValue * float(clicks)).in(0.2f).ease(Ease::Linear);
}

Routine BPToolScript::MoveDownArrow() {
    sounds([](auto& bank) { bank.PlayBPMeterPop(); });
    co_await seconds(0.4f);
    sounds([](auto& bank) { bank.BPMeterDown(true); });
    PressureImage_->ResetAlpha_();
    niddle->turn(needleAtRest).in(2).ease(Ease::Linear);
    co_await seconds(2.2f);
    sounds([](auto& bank) { bank.BPMeterDown(false); });
    BPReaderToolAnimateBack();
    done();
}
} // namespace Injection_Module
