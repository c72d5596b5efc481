// The emergency event: a countdown that runs everywhere, news about it in the hub, and a phone call for help.
#pragma once
#include "departments.h"

class EmergencyClock : public Behaviour {
public:
    static constexpr const char* key = "_12MinMode"; // 1 once the event is open, for good

    float TotalTime = 360, timeRemaining = 0; // seconds left, and at which it ends
    float TickerTime_ = 120, NewsPopUpTime_ = 60;
    std::string Min, Sec;
    Ref<Object> CommonTicker_, EmergencyTicker_, NewPopup;

    void everyFrame() override;

    static bool isOpen() { return store().getInt(key) == 1; }
    static std::pair<std::string, std::string> clock(float seconds); // minutes and seconds, two digits each
    void GotoEvent();
    void DisableLoadingNow();
    void CloseNews() { NewPopup->hide(); }
    static Object& Activator(Object& object, bool state) { return object.show(state), object; }

private:
    bool newsShown = false;
};

class CountdownBar : public Behaviour {
public:
    Ref<Text> Timeer_, CautionTimer_;
    Ref<Image> FillBar_;

    void firstFrame() override;
    void everyFrame() override;
    void Unlock();
};

// A chat that goes on by a tap; its end leads to the emergency.
class Phone : public Behaviour {
public:

    bool CanMessage = true;
    std::vector<Ref<Object>> Messages;
    Ref<Object> MyLastMessage_, GoToEmergency_, RespondButton_;
    int CurrentMsg = 0;

    void MessageTaped();
    void MessageProcess();
    void GotoEvent();
};

// One exchange: the player writes, the caller answers.
class Exchange : public Behaviour {
public:
    Ref<Object> MyTyping_, MyReply_, Phonetyping_, PhoneReply_;
    Ref<AudioSource> Tune_;

    void activated() override; // what was said already is shown at once
    Routine exchange();

private:
    void listens(bool on);
    bool begun = false;
};

class ModeSelection;

// Who comes by the notification finds the special customer or a hundred coins.
class SpecialCustomer : public Behaviour {
public:
    Ref<Object> notificationCostumerButton_, CoinsFroFree_100_;
    Ref<ModeSelection> modeSelection;

    void firstFrame() override;
    void Give_VedioReward();
    void RewardedVideoComplete() { Give_VedioReward(); }
};

// The helper who looks in and explains the countdown when the player taps it. He goes at the next press anywhere.
class Companion : public Behaviour {
public:
    Ref<Object> CompanionPanal;

    void sceneLoaded() override { CompanionOut(); }
    void everyFrame() override {
        if (pointer().wentDown) CompanionOut();
    }
    void CompanionIn() { CompanionPanal->show(); }
    void CompanionOut() { CompanionPanal->hide(); }
};
