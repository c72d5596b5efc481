// No road leads here but --scene: what no treatment uses now, to be tried by hand.
#include "kit/gear.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "screens.h"
#include "utilities.h"

namespace HyperFootCare {

class FollowsFinger : public Behaviour {
public:
    void everyFrame() override {
        if (pointer().down) object.setWorldPosition(pointer().worldPosition());
    }
};

const SceneEntry testRoom("TestRoom_Hyper", [](Scene& scene) {
    addBackground(scene, "rooms/clinic-close");
    Object& soap = scene.image("Soap", "hyper_foot_care/tools/soap");
    soap.add<FollowsFinger>();
    soap.add<Boundaries>().Rendera = soap.get<Image>();
    addButton(scene, "Advertisement", "kit/button-blue", "Video", UIController_Hyper::AdsCalling).at(-160, -600);
    addButton(scene, "Reload", "kit/button-green", "Restart", [] { leaveFor("Splash"); }).at(160, -600);
    addGear(scene, [] { leaveFor("ModeSelection"); });
});

} // namespace HyperFootCare
