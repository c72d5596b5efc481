// The scene of levels 2 to 8.
#pragma once
#include "department.h"
#include "kit/treatment.h"

namespace Dentist {
class GameplayMainManager : public Behaviour {
public:
    static inline Static<int> currentLevelIndex; // of the seven mouths: level 2 has 0

    Ref<Treatment> treatment;
    std::vector<Ref<Step>> sideTools;
    Ref<Object> greenOxygen; // the lamp beside the oxygen

    Ref<Step> current() const;
    bool treats() const;       // the tool that has its turn is at work
    bool toolSelected() const; // any tool is, or one holds something; the braces need no hand
    Routine showSideTools();
    void firstFrame() override {
        if (currentLevelIndex == 0) start<&GameplayMainManager::showSideTools>();
    }
    void everyFrame() override; // the hint waits for what the side tools do
    void EnableGreenOxygen() { greenOxygen->show(); }
    void DisableGreenOxygen() { greenOxygen->hide(); }
    Routine GameFinished();
};
} // namespace Dentist
