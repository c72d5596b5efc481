// The steps that several levels of the department share, beside those of the kit.
#pragma once
#include "kit/sounds.h"
#include "kit/syringe.h"

namespace GeneralHospital {
inline const std::string tools = "general_hospital/tools/"; // the sheet with the tools, and what soils them
inline const std::string troubles = "general_hospital/troubles/";

// A large face shows what the portrait shows, with the pictures that it has: "brave", "smile", perhaps "sad" and "pain".
class SameMood : public Behaviour {
public:
    std::string art; // the face's sheet
    Ref<Image> mood;

    void lateFrame() override;
};
SameMood& addMood(Object& body, const std::string& art);

// Three puffs, one after the other.
StepEntry threePuffs(Spray row);

// What is heard when tweezers or pliers take something; a girl says "ouch".
std::string pickSound();

// A syringe sticks in a boil, and its plunger is pulled until the boil is gone. Then it is emptied beyond the left edge, and
// ready for the next.
StepEntry drain(const Spots& boils, const std::string& tool = "Injection");

// The bottle tilts over a wound, and brings a stain of antiseptic.
struct Pour {
    std::string tool = "Pyodine";
    Spot spot{};
    bool dries = true;
};
StepEntry pour(Pour row);

// A cut, and the places of the stitches that will close it, each at a touch of its own.
Spots addCut(Object& body, const Spot& cut, int stitches);
StepEntry sew(const Spots& stitches);
Action heals(Object& body, const Spots& stitches); // it has closed, and the stitches go with it

// Bits of metal that stick in the skin side by side, so that one stroke crosses all the holes that they leave.
class Splinters {
public:
    Splinters(Object& body, int count, Vec2 middle, float gap, float size = 1);
    StepEntry pull(const std::string& tweezers) const;
    StepEntry clean(const std::string& cotton) const;

private:
    Spots stuck, left;
};
} // namespace GeneralHospital
