// Advertisements from the request to the end, with networks that do what a test tells them.
#include "ads/ads-manager.h"
#include "ads/analytics-service.h"
#include "ads/app-open.h"
#include "ads/banners.h"
#include "ads/local-notification.h"
#include "engine/app.h"
#include "engine/script.h"
#include "engine/widgets.h"
#include "kit/leave.h"
#include <fstream>
#include <gtest/gtest.h>
#include <nlohmann/json.hpp>
#include <thread>

class Ads : public testing::Test {
protected:
    Ads() { clearLog(); }
    ~Ads() { EXPECT_EQ(errorsLogged(), 0); }

    void begin(int consent = 1) {
        // Stored before the run begins, so that it finds these choices from its first step on.
        store().set("AdsOff", 0);
        store().set("setConsent", consent);
        store().set("showConsent", 1);
        run.begin("AdsTest");
        ads = the<AdsWrapper>(), first = the<FirstNetwork>()->network, second = *Networks::network;
        the<WelcomeAd>()->ad->ids.clear(); // none at the start, if a test does not ask for it
        // Looks into firstFails at each question, so a test can still fill the set after begin(),
        // as long as it does so before the steps in which the requests are made.
        first->has = [this](const Ad& ad) { return !firstFails.contains(ad.unit); };
    }
    void wait(float seconds) {
        // 120 steps make a second, so wait(2) is 240 steps of game time and takes no real waiting.
        for (int i = 0; i < seconds * 120; i++) run.step();
    }
    bool seen(const char* name) { return bool(findInSight(name)); }
    void tap(const char* name) {
        // The hand lets the run go on while it presses, so a tap also takes some game time.
        PlayerHand([this] { run.step(); }).tap(name);
    }
    static int count(const std::string& line) {
        // Compares the whole line, so the texts in the tests must match the log to the letter.
        return int(std::ranges::count_if(logLines(), [&](auto& one) { return one.text == line; }));
    }

    Game run{{}, 1};
    std::set<std::string> firstFails;
    Ref<AdsWrapper> ads;
    Ref<AdNetwork> first, second;
};

TEST_F(Ads, TheGameStandsStillUnderAFullScreenOne) {
    // Counts in each way the game can go on: by frames, by a routine's steps and by the end of a
    // drag.
    struct Clockwork : Behaviour {
        int frames = 0, waits = 0, ends = 0;
        void firstFrame() override { start<&Clockwork::go>(); }
        void everyFrame() override { frames++; }
        void dragEnded() override { ends++; }
        Routine go() {
            for (;; waits++) co_await nextStep();
        }
    };
    begin();
    auto& clockwork = run.scene->child("Clockwork").at(0, 300).box(100, 100).add<Clockwork>();
    wait(1);
    pointer().feed({0, 300}, true); // the player holds something when it comes
    wait(0.1f);
    ads->ShowInterstitial();
    // The drag is ended at once by the advertisement, although the finger was never lifted.
    EXPECT_EQ(clockwork.ends, 1);
    int frames = clockwork.frames, waits = clockwork.waits;
    double time = run.now(Clock::Real);
    // 240 steps go by without a frame, a routine's step or any progress of the clock, even the
    // real one.
    wait(2);
    EXPECT_EQ(clockwork.frames, frames);
    EXPECT_EQ(clockwork.waits, waits);
    EXPECT_EQ(run.now(Clock::Real), time);
    tap("CloseAd");
    wait(0.1f);
    EXPECT_GT(clockwork.frames, frames);
    EXPECT_GT(clockwork.waits, waits);
}

TEST_F(Ads, IdentifiersAreTriedInTurn) {
    begin(0);
    // Leaves interstitial-2 as the only one that has something. The second network is silenced as
    // well, or it would step in for the rewarded ones.
    firstFails = {"interstitial-1", "rewarded-1", "rewarded-2"};
    second->has = [](const Ad&) { return false; };
    wait(2);
    EXPECT_EQ(count("Ad request interstitial-1, npa 1"), 1); // without consent none are personal
    EXPECT_EQ(count("Ad request interstitial-2, npa 1"), 1);
    EXPECT_EQ(count("rewarded ad failed"), 2);
    // With nothing to show, the reward must not be paid either.
    ads->ShowRewardedAd([] { FAIL(); });
    EXPECT_FALSE(seen("RewardedAd"));
    ads->ShowInterstitial();
    EXPECT_TRUE(seen("Interstitial"));
    wait(1);
    EXPECT_EQ(count("Ad request rewarded-1, npa 1"), 2); // asking found none, and began anew
}

