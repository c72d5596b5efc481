// Levels of a few steps, in the hands of somebody who does everything too early, too long and twice.
#include "modes/injection/process-levels.h"
#include "engine/script.h"
#include "modes/injection/levels/patient-file.h"
#include "modes/injection/levels/report.h"
#include "modes/injection/levels/steps.h"
#include "stage.h"

using namespace Injection;

// Each test writes a level of its own, enters it as level 1 and loads its scene through begin().
// From there until() lets the game run up to the tool or button that comes next, and the hand or
// the bare pointer then acts on it. What counts is read from the manager's place in the sequence,
// from the store or from what is in sight. begin() may be called again in one test, which loads
// the scene anew with another level.
class ProcessLevels : public Stage {
protected:
    void begin(std::vector<Process> processes, MovementType movement = MovementType::FingerPotion) {
        Level level;
        level.number = 1;
        level.patient = "boy";
        level.room = "rooms/clinic";
        level.body = {{"Arm", "injection/level-1/arm"}};
        level.movementType = movement;
        level.ProcessSequence_ = std::move(processes);
        LevelEntry{level};
        run.load("Injection 1");
        step(2);
        for (int i = 0; i < 2; i++)
            findFirst<PatientFilePopupController>()->FileFinished(); // an eager finger
        pass(2.1f);
    }
    // Gives up after patience * 120 steps, 1800 by default, then leaves a second for what has come
    // to settle. A failed ASSERT leaves only this method, so the test itself goes on.
    void until(const std::string& name, float patience = 15) {
        for (int i = 0; i < patience * 120 && !findInSight(name); i++) step();
        ASSERT_TRUE(findInSight(name)) << name;
        pass(1);
    }
    // In canvas units, as the pointer takes them, so that a result can be fed straight back to it.
    Vec2 place(const std::string& name) { return scene()[name].worldPosition() / canvasUnit; }
    PlayerHand hand{[this] { step(); }};
};

TEST_F(ProcessLevels, EveryTurnCountsOnce) {
    begin({{"First", {thermometer({.spot = {{0, 100}}}), swab({0, 100})}},
           {"Second", {again("Thermometer"), again("Swab")}}});
    for (int turn = 0; turn < 2; turn++) {
        until("Thermometer");
        for (int i = 0; i < 2; i++) scene()["ThermometerSpot"].get<Mechanism>().begin();
        until("Swab");
        EXPECT_EQ(manager().currentProcessIndex_, size_t(turn));
        // Tools count from 0 and begin anew in each process, so the swab is 1 both times. If the
        // second begin() counted too, the number would have run past it.
        EXPECT_EQ(manager().CurrenttoolNumber_, 1u);
        hand.rub("Swab", "SwabSpot", 9);
    }
    pass(5);
    EXPECT_EQ(run.sceneName, "_Final Screen Popup");
    EXPECT_EQ(store().getInt(LevelChoice::HyperInjectionLevelNo), 2);
    EXPECT_EQ(errorsLogged(), 0);
}

TEST_F(ProcessLevels, FinishingAnOlderLevelClosesNothing) {
    store().set(LevelChoice::HyperInjectionLevelNo, 5);
    begin({{"Only", {swab({0, 100})}}});
    until("Swab");
    hand.rub("Swab", "SwabSpot", 6);
    pass(6);
    EXPECT_EQ(run.sceneName, "_Final Screen Popup");
    // Finishing level 1 would store 2, as in the test above; a higher number must not be lowered
    // to that.
    EXPECT_EQ(store().getInt(LevelChoice::HyperInjectionLevelNo), 5);
}

