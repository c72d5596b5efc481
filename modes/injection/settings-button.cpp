#include "settings-button.h"
#include "ads/ads-wrapper.h"
#include "engine/device.h"
#include "loading.h"

namespace Injection_Module {
Routine SettingsButton::goHome() {
    auto& ads = AdsWrapper::Instance();
    playTap();
    ads.HideAllBanner();
    if (Loading_) {
        Loading_->show();
        co_await seconds(1);
        ads.ShowBigBanner(BannerSize::MediumRectangle, BannerPosition::Bottom);
    }
    co_await seconds(2);
    co_await adBreak(AdPlacement::LoadingScene2);
    game().load("SelectionScene_Injection");
}

void SettingsButton::RateButtonClick() {
    playTap();
    openAddress(::setting("store page"));
}

SettingsButton& addSettings(Scene& scene, Corner corner) {
    float x = corner == Corner::Right ? 335 : -335;
    SettingsButton& settings = scene.child("Settings").at(x, 645).scaled(0.8f).add<SettingsButton>();
    dressFoldOut(settings, calling<&SettingsButton::HomeButtonClick>(settings));
    settings.home_offset = -130, settings.music_offset = -260;
    settings.Loading_ = addLoading();
    return settings;
}
} // namespace Injection_Module
