// The three boards on which eyes are exercised, and what they have in common.
#pragma once
#include "department.h"
#include "kit/effects.h"
#include "kit/hint.h"
#include "shell/level-end.h"

namespace Eye {
inline const std::string boardArt = "eye/boards/"; // their sheet

// What the three boards share: the patient beside them, how far he is, and the end.
class GamePlay3Manager : public Behaviour {
public:
    Ref<ProgressBar> progress;
    bool finished = false;

    void answered(bool right, float part) {
        hint().off();
        patientFeels(right ? Patient::Happy : Patient::Sad, 1.2f);
        progress->UpdateBarFill(part);
    }
    void FinishGamePlay3() {
        if (!std::exchange(finished, true)) levelComplete();
    }

    // Doors for those who work on it.
    void everyFrame() override {
        if (pointer().developerKey(Key::W)) OpenWirePanel();
        if (pointer().developerKey(Key::E)) FinishGamePlay3E();
    }
    void OpenWirePanel() {
        Constants_Eye::GP_NO = 6;
        leaveFor("GamePlay3", {});
    }
    void FinishGamePlay3E() { leaveFor("GamePlay4", {}, curtainFalls()); }
};

void addNumberBoard(Scene& scene, GamePlay3Manager& manager);
void addLetterBoard(Scene& scene, GamePlay3Manager& manager);
void addWireBoard(Scene& scene, GamePlay3Manager& manager);
} // namespace Eye
