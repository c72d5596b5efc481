// The eye exercises: a board with numbers, a letter chart, and a machine whose wires are cut.
#include "boards.h"
#include "kit/kit.h"

namespace Eye {
const SceneEntry boards("GamePlay3", [](Scene& scene) {
    static const struct {
        const char* task;
        void (*add)(Scene&, BoardGame&);
    } boards[] = {{"Which number is on the board?", addNumberBoard},
                  {"Which letter does the stick show?", addLetterBoard},
                  {"Join wires of the same colour!", addWireBoard}};
    int level = levelOf(4, 6);
    auto& board = boards[level - 4];
    playEyeLevel(level);
    addBackground(scene, "rooms/clinic-close");
    addText(scene, "Description", board.task, 46, {440, 120}).at(-50, 625);
    auto& manager = scene.add<BoardGame>();
    board.add(scene, manager);
    manager.progress = addProgressBar(scene, {0, -645});
    manager.progress->object.show();
    addFace(scene, patientOfLevel());
    furnishLevel(scene);
});
} // namespace Eye
