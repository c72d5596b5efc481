// What the heart department's scenes share: who is treated, which level is played, how it begins and how it ends.
#pragma once
#include "kit/patient.h"
#include "kit/preferences.h"
#include "kit/treatment.h"

namespace Heart {
// What the player has chosen, as long as the game runs.
struct Constans {
    static inline Static<int> CHAR_NO{1};          // the patient, 1 to 5
    static inline Static<int> GP_NO{1};            // the level, 1 to 8
    static inline Static<bool> OpenedNewSceane; // he has just left a finished level
};

inline const LevelKeys levelKeys;
std::string sceneOf(int level); // for the chosen patient

constexpr int patients = 5;
std::string patientCalled(int number); // as in kit/patient.h; the close-ups name their skin after him
inline std::string chosenPatient() { return patientCalled(Constans::CHAR_NO); }
bool isPatientOpen(int number);
void openPatient(int number);
inline Static<bool> newPatient; // somebody can be treated whom the player hasn't met yet

// Every scene has the gear, the Back key's question and the department's music.
void furnishRoom(Scene& scene);

// A room in which the chosen level can be won:
//     playChosenLevel(scene);
//     treat(scene, tray, {
//         tellStory("His heart beats too fast."),
//         ...
//         put({...}).done(lastMove),
//     }).finished += levelComplete;
// From the last move to the popup nothing answers to the player, so that his win can't get lost.
void playChosenLevel(Scene& scene);

// The nurse tells what is to be done, until the player has pressed "Start".
StepEntry tellStory(const std::string& words);

// The department's tools hang to the left of the finger and above it, so that one sees what they do.
void carryBesideFinger(Treatment& treatment);
} // namespace Heart
