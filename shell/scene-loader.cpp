#include "scene-loader.h"
#include "ads/ads-wrapper.h"
#include "kit.h"
#include "level-routing.h"
#include "popups.h"

void LoadingScreenNewLevels::ChangeSceane(std::string scene, bool interstitial, bool mediation) {
    if (!std::exchange(changing, true)) start<&LoadingScreenNewLevels::Load_SelectionScreen>(scene, interstitial, mediation);
}

Routine LoadingScreenNewLevels::Load_SelectionScreen(std::string scene, bool interstitial, bool mediation) {
    AdsWrapper& ads = AdsWrapper::Instance();
    Loading->show();
    if (auto exit = *Exit_Vantor::exit) exit->StopIEnum();
    co_await seconds(0.5f);
    ads.HideAllBanner();
    co_await seconds(1);
    ads.ShowBigBanner(BannerSize::MediumRectangle, BannerPosition::Bottom);
    co_await seconds(1);
    bool ordinary = interstitial && !ModeAndLevelIdentify::CalledFromNextButton;
    if (ordinary) ads.ShowInterstitial(AdPlacement::SelectionScene);
    else if (mediation) ads.ShowInterstitialMediation(AdPlacement::SelectionScene);
    co_await seconds(1);
    if (ordinary || mediation) co_await seconds(1);
    ads.HideAllBanner();
    game().load(scene);
    if (!sceneExists(scene)) { // the player stays where he was
        HideLoading();
        Exit_Vantor::stopAtLoading = false;
    }
    changing = false;
}

void changeScene(const std::string& scene, bool interstitial, bool mediation) {
    if (auto loader = *LoadingScreenNewLevels::instance_) loader->ChangeSceane(scene, interstitial, mediation);
}

void BackButton::GoBack() {
    if (!std::exchange(leaving, true)) start<&BackButton::GoHome_>();
}

Routine BackButton::GoHome_() {
    AdsWrapper& ads = AdsWrapper::Instance();
    ads.HideAllBanner();
    if (Loading_) {
        Loading_->show();
        co_await seconds(2);
        ads.ShowBigBanner(BannerSize::MediumRectangle, BannerPosition::Bottom);
    }
    co_await adBreak(AdPlacement::LoadingScene1);
    game().load("ModeSelection");
}

const KeptEntry loader([] {
    auto& loader = game().canvas(Layer::Services).child("SceneLoader").add<LoadingScreenNewLevels>();
    loader.Loading = addLoadingPanel(game().canvas(Layer::Loading), "ChangingScene");
});
