// The reward for a treated patient: a box opens, and what is in it flies out piece by piece.
#include "ads/ads-wrapper.h"
#include "department.h"
#include "kit/decorations.h"
#include "kit/kit.h"
#include "kit/sounds.h"
#include "shell/counter.h"
#include "shell/level-end.h"
#include "shell/scene-loader.h"

namespace Injection {
// Runs the reward scene from pay to departure. The helpers below fill its references before the
// first frame, and its routines use them without checking. A timer or a tap opens the box,
// unpack() then brings out praise, coins and the offer in turn, and the buttons lead to doubling,
// folding the offer away or leaving.
class RewardBox : public Behaviour {
public:
    // `each` is the seconds one step of a flight takes, and also the pause before the next step.
    // `larger` is the factor by which present() grows a thing and settle() shrinks it again.
    float startDelay = 2, buttonsDelay = 0.5f, each = 1, larger = 1.25f;
    float closedFades = 0.4f, openComes = 0.3f;
    Ease settles = Ease::OutBack;
    int numberOfCoins = 0;

    Ref<Object> closedBox, openBox, lid, fireworks, table, center;
    Ref<Particles> burst, glitter;
    Ref<Object> goodJob, coins, offer;       // what flies out
    Ref<Object> goodJobTo, coinsTo, offerTo; // and where it comes to rest
    Ref<Object> homeButton, nextButton, noThanksButton, watchButton, claimButton;
    Ref<Counter> coinsText;
    Ref<Text> question; // the words on the double reward

    // The award is paid before anything is shown. The flying coins and the counter only display
    // the amount, so leaving early does not lose it.
    void firstFrame() override {
        numberOfCoins = payAward();
        start<&RewardBox::begin>();
    }
    void open() {
        if (std::exchange(opened, true)) return; // it opens by itself, or at a tap before that
        closedBox->fade(0).in(closedFades).then([box = closedBox] { box->hide(); });
        // Both are shown first and made fully transparent, so that the fade has something to bring
        // in while the closed box fades out.
        for (auto& part : {openBox, lid}) {
            part->show();
            part->get<Image>().opacity = 0;
            part->fade(1).in(openComes);
        }
        burst->play();
        playSound("win");
        start<&RewardBox::unpack>();
    }
    // Nothing is paid here. The coins come only through videoWatched(), which is handed over as
    // the callback.
    void watchVideo() {
        if (doubled) return; // the button takes a moment to go
        the<AdsWrapper>()->ShowRewardedAd(calling<&RewardBox::videoWatched>(*this));
    }
    // Serves "No thanks", and also "Continue" after the doubling, since countDouble() changes only
    // the look and words of that button.
    void decline() { start<&RewardBox::foldAway>(); }
    void goHome() { leave(false); }
    void goOn() { leave(true); }

private:
    // Each goes from false to true once and never back: the box opens once, the coins double once,
    // the scene is left once.
    bool opened = false, doubled = false, left = false;

