/*
 * Passes each wish to the unit that can serve it. Interstitials and rewarded advertisements are
 * sought at the first network, then at the second; banners only at the first. The full-screen
 * units are loaded when their network reports that it is initialized, so the listeners are added
 * before its initialize() is called.
 */
#include "ads-manager.h"

static FirstNetwork& firstNetwork() { return *the<FirstNetwork>(); }

// The unit passes on the failure of each identifier, so two failing in one load call this twice.
void FirstNetwork::created() { rewardedAd->failed += calling<&FirstNetwork::rewardFailed>(*this); }

void FirstNetwork::initialize(bool consent, Action callBack) {
    network->initialized += calling<&FirstNetwork::loadBoth>(*this);
    if (callBack) network->initialized += callBack;
    network->initialize(consent);
}

void FirstNetwork::loadBoth() {
    interstitial->load();
    rewardedAd->load();
}

void FirstNetwork::rewardFailed() {
    log("rewarded ad failed");
    the<AdsWrapper>()->RewardedAdNotAvailable();
}

void Networks::initialize(bool consent, Action callBack) {
    firstNetwork().initialize(consent, std::move(callBack));
    network->initialized += [] {
        interstitial->load();
        rewarded->load();
    };
    network->initialize(consent);
}

static void renew(AdUnit& unit, BannerSize size, BannerPosition position) {
    // While a request is out, a new size or position is not taken over.
    if (unit.isLoading) return;
    unit.size = size, unit.position = position;
    unit.load();
}
void Networks::showBanner(BannerSize size, BannerPosition position) { renew(*firstNetwork().banner, size, position); }
void Networks::showLargeBanner(BannerSize size, BannerPosition position) { renew(*firstNetwork().largeBanner, size, position); }
void Networks::hideBanner() { firstNetwork().banner->remove(); }
void Networks::hideLargeBanner() { firstNetwork().largeBanner->remove(); }

void Networks::showInterstitial(AdPlacement placement) {
    if (firstNetwork().interstitial->available()) firstNetwork().interstitial->show();
    else showInterstitialOfSecond(placement);
}

void Networks::showInterstitialOfSecond(AdPlacement placement) {
    if (!interstitial->available()) return;
    log("Mediation interstitial for placement " + std::to_string(int(placement)));
    interstitial->show();
}

void Networks::ShowRewardedAd(Action reward) {
    // available() starts a load where nothing is ready, so a miss prepares the next try. If
    // neither unit is ready, the reward is dropped without running.
    for (auto& unit : {firstNetwork().rewardedAd, *rewarded})
        if (unit->available()) return unit->show(std::move(reward));
}
