// What the heart department's scenes share: who is treated, which level is played, how it begins and how it ends.
#pragma once
#include "kit/patient.h"
#include "kit/preferences.h"
#include "kit/treatment.h"

namespace Heart {
// What the player has chosen, as long as the game runs.
struct Chosen {
    static inline Static<int> patient{1}; // 1 to 5
    static inline Static<int> level{1};   // 1 to 8
    static inline Static<bool> levelLeft; // a finished one, and none is chosen yet; also once he was in the hub
};

inline const LevelKeys levelKeys;
std::string sceneOf(int level); // for the chosen patient

constexpr int patients = 5;
std::string patientCalled(int number); // as in kit/patient.h; the close-ups name their skin after him
inline std::string chosenPatient() { return patientCalled(Chosen::patient); }
bool isPatientOpen(int number);
void openPatient(int number);
inline Static<bool> newPatient; // somebody can be treated whom the player hasn't met yet

// Every scene has the gear, the Back key's question and the department's music.
void furnishRoom(Scene& scene);

// Plays the chosen level: the nurse tells its story, the tools come one by one, and with the player's last move it is won.
// Or it goes on elsewhere.
Treatment& playChosenLevel(Scene& scene, const std::string& story, std::vector<StepEntry> steps, Action further = {});

// Their tools come with a sound, and sparkle in the tray.
std::vector<StepEntry> announced(std::vector<StepEntry> steps);

} // namespace Heart