    void report(const std::string& parameter) {
        reportLevel("LevelProgression_Injection", parameter, store().getAmount(Keys::played, 1));
    }
    // If a tap has opened the box during the delay, the call to open() at the end finds `opened`
    // set and does nothing.
    Routine begin() {
        report("Completed");
        co_await seconds(startDelay);
        open();
    }
    // Grows from the scale of the moment, so "Good job!" goes from 0.9 to 1.125. Nothing here
    // waits for the end of it: the caller must let `each` seconds pass before settle().
    void present(const Ref<Object>& element, const Ref<Object>& place) {
        element->show();
        playSound("popup-woosh");
        element->grow(element->scale * larger).in(each);
        element->move(place->position).in(each);
    }
    // Divides by the same factor that present() multiplied by, which brings 1.125 back to 0.9.
    // Called while the growing still runs, it would start from a wrong scale and end too small.
    void settle(const Ref<Object>& element, const Ref<Object>& place) {
        element->grow(element->scale / larger).in(each);
        element->move(place->position).in(each).ease(settles);
    }
    // With the values above, counted from the opening: fireworks at 1 second, praise at 1.5, coins
    // and the two ways on at 3.5, the offer at 5.5. The box slides off at 6.5 and the table at
    // 7.5.
    Routine unpack() {
        co_await seconds(1);
        fireworks->show();
        playSound("particles");
        co_await seconds(buttonsDelay);
        present(goodJob, center);
        co_await seconds(each);
        playSound("good-job");
        settle(goodJob, goodJobTo);
        co_await seconds(each);
        present(coins, center);
        // The parent is the plate behind the number. It is hidden on its own, so showing the coins
        // does not yet show it.
        coinsText->object.parent->show();
        countCoins(openBox);
        homeButton->show(), nextButton->show(); // what follows need not be waited for
        co_await seconds(each);
        settle(coins, coinsTo);
        co_await seconds(each);
        present(offer, offerTo); // below the coins
        co_await seconds(each);
        for (auto& part : {openBox, lid}) part->moveX(-8).world().in(each);
        glitter->stop();
        settle(offer, offerTo);
        co_await seconds(each);
        table->moveY(-8).world().in(each);
    }
    // The start is given relative to where the coins come to rest: from the open box at y -35 to
    // the place at 190 that is (0, -225). Both must have the same parent for this difference to
    // mean anything.
    void countCoins(const Ref<Object>& from) {
        flyCoins(*coinsTo, from->position - coinsTo->position, {}, 14, [] { playSound("coin"); });
        coinsText->countOnTo(numberOfCoins);
    }
    void videoWatched() {
        // After leaving, nothing is doubled and no object is touched. The exchange sets `doubled`
        // before payDouble() runs, so a second call pays nothing.
        if (left || std::exchange(doubled, true)) return;
        numberOfCoins = payDouble();
        countCoins(offer);
        start<&RewardBox::countDouble>();
    }
    // Turns the offer into a message with one button. Watch and its sign shrink away, and the
    // former "No thanks" grows by a fifth and moves from x -140 to the middle.
    Routine countDouble() {
        question->words = "Your coins are doubled!";
        noThanksButton->get<Image>().show("kit/button-green");
        (*noThanksButton)["Label"].get<Text>().words = "Continue";
        watchButton->grow(0).in(0.5f);
        claimButton->grow(0).in(0.5f);
        co_await seconds(0.3f);
        noThanksButton->grow(noThanksButton->scale * 1.2f).in(0.5f);
        noThanksButton->moveX(0).in(0.5f);
    }
    // The panel is hidden only once it has dissolved. Home is shown at once and Next half a second
    // later.
    Routine foldAway() {
        offer->dissolve(0).in(0.3f).then([card = offer] { card->hide(); });
        homeButton->show();
        co_await seconds(0.5f);
        nextButton->show();
    }
    void leave(bool next) {
        // Home, Next and the back key all end up here. Only the first of them reports and changes
        // the scene.
        if (std::exchange(left, true)) return;
        playSound("final-done");
        report(next ? "NextButton" : "HomeButton");
        AfterLevel::leavesByNext(next);
        changeScene(AfterLevel::selection());
    }
};

// ---- The scene

static void addBox(Scene& scene, RewardBox& reward) {
    scene.image("Rays", "shell/complete/rays").at(0, 135).scaled(0.5f).add<Spins>().speed = 9;
    // The closed box, the open box and the lid share this place, so one can fade into the others
    // without a jump.
    constexpr Vec2 stand{0, -35}; // on the table
    reward.table = scene.image("Table", "shell/complete/table").at(0, -380);
    Object& box = scene.image("RewardBox", "shell/complete/box-closed").at(stand);
    box.add<Button>().clicked += calling<&RewardBox::open>(reward);
    addPulse(box, 1.05f);
    reward.closedBox = box;
    reward.openBox = scene.image("OpenBox", "shell/complete/box-open").at(stand).hidden();
    reward.lid = scene.image("BoxLid", "shell/complete/box-lid").at(stand).hidden();
    // Does not play by itself: open() sets it off, at the moment the lid comes.
    reward.burst = scene.child("Burst").at(0, 25).add<Particles>([](Particles& burst) {
        burst.pictures = {"kit/star", "kit/spark", "kit/coin"};
        burst.burst = 60, burst.life = 1.5f, burst.speed = 900, burst.spread = 140, burst.pull = {0, -900};
        burst.spin = 300, burst.playsByItself = false, burst.particleSize = 0.6f;
    });
    reward.glitter = scene.child("Glitter").at(0, -25).add<Particles>([](Particles& glitter) {
        glitter.pictures = {"kit/spark"};
        glitter.rate = 14, glitter.area = {420, 300}, glitter.speed = 60, glitter.particleSize = 0.5f;
    });
}

// The four rockets hang below one hidden object, so unpack() brings them all in by showing that
// one.
static void addFireworks(Scene& scene, RewardBox& reward) {
    Object& fireworks = scene.child("Fireworks").hidden();
    for (Vec2 at : {Vec2{-260, 480}, Vec2{250, 560}, Vec2{-150, 250}, Vec2{280, 300}})
        fireworks.child("Rocket").at(at).add<Particles>([](Particles& rocket) {
            rocket.pictures = {"shell/complete/firework-1", "shell/complete/firework-2", "shell/complete/firework-3",
                               "shell/complete/firework-4"};
            rocket.rate = 26, rocket.duration = 6, rocket.life = 0.9f, rocket.speed = 300, rocket.pull = {0, -200};
        });
    reward.fireworks = fireworks;
}

// What flies out of it, and where each thing comes to rest.
static void addContents(Scene& scene, RewardBox& reward) {
    // These places are empty objects that only carry a position. The flights read it when they
    // start, so a place can be moved here without touching the routines.
    auto place = [&](const char* name, float x, float y) { return Ref<Object>(scene.child(name).at(x, y)); };
    reward.center = place("Centre", 0, 60);
    reward.goodJobTo = place("GoodJobPlace", 0, 470);
    reward.offerTo = place("DoublePlace", 0, -260);
    reward.goodJob = scene.image("GoodJob", "shell/complete/good-job").at(0, -60).scaled(0.9f).hidden();
    addText(*reward.goodJob, "Words", "Good job!", 72, {430, 100}, white).at(0, -16);
    reward.coinsTo = place("CoinsPlace", 0, 190); // what flies there passes behind the number
    reward.coins = scene.image("Coins", "shell/complete/coins").at(0, -60).hidden();
    Object& plate = reward.coins->image("Plate", "shell/complete/count-plate").at(0, -165).hidden();
    reward.coinsText = addText(plate, "Count", "+0 Coins", 62, {390, 80}, white).at(0, 4).add<Counter>([](Counter& counter) {
        counter.each = 0.01f, counter.words = "+%.0f Coins";
    });
    // Stands at (0, -260) already, the same as DoublePlace. So it does not travel like the praise
    // and the coins, but only grows and shrinks where it is.
    Object& panel = scene.image("DoubleReward", "shell/complete/double-panel").at(0, -260).scaled(0.95f).hidden();
    reward.question = addText(panel, "Words", "Double your coins?", 50, {480, 70}).at(0, 20).get<Text>();
    reward.offer = panel;
    reward.watchButton =
        addButton(panel, "Watch", "kit/button-pale", "Watch", calling<&RewardBox::watchVideo>(reward)).at(140, -90);
    (*reward.watchButton)["Label"].at(24, 4).get<Text>().colour = rgb(0x6a45b8);
    // A child of the panel and not of the button, which is why countDouble() has to shrink it
    // separately.
    reward.claimButton = panel.image("Video", "kit/video").at(68, -87).scaled(0.7f); // a sign on that button
    reward.claimButton->get<Image>().colour = rgb(0x6a45b8);
    reward.noThanksButton =
        addButton(panel, "NoThanks", "kit/button-grey", "No thanks", calling<&RewardBox::decline>(reward)).at(-140, -90);
}

static void addWaysOn(Scene& scene, RewardBox& reward) {
    // The holder made here does the popping, from scale 0 to `size`. The button is put inside it,
    // so the pulse on Next works on a scale of its own.
    auto comes = [&](const char* name, float x, float size) -> Object& { // pops in when it is shown
        Object& made = scene.child(name).at(x, -590).scaled(0).hidden();
        made.add<ScaleTween>([=](ScaleTween& pop) { pop.to = {size, size}, pop.duration = 0.4f, pop.ease = Ease::OutBack; });
        return made;
    };
    Object &home = comes("HomePlace", -240, 0.85f), &next = comes("NextPlace", 145, 1.4f);
    addButton(home, "RewardHome", "kit/button-blue", "Home", calling<&RewardBox::goHome>(reward));
    addPulse(addButton(next, "RewardNext", "kit/button-green", "Next", calling<&RewardBox::goOn>(reward)));
    reward.homeButton = home, reward.nextButton = next;
}

const SceneEntry closedBox(rewardBox, [](Scene& scene) {
    // Made first, because the helpers fill its references and tie the buttons to its methods.
    auto& reward = scene.add<RewardBox>();
    addBackground(scene, "shell/complete/background");
    addBox(scene, reward);
    addFireworks(scene, reward);
    addContents(scene, reward);
    addWaysOn(scene, reward);
    // The back key works from the start, even before the box has opened, and counts as Home.
    takeBackKey(scene, calling<&RewardBox::goHome>(reward));
    // There may be no department for the selection. Then the pointer is null and the scene goes
    // without the switches.
    if (const Department* department = departmentWith(AfterLevel::selection()))
        scene.add<HasEffectSwitches>([&](auto& one) { one.own = department->effects; });
});
} // namespace Injection
