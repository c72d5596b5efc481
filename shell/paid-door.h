// A department's door that opens for coins of the wallet "Coins" or for watched videos.
#pragma once
#include "counter.h"
#include "engine/particles.h"
#include "departments.h"

class PaidDoor : public Behaviour {
public:
    ConstantsForMode::ModesName mode = ConstantsForMode::InjectionMode;
    int price = 0, videos = 0;
    int videosLeft = 0;
    std::string videosKey, openKey; // keys: videos watched for it, and whether it is open
    Ref<Object> padlock;
    std::string goal; // the scene where it leads
    std::string free; // a key that opens it, too

    void firstFrame() override;

    bool isOpen() const { return store().getBool(openKey) || store().getBool(free); }
    void enter();
    void refresh(); // shows the padlock of a closed department
    void watchVideo();
    void videoWatched();
    void pay();
    void unlock();
};

// The hub's side of it: the balance, and the popup that offers to open the department.
class PaidDoors : public Behaviour {
public:
    Ref<Counter> balance;
    Ref<Text> price, videos;
    Ref<PaidDoor> current;
    Ref<Object> offer;
    Ref<Particles> coinRain;

    void firstFrame() override;

    void press(Ref<PaidDoor> door); // enters an open department, offers a closed one
    void showOffer();
    void hideOffer() { offer->hide(); }
    void writeOffer();
    void watchVideo() { current->watchVideo(); }
    void pay() { current->pay(); }
    void watchForCoins();
    void giveCoins();
};
