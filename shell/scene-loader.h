// The way between a department and the rest of the hospital: a cover, room for advertisements, and the next scene.
#pragma once
#include "ads/ads-wrapper.h"
#include "kit/leave.h"

// After a level that was left by Next, the ordinary advertisement is left out.
bool changeScene(const std::string& scene, bool interstitial = true, bool mediation = false);

// A scene's button back to the hub.
namespace BackButton {
inline void goBack() { leaveFor("ModeSelection", loadingPanel(), bannerAndBreak(2, 0, AdPlacement::LoadingScene1)); }
} // namespace BackButton
