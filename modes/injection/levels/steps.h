// The steps that a level's table may name, each with what can be said about it.
#pragma once
#include "tool.h"

namespace Injection {
// ---- Check-up

// Its tip goes to the spot, and a readout beside the patient shows the temperature.
struct Thermometer {
    Spot spot;
    Vec2 readout{260, -60};
};
Step thermometer(Thermometer row);

// Sits on the arm where it is put, and is pumped up.
struct Cuff {
    Vec2 at;
    Picture worn; // drawn in the frame of the body
    Vec2 pump, gauge{-230, -250};
    int presses = 5;
};
Step cuff(Cuff row);

struct Stethoscope {
    Spot spot;
    Vec2 monitor{190, -220};
};
Step stethoscope(Stethoscope row);

// ---- Skin

// Six rubs clean the skin.
struct Swab {
    Vec2 at;
};
Step swab(Swab row);

// The vein comes out by taps. With a bar they are possible only while its pointer is in the green.
struct VeinTaps {
    Vec2 at;
    Picture vein; // drawn in the frame of the body
    Vec2 bar{};
};
Step veinTaps(VeinTaps row);

// ---- What stays on the patient

Step belt(Spot spot);
Step plaster(); // on the last prick

// ---- Needles

struct Shot {
    std::string name = "Syringe";
    Spot spot;
    float wait = 1, emptying = 1.5f; // before the needle goes in, and while the syringe is emptied
    Picture swelling{}; // under the skin
    std::vector<std::string> ends{}; // the steps whose marks go when the syringe is emptied
};
Step shot(Shot row);
} // namespace Injection
