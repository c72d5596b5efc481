// The care of a foot: a level is a row of tools, which work on its upper side or on its sole.
#pragma once
#include "tool.h"

namespace HyperFootCare {

inline const std::string CurrentLevelIndex_Hyper = "CurrentLevelIndex_Hyper"; // the next level: 0 to 7 feet, 8 the hand, 9 anything

// Chooses what is treated.
struct GameManager_BodyParts {
    static constexpr int footLevels_ = 7, handLevels_ = 8, both_ = 8; // the last ones of their kind
    static inline Static<bool> fromnotification_;                     // a special customer is here
    static bool choosesHand();
};

void addFoot(Scene& scene);

} // namespace HyperFootCare
