// From a won level back to its selection screen, and what the player earned on the way.
#include "ads/ads-manager.h"
#include "ads/app-open.h"
#include "engine/script.h"
#include "modes/fat_surgery/department.h"
#include "modes/injection/department.h"
#include "kit/gear.h"
#include "kit/kit.h"
#include "shell/level-complete.h"
#include "shell/rotation.h"
#include "shell/level-end.h"
#include "kit/popups.h"
#include "kit/steps.h"
#include "shell/scene-loader.h"
#include "stage.h"
#include <set>

// Wins levels in many ways and follows the player from his last move through award, popup and
// advertisement into the next scene. This scene holds little more than a Win button and an exit
// popup, and its selection is the stage itself, so coming back shows as the scene name Stage. The
// fixture finds things by name: until() waits for one to come or go, and watchAdvertisement() sits
// an advertisement out. Coins and progress are read from the store, before and after.
const SceneEntry wonLevel("WonLevel", [](Scene& scene) {
    playLevel({.mode = ConstantsForMode::RunnerMode, .selection = "Stage", .won = [] { note("won"); }});
    addButton(scene, "Win", "kit/button-green", "Win", [] { levelComplete(); });
    addExitPopup(scene);
});

class LevelEnd : public Stage {
protected:
    // Any error left in the log fails the test at its end, so a test that provokes one on purpose
    // has to check for it and then call clearLog().
    ~LevelEnd() { EXPECT_EQ(errorsLogged(), 0); }

    // Waits for the name to appear, or with shown = false to vanish, and gives up after 30 * 120 =
    // 3600 steps. A failed ASSERT leaves only this function, so the calling test goes on.
    void until(const std::string& name, bool shown = true) {
        for (int i = 0; i < 30 * 120 && bool(findInSight(name)) != shown; i++) step();
        ASSERT_EQ(bool(findInSight(name)), shown) << name;
        pass(0.5f);
    }
    void enter(const std::string& name) {
        run.load(name);
        pass(3.1f); // the Back key works by then
    }
    void watchAdvertisement(float time = 5.5f) {
        pass(time);
        hand.tap("CloseAd");
        pass(0.5f);
    }
    // Call it before entering a level. Without ids the welcome advertisement has nothing to show,
    // so it can't come in between and be taken for one that a test waits for.
    void withAdvertisements() {
        store().set("AdsOff", 0);
        the<WelcomeAd>()->ad->ids.clear(); // none at the start
        pass(1);
    }
    // The result of the search is used without being checked, so the name has to be in sight
    // already.
    static std::string written(const std::string& name) { return findInSight(name)->get<Text>().words; }
    PlayerHand hand{[this] { step(); }};
};

TEST_F(LevelEnd, ASceneChangeTakesItsTimeAndItsAdvertisement) {
    // The first two flags ask for one network each, and an advertisement makes the change a second
    // longer, 4.5 instead of 3.5. After Next the first network's is left out, while the second
    // network's is still shown.
    struct {
        bool interstitial, mediation, afterNext;
        float seconds;
        int first, second; // advertisements of each network
    } cases[] = {{true, false, false, 4.5f, 1, 0},
                 {true, false, true, 3.5f, 0, 0},
                 {false, true, true, 4.5f, 0, 1},
                 {false, false, false, 3.5f, 0, 0}};
    withAdvertisements();
    int first = 0, second = 0;
    the<FirstNetwork>()->interstitial->opened += [&] { first++; };
    (*Networks::interstitial)->opened += [&] { second++; };
    for (auto& one : cases) {
        SCOPED_TRACE(&one - cases);
        enter("WonLevel");
        // Set back only after the level was entered, so an advertisement on the way in is not
        // counted.
        first = second = 0;
        AfterLevel::byNext = one.afterNext;
        double start = run.now(Clock::Game);
        changeScene("Stage", one.interstitial, one.mediation);
        changeScene("MainMenu"); // too late
        while (run.sceneName == "WonLevel" && run.now(Clock::Game) < start + 10)
            findInSight("CloseAd") ? hand.tap("CloseAd") : step();
        EXPECT_EQ(run.sceneName, "Stage");
        // The advertisement is closed as soon as its button is there, so the time measured is the
        // least that a change can take.
        EXPECT_NEAR(run.now(Clock::Game) - start, one.seconds, 0.1);
        EXPECT_EQ(first, one.first);
        EXPECT_EQ(second, one.second);
        pass(0.1f);
        EXPECT_FALSE(findInSight("Loading"));
    }
}

