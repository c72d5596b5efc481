// The leg scenes have a way of their own from one to the next. It leads through "_MainSelection", which knows what was
// chosen.
#pragma once
#include "engine/game.h"
#include "kit/preferences.h"

namespace FootSurgery_Module {
namespace Constants {
inline const std::string KEY_BGSOUND = "BGSound_Key", KEY_SFX_SOUND = "SFXSound_Key"; // 1: on
inline const std::string LEVEL = "LevelSelection"; // 8: all have been played, and chance decides
inline const std::string SELECTED = "SELECTED";    // the leg scene that comes next
inline const std::string Character = "Character";  // and its patient
} // namespace Constants
constexpr int allPlayed = 8;

class LoadSceneScript : public Behaviour {
public:
    int ch_no = 0; // the next patient is another one

    void firstFrame() override;
    static void LoadScene(const std::string& index); // the one to follow after a leg scene
    static std::string RandomSelection(const std::string& index); // any but this one
};
void leadTo(const std::string& legScene);
} // namespace FootSurgery_Module
