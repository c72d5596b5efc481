// The README's level, its new kind of work and its script, as they stand there.
#include "readme-2.h"
#include "readme-3.h"
#include "engine/script.h"
#include "stage.h"

TEST(Readme, ItsLevelIsWonByItsScript) {
    clearLog();
    Game run({}, 1);
    store().set("AdsOff", 1);
    // The script is handed the game's step as a callback, so frames pass here when the script asks
    // for them.
    EXPECT_NO_THROW(Script(README_SCRIPT).play([&] { run.step(); }));
    EXPECT_TRUE(store().getBool("ScratchHealed"));
    EXPECT_EQ(errorsLogged(), 0);
}

// The tool's name also names its place: the hand below drags "Bud" to "BudSpot".
static StepEntry tickle(Vec2 place) { return step<Tickle>("Bud", {.held = "instruments/bud"}, {{place}}); }

class ReadmeKind : public Stage {};

TEST_F(ReadmeKind, ItsNewKindOfWorkLastsUntilItHasBeenRubbedEnough) {
    play([](Scene& scene) {
        Patient& boy = addPatient(scene, "boy");
        treat(scene, addTray(scene, 2), {tickle(boy.point("mouth"))}, 0).finished += [] { note("finished"); };
    });
    pass(0.7f);
    PlayerHand hand([this] { Stage::step(); });
    hand.drag("Bud", "BudSpot", 1);
    pass(1);
    // The tool has reached its spot, yet the hint still asks for wiping and nothing is finished:
    // arriving is not enough, rubbing is.
    EXPECT_EQ(hint().shown.gesture, Hint::Wipe);
    EXPECT_EQ(told(), "");
    hand.rub("Bud", "BudSpot", 9);
    pass(3);
    EXPECT_EQ(told(), "finished");
}
