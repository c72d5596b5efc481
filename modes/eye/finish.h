// The clinic's own screen after a level: the way on, home, or a new patient.
#pragma once
#include "shell/level-complete.h"

namespace Eye {
// Hidden; showing its object plays it and pays.
LevelCompletePopup& addEyeFinish(bool countsHome = false, float breakAfter = 0);
} // namespace Eye
