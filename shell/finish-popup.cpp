/*
 * Builds the popup for a won level and plays it when its object is activated: the panel grows, the
 * bars fill, the coins are counted and the buttons appear. The first payment happens in settle(),
 * which may run early, with the last move; play() calls it again without paying twice. A watched
 * video pays the same sum once more, and the counter goes on to the new total in `paid`, from 100
 * to 200 by default.
 */
#include "finish-popup.h"
#include "ads/ads-wrapper.h"
#include "kit/kit.h"
#include "kit/popups.h"
#include "kit/sounds.h"

void FinishPopup::pay() {
    store().add(fundKey, finish.coins);
    paid += finish.coins;
}

void FinishPopup::settle() {
    if (std::exchange(settled, true)) return;
    skill = std::max(1, finish.skill()); // who has won sees no empty bar
    pay();
}

Routine FinishPopup::play() {
    settle();
    panel->restart(), nurse->restart();
    if (finish.breakAfter > 0) later<&FinishPopup::showBreak>(finish.breakAfter);
    playSound("good-job");
    co_await seconds(0.4f);
    start<&FinishPopup::count>();
    rating->give(skill);
    co_await seconds(0.7f);
    dedication->give(randomInt(4, 8));
    co_await seconds(0.8f);
    for (auto& button : buttons) button->restart();
}

Routine FinishPopup::count() {
    coinRain->play();
    coins->countOnTo(paid);
    co_await seconds(coins->duration);
    coinRain->stop();
}

void FinishPopup::showBreak() { the<AdsWrapper>()->ShowInterstitial(AdPlacement::OnSuccess); }

void FinishPopup::watchVideo() {
    the<AdsWrapper>()->ShowRewardedAd(calling<&FinishPopup::videoWatched>(*this));
}

void FinishPopup::videoWatched() {
    // The hidden button is the sign that the offer was used, so a second call pays nothing.
    if (!videoButton->shown()) return;
    videoButton->hide();
    pay();
    start<&FinishPopup::count>();
}

FinishPopup& addFinishPopup(Finish finish) {
    Popup made = addPopup(game().overlay(Layer::LevelComplete), "Finish", "kit/panel", "", Popup::Stands);
    made.whole["Dark"].get<Image>().colour = rgb(0xfff1d0);
    FinishPopup& popup = made.whole.add<FinishPopup>();
    // Remembers the full scale before shrinking the object to 0, so the object must have its final
    // scale by now. The tween stays disabled until play() restarts it.
    auto grows = [](Object& object) -> ScaleTween& {
        Vec2 full = object.scale;
        return object.scaled(0).add<ScaleTween>([&](ScaleTween& pop) {
            pop.to = full, pop.duration = 0.35f, pop.ease = Ease::OutBack, pop.enabled = false;
        });
    };
    Object& cheers = addCheeringNurse(made.whole);
    cheers.toIndex(1); // behind the panel
    popup.nurse = grows(cheers);
    popup.panel = grows(made.panel.at(0, -60));
    addWellDone(made.panel);
    popup.rating = addMarkBar(made.panel, "Skill", "Skill", "kit/star");
    popup.rating->object.at(0, 166);
    popup.dedication = addMarkBar(made.panel, "Dedication", "Dedication", "kit/heart");
    popup.dedication->object.at(0, 56);

    Object& purse = addPurse(made.panel).at(finish.video ? -95 : 0, -50);
    popup.coins = purse["Coins"].add<Counter>([](Counter& counter) { counter.duration = 0.4f, counter.words = "%.0f"; });
    popup.coinRain = purse.add<Particles>([](Particles& coins) {
        coins.pictures = {"kit/coin"}, coins.rate = 30, coins.playsByItself = false, coins.particleSize = 0.5f;
        coins.pull = {0, -900};
    });
    constexpr Colour violet = rgb(0x6a45b8);
    Object& video = addButton(made.panel, "FinishVideo", "kit/button-pale", "+100",
                              calling<&FinishPopup::watchVideo>(popup)).at(130, -50).scaled(0.7f);
    video.image("Video", "kit/video").at(-72, 4).get<Image>().colour = violet;
    video["Label"].at(30, 4).get<Text>().colour = violet;
    popup.videoButton = video.show(finish.video && finish.coins > 0);
    purse.show(finish.coins > 0);

    // With three ways the two small buttons stand at -125 and 125; with two, the single small one
    // stands in the middle.
    float x = finish.ways.size() > 2 ? -125 : 0; // the green one is large, the others stand below it
    for (auto& way : finish.ways) {
        bool main = way.picture == "kit/button-green";
        Object& place = made.panel.child(way.name + "Place").at(main ? Vec2{0, -168} : Vec2{x, -292}).scaled(main ? 1.25f : 0.75f);
        if (!main) x += 250;
        addButton(place, way.name, way.picture, way.label, way.go);
        popup.buttons.push_back(grows(place));
    }
    // The Back key takes the way labelled "Home", or else the first one, so `ways` must hold at
    // least one entry.
    auto home = std::ranges::find(finish.ways, "Home", &Finish::Way::label);
    takeBackKey(made.whole, home == finish.ways.end() ? finish.ways.front().go : home->go);
    // Moved only at the end, because the loop and `home` still read from it. settle() needs it in
    // the popup.
    popup.finish = std::move(finish);
    return popup;
}
