// What the dentist's scenes share: which level is played, and which ones are open.
#pragma once
#include "kit/preferences.h"

namespace Dentist {
struct Constants_Dentist {
    static inline Static<int> GP_NO{1}; // the chosen level, 1 to 8
};

struct GameplayMainManager {
    static inline Static<int> currentLevelIndex; // of the seven mouths: level 2 has 0
};
} // namespace Dentist
