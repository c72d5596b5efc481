// The cards: a page for each level.
#include "ads/ads-wrapper.h"
#include "department.h"
#include "kit/hint.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "leg-steps.h"
#include "leg.h"

namespace FootSurgery {
// What a card tells: the scene, the story, and a foot with its trouble. Whose leg it is, is left to chance.
struct Card {
    struct Trouble {
        Picture picture;
        Vec2 at;
        float size = 1;
    };
    std::string scene, story, foot;
    std::vector<Trouble> troubles;
};
static const std::vector<Card>& cards() {
    const Picture ring = splinters + "ring", boil = "troubles/boil";
    static const std::vector<Card> all{
        {"Gameplay1_FootSurgery", "Barefoot through the workshop", "boy/foot",
         {{ring, {-90, -65}, 1.5f}, {splinters + "steel-1", {-90, 0}, 1.5f},
          {ring, {75, 60}, 1.5f}, {splinters + "pin-1", {75, 122}, 1.5f}}},
        {"Gameplay2_FootSurgery", "Gum, and a dirty pool", "teen/foot", {{onSkin + "slime", {0, 90}}, {onSkin + "gum", {-10, -250}}}},
        {"Gameplay3_FootSurgery", "A fall off the ladder", "man/foot",
         {{onSkin + "bruise", {-20, 90}, 1.3f}, {"foot/bones/break", {-20, 90}, 1.4f}}},
        {"Gameplay4_FootSurgery", "Her toe came off. Put it back!", "lady/no-toe", {}},
        {"1-GermsGameplay", "A nap in the meadow", "left",
         {{animals + "ant", {10, -170}}, {animals + "worm", {110, -260}}, {animals + "lobster", {60, -40}}}},
        {"2-FingerBreakGameplay", "A stone in the way", "left",
         {{onSkin + "wound", {30, -280}, 0.9f}, {"foot/selection/stone", {-110, -440}}}},
        {"3-PhoraGameplay", "Boots that were too tight", "left",
         {{boil, {-10, -190}, 0.9f}, {boil, {65, -245}, 0.9f}, {boil, {140, -185}, 0.9f}}},
        {"4-KanchGameplay", "A broken glass", "left",
         {{ring, {-15, -230}, 1.1f}, {splinters + "glass-1", {-15, -184}, 1.1f},
          {ring, {75, -290}, 1.1f}, {splinters + "glass-2", {75, -244}, 1.1f},
          {ring, {140, -190}, 1.1f}, {splinters + "glass-3", {140, -144}, 1.1f}}},
        {"5-ThumbBreakGameplay", "A hammer on the toe", "left",
         {{onSkin + "bruise", {-30, -390}, 0.6f}, {"foot/selection/hammer", {-110, -330}, 1.5f}}},
        {"6-PedicureGameplay", "A whole day on foot", "left",
         {{onSkin + "hard-skin", {-10, -160}, 0.8f}, {onSkin + "hard-skin", {95, -150}, 0.8f}, {onSkin + "hard-skin", {50, -260}, 0.8f}}},
        {"7-PinGameplay", "A sewing box fell down", "left",
         {{ring, {-15, -230}, 1.1f}, {splinters + "pin-1", {-15, -184}, 1.1f},
          {ring, {75, -290}, 1.1f}, {splinters + "pin-2", {75, -244}, 1.1f},
          {ring, {140, -190}, 1.1f}, {splinters + "pin-3", {140, -144}, 1.1f}}},
        {"8-BoneBreakGameplay", "A jump off the wall", "left",
         {{onSkin + "bruise", {60, -70}, 0.9f}, {"foot/bones/break", {60, -70}}}},
    };
    return all;
}

static void openLegs() { // they can be cared for from the start
    store().setBool(levelKeys[5], true);
    log("Level 12  " + std::string(levelKeys.isOpen(12) ? "True" : "False"));
}
static void play(const std::string& scene) {
    log("We here Under");
    leaveFor(scene, loadingPanel(), bannerAndBreak(0, 1, AdPlacement::LoadingScene2, 1));
}

// Opens the page that the player has come to, and shows the way to the level that he should play.
class PanelNavigation : public Behaviour {
public:
    Ref<Picker> pages;

    void firstFrame() override { later<&PanelNavigation::turnTo>(0.6f, wins()); }
    void turnTo(int to) {
        if (pages->page == 0) pages->turn(to); // unless an arrow was pressed
    }
    void update() {
        cancel<&PanelNavigation::pointOut>();
        int here = pages->page, goal = next();
        bool play = levelKeys.isOpen(here + 1) && !isWon(here + 1);
        beat(pages->buttons[size_t(here)], play);
        beat(pages->after, !play && goal > here);
        beat(pages->before, !play && goal < here && goal >= 0);
        if (play) later<&PanelNavigation::pointOut>(3);
    }

private:
    static int wins() { // of which only the keys are counted
        int all = 0;
        for (int level = 2; level <= levelKeys.count; level++) all += store().getInt("Surgery" + std::to_string(level)) == 1;
        return all;
    }
    static int next() { // the newest open level that isn't won; -1: there is none
        int level = levelKeys.count;
        while (level > 0 && (!levelKeys.isOpen(level) || isWon(level))) level--;
        return level - 1;
    }
    static void beat(const Ref<Object>& button, bool on) {
        auto& pulse = button->get<ScaleTween>();
        if (pulse.enabled && !on) button->scale = pulse.from;
        pulse.enable(on);
    }
    void pointOut() { hint().tap((*pages->buttons[size_t(pages->page)])["Play"]); }
};

static void dressCard(Object& button, int level) {
    const Card& card = cards()[size_t(level - 1)];
    Object& view = button.image("View", "foot/selection/round").at(0, 35);
    Collider& glass = view.child("Glass").circle(207).get<Collider>();
    bool near = level <= 4;
    std::string who = near ? "" : std::string(LegPatient::characters[size_t(nextPatient())]) + "/";
    Object& foot = view.image("Foot", "foot/legs/" + who + card.foot).at(near ? Vec2{5, 20} : Vec2{-42, 175}).scaled(near ? 0.5f : 0.72f);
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
    openLegs();
    std::vector<Choice> choices;
    for (int level = 1; level <= levelKeys.count; level++)
        choices.push_back({.name = "Level" + std::to_string(level),
                           .look = [level](Object& card) { dressCard(card, level); },
                           .choose = [level] { play(cards()[size_t(level - 1)].scene); },
                           .isOpen = [level] { return levelKeys.isOpen(level) && sceneExists(cards()[size_t(level - 1)].scene); }});
    Picker& picker = addPicker(scene, "Levels", std::move(choices),
                               {.button = "kit/panel", .columns = 1, .rows = 1, .lockAt = {0, 35}, .arrows = {250, -480},
                                .pointsOut = false, .opensAt = [] { return 0; }});
    picker.object.at(0, 60);
    for (auto& arrow : {picker.before, picker.after}) addPulse(*arrow, 1.15f).enabled = false;
    auto& navigation = scene.add<PanelNavigation>();
    navigation.pages = picker;
    picker.turned += calling<&PanelNavigation::update>(navigation);
    furnishRoom(scene);
});
} // namespace FootSurgery