TEST_F(Ads, TheSecondNetworkHelpsOut) {
    begin();
    firstFails = {"interstitial-1", "interstitial-2", "rewarded-1", "rewarded-2"};
    // The answer takes longer than the first wait of 4 seconds, so the first call finds nothing.
    // By the second call, 11 seconds in, it has arrived.
    second->answersAfter = 5;
    wait(4);
    ads->ShowInterstitial(AdPlacement::LoadingScene2); // neither has one yet
    EXPECT_FALSE(seen("Interstitial"));
    wait(7);
    ads->ShowInterstitial(AdPlacement::LoadingScene2);
    // LoadingScene2 reaches the network as placement 14.
    EXPECT_EQ(count("Mediation interstitial for placement 14"), 1);
    tap("CloseAd");
    wait(1);
    int paid = 0;
    ads->ShowRewardedAd([&] { paid++; });
    wait(6);
    tap("CloseAd");
    wait(1);
    EXPECT_EQ(paid, 1);
    EXPECT_EQ(count("Ad request interstitial-1, npa 0"), 3); // each time the first one is asked first
}

TEST_F(Ads, ARewardIsPaidOnceAndOnlyToTheEnd) {
    begin();
    wait(1);
    int early = 0, late = 0;
    ads->ShowRewardedAd([&] { early++; });
    // Half a second too short: closed at 4.5 seconds it pays nothing, while the next one has
    // earned its reward by 5.5.
    wait(4.5f);
    tap("CloseAd");
    wait(1);
    ads->ShowRewardedAd([&] { late++; });
    Ref<Ad> ad = the<FirstNetwork>()->rewardedAd->ad;
    // The join makes sure that the report was made before the check. late is still 0 then, because
    // the reward waits for a step of the game and is not paid on the foreign thread.
    std::thread([&] { ad->report(&AdEvents::earned); }).join(); // networks speak from threads of their own
    EXPECT_EQ(late, 0);
    wait(5.5f); // and this one repeats itself
    // Once the reward is earned, the back key closes it as well.
    pointer().feedKey(Key::Back, true);
    wait(0.1f);
    EXPECT_FALSE(seen("RewardedAd"));
    EXPECT_EQ(early, 0);
    // One payment for two reports, the one from the thread and the advertisement's own.
    EXPECT_EQ(late, 1);
}

TEST_F(Ads, BannersComeAndGo) {
    begin();
    wait(1);
    run.timeScale = 0; // popups stop the time, not the banners
    ads->ShowBanner(BannerSize::Standard, BannerPosition::Top);
    wait(0.3f);
    // Hidden while the request is under way. The late answer must not bring the banner up after
    // all.
    ads->HideAllBanner(); // its answer is still to come
    wait(1);
    EXPECT_FALSE(seen("Banner"));
    ads->ShowBanner(BannerSize::Smart, BannerPosition::Top);
    wait(1);
    EXPECT_TRUE(seen("Banner"));
    ads->ShowBigBanner(BannerSize::MediumRectangle, BannerPosition::Top);
    wait(1);
    EXPECT_TRUE(seen("Banner"));
    ads->HideBigBanner(); // it was the only one
    // The big banner had taken the place of the smaller one, which does not return by itself.
    EXPECT_FALSE(seen("Banner"));
    // From here on banners are switched off, and a request for one changes nothing.
    store().set("AdsOff", 1);
    ads->ShowBanner(BannerSize::Smart, BannerPosition::Top);
    wait(1);
    EXPECT_FALSE(seen("Banner"));
}

TEST_F(Ads, BannersGiveWayToWhatThePlayerWants) {
    begin();
    wait(1);
    // The width as it is drawn, scale included, and 0 if no banner is in sight.
    auto width = [this] {
        Ref<Object> banner = findInSight("Banner");
        return banner ? banner->scale.x * (*banner)["Panel"].get<Image>().size.x : 0;
    };
    auto button = [this](float x) -> Object& {
        return spawn(*run.scene, "Corner", [&](Object& made) { made.at(x, 640).plain(white, {110, 110}).add<Button>(); });
    };
    ads->ShowBanner(BannerSize::Smart, BannerPosition::Top);
    wait(1);
    EXPECT_FLOAT_EQ(width(), 800);
    // The button reaches from -385 to -275. A centred banner then has 275 on each side, so at most
    // 550, which the limits below allow for.
    button(-330);
    wait(0.3f);
    EXPECT_GT(width(), 400); // it fits between buttons in the corners
    EXPECT_LT(width(), 560);
    Object& middle = button(0);
    wait(0.3f);
    // A button in the middle leaves no useful width, so the banner goes away altogether.
    EXPECT_EQ(width(), 0);
    middle.destroy();
    wait(1);
    // The room is free again, yet a second later the banner is still gone.
    EXPECT_EQ(width(), 0); // it does not flicker

    // Over a loading screen there is nothing to touch. The next scene's tray wants the place back.
    Object& loading = spawn(*run.scene, "Loading", [](Object& made) {
        // It stops presses, so the buttons beneath cannot be reached and the banner need not spare
        // them.
        made.plain(black, {canvasWidth, canvasHeight}).get<Image>().stopsPresses = true;
    });
    ads->ShowBigBanner(BannerSize::MediumRectangle, BannerPosition::Bottom);
    wait(1);
    EXPECT_FLOAT_EQ(width(), 510);
    loading.destroy();
    wait(0.3f);
    EXPECT_EQ(width(), 0);
}

