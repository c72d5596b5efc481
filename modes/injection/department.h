// What the injection department's scenes share: who is treated, and the way from room to room.
#pragma once
#include "kit/fade.h"
#include "kit/leave.h"
#include "kit/patient.h"
#include "kit/preferences.h"

namespace Injection_Module {
namespace MyConstants {
inline const std::string KEY_SOUND = "keysound";           // one switch for music and effects
inline const std::string Injectionlevel = "Injectionlevel"; // index of the newest open patient
inline const std::string Current_Inj_Level = "Current_Inj_Level";
} // namespace MyConstants

struct StaticVariables {
    static inline Static<int> CharacterSelect{1}; // who is treated, 1 to 8
    static inline Static<bool> sceneTypeBool;     // turns over at every start: the two variants of the treatment
};

// How many patients have been treated; the next one is open.
inline int treatedPatients() { return std::clamp(store().getInt(MyConstants::Injectionlevel), 0, 8); }

// Who is treated in a room that knows only some of them. A start in the middle of the game takes the first.
int chosenPatient(int first, int last);

std::string treatmentRoom(); // where the treatment itself begins, after the check-up
Action leadsTo(const std::string& room); // behind the curtain

// The gear, the Back key's question, and the patient's face where the scene shows another part of him.
void furnishRoom(Scene& scene, bool face = true);
// Says why this part of the treatment follows.
void sayWhy(Scene& scene, const std::string& words);
// A room in which the treatment of a patient, 1 to 8, can be won.
void playPatient(bool goesOn = false);
} // namespace Injection_Module

namespace Injection {
// The levels beside the patients, "Injection 1" and so on.
struct LevelChoice {
    static inline const std::string HyperInjectionLevelNo = "Hyper_InjectionLevelNo"; // so many are open
    static constexpr int firstLevel = 100; // where patients store 0 to 7 as what is played, these store 100 and more
};
} // namespace Injection
