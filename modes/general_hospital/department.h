// The general hospital: which levels there are, which of them are open, and the way in and out.
#pragma once
#include "kit/preferences.h"
#include "shell/departments.h"
#include "shell/level-launcher.h"

namespace GeneralHospital {
inline const std::string selectionScene = "SelectionScene_GenralHospital";
inline const LevelKeys levelKeys{.count = 8, .before = "Genral"};

// Nobody chooses here: whoever comes is led on to his level, or home to the hub, which has the list of levels.
class Entrance : public Behaviour {
public:
    static constexpr std::array<const char*, 9> scenes{"Head_Genral", "Eye_Genral", "Lip_Genral", "Shoulder_Genral",
                                                       "Arm_Genral", "Finger_Genral", "Knee_Genral", "Ear_Genral",
                                                       "XRay_Genral"};
    static inline Static<int> level;   // counted from 0
    static inline Static<int> patient; // 1 while a girl is treated, who says so when it hurts

    Came came = Came::ByChoice;

    void firstFrame() override;
    void enter(const std::string& surgeryName);
    void treatEmergency();

private:
    void remember(const std::string& name);
};

bool isOpen(int level); // 1 to 9
void levelWon(int level);
Object& addLoading();     // the cover for a way, with a bar and three hearts
Routine wait(float time); // and how long it lasts
void goHome();            // to the hub, whose list of levels is open again

// What every room of the department holds.
inline void furnishRoom(Scene& scene) { furnish(scene, selectionScene, goHome); }
} // namespace GeneralHospital
