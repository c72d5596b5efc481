/*
 * Runs the main screen, the falling items and the line that follows its joints. The first frame
 * starts the endless button routine and the music, and notes in quiet and wasOff whether music was
 * off; switchMusic relies on both. Play leaves for ModeSelection through a routine with the
 * curtain and the loading panel.
 */
#include "main-screen.h"
#include "ads/cross-promotion.h"
#include "engine/device.h"
#include "kit/curtain.h"
#include "kit/kit.h"
#include "kit/music.h"
#include "kit/sounds.h"

void MainScreen::firstFrame() {
    start<&MainScreen::animateButtons>();
    Music::play("background-music", wholeHouse);
    quiet = wasOff = !Music::isOn();
    showMusic();
    the<CrossPromotion>()->ShowPanel();
}

// And back to the middle of its slot.
static void hop(Object& button, Vec2 way) {
    button.move(way).in(0.1f).ease(Ease::Linear);
    button.move({}).after(0.1f).in(0.1f).ease(Ease::Linear);
}

Routine MainScreen::animateButtons() {
    co_await seconds(0.6f);
    for (auto& button : {rateButton, moreButton, musicButton}) {
        hop(*button, {0, 18});
        co_await seconds(0.2f);
    }
    // Comes 1.2 s after the start: 0.6 s of waiting and three small buttons at 0.2 s each.
    playComes();
    hop(*playButton, {20, 0});
    playSound("button-slide");
    co_await seconds(0.8f);
    playSound("button-pulse");
    // The pause stands in the loop's last part, so it follows each pair of swells: 0.4 s of
    // calling, then 2.1 s of rest.
    for (;; co_await seconds(2.1f))
        for (int twice = 0; twice < 2; twice++) {
            swell(*playButton, 1.15f, 0.1f);
            co_await seconds(0.2f);
        }
}

static Routine throughLoading() {
    the<Curtain>()->closeAndOpen();
    co_await seconds(0.7f);
    loadingPanel()->show();
    co_await seconds(3);
    the<Curtain>()->closeAndOpen();
    co_await seconds(0.7f);
}

void MainScreen::play() {
    playSound("play-tap");
    // The way out takes more than four seconds, and a further tap must not begin it again.
    playButton->get<Button>().interactable = false;
    leaveFor("ModeSelection", {}, throughLoading());
}

Routine MainScreen::follow(std::string page) {
    playSound("button-tap");
    co_await seconds(0.3f);
    openAddress(setting(page));
}

// Music that was on is only silenced here. What was off is a switch, for the whole game.
void MainScreen::switchMusic() {
    quiet = !quiet;
    if (wasOff) Music::turn(!quiet);
    quiet ? Music::stop("background-music") : Music::play("background-music", wholeHouse);
    showMusic();
}

void MainScreen::showMusic() { (*musicButton)["Icon"].get<Image>().picture = quiet ? "kit/music-off" : "kit/music-on"; }

Routine ItemSpawner::spawnAll() {
    for (;;) {
        // Started, not awaited, so the 0.3 s within a pair does not lengthen the pause. With 0.8
        // s, things fall at 0, 0.3, 0.8 and 1.1 s.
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
    // The points are kept in the object's own space, so the joints' world positions are converted
    // anew each frame, even if the object itself has moved.
    Transform here = object.world().inverse();
    auto& points = object.get<Line>().points;
    points.clear();
    for (auto& joint : joints) points.push_back(here * joint->worldPosition());
}
