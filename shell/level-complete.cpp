/*
 * Shows the result of a won level: the parts come up, two bars fill, and coins fly into the purse.
 * open() shows the popup, or leaves for a reward scene if the level has one. settle() takes the
 * mark and the first payment once, whether it is called before or by play(), and a watched video
 * pays a second time. Leaving goes through leave() and close(), which shrink the popup and change
 * the scene.
 */
#include "level-complete.h"
#include "ads/ads-wrapper.h"
#include "kit/decorations.h"
#include "kit/kit.h"
#include "kit/popups.h"
#include "kit/sounds.h"
#include "level-end.h"
#include "scene-loader.h"

void LevelCompletePopup::settle() {
    if (std::exchange(settled, true)) return;
    mark = result.skill();
    pay();
}

void LevelCompletePopup::pay() {
    // An award's second payment returns a figure that replaces `paid`, while the fund's adds to
    // it, 100 and then 200. A `paid` of 0 is what marks the first payment.
    if (result.pays == LevelResult::Award) paid = paid ? payDouble() : payAward();
    if (result.pays == LevelResult::Fund) store().add(fundKey, 100), paid += 100;
}

void LevelCompletePopup::open() {
    if (leaving()) return;
    if (AfterLevel::played->reward.empty()) object.show();
    else leaveFor(AfterLevel::played->reward, {});
}

static float fillBar(Image& bar, int mark, float after) { // half of it is for the win: nobody sees a bad mark
    float time = 0.15f * float(mark);
    // Marks count up to 7: a mark of 4 fills 0.5 + 4/14, about 0.79, in 0.6 s, and 7 fills the
    // bar. The returned time is when the filling ends, so that another bar can follow.
    Tween(bar.object, Tween::Fill, {0.5f + float(mark) / 14, 0}).after(after).in(time);
    return after + time;
}

Routine LevelCompletePopup::play() {
    PlayerWaits now;
    settle();
    if (result.breakAfter > 0) later<&LevelCompletePopup::takeBreak>(result.breakAfter);
    playSound("popup-woosh");
    // The measures have finished growing after 0.6 + 0.5 = 1.1 s, so the bars don't fill before
    // they are in place.
    co_await seconds(1.2f);
    playSound("win");
    confetti->show();
    // The inner call sets up the skill bar and returns its end, at which dedication starts: with a
    // mark of 6, after 0.9 s.
    fillBar(*dedication, randomInt(4, 8), fillBar(*skill, mark, 0));
    co_await seconds(1.2f);
    countCoins(*ribbon);
}

static Picture coinOf(const LevelResult& result) { return result.pays == LevelResult::Fund ? "kit/hospital-coin" : "kit/coin"; }

void LevelCompletePopup::countCoins(const Object& from) {
    // The purse is hidden when the level pays nothing, and then no coins fly.
    if (!purse->shown()) return;
    flyCoins(
        *panel, from.position, purse->position - Vec2{85, 0}, 16, [] { playSound("coin"); }, coinOf(result));
    coins->countOnTo(paid);
}

void LevelCompletePopup::takeBreak() { the<AdsWrapper>()->ShowInterstitial(AdPlacement::OnSuccess); }

void LevelCompletePopup::watchVideo() {
    // Once the popup is closing, a tap no longer starts a video.
    if (!closing) the<AdsWrapper>()->ShowRewardedAd(calling<&LevelCompletePopup::videoWatched>(*this));
}

void LevelCompletePopup::videoWatched() {
    // The offer holds once: its button is hidden before the payment, and a later call stops here.
    if (!twice->shown()) return;
    twice->hide();
    pay();
    countCoins(*twice);
}

void LevelCompletePopup::leave(bool next) {
    if (std::exchange(closing, true)) return;
    // Must come before close() is started, or it would stop that routine too.
    stopRoutines(); // the Back key doesn't wait until all is counted
    playSound("well-done-tap");
    AfterLevel::leavesByNext(next);
    start<&LevelCompletePopup::close>();
}

Routine LevelCompletePopup::close() {
    for (auto& part : {panel, nurse}) part->grow(0).in(0.5f).ease(Ease::InBack);
    playSound("popup-down");
    // The parts are gone after 0.5 s; the scene changes a second later.
    co_await seconds(1.5f);
    changeScene(AfterLevel::selection());
}

// ---- What is on it

