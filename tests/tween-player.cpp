/*
 * Lets tweens run for counted steps of time and compares where their objects stand, how they are
 * turned and how large they are. Most tests get their object from `player`, which puts it at 10,
 * 20 and sets up the component while the object is being made. A tween then starts by itself or by
 * a call, as its callType says, and `pass` carries it on. The last tests do without `player` and
 * try an object's own movements, a component with fixed ends and the mirroring of eases.
 */
#include "engine/tween-components.h"
#include "modes/injection/off-the-road/tween-play.h"
#include "stage.h"

using namespace Injection;

class TweenPlayers : public Stage {
protected:
    // The settings are made inside the callback of `spawn`, so a tween that plays on creation
    // already finds them. The reference belongs to the object in the scene and is good for as long
    // as that object lives.
    template <class T> T& player(const std::function<void(T&)>& configure) {
        return spawn(scene(), "Moved",
                     [&](Object& object) {
                         // The place comes before the component, so that 10, 20 is what the tween
                         // finds as its beginning.
                         object.at(10, 20);
                         configure(object.add<T>());
                     })
            .template get<T>();
    }
};

// Each tween waits 0.1 s and then needs 0.2 s to reach 100. At 0.09 s it still stands at 10, and
// 0.3 s later it has arrived, if it plays by itself at all. Put back to 10, hidden and shown, the
// one for OnActivation sets out again, while the one for OnCreation has had its turn.
TEST_F(TweenPlayers, PlaysByItselfWhenItIsTold) {
    struct Case {
        CallType when;
        float afterCreation, afterShowingAgain;
    };
    for (auto& [when, first, second] :
         {Case{CallType::OnCreation, 100, 10}, Case{CallType::OnActivation, 100, 100}, Case{CallType::Manual, 10, 10}}) {
        auto& moved = player<TweenPlayer>([&](TweenPlayer& tween) {
            tween.callType = when;
            tween.tweenValue = {100, 20};
            tween.duration = 0.2f;
            tween.useCallDelay = true;
            tween.callDelayTime = 0.1f;
        });
        pass(0.09f);
        EXPECT_EQ(moved.object.position.x, 10);
        pass(0.3f);
        EXPECT_EQ(moved.object.position.x, first);
        moved.object.position.x = 10;
        moved.object.hide();
        moved.object.show();
        // Longer than delay and movement together, which take 0.3 s, so a tween that does start
        // again has arrived.
        pass(0.4f);
        EXPECT_EQ(moved.object.position.x, second);
        moved.object.destroy();
    }
}

// All cases last one second, so one look after half a second and another after a whole one fit
// them all. MoveFrom runs the other way: it begins at 110 and ends at 10, where the object stood.
TEST_F(TweenPlayers, EachKindReadsItsOwnSettings) {
    using enum TweenType;
    struct Pose {
        float x, y, turn;
    };
    struct Case {
        TweenType kind;
        Vec2 value;
        // For MoveTo a speed of 100 over a distance of 100 gives one second. The kinds that add
        // take the duration as seconds even when speed is set: RotateAdd turns by 40 degrees in
        // one second with a duration of 1.
        DurationType durationType;
        float duration;
        bool isLocal;
        Pose halfway, end; // place and turn of what stood at 10, 20 and was turned by 200 degrees
    };
    // Goals that are not local are given in world measure, so they are multiplied by this to
    // arrive at the same 110, 20.
    constexpr float unit = canvasUnit;
    constexpr auto time = DurationType::time, speed = DurationType::speed;
    for (auto& [kind, value, durationType, duration, isLocal, halfway, end] :
         {Case{MoveTo, {110, 20}, time, 1, true, {60, 20, 200}, {110, 20, 200}},
          Case{MoveTo, {110, 20}, speed, 100, true, {60, 20, 200}, {110, 20, 200}},
          Case{MoveTo, {110 * unit, 20 * unit}, time, 1, false, {60, 20, 200}, {110, 20, 200}},
          Case{MoveFrom, {110, 20}, time, 1, true, {60, 20, 200}, {10, 20, 200}},
          Case{RotateTo, {300, 0}, time, 1, true, {10, 20, 250}, {10, 20, 300}},
          Case{RotateTo, {300, 0}, time, 1, false, {10, 20, 250}, {10, 20, 300}},
          Case{RotateAdd, {40, 0}, speed, 1, true, {10, 20, 220}, {10, 20, 240}},
          Case{MoveAdd, {100, 0}, speed, 1, true, {-37, 3, 200}, {-84, -14, 200}}, // along its own axes
          Case{MoveAdd, {100 * unit, 0}, speed, 1, false, {60, 20, 200}, {110, 20, 200}}}) {
        auto& moved = player<TweenPlayer>([&](TweenPlayer& tween) {
            // Turned by 200 degrees, the object's own x axis points to about -0.94, -0.34. A local
            // MoveAdd of 100 therefore ends at 10 - 94 = -84 and 20 - 34 = -14, and halfway it
            // stands at -37, 3.
            tween.object.turned(200);
            tween.callType = CallType::Manual;
            tween.tweenType = kind;
            tween.tweenValue = value;
            tween.durationType = durationType;
            tween.duration = duration;
            // With an even pace, half the time is also half the way, which the halfway poses rely
            // on.
            tween.easeType = Ease::Linear;
            tween.isLocal = isLocal;
        });
        moved.PlayTween();
        for (auto& there : {halfway, end}) {
            pass(0.5f);
            EXPECT_NEAR(moved.object.position.x, there.x, 1) << int(kind) << isLocal;
            EXPECT_NEAR(moved.object.position.y, there.y, 1) << int(kind) << isLocal;
            EXPECT_NEAR(moved.object.rotation, there.turn, 1) << int(kind) << isLocal;
        }
    }
}

