// The hub: a book with a leaf for each department, the mini games, the emergency call and the two wallets.
#include "ads/ads-wrapper.h"
#include "kit/gear.h"
#include "kit/popups.h"
#include "shell/emergency.h"
#include "shell/hub.h"
#include "shell/level-lists.h"
#include "shell/paid-door.h"

// Static, because the hub's list of pages keeps its address, not a copy. Its list has the same
// name as the panel that addMiniGames builds; change the two together.
static const Department miniGames{.selection = "MiniGame-1",
                                  .page = {.name = "Mini games",
                                           .door = "Entermini-games",
                                           .picture = "shell/hub/mini-games",
                                           .words = "A break between two patients",
                                           .list = "MiniGames"}};

// The mini game has a lock of its own, which coins or videos open.
static void addMiniGames(Scene& scene) {
    Popup games = addPagePanel(scene, "MiniGames", "Mini games");
    Object& card = games.panel.image("Bricks", "shell/hub/mini-game-1").at(0, 70).scaled(1.3f);
    addText(games.panel, "BricksName", "Balls against germs", 40, {500, 60}).at(0, -110);
    auto& door = card.add<PaidDoor>([](PaidDoor& door) {
        door.goal = miniGames.selection, door.event = "Gameplay";
        // Either key opens the door. The second is also the key of the first page in the mini
        // games' own book, so a player who opened the game there finds it open here, without
        // paying the 300 coins.
        door.key = "ModeUnlockedRunnerMode", door.free = "MODE_5_unlock", door.price = 300;
        door.videosKey = "RewardCountRunnerMode", door.videos = 3;
    });
    // Padlock, offer and videosLeft must be set while the scene is being built: the door's first
    // frame calls refresh, which writes to the padlock and the count.
    door.padlock = card.image("BricksLock", "kit/padlock");
    card.add<Button>().clicked += calling<&PaidDoor::knock>(door);
    games.panel.image("Spinner", "life/spinner").at(-222, -262).scaled(0.42f).add<Spinner>();
    addClose(games);

    Popup offer = addPagePanel(scene, "Unlock", "Open it?");
    door.offer = offer.whole;
    // Builds one way of paying and returns its label, not the button, so that the caller can fill
    // it in: the price is written once, while the label for videos is given to the door, which
    // rewrites it as they are watched.
    auto way = [&](const char* name, const char* picture, const char* sign, float y, Action action) -> Object& {
        Object& button = addButton(offer.panel, name, picture, "", std::move(action)).at(0, y).scaled(1.2f);
        button.image("Sign", sign).at(-70, 4);
        // Moved to the right to leave room for the sign at -70.
        return button["Label"].at(40, 4);
    };
    way("UnlockCoins", "kit/button-yellow", "kit/coin", 80, calling<&PaidDoor::pay>(door)).get<Text>().words =
        std::to_string(door.price);
    door.videosLeft = way("UnlockVideos", "kit/button-blue", "kit/video", -70, calling<&PaidDoor::watchVideo>(door)).get<Text>();
    // The back key does the same as "Not now": it closes the offer and leaves the door as it was.
    takeBackKey(
        addButton(offer.panel, "UnlockNo", "kit/button-grey", "Not now", [offer = door.offer] { offer->hide(); }).at(0, -270));
}

