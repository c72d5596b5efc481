// A door that coins of the purse "Coins", or some watched videos, open.
#pragma once
#include "engine/game.h"

class PaidDoor : public Behaviour {
public:
    std::string goal, event; // the scene where it leads, and what is reported then
    std::string key, free;   // stored as 1 once it is open; either is enough
    int price = 0;
    std::string videosKey; // stores how many were watched for it
    int videos = 0;        // so many open it
    Ref<Object> padlock, offer;
    Ref<Text> videosLeft; // on the offer

    void firstFrame() override { refresh(); }
    void knock(); // enters, or offers to open it
    void pay();
    void watchVideo();

private:
    bool isOpen() const { return store().getBool(key) || store().getBool(free); }
    void refresh();
    void videoWatched();
    void open();
};
