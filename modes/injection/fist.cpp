/*
 * Taps on the arm carry a scene from one tool to the next. TapOnHandScript takes one tap for each
 * time its hint is shown, and flags set beforehand decide whether the hand closes or opens. The
 * closed hand brings up the hints for the vein, VeinReveal counts the taps there, and revealed
 * lets each scene wake its own tool. FocusLight stands apart and moves a lamp in and out.
 */
#include "fist.h"
#include "report-card.h"
#include "kit/tool.h"

namespace Injection_Module {
void TapOnHandScript::showTapHere() {
    TapHere->show();
    TapHere->stopTweens();
    // The endless pulse may have been stopped at any size, so the scale is set back before a new
    // one grows from it.
    TapHere->scale = {1, 1};
    TapHere->grow(1.4f).in(0.2f).ease(Ease::Linear).loop(Loop::PingPong);
    handPressEnable = true;
}

void TapOnHandScript::hideTapHere() {
    TapHere->stopTweens();
    TapHere->hide();
}

void TapOnHandScript::TapOnHandEnable() {
    // The closing can be asked for once; a second call returns before it shows the hint. The
    // opening has no such guard.
    if (std::exchange(forwardBoolAnim, true)) return;
    showTapHere();
    handPressAnimForward = true;
}

void TapOnHandScript::TapOnHandEnableReverse() {
    showTapHere();
    handPressAnimReverse = true;
}

void TapOnHandScript::TapHandFunction() {
    // One showing of the hint pays for one tap. Further taps end here until showTapHere arms the
    // hand again, so an animation isn't started twice.
    if (!std::exchange(handPressEnable, false)) return;
    if (ThapThap_) ThapThap_->play();
    hideTapHere();
    if (std::exchange(handPressAnimForward, false)) {
        start<&TapOnHandScript::HandPressAnimation>();
    } else if (std::exchange(handPressAnimReverse, false)) {
        sounds([](auto& bank) { bank.PlayHandTap(); });
        if (cottonMedicine) cottonMedicine->object.fade(0).in(2).realTime();
        // With another gamplayNum the cotton's picture still fades, but the hand stays closed and
        // the cotton tool isn't woken from here.
        if (gamplayNum == 2) start<&TapOnHandScript::ReverseHandAnimation>();
    }
}

Routine TapOnHandScript::HandPressAnimation() {
    co_await seconds(0.5f);
    for (size_t frame : {1, 2, 3, 4}) {
        if (CharacterImg) CharacterImg->picture = SprChar.at(frame);
        // There is no wait after the last frame, so the hints come up together with the fist, 0.5
        // + 3 × 0.2 = 1.1 seconds after the tap.
        if (frame < 4) co_await seconds(0.2f);
    }
    for (auto& hint : {circleHintForVeins, handHintForVeins, Tap7Times}) hint->show();
}

Routine TapOnHandScript::ReverseHandAnimation() {
    co_await seconds(0.5f);
    for (size_t frame : {3, 2, 1, 0}) {
        if (CharacterImg) CharacterImg->picture = SprChar.at(frame);
        co_await seconds(0.2f);
    }
    tell(cottonTool, &Wakeable::canMoveEnable);
    if (cottonHint) cottonHint->show();
    cottonTool->moveX(0).in(0.3f).ease(Ease::Linear);
}

Routine FocusLight::in() {
    log("Focus");
    if (!DarkLayer || !tweenPosition_ || !Light) co_return;
    tweenPosition_->duration = BringinTime;
    tweenPosition_->enable();
    Light->enable();
    co_await seconds(BringinTime);
    // The dark comes only when the lamp has had its time to arrive; out takes it away first,
    // before the lamp leaves.
    DarkLayer->show();
}

Routine FocusLight::out() {
    if (!DarkLayer || !tweenPosition_ || !Light) co_return;
    DarkLayer->hide();
    Light->disable();
    tweenPosition_->duration = BringinTime;
    tweenPosition_->playReverse();
    co_await seconds(BringinTime);
    tweenPosition_->disable();
}

void VeinReveal::hideVein() {
    vein->opacity = 0;
    vein->enable();
}

// Eight taps show it more and more, the ninth shows it whole.
void VeinReveal::tap7Times() {
    if (!tapEnable) return;
    if (ThapThap_) ThapThap_->play();
    auto* bar = Tap7Object->look<ProgressBar>();
    // The count is tested before it is raised. After eight taps the vein stands at about 0.8, and
    // the ninth jumps to 1 and closes tapEnable, so revealed is called once.
    if (tapCount > 7) {
        tapEnable = false;
        if (TapCircleHint) TapCircleHint->hide();
        if (TapHint) TapHint->hide();
        vein->opacity = 1;
        if (bar) bar->UpdateBarFill(1);
        revealed();
        return;
    }
    sounds([](auto& bank) { bank.PlayHandTap(); });
    tapCount++;
    veinAlpha += 0.1f;
    vein->opacity = veinAlpha;
    if (bar) bar->UpdateBarFill(veinAlpha);
}

void GamePlay2Manager::firstFrame() {
    if (int patient = StaticVariables::CharacterSelect; patient == 4 || patient == 5) vein->object.scale = {0.68f, 0.68f};
    hideVein();
    start<&GamePlay2Manager::begin>();
}

Routine GamePlay2Manager::begin() {
    co_await seconds(1);
    // With sceneTypeBool set, only hint1 is shown and the hand isn't armed here.
    if (StaticVariables::sceneTypeBool) hint1->show();
    else tapOnHand_->TapOnHandEnable();
}

void GamePlay2Manager::revealed() {
    Tap7Object->hide();
    TapParticles->show();
    if (alcohalSnapHint) alcohalSnapHint->show();
    tell(alcohalSnapTool, &Wakeable::canMoveEnable);
}

void GamePlay4Manager::firstFrame() {
    hideVein();
    int patient = StaticVariables::CharacterSelect;
    // These patients get the syringe at once. Patients 2 and 3 must first close the hand and tap
    // the vein, and get it through revealed.
    if (patient == 1 || patient == 4 || patient == 5) wakeSyringe();
    if (patient == 2 || patient == 3) start<&GamePlay4Manager::begin>();
}

Routine GamePlay4Manager::begin() {
    co_await seconds(1);
    tapOnHand_->TapOnHandEnable();
}

void GamePlay4Manager::wakeSyringe() {
    if (injectionHint) injectionHint->show();
    tell(injectionTool, &Wakeable::canMoveEnable);
}

void GamePlay4Manager::revealed() {
    cottonParticles->show();
    if (Tap7Object->look<ProgressBar>()) Tap7Object->hide();
    wakeSyringe();
}
} // namespace Injection_Module
