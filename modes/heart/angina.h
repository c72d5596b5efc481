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

Clinic addClinic(Scene& scene, int number);
std::vector<StepEntry> toolIn(const Clinic& clinic, int place); // 0 to 7 of his tray; some are empty
void soothe(); // his heart is glad, and aches no more

// The tools that the tray may offer here. Most are those of any check-up.
StepEntry oxygen(const Clinic& clinic);
StepEntry heartbeat(const Clinic& clinic);
StepEntry electrode(const Clinic& clinic, bool second); // the second one brings the machine
StepEntry temperature(const Clinic& clinic);
StepEntry bloodPressure(const Clinic& clinic);
std::vector<StepEntry> capsule(const Clinic& clinic);
StepEntry injection(const Clinic& clinic);
StepEntry sugar(const Clinic& clinic);
StepEntry clothes(const Clinic& clinic);
std::vector<StepEntry> stent(const Clinic& clinic); // and the view of the artery, where the player's last press counts
} // namespace Heart
