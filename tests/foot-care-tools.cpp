// The foot care: tools that take hold, which tell a pull from a swipe and a slow finger from a quick one, and random feet.
#include "modes/hyper_foot_care/limbs.h"
#include "modes/hyper_foot_care/result.h"
#include "shell/level-end.h"
#include "stage.h"

using namespace HyperFootCare;

// Plays foot and hand treatments with a simulated finger and checks what gets treated, pulled out
// or washed away. offer starts a scene and leaves the running treatment and its tool in two fields
// that the helpers share, so it has to come before a test asks for the current step or presses on
// the tool. Strokes are fed to the pointer one position per step, so their speed is their length
// over the time given to glide. glide goes on from the pointer's last position and therefore
// relies on the press or glide before it, while pull and bring are whole gestures that end with
// the finger up.
class Holding : public Stage {
protected:
    Ref<Treatment> treatment;
    Ref<Object> tool;

    void offer(const std::string& name, const std::function<std::vector<StepEntry>(Object& limb)>& care) {
        play([&](Scene& scene) { treatment = treat(scene, addTray(scene, 1), care(scene.child("Limb")), 0); });
        pass(1.2f);
        tool = findObject(name);
    }
    void offerFoot(const std::string& name, int level) {
        offer(name, [level](Object& foot) { return careForFoot(foot, "boy", level); });
    }
    // Goes by the treatment's own index, so the same call gives another step once one is finished.
    // at() checks the range and fails loudly when the index lies past the last step.
    const Step& now() const { return *treatment->steps.at(treatment->now); }
    // The lowest, which the tool doesn't pass on its way to another one.
    Ref<Object> nextThing() const {
        // False sorts before true, so what is untreated comes first, and then the smaller y:
        // (false, -50) goes before (false, 20), and both before (true, -90).
        auto order = [](const Step::Target& target) { return std::pair(target.treated, target.object->worldPosition().y); };
        // The parent of the target's object is handed back, not the target. There has to be at
        // least one target, or there is nothing to dereference.
        return *std::ranges::min_element(now().targets, {}, order)->object->parent;
    }
    static Vec2 place(const Ref<Object>& object) { return toCanvas(*object, object->worldPosition()); }

    void finger(Vec2 to, bool down = true) {
        run.pointer.feed(to, down);
        step();
    }
    void lift() { finger(run.pointer.position, false), step(2); }
    // Takes a way, not a place. The positions are reckoned from the start, so rounding doesn't add
    // up and the last one is exactly from + way; a time shorter than one step gives a single jump.
    void glide(Vec2 way, float seconds) {
        Vec2 from = run.pointer.position;
        int steps = std::max(1, int(seconds / stepLength));
        for (int i = 1; i <= steps; i++) finger(from + way * (float(i) / float(steps)));
    }
    // The finger comes to the place while it is still up, so the press begins there and isn't a
    // drag from where the pointer was before.
    void press(Vec2 at) { finger(at, false), finger(at); }
    void pull(Vec2 way, float seconds) {
        press({-100, -300}); // wherever that is
        glide(way, seconds);
        lift();
    }
    // With a stroke that goes on for a moment.
    void bring(const Ref<Object>& target) {
        press(place(tool));
        // The finger has just pressed on the tool, so taking place(tool) away makes the glide end
        // at the place from which the tool reaches the target.
        glide(Hand::fingerBelow(place(target)) - place(tool), 0.5f);
        glide({200, 0}, 0.1f);
        lift();
        pass(0.5f);
    }
};

// The finger stops under the hair and goes up without the sideways stroke that bring adds, so
// touching alone has to be enough.
TEST_F(Holding, AHairThatTheTrimmerOnlyTouchesSparklesToo) {
    offerFoot("Trimmer", 0);
    press(place(tool));
    glide(Hand::fingerBelow(place(nextThing())) - place(tool), 0.5f), lift();
    pass(0.2f);
    EXPECT_TRUE(scene()["Sparks"].shown());
}

TEST_F(Holding, AHairGoesThatOnlyTheFingerHasPassed) {
    for (float above : {-10.0f, 0.0f, 15.0f}) {
        offerFoot("Trimmer", 0);
        press(place(tool));
        for (auto& hair : now().targets) {
            // The finger itself goes past the hair, 10 below it, level with it or 15 above it,
            // from 90 on the left to 90 on the right. It stays down from one hair to the next.
            glide(place(hair.object) + Vec2{-90, above} - run.pointer.position, 0.3f);
            glide({180, 0}, 0.2f);
            EXPECT_TRUE(hair.treated) << above;
        }
        lift();
    }
}

// Takes just one row out of the care, so that this step has its turn at once.
static std::vector<StepEntry> scrubbing(Object& foot) { return {careForFoot(foot, "boy", 1)[1]}; }
static std::vector<StepEntry> creaming(Object& hand) { return {careForHand(hand, "boy")[1]}; }

