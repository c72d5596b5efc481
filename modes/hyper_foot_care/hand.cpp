// The care of a hand: a pimple is squeezed out, then each sore place gets its cream.
#include "brush.h"
#include "grip.h"
#include "kit/sounds.h"
#include "limbs.h"

namespace HyperFootCare {

// Short swipes press the pimple, and a quick one presses it out.
class Clamp : public Grip {
    // Each round waits for a pull beyond 20. One that measures 50 or more ends the loop; a shorter
    // one only shakes the pimple, sideways if x passed 20: (30, 10) is 32 long and shakes it
    // sideways, (5, 30) upright.
    Routine hold(Object& pimple) override {
        constexpr Vec2 toTheSide{100, 100};
        for (;;) {
            co_await pull(toTheSide, 20);
            if (way.length() >= 50) break;
            Tween(pimple, Tween::PunchScale, std::abs(way.x) > 20 ? Vec2{0.35f, 0} : Vec2{0, 0.35f}).in(0.5f);
            playSound("pump-click");
        }
        playSound("level-1-pop");
        // Flight and shrinking run side by side and aren't awaited, so the spot counts as treated
        // while the pimple is still flying.
        pimple.move({70, 70}).in(1);
        pimple.grow(0).in(1);
    }
};

// Sore and cream lie on the same place, and their names tie them to the row: "Rash" is cleared
// while "RashSpread" is brought by the tool "RashCream".
static StepEntry spread(Object& hand, const std::string& sore, const std::string& colour, const Picture& picture, Vec2 place) {
    const std::string cream = sore + "Spread";
    hand.image(sore, picture).at(place).scaled(0.8f);
    hand.image(cream, "hyper_foot_care/hand-tools/spread-" + colour).at(place).scaled(0.8f);
    Beam row{.tool = sore + "Cream",
             .look = {.held = "hyper_foot_care/hand-tools/cream-" + colour, .reach = 12},
             .spots = {{.area = {160, 180}, .on = sore, .clears = sore, .brings = cream}},
             .rubs = true,
             .sound = "cotton-rub"};
    return step<Brush>(row, [](Brush& step) { step.radius = 36; });
}

std::vector<StepEntry> careForHand(Object& hand, const std::string& who) {
    const std::string art = "hyper_foot_care/hand/" + who + "/";
    hand.image("Skin", art + "hand");
    // A braced list is evaluated from left to right, so the pictures are added in the order of the
    // steps.
    return {
        grip<Clamp>("Clipper", "hyper_foot_care/hand-tools/clamp", {addPimple(hand, {-30, -60})}),
        spread(hand, "Rash", "pink", "hyper_foot_care/troubles/rash", {-96, -250}),
        spread(hand, "Dry", "mint", "hyper_foot_care/troubles/dry", {88, -250}),
    };
}

} // namespace HyperFootCare
