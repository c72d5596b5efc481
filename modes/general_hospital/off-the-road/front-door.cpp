// For a start without the rest of the hospital.
#include "kit/effects.h"
#include "modes/general_hospital/department.h"
#include "shell/front-door.h"

namespace GeneralHospital {
// Describes two scenes in one table, a splash that waits and a menu with nurse, play button and
// links. Both get the same corridor and title from one function, which the splash names directly
// and the menu calls from its own.
static void addSign(Scene& scene) {
    addBackground(scene, "rooms/corridor");
    addHoppingWords(scene, "Title", "General hospital", 76, inkBlue).object.at(0, 480);
}

const FrontDoorEntry frontDoor({
    .splash = {.name = "Start_Genral", .waits = 3, .looks = addSign},
    .menu = "Splash_Genral",
    .looks =
        [](Scene& scene) {
            addSign(scene);
            scene.image("Nurse", "people/nurse/figure").at(0, -75).scaled(0.96f);
            // These three are looked up by name and not made here, so they must be in the scene
            // before this function runs.
            closeGaps({scene["More"], scene["Rate"], scene["Privacy"]});
            furnishRoom(scene);
        },
    .play = {.at = {0, -615}, .pauses = {1, 1, 0}, .leadsTo = selectionScene, .cover = addLoading, .loads = 4},
    .links = usualLinks({325, -120}, {0, -115}),
});
} // namespace GeneralHospital