TEST_F(Ads, AScenePutsDownWhatItWants) {
    using Policy = SceneBanner;
    begin();
    wait(1);
    // The cases build on each other, so their order matters: None keeps the banner that ShowBig
    // brought, and the last Hide takes away what HideThenShow has shown again. With a delay of 2,
    // the looks at 1 and 3 seconds fall on either side of it.
    const std::tuple<Policy::Kind, bool, bool> cases[] = {// seen after 1 s and after 3 s
                                                          {Policy::ShowBig, true, true},
                                                          {Policy::None, true, true},
                                                          {Policy::Hide, false, false},
                                                          {Policy::HideThenShow, false, true},
                                                          {Policy::Hide, false, false}};
    // A loading screen leaves the banners their place.
    run.scene->child("Loading").plain(black, {canvasWidth, canvasHeight}).get<Image>().stopsPresses = true;
    for (auto& [policy, early, late] : cases) {
        run.scene->add<Policy>([&](Policy& one) { one.kind = policy, one.delay = 2; });
        wait(1);
        EXPECT_EQ(seen("Banner"), early) << policy;
        wait(2);
        EXPECT_EQ(seen("Banner"), late) << policy;
    }
    run.scene->add<CallAd>();
    // CallAd waits three seconds: nothing yet at 2.9, there at 3.1.
    wait(2.9f);
    EXPECT_FALSE(seen("Interstitial"));
    wait(0.2f);
    EXPECT_TRUE(seen("Interstitial"));
}

TEST_F(Ads, AReturnToTheGameShowsOneButNotAfterAnother) {
    begin();
    WelcomeAd& appOpen = *the<WelcomeAd>();
    appOpen.ad->ids = {"broken", "app-open"};
    // The first identifier has nothing, so app-open has to step in.
    firstFails = {"broken"};
    wait(2);
    EXPECT_TRUE(seen("AppOpenAd")); // the first one of a run comes by itself
    tap("CloseAd");
    ads->ShowBanner(BannerSize::Smart, BannerPosition::Top);
    wait(2);
    EXPECT_EQ(count("Ad request broken, npa 0"), 1); // it goes on with the identifier that worked

    // Leaves the game and returns within a single step, then looks whether the return brought one
    // up.
    auto comeBack = [&] {
        run.tellAll(&Behaviour::paused);
        run.tellAll(&Behaviour::resumed);
        run.step();
        return seen("AppOpenAd");
    };
    ads->ShowInterstitial();
    wait(1);
    // The interstitial is still open. The next try is one second after it was closed, which is
    // also too soon; about 3.5 seconds after it is long enough.
    EXPECT_FALSE(comeBack());
    tap("CloseAd");
    wait(1);
    EXPECT_FALSE(comeBack());
    EXPECT_TRUE(seen("Banner"));
    wait(2.5f);
    EXPECT_TRUE(comeBack());
    // The banner makes way while a full screen one is up.
    EXPECT_FALSE(seen("Banner"));
    tap("CloseAd");
    EXPECT_FALSE(comeBack()); // the next one has not come yet: the banner stays
    wait(1);
    EXPECT_TRUE(seen("Banner"));
    run.timeScale = 0; // "Leave the game?"
    // The time stands still as under a popup, and a return must not lay an advertisement over that
    // question.
    EXPECT_FALSE(comeBack());
    run.timeScale = 1;
    wait(1);
    EXPECT_TRUE(seen("Banner"));
    EXPECT_TRUE(comeBack());
}