// Plays forward and then in reverse. MoveTo, RotateTo and ScaleTo come back to where they began,
// and the punch and the shake end there anyway. MoveAdd adds its 2 once more, 10 to 12 to 14,
// while RotateAdd ends at 2, neither back at 0 nor on at 4.
TEST_F(TweenPlayers, ReversePlaysReturnToTheBeginningOrRepeat) {
    struct Case {
        TweenType kind;
        Vec2 position;
        float turn, size;
    };
    for (auto& [kind, position, turn, size] :
         {Case{TweenType::MoveTo, {10, 20}, 0, 1}, Case{TweenType::RotateTo, {10, 20}, 0, 1},
          Case{TweenType::ScaleTo, {10, 20}, 0, 1}, Case{TweenType::PunchPosition, {10, 20}, 0, 1},
          Case{TweenType::ShakeScale, {10, 20}, 0, 1}, Case{TweenType::RotateAdd, {10, 20}, 2, 1},
          Case{TweenType::MoveAdd, {14, 24}, 0, 1}}) {
        auto& moved = player<TweenPlayer>([&](TweenPlayer& tween) {
            tween.callType = CallType::Manual;
            tween.tweenType = kind;
            tween.tweenValue = {2, 2};
            tween.duration = 0.1f;
        });
        moved.PlayTween();
        pass(0.1f);
        moved.PlayTweenReverse();
        pass(0.1f);
        EXPECT_FLOAT_EQ(moved.object.position.x, position.x) << int(kind);
        EXPECT_FLOAT_EQ(moved.object.rotation, turn) << int(kind);
        EXPECT_FLOAT_EQ(moved.object.scale.x, size) << int(kind);
    }
}

// Forward and reverse plays have separate events, and both are counted for the same trigger. An
// update comes in the very first step and 11 times in all over the 0.1 s. After the end the counts
// stand still, and a reverse play leaves the forward count alone.
TEST_F(TweenPlayers, EventsComeAtTheirMoment) {
    struct Case {
        CallbackTrigger trigger;
        int atStart, atEnd;
    };
    for (auto& [trigger, atStart, atEnd] : {Case{CallbackTrigger::onstart, 1, 1}, Case{CallbackTrigger::onupdate, 1, 11},
                                            Case{CallbackTrigger::oncomplete, 0, 1}}) {
        int forward = 0, back = 0;
        auto& moved = player<TweenPlay>([&](Injection::TweenPlay& tween) {
            tween.callType = CallType::Manual;
            tween.tweenValue = {100, 0};
            tween.duration = 0.1f;
            tween.callbackTrigger = tween.reverseCallbackTrigger = trigger;
            tween.eventCallbacks += [&] { forward++; };
            tween.reverseEventCallbacks += [&] { back++; };
        });
        moved.PlayTween();
        step();
        EXPECT_EQ(forward, atStart);
        // Twice the duration, to show that no event comes after the end.
        pass(0.2f);
        EXPECT_EQ(forward, atEnd);
        EXPECT_EQ(back, 0);
        moved.PlayTweenReverse();
        pass(0.2f);
        EXPECT_EQ(forward, atEnd);
        EXPECT_EQ(back, atEnd);
    }
}

