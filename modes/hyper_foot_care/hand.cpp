#include "hand.h"

namespace HyperFootCare {
void addHand(Scene& scene) { scene.add<Leader>().limb = scene.child("Hand"); }
} // namespace HyperFootCare
