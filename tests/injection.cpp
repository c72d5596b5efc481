// The injection department's waiting room after a level, its congratulation, and its levels in the hands of somebody
// who does everything too early, too long and twice.
#include "engine/script.h"
#include "modes/injection/department.h"
#include "modes/injection/levels/steps.h"
#include "modes/injection/rooms/congratulation.h"
#include "modes/injection/rooms/germ-hunt.h"
#include "shell/level-end.h"
#include "stage.h"

using namespace Injection;
using Injection::Congratulation;

// Sets the saved progress first and then loads the room, which decides by it where the player
// goes.
class WaitingRoom : public Stage {
protected:
    // Where the player is after he left a level by Next.
    std::string afterNext(int newestPatient, int playedLevel, int openLevels = 0) {
        store().set("Injectionlevel", newestPatient);
        store().set("Current_Inj_Level", playedLevel);
        store().set("Hyper_InjectionLevelNo", openLevels);
        howHeCame = Came::ByNext;
        run.load("SelectionScene_Injection");
        pass(8);
        return run.sceneName;
    }
};

TEST_F(WaitingRoom, GoesOnWithTheNewestPatientUntilAllAreWell) {
    EXPECT_EQ(afterNext(1, 0), "GamePlay2_Injection");
    EXPECT_EQ(afterNext(4, 1), "WristGamePlay2"); // an older patient was treated again
    EXPECT_EQ(store().getInt("Current_Inj_Level"), 4);
    EXPECT_EQ(afterNext(8, 7), "SelectionScene_Injection");
}

// The level after first is open and follows directly. After first + 5 he comes back to the waiting
// room, although the count of open levels is 7.
TEST_F(WaitingRoom, NeverPassesFromALevelToAPatient) {
    int first = ExtraLevels::firstLevel;
    EXPECT_EQ(afterNext(3, first, 2), "Injection 2");
    EXPECT_EQ(afterNext(3, first + 5, 7), "SelectionScene_Injection");
}

// Here lastMove opens the next patient and pays, not the panel. Doubling then adds the award once
// more: with 50 the coins go from 1000 to 1050 to 1100, and leaving changes them no further.
TEST_F(WaitingRoom, TheCongratulationPaysOnceAndDoublesForAVideo) {
    store().set("Injectionlevel", 6), store().set("Current_Inj_Level", 6), store().set("Coins", 1000);
    Injection::playPatient();
    Ref<Congratulation> finish = Injection::addCongratulation();
    finish->object.show();
    pass(10);
    EXPECT_EQ(store().getInt("Injectionlevel"), 6) << "that is for the last move";
    lastMove();
    EXPECT_EQ(store().getInt("Injectionlevel"), 7);
    int award = finish->coins;
    EXPECT_EQ(store().getInt("Coins"), 1000 + award);
    finish->doubleCoins();
    pass(1);
    std::string twice = std::to_string(2 * award);
    EXPECT_EQ(findObject("Answer")->find("Panel/Words")->get<Text>().words, "Wonderful! You have earned " + twice + " coins.");
    PlayerHand([this] { step(); }).tap("AnswerOk");
    pass(3);
    EXPECT_EQ(findInSight("Total/Words")->get<Text>().words, "All your coins: " + std::to_string(1000 + 2 * award));
    // Leaving twice, with both values, must neither pay again nor undo that he came by Next.
    finish->leave(true);
    finish->leave(false);
    EXPECT_EQ(store().getInt("Coins"), 1000 + 2 * award);
    EXPECT_EQ(*howHeCame, Came::ByNext);
}

