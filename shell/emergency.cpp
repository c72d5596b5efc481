/*
 * Counts down to an emergency call and takes the player to it. EmergencyClock::everyFrame drives
 * the tickers, the news and the companion from `left`, which CountdownBar shows as clock and bar.
 * On the phone each accepted tap brings a message, and an Exchange lets words appear by turns,
 * shutting the answer button through Phone::mayWrite until they are there. The entry at the end
 * builds the clock and what it shows and hides.
 */
#include "emergency.h"
#include "engine/device.h"
#include "engine/widgets.h"
#include "kit/kit.h"
#include "kit/sounds.h"
#include "hub.h"
#include "scene-loader.h"

std::pair<std::string, std::string> EmergencyClock::clock(float seconds) {
    auto two = [](int number) { return (number < 10 ? "0" : "") + std::to_string(number); };
    // Rounded before it is divided, so 89.6 becomes 90 and gives 01 and 30; rounding the rest
    // alone could give 60 seconds.
    int whole = int(std::lround(std::max(0.0f, seconds)));
    return {two(whole / 60), two(whole % 60)};
}

void EmergencyClock::everyFrame() {
    bool hub = game().sceneName == "ModeSelection";
    bool emergency = !isOpen() && left <= alarmFrom;
    // The news belong to the hub; a treatment is not disturbed.
    quietTicker->show(hub && !isOpen() && !emergency);
    // Must come before the strip is shown below: the siren sounds only when the strip was still
    // hidden, not at every frame.
    if (hub && emergency && !alarmTicker->shown()) playSound("siren");
    alarmTicker->show(hub && emergency);
    if (isOpen()) return;
    if (left <= endsAt) {
        store().set(key, 1);
        news->hide(); // the phone is ringing now
        the<Companion>()->goAway();
        return;
    }
    left -= game().delta(Clock::Game);
    // The last condition sets newsShown, so it is reached only in the hub while nobody is leaving.
    // News that falls due during a treatment waits for the hub, unless the countdown ends first.
    if (hub && !leaving() && left <= newsFrom && !std::exchange(newsShown, true)) {
        the<Companion>()->goAway();
        news->show();
        playSound("accident");
    }
    if (!hub) news->hide();
}

void EmergencyClock::hideNews() {
    alarmTicker->hide();
    news->hide();
}

static Routine ambulanceRide() {
    co_await seconds(0.5f);
    loopSound("ambulance-moving");
    co_await bannerAndBreak(0, 2, AdPlacement::SelectionScene);
}

void EmergencyClock::goToEmergency() {
    store().set(key, 1);
    news->hide();
    if (!leaveFor("SelectionScene_GenralHospital", loadingPanel(), ambulanceRide())) return;
    // Set only once the leaving has begun; otherwise a refused one would change how the next scene
    // receives the player.
    howHeCame = Came::ByPhone;
    countFirstMode("SelectionScene_GenralHospital");
}

void CountdownBar::everyFrame() {
    auto timer = the<EmergencyClock>();
    if (!timer || EmergencyClock::isOpen()) return;
    auto [minutes, rest] = EmergencyClock::clock(timer->left);
    time->words = minutes + ":" + rest;
    // Empty with 360 seconds left; with 90 left it is (360 - 90) / 360 = 0.75 full.
    bar->fill = (360 - timer->left) / 360;
}

void Phone::answer() {
    if (!mayWrite) return;
    // With three messages, the first three taps show them, and the fourth shows lastMessage and
    // changes the buttons.
    if (next < int(messages.size())) return showNext();
    lastMessage->show();
    answerButton->hide();
    goButton->show();
}

void Phone::showNext() {
    ringing->hide();
    messages[size_t(next++)]->show();
}

void Phone::goToEmergency() {
    log("EVENT CALL");
    the<EmergencyClock>()->goToEmergency();
}

void Exchange::activated() {
    // Only the first activation plays the exchange. A later one goes straight to its end, whatever
    // state the routine was in, and opens the answer button.
    if (!std::exchange(begun, true)) return void(start<&Exchange::exchange>());
    for (auto& dots : {typing, callerTyping}) dots->hide();
    for (auto& said : {words, callerWords}) said->show();
    listens(true);
}

void Exchange::listens(bool on) {
    Phone& phone = *the<Phone>();
    phone.mayWrite = phone.answerButton->get<Button>().interactable = on;
    phone.answerButton->alpha = on ? 1 : 0.4f;
    phone.answerButton->get<ScaleTween>().enable(on);
}

Routine Exchange::exchange() {
    PlayerWaits now(PlayerWaits::Words);
    // Shut for 3 + 0.7 + 3 = 6.7 seconds, so that no further message comes between these words.
    listens(false);
    typing->show();
    co_await seconds(3);
    words->show();
    typing->hide();
    co_await seconds(0.7f);
    callerTyping->show();
    co_await seconds(3);
    tune->play();
    vibrate();
    callerWords->show();
    callerTyping->hide();
    listens(true);
}

void SpecialCustomer::firstFrame() {
    if (store().getString("NotificationClicked") == "yes") {
        int text = store().getInt("_fromNotification", 3);
        if (text == 0) visitor->show(hub->visitedDepartment());
        if (text == 1) {
            freeCoins->show();
            hub->fund->give();
        }
        // 3 means neither of the two; writing it back keeps a notification from giving its coins
        // again.
        store().set("_fromNotification", 3);
    }
    store().set("NotificationClicked", "no");
}

const KeptEntry event([] {
    Object& canvas = game().canvas(Layer::Tickers);
    auto& timer = game().canvas(Layer::Services).child("TimeUnlock").add<EmergencyClock>();
    auto ticker = [&](const char* name, const char* picture, const char* words) {
        Object& strip = canvas.image(name, picture).at(0, 669).hidden();
        // `strip` is a reference, so the capture means the object on the canvas and stays valid
        // after `ticker` returns.
        strip.add<Button>().clicked += [&strip] {
            Tween(strip, Tween::Punch, {16, 0}).in(0.4f);
            the<Companion>()->comeIn();
        };
        addText(strip, "Words", words, 32, {640, 60}, white).at(40, 0);
        return Ref<Object>(strip);
    };
    // Both strips lie at the same place; everyFrame shows at most one of them at a time.
    timer.quietTicker = ticker("CommonTicker", "shell/emergency/ticker", "All quiet in the hospital today");
    timer.alarmTicker = ticker("EmergencyTicker", "shell/emergency/ticker-emergency", "Emergency! An ambulance is on its way");
    Popup news = addPopup(canvas, "News", "kit/panel", "Breaking news", Popup::Stands);
    news.panel.image("Picture", "shell/emergency/news").at(0, 40).scaled(0.9f);
    addText(news.panel, "Words", "An accident! A boy fell off his bike. The phone will ring!", 36, {520, 100}).at(0, -170);
    takeBackKey(
        addButton(news.panel, "NewsClose", "kit/button-green", "OK", calling<&EmergencyClock::closeNews>(timer)).at(0, -290));
    timer.news = news.whole;

    auto& companion = canvas.child("Companion").add<Companion>();
    companion.panel = canvas.child("CompanionPanel").hidden();
    companion.panel->image("Figure", "shell/emergency/companion").at(190, -475).scaled(0.5f); // Enter and the arrows stay free
    Object& bubble = companion.panel->image("Bubble", "shell/emergency/bubble-player").at(-60, -435);
    addText(bubble, "Words", "When the time is up, somebody calls for help!", 32, {310, 90});
});
