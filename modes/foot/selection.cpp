// The cards: a page for each level.
#include "ads/ads-wrapper.h"
#include "department.h"
#include "kit/hint.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "leg.h"
#include "operation.h"

namespace FootSurgery {
static void openLegs() { // they can be cared for from the start
    store().setBool(levelKeys[5], true);
    log("Level 12  " + std::string(levelKeys.isOpen(12) ? "True" : "False"));
}
// A level belongs either to an operation or to a leg scene. The second lookup isn't checked, so
// each level on a card must be found in one of the two.
static void play(int level) {
    log("We here Under");
    auto* operation = Operation::find(level);
    leaveFor(operation ? operation->name : LegScene::find(level)->name, loadingPanel(),
             bannerAndBreak(0, 1, AdPlacement::LoadingScene2, 1));
}

// Opens the page that the player has come to, and shows the way to the level that he should play.
class PanelNavigation : public Behaviour {
public:
    // Set right after this behaviour is added to the scene; the methods use it unchecked.
    Ref<Picker> pages;

    // The wins are counted now, and the page turns 0.6 seconds later. Counting starts at level 2
    // and pages start at 0, so two wins lead to page 2, which is level 3.
    void firstFrame() override { later<&PanelNavigation::turnTo>(0.6f, wins()); }
    void turnTo(int to) {
        if (pages->page == 0 && !pages->turning) pages->turn(to); // unless an arrow was pressed
    }
    // Runs after each turn of the page. The waiting hint is cancelled first, or it would point at
    // a page that was left within its three seconds.
    void update() {
        cancel<&PanelNavigation::pointOut>();
        // Both are page numbers from 0, so the level is one more. A goal of -1 means that nothing
        // is left to win.
        int here = pages->page, goal = next();
        bool play = levelKeys.isOpen(here + 1) && !isWon(here + 1);
        beat(pages->buttons[size_t(here)], play);
        beat(pages->after, !play && goal > here);
        // goal >= 0 is needed here, since -1 is less than every page and would make the arrow beat
        // with nowhere to go.
        beat(pages->before, !play && goal < here && goal >= 0);
        // Only for an open card, because only those have the "Play" button that pointOut() looks
        // for.
        if (play) later<&PanelNavigation::pointOut>(3);
    }

private:
    static int wins() { // of which only the keys are counted
        int all = 0;
        for (int level = 2; level <= levelKeys.count; level++) all += store().getInt("Surgery" + std::to_string(level)) == 1;
        return all;
    }
    // Searches from the highest level down. If 1 to 3 are open and 3 is won but 2 isn't, it stops
    // at level 2 and returns page 1.
    static int next() { // the newest open level that isn't won; -1: there is none
        int level = levelKeys.count;
        while (level > 0 && (!levelKeys.isOpen(level) || isWon(level))) level--;
        return level - 1;
    }
    static void beat(const Ref<Object>& button, bool on) {
        auto& pulse = button->get<ScaleTween>();
        // A pulse stopped halfway would leave the button too large or too small, so its first size
        // is put back. One that wasn't running is left alone.
        if (pulse.enabled && !on) button->scale = pulse.from;
        pulse.enable(on);
    }
    void pointOut() { hint().tap((*pages->buttons[size_t(pages->page)])["Play"]); }
};

// An operation's card shows the whole foot of its patient; a leg scene's card shows the left leg
// of whoever is next. near is null for the second kind and makes each of these choices.
static void dressCard(Object& button, int level) {
    auto* near = Operation::find(level);
    const Card& card = near ? near->card : LegScene::find(level)->card;
    Object& view = button.image("View", "foot/selection/round").at(0, 35);
    Collider& glass = view.child("Glass").circle(207).get<Collider>();
    std::string whose = near ? near->who : LegPatient::characters[size_t(nextPatient())];
    Object& foot = view.image("Foot", "foot/legs/" + whose + "/" + (near ? card.foot : "left"));
    foot.at(near ? Vec2{5, 20} : Vec2{-42, 175}).scaled(near ? 0.5f : 0.72f);
    // The troubles are children of the foot, so their places are given in its own coordinates and
    // shrink along with it.
    for (auto& trouble : card.troubles) foot.image("Trouble", trouble.picture).at(trouble.at).scaled(trouble.size);
    seenThrough(foot, glass);
    view.image("Rim", "foot/selection/rim"); // the window's own edge is rough
    if (!levelKeys.isOpen(level)) view.alpha = 0.4f;
    addText(button, "Number", "Level " + std::to_string(level), 54, {300, 70}).at(0, 300);
    addText(button, "Story", card.story, 42, {520, 110}).at(0, -245);
    if (levelKeys.isOpen(level)) { // the whole card answers, and what hangs over its edge
        Object& play = button.image("Play", "kit/button-green").at(0, -368);
        play.get<Image>().takesHits = true;
        addText(play, "PlayWords", "Play", 54, {220, 70}, white).at(0, 4);
    }
    if (isWon(level)) button.image("Treated", "kit/tick").at(200, 190).scaled(1.3f);
}

const SceneEntry selection(selectionScene, [](Scene& scene) {
    addBackground(scene, "rooms/waiting-room");
    addText(scene, "Title", "Foot surgery", 60, {480, 84}).at(0, 640);
    // Comes before the cards are made, because they ask which levels are open.
    openLegs();
    std::vector<Choice> choices;
    for (int level = 1; level <= levelKeys.count; level++)
        choices.push_back({.name = "Level" + std::to_string(level),
                           .look = [level](Object& card) { dressCard(card, level); },
                           .choose = [level] { play(level); },
                           .isOpen = [level] { return levelKeys.isOpen(level); }});
    // One card to a page, so page and level keep in step. The picker's own pointing is off and it
    // opens at page 0, since PanelNavigation does the pointing and turns on from there.
    Picker& picker = addPicker(scene, "Levels", std::move(choices),
                               {.button = "kit/panel",
                                .columns = 1,
                                .rows = 1,
                                .lockAt = {0, 35},
                                .arrows = {250, -480},
                                .pointsOut = false,
                                .opensAt = [] { return 0; }});
    picker.object.at(0, 60);
    // Made now but switched off: beat() expects each arrow to have its pulse already, and only
    // turns it on or off.
    for (auto& arrow : {picker.before, picker.after}) addPulse(*arrow, 1.15f).enabled = false;
    auto& navigation = scene.add<PanelNavigation>();
    navigation.pages = picker;
    picker.turned += calling<&PanelNavigation::update>(navigation);
    furnishRoom(scene);
});
} // namespace FootSurgery
