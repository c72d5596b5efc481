#include "level-complete.h"
#include "ads/ads-wrapper.h"
#include "kit/kit.h"
#include "kit/popups.h"
#include "level-end.h"
#include "scene-loader.h"
#include "kit/sounds.h"

void LevelCompletePopup::open() {
    if (leaving()) return;
    if (AfterLevel::played->mode == ConstantsForMode::InjectionMode) leaveFor("_Final Screen Popup", {});
    else if (!back->shown()) start<&LevelCompletePopup::comes>();
}

void LevelCompletePopup::throwCoins(const Ref<ScaleTween>& from) {
    flyCoins(*panel->object.parent, panel->object.position + from->object.position,
             panel->object.position + purse->object.position - Vec2{110, 0}, 16, [this] {
                 playSound("coin");
                 Tween(coins->object, Tween::PunchScale, {0.2f, 0.2f}).in(0.2f);
             });
}

static void pop(std::initializer_list<Ref<ScaleTween>> parts, bool in) {
    for (auto& part : parts) {
        part->ease = in ? Ease::OutBack : Ease::InBack;
        in ? part->playForward() : part->playReverse();
    }
}

Routine LevelCompletePopup::comes() {
    for (auto& way : {homePlace, nextPlace}) way->disable(), way->object.scaled(0);
    back->show();
    closing = false;
    skill->clear();
    payAward();
    coins->begin(0);
    co_await seconds(0.2f);
    doubleCoins->object.show();
    pop({panel, star, ribbon, skillFrame, nurse, purse, doubleCoins}, true);
    playSound("popup-woosh");
    co_await seconds(1);
    playSound("win");
    confetti->play();
    skill->give(randomInt(2, 7));
    co_await seconds(0.3f);
    pop({nextPlace, homePlace}, true); // what follows need not be waited for
    co_await seconds(0.9f);
    throwCoins(ribbon);
    co_await seconds(1);
    coins->countOnTo(payAward());
}

void LevelCompletePopup::watchVideo() {
    if (closing) return;
    the<AdsWrapper>()->ShowRewardedAd(calling<&LevelCompletePopup::videoWatched>(*this));
}

void LevelCompletePopup::videoWatched() {
    doubleCoins->object.scaled(0).hide(); // at once, so that it pays only once
    confetti->play();
    throwCoins(doubleCoins);
    coins->countOnTo(payDouble());
}

void LevelCompletePopup::leave(bool next) {
    if (std::exchange(closing, true)) return;
    stopRoutines(); // the Back key doesn't wait until all is counted
    playSound("well-done-tap");
    AfterLevel::leavesByNext(next);
    start<&LevelCompletePopup::goes>();
}

Routine LevelCompletePopup::goes() {
    pop({homePlace, nextPlace, skillFrame, purse, nurse, ribbon, star, doubleCoins, panel}, false);
    playSound("popup-down");
    co_await seconds(1.5f);
    back->hide();
    changeScene(AfterLevel::selection());
}

const KeptEntry levelCompletePopup([] {
    Object& place = game().canvas(Layer::LevelComplete).child("LevelComplete");
    auto& popup = place.add<LevelCompletePopup>();
    Object& back = place.child("BackLayer").plain(rgb(0xfff1d0), {canvasWidth + 4, canvasHeight + 4}).hidden();
    back.get<Image>().stopsPresses = true;
    popup.back = back;
    takeBackKey(back, calling<&LevelCompletePopup::goHome>(popup));

    auto grows = [](Object& object, float delay = 0) -> ScaleTween& {
        Vec2 full = object.scale;
        object.scaled(0);
        return object.add<ScaleTween>([&](ScaleTween& tween) {
            tween.to = full, tween.duration = 0.5f, tween.delay = delay;
            tween.enabled = false;
        });
    };
    popup.nurse = grows(addCheeringNurse(back));

    // All else stands on the panel and closes with it.
    Object& panel = back.image("LevelCompletePanel", "kit/panel").at(0, -60);
    popup.panel = grows(panel);
    popup.ribbon = grows(addWellDone(panel), 0.3f);
    popup.star = grows(panel.image("Star", "kit/star").at(-250, 390).turned(15).scaled(1.2f), 0.5f);

    popup.skill = addMarkBar(panel, "Skill", "Skill", "kit/star");
    popup.skillFrame = grows(popup.skill->object.at(0, 145), 0.4f);

    Object& purse = addPurse(panel).at(-95, 10).scaled(1.2f);
    popup.coins = purse["Coins"].add<Counter>([](Counter& counter) { counter.each = 0.01f, counter.words = "%.0f"; });
    popup.purse = grows(purse, 0.5f);
    Object& twice = panel.image("DoubleCoins", "shell/complete/double-coins").at(175, 10).scaled(0.55f);
    twice.add<Button>().clicked += calling<&LevelCompletePopup::watchVideo>(popup);
    addText(twice, "Words", "x2", 56, {140, 80}, rgb(0x6a45b8)).at(70, 4);
    popup.doubleCoins = grows(twice, 0.6f);

    Object &next = panel.child("NextPlace").at(0, -145).scaled(1.5f), &home = panel.child("HomePlace").at(0, -290).scaled(0.8f);
    addButton(home, "LevelHome", "kit/button-blue", "Home",
              calling<&LevelCompletePopup::goHome>(popup));
    addPulse(addButton(next, "LevelNext", "kit/button-green", "Next",
                       calling<&LevelCompletePopup::goOn>(popup)));
    popup.homePlace = grows(home);
    popup.nextPlace = grows(next, 0.1f);
    popup.confetti = back.child("Confetti").at(0, -760).add<Particles>([](Particles& confetti) {
        confetti.pictures = {"kit/confetti-1", "kit/confetti-2", "kit/confetti-3", "kit/confetti-4", "kit/spark"};
        confetti.burst = 120, confetti.life = 3, confetti.area = {760, 60}, confetti.speed = 1900, confetti.spread = 20;
        confetti.pull = {0, -1300}, confetti.spin = 400, confetti.endSize = 0.8f, confetti.playsByItself = false;
    });
});
