// The hospital's departments.
#include "shell/kit.h"
#include "shell/popups.h"

const SceneEntry hub("ModeSelection", [](Scene& scene) {
    addBackground(scene, "shell/hub/background");
    addExitPopup(scene);
});
