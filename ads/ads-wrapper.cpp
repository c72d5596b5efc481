#include "ads-wrapper.h"
#include "app-open.h"
#include "engine/device.h"

// The door, and behind it the networks and what is kept of each.
const KeptEntry advertisements([] {
    Object& place = game().canvas(Layer::Services).child("Ads");
    auto& ads = place.add<AdsWrapper>();
    auto unit = [&](const Ref<AdNetwork>& network, AdKind kind, const std::string& name) {
        return Ref(place.add<AdUnit>([&](AdUnit& unit) {
            unit.network = network, unit.kind = kind;
            unit.ids = {name + "-1", name + "-2"};
        }));
    };
    auto source = [&](const char* name, const std::string& units) -> AdsWrapper::Source {
        Ref<AdNetwork> network = game().canvas(Layer::Advertisements).child(name).add<AdNetwork>();
        return {network, unit(network, AdKind::Interstitial, units + "interstitial"), unit(network, AdKind::Rewarded, units + "rewarded")};
    };
    ads.first = source("FirstNetwork", ""), ads.second = source("SecondNetwork", "mediation-");
    ads.banner = unit(ads.first.network, AdKind::Banner, "banner");
    ads.bigBanner = unit(ads.first.network, AdKind::Banner, "large-banner");
    place.add<WelcomeAd>([&](WelcomeAd& welcome) {
        welcome.ad = unit(ads.first.network, AdKind::AppOpen, "app-open");
        welcome.ad->startsOver = false;
        for (auto& source : {ads.first, ads.second}) welcome.watch(*source.interstitial), welcome.watch(*source.rewarded);
    });
});

bool advertisementsFilled() {
    return store().has("AdsOff") ? !store().getBool("AdsOff") : setting("advertisements") == "stand-ins";
}

Routine bannerBreak(float withBanner, float after) {
    if (!advertisementsFilled()) co_return;
    the<AdsWrapper>()->showBigBanner(BannerSize::MediumRectangle, BannerPosition::Bottom);
    co_await seconds(withBanner);
    the<AdsWrapper>()->hideBanners();
    co_await seconds(std::max(after, bannerGoes));
}

Routine adBreak(AdPlacement placement, float after) {
    if (!advertisementsFilled()) co_return;
    the<AdsWrapper>()->showInterstitial(placement);
    co_await seconds(2);
    the<AdsWrapper>()->hideBanners();
    co_await seconds(std::max(after, bannerGoes));
}

Routine bannerAndBreak(float untilBanner, float withBanner, AdPlacement placement, float after) {
    if (!advertisementsFilled()) co_return;
    the<AdsWrapper>()->hideBanners();
    if (untilBanner > 0) co_await seconds(untilBanner);
    the<AdsWrapper>()->showBigBanner(BannerSize::MediumRectangle, BannerPosition::Bottom);
    if (withBanner > 0) co_await seconds(withBanner);
    co_await adBreak(placement, after);
}

// An answer given later counts from the next start.
void AdsWrapper::firstFrame() {
    first.rewarded->failed += [] { log("rewarded ad failed"), log("rewarded ad not available, show UI accordingly"); };
    first.network->initialized += [] { log("Initialized with consent : " + std::to_string(store().getInt("setConsent"))); };
    for (auto& source : {first, second}) {
        source.network->initialized += [source] { source.interstitial->load(), source.rewarded->load(); };
        source.network->initialize(store().getBool("setConsent"));
    }
}

// ---- Banners

void AdsWrapper::showBanner(BannerSize size, BannerPosition position) { show(banner, size, position); }
void AdsWrapper::showBigBanner(BannerSize size, BannerPosition position) { show(bigBanner, size, position); }

Routine AdsWrapper::wait(float waitTime, Action action) {
    co_await realSeconds(waitTime);
    action();
}

void AdsWrapper::show(Ref<AdUnit> wanted, BannerSize size, BannerPosition position) {
    hideBanners();
    int mine = ++asked;
    start<&AdsWrapper::wait>(wanted == banner ? 0.11f : 0.2f, Action([=, this] {
        if (asked != mine) return; // hidden or replaced before it came
        current = wanted;
        if (wanted->isLoading) return;
        wanted->size = size, wanted->position = position;
        wanted->load();
    }));
}

void AdsWrapper::hide(const Ref<AdUnit>& one) {
    one->remove();
    current = nullptr;
}
void AdsWrapper::hideBanners() {
    asked++;
    hide(banner);
    start<&AdsWrapper::wait>(0.05f, Action([this] { hide(bigBanner); }));
}

void AdsWrapper::putBannerAside() {
    aside = current;
    aside ? hide(aside) : hideBanners();
}
void AdsWrapper::bringBannerBack() {
    if (aside) show(aside, aside->size, aside->position);
}

// ---- Those that fill the screen

void AdsWrapper::showInterstitial(AdPlacement placement) {
    if (first.interstitial->available()) first.interstitial->show();
    else showInterstitialOfSecond(placement);
}

void AdsWrapper::showInterstitialOfSecond(AdPlacement placement) {
    if (!second.interstitial->available()) return;
    log("Mediation interstitial for placement " + std::to_string(int(placement)));
    second.interstitial->show();
}

void AdsWrapper::showRewarded(Action reward) {
    for (auto& unit : {first.rewarded, second.rewarded})
        if (unit->available()) return unit->show(std::move(reward));
}