TEST_F(WaitingRoom, TheLastPatientsHaveMusicOfTheirOwn) {
    // Gives the first of the two tracks that is playing one step after the load, or an empty
    // string when neither is.
    auto hears = [&](const std::string& room) {
        run.load(room), step();
        for (const char* track : {"injection/music", "main-menu-music"})
            if (std::ranges::count(soundsPlaying(), track)) return std::string(track);
        return std::string();
    };
    store().set("keysound", 1);
    EXPECT_EQ(hears("GamePlay2_BD_Injection"), "main-menu-music");
    Music::turn(false);
    EXPECT_EQ(hears("GamePlay3_BD_Injection"), "");
    // The stored value is 1 after music was turned off, so it must not be read as "on".
    EXPECT_EQ(store().getInt("Music"), 1);
    EXPECT_EQ(hears("SelectionScene_Injection"), "injection/music") << "its own switch is still on";
}

TEST_F(WaitingRoom, TheScopeStaysWhenItsStickHasGoneAwayUnderTheFinger) {
    run.load("GamePlay3_Injection"), pass(2);
    auto stick = the<Injection::Joystick>();
    auto scope = the<Lens>();
    ASSERT_TRUE(scope->canMove);
    Vec2 side = toCanvas(stick->object, stick->object.worldPosition()) + Vec2{60, 0};
    // The pointer is first brought there unpressed, so that the press begins on the stick, 60
    // units right of its middle.
    pointer().feed(side, false), pointer().feed(side, true);
    step(3);
    EXPECT_GT(stick->axes.x, 0.5f);
    // The finger is still down when the scope stops and is lifted while it may not move. A stick
    // that missed the lifting would keep its axes and push the scope on as soon as canMove is true
    // again.
    scope->canMove = false; // it has found a germ
    step(2);
    pointer().feed(side, false);
    step(2);
    scope->canMove = true;
    step(2);
    EXPECT_EQ(stick->axes, Vec2());
}

class Levels : public Stage {
protected:
    // Registers a level numbered 0 with the given steps, which is why the scene is "Injection 0",
    // and goes through its two opening pages. The steps come as a function, so the level can build
    // them itself.
    void begin(std::function<std::vector<StepEntry>()> steps) {
        LevelEntry({.number = 0,
                    .patient = "boy",
                    .room = "rooms/clinic",
                    .body = {{"Arm", "injection/level-1/arm"}},
                    .steps = std::move(steps)});
        run.load("Injection 0"); // a level of its own
        until("Next1");
        // The second tap comes when the first has already been taken; it must not skip the page
        // with Next2.
        hand.tap("Next1"), hand.tap("Next1"); // an eager finger
        until("Next2");
        hand.tap("Next2");
        pass(2);
    }
    void until(const std::string& name, float patience = 15) {
        // A second is 120 steps, so the usual patience of 15 is at most 1800 steps. The search
        // ends as soon as the object is in sight, and one more second lets it settle.
        for (int i = 0; i < patience * 120 && !findInSight(name); i++) step();
        ASSERT_TRUE(findInSight(name)) << name;
        pass(1);
    }
    // The pointer is fed canvas coordinates, so the world position is divided by canvasUnit.
    Vec2 place(const std::string& name) { return scene()[name].worldPosition() / canvasUnit; }
    PlayerHand hand{[this] { step(); }};
};

// The first turn uses the steps themselves, the second their repetitions by name. A step that kept
// its finished state would not show its tool again, and until would fail in the second turn.
TEST_F(Levels, AStepThatHasItsTurnAgainBeginsAnew) {
    store().set(ExtraLevels::openLevels, 5);
    begin([] {
        return std::vector<StepEntry>{thermometer({.spot = {{0, 100}}}), swab({0, 100}), again("Thermometer"), again("Swab")};
    });
    for (int turn = 0; turn < 2; turn++) {
        until("Thermometer");
        hand.drag("Thermometer", "ThermometerSpot");
        until("Swab");
        hand.rub("Swab", "SwabSpot", 6);
        pass(1);
    }
    pass(5);
    EXPECT_EQ(run.sceneName, "_Final Screen Popup");
    EXPECT_EQ(store().getInt(ExtraLevels::openLevels), 5) << "finishing an older level closes nothing";
    EXPECT_EQ(errorsLogged(), 0);
}

