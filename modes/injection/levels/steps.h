// The steps that the levels beside the patients have of their own. Those of the kit can be named as well.
#pragma once
#include "level.h"

namespace Injection {
// Writes the measurement of the step that has its turn on the card of the check-up.
Routine checkUpReport(int found);

// Where an instrument goes on him as he sits there at first: "mouth", "chest"; and how the part that is treated comes to sight.
Spot onHim(const std::string& who, const std::string& where);
StepEntry toTheBody();
StepEntry listen(Spot spot); // to his heart: the monitor is there already when the stethoscope comes

// ---- On the skin

StepEntry swab(Vec2 at);
StepEntry cream(Vec2 at);
StepEntry belt(Spot spot);
StepEntry plaster(Vec2 at);

// The vein comes out by taps. With a bar they are possible only while its pointer is in the green.
StepEntry findVein(Vec2 at, const Picture& vein, Vec2 bar = {});

// The doctor's hand holds her chin at a tap, and lets go at its next turn.
struct Pinch {
    Vec2 from{}, to{}; // the middle of its picture
};
StepEntry pinch(Pinch row);

// The player holds the control to draw faster, and lets go before the bar is red.
struct BloodDraw {
    Spot spot{};
    Vec2 bar{-310, 60}, control{150, -490};
};
StepEntry drawBlood(BloodDraw row);

// ---- In the laboratory. Each ends with what was found.

StepEntry tubeRack(const std::string& result);   // a tap for each tube
StepEntry shakenTube(const std::string& result); // clear fluid drips from the syringe while it is held, then it is shaken
// Time passes; with a result, beside a tube that changes its colour.
struct Waiting {
    std::string words{};
    float seconds = 2;
    std::string result{};
};
StepEntry waiting(Waiting row);
} // namespace Injection
