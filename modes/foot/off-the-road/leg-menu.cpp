// The leg scenes' first menu, from before the foot department. After the last of them the way leads here, unless all have been won.
#include "kit/kit.h"
#include "modes/foot/department.h"
#include "modes/foot/leg-order.h"
#include "modes/foot/leg.h"

namespace FootSurgery {
const SceneEntry legMenu("_Main", [](Scene& scene) {
    addBackground(scene, "rooms/clinic-close");
    addText(scene, "Title", "Whose feet are next?", 64, {680, 90}).at(0, 420);
    std::vector<Choice> choices;
    for (auto& name : legScenes())
        choices.push_back({.name = name,
                           .look = [level = choices.size() + 5](Object& button) { addText(button, "Number", std::to_string(level), 54, {90, 90}, white); },
                           .choose = [name] { leadTo(name); }});
    addPicker(scene, "Scenes", choices, {.button = "kit/round-blue", .columns = 4, .rows = 2, .gap = {170, 190}, .scale = 1.3f});
    furnishLegRoom(scene);
});
} // namespace FootSurgery
