/*
 * Runs the hand tools of the blood draw and the injection. A tool dragged onto its target is
 * recognised in touched(), which settles it there and, for most tools, starts a routine of timed
 * moves. Control then passes on by waking nextTool or by setting a flag on another tool. In the
 * blood draw the filled bottle goes into the bag, then the belt is released, then the syringe may
 * leave the arm; the wrist scene skips the belt. The flags are what keeps this order, so taps that
 * come too early have no effect.
 */
#include "vein-tools.h"
#include "engine/device.h"
#include "hints.h"
#include "report-card.h"
#include "kit/patient.h"
#include "kit/sound-controller.h"

namespace Injection_Module {
// ---- Swab and cotton

void RubTool::firstFrame() {
    Tool::firstFrame();
    // Enabled but fully transparent: the medicine is there from the start, and touched() brings it
    // out by raising its opacity.
    medicine->opacity = 0;
    medicine->enable();
    showProgress(0);
}

void RubTool::showProgress(float part) {
    if (auto* bar = medicine->object.look<ProgressBar>()) bar->UpdateBarFill(part);
}

// Each contact with the target is one stroke. With a SpeedOfWork of 0.25 the opacity goes 0.25,
// 0.5, 0.75, 1, and the fourth stroke runs on into the finish.
void RubTool::touched(Collider& other) {
    if (!reaches(other, target)) return;
    showHintOf(medicine->object, true);
    sounds([](auto& bank) { bank.cottunRubSound(); });
    CottonAlpha += SpeedOfWork;
    medicine->opacity = CottonAlpha;
    showProgress(CottonAlpha);
    stroked();
    if (CottonAlpha < 1) return;
    // The count starts from nothing again, while the medicine keeps the opacity it was given
    // above.
    CottonAlpha = 0;
    arrive(other);
    showHintOf(other.object, false);
    showHintOf(medicine->object, false);
    sounds([](auto& bank) { bank.DoneEffectSound(); });
    showIf(finishParticles);
    done();
}

// The next tool is woken last, about 0.6 seconds in, when this one has been sent home and has its
// resting look again.
Routine RubTool::finish() {
    co_await seconds(0.3f);
    medicine->object.fade(0).in(fadeTime).realTime();
    flyHome();
    co_await seconds(0.3f);
    lookAtRest(true);
    tell(nextTool, &Wakeable::canMoveEnable);
    showIf(nextToolHint);
}

// Called at each stroke, not just at the last, so the veins begin to fade with the first one; a
// scene without veins leaves the pointer empty.
void CottonRubTool::stroked() {
    if (veins) veins->object.fade(0).in(2).realTime();
}

Routine CottonRubTool::leave() {
    co_await finish();
    // Scene number 4 goes on in the same room, so the routine ends here without a change of scene.
    if (gamplayNum == 4) co_return;
    co_await seconds(1.5f);
    switchNextScene_->switchtoGP3Scene();
}

// ---- Belt

void BeltFixTool::touched(Collider& other) {
    if (!reaches(other, "BeltColl")) return;
    sounds([](auto& bank) { bank.beltPlaceSound(); });
    arrive(other);
    showIf(finishParticles);
    // The belt lies at a fixed offset from the collider: one at (100, 200) puts it at (170, 190).
    object.position = other.object.position + Vec2{70, -10};
    belt2->show();
    showIf(hint2);
    start<&BeltFixTool::placed>();
}

Routine BeltFixTool::placed() {
    co_await seconds(0.5f);
    // Set after the wait, so a tap in the first half second does not yet stretch the belt.
    beltStretchEnable = beltMoveForward = true;
    moveableGO->get<Image>().takesHits = true; // from now on it is tapped
    showIf(finishParticles, false);
}

void BeltFixTool::beltStretchFunction() {
    // Taking the flag down while reading it lets one tap through for each time it is set. The
    // first tap stretches the belt; the way back needs both this flag and beltMoveReverse to be
    // set anew.
    if (!std::exchange(beltStretchEnable, false)) return;
    auto& end = belt2->get<PositionTween>();
    if (std::exchange(beltMoveForward, false)) {
        showIf(hint2, false);
        sounds([](auto& bank) { bank.PlayBeltFix(); });
        log("Belt Focus");
        focusLight([](auto& light) { light.BringIN_focus(); });
        end.playForward();
        tapOnHand_->TapOnHandEnable();
    } else if (std::exchange(beltMoveReverse, false)) {
        sounds([](auto& bank) { bank.beltPlaceSound(); });
        showIf(beltMoveBackHint, false);
        sounds([](auto& bank) { bank.DoneEffectSound(); });
        showIf(finishParticles);
        focusLight([](auto& light) { light.BringOut_focus(); });
        sounds([](auto& bank) { bank.PlayBeltFix(); });
        end.playReverse();
        // Without this flag syrengePointerDown ignores the tap, so outside the wrist scene the
        // needle stays in until the belt is loose.
        syrengeTool_->syrengeMoveOutBool = true;
        showIf(syrengeMoveOuthint);
    }
}

// ---- Syringe and bottle

void SyrengeTool::canMoveEnable() {
    Tool::canMoveEnable();
    showIf(hintObject);
}

void SyrengeTool::touched(Collider& other) {
    if (!reaches(other, "SyrengeColl")) return;
    arrive(other);
    object.position = wristGamePlay ? Vec2{17, -102} : Vec2{29, 40};
    vibrate(70);
    patientFeels(Patient::Pain, 2);
    showIf(hintObject, false);
    start<&SyrengeTool::intoTheVein>();
}

Routine SyrengeTool::intoTheVein() {
    co_await seconds(0.5f);
    // Ends a short way from where touched() put it: y goes from -102 to -76 in the wrist scene, a
    // move of 26, and from 40 to 54 elsewhere, a move of 14.
    object.moveY(wristGamePlay ? -76 : 54).in(0.4f).ease(Ease::Linear);
    co_await seconds(0.5f);
    showIf(particles);
    tell(nextTool, &Wakeable::canMoveEnable);
    syrengeBoxColl->enable();
    moveableGO->get<Image>().takesHits = true;
    showIf(nextToolHint);
}

void SyrengeTool::syrengePointerDown() {
    // The flag is used up by the first tap, so a second one cannot start the way out again.
    if (!std::exchange(syrengeMoveOutBool, false)) return;
    showIf(syrengeMoveOutHint, false);
    start<&SyrengeTool::outOfTheArm>();
}

Routine SyrengeTool::outOfTheArm() {
    // This move takes 0.5 seconds but the sideways one begins after 0.3, so the two overlap and
    // the path bends.
    object.moveY(-800).in(0.5f).ease(Ease::Linear);
    co_await seconds(0.3f);
    object.moveX(-900).in(0.3f).ease(Ease::Linear);
    co_await seconds(0.3f);
    showIf(particles);
    tapOnHand_->TapOnHandEnableReverse();
}

void bloodBottleTool::ObjectBeginDrag() {
    // Until it has been on the syringe and is full, the bottle behaves like a plain tool; after
    // that the syringe, not the tray, is its resting place.
    if (!canMove || !bottleCollideWithSyrenge) return Tool::ObjectBeginDrag();
    // A reachable() still waiting from the last release would switch hits on again in the middle
    // of this drag.
    stop<&bloodBottleTool::reachable>();
    pointer().take(object);
    if (auto voices = *EmotionSoundController::Instance) voices->PlayPickToolAudio();
    toolRaycast->takesHits = false;
    object.moveTo(*moveableParent);
    boxCollider2D_->enable();
    showIf(nextHint, false);
}

void bloodBottleTool::ObjectEndDrag() {
    if (!canMove || !bottleCollideWithSyrenge) return Tool::ObjectEndDrag();
    object.move(atSyringe()).in(0.3f).ease(Ease::Linear);
    boxCollider2D_->disable();
    start<&bloodBottleTool::reachable>();
}

Routine bloodBottleTool::reachable() {
    // Just longer than the 0.3 seconds of the flight back, so the bottle cannot be grabbed on its
    // way.
    co_await seconds(0.31f);
    toolRaycast->takesHits = true;
}

void bloodBottleTool::touched(Collider& other) {
    if (!bottleCollideWithSyrenge && reaches(other, "BloodBottleColl")) {
        sounds([](auto& bank) { bank.PlayTestTubeAttached(); });
        arrive(other);
        // From now on the first branch is closed, which keeps the bottle from being filled twice;
        // what is left for it is the bag.
        bottleCollideWithSyrenge = true;
        object.position = atSyringe();
        start<&bloodBottleTool::fill>();
    } else if (reaches(other, "MedicinebagParent")) {
        arrive(other);
        object.moveTo(other.object);
        object.toBack();
        start<&bloodBottleTool::bottleMoveToBag>(Ref(other.object));
    }
}

Routine bloodBottleTool::fill() {
    movingSyrenge->picture = syrengeWithBlood;
    showIf(movingBloodParticles);
    co_await seconds(0.5f);
    sounds([](auto& bank) { bank.bloodBottleSound(true); });
    // Repeated float additions need not meet 1 exactly, so the loop ends at 0.99 and the value is
    // set to 1 below. From empty, a FillSpeed of 0.25 takes four rounds.
    while (bloodfillingImg->fill < 0.99f) {
        co_await seconds(FillSpeedDelay);
        bloodfillingImg->fill += FillSpeed;
    }
    sounds([](auto& bank) { bank.bloodBottleSound(false); });
    showIf(movingBloodParticles, false);
    bloodfillingImg->fill = 1;
    movingSyrenge->picture = syrengeWithoutBlood;
    co_await seconds(0.5f);
    ToolLayer->playReverse();
    co_await seconds(0.5f);
    medicineBag->show();
    co_await seconds(0.5f);
    showIf(hint, false);
    showIf(nextHint);
    co_await seconds(0.3f);
    canMove = true;
    toolRaycast = moveableGO->get<Image>(); // the full bottle is taken by what is seen of it
    toolRaycast->takesHits = true;
}

Routine bloodBottleTool::bottleMoveToBag(Ref<Object> bag) {
    co_await seconds(0.1f);
    object.move({28, 340}).in(0.5f).ease(Ease::Linear);
    object.grow(1).in(0.5f).ease(Ease::Linear);
    co_await seconds(0.6f);
    object.moveY(-6).in(0.3f).ease(Ease::Linear);
    sounds([](auto& bank) { bank.PlayTestTubeinBag(); });
    co_await seconds(1);
    bag->moveX(-850).in(0.3f).ease(Ease::Linear);
    // The wrist scene has no belt to loosen, so the syringe is released directly; elsewhere the
    // belt comes first and releases the syringe itself.
    if (wristGamePlay) {
        syrengeTool_->syrengeMoveOutBool = true;
        showIf(syrengeMoveOuthint);
    } else {
        showIf(beltMoveBackHint);
        beltFixTool_->beltMoveBackEnable();
    }
}

// ---- Injection

void InjectionToolScript::pickedUp() { showIf(toolUseFirst ? hint : hint3, false); }

void InjectionToolScript::backInTray() { // once filled, it keeps the look of the full one
    if (toolUseFirst) lookAtRest(true);
    showIf(toolUseFirst ? hint : hint3);
}

void InjectionToolScript::touched(Collider& other) {
    // toolUseFirst parts the two trips: while it is true only the vial's tray counts, and after
    // the filling only the arm does.
    if (toolUseFirst && reaches(other, "MedicineTray")) {
        sounds([](auto& bank) { bank.PlayNeedleOnMedicen(); });
        arrive(other);
        object.moveTo(*stationaryParent);
        object.toBack();
        start<&InjectionToolScript::ontoVial>();
    } else if (!toolUseFirst && reaches(other, "InjectionColl")) {
        arrive(other);
        showHintOf(injectionColl->object, true);
        vibrate(50);
        patientFeels(Patient::Pain, 2.5f);
        start<&InjectionToolScript::intoArm>();
    }
}

Routine InjectionToolScript::ontoVial() {
    object.move({-200, 262}).in(0.5f);
    object.turn(180).in(0.5f);
    co_await seconds(0.5f);
    object.move({-200, 254}).in(0.5f);
    co_await seconds(0.5f);
    injectionHandleBool = fillMedicineBool = true;
    showIf(hint2);
}

void InjectionToolScript::step(float way) {
    sounds([](auto& bank) { bank.injectionBottleSound(); });
    movePlunger(way);
    // The vibration grows with the plunger's distance from zero: a position of -30 after the move
    // and a way of -2 give 32.
    int strength = int(std::lround(std::abs(injectionHandle->position.y + way)));
    vibrate(strength);
    log("---------- : " + std::to_string(strength));
}

void InjectionToolScript::fillingDrag() {
    if (!injectionHandleBool) return;
    // A reference, so the tests after step() see the moved plunger. Both times the finger drags
    // upwards: filling lowers the value to -58, the injection raises it to 63. At the limit the
    // outer test fails, so the closing routine starts once.
    float& plunger = injectionHandle->position.y;
    bool upwards = pointer().position.y > lastTouchPosition.y;
    if (upwards && fillMedicineBool && plunger > -58) {
        step(-SpeedOfWork);
        if (plunger <= -58) {
            focusLight([](auto& light) { light.BringIN_focus(); });
            start<&InjectionToolScript::fillingEnd>();
        }
    } else if (upwards && insertBool && plunger < 63) {
        step(SpeedOfWork);
        if (plunger >= 63) start<&InjectionToolScript::injectionEnd>();
    }
    lastTouchPosition = pointer().position;
}

Routine InjectionToolScript::fillingEnd() {
    showIf(hint2, false);
    // Both flags fall before the first wait, so further dragging does not move the plunger while
    // the syringe turns away.
    injectionHandleBool = fillMedicineBool = false;
    object.toFront();
    co_await seconds(0.5f);
    object.turn(-15).in(1);
    toolUseFirst = false;
    co_await comeBack();
}

Routine InjectionToolScript::comeBack() {
    co_await seconds(0.3f);
    if (toolFinishBool) lookAtRest(true);
    flyHome();
    // An emptied syringe stays home. A filled one goes on from here and is made ready to be picked
    // up for the arm.
    if (toolFinishBool) co_return;
    log("finish bool");
    toolRaycast = moveableGO->get<Image>(); // its tray look is hidden while it is full
    toolRaycast->takesHits = true;
    showIf(hint3);
    canMove = true;
    injectionColl->enable();
    showHintOf(injectionColl->object, true);
}

Routine InjectionToolScript::intoArm() {
    object.move({51, 11}).in(0.5f);
    object.turn(25).in(0.5f);
    showIf(hint3, false);
    co_await seconds(0.5f);
    // Made transparent before it is shown, or the red point would flash up in full before its slow
    // fade in.
    injectionRedPoint->get<Image>().opacity = 0;
    injectionRedPoint->show();
    injectionRedPoint->fade(1).in(3);
    showIf(hint4);
    injectionHandleBool = insertBool = true;
}

Routine InjectionToolScript::injectionEnd() {
    insertBool = injectionHandleBool = false;
    showIf(hint4, false);
    // Must be set before comeBack() runs, which would otherwise make the syringe ready for the arm
    // once more.
    toolFinishBool = true;
    showIf(particles);
    object.toFront();
    co_await seconds(0.5f);
    object.turn(-15).in(1);
    co_await comeBack();
    co_await seconds(0.5f);
    showIf(nextToolHint);
    tell(nextTool, &Wakeable::canMoveEnable);
}

// ---- Plaster

void SaniplastTool::touched(Collider& other) {
    if (!reaches(other, "InjectionRedPoint")) return;
    sounds([](auto& bank) { bank.checkTemperatureSound(); });
    arrive(other);
    object.position = other.object.position + Vec2{7, -10};
    // Swells to 1.2 and then, in ToolDone, shrinks to 0.8, as if pressed on; the 0.1 seconds of
    // waiting there match this move.
    object.grow(1.2f).in(0.1f).ease(Ease::Linear).realTime();
    start<&SaniplastTool::ToolDone>();
}

Routine SaniplastTool::ToolDone() {
    co_await seconds(0.1f);
    object.grow(0.8f).in(0.2f).ease(Ease::Linear).realTime();
    co_await seconds(0.3f);
    sounds([](auto& bank) { bank.DoneEffectSound(); });
    showIf(finishParticles);
    patientFeels(Patient::Happy, 5);
    // Leaves time for the particles and the happy face; the change of scene comes about 2.4
    // seconds after the routine began.
    co_await seconds(2);
    focusLight([](auto& light) { light.BringOut_focus(); });
    switchNextScene_->switchtoFinalScene();
}
} // namespace Injection_Module
