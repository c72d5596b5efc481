// The injection department's reward: a box opens, and what is in it flies out piece by piece.
#pragma once
#include "counter.h"
#include "engine/particles.h"

class RewardBox : public Behaviour {
public:
    std::string event; // the event that tells how levels go
    float startDelay = 2, buttonsDelay = 0.5f, each = 1, larger = 1.25f;
    float closedFades = 0.4f, openComes = 0.3f;
    Ease settles = Ease::OutBack;
    int numberOfCoins = 0;

    Ref<Object> closedBox, openBox, lid, fireworks, table, center;
    Ref<Particles> burst, glitter;
    Ref<Object> goodJob, coins, offer;     // what flies out
    Ref<Object> goodJobTo, coinsTo, offerTo; // and where it comes to rest
    Ref<Object> homeButton, nextButton, noThanksButton, watchButton, claimButton;
    Ref<Counter> coinsText;
    Ref<Text> question; // question: the words on the double reward

    void firstFrame() override;

    void nameEvent();
    void open();
    void watchVideo();
    void videoWatched();
    void decline() { start<&RewardBox::foldAway>(); }
    void goHome() { leave(false); }
    void goOn() { leave(true); }

    Routine begin();
    Routine unpack();
    void countCoins(const Ref<Object>& from);
    Routine countDouble();
    Routine foldAway();

private:
    void report(const std::string& parameter);
    void leave(bool next);
    void present(const Ref<Object>& element, const Ref<Object>& place);
    void settle(const Ref<Object>& element, const Ref<Object>& place);
    bool opened = false, doubled = false, left = false;
};
