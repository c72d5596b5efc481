// Who touches whom, and who hears of it.
#include "stage.h"

// Notes whom it met, as in "Cloth + Spot".
class Feeler : public Behaviour {
public:
    std::function<void()> onTouch = [] {};
    // The note is written before onTouch runs, so it is there even if that handler destroys one of
    // the two.
    void touched(Collider& other) override { note(object.name + " + " + other.object.name), onTouch(); }
};

// Cloth begins 200 away from Spot and both are 40 wide, so nothing meets until a test moves
// something.
class Touching : public Stage {
protected:
    Feeler& feeler(const std::string& name, Vec2 place) { return scene().child(name).at(place).box(40, 40).add<Feeler>(); }
    Feeler& cloth = feeler("Cloth", {-200, 0});
    Object& spot = scene().child("Spot").box(40, 40);
};

TEST_F(Touching, BothSidesHearWhateverTheFirstOneDoes) {
    Feeler& dirt = feeler("Dirt", {});
    Feeler& second = dirt.object.add<Feeler>();
    second.enabled = false; // hears it all the same
    // The handler takes both sides out of play in the middle of the meeting, and Dirt's two
    // feelers must still hear of it.
    cloth.onTouch = [&] {
        cloth.object.get<Collider>().disable();
        dirt.object.destroy();
    };
    cloth.object.at(0, 30);
    spot.destroy();
    step();
    EXPECT_EQ(told(), "Cloth + Dirt, Dirt + Cloth, Dirt + Cloth");
    step(3);
    EXPECT_EQ(told(), "");
}

TEST_F(Touching, SwitchingAndShowingCountAnew) {
    cloth.object.at(0, 0);
    step();
    EXPECT_EQ(told(), "Cloth + Spot");
    Collider& collider = spot.get<Collider>();
    // Each pair ends the overlap in one way and brings it back, which has to count as a new
    // meeting.
    for (auto [off, on] : std::vector<std::pair<std::function<void()>, std::function<void()>>>{
             {[&] { collider.disable(); }, [&] { collider.enable(); }},
             {[&] { spot.hide(); }, [&] { spot.show(); }},
             {[&] { spot.at(300, 0); }, [&] { spot.at(0, 0); }},
             {[&] { cloth.object.scaled(0); }, [&] { cloth.object.scaled(1); }}}) {
        off();
        step();
        EXPECT_EQ(told(), "");
        on();
        step();
        EXPECT_EQ(told(), "Cloth + Spot");
    }
    cloth.object.moveTo(scene().world); // drawn elsewhere, but still there
    scene().toFront();
    step(2);
    EXPECT_EQ(told(), "");
}

TEST_F(Touching, WithoutTimeNothingMeets) {
    run.timeScale = 0;
    cloth.object.at(0, 0);
    pass(1);
    EXPECT_EQ(told(), "");
}

TEST_F(Touching, ShapesTurnAndScaleWithTheirObject) {
    // The stick covers x from 0 to 200, and the ball's centre lies 10 right of its object. Turned
    // by 30 degrees, the stick leaves (190, 0) and passes within 7 of (160, 100).
    Object& stick = scene().child("Stick").box(200, 10, {100, 0});
    Object& ball = scene().child("Ball").circle(20, {10, 0});
    auto meet = [&] { return overlap(stick.get<Collider>().shape(), ball.get<Collider>().shape()); };
    ball.at(180, 0);
    EXPECT_TRUE(meet());
    stick.turned(30);
    EXPECT_FALSE(meet());
    ball.at(150, 100);
    EXPECT_TRUE(meet());
    stick.turned(0).scaled(-1, 1);
    EXPECT_FALSE(meet());
    // The mirrored stick reaches from -200 to 0 and up to 5; the ball, centred at 24 with radius
    // 20, reaches down to 4. At half size it ends at 14.
    ball.at(-180, 24);
    EXPECT_TRUE(meet());
    ball.scaled(0.5f);
    EXPECT_FALSE(meet());
}

TEST_F(Touching, AnOverlapAlreadyThereCountsAtPickUp) {
    cloth.object.at(10, 0);
    step();
    // Throws away the first meeting, so that the note below can only come from the pick-up.
    told();
    run.pointer.take(cloth.object);
    step();
    EXPECT_EQ(told(), "Cloth + Spot");
}
