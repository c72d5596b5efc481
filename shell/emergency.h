// The emergency event: a countdown that runs everywhere, news about it in the hub, and a phone call for help.
#pragma once
#include "departments.h"

class EmergencyClock : public Behaviour {
public:
    static constexpr const char* key = "_12MinMode"; // 1 once the event is open, for good

    float left = 360, endsAt = 0; // seconds left, and at which it ends
    float alarmFrom = 120, newsFrom = 60;
    Ref<Object> quietTicker, alarmTicker, news;

    void everyFrame() override;

    static bool isOpen() { return store().getInt(key) == 1; }
    static std::pair<std::string, std::string> clock(float seconds); // minutes and seconds, two digits each
    void goToEmergency();
    void hideNews();
    void closeNews() { news->hide(); }

private:
    bool newsShown = false;
};

class CountdownBar : public Behaviour {
public:
    Ref<Text> time;
    Ref<Image> bar;

    void firstFrame() override { log("Here"); }
    void everyFrame() override;
};

// A chat that goes on by a tap; its end leads to the emergency.
class Phone : public Behaviour {
public:
    bool mayWrite = true;
    std::vector<Ref<Object>> messages;
    Ref<Object> ringing, lastMessage, goButton, answerButton; // ringing: before the first one
    int next = 0;

    void answer();
    void showNext();
    void goToEmergency();
};

// One exchange: the player writes, the caller answers.
class Exchange : public Behaviour {
public:
    Ref<Object> typing, words, callerTyping, callerWords;
    Ref<AudioSource> tune;

    void activated() override; // what was said already is shown at once
    Routine exchange();

private:
    void listens(bool on);
    bool begun = false;
};

class Hub;

// Who comes by the notification finds the special customer or a hundred coins.
class SpecialCustomer : public Behaviour {
public:
    Ref<Object> visitor, freeCoins;
    Ref<Hub> hub;

    void firstFrame() override;
};

// The helper who looks in and explains the countdown when the player taps it. He goes at the next press anywhere.
class Companion : public Behaviour {
public:
    Ref<Object> panel;

    void sceneLoaded() override { goAway(); }
    void everyFrame() override {
        if (pointer().wentDown) goAway();
    }
    void comeIn() { panel->show(); }
    void goAway() { panel->hide(); }
};
