// The cards: a page for each level.
#include "ads/ads-wrapper.h"
#include "department.h"
#include "kit/hint.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/sound-controller.h"

namespace FootSurgery_Module {
// What a card tells: the scene, the story, and the trouble on the patient's foot.
struct Card {
    struct Trouble {
        Picture picture;
        Vec2 at;
        float size = 1;
    };
    std::string scene, story, foot;
    std::vector<Trouble> troubles;
};
static const std::string legTroubles = "foot/leg-troubles/";
static const std::vector<Card>& cards() {
    static const std::vector<Card> all{
        {"Gameplay1_FootSurgery", "Barefoot through the workshop", "boy/foot", {}},
        {"Gameplay2_FootSurgery", "Gum and a dirty pool", "teen/foot", {}},
        {"Gameplay3_FootSurgery", "He fell off a ladder", "man/foot", {}},
        {"Gameplay4_FootSurgery", "An ice skate took her toe", "lady/no-toe", {}},
        {"1-GermsGameplay", "A nap in the meadow", "woman/left", {{legTroubles + "ant", {-80, -60}}}},
        {"2-FingerBreakGameplay", "A stone in the way", "lady/left", {{legTroubles + "wound", {-60, -200}}}},
        {"3-PhoraGameplay", "Boots that are too tight", "man/left", {{"general_hospital/troubles/boil-2", {0, -60}}}},
        {"4-KanchGameplay", "A broken glass", "grandpa/left", {{legTroubles + "glass-1", {0, -60}}}},
        {"5-ThumbBreakGameplay", "A hammer on the toe", "woman/left", {{legTroubles + "hammer", {-60, -200}}}},
        {"6-PedicureGameplay", "On his feet all day", "man/left", {{legTroubles + "foam", {0, -60}}}},
        {"7-PinGameplay", "A sewing box fell down", "lady/left", {{legTroubles + "pin-1", {0, -60}}}},
        {"8-BoneBreakGameplay", "A jump off the wall", "grandpa/left", {{"foot/bones/cast", {50, 100}, 0.8f}}},
    };
    return all;
}

class SelectionScript : public Behaviour {
public:
    void firstFrame() override { CheckLevelLock(); }
    static void CheckLevelLock() {
        MyUtils::SetBool(levelKeys[5], true); // the legs can be played from the start
        log("Level 12  " + std::string(levelKeys.isOpen(12) ? "True" : "False"));
    }
    static void SurgeryClicked(const std::string& scene) {
        log("We here Under");
        leaveFor(scene, loadingPanel(), wayIn());
    }

private:
    static Routine wayIn() {
        AdsWrapper& ads = AdsWrapper::Instance();
        ads.HideAllBanner();
        ads.ShowBigBanner(BannerSize::MediumRectangle, BannerPosition::Bottom);
        co_await seconds(1);
        ads.ShowInterstitial(AdPlacement::LoadingScene2);
        co_await seconds(2);
        ads.HideAllBanner();
        co_await seconds(1);
    }
};

// Opens the page that the player has come to, and shows the way to the level that he should play.
class PanelNavigation : public Behaviour {
public:
    Ref<Picker> pages;

    void firstFrame() override { later<&PanelNavigation::MoveTo>(0.6f, wins()); }
    void MoveTo(int to) {
        if (pages->page == 0) pages->turn(to); // unless an arrow was pressed
    }
    void ArrowsUpdate() {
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
        for (int level = 2; level <= levelKeys.count; level++) all += MyUtils::GetInt("Surgery" + std::to_string(level)) == 1;
        return all;
    }
    static int next() { // the newest open level that isn't won; -1: there is none
        int level = levelKeys.count;
        while (level > 0 && (!levelKeys.isOpen(level) || isWon(level))) level--;
        return level - 1;
    }
    static void beat(const Ref<Object>& button, bool on) { button->get<ScaleTween>().enable(on); }
    void pointOut() { hint().tap(pages->buttons[size_t(pages->page)]); }
};

static void dressCard(Object& button, int level) {
    const Card& card = cards()[size_t(level - 1)];
    Object& view = button.child("View").at(0, 70);
    view.add<Frame>().size = {500, 500};
    view.plain(rgb(0xd9f1f6), {500, 500});
    Object& foot = view.image("Foot", "foot/legs/" + card.foot).scaled(0.55f);
    for (auto& trouble : card.troubles) foot.image("Trouble", trouble.picture).at(trouble.at).scaled(trouble.size * 1.5f);
    addText(button, "Number", "Level " + std::to_string(level), 54, {300, 70}).at(0, 365);
    addText(button, "Story", card.story, 42, {500, 110}).at(0, -255);
    if (isWon(level)) button.image("Treated", "kit/tick").at(220, 300);
    letThrough(button);
    button.get<Image>().takesHits = true;
}

const SceneEntry selection(selectionScene, [](Scene& scene) {
    addBackground(scene, "rooms/waiting-room");
    addText(scene, "Title", "Foot surgery", 60, {480, 84}).at(0, 640);
    SelectionScript::CheckLevelLock();
    std::vector<Choice> choices;
    for (int level = 1; level <= levelKeys.count; level++)
        choices.push_back({.name = "Level" + std::to_string(level),
                           .look = [level](Object& card) { dressCard(card, level); },
                           .choose = [level] { SelectionScript::SurgeryClicked(cards()[size_t(level - 1)].scene); },
                           .isOpen = [level] { return levelKeys.isOpen(level) && sceneExists(cards()[size_t(level - 1)].scene); }});
    Picker& picker = addPicker(scene, "Levels", std::move(choices),
                               {.button = "kit/panel", .columns = 1, .rows = 1, .lockAt = {0, 70}, .arrows = {250, -480},
                                .pointsOut = false, .fromStart = true});
    picker.object.at(0, 60);
    for (auto& arrow : {picker.before, picker.after}) addPulse(*arrow, 1.15f).enabled = false;
    auto& navigation = scene.add<PanelNavigation>();
    navigation.pages = picker;
    picker.turned += calling<&PanelNavigation::ArrowsUpdate>(navigation);
    furnishRoom(scene);
});
} // namespace FootSurgery_Module