TEST_F(Levels, WhoLeavesOneIsCounted) {
    begin([] { return std::vector{swab({0, 100})}; });
    hand.tap("Gear"), pass(1);
    hand.tap("Home"), pass(5);
    EXPECT_EQ(run.sceneName, "SelectionScene_Injection");
    EXPECT_TRUE(wasLogged("LevelProgression_Injection BackToMenu 99"));
}

// The swab must wait until the report has been confirmed, however long it stays open.
TEST_F(Levels, TheReportHoldsTheTreatment) {
    begin([] {
        return std::vector{cuff({.spot = {{0, 100}}, .held = "injection/level-1/cuff", .presses = 2, .measured = checkUpReport}),
                           swab({0, 100})};
    });
    until("Cuff");
    hand.drag("Cuff", "CuffSpot");
    pass(1);
    // Even numbers press and odd ones release: twelve presses within 48 steps, or 0.4 seconds,
    // where the cuff asks for two.
    for (int i = 0; i < 24; i++) pointer().feed(place("Pump") + Vec2{108, -200}, i % 2 == 0), step(2); // far too fast
    until("ReportOk");
    pass(3);
    EXPECT_FALSE(findInSight("Swab"));
    hand.tap("ReportOk");
    until("Swab");
}

// Holding for 1.5 seconds is allowed, 2.5 without a break is too fast, and letting go takes the
// warning away. What has not been drawn stays to be done, so a further hold finishes the step.
TEST_F(Levels, BloodMustNotBeDrawnTooFast) {
    begin([] { return std::vector{drawBlood({.spot = {{0, 100}}}), swab({0, 100})}; });
    until("BloodSyringe");
    hand.drag("BloodSyringe", "BloodSyringeSpot");
    until("Draw");
    Vec2 control = place("Draw");
    // Leaves the finger down, so two calls in a row make one long hold until a release is fed.
    auto hold = [&](float seconds) { pointer().feed(control, true), pass(seconds); };
    hold(1.5f);
    EXPECT_FALSE(findInSight("TooFast"));
    hold(1);
    EXPECT_TRUE(findInSight("TooFast"));
    pointer().feed(control, false), step(3);
    EXPECT_FALSE(findInSight("TooFast"));
    pass(10);
    EXPECT_TRUE(findInSight("Draw")) << "the rest waits for him";
    hold(2);
    pointer().feed(control, false);
    until("Swab");
}

// It measures from 0:05 and not from 0:07, because begin lets two seconds pass and may miss the
// start. Five seconds must lie between the two displays, give or take 0.05, about six steps.
TEST_F(Levels, ACountdownKeepsTime) {
    begin([] { return std::vector{waiting({.words = "Wait", .seconds = 7}), swab({0, 100})}; });
    auto shows = [&](const std::string& time) {
        while (findInSight("Board/Time")->get<Text>().words != time) step();
        return run.now(Clock::Game);
    };
    double before = shows("0:05");
    EXPECT_NEAR(shows("0:00") - before, 5, 0.05);
}

TEST_F(Levels, TheTubeIsShakenByArrowKeysToo) {
    begin([] { return std::vector{shakenTube("A germ")}; });
    until("TubeSyringe");
    hand.drag("TubeSyringe", "TubeSyringe", 5);
    until("Shake");
    pass(3);
    EXPECT_FALSE(findInSight("ResultOk")) << "nobody has shaken it";
    // Right and left take turns, each held for 0.3 seconds and released for one step, so the tube
    // changes direction with every stroke.
    for (int i = 0; i < 12; i++) {
        Key key = i % 2 ? Key::Left : Key::Right;
        pointer().feedKey(key, true), pass(0.3f);
        pointer().feedKey(key, false), step();
    }
    until("ResultOk");
    hand.tap("ResultOk");
    pass(1);
    EXPECT_TRUE(wasLogged("Level Complete"));
}
