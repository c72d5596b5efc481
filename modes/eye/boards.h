// The three boards on which eyes are exercised, and what they have in common.
#pragma once
#include "department.h"
#include "kit/effects.h"
#include "kit/hint.h"
#include "shell/level-end.h"

namespace Eye {
inline const std::string boardArt = "eye/boards/"; // their sheet

// What the three boards share: the patient beside them, how far he is, and the end.
class BoardGame : public Behaviour {
public:
    Ref<ProgressBar> progress;
    bool finished = false;

    // Who hesitates is shown the answer.
    void waitsFor(const Ref<Object>& answer) { later<&BoardGame::help>(7, answer); }
    void help(Ref<Object> answer) { hint().tap(answer); }
    void answered(bool right, float part) {
        if (right) cancel<&BoardGame::help>(), hint().off();
        patientFeels(right ? Patient::Happy : Patient::Sad, 1.2f);
        progress->set(part);
    }
    void finish() {
        if (!std::exchange(finished, true)) levelComplete();
    }

    // Doors for those who work on it.
    void everyFrame() override {
        if (pointer().developerKey(Key::W)) openWires();
        if (pointer().developerKey(Key::E)) goToFitting();
    }
    void openWires() {
        chosenLevel = 6;
        leaveFor("GamePlay3", {});
    }
    void goToFitting() { leaveFor("GamePlay4", {}, curtainFalls()); }
};

void addNumberBoard(Scene& scene, BoardGame& manager);
void addLetterBoard(Scene& scene, BoardGame& manager);
void addWireBoard(Scene& scene, BoardGame& manager);
} // namespace Eye
