#include "tween/tween-player.h"
#include "stage.h"

class TweenPlayers : public Stage {
protected:
    template <class T> T& player(const std::function<void(T&)>& configure) {
        return spawn(scene(), "Moved", [&](Object& object) {
                   object.at(10, 20);
                   configure(object.add<T>());
               }).template get<T>();
    }
};

TEST_F(TweenPlayers, PlaysByItselfWhenItIsTold) {
    struct Case {
        CallType when;
        float afterCreation, afterShowingAgain;
    };
    for (auto& [when, first, second] : {Case{CallType::OnCreation, 100, 10}, Case{CallType::OnActivation, 100, 100},
                                        Case{CallType::Manual, 10, 10}}) {
        auto& moved = player<TweenPlayer>([&](TweenPlayer& tween) {
            tween.callType = when;
            tween.tweenValue = {100, 20, 0};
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
        pass(0.4f);
        EXPECT_EQ(moved.object.position.x, second);
        moved.object.destroy();
    }
}

TEST_F(TweenPlayers, ReversePlaysReturnToTheBeginningOrRepeat) {
    struct Case {
        TweenType kind;
        Vec2 position;
        float turn, size;
    };
    for (auto& [kind, position, turn, size] :
         {Case{TweenType::MoveTo, {10, 20}, 0, 1}, Case{TweenType::RotateTo, {10, 20}, 0, 1},
          Case{TweenType::ScaleTo, {10, 20}, 0, 1}, Case{TweenType::PunchPosition, {10, 20}, 0, 1},
          Case{TweenType::ShakeScale, {10, 20}, 0, 1}, Case{TweenType::RotateAdd, {10, 20}, 3, 1},
          Case{TweenType::MoveAdd, {14, 24}, 0, 1}}) {
        auto& moved = player<TweenPlayer_Injection>([&](TweenPlayer_Injection& tween) {
            tween.callType = CallType::Manual;
            tween.tweenType = kind;
            tween.tweenValue = {2, 2, 3};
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

TEST_F(TweenPlayers, EventsComeAtTheirMoment) {
    struct Case {
        CallbackTrigger trigger;
        int atStart, atEnd;
    };
    for (auto& [trigger, atStart, atEnd] : {Case{CallbackTrigger::onstart, 1, 1}, Case{CallbackTrigger::onupdate, 1, 11},
                                            Case{CallbackTrigger::oncomplete, 0, 1}}) {
        int forward = 0, back = 0;
        auto& moved = player<Injection::TweenPlay>([&](Injection::TweenPlay& tween) {
            tween.callType = CallType::Manual;
            tween.tweenValue = {100, 0, 0};
            tween.duration = 0.1f;
            tween.forwardCallbackTrigger = tween.reverseCallbackTrigger = trigger;
            tween.forwardEventCallbacks += [&] { forward++; };
            tween.reverseEventCallbacks += [&] { back++; };
        });
        moved.PlayTween();
        step();
        EXPECT_EQ(forward, atStart);
        pass(0.2f);
        EXPECT_EQ(forward, atEnd);
        EXPECT_EQ(back, 0);
        moved.PlayTweenReverse();
        pass(0.2f);
        EXPECT_EQ(forward, atEnd);
        EXPECT_EQ(back, atEnd);
    }
}

TEST_F(TweenPlayers, ShowingPutsBackWhatTheirKindMoves) {
    auto configure = [](TweenPlayerBase& tween) {
        tween.callType = CallType::OnActivation;
        tween.playFromInitialValues = true;
        tween.tweenType = TweenType::PunchScale;
        tween.duration = 0.1f;
    };
    auto& general = player<TweenPlayer>(configure);
    auto& own = player<Injection::TweenPlay>(configure);
    for (Object* object : {&general.object, &own.object}) {
        object->hide();
        object->position = {50, 50};
        object->scale = {3, 3};
        object->show();
        EXPECT_EQ(object->scale.x, 1);
    }
    EXPECT_EQ(general.object.position.x, 10);
    EXPECT_EQ(own.object.position.x, 50);
}

TEST_F(TweenPlayers, TheWayBackMirrorsTheEase) {
    for (auto [ease, back] : {std::pair{Ease::InQuad, Ease::OutQuad}, {Ease::OutExpo, Ease::InExpo},
                              {Ease::InOutCirc, Ease::InOutCirc}, {Ease::Linear, Ease::Linear},
                              {Ease::Spring, Ease::Spring}, {Ease::OutBounce, Ease::InBounce},
                              {Ease::InBack, Ease::OutBack}, {Ease::OutElastic, Ease::InElastic}})
        EXPECT_EQ(mirrored(ease), back) << int(ease);
}
