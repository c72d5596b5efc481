// How the skin is made ready: an injection, and cream. For that a bowl comes, the cotton is dipped into it, and then it is
// spread by rubbing.
#pragma once
#include "kit/steps.h"

namespace FatSurgery {
inline const std::string tools = "fat_surgery/tools/"; // the sheet of all tools here

StepEntry injectInto(Spot where);
StepEntry dipCotton();
StepEntry spreadCream(Spot where, const std::string& leaves);
} // namespace FatSurgery