// Both objects are moved and enlarged while hidden, then shown with playFromInitialValues. The
// scale is 1 again for both, as PunchScale works on it. The place differs: TweenPlayer puts it
// back to 10 too, while TweenPlay leaves it at 50, because its kind doesn't move it.
TEST_F(TweenPlayers, ShowingPutsBackWhatTheirKindMoves) {
    auto configure = [](TweenPlayer& tween) {
        tween.callType = CallType::OnActivation;
        tween.playFromInitialValues = true;
        tween.tweenType = TweenType::PunchScale;
        tween.duration = 0.1f;
    };
    auto& general = player<TweenPlayer>(configure);
    auto& own = player<TweenPlay>(configure);
    for (Object* object : {&general.object, &own.object}) {
        object->hide();
        object->position = {50, 50};
        object->scale = {3, 3};
        object->show();
        // Read with no step in between, so the old values must be back as soon as `show` returns.
        EXPECT_EQ(object->scale.x, 1);
    }
    EXPECT_EQ(general.object.position.x, 10);
    EXPECT_EQ(own.object.position.x, 50);
}

// At 0.8 s the object is at about 90 on its way from 10 to 110. Hiding and showing must put it
// back to 10 at once and play the whole way anew, so half a second later it is at 60. Going on
// from 90 would have brought it to its goal by then.
TEST_F(TweenPlayers, HiddenOnTheirWayTheyBeginAnewWhenShown) {
    for (bool isLocal : {true, false}) {
        float unit = isLocal ? 1 : canvasUnit;
        auto& moved = player<TweenPlayer>([&](TweenPlayer& tween) {
            tween.callType = CallType::OnActivation;
            tween.playFromInitialValues = true;
            tween.tweenValue = {110 * unit, 20 * unit};
            tween.duration = 1;
            tween.easeType = Ease::Linear;
            tween.isLocal = isLocal;
        });
        pass(0.8f);
        moved.object.hide();
        moved.object.show();
        EXPECT_NEAR(moved.object.position.x, 10, 0.01f);
        pass(0.5f);
        // The movement covers 100 in a second, so a tolerance of 2 allows for 0.02 s.
        EXPECT_NEAR(moved.object.position.x, 60, 2);
    }
}

// Every play begins at 50, which is neither the goal of 100 nor the beginning of 10, so a tween
// still waiting can be told from one that has arrived. With the delay of 0.5 s it is at 50 after
// 0.1 s and done after 0.6 s. The last way to play keeps the delay even with useCallDelay off.
TEST_F(TweenPlayers, PlaysCanBeAskedForWithTheirDelay) {
    struct Case {
        void (TweenPlay::*play)();
        bool useCallDelay;
        float soon, later;
    };
    for (auto& [play, useCallDelay, soon, later] : {Case{&TweenPlay::PlayTweenWithOriginalDelay, false, 100, 100},
                                                    Case{&TweenPlay::PlayTweenWithOriginalDelay, true, 50, 100},
                                                    Case{&TweenPlay::PlayTweenReverseWithOriginalDelay, false, 10, 10},
                                                    Case{&TweenPlay::PlayTweenReverseWithOriginalDelay, true, 50, 10},
                                                    Case{&TweenPlay::PlayTweenReverseWithOriginalDelayAlways, false, 50, 10}}) {
        auto& moved = player<TweenPlay>([&](TweenPlay& tween) {
            tween.callType = CallType::Manual;
            tween.useCallDelay = useCallDelay;
            tween.callDelayTime = 0.5f;
            tween.tweenValue = {100, 20};
        });
        moved.object.position.x = 50;
        (moved.*play)();
        pass(0.1f);
        EXPECT_EQ(moved.object.position.x, soon);
        pass(0.5f);
        EXPECT_EQ(moved.object.position.x, later);
    }
}

