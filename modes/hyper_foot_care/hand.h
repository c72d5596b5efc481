// The care of a hand: what lies on it, and the chain of its tools.
#pragma once
#include "kit/leave.h"
#include "tool.h"

namespace HyperFootCare {

void addHand(Scene& scene); // places the hand, its tools, and who leads its treatment

// One tool after the other.
class ToolsManager : public Leader {
public:
    std::vector<Ref<Object>> Tools;
    size_t ToolCount = 0; // the one in use

    ToolsManager() { movementType = ReleventFingerPostion, toolCanWork = true; }
    void firstFrame() override;
    bool isLastStep() const override { return ToolCount + 1 == Tools.size(); }
    void NextToolCall();
    static void Reload() { leaveFor("Splash"); } // the game begins anew

private:
    Routine putAway(Ref<Object> tool);
};

// A mark that goes where its cream is spread. The next one waits until this one is gone.
class ApplyCream : public Behaviour {
public:
    Ref<Object> Tool;
    Ref<Object> missed; // marks where the skin is still bare
    Ref<Image> cream; // as far as it is spread; it soaks in
    float erSize = 60; // of the brush
    float MargineThatCanLeft = 0.1f;
    bool IsDone = false;

    void firstFrame() override;
    void everyFrame() override;

private:
    void brush(Vec2 to);
    void finish();
    bool Drawing = false;
    Vec2 lastPos;
    std::vector<Vec2> bare;
};

class CreamTube : public CareTool {
public:
    Ref<ApplyCream> patch;
    void pointTheWay() override;
};

} // namespace HyperFootCare
