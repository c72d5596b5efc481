// The injection itself: the syringe is filled at the vial, emptied into the arm, and a plaster goes on.
#include "arm.h"
#include "kit/turns.h"
#include "modes/injection/department.h"
#include "shell/level-end.h"

namespace Injection {
// The vial takes a place on the tray just as a tool does, so `places` must count it too: belt,
// cotton, syringe, plaster and vial make the 5 of the last patients.
static Tray& addTrayWithVial(Scene& scene, int places) {
    Tray& tray = addTray(scene, places);
    tray.object.image("Vial", "injection/injection/medicine-tray").at(tray.nextPlace()).scaled(0.8f);
    return tray;
}

const SceneEntry theInjection("GamePlay4_Injection", [](Scene& scene) {
    int patient = chosenPatient(1, 5);
    Arm arm(scene, {-27, 179}, {-27, 179});
    furnishRoom(scene, patient == 1 ? "Only a little prick,\nthen baby gets well!" : "Only a little prick,\nthen I get well!");
    playPatient();
    std::vector<StepEntry> steps{arm.fill(), arm.inject(), arm.cotton().done(arm.hidesVein()),
                                 arm.plaster().done([] { shine(false); })};
    // They go in front because the vein has to be found before anything else is done. Patient 2
    // gets fist, findVein, fill, inject, cotton and plaster; patients 1, 4 and 5 have only the
    // last four of these.
    if (patient == 2 || patient == 3) steps.insert(steps.begin(), {arm.fist(), arm.findVein()});
    else if (patient > 3) { // he holds the ball already, so that his vein is seen
        scene["Hand"].get<Image>().picture = "injection/arm/" + patientName(patient) + "/hand-4";
        scene["Vein"].alpha = 1;
    }
    wins(treat(scene, addTrayWithVial(scene, 4), steps), leadsTo("FinalScreen_Injection"));
    // Comes after treat, since the Treatment looked up here is the one that treat sets up.
    greyOutIcons(*the<Treatment>());
});

const SceneEntry injectionOfTheLastPatients("GamePlay4_BD_Injection", [](Scene& scene) {
    chosenPatient(6, 8);
    Arm arm(scene, {-46, 160}, {-46, 160}); // the belt leaves his face free
    furnishRoom(scene, "Only a little prick,\nthen I get well!");
    playPatient();
    // These patients have no findVein step: the vein fades in over 2 seconds once the fist is
    // made. The handler keeps a Ref because it runs long after this function has returned.
    Ref<Object> vein = scene["Vein"];
    wins(treat(scene, addTrayWithVial(scene, 5),
               {
                   arm.belt(),
                   arm.tighten(),
                   arm.fist().then([vein] { vein->dissolve(1).in(2); }),
                   arm.cotton(),
                   arm.fill(),
                   arm.inject(),
                   arm.release(),
                   arm.loosen(),
                   arm.plaster(),
               }),
         leadsTo("FinalScreen_BD_Injection"));
    greyOutIcons(*the<Treatment>());
});
} // namespace Injection
