// Toothpaste of mint and two fruits, mixed in a kitchen that lies over the mouth.
#pragma once
#include "engine/routine.h"

namespace Dentist {
Routine mixToothpaste();
}
