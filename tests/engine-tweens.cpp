// Movements: where they begin, who gives way, and that they end where and when they should.
#include "engine/tween-components.h"
#include "stage.h"

// Gives tweens to one plain tool, lets time pass and compares its place, size, angle and opacity
// with values worked out by hand. A call such as move returns a tween that the chained calls shape
// further, and pass or step then drives it. Tweens of the same kind compete for the same value,
// while different kinds run side by side. Values on the way are compared with a tolerance, since
// time advances in steps, but goals mostly have to be hit exactly.
class Movements : public Stage {
protected:
    Object& tool = scene().child("Tool").plain(white, {10, 10});
};

TEST_F(Movements, EndExactlyOnTheTargetBeforeAnEqualWait) {
    struct Mover : Witness {
        Vec2 to{123.4f, -56.7f};
        Routine go(float seconds_) {
            object.move(to).in(seconds_).ease(Ease::OutElastic);
            // The wait is as long as the movement and ends in the same step, so the movement has
            // to be finished before the routine goes on.
            co_await seconds(seconds_);
            EXPECT_EQ(object.position, to) << seconds_;
            note("there");
        }
    };
    for (float time : {0.01f, 0.3f, 1.0f, 20.0f})
        for (std::string moment : {"activated", "first frame", "every frame", "late frame"}) {
            Mover& mover = spawn(scene(), "Mover", [&](Object& object) {
                               Mover& one = object.add<Mover>();
                               one.on[moment] = [&one, moment, time] { one.start<&Mover::go>(time), one.on.erase(moment); };
                           }).get<Mover>();
            pass(time + 0.03f);
            EXPECT_NE(told().find("there"), std::string::npos) << moment << time;
            mover.object.destroy();
        }
}

TEST_F(Movements, OneOfAKindTakesOverWhenItsDelayIsOver) {
    tool.move({100, 0}).in(1).ease(Ease::Linear);
    // Waits half a second while the first goes on to x = 50, and then takes over from there. Half
    // a second later x is still 50 and y is halfway, at 30.
    tool.move({50, 60}).in(1).after(0.5f).ease(Ease::Linear);
    tool.grow(2).in(1);
    tool.fade(0.5f).in(1);
    pass(0.5f);
    EXPECT_NEAR(tool.position.x, 50, 1.5f);
    pass(0.5f);
    EXPECT_NEAR(tool.position.x, 50, 1.5f);
    EXPECT_NEAR(tool.position.y, 30, 1);
    EXPECT_EQ(tool.scale.x, 2);
    EXPECT_EQ(tool.get<Image>().opacity, 0.5f);
    pass(1);
    EXPECT_EQ(tool.position, (Vec2{50, 60}));

    tool.moveX(0).in(0.5f); // each axis has its own way
    tool.moveY(0).in(0.5f);
    pass(0.5f);
    EXPECT_EQ(tool.position, Vec2{});

    // The third equals the first, which the second has replaced, so it must not be dropped as one
    // already under way.
    for (float x : {10.0f, 20.0f, 10.0f}) tool.moveX(x).in(0.1f);
    pass(0.2f);
    EXPECT_EQ(tool.position.x, 10) << "the last request counts, though an equal one came earlier";
}

TEST_F(Movements, AskedForInEveryStepTheyStillGetOn) {
    // These 120 steps make one second, the length of the movement. If each request began it anew,
    // the tool would hardly leave its place.
    for (int i = 0; i < 120; i++) {
        tool.move({100, 0}).in(1).ease(Ease::InOutQuad);
        step();
    }
    EXPECT_EQ(tool.position.x, 100);
    // Here each goal differs from the last, so each request is a new movement, and even so the
    // tool has to get ahead.
    for (int i = 0; i < 60; i++) { // the goal runs away
        tool.move({200 + float(i), 0}).in(0.2f);
        step();
    }
    EXPECT_GT(tool.position.x, 180);
}

