// Timed sequences and calls: to the step, and only as long as they should.
#include "stage.h"

class Timer : public Behaviour {
public:
    std::map<std::string, std::vector<long>> heard; // in which steps
    // Notes the number of the step, not the time, so that tests can compare exactly.
    void hear(std::string what) { heard[what].push_back(game().steps); }

    Routine sequence() {
        hear("begin");
        co_await seconds(0.5f);
        hear("half");
        // A wait of nothing still lasts until the next step.
        co_await seconds(0);
        hear("next");
        // The outer routine goes on in the same step in which the inner one ends.
        co_await part(0.1f);
        co_await nextStep();
        hear("end");
    }
    // The time is taken by value, because the routine lives on after the caller's argument is
    // gone.
    Routine part(float time) {
        co_await seconds(time);
        hear("part");
    }
    Routine real() {
        co_await realSeconds(0.1f);
        hear("real");
    }
    Routine hiding() {
        // Hiding ends the routine only at its next wait, so the line after it still runs.
        object.hide();
        hear("still in the same step");
        co_await seconds(0);
        hear("never");
    }
    Routine clumsy() {
        co_await stumble();
        hear("never");
    }
    Routine careful() {
        try {
            co_await clumsy();
        } catch (const NothingThere&) {
            hear("caught");
        }
        co_await seconds(0);
        hear("goes on");
    }
    Routine stumble() {
        co_await seconds(0);
        Ref<Object>()->hide();
    }
    void call() { hear("call"); }
    void thrice() {
        hear("thrice");
        // Cancels the repetition from within its own call, in the middle of a step that has more
        // calls due.
        if (heard["thrice"].size() == 3) cancel<&Timer::thrice>();
    }
};

class Routines : public Stage {
protected:
    Timer& timer = scene().child("Timer").add<Timer>();
    long begin = run.steps;
    std::vector<long> steps(const std::string& what) {
        // A copy, so that the notes keep their absolute numbers. A name never heard gives an empty
        // list.
        auto all = timer.heard[what];
        for (long& one : all) one -= begin;
        return all;
    }
    using Steps = std::vector<long>;
};

// There are 120 steps to a second: 0.5 s ends at step 60, the empty wait at 61, 0.1 s more at 73,
// and one step later comes the end.
TEST_F(Routines, WaitsEndAtTheFirstStepThatReachesTheirTime) {
    timer.start<&Timer::sequence>();
    EXPECT_EQ(steps("begin"), Steps{0});
    step(100);
    EXPECT_EQ(steps("half"), Steps{60});
    EXPECT_EQ(steps("next"), Steps{61});
    EXPECT_EQ(steps("part"), Steps{73});
    EXPECT_EQ(steps("end"), Steps{74});
}

TEST_F(Routines, TheTimeScaleStretchesAndStopsThem) {
    run.timeScale = 0.5f;
    // Delay and inner wait are both 0.1 s, or 12 steps each. At half speed that makes 24 and 24,
    // so 48.
    timer.later<&Timer::part>(0.1f, 0.1f);
    step(50);
    EXPECT_EQ(steps("part"), Steps{48});
    run.timeScale = 0;
    begin = run.steps;
    timer.start<&Timer::sequence>();
    timer.start<&Timer::real>();
    // A delay of 0 needs no time to pass, so the call comes in the next step even when time stands
    // still.
    timer.later<&Timer::hear>(0, std::string("at once"));
    step(200);
    EXPECT_EQ(steps("real"), Steps{12});
    EXPECT_EQ(steps("at once"), Steps{1});
    EXPECT_EQ(steps("half"), Steps{});
}

// The due times are counted from the first call, not from the step in which the last one happened.
// Steps 60, 69, 77 and 86 therefore follow 60, 68.4, 76.8 and 85.2, and the rounding does not add
// up.
TEST_F(Routines, RepeatedCallsKeepTheirGrid) {
    timer.repeat<&Timer::call>(0.5f, 0.07f); // 8.4 steps
    timer.repeat<&Timer::thrice>(0, 0.002f); // several in a step
    pass(0.5f + 0.07f * 100 + 0.001f);
    auto calls = steps("call");
    ASSERT_EQ(calls.size(), 101u);
    // The small deduction keeps a product such as 42.0000001 from being rounded up to the next
    // step.
    for (size_t i = 0; i < calls.size(); i++) EXPECT_EQ(calls[i], std::ceil(60 + 8.4 * double(i) - 1e-3)) << i;
    EXPECT_EQ(steps("thrice"), (Steps{1, 1, 1}));
}

// Hiding ends running routines and keeps new ones from starting, but plain delayed calls still
// come. The delayed part is a routine, so it leaves a line in the log instead.
TEST_F(Routines, HidingEndsThemButNotTheirStepNorCalls) {
    timer.start<&Timer::sequence>();
    timer.later<&Timer::call>(0.3f);
    timer.later<&Timer::part>(0.3f, 0.0f);
    timer.start<&Timer::hiding>();
    EXPECT_EQ(steps("still in the same step").size(), 1u);
    pass(0.4f);
    EXPECT_EQ(steps("call").size(), 1u);
    EXPECT_TRUE(wasLogged("'Timer' is hidden and does not start a routine of Timer"));
    timer.object.show();
    pass(1);
    EXPECT_EQ(steps("half"), Steps{}) << "ended for good";
    EXPECT_EQ(steps("never"), Steps{});

    timer.repeat<&Timer::call>(0.1f, 0.1f);
    timer.object.destroy();
    pass(1);
    EXPECT_EQ(errorsLogged(), 1) << "only that it was hidden";
}

// The stop takes both copies on this Timer and leaves the one on its neighbour, though both sit on
// the same object.
TEST_F(Routines, StoppingEndsAllCopiesOnThatBehaviourOnly) {
    Timer& other = timer.object.add<Timer>();
    for (Timer* one : {&timer, &timer, &other}) one->start<&Timer::part>(0.1f);
    timer.start<&Timer::real>();
    timer.stop<&Timer::part>();
    timer.disable();
    pass(0.2f);
    EXPECT_EQ(steps("part"), Steps{});
    EXPECT_EQ(steps("real"), Steps{12}) << "a disabled behaviour's routines go on";
    EXPECT_EQ(other.heard["part"].size(), 1u);
}

// A fault climbs through the waiting routines until one catches it. Caught, it leaves no error
// behind. Uncaught, it is logged once and ends that chain, while a separate routine on the same
// behaviour goes on.
TEST_F(Routines, AFaultInAPartEndsTheWholeUnlessItIsCaught) {
    timer.start<&Timer::careful>();
    step(3);
    EXPECT_EQ(steps("caught"), Steps{1});
    EXPECT_EQ(steps("goes on"), Steps{2});
    EXPECT_EQ(errorsLogged(), 0);
    timer.start<&Timer::clumsy>();
    timer.start<&Timer::part>(0.1f);
    pass(0.2f);
    EXPECT_EQ(errorsLogged(), 1);
    EXPECT_TRUE(wasLogged("Timer of 'Timer': there is no Object"));
    EXPECT_EQ(steps("never"), Steps{});
    EXPECT_EQ(steps("part").size(), 1u);
}
