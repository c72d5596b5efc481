// What a microscope shows: drifting cells, one of them ill, and a lens to find it.
#pragma once
#include "engine/game.h"

namespace Injection_Module {
Object& addMicroscopeView(Scene& scene, Action back); // hidden; the way back comes with the find
} // namespace Injection_Module