TEST_F(LevelEnd, AChangeThatFailsLeavesThePlayerWhereHeWas) {
    auto back = [&] {
        pointer().feedKey(Key::Back, true), step();
        pointer().feedKey(Key::Back, false), pass(0.5f);
        return bool(findInSight("ExitNo"));
    };
    enter("WonLevel");
    // The routine takes 2 seconds before the missing scene is asked for. That leaves time to see
    // the loading panel and to find that the Back key does nothing behind it.
    leaveFor("NoSuchScene", loadingPanel(), []() -> Routine { co_await seconds(2); }());
    EXPECT_TRUE(findInSight("Loading"));
    EXPECT_FALSE(back()); // not while scenes change
    until("Loading", false);
    EXPECT_EQ(run.sceneName, "WonLevel");
    EXPECT_TRUE(back());
    hand.tap("ExitNo");
    pass(0.5f);
    changeScene("Stage"); // and the way is free again
    pass(5);
    EXPECT_EQ(run.sceneName, "Stage");
    EXPECT_TRUE(wasLogged("There is no scene 'NoSuchScene'"));
    clearLog();
}

TEST_F(LevelEnd, TheBackButtonLeadsToTheHub) {
    enter("WonLevel");
    BackButton::goBack();
    EXPECT_TRUE(findInSight("Loading"));
    pass(0.2f);
    EXPECT_EQ(run.sceneName, "ModeSelection");
}

// Whoever goes home between his last move and the popup keeps what he has won, or waits until the popup stands.
TEST_F(LevelEnd, HomeAfterTheLastMoveLosesNothing) {
    // Coins are what the player has at least gained at the end. With Waits the way home is
    // refused, so he stays for the popup and is paid like the first.
    struct {
        Level::Between between;
        int coins;
    } cases[] = {{Level::HomeKeepsAll, 150}, {Level::HomeKeepsLevel, 0}, {Level::Waits, 150}};
    for (auto& one : cases) {
        SCOPED_TRACE(one.between);
        run.load("Stage");
        step();
        playLevel({.selection = "Stage", .won = [] { note("won"); }, .between = one.between});
        bool home = false;
        addButton(scene(), "Home", "kit/button-blue", "Home", [&] { home = leaveFor("MainMenu"); });
        step();
        int before = store().getInt("Coins");
        lastMove();
        // A second call must change nothing: the win is noted once.
        lastMove();
        EXPECT_EQ(told(), "won");
        // !one.coins is true for HomeKeepsLevel alone. There the award is written down as owed
        // after the last move, and going home drops it without pay. The other two leave no such
        // entry.
        EXPECT_EQ(store().has("AwardOwed"), !one.coins) << "whose game ends now is paid at the next start";
        // Where the button can't be reached, the hand may throw. That is no failure here, since
        // only home is checked, and it stays false then.
        try {
            hand.tap("Home");
        } catch (const ScriptFault&) {
        }
        EXPECT_EQ(home, one.between != Level::Waits);
        // Only the player who was refused is still on the stage. Those who went home must not
        // complete the level afterwards.
        if (run.sceneName == "Stage") levelComplete(); // it was on its way
        pass(1);
        EXPECT_GE(store().getInt("Coins") - before, one.coins);
        EXPECT_LT(store().getInt("Coins") - before, one.coins + 100);
        EXPECT_FALSE(store().has("AwardOwed"));
    }
}

TEST_F(LevelEnd, ATreatmentWinsWithTheLastTurnOfThePlayerNotAfterThePause) {
    play([](Scene& scene) {
        playLevel({.selection = "Stage", .won = [] { note("won"); }});
        // The second turn of the swab is the last thing the player does, as the pause asks nothing
        // of him. The level must be won within 3 seconds of that drag, and the end of the
        // treatment comes only when the 9 seconds are over.
        wins(treat(scene, addTray(scene, 2),
                   {
                       visit({.tool = "Swab", .look = {.held = "kit/star"}, .spots = {{{0, 200}}}}).done([] { note("done"); }),
                       again("Swab"),
                       pause(9),
                   },
                   0),
             [] { note("finished"); });
    });
    pass(0.7f);
    for (const char* then : {"done", "won", "finished"}) {
        // One side is made a std::string so that the text is compared. Two const char* would be
        // compared by address.
        if (then != std::string("finished")) hand.drag("Swab", "SwabSpot");
        pass(then == std::string("finished") ? 9 : 3);
        EXPECT_EQ(told(), then);
    }
}

