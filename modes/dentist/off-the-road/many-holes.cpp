// A mouth with four holes: the drill stays in the hand from one to the next, and flies home after the last.
#include "kit/kit.h"
#include "modes/dentist/mouth.h"
#include "shell/departments.h"

namespace Dentist {
const SceneEntry manyHoles("ManyHoles_Dentist", [](Scene& scene) {
    Mouth& mouth = addMouth(scene, "girl");
    Visit row{.tool = "Drill", .look = {.held = "instruments/drill-1", .reach = 30}, .seconds = 1, .sound = "dentist/drill-end"};
    for (int tooth : {2, 5, 8, 11}) {
        std::string number = std::to_string(tooth);
        mouth.tooth(tooth).image("Hole" + number, "dentist/level-4/hole").at(0, -14);
        row.spots.push_back(
            {.at = {0, -14}, .name = "BlackHoleCollider" + number, .on = "Tooth" + number, .clears = "Hole" + number});
    }
    treat(scene, addTray(scene, 1), {visit(row)});
    furnish(scene, "SelectionScreen_Dentist");
});
} // namespace Dentist
