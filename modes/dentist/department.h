// What the dentist's scenes share: which level is played, which ones are open, and how a tool's icon tells its turn.
#pragma once
#include "kit/preferences.h"
#include "kit/treatment.h"

namespace Dentist {
struct Constants_Dentist {
    static inline Static<int> GP_NO{1}; // the chosen level, 1 to 8
};

inline const LevelKeys levelKeys{.department = "_Dentist"};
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
