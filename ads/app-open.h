// A full-screen advertisement at the start, and one when the player comes back to the game, but not when the
// player only comes back from another advertisement.
#pragma once
#include "ad-unit.h"

class WelcomeAd : public Behaviour {
public:
    Ref<AdUnit> ad;
    bool allowed = true; // a return may show one
    bool atStart = true; // the first one that comes is shown at once

    void watch(AdUnit& other); // its advertisements keep this one away, for 3 s longer than they are shown

    void created() override;
    void resumed() override;
    void show();

private:
    void arrived();
    void over();
    void otherOpened();
    void otherClosed();
    void allow() { allowed = true; }
};