static void addPhone(Scene& scene) {
    Popup popup = addPopup(scene, "PhoneCall", "shell/emergency/phone", "", Popup::Stands);
    popup.panel.get<Image>().stopsPresses = true;
    popup.panel.image("Caller", "patients/girl/portrait").at(-172, 350).scaled(0.42f);
    addText(popup.panel, "CallerName", "Mia", 42, {240, 60}, white).at(0, 350);
    auto& phone = popup.panel.add<Phone>();
    // One source for the whole call; the exchanges below all get this same one.
    auto& tune = popup.panel.add<AudioSource>([](AudioSource& source) { source.clip = "phone-tune"; });
    static const char* const talk[][2] = {{"Hospital, how can I help?", "My brother fell off his bike!"},
                                          {"Is he awake?", "Yes, but his head hurts a lot."},
                                          {"We are getting ready.", "Thank you! Please hurry!"}};
    // Makes a hidden speech bubble, the player's to the right and the caller's to the left.
    // Without words it holds the typing dots, so the same function makes both stages of a message:
    // dots and then text, at the same height.
    auto bubble = [](Object& parent, const char* name, bool mine, float y, const std::string& words) {
        Object& made = parent.image(name, mine ? "shell/emergency/bubble-player" : "shell/emergency/bubble-caller");
        made.at(mine ? 45 : -45, y).scaled(0.8f).hidden();
        Object& said = words.empty() ? made.image("Dots", "shell/emergency/typing").scaled(0.8f)
                                     : addText(made, "Words", words, 33, {320, 96});
        said.at(mine ? -11 : 11, 8); // beside its point
        return Ref<Object>(made);
    };
    // Height of the next bubble. An exchange takes two rows of 98: the player's bubbles stand at
    // 243, 47 and -151, the caller's at 145, -51 and -249. After the loop y is -345, where the
    // last message goes; a fourth exchange would push that down to -541, onto the buttons at -520.
    float y = 243;
    for (auto& [mine, theirs] : talk) {
        Object& message = popup.panel.child("Message").hidden();
        message.add<Exchange>([&](Exchange& reply) {
            reply.typing = bubble(message, "MyTyping", true, y, "");
            reply.words = bubble(message, "MyReply", true, y, mine);
            reply.callerTyping = bubble(message, "CallerTyping", false, y - 98, "");
            reply.callerWords = bubble(message, "CallerReply", false, y - 98, theirs);
            reply.tune = tune;
        });
        // The order of the table is the order in this list, so a new exchange belongs in the table
        // where it is to be spoken.
        phone.messages.push_back(message);
        y -= 196;
    }
    Object& ringing = popup.panel.child("Ringing").at(0, 60);
    ringing.image("Face", "patients/girl/portrait");
    addText(ringing, "Words", "Mia is calling!", 44, {360, 60}).at(0, -150);
    addRocking(ringing, 3, 0.2f);
    phone.ringing = ringing;
    phone.lastMessage = bubble(popup.panel, "LastMessage", true, y, "I'm on my way!");
    phone.answerButton =
        addButton(popup.panel, "Respond", "kit/button-green", "Answer", calling<&Phone::answer>(phone)).at(0, -520);
    addPulse(*phone.answerButton);
    // Stands on the same spot as the answer button and is hidden at first, so the two must not be
    // shown together.
    phone.goButton = popup.panel.image("GoToEmergency", "shell/emergency/go").at(0, -520).hidden();
    phone.goButton->add<Button>().clicked += calling<&Phone::goToEmergency>(phone);
    addText(*phone.goButton, "Words", "To the emergency!", 36, {290, 80}, white).at(45, 0);
    // A handle of its own for the lambda to copy, because popup is gone when this function returns
    // and the button is pressed later.
    Ref<Object> whole = popup.whole;
    takeBackKey(addRoundButton(popup.panel, "PhoneClose", "red", "close", [whole] { whole->hide(); }).at(230, 440).scaled(0.8f));
}

// The call for help: how long until it comes, and the phone once it is there.
class EmergencyCorner : public Behaviour {
public:
    Ref<Object> countdown, phoneButton;

    // Works out both pictures afresh from the clock in each frame, so nothing has to tell the
    // corner that the time is up or that the phone was closed.
    void everyFrame() override {
        countdown->show(!EmergencyClock::isOpen());
        // While the call is on the screen neither picture shows: the clock is open, which hides
        // the countdown, and the popup hides the button. Once it is closed without going, the
        // button returns.
        phoneButton->show(EmergencyClock::isOpen() && !(*game().scene)["PhoneCall"].inScene());
    }
};

static void addEmergency(Scene& scene) {
    auto& corner = scene.child("EmergencyCorner").at(0, -630).add<EmergencyCorner>();
    Object& frame = corner.object.image("Countdown", "shell/emergency/countdown");
    Object& fill = frame.image("Fill", "shell/emergency/countdown-fill");
    frame.add<Button>().clicked += [] { the<Companion>()->comeIn(); };
    auto& bar = frame.add<CountdownBar>();
    bar.bar = fill.get<Image>();
    bar.time = addText(frame, "Time", "", 40, {200, 60}).get<Text>();
    corner.countdown = frame;
    Object& button = corner.object.image("Call", "shell/emergency/go").hidden();
    // Looks the popup up at the press, not now: addPhone runs later than addEmergency.
    button.add<Button>().clicked += [&scene] { scene["PhoneCall"].show(); };
    addText(button, "Words", "Pick up the phone!", 36, {290, 80}, white).at(45, 0);
    addPulse(button, 1.06f);
    corner.phoneButton = button;
}

