#include "app-open.h"

void WelcomeAd::created() {
    ad->network->initialized += calling<&AdUnit::load>(*ad);
    ad->loaded += calling<&WelcomeAd::arrived>(*this);
    ad->closed += calling<&WelcomeAd::over>(*this);
    ad->failedToShow += calling<&WelcomeAd::over>(*this);
}

void WelcomeAd::watch(AdUnit& other) {
    other.opened += calling<&WelcomeAd::otherOpened>(*this);
    other.closed += calling<&WelcomeAd::otherClosed>(*this);
}

void WelcomeAd::otherOpened() {
    cancel<&WelcomeAd::allow>();
    allowed = false;
}

void WelcomeAd::otherClosed() { later<&WelcomeAd::allow>(3); }

// Whoever has not been asked yet whether advertisements may be personal sees the game first.
void WelcomeAd::arrived() {
    if (std::exchange(atStart, false) && store().getBool("showConsent")) ad->show();
}

void WelcomeAd::resumed() {
    if (allowed && store().getBool("showConsent")) show();
}

// The banner makes room only for an advertisement that is there.
void WelcomeAd::show() {
    if (!ad->available()) return;
    the<AdsWrapper>()->HideCurrentBanner();
    ad->show();
}

void WelcomeAd::over() { the<AdsWrapper>()->ShowPreviousCurrentBanner(); }
