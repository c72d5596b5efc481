// What the injection department's scenes share: who is treated, and the way from room to room.
#pragma once
#include "kit/curtain.h"
#include "kit/leave.h"
#include "kit/patient.h"
#include "kit/preferences.h"

namespace Injection {
namespace Keys {
inline const std::string newestPatient = "Injectionlevel"; // index of the newest open patient
inline const std::string played = "Current_Inj_Level";
} // namespace Keys

struct Chosen {
    static inline Static<int> patient{1}; // who is treated, 1 to 8
    static inline Static<bool> atElbow;   // turns over at every start: the two variants of the treatment
};

// How many patients have been treated; the next one is open.
inline int treatedPatients() { return std::clamp(store().getInt(Keys::newestPatient), 0, 8); }

// Who is treated in a room that knows only some of them. A start in the middle of the game takes the first.
int chosenPatient(int first, int last);

std::string treatmentRoom();             // where the treatment itself begins, after the check-up
Action leadsTo(const std::string& room); // behind the curtain

// The levels beside the patients, "Injection 1" and so on.
struct ExtraLevels {
    static inline const std::string openLevels = "Hyper_InjectionLevelNo"; // so many are open
    static constexpr int firstLevel = 100; // where patients store 0 to 7 as what is played, these store 100 and more
};

// The gear and the Back key's question. Where the scene shows another part of the patient, his face says why this follows.
void furnishRoom(Scene& scene, const std::string& why = "");
// The patient, or a baby's mother, who stands beside it.
Patient& whoSpeaks(Scene& scene, Patient& patient);
void reportWin(int number);                                 // to those who count how levels go
inline const std::string rewardBox = "_Final Screen Popup"; // follows each win, instead of a popup
// A room in which the treatment of a patient, 1 to 8, can be won.
void playPatient(bool goesOn = false);
} // namespace Injection
