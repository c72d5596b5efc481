/*
 * Builds the panel that closes a visit, pays for the visit and leads on to the next scene.
 * addResult lays everything out and gives the limb to the Result, whose activated runs when the
 * popup is switched on: it reports, copies the limb into the right frame, pays, and asks for an
 * advertisement 0.7 seconds later. The left frame stays empty until somebody calls showIn for it.
 * Both ways out pass through leave, which reports before the scene changes.
 */
#include "result.h"
#include "ads/ads-wrapper.h"
#include "engine/device.h"
#include "engine/screen.h"
#include "kit/kit.h"
#include "kit/likeness.h"
#include "kit/popups.h"
#include "kit/sounds.h"
#include "shell/level-end.h"

namespace HyperFootCare {

// ---- The ways on

void report(const std::string& moment) { reportLevel("LevelProgression_Foot", moment, visits); }

// A second press while the scene is already changing ends here, so a visit reports its way out
// once.
static void leave(const std::string& moment, const std::string& scene) {
    if (leaving()) return;
    report(moment);
    specialCustomer = false;
    leaveFor(scene);
}

// The scene is chosen before leave clears specialCustomer; after a special customer it is the mode
// selection.
void nextVisit() { leave("Next", specialCustomer ? "ModeSelection" : "Gameplay_Hyper"); }

void goHome(std::string moment) {
    the<AdsWrapper>()->HideAllBanner();
    leave(moment, "ModeSelection");
}

// ---- The panel

void showIn(Object& frame, const Object& limb) { copyPictures(limb, frame.child("Picture").scaled(0.3f)); }

void Result::activated() {
    report("Completed");
    showIn(*after, *limb);
    panel->grow(1).in(0.35f).ease(Ease::OutBack);
    playSound("good-job");
    coins->countOnTo(payAward());
    later<&Result::takeBreak>(0.7f);
}

void Result::takeBreak() { the<AdsWrapper>()->ShowInterstitial(AdPlacement::OnSuccess); }

void Result::askForDouble() { the<AdsWrapper>()->ShowRewardedAd(calling<&Result::payTwice>(*this)); }

void Result::payTwice() {
    // Hidden first, so that the double pay can't be asked for again from this panel.
    video->hide();
    coins->countOnTo(payDouble());
}

Routine Result::share() {
    std::filesystem::path file = playersFolder("XDG_CACHE_HOME", ".cache") / "shared img.png";
    std::error_code fault;
    // With fault given, these two calls don't throw; after a failure saveShot is still tried, and
    // its answer picks the words.
    std::filesystem::create_directories(file.parent_path(), fault);
    std::filesystem::remove(file, fault); // it may be anything
    log(file.string());
    return tell({.name = "Shared", .words = saveShot(file) ? "Your picture is saved!" : "It can't be saved."});
}

Result& addResult(Object& limb) {
    auto [popup, panel] = addPopup(game().overlay(Layer::LevelComplete), "Complete", "kit/panel", "Well done!");
    Result& result = popup.add<Result>();
    result.limb = limb, result.panel = panel;
    panel["Title"].at(0, 305);
    // A frame 320 high around 42 ends at 202, and its words, 50 high around 226, stand just above
    // it.
    auto frame = [&panel](const std::string& words, float x) {
        Object& made = panel.child(words).at(x, 42).plain(rgb(0xcdeefa), {252, 320});
        made.add<Frame>().size = {252, 320};
        addText(panel, "Words", words, 38, {250, 50}).at(x, 226);
        return Ref(made);
    };
    result.before = frame("Before", -140), result.after = frame("After", 140);

    result.coins = addPurse(panel).at(-130, -165)["Coins"].add<Counter>();
    Object& video = addButton(panel, "DoubleCoins", "kit/button-pale", "x 2", calling<&Result::askForDouble>(result));
    video.at(135, -165).scaled(0.8f).image("Video", "kit/video").at(-75, 4).get<Image>().colour = rgb(0x6a45b8);
    video["Label"].get<Text>().colour = rgb(0x6a45b8);
    result.video = video;

    const Action home = [] { goHome("Home"); };
    addRoundButton(panel, "LevelHome", "blue", "home", home).at(-225, -285).scaled(0.85f);
    addRoundButton(panel, "Share", "blue", "more", calling<&Result::share>(result))
        .at(-105, -285)
        .scaled(0.85f)["Icon"]
        .get<Image>()
        .show("hyper_foot_care/tools/share");
    addButton(panel, "LevelNext", "kit/button-green", "Next", nextVisit).at(120, -285);
    takeBackKey(popup, home);
    return result;
}

} // namespace HyperFootCare
