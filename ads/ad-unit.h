// Keeps one advertisement of a kind at hand. It asks the network for its identifiers in turn until one is
// answered, and for the next one when the player has closed it.
#pragma once
#include "ad-network.h"

class AdUnit : public Behaviour, public AdEvents {
public:
    Ref<AdNetwork> network;
    AdKind kind = AdKind::Interstitial;
    std::vector<std::string> ids;
    bool startsOver = true; // each load begins with the first identifier, not with the last one tried
    BannerSize size = BannerSize::Standard;
    BannerPosition position = BannerPosition::Top;

    size_t index = 0;
    bool isLoading = false;
    Ref<Ad> ad;

    void destroyed() override { remove(); }
    void load();
    bool available(); // if there is none, it asks for one
    void show(Action reward = nullptr);
    void remove();

private:
    void request();
    void arrived();
    void tryNext();
    void pay();
    void over();
    Action reward; // runs once, and only if it is earned
};
