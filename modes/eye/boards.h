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

    // He finds the answer himself. Who has touched nothing for long is shown it.
    void waitsFor(const Ref<Object>& next) {
        answer = next;
        cancel<&BoardGame::help>();
        later<&BoardGame::help>(20);
    }
    void help() { hint().tap(answer); }
    void answered(bool right, float part) {
        if (right) answer = nullptr, cancel<&BoardGame::help>(), hint().off();
        patientFeels(right ? Patient::Happy : Patient::Sad, 1.2f);
        progress->set(part);
    }
    void finish() {
        if (!std::exchange(finished, true)) levelComplete();
    }

    void everyFrame() override {
        if (pointer().wentDown && answer) waitsFor(answer);
        // Doors for those who work on it.
        if (pointer().developerKey(Key::W)) openWires();
        if (pointer().developerKey(Key::E)) goToFitting();
    }
    void openWires() {
        chosenLevel = 6;
        leaveFor("GamePlay3", {});
    }
    void goToFitting() { leaveFor("GamePlay4", {}, curtainFalls()); }

private:
    Ref<Object> answer;
};
} // namespace Eye
