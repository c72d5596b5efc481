// An advertisement after every second visit, and the way back to the very beginning.
#include "ads/ads-wrapper.h"
#include "kit/gear.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "modes/hyper_foot_care/result.h"

namespace HyperFootCare {

const SceneEntry testRoom("TestRoom_Hyper", [](Scene& scene) {
    addBackground(scene, "rooms/clinic-close");
    addButton(scene, "Advertisement", "kit/button-blue", "Video", [] {
        if (visits % 2 == 0) the<AdsWrapper>()->ShowInterstitial(AdPlacement::LoadingScene2);
    }).at(-160, -600);
    addButton(scene, "Reload", "kit/button-green", "Restart", [] { leaveFor("Splash"); }).at(160, -600);
    addGear(scene, [] { leaveFor("ModeSelection"); });
});

} // namespace HyperFootCare
