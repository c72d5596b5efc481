// The foot care: tools that take hold, which tell a pull from a swipe and a slow finger from a quick one, and random feet.
#include "modes/hyper_foot_care/foot.h"
#include "kit/treatment.h"
#include "modes/hyper_foot_care/latching.h"
#include "modes/hyper_foot_care/screens.h"
#include "shell/level-end.h"
#include "stage.h"

using namespace HyperFootCare;

namespace {
struct FirstOfMany : Leader {
    bool isLastStep() const { return false; }
};
} // namespace

class Holding : public Stage {
protected:
    using Picker = HyperFootCare::Picker; // not that of a selection screen
    int ended = 0;
    Ref<Object> tool;

    // A sole with everything on it, and one tool.
    void offer(const std::function<Placed(Tray&, Object& sole)>& add) {
        play([&](Scene& scene) {
            Leader& lead = scene.add<FirstOfMany>();
            lead.toolCanWork = true;
            lead.CallNextTool += [this] { ended++; };
            lead.limb = scene.child("Sole");
            Placed placed = add(addTray(scene, 1), *lead.limb);
            placed.region->show();
            tool = placed.tool->show();
        });
        pass(0.7f);
    }
    static Vec2 place(const Ref<Object>& object) { return toCanvas(*object, object->worldPosition()); }

    void finger(Vec2 to, bool down = true) {
        run.pointer.feed(to, down);
        step();
    }
    void lift() { finger(run.pointer.position, false), step(2); }
    void glide(Vec2 way, float seconds) {
        Vec2 from = run.pointer.position;
        int steps = std::max(1, int(seconds / stepLength));
        for (int i = 1; i <= steps; i++) finger(from + way * (float(i) / float(steps)));
    }
    void pull(Vec2 way, float seconds) {
        finger(place(tool), false), finger(place(tool));
        glide(way, seconds);
        lift();
    }
    // The tool comes under the finger, with its tip above it.
    void bring(const Ref<Object>& target) {
        Vec2 goal = place(target) - MoveMe::aboveFinger;
        finger(goal + Vec2{0, -200}, false), finger(goal + Vec2{0, -200});
        glide({0, 200}, 0.4f);
        lift();
    }
};

TEST_F(Holding, PickersTellASlowPullFromAQuickOne) {
    offer([](Tray& tray, Object& sole) { return addPicker(tray, sole, TagAssigner::Pin); });
    auto& picker = tool->get<Picker>();
    ASSERT_EQ(picker.TotalObjectCount, 2);
    struct {
        const char* pull;
        Vec2 way;
        float seconds;
        bool out;
    } cases[]{{"a twitch", {0, 8}, 0.2f, false}, {"a slow one", {0, 15}, 0.4f, false}, {"another slow one", {0, 15}, 0.4f, true}, {"a quick one", {0, 150}, 0.15f, true}};
    for (auto& one : cases) {
        if (!picker.Collition_Stayed) bring(findObject(picker.TotalObjectCount == 2 ? "Pin1" : "Pin2"));
        ASSERT_TRUE(picker.Collition_Stayed) << one.pull;
        pull(one.way, one.seconds);
        pass(0.5f);
        EXPECT_EQ(!picker.Collition_Stayed, one.out) << one.pull;
    }
    EXPECT_EQ(ended, 0);
    pass(1.3f);
    EXPECT_EQ(ended, 1);
}

TEST_F(Holding, OnlyWhatThePickerHoldsIsPulledOut) {
    offer([](Tray& tray, Object& sole) { return addPicker(tray, sole, TagAssigner::Glass); });
    Ref<Object> first = findObject("Glass1"), second = findObject("Glass2");
    second->parent->setWorldPosition(first->parent->worldPosition() + Vec2{0.1f, 0});
    bring(first);
    pull({0, 150}, 0.15f);
    pass(0.5f);
    auto& picker = tool->get<Picker>();
    EXPECT_EQ(picker.TotalObjectCount, 1);
    EXPECT_NE(first->get<Collider>().enabled, second->get<Collider>().enabled);
    bring(second->get<Collider>().enabled ? second : first);
    pull({0, 150}, 0.15f);
    pass(2);
    EXPECT_EQ(picker.TotalObjectCount, 0);
    EXPECT_EQ(ended, 1);
}

TEST_F(Holding, TweezersThatAreLetGoHalfwayStayWhereTheyAre) {
    offer(addTweezer);
    Ref<Object> monster = findObject("Monster");
    bring(findObject("Pimple"));
    finger(place(tool), false), finger(place(tool));
    pass(0.5f);
    lift();
    Vec2 held = place(tool);
    pass(1);
    float size = monster->scale.x;
    EXPECT_GT(size, 1.1f);
    finger({-300, 300}), glide({100, 0}, 0.2f);
    EXPECT_EQ(place(tool), held);
    EXPECT_GT(monster->scale.x, size) << "it goes on";
    pass(3);
    EXPECT_FALSE(monster->inScene());
    EXPECT_EQ(ended, 1);
    EXPECT_TRUE(leader().ToolCanMove);
}

TEST_F(Holding, ShortSwipesShakeTheMonsterAndAFlickSendsItAway) {
    store().set("CurrentLevelIndex_Hyper", 8);
    run.load("Gameplay_Hyper");
    pass(2);
    tool = findObject("Clipper");
    Ref<Object> monster = findObject("Pimple");
    auto& clamp = findFirst<Treatment>()->steps.front();
    Vec2 goal = place(monster);
    finger(place(tool), false), finger(place(tool));
    glide(goal - place(tool), 0.5f);
    glide({200, 0}, 0.1f);
    lift();
    pass(0.5f);
    ASSERT_TRUE(clamp->works()) << "the press that brought it doesn't flick";
    for (Vec2 way : {Vec2{30, 0}, {0, 30}}) {
        pull(way, 0.2f);
        EXPECT_NE(monster->scale, (Vec2{1, 1}));
        pass(1);
        EXPECT_TRUE(clamp->works());
    }
    pull({90, 90}, 0.1f);
    EXPECT_FALSE(clamp->works());
    pass(2);
    EXPECT_TRUE(findObject("RashCream"));
}

TEST_F(Holding, ASpecialCustomerPaysWithTheLastMove) {
    GameManager_BodyParts::fromnotification_ = true;
    run.load("Gameplay_Hyper");
    pass(1);
    lastMove(); // the game may be closed before the result is there
    EXPECT_EQ(store().getInt("TotalCoins"), 200);
    EXPECT_GE(store().getInt("Coins"), 150);
    EXPECT_FALSE(store().has("CurrentLevelIndex_Hyper"));
    pass(1);
    levelComplete();
    pass(2);
    EXPECT_EQ(store().getInt("TotalCoins"), 200);
}

TEST(RandomFeet, NeedNoToolTwiceAndNoWaterWithoutSoap) {
    Game run({}, 5);
    using enum Tool_Hyper::ToolName;
    for (int i = 0; i < 1000; i++) {
        auto steps = GenerateRandomGameplay().gameplays;
        ASSERT_FALSE(steps.empty());
        ASSERT_EQ(std::set(steps.begin(), steps.end()).size(), steps.size());
        for (auto [first, second] : {std::pair{Soap, Water}, {NailCutter, Scrubber}}) {
            auto before = std::ranges::find(steps, first), after = std::ranges::find(steps, second);
            ASSERT_EQ(before == steps.end(), after == steps.end());
            if (before == steps.end()) continue;
            ASSERT_EQ(after - before, 1);
        }
    }
}
