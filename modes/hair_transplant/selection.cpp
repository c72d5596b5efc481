// The waiting room: who is treated next, and on which of his days.
#include "department.h"
#include "kit/kit.h"

namespace HairTransplant {
const SceneEntry selection(selectionScene, [](Scene& scene) {
    addBackground(scene, "rooms/waiting-room");
    furnish(scene, selectionScene);
});
} // namespace HairTransplant
