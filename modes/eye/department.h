// What the eye clinic's scenes share: the level that is played, who is treated, and the clinic's sounds.
#pragma once
#include "kit/fade.h"
#include "kit/leave.h"
#include "kit/patient.h"
#include "kit/preferences.h"
#include "sound-controller.h"

namespace Eye {
struct Constants_Eye {
    static inline Static<int> GP_NO{1}; // the level that is played, 1 to 8
};

namespace MyConstants_Eye {
inline const std::string EYE_INFECTED = "EyeInfected"; // from the check-up until the eyes are cleaned
inline const std::string SELECTED_CHARACTER = "SelectedCharacter";
// Level 2 has stood under the first key since the first release.
inline const std::string LEVEL_2_UNLOCK = "level_1_unlock_Eye";
inline const std::string LEVEL_3_UNLOCK = "level_3_unlock_Eye";
inline const std::string LEVEL_4_UNLOCK = "level_4_unlock_Eye";
inline const std::string LEVEL_5_UNLOCK = "level_5_unlock_Eye";
inline const std::string LEVEL_6_UNLOCK = "level_6_unlock_Eye";
inline const std::string LEVEL_7_UNLOCK = "level_7_unlock_Eye";
inline const std::string LEVEL_8_UNLOCK = "level_8_unlock_Eye";
} // namespace MyConstants_Eye

constexpr int levels = 8;
const std::string& unlockKey(int level); // of levels 2 to 8
inline bool isOpen(int level) { return level == 1 || MyUtils::GetBool(unlockKey(level)); }

// What is played in a scene that knows only some of the levels. Whoever comes with another number plays the first.
int levelOf(int first, int last);
// The last move of a level opens the next one, and Next leads there; after the last two it leads back to an early one.
//     playEyeLevel(scene, levelOf(4, 6));
void playEyeLevel(Scene& scene, int number);
// For those who count how levels go: "Started", "Completed", "Next", "Home", "BackToMenu".
void levelProgression(const std::string& moment);

// Patients 1 to 4, as the player has chosen.
int patientNumber();
std::string patientCalled(int number); // as in kit/patient.h
inline std::string patientOfLevel() { return patientCalled(patientNumber()); }
std::string skinOfLevel();    // as the close-ups name it: "close-ups/fair/eye"

// The gear, the Back key's question and the music: that of the levels, or that of the menus.
void furnishLevel(Scene& scene);
void furnishMenu(Scene& scene);
} // namespace Eye