// Builds one wallet and joins its parts: the stored amount under the key, the counter that writes
// it, and the coins that rain. The hub calls it twice, so what is changed here changes both
// wallets.
static Purse& addHubPurse(Scene& scene, const std::string& name, const std::string& key, const Picture& coin, float x) {
    Object& bar = addPurse(scene, name, coin).at(x, 565).scaled(0.82f);
    return bar.add<Purse>([&](Purse& purse) {
        purse.key = key;
        // Replaces the counter's usual form, which pads to two digits: 5 coins read "5" here, not
        // "05".
        purse.coins = bar["Coins"].add<Counter>([](Counter& counter) { counter.duration = 0.7f, counter.words = "%.0f"; });
        purse.rain = bar.add<Particles>([&](Particles& coins) {
            // The particles wait to be played; otherwise 14 coins would rain as soon as the hub
            // opens.
            coins.pictures = {coin}, coins.burst = 14, coins.playsByItself = false, coins.particleSize = 0.85f;
        });
    });
}

const SceneEntry hub("ModeSelection", [](Scene& scene) {
    addBackground(scene, "shell/hub/background");
    std::vector<const Department*> pages = departmentsInBook();
    // Has to come before addBook, which gets the list of pages. Without a scene for the game its
    // page is left out, though addMiniGames still builds the panel.
    if (sceneExists(miniGames.selection)) pages.push_back(&miniGames);
    Hub& hub = addBook(scene, pages);

    Purse& purse = addHubPurse(scene, "Purse", coinsKey, "kit/coin", 75);
    hub.fund = addHubPurse(scene, "Fund", fundKey, "kit/hospital-coin", 295);
    hub.fund->object.add<Button>().clicked += calling<&Hub::explainFund>(hub);
    Object& free = scene.image("FreeCoins", "shell/hub/watch-video").at(-150, 565).scaled(0.62f);
    // The reward goes through the purse's own give, handed over as what to call for the video, so
    // the press by itself adds nothing.
    free.add<Button>().clicked += [&purse] { the<AdsWrapper>()->ShowRewardedAd(calling<&Purse::give>(purse)); };
    addText(free, "Words", "+100", 46, {150, 70}, white).at(40, 4);
    free.add<SwingingButton>([](SwingingButton& calls) {
        // Measured against the button's scale of 0.62, this swells it by about 8 percent.
        calls.swollen = {0.67f, 0.67f}, calls.swellTime = 0.5f, calls.rest = 3;
        calls.degrees = 4, calls.swingTime = 0.2f, calls.swingsEach = 2;
    });

    if (sceneExists("SelectionScene_GenralHospital")) addEmergency(scene); // there it leads to
    addGear(scene, calling<&Hub::goHome>(hub), {-335, 565});
    addMiniGames(scene);
    addLevelLists(scene);
    addPhone(scene);

    auto& customer = scene.add<SpecialCustomer>();
    customer.hub = hub;
    // Visitor and notice both start hidden and are given to SpecialCustomer, which holds them from
    // here on. A press on the visitor goes to the hub's visit, while one on the notice merely
    // hides it.
    customer.visitor = scene.image("SpecialCustomer", "shell/hub/special-customer").at(285, 400).hidden();
    customer.visitor->add<Button>().clicked += calling<&Hub::visit>(hub);
    addPulse(*customer.visitor, 1.06f);
    customer.freeCoins = scene.image("FreeCoinsNotice", "shell/hub/free-coins").at(0, 395).hidden();
    addText(*customer.freeCoins, "Words", "100 coins for you!", 44, {250, 130}).at(100, 0);
    customer.freeCoins->add<Button>().clicked += [notice = customer.freeCoins] { notice->hide(); };

    addExitPopup(scene);
});
