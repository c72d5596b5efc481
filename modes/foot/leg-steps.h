// The tools that care for legs, one after the other. What they treat is told by the names of its pictures.
#pragma once
#include "kit/steps.h"

namespace FootSurgery {
inline const std::string onSkin = "foot/on-skin/", animals = "foot/animals/", surgery = "foot/surgery/", splinters = "splinters/";

// Places pictures on a leg: "Pin1", "Pin2" and so on. If there are fewer than places, they begin anew.
Names trouble(Object& leg, const std::string& name, const Names& pictures, const std::vector<Vec2>& places, float size = 1);
// What sticks in the skin at these places, each in its pink ring: "Pin1" in "Pin1Ring", which bleeds once that is out.
Names stuck(Object& leg, const std::string& name, const Names& pictures, const std::vector<Vec2>& places, float size = 1);
Names rings(const Names& stuck);
void bleed(Object& ring);
std::vector<Spot> on(const Names& pictures, Vec2 area = {110, 110}, float turned = 0); // the spots of what is treated

void glad(); // the patient
// He is glad whenever sparks show that something is healed.
class Relief : public Behaviour {
public:
    Ref<Treatment> treatment;
    Names quiet; // steps after which he says nothing
    void activated() override;
};

// Rubbed away. Each stroke crosses all that lie in a row.
StepEntry cotton(const Names& dirt);
StepEntry cracker(const Names& hardSkin);
StepEntry tissue(const Names& drops);
StepEntry soap(const Names& dirt, const Names& foam);         // which comes instead
StepEntry shower(const Names& foam, const Names& drops = {}); // which stay on the skin
void fallFromAbove(Particles& jet);                           // out of the shower, which hangs over what it washes

// Placed on each, and the rest goes by itself.
StepEntry laser(const Names& germsOrWarts);
StepEntry tweezer(const Names& stuck, bool bleeds = false);
StepEntry suction(const Names& dirt);
StepEntry suckOut(const Names& boils, int presses, float seconds = 0, const Action& moves = nullptr); // seconds: that it takes
StepEntry gel(const Names& cuts, const std::string& tool = "Gel", const Picture& tube = "dentist/tools/gel");
StepEntry ointment(const Names& cuts);

// The last of all.
StepEntry iceBag(const Names& sore);
StepEntry spray(const Names& sore);
StepEntry bandage(const std::string& wound, const std::string& dressing);
StepEntry massager(const std::string& sore);
} // namespace FootSurgery
