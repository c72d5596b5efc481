/*
 * Lets the player choose a department in the hub, pay for a closed one, and travel to its scene.
 * The first frame settles which departments are open and shows it on their images and locks. A
 * press animates its button, then enterAfter checks that the scene exists and nobody is leaving
 * yet, and LoadSceane goes there by way of the advertisements. Departments count from 0 in the
 * code, but from 1 in the stored keys.
 */
#include "mode-selection.h"
#include "engine/device.h"
#include "engine/particles.h"
#include "engine/widgets.h"
#include "scene-loader.h"

static std::string unlockKey(int department) { return "MODE_" + std::to_string(department + 1) + "_unlock"; }

void ModeSelection::firstFrame() {
    if (MyUtils::GetInt(MyConstants::MODE_2_UNLOCK) != 1) unlockAll();
    CheckLocked();

    // The hub has the injection department's music.
    if (auto* injection = departmentWith("SelectionScene_Injection")) Music::play(injection->music, wholeHouse);
}

Ref<Object> ModeSelection::marker(int department) const {
    const Ref<Object> markers[] = {miniFootHyper, Mini1, Mini2, Mini3};
    // Departments 3 to 6 have a lock of their own, the first being miniFootHyper. The others get
    // an empty Ref, so callers test it before use.
    return department >= 3 && department <= 6 ? markers[department - 3] : Ref<Object>();
}

void ModeSelection::unlockAll() {
    for (int i = 0; i < 9; i++) {
        if (MyUtils::GetInt(unlockKey(i)) == 1) continue;
        MyUtils::SetInt(unlockKey(i), 1);
        // Department 0 is left out here as in CheckLocked, which never disables its image.
        if (i > 0 && mode_[size_t(i)]) mode_[size_t(i)]->get<Image>().enable();
        if (auto lock = marker(i)) lock->hide();
    }
    if (donthaveCoins_) donthaveCoins_->hide();
}

void ModeSelection::CheckLocked() {
    for (int i = 1; i < 9; i++) {
        if (MyUtils::GetInt(unlockKey(i)) == 1) continue;
        if (mode_[size_t(i)]) mode_[size_t(i)]->get<Image>().disable();
        if (auto lock = marker(i)) lock->show();
    }
}

void ModeSelection::enter(int department, int price, const Action& then) {
    // The price is an index into coinRequired_, not an amount. With a cost of 500 and 320 coins,
    // the popup names the missing 180 and nothing is bought. An open department costs nothing more
    // and goes straight to then.
    int coins = MyUtils::GetAmount(MyConstants::TotalCoins), cost = coinRequired_[size_t(price)];
    if (MyUtils::GetInt(unlockKey(department)) != 1) {
        if (coins < cost) {
            coinrequiredText_->words = std::to_string(cost - coins);
            notEnoughCoinPopup_->show();
            return;
        }
        MyUtils::SetInt(unlockKey(department), 1);
        MyUtils::SetInt(MyConstants::TotalCoins, coins - cost);
        if (mode_[size_t(department)]) mode_[size_t(department)]->get<Image>().enable();
        if (auto lock = marker(department)) lock->hide();
        CheckLocked();
    }
    then();
}

void ModeSelection::animate(const Ref<Object>& button) {
    // Kept as a member because clickAnimation and enterAfter use it later. The scale is reset
    // below, so that a press during an earlier animation starts from full size.
    btnGO = button;
    if (!btnGO) return;
    btnGO->scale = {1, 1};
    start<&ModeSelection::clickAnimation>();
}

Routine ModeSelection::clickAnimation() {
    btnGO->grow(0.8f).in(0.15f);
    co_await seconds(0.14f);
    btnGO->grow(1).in(0.15f);
}

void ModeSelection::press(Ref<Object> button, float wait, std::string event, std::string scene) {
    // Must come first: enterAfter gives back the button that animate has remembered.
    animate(button);
    enterAfter(wait, "Quillix_ModeSelected_" + event, scene);
}

void ModeSelection::Mode1ButtonMethod() {
    if (auto* button = mode1Button ? mode1Button->look<Button>() : nullptr) button->interactable = false;
    press(mode1Button, 0.02f, "Heart", "GPSelectionScreen");
}

void ModeSelection::ModeGenralButtonMethod() {
    animate(modeGenralSurgeryButton);
    analytics("Quillix_ModeSelected_Genral");
    genralLevels();
}

void ModeSelection::Mode5ButtonMethod() {
    animate(mode5Button);
    start<&ModeSelection::openMiniGames>();
}

Routine ModeSelection::openMiniGames() {
    co_await seconds(0.005f);
    MiniGamesPanal->show();
}

void ModeSelection::enterAfter(float wait, const std::string& event, const std::string& scene) {
    if (!sceneExists(scene)) { // still being built
        if (notYetOpen) notYetOpen->show();
        // Mode1ButtonMethod has switched its button off before this. The player stays here, so it
        // must answer again.
        if (auto* button = btnGO ? btnGO->look<Button>() : nullptr) button->interactable = true;
        return;
    }
    // A second press on the way out would otherwise count its event once more.
    if (leaving()) return;
    if (!event.empty()) analytics(event);
    LoadSceane(scene, wait);
}

static Routine throughAdvertisements(float wait) {
    co_await seconds(wait);
    co_await bannerAndBreak(0, 1, AdPlacement::SelectionScene);
}

void ModeSelection::LoadSceane(const std::string& scene, float wait) {
    // Counted only if leaveFor accepts, so a refused departure does not use up the first-mode
    // event.
    if (leaveFor(scene, loadingPanel(), throughAdvertisements(wait))) countFirstMode(scene);
}

void countFirstMode(const std::string& scene) {
    // Nothing stored reads as Yes. The first scene entered stores No, and later ones are not
    // reported.
    if (store().getString("FirstTimeInGame", "Yes") != "Yes") return;
    analytics("GameDesigneFirstMode" + scene);
    store().set("FirstTimeInGame", "No");
}

void ModeSelection::openPage() {
    // Two pages make a leaf: pages 4 and 5 both give leaf 2. A leaf past the end of the list opens
    // nothing.
    size_t leaf = size_t(Book_->currentPage() / 2);
    if (leaf < FunctionNames_.size()) FunctionNames_[leaf]();
}

void ModeSelection::VipCostumer() {
    enterAfter(0.03f, "Quillix_ModeSelected_HyperFoot", "Gameplay_Hyper");
    if (*specialCustomer) (*specialCustomer)();
}

void ModeSelection::Give_VedioReward() {
    MyUtils::AddInt(MyConstants::TotalCoins, 100);
    if (RewardPartical) RewardPartical->play();
    if (donthaveCoins_) donthaveCoins_->hide();
}
