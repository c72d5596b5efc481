/*
 * Sets the gear into an upper corner and carries out what its buttons ask for. addSettings ties
 * the fold-out to the home method that the scene hands over; goHome then uses the panel stored in
 * Loading_, so that must be set before a tap.
 */
#include "settings-button.h"
#include "engine/device.h"
#include "loading.h"
#include "shell/scene-loader.h"

namespace Injection_Module {
Routine SettingsButton::goHome() {
    playTap();
    co_await loadAfterAds("SelectionScene_Injection", Loading_, 1, 2, AdPlacement::LoadingScene2);
}

void SettingsButton::RateButtonClick() {
    playTap();
    openAddress(::setting("store page"));
}

SettingsButton& addSettings(Scene& scene, Corner corner, void (SettingsButton::*home)()) {
    float x = corner == Corner::Right ? 335 : -335;
    SettingsButton& settings = scene.child("Settings").at(x, 645).scaled(0.8f).add<SettingsButton>();
    dressFoldOut(settings, [&settings, home] { (settings.*home)(); });
    settings.home_offset = -130, settings.music_offset = -260;
    settings.Loading_ = addLoading();
    return settings;
}
} // namespace Injection_Module
