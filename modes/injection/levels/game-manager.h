// Plays a level: one tool after the other, process by process.
#pragma once
#include "engine/particles.h"
#include "level.h"

namespace Injection {
enum class GameState { Started, InGame, Finished };

class GameManager : public Behaviour {
public:
    static inline Static<Ref<GameManager>> Instance;

    Level level;
    GameState CurrentGameState_ = GameState::Started;
    bool ToolCanMove = false;
    std::vector<std::vector<Ref<Tool>>> Processes_; // the tools of each process, in their order
    size_t currentProcessIndex_ = 0, CurrenttoolNumber_ = 0;
    Ref<Object> LevelStart_, LevelCompletePartical_, hints, sparkles;
    Ref<Object> body, marks; // the patient's, and what the treatment leaves on him
    Ref<Object> prick;       // the last one

    void created() override;
    void firstFrame() override;

    void TapToStart();
    void CallNextTool();
    void Home();
    // Parts of the body, and what steps have left on it.
    void fade(const std::vector<std::string>& names, float opacity);
    void hurt(float seconds);

private:
    Routine Start_();
    Routine LevelComplete_();
    Routine home_();
    void addcallShowBanner();
    void closeEyes(bool on);
    void voice(bool happy);
    void startProcess();

    bool leaving = false;
};
inline GameManager& manager() { return **GameManager::Instance; }
} // namespace Injection
