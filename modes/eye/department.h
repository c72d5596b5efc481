// What the eye clinic's scenes share: the level that is played, who is treated, and the clinic's sounds.
#pragma once
#include "kit/curtain.h"
#include "kit/leave.h"
#include "kit/patient.h"
#include "kit/preferences.h"
#include "kit/row-entry.h"
#include "kit/sounds.h"

namespace Eye {
inline Static<int> chosenLevel{1}; // 1 to 8

namespace Keys {
inline const std::string eyesInfected = "EyeInfected"; // from the check-up until the eyes are cleaned
inline const std::string patient = "SelectedCharacter";
} // namespace Keys

inline const LevelKeys levelKeys{.department = "_Eye"};

// A level. Several may share a scene, which asks for the one that is played: of the others, whoever comes plays its first.
struct EyeRow {
    int number{}; // 1 to 8
    std::string scene{}, task{};
    void (*add)(Scene&) = nullptr; // what is played there
};
using EyeLevel = RowEntry<EyeRow>;
const EyeRow& levelHere();
// The last move of a level opens the next one, and Next leads there.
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
