/*
 * Lets the player in or offers him two ways to open the door. Coins and watched videos both end in
 * open, which stores the key and knocks again, this time with the door open.
 */
#include "paid-door.h"
#include "ads/ads-wrapper.h"
#include "engine/device.h"
#include "kit/kit.h"
#include "kit/preferences.h"
#include "scene-loader.h"

void PaidDoor::refresh() {
    padlock->show(!isOpen());
    // With 3 videos needed and 1 watched it reads "x2"; it doesn't fall below "x0".
    videosLeft->words = "x" + std::to_string(std::max(0, videos - store().getAmount(videosKey)));
}

void PaidDoor::knock() {
    if (!isOpen()) return void(offer->show());
    analytics("Quillix_GameDesigne", "ModeSelected", event);
    changeScene(goal, false, true);
}

void PaidDoor::pay() {
    if (store().getAmount(coinsKey) < price) return;
    store().add(coinsKey, -price);
    open();
}

void PaidDoor::watchVideo() { the<AdsWrapper>()->ShowRewardedAd(calling<&PaidDoor::videoWatched>(*this)); }

void PaidDoor::videoWatched() {
    store().add(videosKey, 1);
    refresh();
    if (store().getAmount(videosKey) >= videos) open();
}

void PaidDoor::open() {
    // Stored before refresh and knock, because both ask isOpen.
    store().setBool(key, true);
    refresh();
    offer->hide();
    addConfetti(game().canvas(Layer::Loading), "HappyParicals").at(0, 100).show(); // still seen on the way
    knock();
}