TEST_F(ProcessLevels, NoToolMovesUnderTheReportAndTheSecondOneIsWhole) {
    begin({{"Check-up",
            {cuff({.at = {0, 100}, .worn = "injection/level-1/cuff", .presses = 2}),
             stethoscope({.spot = {{0, 200}}}), swab({0, 100})}}});
    until("Cuff");
    hand.drag("Cuff", "CuffSpot");
    pass(1);
    for (int i = 0; i < 12; i++) hand.tap("Pump"); // far too fast
    // The tool named here is the one waiting under the card. The cuff brings the first report and
    // the stethoscope the second, whose lines must have grown to full size again.
    for (const char* next : {"Stethoscope", "Swab"}) {
        until("CheckUpOk");
        pass(1);
        Object& card = *ReportManager::Instance->Report;
        EXPECT_EQ(card.scale, (Vec2{1, 1}));
        for (auto& line : ReportManager::Instance->Tweens_) EXPECT_EQ(line->scale, (Vec2{1, 1}));

        // The finger goes down and moves while the card is open. The place must be exactly the
        // same, as even a small shift means that the tool has followed.
        Vec2 rest = place(next);
        pointer().feed({300, 300}, true), step(5);
        pointer().feed({0, 200}, true), step(5);
        pointer().feed({0, 200}, false), step(5);
        EXPECT_EQ(place(next), rest) << next;
        hand.tap("CheckUpOk");
        pass(1.5f);
        if (next == std::string("Stethoscope")) hand.drag(next, "StethoscopeSpot");
    }
    EXPECT_EQ(errorsLogged(), 0);
}

TEST_F(ProcessLevels, AToolFollowsTheFingerFromAnywhereButAButton) {
    for (auto movement : {MovementType::FingerPotion, MovementType::ReleventFingerPostion}) {
        begin({{"Only", {swab({0, 100})}}}, movement);
        until("Swab");
        Vec2 rest = place("Swab"), home = place("Home");
        // A press that begins on a button belongs to the button, even when the finger then leaves
        // it.
        pointer().feed(home, true), step(3);
        pointer().feed({0, 0}, true), step(3);
        pointer().feed({0, 0}, false), step(3);
        EXPECT_EQ(place("Swab"), rest);

        pointer().feed({100, 0}, true), step(3);
        pointer().feed({200, 50}, true), step(3);
        // The first kind puts the tool 40 above the finger, 50 + 40 = 90. The other adds the
        // finger's own way, from 100, 0 to 200, 50, to where the tool lay.
        Vec2 wanted = movement == MovementType::FingerPotion ? Vec2{200, 90} : rest + Vec2{100, 50};
        EXPECT_NEAR(distance(place("Swab"), wanted), 0, 0.1f);
        pointer().feed({200, 900}, true), step(3);
        EXPECT_LE(place("Swab").y, canvasHeight / 2 + 0.1f) << "it never leaves the screen";
        pointer().feed({200, 900}, false), step(3);
    }
}

TEST_F(ProcessLevels, BloodMustNotBeDrawnTooFast) {
    begin({{"Blood", {drawBlood({.spot = {{0, 100}}}), swab({0, 100})}}});
    until("BloodSyringe");
    hand.drag("BloodSyringe", "BloodSyringeSpot");
    until("Draw");
    Vec2 control = place("Draw");
    auto hold = [&](float seconds) { pointer().feed(control, true), pass(seconds); };
    hold(1.5f);
    EXPECT_FALSE(findInSight("TooFast"));
    // hold() never lets go, so this goes on with the same press: 2.5 s in all, where 1.5 s was
    // still slow enough.
    hold(1);
    EXPECT_TRUE(findInSight("TooFast"));
    pointer().feed(control, false), step(3);
    EXPECT_FALSE(findInSight("TooFast"));
    until("Swab"); // the rest comes by itself
}

TEST_F(ProcessLevels, TheTubeIsShakenByArrowKeysToo) {
    begin({{"Laboratory", {shakenTube({.result = "A germ"})}}});
    until("HoldHere");
    hand.drag("TubeSyringe", "TubeSyringe", 5);
    until("Shake");
    pass(3);
    EXPECT_FALSE(findInSight("ResultOk")) << "nobody has shaken it";
    // Right and left take turns, each held for 0.3 s and let go before the other is pressed.
    for (int i = 0; i < 12; i++) {
        Key key = i % 2 ? Key::Left : Key::Right;
        pointer().feedKey(key, true), pass(0.3f);
        pointer().feedKey(key, false), step();
    }
    until("ResultOk");
    hand.tap("ResultOk");
    EXPECT_EQ(manager().CurrentGameState_, GameState::Finished);
}
