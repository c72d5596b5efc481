// Any level could end with this popup.
#include "kit/kit.h"
#include "modes/eye/department.h"
#include "modes/eye/finish.h"

namespace Eye {
const SceneEntry ownFinish("FinishPopUp_Eye", [](Scene& scene) {
    levelProgression("Completed");
    playEyeLevel(chosenLevel);
    addBackground(scene, "rooms/clinic");
    addEyeFinish(true, 0.7f).object.show();
});
} // namespace Eye
