// The clinic's own screen after a level: the way on, home, or a new patient.
#pragma once
#include "shell/finish-popup.h"

namespace Eye {
FinishPopup& addEyeFinish(float breakAfter = 0); // hidden; showing its object plays it and pays
} // namespace Eye
