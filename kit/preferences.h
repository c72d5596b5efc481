// The saved values that all departments share: how they are read, and under which keys they stand.
#pragma once
#include "engine/game.h"

inline const std::string productName = "The Doctor Game";

inline const std::string musicKey = "keysound";      // 1 on, 0 off
inline const std::string effectsKey = "SfxKeySound"; // as well
inline const std::string coinsKey = "Coins";         // the purse that won levels fill
inline const std::string fundKey = "TotalCoins";     // the one that departments are paid from

// The keys of a department's levels; each opens with the win of the one before, and the first always is.
struct LevelKeys {
    std::string department{}; // "_Eye"
    int count = 8;
    std::string before{}; // or "Genral", if it stands in front
    int second = 1;       // level 2 mostly stands under the first key, since the first release

    std::string operator[](int level) const {
        return before + "level_" + std::to_string(level == 2 ? second : level) + "_unlock" + department;
    }
    bool isOpen(int level) const { return level == 1 || store().getBool((*this)[level]); }
    bool isWon(int level) const { return store().getBool((*this)[level + 1]); } // the last one has a key behind it, too
    void won(int level) const { store().setBool((*this)[level + 1], true); }
};
