// The clinic's own screen after a level: the way on, home, or a new patient.
#pragma once
#include "shell/finish-popup.h"

namespace Eye {
// Hidden; showing its object plays it and pays.
FinishPopup& addEyeFinish(bool countsHome = false, float breakAfter = 0);
} // namespace Eye
