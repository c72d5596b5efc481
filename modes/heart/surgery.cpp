// The operating room, for levels 4 to 8.
#include "chest.h"
#include "department.h"

namespace Heart {
const SceneEntry surgery("5_HeartTransplant", [](Scene& scene) {
    auto chosen = SurgeryLevel::find(Chosen::level);
    // An unknown number falls back to level 8, which therefore has to exist. Chosen::level is then
    // set to match, so that later readers agree with what is played.
    const SurgeryRow& level = chosen ? *chosen : *SurgeryLevel::find(8);
    Chosen::level = level.number;
    Chest& chest = addChest(scene, chosenPatient());
    if (level.open) chest.layOpen();
    Patient& face = addFace(scene, chest.who);
    if (level.open) face.sleeps();
    else face.feel(Patient::Ill);
    playChosenLevel(scene, level.story, level.steps(chest));
});
} // namespace Heart
