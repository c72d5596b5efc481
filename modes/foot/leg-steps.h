// The tools that care for legs, one after the other. What they treat is told by its spots.
#pragma once
#include "kit/steps.h"

namespace FootSurgery {
inline const std::string onSkin = "foot/on-skin/", animals = "foot/animals/", surgery = "foot/surgery/", splinters = "splinters/";

// What sticks in the skin at these places, each in its pink ring: "Pin1" in "Pin1Ring", which bleeds once that is out.
Spots stuck(Object& leg, const std::string& name, const std::vector<Picture>& pictures, const std::vector<Vec2>& places,
            float size = 1);
Spots rings(const Spots& stuck);
void bleed(Object& ring);
Spots on(const Names& pictures); // that lie there already

void glad(); // the patient
// He is glad whenever sparks show that something is healed.
class Relief : public Behaviour {
public:
    Ref<Treatment> treatment;
    Names quiet; // steps after which he says nothing
    void activated() override;
};

// Rubbed away. Each stroke crosses all that lie in a row.
StepEntry cotton(const Spots& dirt);
StepEntry cracker(const Spots& hardSkin);
StepEntry tissue(const Spots& drops);
StepEntry soap(const Spots& dirt);
StepEntry shower(const Spots& dirt, float seconds = 0); // to hold it on each; 0: it suits

// Placed on each, and the rest goes by itself.
StepEntry laser(const Spots& germsOrWarts);
StepEntry tweezer(const Spots& stuck, bool bleeds = false);
StepEntry suction(const Spots& dirt);
StepEntry suckOut(Spots boils, int presses, float seconds = 0, const Action& moves = nullptr); // seconds: that it takes

// Led to and fro there; or laid down, and the rest goes by itself. So is the massager.
StepEntry gel(const Spots& cuts, const std::string& tool = "Gel", const Picture& tube = "dentist/tools/gel");
StepEntry ointment(const Spots& cuts);

// The last of all.
StepEntry iceBag(const Spots& sore);
StepEntry coolingSpray(const Spots& sore);
StepEntry bandage(const std::string& wound, const std::string& dressing);
StepEntry massager(const Spots& sore);
} // namespace FootSurgery
