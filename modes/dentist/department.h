// What the dentist's scenes share: which level is played, which ones are open, and how a tool's icon tells its turn.
#pragma once
#include "kit/preferences.h"
#include "kit/treatment.h"

namespace Dentist {
struct Constants_Dentist {
    static inline Static<int> GP_NO{1}; // the chosen level, 1 to 8
};

namespace MyConstants_Dentist {
// Level 2 has stood under the first key since the first release; level 1 is always open.
inline const std::string LEVEL_2_UNLOCK = "level_1_unlock_Dentist";
inline const std::string LEVEL_3_UNLOCK = "level_3_unlock_Dentist";
inline const std::string LEVEL_4_UNLOCK = "level_4_unlock_Dentist";
inline const std::string LEVEL_5_UNLOCK = "level_5_unlock_Dentist";
inline const std::string LEVEL_6_UNLOCK = "level_6_unlock_Dentist";
inline const std::string LEVEL_7_UNLOCK = "level_7_unlock_Dentist";
inline const std::string LEVEL_8_UNLOCK = "level_8_unlock_Dentist";
} // namespace MyConstants_Dentist

constexpr int levelCount = 8;
bool levelIsOpen(int level);
std::string patientOf(int level);
void levelProgress(const std::string& what); // for those who count how levels go

// A scene in which the chosen level can be won, with the ways out of it. The gear folds out over the words beside it.
void playChosenLevel(Scene& scene);

// The icon of a tool: grey in the tray until its turn, and after it.
class MyFadeImage : public Behaviour {
public:
    Colour FadeColor_ = rgb(0x9fb0bf, 0.6f), orignalColor;
    Ref<Step> step; // that needs it

    void LockMe() { paint(true); }
    void UnlockMe();
    void lateFrame() override; // what is grey doesn't pulse

private:
    void paint(bool grey);
    bool locked = false;
};
void greyOutIcons(Treatment& treatment); // the first gets its colours after 2 s, or as soon as it is taken
} // namespace Dentist
