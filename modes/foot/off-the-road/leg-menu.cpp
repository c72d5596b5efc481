// The leg scenes' first menu, from before the foot department. After the last of them the way leads here, unless all have been
// won.
#include "kit/kit.h"
#include "modes/foot/department.h"
#include "modes/foot/leg-order.h"
#include "modes/foot/leg.h"

namespace FootSurgery {
const SceneEntry legMenu("_Main", [](Scene& scene) {
    addBackground(scene, "rooms/clinic-close");
    addText(scene, "Title", "Whose feet are next?", 64, {680, 90}).at(0, 420);
    const int newest = store().getInt(Keys::wins); // open are those up to it
    std::vector<Choice> choices;
    for (auto& name : legScenes()) {
        const int number = int(choices.size());
        choices.push_back({.name = name,
                           .look =
                               [=](Object& button) {
                                   addText(button, "Number", std::to_string(number + 5), 54, {90, 90}, white);
                                   if (number == newest) addMist(button, "Sparks", {"kit/spark"}, {110, 110}).play();
                               },
                           .choose = [name] { leadTo(name); },
                           .isOpen = [=] { return number <= newest; }});
    }
    addPicker(scene, "Scenes", choices, {.button = "kit/round-blue", .columns = 4, .rows = 2, .gap = {170, 190}, .scale = 1.3f});
    furnishLegRoom(scene);
});
} // namespace FootSurgery
