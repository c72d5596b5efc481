#include "emergency.h"
#include "engine/device.h"
#include "engine/widgets.h"
#include "kit/kit.h"
#include "kit/sounds.h"
#include "mode-selection.h"
#include "scene-loader.h"

std::pair<std::string, std::string> EmergencyClock::clock(float seconds) {
    auto two = [](int number) { return (number < 10 ? "0" : "") + std::to_string(number); };
    int whole = int(std::lround(std::max(0.0f, seconds)));
    return {two(whole / 60), two(whole % 60)};
}

void EmergencyClock::everyFrame() {
    bool hub = game().sceneName == "ModeSelection";
    bool emergency = !isOpen() && TotalTime <= TickerTime_;
    // The news belong to the hub; a treatment is not disturbed.
    CommonTicker_->show(hub && !isOpen() && !emergency);
    if (hub && emergency && !EmergencyTicker_->shown()) playSound("siren");
    EmergencyTicker_->show(hub && emergency);
    if (isOpen()) return;
    if (TotalTime <= timeRemaining) {
        store().set(key, 1);
        NewPopup->hide(); // the phone is ringing now
        the<Companion>()->CompanionOut();
        return;
    }
    TotalTime -= game().delta(Clock::Game);
    std::tie(Min, Sec) = clock(TotalTime);
    if (hub && !leaving() && TotalTime <= NewsPopUpTime_ && !std::exchange(newsShown, true)) {
        the<Companion>()->CompanionOut();
        NewPopup->show();
        playSound("accident");
    }
    if (!hub) NewPopup->hide();
}

void EmergencyClock::DisableLoadingNow() {
    EmergencyTicker_->hide();
    NewPopup->hide();
}

static Routine ambulanceRide() {
    co_await seconds(0.5f);
    loopSound("ambulance-moving", true);
    co_await bannerAndBreak(0, 2, AdPlacement::SelectionScene);
}

void EmergencyClock::GotoEvent() {
    store().set(key, 1);
    NewPopup->hide();
    if (!leaveFor("SelectionScene_GenralHospital", loadingPanel(), ambulanceRide())) return;
    howHeCame = Came::ByPhone;
    countFirstMode("SelectionScene_GenralHospital");
}

void CountdownBar::firstFrame() {
    log("Here");
    if (EmergencyClock::isOpen()) Unlock();
}

void CountdownBar::everyFrame() {
    auto timer = the<EmergencyClock>();
    if (!timer) return;
    if (EmergencyClock::isOpen()) return Unlock();
    auto [minutes, rest] = EmergencyClock::clock(timer->TotalTime);
    Timeer_->words = CautionTimer_->words = minutes + ":" + rest;
    FillBar_->fill = (360 - timer->TotalTime) / 360;
}

void CountdownBar::Unlock() {
    if (the<EmergencyClock>()) store().set(EmergencyClock::key, 1);
}

void Phone::MessageTaped() {
    if (!CanMessage) return;
    if (CurrentMsg < int(Messages.size())) return MessageProcess();
    MyLastMessage_->show();
    RespondButton_->hide();
    GoToEmergency_->show();
}

void Phone::MessageProcess() { Messages[size_t(CurrentMsg++)]->show(); }

void Phone::GotoEvent() {
    log("EVENT CALL");
    the<EmergencyClock>()->GotoEvent();
}

void Exchange::activated() {
    if (!std::exchange(begun, true)) return void(start<&Exchange::exchange>());
    for (auto& typing : {MyTyping_, Phonetyping_}) typing->hide();
    for (auto& words : {MyReply_, PhoneReply_}) words->show();
    listens(true);
}

void Exchange::listens(bool on) {
    Phone& phone = *the<Phone>();
    phone.CanMessage = phone.RespondButton_->get<Button>().interactable = on;
    phone.RespondButton_->alpha = on ? 1 : 0.4f;
}

Routine Exchange::exchange() {
    listens(false);
    MyTyping_->show();
    co_await seconds(3);
    MyReply_->show();
    MyTyping_->hide();
    co_await seconds(0.7f);
    Phonetyping_->show();
    co_await seconds(3);
    Tune_->play();
    vibrate();
    PhoneReply_->show();
    Phonetyping_->hide();
    listens(true);
}

void SpecialCustomer::firstFrame() {
    notificationCostumerButton_->hide();
    CoinsFroFree_100_->hide();
    if (store().getString("NotificationClicked") == "yes") {
        int text = store().getInt("_fromNotification", 3);
        if (text == 0) notificationCostumerButton_->show(modeSelection->visitedDepartment());
        if (text == 1) {
            CoinsFroFree_100_->show();
            modeSelection->Give_VedioReward();
        }
        store().set("_fromNotification", 3);
    }
    store().set("NotificationClicked", "no");
}

void SpecialCustomer::Give_VedioReward() {
    modeSelection->Give_VedioReward();
    CoinsFroFree_100_->hide();
}

const KeptEntry event([] {
    Object& canvas = game().canvas(Layer::Tickers);
    auto& timer = game().canvas(Layer::Services).child("TimeUnlock").add<EmergencyClock>();
    auto ticker = [&](const char* name, const char* picture, const char* words) {
        Object& strip = canvas.image(name, picture).at(0, 669).hidden();
        strip.get<Image>().takesHits = false;
        addText(strip, "Words", words, 32, {640, 60}, white).at(40, 0);
        return Ref<Object>(strip);
    };
    timer.CommonTicker_ = ticker("CommonTicker", "shell/emergency/ticker", "All quiet in the hospital today");
    timer.EmergencyTicker_ =
        ticker("EmergencyTicker", "shell/emergency/ticker-emergency", "Emergency! An ambulance is on its way");
    Popup news = addPopup(canvas, "News", "kit/panel", "Breaking news", Popup::Stands);
    news.panel.image("Picture", "shell/emergency/news").at(0, 40).scaled(0.9f);
    addText(news.panel, "Words", "An accident! In a minute the phone will ring for you.", 36, {520, 100}).at(0, -170);
    addButton(news.panel, "NewsClose", "kit/button-green", "OK", calling<&EmergencyClock::CloseNews>(timer)).at(0, -290);
    timer.NewPopup = news.parent;

    auto& companion = canvas.child("Companion").add<Companion>();
    companion.CompanionPanal = canvas.child("CompanionPanel").hidden();
    companion.CompanionPanal->image("Figure", "shell/emergency/companion").at(210, -430);
    Object& bubble = companion.CompanionPanal->image("Bubble", "shell/emergency/bubble-player").at(-110, -480);
    addText(bubble, "Words", "When the time is up, somebody calls for help!", 32, {310, 90}, white);
    letThrough(*companion.CompanionPanal);
});
