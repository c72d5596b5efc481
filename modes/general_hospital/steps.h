// The steps that several levels of the department share, beside those of the kit.
#pragma once
#include "kit/sounds.h"
#include "kit/syringe.h"

namespace GeneralHospital {
inline const std::string tools = "general_hospital/tools/"; // the sheet with the tools, and what soils them
inline const std::string troubles = "general_hospital/troubles/";

// Three puffs, one after the other.
StepEntry threePuffs(Spray row);

// What is heard when tweezers or pliers take something; a girl says "ouch".
std::string pickSound();

// An elephant sits on a boil with its trunk, and its plunger is pulled until the boil is gone. Then it is emptied beyond the left edge, and
// ready for the next.
struct Drain {
    std::string tool = "Injection";
    std::vector<Spot> spots{}; // where it sits
    Names boils{};             // pictures of the body, one for each
};
StepEntry drain(Drain row);

// The bottle tilts over a wound, and a stain of antiseptic comes out there.
struct Pour {
    std::string tool = "Pyodine";
    Spot spot{};
    std::string stain{}; // a picture of the body
    float until = 0.5f, comes = 2.5f, lasts = 3.5f;
    bool dries = true;
};
StepEntry pour(Pour row);

// A tube is pressed, and leaves a dab that the skin takes up.
struct Squeeze {
    std::string tool = "Tube";
    Spot spot{};
    std::string paste{}; // a picture of the body
    float until = 0.7f, pressed = 0.7f, comes = 1, lasts = 1.5f, goes = 3;
};
StepEntry squeeze(Squeeze row);

// A cut, and the strips of plaster that will close it one after the other: pictures whose names end in 1 to 3.
Names addCut(Object& body, const Spot& cut, int strips, const Picture& sore = troubles + "cut",
             const std::string& strip = "general_hospital/dressings/strip-");

// Each touch leaves another strip.
struct Tape {
    std::string tool = "StitchNeedle";
    Spot cut{};
    Names strips{}; // pictures of the body
    Picture roll = "general_hospital/dressings/plasters";
};
StepEntry tape(Tape row);
// The cut has closed, and the strips go with it.
Action heals(Object& body, const Names& strips);

// Burrs that cling to the skin side by side, so that one stroke crosses all the prints that they leave.
class Burrs {
public:
    Burrs(Object& body, int count, Vec2 middle, float gap, float size = 1);
    StepEntry pull(const std::string& tweezers) const;
    StepEntry clean(const std::string& cotton) const;

private:
    std::vector<Spot> stuck, left;
    Names burrs, prints;
};
} // namespace GeneralHospital
