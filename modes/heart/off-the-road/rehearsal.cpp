// The clinic with somebody else in the chair: all tools come at once, and the doctor begins with the first one; in level 2
// with the last.
#include "modes/heart/angina.h"
#include "modes/heart/department.h"

namespace Heart {
static int anybodyBut(int number) {
    int other = randomInt(1, patients - 1);
    return other + (other >= number);
}

const SceneEntry rehearsal("BringTools_Heart", [](Scene& scene) {
    Clinic clinic = addClinic(scene, anybodyBut(Chosen::patient));
    furnishRoom(scene);
    std::vector<StepEntry> steps;
    auto& tray = ClinicPatient::find(clinic.number)->tray;
    for (size_t place = 0; place < 5; place++)
        if (tray[place]) steps.push_back(tray[place](clinic).front());
    Treatment& treatment = treat(scene, addTray(scene, int(steps.size())), steps, never);
    treatment.later<&Treatment::begin>(0.9f, clinic.level == 2 ? steps.size() - 1 : 0);
});
} // namespace Heart
