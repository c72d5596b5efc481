// Toothpaste of honey and two vegetables, mixed in a kitchen that lies over the mouth.
#pragma once
#include "engine/routine.h"

namespace Dentist {
Routine mixToothpaste();
}
