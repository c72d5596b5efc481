// The leg scenes have a way of their own from one to the next. It leads through "_MainSelection", which knows what was
// chosen.
#pragma once
#include "engine/game.h"
#include "kit/preferences.h"

namespace FootSurgery {
namespace Keys {
inline const std::string music = "BGSound_Key", effects = "SFXSound_Key"; // 1: on
inline const std::string wins = "LevelSelection";                         // 8: all have been played, and chance decides
inline const std::string next = "SELECTED";                               // the leg scene that comes next
inline const std::string patient = "Character";                           // and its patient
} // namespace Keys
constexpr int allPlayed = 8;

class LegOrder : public Behaviour {
public:
    int number = 0; // the next patient is another one

    void firstFrame() override;
    static void goOnFrom(const std::string& index);       // the one to follow after a leg scene
    static std::string another(const std::string& index); // any but this one
};
void leadTo(const std::string& legScene);
} // namespace FootSurgery
