// The way between scenes: a cover, room for advertisements, and the next scene.
#pragma once
#include "ads/ads-wrapper.h"

class LoadingScreenNewLevels : public Behaviour {
public:
    static inline Static<Ref<LoadingScreenNewLevels>> instance_;

    Ref<Object> Loading; // covers the screen while a change is under way

    void created() override { keepFirst(instance_, *this); }
    void sceneLoaded() override { HideLoading(); }

    // One change at a time; further requests are ignored until it has happened.
    void ChangeSceane(std::string ScenesName_, bool showInterstitalAd, bool ShowMediationAds);
    void HideLoading() { Loading->hide(); }
    Routine Load_SelectionScreen(std::string scene, bool interstitial, bool mediation);

private:
    bool changing = false;
};

// Goes to a scene through the kept loader.
void changeScene(const std::string& scene, bool interstitial = true, bool mediation = false);

// Goes there behind a scene's own panel: a banner after a while, then a full-screen advertisement.
Routine loadAfterAds(std::string scene, Ref<Object> loading, float untilBanner, float withBanner,
                     AdPlacement placement);

// A scene's button back to the hub.
class BackButton : public Behaviour {
public:
    Ref<Object> Loading_;

    void GoBack();
    Routine GoHome_();

private:
    bool leaving = false;
};
