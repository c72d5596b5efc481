// What the eye clinic's scenes share: the level that is played, who is treated, and the clinic's sounds.
#pragma once
#include "kit/curtain.h"
#include "kit/leave.h"
#include "kit/patient.h"
#include "kit/preferences.h"
#include "kit/sounds.h"

namespace Eye {
inline Static<int> chosenLevel{1}; // 1 to 8

namespace Keys {
inline const std::string eyesInfected = "EyeInfected"; // from the check-up until the eyes are cleaned
inline const std::string patient = "SelectedCharacter";
} // namespace Keys

inline const LevelKeys levelKeys{.department = "_Eye"};

// What is played in a scene that knows only some of the levels. Whoever comes with another number plays the first.
int levelOf(int first, int last);
// The last move of a level opens the next one, and Next leads there.
//     playEyeLevel(levelOf(4, 6));
void playEyeLevel(int number);
// For those who count how levels go: "Started", "Completed", "Next", "Home", "BackToMenu".
void levelProgression(const std::string& moment);

// Patients 1 to 4, as the player has chosen.
int patientNumber();
std::string patientCalled(int number); // as in kit/patient.h
inline std::string patientOfLevel() { return patientCalled(patientNumber()); }

// The gear, the Back key's question and the music: that of the levels, or that of the menus.
void furnishLevel(Scene& scene);
void furnishMenu(Scene& scene);
} // namespace Eye
