// A clumsy doctor lets his tools go anywhere, snatches at them on their way home and pulls at them while they
// work. The check-up takes it calmly.
#include "modes/injection/check-up.h"
#include "engine/script.h"
#include "stage.h"

using namespace Injection_Module;

// Plays the whole check-up once for each patient, from the cuff to the tablet, and expects the
// right scene to follow without logged errors. Each tool but the tablet goes through treat(),
// which drops it in the wrong place, disturbs its flight home, then uses it properly and disturbs
// it again. The order of the tools is that of the scene, and until() waits for the button that
// closes one part before the next begins.
class CheckUp : public Stage, public testing::WithParamInterface<int> {
protected:
    void swipe(Vec2 from, Vec2 to) {
        pointer().feed(from, true), step(3);
        pointer().feed(to, true), step(3);
        pointer().feed(to, false), step(3);
    }
    void until(const std::string& name) {
        // Gives up after 20 * 120 = 2400 steps without failing by itself.
        for (int i = 0; i < 20 * 120 && !findInSight(name); i++) step();
        pass(0.5f);
    }
    void treat(const std::string& name, const std::string& targetName) {
        auto& tool = scene()[name].get<CheckUpTool>();
        Object& target = scene()[targetName];
        // The pointer is fed canvas units, so world positions are divided first.
        auto canvas = [](const Object& object) { return object.worldPosition() / canvasUnit; };

        hand.pull(name, {0, 150});
        EXPECT_TRUE(tool.canMove) << name;
        // The tool's place is read anew for each swipe, because it moves between them.
        for (int i = 0; i < 4; i++) swipe(canvas(tool.object), canvas(target)); // it is flying home
        EXPECT_TRUE(tool.canMove) << name << " was caught in its flight";
        pass(0.5f);
        EXPECT_NEAR(distance(tool.object.position, tool.stationartyPos), 0, 0.1f) << name;

        hand.drag(name, targetName);
        EXPECT_FALSE(tool.canMove) << name;
        pass(0.35f);
        // By now the tool has settled on its target, so even the smallest shift by the swipe
        // breaks the exact comparison.
        Vec2 placed = tool.object.position;
        swipe(canvas(tool.object), {0, 0}); // it works now
        EXPECT_EQ(tool.object.position, placed) << name;
    }
    PlayerHand hand{[this] { step(); }};
};

TEST_P(CheckUp, EndsWithAnyHand) {
    // The patient is chosen before the scene loads, so that it starts with this one.
    StaticVariables::CharacterSelect = GetParam();
    run.load("GamePlay1_Injection");
    pass(0.1f);

    treat("Cuff", "BpCollider");
    pass(1);
    for (int i = 0; i < 7; i++) hand.tap("Pump");
    until("ReportOk");
    hand.tap("ReportOk");
    pass(1);
    treat("Thermometer", "TemperatueColl");
    until("ReportOk");
    hand.tap("ReportOk");
    pass(1);
    treat("Stethoscope", "SthethColl");
    until("HalfTimeClose");
    hand.tap("HalfTimeClose");
    pass(2);
    treat("Mask", "OxygenColl");
    pass(4);
    (*MiniGameController::instance)->OnGame = {}; // over as soon as it begins
    hand.drag("Tablet", "TabletColl");
    pass(3.2f);
    // Patient 1 goes on to GamePlay4_Injection, patients 2 to 5 to WristGamePlay2.
    EXPECT_EQ(run.sceneName, GetParam() == 1 ? "GamePlay4_Injection" : "WristGamePlay2");
    EXPECT_EQ(errorsLogged(), 0);
}
// Range leaves out its end, which gives the patients 1 to 5.
INSTANTIATE_TEST_SUITE_P(Patients, CheckUp, testing::Range(1, 6));