TEST_F(LevelEnd, TheHealedPatientStandsThereBeforeAnythingCoversHim) {
    for (bool presses : {false, true}) {
        SCOPED_TRACE(presses);
        play([](Scene& scene) {
            addPatient(scene, "boy").feel(Patient::Ill);
            playLevel({.selection = "Stage"});
            wins(treat(scene, addTray(scene, 1),
                       {
                           happens("Care", []() -> Routine { co_await seconds(3); }).done(lastMove).then([] {
                               patientFeels(Patient::Brave), note("healed");
                           }),
                       },
                       0),
                 [] { note("covered"); });
        });
        while (notes.empty()) step();
        pass(1);
        // A press one second after the healing cuts the wait short, and half a second later the
        // end is noted. Without it the end comes between 1.5 and 2.5 seconds after the healing, so
        // he can be looked at for that long.
        if (presses) pointer().feed({}, true), step(2), pointer().feed({}, false);
        pass(0.5f);
        // The step asked for Brave after the last move, yet Relieved is what must be seen.
        EXPECT_EQ(the<Patient>()->shown, Patient::Relieved);
        EXPECT_EQ(told(), presses ? "healed, covered" : "healed");
        pass(1);
        EXPECT_EQ(told(), presses ? "" : "covered");
    }
}

// The Back key asks no more once nothing can be lost.
TEST_F(LevelEnd, BackDoesWhatTheHomeOfThePopupDoes) {
    auto back = [this] {
        pointer().feedKey(Key::Back, true), step();
        pointer().feedKey(Key::Back, false), pass(0.5f);
        EXPECT_FALSE(findInSight("ExitNo"));
    };
    enter("WonLevel");
    lastMove();
    // Between the last move and the popup the key neither asks nor leads away. Once the popup
    // stands, the same key goes to the selection.
    back();
    EXPECT_FALSE(leaving());
    levelComplete();
    until("Success");
    back();
    pass(5);
    EXPECT_EQ(run.sceneName, "Stage");

    // The first entry has to stay first: the home expected there is the selection of WonLevel,
    // which was played just above.
    for (auto& [scene, home] : {std::pair<std::string, std::string>{"_Final Screen Popup", "Stage"},
                                {"Gameplay1_FootSurgery", "SelectionScene_FootSurgery"},
                                {"Gameplay_Hyper", "ModeSelection"},
                                {"Angina_Char1", "ModeSelection"}}) {
        SCOPED_TRACE(scene);
        enter(scene);
        for (const char* begins : {"CardOk", "NurseStoryOk"}) // Back would close what stands on top
            if (findInSight(begins)) hand.tap(begins), pass(0.5f);
        // The scene with the underscore is itself what follows a won level, so nothing is
        // completed there.
        if (scene[0] != '_') levelComplete();
        pass(3);
        back();
        pass(5);
        EXPECT_EQ(run.sceneName, home);
    }
}

TEST_F(LevelEnd, HomeOutweighsAWayThatTheGameHasBegun) {
    auto wayOn = []() -> Routine { co_await seconds(1); };
    // If Home comes first, the game's own way is refused. If the game's way has begun, Home still
    // replaces it halfway through its second. Either way a further one is refused afterwards, and
    // the main menu is reached.
    for (bool late : {false, true}) {
        enter("Stage");
        Gear& gear = addGear(scene(), [&] { leaveFor("MainMenu", {}, wayOn()); });
        // Set directly, so that Home can be tapped without first opening the gear.
        gear.foldedOut = true;
        pass(0.5f);
        if (late) hand.tap("Home");
        EXPECT_EQ(leaveFor("WonLevel", {}, wayOn()), !late);
        pass(0.5f);
        if (!late) hand.tap("Home");
        EXPECT_FALSE(leaveFor("WonLevel"));
        pass(1);
        EXPECT_EQ(run.sceneName, "MainMenu");
    }
}

TEST_F(LevelEnd, NoPopupFollowsWhoHasGoneHome) {
    play([](Scene&) { playLevel({.mode = ConstantsForMode::DentistMode, .selection = "Stage"}); });
    levelComplete();
    // The popup is still on its way when he leaves. Both scenes are called Stage, so the name
    // doesn't show the change, and what counts is that no popup turns up in the 3 seconds after
    // it.
    pass(0.3f);
    leaveFor("Stage", {});
    pass(3);
    EXPECT_EQ(run.sceneName, "Stage");
    EXPECT_FALSE(findInSight("LevelComplete"));
}

