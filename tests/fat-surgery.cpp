// The fat surgery: what its scripts can't press.
#include "stage.h"

// Presses the stethoscope before its turn and checks that it swells by more than a tenth, then
// returns to its size and never follows the finger.
class FatSurgeryTools : public Stage {};

TEST_F(FatSurgeryTools, SwellWhenTheyArePressedTooEarlyAndStayWhereTheyAre) {
    run.load("FatGamePlay1");
    pass(4);
    Ref<Object> tool = findObject("Stethoscope");
    Vec2 home = tool->worldPosition(), size = tool->scale;
    run.pointer.feed(toCanvas(*tool, home), true), pass(0.1f);
    EXPECT_GT(tool->scale.x, size.x * 1.1f);
    run.pointer.feed({0, 0}, true), pass(0.3f);
    EXPECT_EQ(tool->worldPosition(), home);
    EXPECT_EQ(tool->scale, size);
}
