// The rotation: patients of one department after the other, each as his department chooses.
#pragma once
#include "departments.h"

namespace Rotation {
inline Static<bool> repeats; // the rotation repeats the last game
inline Static<bool> rotates; // it has chosen who is treated now, and goes on after Next
inline Static<std::string> lastScene;
inline Static<std::string> lastPlayed; // the selection of the department that had its turn

// Still being built: what has no scene yet is passed over.
inline Static<std::vector<std::string>> plasticScenes{
    std::vector<std::string>{"CheekSurgery", "FingerSurgery", "LipSurgery", "NoseGamePlay"}};

inline Static<bool> withMiniGames; // have their turn together with these

void goOn();
bool play(std::vector<std::string> scenes); // one of those that there are

// From `a` up to, not including, `b`, and never the same twice running.
int another(Static<int>& last, int a, int b);

void enter(const std::string& scene); // from the hub's lists of levels
} // namespace Rotation
