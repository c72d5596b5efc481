// The general hospital: which levels there are, which of them are open, and the way in and out.
#pragma once
#include "kit/preferences.h"
#include "shell/departments.h"
#include "shell/rotation.h"

namespace GeneralHospital {
inline const std::string selectionScene = "SelectionScene_GenralHospital";
inline const LevelKeys levelKeys{.count = 8, .before = "Genral"};
inline const std::string xRayScene = "XRay_Genral"; // the last level, behind those

// Nobody chooses here: whoever comes is led on to his level, or home to the hub, which has the list of levels.
class Entrance : public Behaviour {
public:
    static inline Static<int> level;   // counted from 0
    static inline Static<bool> isGirl; // who is treated: she says so when it hurts

    Came came = Came::ByChoice;

    void firstFrame() override;
};

bool isOpen(int level); // 1 to 9
void levelWon(int level);
Object& addLoading(); // the cover for a way, with a bar and three hearts
void goHome();        // to the hub, whose list of levels is open again

// What every room of the department holds.
inline void furnishRoom(Scene& scene) { furnish(scene, selectionScene, goHome); }
} // namespace GeneralHospital