TEST_F(LevelEnd, TheWonLevelPaysAndLeadsBack) {
    withAdvertisements();
    for (bool next : {true, false}) {
        SCOPED_TRACE(next ? "Next" : "Home");
        enter("WonLevel");
        int before = store().getInt("Coins");
        hand.tap("Win");
        levelComplete(); // told twice, paid once
        until("Success");
        EXPECT_EQ(written("LevelComplete/Coins"), "0");
        // The purse holds the whole award while the popup still shows 0, because the popup only
        // counts up to what is already paid. The amount is 150 and something below 100, so it is
        // measured here and used for the exact checks further down.
        int award = store().getInt("Coins") - before;
        EXPECT_GE(award, 150);
        EXPECT_LT(award, 250);
        if (!next) { // doubled while the first half is still being counted
            until("FlyingCoin");
            pass(1);
            hand.tap("DoubleCoins");
            watchAdvertisement();
            EXPECT_FALSE(findInSight("DoubleCoins"));
            award *= 2;
        }
        until("LevelNext");
        pass(8);
        EXPECT_EQ(written("LevelComplete/Coins"), std::to_string(award));

        hand.tap(next ? "LevelNext" : "LevelHome");
        the<LevelCompletePopup>()->leave(false); // a quick second finger
        // The way out has been chosen. A video begun now would be cut off by the change, so none
        // may open.
        the<LevelCompletePopup>()->watchVideo(); // no video any more that nobody is paid for
        step();
        EXPECT_FALSE(findInSight("RewardedAd"));
        EXPECT_EQ(told(), "won");
        EXPECT_EQ(*AfterLevel::byNext, next);
        while (run.sceneName == "WonLevel") findInSight("CloseAd") ? hand.tap("CloseAd") : step();
        EXPECT_EQ(run.sceneName, "Stage");
        EXPECT_EQ(store().getInt("Coins"), before + award);
    }
}

TEST_F(LevelEnd, ABrokenOffAdvertisementPaysNothing) {
    withAdvertisements();
    enter("WonLevel");
    hand.tap("Win");
    until("DoubleCoins");
    int coins = store().getInt("Coins");
    hand.tap("DoubleCoins");
    // Closed after 2 seconds instead of the 5.5 that earn the reward. The coins must stay as they
    // were, and the button must work again afterwards.
    watchAdvertisement(2);
    EXPECT_EQ(store().getInt("Coins"), coins);
    pass(1);
    hand.tap("DoubleCoins"); // it can be tried again
    watchAdvertisement();
    EXPECT_GE(store().getInt("Coins"), coins + 150);
}

TEST_F(LevelEnd, TheRewardBoxPaysAndOpensTheNextPatient) {
    // Winning the newest patient opens the next, so 3 becomes 4. Playing patient 2 again when 5 is
    // the newest leaves the 5 as it is.
    struct {
        int played, newest, then;
        bool doubled;
    } cases[] = {{3, 3, 4, false}, {2, 5, 5, true}};
    withAdvertisements();
    for (auto& one : cases) {
        SCOPED_TRACE(one.played);
        store().set("Current_Inj_Level", one.played);
        store().set("Injectionlevel", one.newest);
        int before = store().getInt("Coins");
        Injection::playPatient();
        levelComplete();
        pass(2.2f);
        EXPECT_EQ(run.sceneName, "_Final Screen Popup");
        EXPECT_EQ(store().getInt("Injectionlevel"), one.then);
        // The store counts patients from 0 and the log from 1: patient 3 is reported as 4.
        EXPECT_TRUE(wasLogged("LevelProgression_InjectionCompleted" + std::to_string(one.played + 1)));
        until("Watch");
        int award = store().getInt("Coins") - before;
        EXPECT_GE(award, 150);
        EXPECT_LT(award, 250);
        if (one.doubled) {
            hand.tap("Watch"); // while the first half is still being counted
            watchAdvertisement();
            award *= 2;
        }
        pass(4);
        // The count shows both halves together: an award of 160 that was doubled reads +320 Coins.
        EXPECT_EQ(written("Count"), "+" + std::to_string(award) + " Coins");
        EXPECT_EQ(store().getInt("Coins"), before + award);
        hand.tap("NoThanks");
        until("RewardNext");
        EXPECT_TRUE(findInSight("RewardHome"));
        EXPECT_FALSE(findInSight("DoubleReward"));
    }
}

// The selection is only passed through.
TEST_F(LevelEnd, NextLeadsToTheNextLevelBehindOneCover) {
    store().set("level_1_unlock_Eye", 1);
    // This makes the selection go on to a level by itself. Nothing is tapped below, so without it
    // the loop would stop in the selection after 600 steps.
    howHeCame = Came::ByNext;
    leaveFor("_SelectionScreen", loadingPanel());
    std::set<std::string> passed;
    int steps = 0;
    for (; run.sceneName != "GamePlay1" && steps < 600; steps++) {
        step();
        // Gathered at every step, because the selection is gone again before the loop ends and
        // could not be checked for afterwards.
        passed.insert(run.sceneName);
        ASSERT_TRUE(findInSight("Loading")) << "in " << run.sceneName << " after " << steps << " steps";
    }
    EXPECT_TRUE(passed.contains("_SelectionScreen"));
    EXPECT_LT(steps, 150) << "nobody waits for an advertisement";
    pass(0.1f);
    EXPECT_FALSE(findInSight("Loading"));
}

