// The eye exercises: a board with numbers, a letter chart, and a machine whose wires are cut.
#include "boards.h"
#include "kit/kit.h"

namespace Eye {
const SceneEntry boards("GamePlay3", [](Scene& scene) {
    const EyeRow& level = levelHere();
    playEyeLevel(level.number);
    addBackground(scene, "rooms/clinic-close");
    addText(scene, "Description", level.task, 46, {440, 120}).at(-50, 625);
    auto& manager = scene.add<BoardGame>();
    level.add(scene);
    manager.progress = addProgressBar(scene, {0, -645});
    manager.progress->object.show();
    addFace(scene, patientOfLevel());
    furnishLevel(scene);
});
} // namespace Eye
