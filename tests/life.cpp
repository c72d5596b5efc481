// What moves by itself in the menus, where its timing or its state could go wrong.
#include "kit/decorations.h"
#include "shell/counter.h"
#include "shell/hub.h"
#include "shell/level-lists.h"
#include "shell/main-screen.h"
#include "shell/splash.h"
#include "stage.h"

// Each test gives an object a behaviour, lets time go by and compares what is shown on the way and
// at the end. pass() takes seconds and step() counts single steps, so a value can be looked at
// shortly before and after it should change. Scene, pointer and clock come from Stage.
class Life : public Stage {};

TEST_F(Life, AButtonStoppedInItsPulseFindsItsOwnSizeAgain) {
    auto& shaking = scene().child("Button").scaled(0.5f).add<SwingingButton>([](SwingingButton& one) {
        one.swollen = {0.8f, 0.8f}, one.degrees = 10, one.loop = false;
    });
    Object& button = shaking.object;
    pass(0.25f);
    float grown = button.scale.x;
    EXPECT_GT(grown, 0.55f);
    shaking.hold();
    pass(1);
    EXPECT_EQ(button.scale.x, grown);
    shaking.goOn();
    pass(0.75f);
    // The held second does not count: 0.25 s before hold() and 0.75 s after goOn() make one second
    // of pulse, by which the size is back and the turning has begun.
    EXPECT_EQ(button.scale.x, 0.5f);
    EXPECT_GT(button.rotation, 5);
    pass(2);
    EXPECT_EQ(button.rotation, 0);
    shaking.goOn(); // it had its one turn
    pass(0.25f);
    EXPECT_EQ(button.scale.x, 0.5f);
}

TEST_F(Life, ButtonsWaitUntilTheImageIsFull) {
    Object& bar = scene().image("Bar", "kit/bar-fill");
    auto& button = bar.add<Button>([](Button& one) { one.interactable = false; });
    auto& filling = bar.add<FillsUp>([&](FillsUp& one) {
        one.image = bar.get<Image>();
        one.buttons = {button};
    });
    step(60);
    EXPECT_NEAR(filling.image->fill, 0.6f, 0.02f);
    // This starts again from empty: 60 steps gave 0.6, so 90 new ones give 0.9. Had it gone on
    // from 0.6, the image would be full by then and the button open.
    filling.begin();
    step(90);
    EXPECT_NEAR(filling.image->fill, 0.9f, 0.02f);
    EXPECT_FALSE(button.interactable);
    step(15);
    EXPECT_EQ(filling.image->fill, 1);
    EXPECT_TRUE(button.interactable);
}

TEST_F(Life, ACounterEndsOnTheLatestValue) {
    Object& number = scene().text("Coins", "0", 40);
    auto& counter = number.add<Counter>();
    counter.countOnTo(500);
    pass(0.5f);
    int shown = std::stoi(number.get<Text>().words);
    EXPECT_NEAR(shown, 250, 10);
    // The first count is only halfway and has to be replaced; left running, it would pull the
    // number on towards 500.
    counter.countOnTo(300);
    pass(1.1f);
    EXPECT_EQ(number.get<Text>().words, "300");
}

TEST_F(Life, EyesBlinkAndAreOpenWhenTheyComeBack) {
    Object& lids = scene().image("Lids", "kit/glow");
    lids.add<Blinks>([](Blinks& eyes) { eyes.pauses = {5}, eyes.closed = 0.5f; });
    // A round is 5 s open and 0.5 s closed, so the looks fall at 4.9 and 5.2 s, then at 10.4 and
    // 10.7 s.
    for (int blink = 0; blink < 2; blink++) {
        pass(4.9f);
        EXPECT_EQ(lids.alpha, 0);
        pass(0.3f);
        EXPECT_EQ(lids.alpha, 1);
        pass(0.3f);
    }
    pass(5.1f);
    EXPECT_EQ(lids.alpha, 1);
    // The third blink began at 16 s and it is now 16.1 s. No step runs before the check, so hiding
    // and showing must open the eyes by themselves.
    lids.hide();
    lids.show();
    EXPECT_EQ(lids.alpha, 0);
}

TEST_F(Life, OnlyAHeldSwipeTurnsTheSpinner) {
    auto& spinner = scene().child("Spinner").add<Spinner>();
    auto swipe = [&](float time) {
        pointer().feed({-100, 0}, true);
        step();
        pointer().feed({100, 0}, true);
        pass(time);
        pointer().feed({100, 0}, false);
        step(2);
    };
    swipe(0.2f);
    EXPECT_EQ(spinner.speed, 0);
    swipe(0.31f);
    EXPECT_NEAR(spinner.speed, 200, 12);
    pass(3);
    EXPECT_EQ(spinner.speed, 0);
}

TEST_F(Life, ALineFollowsItsJointsInTheSameStep) {
    Object& string = scene().child("String").at(50, 0).scaled(2);
    string.add<Line>();
    auto& joints = string.add<JointedLine>().joints;
    for (float x : {0.0f, 30.0f}) joints.push_back(scene().child("Joint").at(x, 0));
    joints[1]->moveY(100).in(0.5f);
    // The joint is read after the step that moved it, so a line one step behind would be off. In
    // the string's own units, joint x 30 is (30 - 50) / 2 = -10.
    for (int i = 0; i < 3; i++) {
        step();
        Vec2 end = string.get<Line>().points.at(1);
        EXPECT_NEAR(end.x, -10, 0.01f);
        EXPECT_NEAR(end.y, joints[1]->position.y / 2, 0.01f);
    }
}

TEST_F(Life, AMapOpensTheWayUpToItsCurrentLevel) {
    struct Case {
        int level;
        const char *open, *moves, *beds; // one letter a piece
    };
    // Counting from 0, piece level - 2 moves and those before it are open at once. Level 3 opens
    // piece 0 and moves piece 1; level 9 is past the last piece, so all are open and no bed shows.
    for (auto& [level, open, moves, beds] :
         {Case{0, "---", "---", "---"}, Case{1, "---", "---", "x--"}, Case{2, "---", "x--", "x--"}, Case{3, "x--", "-x-", "-x-"},
          Case{9, "xxx", "---", "---"}}) {
        SCOPED_TRACE(level);
        Object& way = scene().child("Way");
        auto& map = way.add<WalkedWay>([&](WalkedWay& one) {
            one.level = level;
            for (int i = 0; i < 3; i++) {
                auto& path = way.child("Piece").at(0, -100).add<PositionTween>([](auto& tween) { tween.enabled = false; });
                one.pieces.push_back({path, way.child("Bed").hidden()});
            }
        });
        step();
        std::string was[3];
        for (auto& [path, bed] : map.pieces) {
            was[0] += !path->enabled && path->object.position == Vec2{} ? 'x' : '-';
            was[1] += path->enabled ? 'x' : '-';
            was[2] += bed->shown() ? 'x' : '-';
        }
        EXPECT_EQ(was[0], open);
        EXPECT_EQ(was[1], moves);
        EXPECT_EQ(was[2], beds);
    }
}
