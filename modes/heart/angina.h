// The clinic of levels 1 to 3: the patient sits before the doctor.
#pragma once
#include "kit/patient.h"
#include "kit/row-entry.h"
#include "kit/steps.h"

namespace Heart {
struct Clinic {
    Patient& patient;
    int number, level; // of the patient, and what is played
    Vec2 mouth, chest, arm;
};

Clinic addClinic(Scene& scene, int number);
void soothe(); // his heart is glad, and aches no more

using ClinicTool = std::vector<StepEntry>(const Clinic& clinic);
struct ClinicRow {
    int number{};                         // of the patient
    std::array<ClinicTool*, 8> tray{};    // some places are empty
    std::array<std::string, 3> stories{}; // that the nurse tells, one for each level

    std::string scene() const { return "Angina_Char" + std::to_string(number); }
    void open(Scene& scene) const;
};
using ClinicPatient = RowEntry<ClinicRow>;

// The tools that the tray may offer here. Most are those of any check-up.
ClinicTool oxygen, heartbeat, temperature, bloodPressure, capsule, injection, sugar, clothes;
ClinicTool leftElectrode, rightElectrode; // this brings the machine
ClinicTool stent;                         // and the view of the artery, where the player's last press counts
} // namespace Heart
