// The care of a foot: a level is a row of tools, which work on its upper side or on its sole.
#pragma once
#include "latching.h"
#include <array>

namespace HyperFootCare {

// What there is to know of a tool before it is placed.
struct Tool_Hyper {
    enum ToolName { None = -1, Trimmer, Tweezer, NailCutter, Scrubber, Soap, Water, Glass, Pin };
    enum FootSide { Front, Back, Both };

    ToolName toolName;
    FootSide footSide;
    const char* progressBarImage;
    ToolName preRequisite = None, postRequisite = None; // by chance it comes with these, right before and after it
};
extern const std::array<Tool_Hyper, 8> tools; // by their names

struct Level_Hyper {
    std::vector<Tool_Hyper::ToolName> gameplays;
};
extern const std::vector<Level_Hyper> levels;
Level_Hyper GenerateRandomGameplay();

// Leads through the level of this scene.
class GameManager_Hyper : public Leader {
public:
    Level_Hyper currentLevel;
    int currentGameplayIndex = -1;
    std::array<Placed, 8> placed; // the tools, with what they treat
    Ref<Image> footRenderer;
    bool frontFootCurrent = true;

    bool isLastStep() const override { return currentGameplayIndex + 1 == int(currentLevel.gameplays.size()); }
    void firstFrame() override;
    void StartLevel(); // the card's button
    void GameplayCompleted() { start<&GameManager_Hyper::nextStep>(); }

private:
    const Tool_Hyper& tool(int step) const { return tools[size_t(currentLevel.gameplays[size_t(step)])]; }
    Placed& parts(int step) { return placed[size_t(currentLevel.gameplays[size_t(step)])]; }
    void showSide(bool front);
    void beginStep();
    Routine beginLevel();
    Routine nextStep();
    bool begun = false, beganInFront = true;
};

void addFoot(Scene& scene);

} // namespace HyperFootCare