TEST_F(Holding, WhatWorksWhereItPassesIsShownToBeRubbed) {
    for (auto care : {scrubbing, creaming}) {
        offer("", care);
        EXPECT_EQ(hint().shown.gesture, Hint::Wipe) << now().name;
    }
}

// The nails are done in one stroke: the finger rests 1.5 s under each and isn't lifted in between.
TEST_F(Holding, ABrushCleansEachNailOnWhichItRests) {
    offer("Scrubber", scrubbing);
    press(place(tool));
    for (auto& nail : now().targets) {
        glide(Hand::fingerBelow(place(nail.object)) - run.pointer.position, 0.3f);
        pass(1.5f);
        EXPECT_TRUE(nail.treated);
    }
    lift();
}

TEST_F(Holding, PickersTellASlowPullFromAQuickOne) {
    offerFoot("GlassPicker", 3);
    // The cases share one treatment, so their order matters. The twitch makes 8 in 0.2 s and the
    // slow pull 15 in 0.4 s, about 40 a second each; the same slow pull fails at first and
    // succeeds when it is repeated. The quick one makes 1000 a second and succeeds at once.
    struct {
        const char* pull;
        Vec2 way;
        float seconds;
        bool out;
    } cases[]{{"a twitch", {0, 8}, 0.2f, false},
              {"a slow one", {0, 15}, 0.4f, false},
              {"another slow one", {0, 15}, 0.4f, true},
              {"a quick one", {0, 150}, 0.15f, true}};
    for (auto& one : cases) {
        // After a pull that failed the tool still holds its piece, so a new one is brought only
        // when the last is out.
        if (!now().worksUnheld()) bring(nextThing());
        ASSERT_TRUE(now().worksUnheld()) << one.pull;
        pull(one.way, one.seconds);
        pass(0.5f);
        EXPECT_EQ(!now().worksUnheld(), one.out) << one.pull;
    }
    pass(1.5f);
    EXPECT_TRUE(findObject("PinPicker"));
}

TEST_F(Holding, WhatIsPulledOutStaysInTheTweezersUntilTheFingerGoesUp) {
    offerFoot("GlassPicker", 3);
    for (Vec2 way : {Vec2{0, -150}, {150, 50}}) {
        Ref<Object> glass = nextThing();
        bring(glass);
        // Both are noted before the pull: the glass has to end at stuck + way, and the tool has to
        // keep its distance from the glass.
        Vec2 stuck = place(glass), apart = place(tool) - stuck;
        press({-100, -300});
        glide(way, 0.15f);
        pass(1);
        EXPECT_LT(distance(place(glass), stuck + way), 5);
        EXPECT_LT(distance(place(tool) - place(glass), apart), 1);
        lift(), pass(1.5f);
        EXPECT_EQ(glass->alpha, 0);
    }
}

TEST_F(Holding, OnlyWhatThePickerHoldsIsPulledOut) {
    offerFoot("GlassPicker", 3);
    Ref<Object> first = findObject("Glass1"), second = findObject("Glass2");
    // Puts the second piece almost on top of the first, so that the picker reaches both and has to
    // choose.
    second->setWorldPosition(first->worldPosition() + Vec2{0.1f, 0});
    bring(first);
    pull({0, 150}, 0.15f);
    pass(1.5f);
    EXPECT_EQ(std::ranges::count(now().targets, true, &Step::Target::treated), 1);
    // Either piece may be the one that was gripped, so the sum is checked and not which one is
    // gone.
    EXPECT_EQ((first->alpha > 0) + (second->alpha > 0), 1);
}

TEST_F(Holding, TweezersThatAreLetGoHalfwayStayWhereTheyAre) {
    offerFoot("Tweezer", 2);
    Ref<Object> pimple = findObject("Pimple");
    bring(pimple);
    // The finger presses far away from the tool, which has to work on without being touched
    // itself.
    press({-300, 300});
    pass(0.5f);
    lift();
    Vec2 held = place(tool);
    pass(1);
    float size = pimple->scale.x;
    EXPECT_LT(size, 0.9f);
    press({-300, 300}), glide({100, 0}, 0.2f);
    // A new press elsewhere mustn't make the tool jump to the finger.
    EXPECT_LT(distance(place(tool), held), 10);
    pass(0.3f);
    EXPECT_LT(pimple->scale.x, size) << "it goes on";
    pass(3);
    EXPECT_EQ(pimple->alpha, 0);
    EXPECT_TRUE(findObject("Soap"));
}