// What is taken over depends on the kind and on isLocal. A turn that isn't local adds up the
// parents, 30 + 40 = 70, while a local one stays 40. ScaleTo takes the object's own 2, 3 although
// isLocal is off, and a punch has no goal to take, so its 7, 7 remains.
TEST_F(TweenPlayers, TakeTheirGoalFromAnObject) {
    Object& parent = scene().child("Parent").at(100, 0).turned(30);
    Object& other = parent.child("Other").at(5, 0).turned(40).scaled(2, 3);
    Vec2 world = other.worldPosition();
    struct Case {
        TweenType kind;
        bool isLocal;
        Vec2 goal;
    };
    for (auto& [kind, isLocal, goal] : {Case{TweenType::MoveTo, true, {5, 0}}, Case{TweenType::MoveFrom, false, world},
                                        Case{TweenType::RotateTo, true, {40, 0}}, Case{TweenType::RotateFrom, false, {70, 0}},
                                        Case{TweenType::ScaleTo, false, {2, 3}}, Case{TweenType::PunchScale, true, {7, 7}}}) {
        auto& tween = player<TweenPlay>([](auto& made) { made.callType = CallType::Manual; });
        tween.tweenType = kind, tween.isLocal = isLocal, tween.tweenValue = {7, 7};
        tween.SetCurrentValuesAsTarget(other);
        EXPECT_FLOAT_EQ(tween.tweenValue.x, goal.x) << int(kind);
        EXPECT_FLOAT_EQ(tween.tweenValue.y, goal.y) << int(kind);
    }
}

// The three movements have the same goal and duration, and two of them carry a callback. None may
// be dropped or merged for being equal to another, or a step waiting for its end would wait
// forever.
TEST_F(TweenPlayers, EachOfTwoEqualMovementsTellsItsEnd) {
    int arrived = 0;
    Object& tool = scene().child("Tool");
    tool.move({100, 0}).in(0.2f);
    for (int i = 0; i < 2; i++) tool.move({100, 0}).in(0.2f).then([&] { arrived++; });
    pass(0.3f);
    EXPECT_EQ(arrived, 2);
}

// The ends are changed after the first movement is over. Switching the component off and on makes
// it begin at the new `from`: halfway from 200 to 300 is 250, whereas going on from 100 would give
// 200.
TEST_F(TweenPlayers, ComponentsPlayAgainWhenSwitchedOnAfterTheirEnd) {
    Object& bar = scene().child("Bar");
    auto& slide = bar.add<PositionTween>([](PositionTween& tween) { tween.to = {100, 0}, tween.duration = 0.2f; });
    pass(0.3f);
    EXPECT_EQ(bar.position.x, 100);
    slide.from = {200, 0}, slide.to = {300, 0};
    slide.disable(), slide.enable();
    pass(0.1f);
    EXPECT_NEAR(bar.position.x, 250, 5);
    pass(0.2f);
    EXPECT_EQ(bar.position.x, 300);
}

// A way back looks like the way there played backwards if its ease is 1 - f(1 - t). InQuad gives
// 0.5625 at 0.75, so the way back has 0.4375 at 0.25, which is what OutQuad gives there. In and
// Out therefore change places, while InOut and Linear are their own mirrors; Spring is left as it
// is.
TEST_F(TweenPlayers, TheWayBackMirrorsTheEase) {
    for (auto [ease, back] : {std::pair{Ease::InQuad, Ease::OutQuad},
                              {Ease::OutExpo, Ease::InExpo},
                              {Ease::InOutCirc, Ease::InOutCirc},
                              {Ease::Linear, Ease::Linear},
                              {Ease::Spring, Ease::Spring},
                              {Ease::OutBounce, Ease::InBounce},
                              {Ease::InBack, Ease::OutBack},
                              {Ease::OutElastic, Ease::InElastic}})
        EXPECT_EQ(mirrored(ease), back) << int(ease);
}
