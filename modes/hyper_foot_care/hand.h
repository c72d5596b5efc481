// The care of a hand: what lies on it, and the chain of its tools.
#pragma once
#include "tool.h"

namespace HyperFootCare {
void addHand(Scene& scene); // places the hand, its tools, and who leads its treatment
}
