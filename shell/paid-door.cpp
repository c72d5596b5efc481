#include "paid-door.h"
#include "ads/ads-wrapper.h"
#include "engine/device.h"
#include "engine/particles.h"
#include "engine/widgets.h"
#include "scene-loader.h"
#include "wallet.h"

void PaidDoor::firstFrame() {
    const char* key = ConstantsForMode::modes[mode].key;
    videosKey = std::string("RewardCount") + key;
    openKey = std::string("ModeUnlocked") + key;
    refresh();
}

void PaidDoor::refresh() {
    videosLeft = std::max(0, videos - store().getAmount(videosKey));
    if (padlock) padlock->show(!isOpen());
}

void PaidDoor::enter() {
    analytics("Quillix_GameDesigne", "ModeSelected", ConstantsForMode::modes[mode].name);
    changeScene(goal, false, true);
}

void PaidDoor::watchVideo() {
    the<AdsWrapper>()->ShowRewardedAd(calling<&PaidDoor::videoWatched>(*this));
}

void PaidDoor::videoWatched() {
    store().add(videosKey, 1);
    refresh();
    auto manager = the<PaidDoors>();
    manager->writeOffer();
    if (videosLeft > 0) return;
    manager->hideOffer();
    unlock();
}

void PaidDoor::pay() {
    if (Wallet::coins() < price) return;
    Wallet::earn(-price);
    unlock();
}

void PaidDoor::unlock() {
    store().set(openKey, 1);
    if (padlock) padlock->hide();
    the<PaidDoors>()->hideOffer();
    object.get<Button>().click();
    if (auto particles = the<HappyConfetti>()) particles->play();
}

void PaidDoors::firstFrame() {
    if (store().getInt("FirstTimeGameOpen") != 1) {
        Wallet::earn(500);
        store().set("FirstTimeGameOpen", 1);
    }
    auto show = [text = balance](int coins) {
        if (text) text->countOnTo(coins);
    };
    Wallet::balanceChanged = show;
    show(Wallet::coins());
}

void PaidDoors::press(Ref<PaidDoor> door) {
    current = door;
    door->isOpen() ? door->enter() : showOffer();
}

void PaidDoors::showOffer() {
    writeOffer();
    offer->show();
}

void PaidDoors::writeOffer() {
    price->words = std::to_string(current->price);
    videos->words = "x" + std::to_string(current->videosLeft);
}

void PaidDoors::watchForCoins() {
    the<AdsWrapper>()->ShowRewardedAd(calling<&PaidDoors::giveCoins>(*this));
}

void PaidDoors::giveCoins() {
    if (coinRain) coinRain->play();
    Wallet::earn(100);
}