TEST_F(LevelEnd, TheLauncherTakesTurns) {
    Rotation::plasticScenes = std::vector<std::string>{"MainMenu", "KitTest", "Stage"};
    std::vector<std::string> played;
    for (int i = 0; i < 10; i++) {
        // Whatever stands here before a turn stays if that turn writes no scene of its own. That
        // is how a fat surgery is recognised in the list.
        Rotation::lastScene = "a fat surgery"; // these leave it as it is
        Rotation::goOn();
        played.push_back(*Rotation::lastScene);
    }
    // Three turns in a row belong to one patient. The first five characters name him, and the day
    // from 1 to 3 follows, as in CH_1_1, CH_1_2 and CH_1_3.
    auto days = [&](size_t first) {
        std::string patient = played[first].substr(0, 5);
        for (size_t day = 0; day < 3; day++) EXPECT_EQ(played[first + day], patient + std::to_string(day + 1));
        return patient;
    };
    EXPECT_EQ(days(0), "CH_1_");
    EXPECT_NE(played[3], "MainMenu"); // as if that one had just been played
    EXPECT_EQ(played[4], "a fat surgery");
    EXPECT_NE(days(5), "CH_1_");
    // A round is five turns long: three days, a plastic scene and a fat surgery. So 3 and 8 are
    // the same place in two rounds, and the scene must not be the same one again.
    EXPECT_NE(played[8], played[3]);

    Rotation::plasticScenes = std::vector<std::string>{"NotBuiltYet"}; // is passed over
    Rotation::lastPlayed = "SelectionScreen_Hair";
    Rotation::goOn();
    EXPECT_EQ(*Rotation::lastPlayed, "SelectionSceneFat");

    // Makes the next turn play the last scene once more and is used up by it.
    Rotation::repeats = true;
    Rotation::lastScene = "Stage";
    Rotation::goOn();
    EXPECT_EQ(*Rotation::lastScene, "Stage");
    EXPECT_FALSE(*Rotation::repeats);

    // With three days to a patient, index 4 is the second patient (4 / 3 = 1) on his second day (4
    // % 3 = 1), hence CH_2_2.
    departmentWith("SelectionScreen_Hair")->levels()[4].choose();
    EXPECT_EQ(*Rotation::lastScene, "CH_2_2");
}

// Stored with the last move, so it doesn't matter whether the game is closed before the popup stands.
TEST_F(LevelEnd, AWinIsStoredOnceWhereThePlayerWaitsForThePopup) {
    struct {
        std::string scene, key, purse;
        int least;
    } cases[] = {{"Angina_Char1", "level_1_unlock", "TotalCoins", 100},
                 {"CH_1_1", "CHAR_1_G1", "Coins", 150},
                 {"Gameplay_Hyper", "CurrentLevelIndex_Hyper", "Coins", 150},
                 {"FatGamePlay2", "", "Coins", 150}};
    FatSurgery::Progress::rightIsDone = true; // his belly only needs a bandage
    for (auto& one : cases) {
        SCOPED_TRACE(one.scene);
        enter(one.scene);
        int before = store().getInt(one.purse);
        // Closing the game before the last move must store neither the level nor any coins.
        run.tellAll(&Behaviour::quitting);
        EXPECT_EQ(store().getInt(one.key), 0);
        EXPECT_EQ(store().getInt(one.purse), before);
        lastMove();
        // Read right after the last move, before any popup, so the award must be in the purse
        // already. It lies between the least amount of the case and 99 more.
        int award = store().getInt(one.purse) - before;
        EXPECT_GE(award, one.least);
        EXPECT_LT(award, one.least + 100);
        EXPECT_EQ(store().getInt(one.key), !one.key.empty());
        // The win is stored by now. Neither closing the game nor the popup that follows may pay it
        // a second time, so the purse must hold the very same sum 8 seconds later.
        run.tellAll(&Behaviour::quitting);
        levelComplete();
        pass(8);
        EXPECT_EQ(store().getInt(one.purse), before + award);
        EXPECT_EQ(store().getInt(one.key), !one.key.empty());
    }
}
