/*
 * Builds what surrounds a treatment and steers it from the patient's card to the result.
 * addScreens creates the parts and stores them in the UIController_Hyper, whose other methods rely
 * on them. At the end Leader::LevelCompleted has the after picture taken and calls levelComplete a
 * little later; once the result popup is switched on, its ResultPanel calls
 * UIController_Hyper::LevelCompleted, which pays and starts the counting of coins. The static
 * fromnotification_ outlives the scene and decides both what is treated and where the player goes
 * next.
 */
#include "screens.h"
#include "ads/ads-wrapper.h"
#include "engine/screen.h"
#include "kit/kit.h"
#include "kit/likeness.h"
#include "kit/patient.h"
#include "kit/popups.h"
#include "kit/sounds.h"
#include "shell/level-end.h"

namespace HyperFootCare {

// A special customer and levels up to 7 get a foot, and level 8 gets the hand. From 9 on chance
// decides: the upper bound of randomInt is left out, so it draws 0 or 1, and 1 means the hand.
bool GameManager_BodyParts::choosesHand() {
    int CurrentLevel = store().getInt(CurrentLevelIndex_Hyper);
    if (fromnotification_ || CurrentLevel <= footLevels_) return false;
    return CurrentLevel <= handLevels_ || randomInt(0, 2) == 1;
}

void UIController_Hyper::report(const std::string& moment) {
    reportLevel("LevelProgression_Foot", moment, levelSinceStart);
}

void UIController_Hyper::showBanner() {
    the<AdsWrapper>()->HideAllBanner();
    the<AdsWrapper>()->ShowBanner(BannerSize::Standard, BannerPosition::Top);
}

// ---- Before and during the treatment

void UIController_Hyper::showCard() {
    fakeFoot->show(), patientDetailsPanel->show();
    inGameUIPanel->hide(), pauseButton->hide();
}

void UIController_Hyper::closeCard() {
    fakeFoot->hide(), patientDetailsPanel->hide();
    inGameUIPanel->show(), pauseButton->show();
}

// The level needs at least one step, as the last line reaches for the first slot.
// UpdateProgressBar counts on the slots made here.
void UIController_Hyper::InitializeProgressBar(const Level_Hyper& level) {
    // The row is centred on -40 and gets narrower when it is long. Four steps keep the gap of 92
    // and start at -178; ten get a gap of 47, start at -251.5 and are drawn at about half size.
    float gap = std::min(92.0f, 470.0f / float(level.gameplays.size())), x = -40 - gap * float(level.gameplays.size() - 1) / 2;
    for (auto name : level.gameplays) {
        Object& place = inGameUIPanel->child("Step" + std::to_string(progressBarImages.size() + 1)).at(x, 575).scaled(gap / 92);
        Object& slot = place.image("Slot", "hyper_foot_care/tools/slot").scaled(0.7f);
        Object& tool = slot.image("Tool", tools[size_t(name)].progressBarImage).turned(-25);
        Vec2 size = tool.get<Image>().size;
        // The longer side becomes 70, whatever the picture's shape: 140 by 35 is scaled by 0.5 to
        // 70 by 17.5.
        tool.scaled(70 / std::max(size.x, size.y));
        Object& tick = slot.image("Tick", "kit/tick").at(26, -26).scaled(0.5f).hidden();
        progressBarImages.push_back({slot, tick});
        x += gap;
    }
    progressBarImages[0].slot->grow(1).after(2.3f).in(0.4f).ease(Ease::OutBack);
}

// Here done is the index of the finished step, from 0. Its slot shrinks back to the resting size
// of 0.7 while the next one grows; after the last step there is no next slot to touch.
void UIController_Hyper::UpdateProgressBar(size_t done) {
    progressBarImages[done].slot->grow(0.7f).in(0.4f).ease(Ease::OutBack);
    progressBarImages[done].tickImage->show();
    if (done + 1 < progressBarImages.size()) progressBarImages[done + 1].slot->grow(1).after(0.2f).in(0.4f).ease(Ease::OutBack);
}

void Leader::LevelCompleted() {
    UIController_Hyper::report("Completed");
    // The picture is taken after tm, 0.3 seconds unless changed, and so before the result is
    // called for at 1.5 seconds.
    the<ShareScreenShot>()->TakeScreenShot(false);
    later<&Leader::showResult>(1.5f);
}
void Leader::showResult() { levelComplete(); }

// ---- The result

void UIController_Hyper::LevelCompleted() {
    report("Completed");
    inGameUIPanel->hide(), pauseButton->hide();
    panel->grow(1).in(0.35f).ease(Ease::OutBack);
    playSound("good-job");
    // This is the total to count up to; count brings the shown number there.
    coins = payAward();
    start<&UIController_Hyper::count>();
    later<&UIController_Hyper::ShowAdWhenCompleted>(0.7f);
}

Routine UIController_Hyper::count() {
    // Both numbers are members, so the count goes on from where it stood: if the award made it 50
    // and payDouble returns 100, it runs from 50 to 100. As coins is read anew at each step, a
    // target raised meanwhile is followed, too.
    while (currentcoins < coins) {
        coinText_->words = std::to_string(++currentcoins);
        co_await seconds(0.002f);
    }
}

void UIController_Hyper::ShowRewardVedio() { the<AdsWrapper>()->ShowRewardedAd(calling<&UIController_Hyper::Reward>(*this)); }

void UIController_Hyper::Reward() {
    // The button goes away before the pay, so that one result is doubled once.
    rewardButton->hide();
    // The returned value replaces the target and isn't added to it, so it has to be the new total.
    coins = payDouble();
    start<&UIController_Hyper::count>();
}

void UIController_Hyper::ShowAdWhenCompleted() { the<AdsWrapper>()->ShowInterstitial(AdPlacement::OnSuccess); }

void UIController_Hyper::AdsCalling() {
    if (levelSinceStart % 2 == 0) the<AdsWrapper>()->ShowInterstitial(AdPlacement::LoadingScene2);
}

// ---- The pictures

void ShareScreenShot::keep(bool before) {
    // The frame's inner picture is scaled down to hold a copy of the limb, so limb has to be set
    // before the delay of TakeScreenShot is over.
    Object& picture = (before ? ssImage_Before : ssImage_After)->child("Picture").scaled(0.3f);
    copyPictures(*limb, picture);
}
void ShareScreenShot::showResult() { levelComplete(); }

// The whole result, with both pictures.
Routine ShareScreenShot::Share_screen_shot() {
    std::error_code fault;
    std::filesystem::path filePath = std::filesystem::temp_directory_path(fault) / "shared img.png";
    // Without a temporary folder nothing is saved: fault is checked first, and the message then
    // says so.
    bool saved = !fault && saveShot(filePath);
    log(filePath.string());
    Message message{.name = "Shared", .title = saved ? "Your picture" : "It can't be saved", .words = saved ? filePath.string() : ""};
    co_await tell(std::move(message));
}

// ---- The ways on

void UIController_Hyper::LoadNextLevel() {
    if (leaving()) return;
    report("Next");
    // The flag is read for the choice of scene and cleared only afterwards; the other way round, a
    // special customer would lead on to the next treatment instead of the mode selection.
    leaveFor(GameManager_BodyParts::fromnotification_ ? "ModeSelection" : "Gameplay_Hyper");
    GameManager_BodyParts::fromnotification_ = false;
}

// Leaves fromnotification_ as it is, so a special customer is still one after the restart.
void UIController_Hyper::RestartLeve() { leaveFor("Gameplay_Hyper"); }

void UIController_Hyper::goHome(const std::string& moment) {
    // Once a scene change is under way, another press neither reports nor clears anything.
    if (leaving()) return;
    report(moment);
    GameManager_BodyParts::fromnotification_ = false;
    the<AdsWrapper>()->HideAllBanner();
    leaveFor("ModeSelection");
}

// ---- Placing them

static const std::map<std::string, std::vector<const char*>> patientNamesList{
    {"boy", {"Leo", "Tom", "Max"}},     {"girl", {"Mia", "Zoe", "Ada"}},      {"man", {"Mr Brown", "Mr Moss", "Mr Hill"}},
    {"teen", {"Ben", "Sam", "Nick"}},   {"woman", {"Ms Fox", "Ms Bell", "Ms Reed"}},
    {"lady", {"Ms Lane", "Ms Rose", "Ms Wood"}}, {"grandpa", {"Grandpa Joe", "Grandpa Jim", "Grandpa Al"}},
};

void PatientDetails_Hyper::firstFrame() {
    // This is the member, which hides the table of the same name above; addCard fills it with the
    // names for the patient who is here. It must not be empty.
    patientName->words = patientNamesList[size_t(randomInt(0, int(patientNamesList.size())))];
    patientId->words = "No. " + std::to_string(randomInt(20, 100));
    roomNumber->words = "Room " + std::to_string(randomInt(1, 51));
}

static void addCard(Scene& scene, UIController_Hyper& ui) {
    Object& card = scene.child("PatientCard").hidden();
    // It covers the canvas with 2 units to spare on each side and catches presses meant for what
    // lies behind the card.
    card.child("Dark").plain({0, 0, 0, 0.35f}, {canvasWidth + 4, canvasHeight + 4}).get<Image>().stopsPresses = true;
    Object& paper = card.image("Paper", "hyper_foot_care/tools/card").at(0, 60);
    addText(paper, "Title", "Patient", 54, {500, 80}, white).at(0, 214);
    paper.image("Portrait", "patients/" + patientHere() + "/portrait").at(-165, -38).scaled(1.25f);
    paper.add<PatientDetails_Hyper>([&](PatientDetails_Hyper& details) {
        auto line = [&](const char* name, float y, float letters) {
            return Ref(addText(paper, name, "", letters, {320, 80}).at(125, y).get<Text>());
        };
        details.patientName = line("PatientName", 65, 52), details.patientId = line("PatientId", -25, 42);
        details.roomNumber = line("RoomNumber", -115, 42);
        // The patient has to be a key of the table, as at throws for an unknown one.
        details.patientNamesList = patientNamesList.at(patientHere());
    });
    // The leader is looked up at the press, so it may be added after the card. It has to be a
    // GameManager_Hyper, or the cast throws.
    addButton(paper, "Start", "kit/button-green", "Start", [] { dynamic_cast<GameManager_Hyper&>(leader()).StartLevel(); }).at(0, -330);
    addRoundButton(card, "MainMenu", "blue", "home", calling<&UIController_Hyper::MainMenu>(ui)).at(-335, 645).scaled(0.8f);
    ui.patientDetailsPanel = card;
}

static void addResult(UIController_Hyper& ui) {
    Popup result = addPopup(game().overlay(Layer::LevelComplete), "Complete", "kit/panel", "Well done!");
    ui.completePanel = result.parent, ui.panel = result.panel;
    result.panel["Title"].at(0, 305);
    auto frame = [&](const char* name, const char* words, float x) {
        Object& made = result.panel.child(name).at(x, 42).plain(rgb(0xcdeefa), {252, 320});
        made.add<Frame>().size = {252, 320};
        addText(result.panel, name + std::string("Words"), words, 38, {250, 50}).at(x, 226);
        return Ref<Object>(made);
    };
    // Only the two frames are set here; limb is still empty and has to be given before a picture
    // is taken.
    auto& shares = ui.object.add<ShareScreenShot>();
    shares.ssImage_Before = frame("Before", "Before", -140), shares.ssImage_After = frame("After", "After", 140);

    Object& purse = result.panel.image("Purse", "kit/coin-bar").at(-130, -165);
    purse.image("Coin", "kit/coin").at(-85, 0);
    ui.coinText_ = addText(purse, "CoinCount", "0", 42, {130, 60}, white).at(20, 0).get<Text>();
    Object& video = addButton(result.panel, "DoubleCoins", "kit/button-blue", "x 2", calling<&UIController_Hyper::ShowRewardVedio>(ui));
    video.at(135, -165).scaled(0.8f).image("Video", "kit/video").at(-95, 4);
    ui.rewardButton = video;

    addRoundButton(result.panel, "LevelHome", "blue", "home", calling<&UIController_Hyper::HomeButton>(ui)).at(-225, -285).scaled(0.85f);
    addRoundButton(result.panel, "Share", "blue", "more", calling<&ShareScreenShot::Share_screen_shot>(shares))
        .at(-105, -285).scaled(0.85f)["Icon"].get<Image>().show("hyper_foot_care/tools/share");
    addButton(result.panel, "LevelNext", "kit/button-green", "Next", calling<&UIController_Hyper::LoadNextLevel>(ui)).at(120, -285);
    takeBackKey(result.parent, calling<&UIController_Hyper::HomeButton>(ui));
    // Ties the popup to the controller: switching it on is what starts the payment and the
    // counting.
    result.parent.add<ResultPanel>();
}

UIController_Hyper& addScreens(Scene& scene) {
    auto& ui = scene.child("Screens").add<UIController_Hyper>();
    ui.inGameUIPanel = scene.child("Steps");
    Pause& pause = addPause(scene, {-335, 645}, {{"Restart", "replay", calling<&UIController_Hyper::RestartLeve>(ui)},
                                                 {"PauseHome", "home", calling<&UIController_Hyper::HomeButton>(ui)}});
    (*pause.panel)["Resume"].get<Button>().clicked += calling<&UIController_Hyper::showBanner>(ui);
    // Can be found only after addPause has made it.
    ui.pauseButton = scene["Pause"];
    ui.fakeFoot = scene.image("FakeFoot", "hyper_foot_care/foot/" + patientHere() + "/front").hidden();
    // Touches pass through the picture to what lies under it.
    ui.fakeFoot->get<Image>().takesHits = false;
    addCard(scene, ui);
    // A curtain starts at scale 0, so it covers nothing until it is grown; from then on it also
    // holds back presses.
    auto curtain = [&](const char* name) {
        Object& made = scene.child(name).plain(rgb(0xbfe8fb), {canvasWidth + 4, canvasHeight + 4}).scaled(0);
        made.get<Image>().stopsPresses = true;
        made.image("Picture", "hyper_foot_care/tools/footprints").get<Image>().takesHits = false;
        return Ref<Object>(made);
    };
    ui.fadePanel = curtain("Curtain"), ui.fadePanel_GamePlay = curtain("TurningCurtain");
    addResult(ui);
    addExitPopup(scene);
    return ui;
}

} // namespace HyperFootCare
