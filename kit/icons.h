// How a tool tells whether it has its turn, and a trouble that it needs another tool.
#pragma once
#include "treatment.h"

// The icon of a tool: grey in the tray until its turn, and after it.
class TurnIcon : public Behaviour {
public:
    Ref<Step> step; // that needs it

    void greyOut() { paint(true); }
    void lightUp();
    void lateFrame() override; // what is grey doesn't pulse, and no hint leads from it

private:
    void paint(bool grey);
    bool locked = false;
};
void greyOutIcons(Treatment& treatment, float firstWaits = 0); // so many seconds for its colours, or until it is taken

// Answers whoever presses a tool in the tray that he can't take now. By default it shakes its head. What comes
// next, as soon as something has ended, only swells: it can be brought already.
void answerTooEarly(Treatment& treatment, std::function<void(Tool&)> answer);
void shakeHead(Tool& tool);
void swellInTray(Tool& tool);

// What this step is to clear shakes its head when another tool is held on it: `beam({…}).with(refusesOtherTools)`.
void refusesOtherTools(Step& step);
