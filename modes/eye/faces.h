// The patient of the level, whose face moves with his mood.
#pragma once
#include "kit/patient.h"

namespace Eye {
Patient& addEyePatient(Object& parent);
} // namespace Eye
