#include "department.h"
#include "kit/popups.h"

namespace FatSurgery {
void StaticVariables::ResetAllVariables() {
    ResetVarForGamePlay2B();
    FirstSurgeryDone = false;
}

void StaticVariables::ResetVarForGamePlay2B() { LeftInnerTreatDone = RightInnerTreatDone = false; }

std::string patient() {
    static const char* const names[] = {"man", "grandpa", "woman", "lady"};
    return names[std::clamp(*StaticVariables::CharacterSelect, 1, 4) - 1];
}

void furnishTreatment(Scene& scene) {
    Action home = [] {
        StaticVariables::ResetAllVariables();
        howHeCame = Came::ByHome;
        leaveFor(selectionScene);
    };
    furnish(scene, selectionScene, home);
    addPause(scene, {-235, 645}, {{"PauseHome", "home", home}});
}
} // namespace FatSurgery