TEST_F(Ads, WithoutANetworkOnlyRewardsCome) {
    begin();
    // Not the same as the 0 that begin() has stored: with no entry at all, banners, interstitials
    // and the one at the start stay away, and only rewarded ones come.
    store().remove("AdsOff");
    the<WelcomeAd>()->ad->ids = {"app-open"};
    wait(2);
    ads->ShowBigBanner(BannerSize::MediumRectangle, BannerPosition::Top);
    ads->ShowInterstitial();
    run.tellAll(&Behaviour::resumed);
    ASSERT_TRUE(leaveFor("Stage", loadingPanel(), bannerAndBreak(1, 1, AdPlacement::SelectionScene)));
    // Two steps are enough to change the scene, although the way there asks for a banner and a
    // break.
    run.step(), run.step();
    EXPECT_EQ(run.sceneName, "Stage") << "nobody waits for one";
    wait(1);
    EXPECT_FALSE(seen("Banner") || seen("Interstitial") || seen("AppOpenAd"));
    int paid = 0;
    ads->ShowRewardedAd([&] { paid++; });
    wait(6);
    tap("CloseAd");
    wait(0.1f);
    EXPECT_EQ(paid, 1);
}

class Device : public testing::Test {
protected:
    // The data folder is global, so it is set for one test and emptied again afterwards. The
    // process number in its name keeps runs side by side apart.
    Device() { std::filesystem::create_directories(dataFolder = folder), clearLog(); }
    ~Device() { dataFolder.clear(), std::filesystem::remove_all(folder); }
    std::filesystem::path folder = testing::TempDir() + "device-" + std::to_string(getpid());
};

TEST_F(Device, TheNotificationIsDueElevenHoursAfterTheGameWasLeft) {
    Game run({}, 3);
    run.begin("AdsTest");
    run.step();
    // Reads the file afresh at each call, since every pause or return may have changed it.
    auto plan = [&] { return nlohmann::json::parse(std::ifstream(folder / "notification.json")); };
    std::set<std::string> texts;
    for (int i = 0; i < 20; i++) {
        // Even rounds leave the game and odd ones return to it. After either, the text in the file
        // must be the one whose number is stored.
        run.tellAll(i % 2 ? &Behaviour::resumed : &Behaviour::paused);
        texts.insert(plan()["text"]);
        EXPECT_EQ(plan()["text"], Reminder::contents[size_t(store().getInt("_fromNotification", -1))]);
    }
    EXPECT_GT(texts.size(), 2u);
    EXPECT_EQ(plan()["title"], "The Doctor Game");
    std::tm due{};
    std::string time = plan()["due"];
    strptime(time.c_str(), "%Y-%m-%dT%H:%M:%S", &due);
    // Lets mktime find out about summer time by itself. The 0 from the start would mean winter
    // time and could put the result an hour off.
    due.tm_isdst = -1;
    // 11 * 3600 = 39600 seconds from now, with 5 to spare for the time the test takes.
    EXPECT_NEAR(double(std::mktime(&due) - std::time(nullptr)), 11 * 3600, 5);

    // Until the hub has answered the one that the player came with, it is remembered.
    store().set("NotificationClicked", "yes");
    store().set("_fromNotification", 9);
    run.tellAll(&Behaviour::paused);
    EXPECT_EQ(store().getInt("_fromNotification"), 9);
}

TEST_F(Device, AStartFromTheNotificationIsRemembered) {
    std::string file = folder / "saved.json";
    // Both rounds use the same file, so the start without the notification has to come first: the
    // "yes" of the other would still be in there.
    for (bool so : {false, true}) {
        std::vector<std::string> words{"game", "--no-window", "--store", file};
        if (so) words.push_back("--from-notification");
        std::vector<char*> arguments;
        // The pointers lead into the strings of words, so nothing may be added to it after this.
        for (auto& word : words) arguments.push_back(word.data());
        EXPECT_EQ(runApp(int(arguments.size()), arguments.data(), "AdsTest", ""), 0);
        EXPECT_EQ(Store(file).getString("NotificationClicked") == "yes", so);
        EXPECT_FALSE(Store(file).has("AdsOff")) << "it is somebody's saved game";
    }
}

TEST_F(Device, EventsAreDroppedUntilTheyCanBeRecorded) {
    for (bool works : {true, false}) {
        std::ofstream(folder / "file");
        // A path below an ordinary file can never become a folder, which makes the recording fail
        // on any machine.
        dataFolder = works ? folder : folder / "file"; // nothing can be written in a file
        Game run;
        run.begin("AdsTest");
        AnalyticsService& service = *the<AnalyticsService>();
        // Comes before the first step, when the service is not ready. The event is dropped and not
        // kept for later, even if recording works.
        service.LogEvent("Early");
        run.step(), run.step();
        service.LogEvent("Late");
        EXPECT_FALSE(wasLogged("Early"));
        EXPECT_EQ(wasLogged("Event Late"), works);
        // No error if it works, and exactly one if it does not, however many events follow.
        EXPECT_EQ(errorsLogged(), !works);
        // Otherwise the lines of the first round would count in the second.
        clearLog();
    }
}
