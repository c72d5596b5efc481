#include "app-open.h"

void AppOpenAdManager::created() {
    ad->network->initialized += calling<&AdUnit::load>(*ad);
    ad->loaded += calling<&AppOpenAdManager::arrived>(*this);
    ad->closed += calling<&AppOpenAdManager::over>(*this);
    ad->failedToShow += calling<&AppOpenAdManager::over>(*this);
}

void AppOpenAdManager::watch(AdUnit& other) {
    other.opened += calling<&AppOpenAdManager::otherOpened>(*this);
    other.closed += calling<&AppOpenAdManager::Abc>(*this);
}

void AppOpenAdManager::otherOpened() {
    cancel<&AppOpenAdManager::Lateee>();
    bShowOpenAppNow_ = false;
}

void AppOpenAdManager::Abc() { later<&AppOpenAdManager::Lateee>(3); }

// Whoever has not been asked yet whether advertisements may be personal sees the game first.
void AppOpenAdManager::arrived() {
    if (std::exchange(firstRunOnly, false) && store().getBool("showConsent")) ad->show();
}

void AppOpenAdManager::resumed() {
    if (bShowOpenAppNow_ && store().getBool("showConsent")) ShowAppOpen();
}

// The banner makes room only for an advertisement that is there.
void AppOpenAdManager::ShowAppOpen() {
    if (!ad->available()) return;
    the<AdsWrapper>()->HideCurrentBanner();
    ad->show();
}

void AppOpenAdManager::over() { the<AdsWrapper>()->ShowPreviousCurrentBanner(); }