// As soon as the whole is shown.
static Object& comesUp(Object& part, float after) {
    // Reads the scale to grow to before setting it to 0, so a part must be given its final scale
    // before it is passed in.
    Vec2 full = part.scale;
    part.scaled(0).grow(full).after(after).in(0.5f).ease(Ease::OutBack);
    return part;
}

static Image& addMeasure(Object& panel, const std::string& name, const Picture& sign, float y) {
    Object& place = panel.child(name).at(0, y);
    addText(place, "Words", name, 38, {400, 50}).at(0, 50);
    auto [frame, filling] = addBar(place, "Frame", {14, 0});
    frame.scaled(0.78f, 0.95f);
    Image& icon = place.image("Sign", sign).at(-188, 4).get<Image>();
    // Brings any picture to a width of 74: one 148 wide is scaled by 0.5.
    icon.object.scaled(74 / icon.size.x);
    comesUp(place, 0.6f);
    return filling;
}

LevelCompletePopup& addLevelComplete(LevelResult result) {
    Popup made = addPopup(game().overlay(Layer::LevelComplete), "LevelComplete", "kit/panel", "", Popup::Stands);
    made.whole["Dark"].get<Image>().colour = rgb(0xfff1d0);
    Object& panel = made.panel.at(0, -60);
    LevelCompletePopup& popup = made.whole.add<LevelCompletePopup>();

    Object& nurse = made.whole.child("Cheers").at(0, 400);
    nurse.toIndex(1); // behind the panel
    nurse.image("Rays", "shell/complete/rays").at(0, -150).scaled(1.2f).add<Spins>().speed = 9;
    nurse.image("Nurse", "people/nurse/cheers").at(0, 78).scaled(0.6f);
    popup.nurse = comesUp(nurse, 0.2f);
    popup.panel = comesUp(panel, 0.2f);
    Object& ribbon = panel.image("Success", "shell/complete/success").at(0, 330);
    addText(ribbon, "Words", "Well done!", 64, {420, 100}, white).at(0, 12);
    popup.ribbon = comesUp(ribbon, 0.5f);
    comesUp(panel.image("Star", "kit/star").at(-250, 390).turned(15).scaled(1.2f), 0.7f);
    popup.skill = addMeasure(panel, "Skill", "kit/star", 166);
    popup.dedication = addMeasure(panel, "Dedication", "kit/heart", 56);

    bool pays = result.pays != LevelResult::Nothing;
    // Hidden with the doubling button if the level pays nothing; countCoins() relies on this.
    popup.purse = comesUp(addPurse(panel, "Purse", coinOf(result)).at(-95, -50), 0.7f).show(pays);
    popup.coins = (*popup.purse)["Coins"].add<Counter>([](Counter& counter) { counter.each = 0.01f, counter.words = "%.0f"; });
    Object& twice = panel
                        .image("DoubleCoins", result.pays == LevelResult::Fund ? "shell/complete/double-hospital-coins"
                                                                               : "shell/complete/double-coins")
                        .at(140, -50)
                        .scaled(0.5f);
    twice.add<Button>().clicked += calling<&LevelCompletePopup::watchVideo>(popup);
    addText(twice, "Words", "x2", 56, {140, 80}, rgb(0x6a45b8)).at(70, 4);
    popup.twice = comesUp(twice, 0.8f).show(pays);

    // Three ways put the lower two at -125 and 125; with two ways the lower one is centred.
    float x = result.ways.size() > 2 ? -125 : 0; // of those below the large one
    for (auto& way : result.ways) {
        // Compares addresses, so the loop has to go by reference; with copies no way would be the
        // first.
        bool first = &way == &result.ways.front();
        Object& place = panel.child(way.name + "Place").at(first ? Vec2{0, -168} : Vec2{x, -292}).scaled(first ? 1.25f : 0.75f);
        Object& button = addButton(place, way.name, first ? "kit/button-green" : "kit/button-blue", way.label, way.go);
        first ? void(addPulse(button)) : void(x += 250);
        comesUp(place, 1.5f);
    }
    // The condition serves as the index: the second way if there is one, else the first. `ways`
    // must not be empty.
    takeBackKey(made.whole, result.ways[result.ways.size() > 1].go);
    popup.confetti = addConfetti(made.whole, "Confetti").at(0, 200);
    // Moved last, since the ways, the kind of pay and the coin's picture are all read from it
    // above.
    popup.result = std::move(result);
    return popup;
}
