/*
 * Runs the check-up as a chain of routines, one instrument after another. placed() starts a tool's
 * sounds and displays, a routine waits until they are done, and MoveBack() returns the tool to the
 * tray. The stethoscope ends the first tray by opening the popup, and closing that brings in the
 * second tray with the oxygen mask. The tablet hands over to the ball game and, when that reports
 * back, leaves for the next scene.
 */
#include "check-up.h"
#include "report-card.h"
#include "kit/popups.h"
#include "kit/sound-controller.h"

namespace Injection_Module {
// Without a report card in the scene this does nothing, and the check-up goes on.
static void openReport(const char* heading) {
    if (auto card = *ReportController::Instance) card->OpenClose(true, heading);
}

// ---- The manager

Routine GamePlay1Manager::hintEnable() {
    co_await seconds(1);
    if (bpTool_->toolRaycast->takesHits) bpTool_->hint->show(); // he may have taken it already
}

void GamePlay1Manager::PainAnim() {
    Character->feelFor(Patient::Pain, 1);
    // CharacterSelect counts from 1, so patient 4 takes entry 3, which is voice 1. It must lie
    // between 1 and 5; a sixth patient needs a sixth entry.
    constexpr int voices[] = {0, 0, 0, 1, 2}; // three children, a man and a woman
    if (auto emotions = *EmotionSoundController::Instance)
        emotions->PlayEmotios(voices[StaticVariables::CharacterSelect - 1], false);
}

void GamePlay1Manager::PopupPanelEnable() {
    sounds([](auto& bank) { bank.PlayPopUp(); });
    popupGP->show();
    popupPanel->grow(1).in(0.3f).ease(Ease::OutBack);
}

void GamePlay1Manager::PopupPanelClose() {
    sounds([](auto& bank) { bank.PlayButtonTapSound(); });
    popupGP->hide();
    ToolLayerMove();
}

void GamePlay1Manager::ToolLayerMove() {
    // The second tray is shown first and slides in 0.3 seconds after the first has begun to leave.
    toolLayer2->show();
    toolLayer1->moveX(-800).in(0.5f).ease(Ease::InBack);
    toolLayer2->moveX(0).in(0.5f).after(0.3f).ease(Ease::OutBack);
    start<&GamePlay1Manager::oxygemMaskHintEnable>();
}

Routine GamePlay1Manager::oxygemMaskHintEnable() {
    // The second tray needs 0.3 + 0.5 seconds to arrive. The hand's way is worked out from the
    // mask's slot, so the tray must have come to rest by then.
    co_await seconds(1.5f);
    OxygenTool_->canMoveEnable();
}

// ---- Blood pressure

void BPTool::firstFrame() {
    CheckUpTool::firstFrame();
    // The cuff aims its hand at the start; the mask gets its own through canMoveEnable() when its
    // tray has arrived.
    HintObjectPositionSet();
}

void BPTool::BPToolDone() {
    workDone();
    start<&BPTool::MoveBack>();
}

Routine BPTool::MoveBack() {
    openReport("Blood pressure");
    co_await seconds(0.3f);
    // The class name is needed: a plain MoveBack() would call this routine again.
    co_await Tool::MoveBack();
    co_await seconds(0.4f);
    gameMangaer1_->DisablePainAnim();
}

// ---- Temperature

void ThermometerTool::placed() {
    sounds([](auto& bank) { bank.checkTemperatureSound(), bank.PlayThermometerSlide(); });
    thermometerBack->moveX(285).in(0.5f).ease(Ease::OutBack);
    start<&ThermometerTool::scaleTemperatureBar>();
}

Routine ThermometerTool::scaleTemperatureBar() {
    // Lets the scale finish sliding in before it rises.
    co_await seconds(0.5f);
    sounds([](auto& bank) { bank.TemperatureIncrease(true); });
    // From an empty scale this takes 24 steps, about 1.2 seconds, and ends at 0.72, since the test
    // comes before the step.
    while (thermometerBar->fill < 0.7f) {
        co_await seconds(0.05f);
        thermometerBar->fill += 0.03f;
    }
    sounds([](auto& bank) { bank.TemperatureIncrease(false), bank.PlayTempAlert(); });
    co_await seconds(1.5f);
    sounds([](auto& bank) { bank.PlayThermometerSlide(); });
    thermometerBack->moveX(600).in(0.5f).ease(Ease::InBack);
    workDone();
    gameMangaer1_->smileAnim();
    // This starts the tool's own MoveBack(), which opens the report before the tool travels.
    start<&ThermometerTool::MoveBack>();
}

Routine ThermometerTool::MoveBack() {
    openReport("Tempurature");
    co_await seconds(0.3f);
    co_await Tool::MoveBack();
}

// ---- Heart

void SthethoTool::placed() {
    sounds([](auto& bank) { bank.PlayMaskAttached(), bank.heartBeatSound(true); });
    SthethoscopeMachine->moveX(-185).in(0.5f).ease(Ease::OutBack);
    start<&SthethoTool::sthethoToolCall>();
}

Routine SthethoTool::sthethoToolCall() {
    co_await seconds(0.22f);
    health1->moveX(150).in(2.2f).ease(Ease::InOutSine);
    health2->moveX(150).in(2.8f).ease(Ease::InOutSine);
    // Longer than the slower of the two traces, which takes 2.8 seconds, so both finish before the
    // screen leaves.
    co_await seconds(3.5f);
    sounds([](auto& bank) { bank.heartBeatSound(false); });
    SthethoscopeMachine->moveX(-700).in(0.5f).ease(Ease::InBack);
    object.grow(1).in(0.2f).ease(Ease::Linear).realTime();
    co_await seconds(0.3f);
    gameMangaer1_->smileAnim();
    workDone();
    start<&SthethoTool::MoveBack>();
}

Routine SthethoTool::MoveBack() {
    co_await Tool::MoveBack();
    // The popup waits until the stethoscope is back and a second has passed, as its closing sends
    // this tray away.
    co_await seconds(1);
    if (auto exit = *Exit_Vantor::exit) exit->StopIEnum();
    gameMangaer1_->PopupPanelEnable();
}

// ---- Oxygen

void OxygenTool::placed() {
    sounds([](auto& bank) { bank.oxygenSound(); });
    OxygenParticles->show();
    start<&OxygenTool::oxygenToolDone>();
}

Routine OxygenTool::oxygenToolDone() {
    // The particles stay for three seconds; the smile and the way back follow.
    co_await seconds(3);
    gameMangaer1_->smileAnim();
    OxygenParticles->hide();
    workDone();
    start<&OxygenTool::MoveBack>();
}

Routine OxygenTool::MoveBack() {
    co_await seconds(0.3f);
    co_await Tool::MoveBack();
}

// ---- Tablet

void TabletTool::placed() {
    sounds([](auto& bank) { bank.PlayTakingTablet(); });
    gameMangaer1_->smileAnim();
    start<&TabletTool::ToolDone>();
}

Routine TabletTool::ToolDone() {
    co_await seconds(0.1f);
    moveableGO->grow(0).in(0.3f).ease(Ease::Linear).realTime();
    // Matches the time the tablet takes to shrink, so the game opens once it is gone.
    co_await seconds(0.3f);
    // The tool passes its own object along; the game's end comes back through MinigameDone(),
    // which starts ToolWorkDone().
    if (auto controller = *MiniGameController::instance) controller->CallMiniGame(object);
}

Routine TabletTool::ToolWorkDone() {
    workDone();
    // The sick look is taken off before the smile, and 1.5 seconds remain to see it before the
    // scene changes.
    gameMangaer1_->Character->layer("sick", false);
    gameMangaer1_->smileAnim();
    co_await seconds(1.5f);
    switchNextScene_->switchtoGP2Scene();
}
} // namespace Injection_Module
