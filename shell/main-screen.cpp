#include "main-screen.h"
#include "ads/cross-promotion.h"
#include "engine/device.h"
#include "engine/widgets.h"
#include "kit/curtain.h"
#include "kit/popups.h"
#include "kit/music.h"
#include "kit/sounds.h"

void MainScreen::firstFrame() {
    start<&MainScreen::animateButtons>();
    Music::play("background-music", wholeHouse);
    quiet = wasOff = !Music::isOn();
    showMusic();
    the<CrossPromotion>()->ShowPanel();
}

Routine MainScreen::animateButtons() {
    co_await seconds(0.5f);
    for (auto& button : {rateButton, moreButton, musicButton}) {
        start<&MainScreen::hop>(button);
        co_await seconds(0.2f);
    }
    playButton->get<SlidesIn>().enable();
}

Routine MainScreen::hop(Ref<Object> button) {
    co_await seconds(0.1f);
    button->moveY(18).in(0.1f).ease(Ease::Linear);
    co_await seconds(0.1f);
    co_await seconds(0.01f);
    button->moveY(0).in(0.1f).ease(Ease::Linear);
}

void MainScreen::play(Ref<Object> button) {
    playSound("play-tap");
    button->get<Button>().interactable = false;
    enter("ModeSelection");
}

static Routine throughLoading() {
    the<Curtain>()->closeAndOpen();
    co_await seconds(0.7f);
    loadingPanel()->show();
    co_await seconds(3);
    the<Curtain>()->closeAndOpen();
    co_await seconds(0.7f);
}

void MainScreen::enter(const std::string& scene) { leaveFor(scene, {}, throughLoading()); }

void MainScreen::open(std::string page) {
    playSound("button-tap");
    openAddress(::setting(page));
}

void MainScreen::rate() {
    playSound("button-tap");
    later<&MainScreen::open>(0.3f, std::string("store page"));
}

void MainScreen::more() {
    playSound("button-tap");
    later<&MainScreen::open>(0.3f, std::string("more games"));
}

// Music that was on is only silenced here. What was off is a switch, for the whole game.
void MainScreen::switchMusic() {
    quiet = !quiet;
    if (wasOff) Music::turn(!quiet);
    quiet ? Music::stop("background-music") : Music::play("background-music", wholeHouse);
    showMusic();
}

void MainScreen::showMusic() {
    (*musicButton)["Icon"].get<Image>().picture = quiet ? "kit/music-off" : "kit/music-on";
}

Routine SlidesIn::moveIn(Ref<Object> button) {
    co_await seconds(0.1f);
    button->moveX(20).in(0.1f).ease(Ease::Linear);
    playSound("button-slide");
    co_await seconds(0.1f);
    co_await seconds(0.01f);
    button->moveX(0).in(0.1f).ease(Ease::Linear);
    co_await seconds(0.1f);
    object.get<CallingButton>().enable();
}

void CallingButton::activated() {
    loud = true;
    repeat<&CallingButton::beat>(0.5f, 2.5f);
}

Routine CallingButton::swell(Ref<Object> button) {
    co_await seconds(0.01f);
    if (loud && tune) tune->play();
    button->grow(1.15f).in(0.1f).ease(Ease::Linear).loop(Loop::PingPong);
    co_await seconds(0.4f);
    button->stopTweens();
    button->scale = {1, 1};
    loud = false; // the first pulse calls; the others are quiet
}

Routine ItemSpawner::spawnAll() {
    for (;;) {
        start<&ItemSpawner::spawnPair>();
        co_await seconds(pause);
    }
}

Routine ItemSpawner::spawnPair() {
    auto drop = [this](int kind) {
        spawn(object, "Item", [&](Object& item) {
            item.setWorldPosition({randomFloat(-2.5f, 2.5f), object.worldPosition().y});
            items.at(size_t(kind))(item);
        });
    };
    drop(0);
    co_await seconds(0.3f);
    drop(1);
}

void JointedLine::lateFrame() {
    Transform here = object.world().inverse();
    auto& points = object.get<Line>().points;
    points.clear();
    for (auto& joint : joints) points.push_back(here * joint->worldPosition());
}
