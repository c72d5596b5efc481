/*
 * Runs the cycle of one advertisement: load() requests, a failure moves on to the next identifier,
 * a loaded banner shows itself, other kinds wait for show(), and closing loads the next one. The
 * events of the current Ad are passed on as the unit's own.
 */
#include "ad-unit.h"

void AdUnit::load() {
    if (!network->isInitialized || isLoading || ids.empty() || (ad && ad->onScreen)) return;
    if (startsOver) index = 0;
    request();
}

void AdUnit::request() {
    // Must come before isLoading is set, since remove() clears it.
    remove();
    isLoading = true;
    ad = network->request(kind, ids[index], size, position);
    ad->loaded += calling<&AdUnit::arrived>(*this);
    ad->failed += calling<&AdUnit::tryNext>(*this);
    ad->earned += calling<&AdUnit::pay>(*this);
    ad->closed += calling<&AdUnit::over>(*this);
    for (auto event :
         {&AdEvents::loaded, &AdEvents::failed, &AdEvents::opened, &AdEvents::closed, &AdEvents::earned, &AdEvents::failedToShow})
        (*ad).*event += [unit = Ref(this), event] {
            if (unit) ((*unit).*event)();
        };
}

void AdUnit::arrived() {
    isLoading = false;
    if (kind == AdKind::Banner) ad->present();
}

void AdUnit::tryNext() {
    isLoading = false;
    // After the last identifier it gives up until somebody calls load() again.
    if (index + 1 == ids.size()) return;
    index++;
    request();
}

bool AdUnit::available() {
    if (ad && ad->ready) return true;
    load();
    return false;
}

void AdUnit::show(Action reward_) {
    if (!ad || !ad->ready) return;
    reward = std::move(reward_);
    ad->present();
}

// At once, as the game may be closed before the advertisement is. Until then it stands still, and so does the joy.
void AdUnit::pay() {
    if (Action earned = std::exchange(reward, nullptr)) earned();
}

void AdUnit::over() {
    // Closed early, the reward is dropped unpaid.
    reward = nullptr;
    load();
}

void AdUnit::remove() {
    if (ad) ad->object.destroy();
    ad = nullptr;
    isLoading = false;
}