TEST_F(Holding, ShortSwipesShakeTheGumAndAFlickSendsItAway) {
    offer("Clipper", [](Object& hand) { return careForHand(hand, "boy"); });
    Ref<Object> gum = findObject("Pimple");
    bring(gum);
    ASSERT_TRUE(now().worksUnheld()) << "the press that brought it doesn't flick";
    // These swipes make 30 in 0.2 s, 150 a second. They change the gum's scale, but a second later
    // the tool still holds it.
    for (Vec2 way : {Vec2{30, 0}, {0, 30}}) {
        pull(way, 0.2f);
        EXPECT_NE(gum->scale, (Vec2{1, 1}));
        pass(1);
        EXPECT_TRUE(now().worksUnheld());
    }
    // About 127 in 0.1 s, roughly eight times as quick as the swipes before.
    pull({90, 90}, 0.1f);
    EXPECT_FALSE(now().worksUnheld());
    pass(2);
    EXPECT_TRUE(findObject("RashCream"));
}

TEST_F(Holding, SoapIsDoneWithWhenAllIsFoam) {
    offerFoot("Soap", 6);
    Vec2 dirt = Hand::fingerBelow(place(findObject("Dirt")));
    press(place(tool));
    glide(dirt - place(tool), 0.5f);
    auto shown = [&] {
        int dabs = 0;
        for (int i = 1; i <= 12; i++) dabs += bool(findObject("Foam" + std::to_string(i)));
        return dabs;
    };
    // Rubs to and fro by 200 until the step is over. The name is asked as well, because now()
    // moves on to the next step, which may have its turn by then.
    for (float way = 200; now().itsTurn() && now().name == "Soap"; way = -way) {
        // As long as the step lasts a dab has to be missing, so the twelfth is what ends it.
        EXPECT_LT(shown(), 12);
        glide({way, 0}, 0.2f);
    }
    EXPECT_EQ(shown(), 12);
}

TEST_F(Holding, OnePassOfTheShowerTakesAllFoamAway) {
    for (float seconds : {0.2f, 1.0f}) {
        offer("Shower", [](Object& foot) -> std::vector<StepEntry> {
            StepEntry shower = careForFoot(foot, "boy", 0)[2];
            // The shower is played alone, so the foam that it has to wash away is laid here.
            for (int i = 1; i <= 12; i++) foot["Foam" + std::to_string(i)].show().scaled(0.5f);
            return {shower};
        });
        Vec2 foam = Hand::fingerBelow(place(findObject("Dirt")));
        press(place(tool));
        // The pass runs from 170 left of the dirt to 170 right of it, once at 1700 a second and
        // once at 340.
        glide(foam - Vec2{170, 0} - place(tool), 0.4f), glide({340, 0}, seconds);
        lift(), pass(1);
        EXPECT_FALSE(treatment->current()) << seconds;
    }
}

TEST_F(Holding, ASpecialCustomerPaysWithTheLastMove) {
    specialCustomer = true;
    run.load("Gameplay_Hyper");
    pass(1);
    lastMove(); // the game may be closed before the result is there
    EXPECT_EQ(store().getInt("TotalCoins"), 200);
    EXPECT_GE(store().getInt("Coins"), 150);
    EXPECT_FALSE(store().has("CurrentLevelIndex_Hyper"));
    pass(1);
    levelComplete();
    pass(2);
    // The sum was already 200 right after the last move, so finishing the level mustn't pay it a
    // second time.
    EXPECT_EQ(store().getInt("TotalCoins"), 200);
}

TEST_F(Holding, FeetByChanceNeedEachToolAsOftenAndWaterWithSoap) {
    std::map<std::string, int> needed;
    for (int i = 0; i < 1000; i++) {
        Object& foot = scene().child("Limb");
        Names tools;
        for (auto& row : careForFoot(foot, "boy", footLevels))
            if (row.name != "Turn") tools.push_back(row.name);
        // The next round starts with a new limb, without what this care has put on it.
        foot.destroy();
        ASSERT_FALSE(tools.empty());
        ASSERT_EQ(std::set(tools.begin(), tools.end()).size(), tools.size());
        for (auto [first, second] : {std::pair{"Soap", "Shower"}, {"NailCutter", "Scrubber"}}) {
            auto before = std::ranges::find(tools, first), after = std::ranges::find(tools, second);
            ASSERT_EQ(before == tools.end(), after == tools.end());
            // The second of a pair has to follow directly on the first; the line before has made
            // sure that both are there or neither.
            ASSERT_TRUE(before == tools.end() || after - before == 1);
        }
        needed[tools[0]]++;
    }
    // What is counted is the tool that comes first, and 4 x 125 + 2 x 250 makes the 1000 rounds.
    // It is as if eight tools had equal shares and the first of a pair also got its partner's.
    for (const char* alone : {"Trimmer", "Tweezer", "GlassPicker", "PinPicker"}) EXPECT_NEAR(needed[alone], 125, 40) << alone;
    for (const char* withPartner : {"Soap", "NailCutter"}) EXPECT_NEAR(needed[withPartner], 250, 50) << withPartner;
}
