// A child that is left alone with the phone for a long time, and then wants to go home.
#include "child.h"
#include <gtest/gtest.h>
#include <set>

static bool atHome() { return game().sceneName == "ModeSelection" || game().sceneName == "MainMenu"; }

// Presses what leads out: the Home of a popup, of the gear, the gear; or else the Back key.
static void goHome(PlayerHand& hand) {
    for (const char* way : {"CloseAd", "LevelHome", "RewardHome", "FinishHome", "NoThanks", "ExitYes", "HalfTimeOk", "PauseHome",
                            "GearResume", "Home", "Gear"}) {
        if (!findInSight(way)) continue;
        try {
            hand.tap(way);
            return hand.wait(1.5f);
        } catch (const ScriptFault&) { // covered by something else
        }
    }
    hand.back();
    hand.wait(2);
}

// In the short form it is in about each fifth scene, in the long one (HOURS=10) in all of them again and again. STORE names a
// saved game to begin with.
TEST(Wandering, AlwaysFindsTheWayHome) {
    const char* saved = getenv("STORE");
    const char* hours = getenv("HOURS");
    std::vector<std::string> scenes = sceneNames();
    std::erase_if(scenes, [](auto& name) {
        return std::set<std::string>{"Elsewhere", "ForestSelection", "Stage", "WonLevel"}.contains(name);
    }); // of other tests
    if (!hours)
        std::erase_if(scenes,
                      [](auto& name) { return std::hash<std::string>()(name) % 5; }); // a new scene changes no other's turn
    size_t next = 0;
    for (int hour = 0; hour < (hours ? atoi(hours) : 1); hour++) {
        clearLog();
        Game run(saved ? saved : "", unsigned(hour) + 1);
        run.begin("Splash");
        PlayerHand hand([&] {
            run.step();
            if (std::exchange(run.finished, false)) run.load("Splash"); // he starts it again
        });
        Child child(unsigned(hour) + 1);
        for (double end = 3600; run.now(Clock::Game) < end; next++) {
            if (!hours && next >= scenes.size()) break;
            const std::string& scene = scenes[next % scenes.size()];
            run.load(scene);
            for (double until = run.now(Clock::Game) + 40; run.now(Clock::Game) < until;) {
                child.dally();
                child.move();
                hand.monkey(1);
            }
            std::string from = run.sceneName;
            long since = run.steps; // time may stand still
            while (!atHome() && run.steps < since + 120 / stepLength) goHome(hand);
            ASSERT_TRUE(atHome()) << "From " << scene << " he came to " << from << ", and is lost in " << run.sceneName
                                  << ", hour " << hour;
        }
        EXPECT_EQ(errorsLogged(), 0) << "in hour " << hour;
    }
}
