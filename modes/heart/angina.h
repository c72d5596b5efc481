// The clinic of levels 1 to 3: the patient sits before the doctor.
#pragma once
#include "kit/patient.h"
#include "kit/steps.h"

namespace Heart {
struct Clinic {
    Patient& patient;
    int number, level; // of the patient, and what is played
    Vec2 mouth, chest, arm;
};

// The tools that the tray may offer here. Most are those of any check-up.
StepEntry SP_Oxygen(const Clinic& clinic);
StepEntry SP_Steth(const Clinic& clinic);
StepEntry New_ECG(const Clinic& clinic, bool second); // the second one brings the machine
StepEntry SP_Therm(const Clinic& clinic);
StepEntry SP_BP(const Clinic& clinic);
std::vector<StepEntry> ANG_capsule(const Clinic& clinic);
StepEntry SP_Injection(const Clinic& clinic);
StepEntry SP_Sugar(const Clinic& clinic);
StepEntry SP_Cloth(const Clinic& clinic);
std::vector<StepEntry> ANG_rod(const Clinic& clinic); // and the view of the artery, where the player's last press counts
} // namespace Heart
