// How a tool tells whether it has its turn, and a trouble that it needs another tool.
#pragma once
#include "treatment.h"

// Each is grey in the tray until its turn, and after it. The first has its colours so late, or when it is taken.
void greyOutIcons(Treatment& treatment, float firstWaits = 0);

// What answers whoever presses a tool in the tray that he can't take now. By default it shakes its head. The one that comes next,
// as soon as the player has done his part, only swells: it can be brought already.
void whenTooEarly(Treatment& treatment, std::function<void(Tool&)> answer);
void shakeHead(Tool& tool);
void swellInTray(Tool& tool);

// What this step is to clear shakes its head when another tool is held on it: `beam({…}).with(refusesOtherTools)`.
void refusesOtherTools(Step& step);
