/*
 * Builds the networks and their units and wires them together, then carries out what scenes ask of
 * advertisements. Banner calls go through show(), which first hides what is there and brings the
 * new one after a short delay; the counter asked cancels a delayed banner that was hidden or
 * replaced meanwhile. The three break routines hold back a scene change for a banner, an
 * interstitial or both, and return at once if advertisements aren't filled.
 */
#include "ads-wrapper.h"
#include "ads-manager.h"
#include "app-open.h"
#include "engine/device.h"

// The networks, what is kept of each, and the door to it all.
const KeptEntry advertisements([] {
    Object& ads = game().canvas(Layer::Services).child("Ads");
    ads.add<AdsWrapper>();
    auto network = [](const char* name) { return Ref(game().canvas(Layer::Advertisements).child(name).add<AdNetwork>()); };
    auto unit = [&](const Ref<AdNetwork>& network, AdKind kind, const std::string& name) {
        return Ref(ads.add<AdUnit>([&](AdUnit& unit) {
            unit.network = network;
            unit.kind = kind;
            unit.ids = {name + "-1", name + "-2"};
        }));
    };
    auto first = network("FirstNetwork"), second = network("SecondNetwork");
    // The units are set in this initializer because created() already uses rewardedAd.
    auto& manager = ads.add<FirstNetwork>([&](FirstNetwork& manager) {
        manager.network = first;
        manager.banner = unit(first, AdKind::Banner, "banner");
        manager.largeBanner = unit(first, AdKind::Banner, "large-banner");
        manager.interstitial = unit(first, AdKind::Interstitial, "interstitial");
        manager.rewardedAd = unit(first, AdKind::Rewarded, "rewarded");
    });
    Networks::network = second;
    Networks::interstitial = unit(second, AdKind::Interstitial, "mediation-interstitial");
    Networks::rewarded = unit(second, AdKind::Rewarded, "mediation-rewarded");
    ads.add<WelcomeAd>([&](WelcomeAd& appOpen) {
        appOpen.ad = unit(first, AdKind::AppOpen, "app-open");
        appOpen.ad->startsOver = false;
        for (auto& other : {manager.interstitial, manager.rewardedAd, *Networks::interstitial, *Networks::rewarded})
            appOpen.watch(*other);
    });
});

bool advertisementsFilled() {
    // A stored AdsOff outweighs the setting: stored as false, it fills advertisements whatever the
    // setting says.
    return store().has("AdsOff") ? !store().getBool("AdsOff") : setting("advertisements") == "stand-ins";
}

Routine bannerBreak(float withBanner, float after) {
    if (!advertisementsFilled()) co_return;
    the<AdsWrapper>()->ShowBigBanner(BannerSize::MediumRectangle, BannerPosition::Bottom);
    co_await seconds(withBanner);
    the<AdsWrapper>()->HideAllBanner();
    // HideAllBanner() takes the large banner away only after 0.05 s, so even an after of 0 waits
    // 0.06 s.
    co_await seconds(std::max(after, bannerGoes));
}

Routine adBreak(AdPlacement placement, float after) {
    if (!advertisementsFilled()) co_return;
    the<AdsWrapper>()->ShowInterstitial(placement);
    co_await seconds(2);
    the<AdsWrapper>()->HideAllBanner();
    co_await seconds(std::max(after, bannerGoes));
}

// With 1, 3 and an after of 2 the waits are 1 + 3 seconds here and 2 + 2 in adBreak(), 8 in all.
// The banner itself comes 0.2 s after the first wait.
Routine bannerAndBreak(float untilBanner, float withBanner, AdPlacement placement, float after) {
    if (!advertisementsFilled()) co_return;
    the<AdsWrapper>()->HideAllBanner();
    if (untilBanner > 0) co_await seconds(untilBanner);
    the<AdsWrapper>()->ShowBigBanner(BannerSize::MediumRectangle, BannerPosition::Bottom);
    if (withBanner > 0) co_await seconds(withBanner);
    co_await adBreak(placement, after);
}

// An answer given later counts from the next start.
void AdsWrapper::firstFrame() {
    Networks::initialize(store().getInt("setConsent") == 1,
                         [] { log("Initialized with consent : " + std::to_string(store().getInt("setConsent"))); });
}

Routine AdsWrapper::wait(float waitTime, Action action) {
    co_await realSeconds(waitTime);
    action();
}

void AdsWrapper::show(CurrentBanner kind, float delay, BannerSize size, BannerPosition position) {
    // Comes before the count is taken, as it raises asked too. From 4 it makes 5 and mine becomes
    // 6; another hide makes 7, and the delayed action finds 7 instead of 6 and does nothing.
    HideAllBanner();
    int mine = ++asked;
    start<&AdsWrapper::wait>(delay, Action([=, this] {
                                 if (asked != mine) return; // hidden or replaced before it came
                                 (kind == CurrentBanner::Big ? Networks::showLargeBanner : Networks::showBanner)(size, position);
                                 current = kind, previousSize = size, previousPosition = position;
                             }));
}
// Both delays are longer than the 0.05 s after which HideAllBanner() removes the large banner; a
// shorter one would let that late removal take the new banner or clear current.
void AdsWrapper::ShowBanner(BannerSize size, BannerPosition position) { show(CurrentBanner::Smart, 0.11f, size, position); }
void AdsWrapper::ShowBigBanner(BannerSize size, BannerPosition position) { show(CurrentBanner::Big, 0.2f, size, position); }

void AdsWrapper::HideBanner() {
    Networks::hideBanner();
    current = CurrentBanner::Nothing;
}
void AdsWrapper::HideBigBanner() {
    Networks::hideLargeBanner();
    current = CurrentBanner::Nothing;
}
void AdsWrapper::HideAllBanner() {
    asked++;
    HideBanner();
    start<&AdsWrapper::wait>(0.05f, Action([this] { HideBigBanner(); }));
}

void AdsWrapper::HideCurrentBanner() {
    // Kept before hiding, which sets current to Nothing.
    previous = current;
    // Nothing can also mean that a banner is asked for but not there yet; HideAllBanner() calls it
    // off.
    if (previous == CurrentBanner::Nothing) HideAllBanner();
    if (previous == CurrentBanner::Smart) HideBanner();
    if (previous == CurrentBanner::Big) HideBigBanner();
}

void AdsWrapper::ShowPreviousCurrentBanner() {
    if (RespawnPreviousBanner) {
        if (previous == CurrentBanner::Nothing) log("No Ad to show");
        if (previous == CurrentBanner::Smart) ShowBanner(previousSize, previousPosition);
        if (previous == CurrentBanner::Big) ShowBigBanner(previousSize, previousPosition);
    }
    log("we will show their ads again");
}

void AdsWrapper::ShowInterstitial(AdPlacement placement) { Networks::showInterstitial(placement); }
void AdsWrapper::ShowInterstitialMediation(AdPlacement placement) { Networks::showInterstitialOfSecond(placement); }
void AdsWrapper::ShowRewardedAd(Action reward) { Networks::ShowRewardedAd(std::move(reward)); }
void AdsWrapper::RewardedAdNotAvailable() { log("rewarded ad not available, show UI accordingly"); }
