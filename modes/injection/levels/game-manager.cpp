/*
 * Takes a level from the first tap to its end. TapToStart leads through Start_ to the first
 * process, and each call of CallNextTool activates the next tool, moves on to the next process or,
 * after the last, starts LevelComplete_. CurrentGameState_ keeps the start from happening twice,
 * and leaving is shared by the way home and the way to the end screen, so that only one of them
 * changes the scene. The patient's reactions, his voice and his closed eyes, are played here too.
 */
#include "game-manager.h"
#include "ads/ads-wrapper.h"
#include "engine/device.h"
#include "modes/injection/process-levels.h"
#include "modes/injection/scene-switch.h"
#include "modes/injection/sound-bank.h"
#include "shell/level-complete.h"
#include "kit/patient.h"
#include "shell/scene-loader.h"
#include "kit/sound-controller.h"
#include "tool.h"

namespace Injection {
using Injection_Module::sounds;
using Injection_Module::MyConstants::Current_Inj_Level;

static void countPlays() { MyUtils::SetInt("Level_InjHyper", MyUtils::GetInt("Level_InjHyper") + 1); }

void GameManager::created() {
    Instance = Ref(this);
    // Files count from 0 and levels from 1, so level 5 is stored as 4. The saved number is shifted
    // by firstLevel as well.
    LevelChoice::HyperInjectionCurrentLevelNO = LevelChoice::LevelForFile = level.number - 1;
    MyUtils::SetInt(Current_Inj_Level, LevelChoice::firstLevel + level.number - 1);
}

void GameManager::firstFrame() {
    countPlays();
    AdsWrapper::Instance().HideAllBanner();
    later<&GameManager::addcallShowBanner>(2);
}

void GameManager::addcallShowBanner() {
    AdsWrapper::Instance().ShowBanner(BannerSize::Smart, BannerPosition::Top);
}

void GameManager::TapToStart() {
    // Further taps while the start screen slides away change nothing.
    if (CurrentGameState_ != GameState::Started) return;
    CurrentGameState_ = GameState::InGame;
    start<&GameManager::Start_>();
}

Routine GameManager::Start_() {
    LevelStart_->moveY(canvasHeight).in(0.8f).ease(Ease::InQuad);
    co_await seconds(0.3f);
    sounds([](auto& bank) { bank.PlayBgMusic(); });
    co_await seconds(0.7f);
    LevelStart_->hide();
    startProcess();
    // Set last, so tools cannot be moved before the first one has been activated.
    ToolCanMove = true;
}

void GameManager::CallNextTool() {
    auto& tools = Processes_[currentProcessIndex_];
    log(std::to_string(CurrenttoolNumber_) + "----" + std::to_string(tools.size() - 1));
    // Adds one rather than subtracting from the size. With three tools, indexes 0 and 1 lead to
    // the next tool, and 2 ends the process.
    if (CurrenttoolNumber_ + 1 < tools.size()) {
        tools[++CurrenttoolNumber_]->ActivateTool();
    } else {
        tools.back()->sparkle();
        currentProcessIndex_++;
        if (currentProcessIndex_ < Processes_.size()) startProcess();
        else start<&GameManager::LevelComplete_>();
    }
}

// Needs a valid process index and at least one tool in the process, as it takes the front one
// without a check.
void GameManager::startProcess() {
    log("Process : " + level.ProcessSequence_[currentProcessIndex_].Name);
    CurrenttoolNumber_ = 0;
    Processes_[currentProcessIndex_].front()->ActivateTool();
}

Routine GameManager::LevelComplete_() {
    log("Level Complete");
    CurrentGameState_ = GameState::Finished;
    sounds([](auto& bank) { bank.congratulationSound(); });
    LevelCompletePartical_->show();
    countPlays();
    auto& open = LevelChoice::HyperInjectionLevelNo;
    // Opens the following level but never lowers the number: finishing level 2 when 5 is open
    // leaves 5. It is saved before the check of leaving, so going home at this moment loses no
    // progress.
    MyUtils::SetInt(open, std::max(MyUtils::GetInt(open), level.number + 1));
    if (std::exchange(leaving, true)) co_return; // he is on his way home
    voice(true);
    co_await seconds(1);
    findFirst<Injection_Module::Fade>()->FadeIn();
    co_await seconds(1);
    levelComplete();
}

void GameManager::fade(const std::vector<std::string>& names, float opacity) {
    for (auto& name : names) {
        Object* part = body->find(name);
        // A name that is no part of the body is looked up among the marks, so "Belt" becomes
        // "BeltMark". Only objects with an image below it are faded.
        for (Behaviour* one : behavioursBelow(part ? *part : (*marks)[name + "Mark"]))
            if (dynamic_cast<Image*>(one)) one->object.fade(opacity).in(1);
    }
}

// Shows in the window or, if his face is what is treated, there.
void GameManager::hurt(float seconds) {
    voice(false);
    patientFeels(Patient::Pain, seconds);
    if (!body->find("EyesClosed")) return;
    // Drops an opening still due from an earlier pain. If he is hurt for 2 s and again after 1 s,
    // his eyes open at 3 s, not at 2.
    cancel<&GameManager::closeEyes>();
    closeEyes(true);
    later<&GameManager::closeEyes>(seconds, false);
}

void GameManager::voice(bool happy) {
    const std::string& who = level.patient;
    int kind = who == "man" || who == "grandpa" ? 1 : who == "woman" || who == "lady" ? 2 : 0;
    if (auto voices = *EmotionSoundController::Instance) voices->PlayEmotios(kind, happy);
}

void GameManager::closeEyes(bool on) {
    (*body)["Eyes"].show(!on);
    (*body)["EyesClosed"].get<Image>().opacity = on;
}

void GameManager::Home() {
    // Also refuses once the end of the level has begun to leave.
    if (std::exchange(leaving, true)) return;
    start<&GameManager::home_>();
}

Routine GameManager::home_() {
    co_await seconds(1);
    std::string number = std::to_string(MyUtils::GetInt(Current_Inj_Level));
    analytics("LevelProgression_Injection", "BackToMenu", number);
    log("LevelProgression_InjectionBackToMenu" + number);
    changeScene("SelectionScene_Injection", false);
}
} // namespace Injection
