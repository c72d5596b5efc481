// What the dentist's scenes share: which level is played and which ones are open.
#pragma once
#include "kit/preferences.h"
#include "kit/turns.h"

namespace Dentist {
inline Static<int> chosenLevel{1}; // 1 to 8
inline Static<bool> justWon;       // and not yet back in the selection

inline const LevelKeys levelKeys{.department = "_Dentist"};
std::string patientOf(int level);
void levelProgress(const std::string& what); // for those who count how levels go

// A scene in which the chosen level can be won, with the ways out of it. The gear folds out over the words beside it.
void playChosenLevel(Scene& scene);
} // namespace Dentist
