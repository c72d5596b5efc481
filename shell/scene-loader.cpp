#include "scene-loader.h"
#include "kit/kit.h"
#include "level-routing.h"
#include "kit/popups.h"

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

Routine loadAfterAds(std::string scene, Ref<Object> loading, float untilBanner, float withBanner,
                     AdPlacement placement) {
    AdsWrapper& ads = AdsWrapper::Instance();
    ads.HideAllBanner();
    if (loading) {
        loading->show();
        if (untilBanner > 0) co_await seconds(untilBanner);
        ads.ShowBigBanner(BannerSize::MediumRectangle, BannerPosition::Bottom);
    }
    if (withBanner > 0) co_await seconds(withBanner);
    co_await adBreak(placement);
    game().load(scene);
}

void BackButton::GoBack() {
    if (!std::exchange(leaving, true)) start<&BackButton::GoHome_>();
}

Routine BackButton::GoHome_() {
    co_await loadAfterAds("ModeSelection", Loading_, 2, 0, AdPlacement::LoadingScene1);
}

const KeptEntry loader([] {
    auto& loader = game().canvas(Layer::Services).child("SceneLoader").add<LoadingScreenNewLevels>();
    loader.Loading = addLoadingPanel(game().canvas(Layer::Loading), "ChangingScene");
});
