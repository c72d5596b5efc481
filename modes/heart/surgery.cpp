// The operating room, for levels 4 to 8.
#include "chest.h"
#include "department.h"
#include <map>

namespace Heart {
static std::map<int, SurgeryLevel::Row>& levels() {
    static std::map<int, SurgeryLevel::Row> all;
    return all;
}
SurgeryLevel::SurgeryLevel(Row row) { levels()[row.number] = std::move(row); }
const SurgeryLevel::Row* SurgeryLevel::find(int number) {
    auto found = levels().find(number);
    return found == levels().end() ? nullptr : &found->second;
}

const SceneEntry surgery("5_HeartTransplant", [](Scene& scene) {
    auto chosen = SurgeryLevel::find(Chosen::level);
    const SurgeryLevel::Row& level = chosen ? *chosen : levels().at(8);
    Chosen::level = level.number;
    Chest& chest = addChest(scene, chosenPatient());
    if (level.open) chest.layOpen();
    Patient& face = addFace(scene, chest.who);
    if (level.open) face.sleeps();
    else face.feel(Patient::Ill);
    playChosenLevel(scene, level.story, level.steps(chest));
});
} // namespace Heart