TEST_F(Movements, AnEqualOneGoesOnUnlessTheToolWasPutElsewhere) {
    auto go = [&] { return tool.moveX(100).in(1).ease(Ease::Linear).then([] { note("there"); }); };
    int updates = 0;
    tool.at(0, 0);
    go();
    tool.moveY(50).in(2); // is another way
    pass(0.5f);
    go().onUpdate([&] { updates++; });
    pass(0.25f);
    // The equal request joined the running movement. A new one from 50 would have reached only
    // 62.5 by now.
    EXPECT_NEAR(tool.position.x, 75, 2);
    // A quarter of a second at 120 steps a second, with one update in each.
    EXPECT_EQ(updates, 30);
    // Placing the tool by hand ends the running movement, so the next request takes its full
    // second from 0, and only that one reports its arrival.
    tool.at(0, 0);
    go();
    pass(0.5f);
    EXPECT_NEAR(tool.position.x, 50, 2);
    pass(0.5f);
    EXPECT_EQ(tool.position.x, 100);
    EXPECT_EQ(told(), "there");
}

TEST_F(Movements, MayAskForThemselvesWhileTheyRun) {
    // The handler asks for the very movement that is calling it, which must neither recurse
    // without end nor start it over.
    for (auto moment : {&Tween::onStart, &Tween::onUpdate})
        for (float time : {0.0f, 0.5f}) {
            int calls = 0;
            std::function<void()> go = [&] {
                calls++;
                (tool.move({100, 0}).in(time).*moment)(go).then([] { note("there"); });
            };
            tool.at(0, 0);
            go();
            pass(1);
            EXPECT_EQ(told(), "there");
            // Half a second has 60 steps; two more calls are allowed for.
            EXPECT_LE(calls, 62) << "it goes on, and asks no more often than before";
        }
}

TEST_F(Movements, StartAndGoal) {
    struct Case {
        std::string what;
        std::function<void()> begin;
        float atOnce, inTheMiddle, atTheEnd; // the place
    };
    auto linear = [](Tween&& tween) { std::move(tween).in(1).ease(Ease::Linear); };
    // From 10 to 50 is a way of 40, which takes one second at speed 40. With from the tool jumps
    // to 50 and returns to 10, and with by it goes on to 60. A loop of 0.4 s is 0.1 s into its
    // second round at half a second, a quarter of the way, at 20; after a whole second it is
    // halfway through its third, at 30.
    for (auto& [what, begin, atOnce, middle, end] :
         std::vector<Case>{{"from",
                            [&] {
                                linear(tool.move({50, 0}).from());
                            },
                            50, 30, 10},
                           {"by",
                            [&] {
                                linear(tool.move({50, 0}).by());
                            },
                            10, 35, 60},
                           {"in no time",
                            [&] {
                                tool.move({50, 0}).in(0);
                            },
                            50, 50, 50},
                           {"at a speed",
                            [&] {
                                tool.move({50, 0}).atSpeed(40).ease(Ease::Linear);
                            },
                            10, 30, 50},
                           {"at a speed, but there already",
                            [&] {
                                tool.move({10, 0}).atSpeed(40).then([] { note("there"); });
                            },
                            10, 10, 10},
                           {"in the world",
                            [&] {
                                linear(tool.move({50 * canvasUnit, 0}).world());
                            },
                            10, 30, 50},
                           {"to and fro",
                            [&] {
                                tool.move({50, 0}).in(0.5f).loop(Loop::PingPong).ease(Ease::Linear);
                            },
                            10, 50, 10},
                           {"again and again",
                            [&] {
                                tool.move({50, 0}).in(0.4f).loop(Loop::Loop).ease(Ease::Linear);
                            },
                            10, 20, 30}}) {
        // Looping tweens have no end of their own and would reach into the next case.
        tool.stopTweens();
        tool.at(10, 0);
        begin();
        EXPECT_EQ(tool.position.x, atOnce) << what;
        pass(0.5f);
        EXPECT_NEAR(tool.position.x, middle, 2) << what;
        pass(0.5f);
        EXPECT_NEAR(tool.position.x, end, 2) << what;
    }
    EXPECT_EQ(told(), "there");
}

