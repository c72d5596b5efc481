// An advertising network that needs no internet: it answers requests after a moment, shows plain panels
// marked as advertisement space, and reports what happens to them as a real one would.
#pragma once
#include "ads-wrapper.h"
#include "engine/widgets.h"
#include <mutex>

enum class AdKind { Banner, Interstitial, Rewarded, AppOpen };

struct AdEvents {
    Event loaded, failed, opened, closed, earned, failedToShow;
};

class AdNetwork;

// One advertisement, from the request to its end. All but banners fill the screen, and the game stands still.
class Ad : public Behaviour, public AdEvents {
public:
    AdKind kind;
    std::string unit; // the identifier that it was requested with
    BannerSize size;
    BannerPosition position;
    Ref<AdNetwork> network;
    bool ready = false;    // it has come and was not shown yet
    bool onScreen = false; // it fills the screen

    void present();
    void close();
    void report(Event AdEvents::*what); // from any thread; who listens is told on the frame loop

    void everyFrame() override;
    void sceneLoaded() override { giveWay(); }
    void giveWay(); // a banner shrinks or goes where it would cover what the player wants to touch

private:
    void addPanel();
    void addCard();
    Routine countDown();
    Ref<Text> words;
    Ref<Image> bar;
};

class AdNetwork : public Behaviour {
public:
    float answersAfter = 0.4f; // seconds
    std::function<bool(const Ad&)> has = [](const Ad&) { return true; };

    bool isInitialized = false, consent = false;
    Event initialized;

    void initialize(bool consent);
    Ad& request(AdKind kind, const std::string& unit, BannerSize size, BannerPosition position);
    void tell(Action news); // from any thread, to the frame loop

    void created() override;

private:
    void start();
    void answer(Ref<Ad> ad);
    void deliver();

    std::mutex door;
    std::vector<Action> mail;
};
