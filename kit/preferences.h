// The saved values that all departments share: how they are read, and under which keys they stand.
#pragma once
#include "engine/game.h"

inline const std::string productName = "The Doctor Game";

namespace MyConstants {
inline const std::string OWN_ADS_PREF = "ownads";
inline const std::string KEY_SOUND = "keysound";        // music: 1 on, 0 off
inline const std::string SFX_KEY_SOUND = "SfxKeySound"; // effects
inline const std::string KEY_IS_APP_LAUNCHED_FIRST_TIME = "isapplaunchedfirsttime";
inline const std::string SELECTED_CHARACTER = "SelectedCharacter";
// Heart patients
inline const std::string CHAR_1_UNLOCK = "char_unlock_1";
inline const std::string CHAR_2_UNLOCK = "char_unlock_2";
inline const std::string CHAR_3_UNLOCK = "char_unlock_3";
inline const std::string CHAR_4_UNLOCK = "char_unlock_4";
inline const std::string CHAR_5_UNLOCK = "char_unlock_5";
inline const std::string RATE_CLICKED = "RateClicked";
// Departments that the hub unlocks
inline const std::string MODE_1_UNLOCK = "MODE_1_unlock"; // heart
inline const std::string MODE_2_UNLOCK = "MODE_2_unlock"; // eye clinic
inline const std::string MODE_3_UNLOCK = "MODE_3_unlock"; // dentist
inline const std::string MODE_4_UNLOCK = "MODE_4_unlock"; // hyper foot care
inline const std::string MODE_5_UNLOCK = "MODE_5_unlock"; // mini games
inline const std::string MODE_6_UNLOCK = "MODE_6_unlock";
inline const std::string MODE_7_UNLOCK = "MODE_7_unlock";
inline const std::string MODE_8_UNLOCK = "MODE_8_unlock"; // general hospital
inline const std::string MODE_9_UNLOCK = "MODE_9_unlock"; // foot surgery
inline const std::string TotalCoins = "TotalCoins";       // the hub's wallet; "Coins" is another one

constexpr float moveBackSpeed = 0.2f; // seconds in which a released tool is back in its tray
constexpr float moveBackSpeedMain = 0.2f;
} // namespace MyConstants

// The keys of a department's levels; each opens with the win of the one before, and the first always is.
struct LevelKeys {
    std::string department{}; // "_Eye"
    int count = 8;
    std::string before{};     // or "Genral", if it stands in front
    int second = 1;           // level 2 mostly stands under the first key, since the first release

    std::string operator[](int level) const { return before + "level_" + std::to_string(level == 2 ? second : level) + "_unlock" + department; }
    bool isOpen(int level) const { return level == 1 || store().getBool((*this)[level]); }
    bool isWon(int level) const { return store().getBool((*this)[level + 1]); } // the last one has a key behind it, too
    void won(int level) const { store().setBool((*this)[level + 1], true); }
};
