// The way from the check-up into the ball-and-brick game and back.
#pragma once
#include "engine/game.h"

namespace Injection_Module {
// What can start a mini game and wants to know when it is over.
class IMinigameCallerTool {
public:
    virtual ~IMinigameCallerTool() = default;
    virtual void MinigameDone() = 0;
};

// Clears the screen for the game, and brings the patient back after it.
class MiniGameController : public Behaviour {
public:
    static inline Static<Ref<MiniGameController>> instance;

    std::vector<Ref<Object>> ObjectsRequiredtoclose;
    Event OnGame; // starts the game

    void created() override {
        if (!*instance) instance = Ref(this);
    }
    void CallMiniGame(Object& myPappaTool) {
        pappaTool = myPappaTool;
        GameOn();
    }
    void GameOn() {
        ObjectsOnOFF(false);
        OnGame ? OnGame() : CallNextTool();
    }
    void ObjectsOnOFF(bool oNOff) {
        for (auto& part : ObjectsRequiredtoclose) part->show(oNOff);
    }
    void CallNextTool() { // the game is over
        ObjectsOnOFF(true);
        tell(std::exchange(pappaTool, {}), &IMinigameCallerTool::MinigameDone);
    }

private:
    Ref<Object> pappaTool;
};
} // namespace Injection_Module