TEST_F(Movements, TurnsTakeTheShortWayUnlessTheWholeIsWanted) {
    // The short way is 30 degrees forward, so halfway stands at 365, which wraps to 5. At the end
    // the angle has to read 20 and not 380.
    tool.turned(350).turn(20).in(1).ease(Ease::Linear);
    pass(0.5f);
    EXPECT_NEAR(wrapped(tool.rotation), 5, 1);
    pass(0.5f);
    EXPECT_EQ(tool.rotation, 20);
    // With whole the tween runs all 360 degrees from 20 to 380, past 200 in the middle.
    tool.turn(380).in(1).whole().ease(Ease::Linear);
    pass(0.5f);
    EXPECT_NEAR(tool.rotation, 200, 4);
    tool.turned(0); // the running one gives way at once
    tool.turn(90).by().in(0.5f);
    // The delayed turn has to add its 90 to the angle it finds when it begins, not to the one at
    // the time of the request.
    tool.turn(90).by().in(0.5f).after(0.5f);
    pass(1);
    EXPECT_EQ(tool.rotation, 180);
}

TEST_F(Movements, SwingsReturnToTheRestValue) {
    // If a swing took the present scale for its rest value, the disturbed scales would add up and
    // the tool would never return to 1.
    for (int i = 0; i < 5; i++) { // each begins while the one before still swings
        Tween(tool, Tween::PunchScale, {0, -0.3f}).in(3);
        pass(0.4f);
        EXPECT_NE(tool.scale.y, 1);
    }
    Tween(tool, Tween::ShakeScale, {0.2f, 0.2f}).in(0.5f);
    Tween(tool, Tween::Shake, {20, 20}).in(0.5f);
    tool.move({100, 50}).in(0.3f); // a shaken object still arrives
    pass(3);
    EXPECT_EQ(tool.scale, (Vec2{1, 1}));
    EXPECT_EQ(tool.position, (Vec2{100, 50}));
}

TEST_F(Movements, StandStillOnAHiddenObjectAndWithoutTime) {
    tool.move({100, 0}).in(1).ease(Ease::Linear);
    pass(0.5f);
    tool.hide();
    pass(2);
    EXPECT_NEAR(tool.position.x, 50, 2);
    // A movement without duration acts at once, even on a hidden object.
    tool.move({7, 0}).in(0);
    EXPECT_EQ(tool.position.x, 7);
    // The starting value is set at once, but the way back to full opacity waits until the tool is
    // shown and time runs.
    tool.fade(0).from().in(1);
    EXPECT_EQ(tool.get<Image>().opacity, 0);
    tool.show();
    run.timeScale = 0;
    // Runs by real time, so it ends while the fade beside it stands still.
    tool.grow(3).in(0.5f).realTime();
    pass(0.6f);
    EXPECT_EQ(tool.get<Image>().opacity, 0);
    EXPECT_EQ(tool.scale.x, 3);
    run.timeScale = 1;
    pass(1);
    EXPECT_EQ(tool.get<Image>().opacity, 1);
}

TEST_F(Movements, ComponentsAreSwitched) {
    auto& slide = tool.add<PositionTween>([](PositionTween& tween) {
        tween.to = {100, 0};
        tween.enabled = false;
        tween.finished += [] { note("finished"); };
    });
    pass(0.5f);
    EXPECT_EQ(tool.position.x, 0);
    slide.enable();
    pass(0.5f);
    slide.disable();
    pass(0.5f);
    EXPECT_NEAR(tool.position.x, 50, 2);
    // Switched off halfway, it goes on from there instead of starting over.
    slide.enable();
    pass(0.5f);
    EXPECT_EQ(tool.position.x, 100);
    EXPECT_EQ(told(), "finished");
    slide.playForward();
    pass(0.1f);
    EXPECT_EQ(tool.position.x, 100);
    tool.at(60, 0);
    // Begins where the tool stands, so halfway back from 60 is 30.
    slide.playReverse();
    pass(0.5f);
    EXPECT_NEAR(tool.position.x, 30, 2);
    pass(0.5f);
    EXPECT_EQ(tool.position.x, 0);
    Behaviour& anyone = slide;
    // Switching on what is on must do nothing, also when it is called through the base class.
    anyone.enable(), slide.enable();
    pass(1);
    EXPECT_EQ(tool.position.x, 0) << "it is switched on already";
    slide.disable(), slide.enable();
    pass(1);
    EXPECT_EQ(tool.position.x, 100) << "switched on again, it plays again";
    tool.at(60, 0);
    slide.restart();
    pass(0.5f);
    // A restart goes back to the tween's own beginning; from 60 it would be at 80 by now.
    EXPECT_NEAR(tool.position.x, 50, 2);
}
