// Balls fly fast and everywhere, and yet nothing leaks: not the body, not its lining, not the germs.
#include "engine/script.h"
#include "modes/injection/bricks/main-game.h"
#include "stage.h"

using namespace Injection::Bricks;

// Plays the brick mode's Main scene with random volleys and checks at each step that the balls
// stay inside the bounds and out of solid germs, while the lining goes on covering the canvas. Two
// shorter tests win a match in the middle of a shout and check how scores are written. The tests
// that play call begin() first, since scene() and match() belong to the loaded scene.
class Bricks : public Stage {
protected:
    void begin() {
        run.load("Main");
        pass(5);
    }
    // Shoots anywhere, one volley after the other, and looks at every step.
    void shootFor(float seconds, const std::function<void()>& look) {
        PlayerHand hand([&] { step(), look(); });
        // The end is a step number and not a count of shots, because pulling and waiting use up
        // steps of their own. Without a loaded ball it just waits 0.1 s and looks again.
        for (long end = run.steps + long(seconds / stepLength); run.steps < end;) {
            if (findInSight("Loaded")) hand.pull("Aim", {randomFloat(-380, 380), randomFloat(-250, 500)});
            hand.wait(0.1f);
        }
    }
};

TEST_F(Bricks, HoldWhatFliesAgainstThem) {
    store().set("SHOOTING_SPEED", 1.2f);
    begin();
    auto& germs = scene()["Body"].get<GermField>();
    // A goal of 1073741824 points keeps the match from being won within the minute.
    match().goal = 1 << 30;
    long balls = 0;
    shootFor(60, [&] {
        // Both start at the wrong extreme, so a missing lining fails the two checks below.
        float above = -1e9f, below = 1e9f;
        for (auto& part : germs.object.children)
            if (part->name == "Lining") {
                float y = part->worldPosition().y / canvasUnit;
                above = std::max(above, y + canvasHeight / 2), below = std::min(below, y - canvasHeight / 2);
            }
        EXPECT_GE(above, canvasHeight / 2 - 1);
        EXPECT_LE(below, -canvasHeight / 2 + 1);
        for (auto& ball : scene()["Balls"].children) {
            Vec2 at = ball->position;
            EXPECT_LE(std::abs(at.x), wall);
            EXPECT_LE(at.y, ceiling);
            auto [target, gap] = germs.touchedBy(at);
            // A zero gap to a solid germ means that the ball's centre lies within it.
            EXPECT_TRUE(!target || !target->solid || gap != Vec2{}) << "a ball is inside a germ";
            balls++;
        }
    });
    // Counts sightings, so one ball seen in 100 steps adds 100; with none, the checks above would
    // prove nothing.
    EXPECT_GT(balls, 1000);
    EXPECT_EQ(errorsLogged(), 0);
}

TEST_F(Bricks, AreWonWhileSomethingStillFades) {
    begin();
    shout("Smash!", {0, -200}, 84);
    pass(0.5f);
    match().addScore(match().goal);
    pass(8);
    EXPECT_EQ(match().state, BrickGame::Over);
    EXPECT_EQ(errorsLogged(), 0);
}

TEST_F(Bricks, LongScoresCanBeRead) {
    // 999 and 1000 stand on either side of the first comma.
    for (auto& [score, words] : std::map<int, std::string>{{0, "0"}, {999, "999"}, {1000, "1,000"}, {1234567, "1,234,567"}})
        EXPECT_EQ(withCommas(score), words);
}
