#include "selection.h"
#include "ads/ads-wrapper.h"
#include "engine/device.h"
#include "kit/kit.h"
#include "shell/level-routing.h"
#include "sound-bank.h"

namespace Injection_Module {
static void tap() {
    sounds([](auto& bank) { bank.PlayButtonTapSound(); });
}

static void showPatient(int patient) {
    StaticVariables::CharacterSelect = patient;
    StaticVariables::CharacterSelectAsli = patient;
}

const LeftByNext listener(ConstantsForMode::InjectionMode,
                          [](bool next, bool) { SelectionScene::FromNextButton = next; });

int treatedPatient() {
    int last = SelectionScene::Chr_sel_Start_End_Report_;
    return last < 6 ? int(StaticVariables::CharacterSelect) : last;
}

void SelectionScene::firstFrame() {
    sounds([](auto& bank) {
        if (!bank.bgMusic_().playing()) bank.PlayBgMusic();
    });
    showPatient(1);
    AdsWrapper::Instance().HideAllBanner();

    size_t newest = size_t(MyUtils::GetInt(MyConstants::Injectionlevel));
    for (size_t i = newest + 1; i < levels.size(); i++) {
        levels[i]->childAt(1).show();
        levels[i]->get<Button>().interactable = false;
        checkUps[i]->hide();
        cutomer[i]->look<Image>()->colour = rgb(0xa8a8b0);
        (*cutomer[i])["Lock"].show();
    }
    if (newest < levels.size()) addPulse(*levels[newest], 0.9f);
    CheckForHyperInjectionLock();
    if (FromNextButton) continueAfterNext();
    else MyUtils::SetInt(MyConstants::Current_Inj_Level, 0);
}

// Presses the newest open patient's button, or that of the process level that follows the one just played.
// After the last of either the player chooses.
void SelectionScene::continueAfterNext() {
    int played = MyUtils::GetInt(MyConstants::Current_Inj_Level) - Injection::LevelChoice::firstLevel;
    Button* next = nullptr;
    if (played < 0) {
        size_t newest = size_t(MyUtils::GetInt(MyConstants::Injectionlevel));
        if (newest < levels.size()) next = &levels[newest]->get<Button>();
    } else if (size_t(played) + 1 < InjectionHyperlevels.size()) {
        next = InjectionHyperlevels[size_t(played) + 1]->levelButton_.get();
    }
    if (next && next->interactable) next->click();
    else FromNextButton = false;
}

void SelectionScene::choose(int patient, bool checkUp) {
    exit->StopIEnum();
    tap();
    showPatient(patient);
    MyUtils::SetInt(MyConstants::Current_Inj_Level, patient);
    start<&SelectionScene::startPatient>(checkUp);
}

void SelectionScene::SetMyUnlockLevel(int index) {
    std::string number = std::to_string(index + 1);
    analytics("LevelProgression_Injection", "Started", number);
    log("LevelProgression_InjectionStarted" + number);
    FromNextButton = false;
    MyUtils::SetInt(MyConstants::Current_Inj_Level, index);
    Injection::LevelChoice::LevelForFile = index % Injection::LevelChoice::firstLevel;
}

Routine SelectionScene::startPatient(bool checkUp) {
    bool waits = !FromNextButton; // after Next the game goes on without an advertisement
    loading->show();
    co_await seconds(0.5f);
    if (waits) co_await adBreak(AdPlacement::SelectionScene);
    FromNextButton = false;
    StaticVariables::sceneTypeBool = !StaticVariables::sceneTypeBool;
    Chr_sel_Start_End_Report_ = int(StaticVariables::CharacterSelect);
    if (StaticVariables::CharacterSelect > 5) {
        StaticVariables::CharacterSelect = StaticVariables::CharacterSelect - 5;
        checkUp ? switchNextScene_->switchtoCheckUp_BloodDraw()
                : switchNextScene_->switchtoGP1Scene_BloodDraw();
    } else {
        checkUp ? switchNextScene_->switchtoDetailScene() : switchNextScene_->switchtoGP2Scene();
    }
}

void SelectionScene::LoadScene() {
    auto& door = levels[size_t(StaticVariables::CharacterSelect - 1)]->get<Button>();
    if (isClick && door.interactable) door.click();
}

void SelectionScene::slide(const Ref<Object>& arrow, int step) {
    int next = StaticVariables::CharacterSelect + step;
    if (!isClick || next < 1 || next > int(cutomer.size())) return;
    tap();
    arrow->grow(1.2f).in(0.1f).ease(Ease::Linear).loop(Loop::PingPong);
    isClick = false;
    arrow->get<Button>().interactable = false;
    auto move = [&](float x, float delay) {
        return cutomer[size_t(StaticVariables::CharacterSelect - 1)]->moveX(x).after(delay).in(0.3f).ease(
            Ease::Linear);
    };
    move(-900.0f * float(step), 0.3f);
    showPatient(next);
    move(0, 0.7f).then([this, arrow] {
        arrow->stopTweens();
        arrow->scale = {1, 1};
        arrow->get<Button>().interactable = true;
        isClick = true;
    });
}

void SelectionScene::backButton() {
    exit->StopIEnum();
    tap();
    game().load("ModeSelection");
}

Routine SelectionScene::openProcessLevel(int level) {
    FromNextButton = false;
    Injection::LevelChoice::HyperInjectionCurrentLevelNO = 1;
    exit->StopIEnum();
    loading->show();
    sounds([](auto& bank) { bank.StopBgMusic(); });
    co_await adBreak(AdPlacement::SelectionScene);
    game().load("Injection " + std::to_string(level));
}

void SelectionScene::CheckForHyperInjectionLock() {
    int open = MyUtils::GetInt(Injection::LevelChoice::HyperInjectionLevelNo);
    log("Hyper Unlocked : " + std::to_string(open));
    for (int i = 1; i < std::min(open, int(InjectionHyperlevels.size())); i++)
        InjectionHyperlevels[size_t(i)]->Unlock();
}

// Straight into a single treatment, for those who work on it.
void SelectionScene::LoadtheLevel(int number) {
    StaticVariables::CharacterSelect = 2;
    if (number == 1) switchNextScene_->switchtoGP2Scene();
    if (number == 2) switchNextScene_->switchtoGP3Scene();
    if (number == 3) switchNextScene_->switchtoGP4Scene();
    if (number == 4) game().load("GamePlay3_BD_Injection");
    if (number == 5) game().load("GamePlay4_BD_Injection");
}

void SelectionScene::everyFrame() {
    int number = 1;
    for (Key key : {Key::Q, Key::W, Key::E, Key::R, Key::T}) {
        if (pointer().developerKey(key)) LoadtheLevel(number);
        number++;
    }
}
} // namespace Injection_Module
