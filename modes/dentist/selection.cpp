// The hall of the practice: eight patients on four pages.
#include "ads/ads-wrapper.h"
#include "department.h"
#include "engine/device.h"
#include "kit/decorations.h"
#include "kit/hint.h"
#include "kit/kit.h"
#include "kit/patient.h"
#include "kit/leave.h"
#include "kit/picker.h"
#include "shell/departments.h"
#include "shell/scene-loader.h"
#include "kit/sounds.h"

namespace Dentist {
static const std::string selectionArt = "dentist/selection/";

// Level 1 has a scene of its own; the others share one, which can tell them apart by
// `chosenLevel`, so that is set before leaving. "Started" is reported for the shared scene alone,
// and just when leaveFor() agrees. `afterNext` chooses the other kind of break on the way in.
static void play(int level, bool afterNext = false) {
    chosenLevel = level;
    Routine wayIn = afterNext ? bannerBreak(1) : bannerAndBreak(0, 1, AdPlacement::LoadingScene2, 1);
    if (level == 1) leaveFor("GameplayCommon_Dentist", loadingPanel(), std::move(wayIn));
    else if (leaveFor("GameplayMain_Dentist", loadingPanel(), std::move(wayIn))) levelProgress("Started");
}

// ---- A panel that asks for a rating, and comes back until it has one

static const std::string rateClicked = "RateClicked";

// Either button leads through notNow() to exit(), which drops the panel and starts comeBack().
// That one waits and raises it again, unless the stored flag says that the player went to rate.
class RatingPanel : public Behaviour {
public:
    // Static, so it outlives the scene: a new visit to the hall does not build a second panel.
    static inline Static<bool> shown; // once a run
    Ref<Object> parent;
    // Set by exit() when the panel is gone, and cleared by comeBack() when it is up again.
    bool appear = true;

    // A further press stops the routine under way and begins anew, so two exits never move the
    // panel at once.
    void notNow() {
        stopRoutines(); // one press counts
        start<&RatingPanel::exit>();
    }
    // The flag has to be stored before notNow(), as the comeBack() that follows ends when it finds
    // it.
    void rate() {
        openAddress(setting("store page"));
        store().setBool(rateClicked, true);
        notNow();
    }

private:
    // A short hop up, then the fall. The drop starts after 0.15 seconds, before the hop of 0.2 has
    // ended, which makes one flowing movement.
    Routine exit() {
        co_await seconds(0.5f);
        parent->move({0, 100}).in(0.2f).ease(Ease::Linear);
        co_await seconds(0.15f);
        parent->move({0, -1200}).in(0.4f).ease(Ease::Linear);
        // Lets the hint go on as soon as the panel falls; comeBack() makes it wait again.
        hint().waitsFor = nullptr;
        co_await seconds(0.5f);
        appear = true;
        start<&RatingPanel::comeBack>();
    }
    // The panel stays away for 101 to 151 seconds after exit() has ended. It then rises past the
    // middle to 400 and settles at zero.
    Routine comeBack() {
        co_await seconds(1);
        if (store().getBool(rateClicked) || !appear) co_return;
        co_await seconds(float(randomInt(100, 150)));
        hint().waitsFor = parent;
        parent->move({0, 400}).in(0.4f).ease(Ease::Linear);
        co_await seconds(0.35f);
        parent->move({}).in(0.15f).ease(Ease::Linear);
        appear = false;
    }
};

static void addRatePopup(Scene& scene) {
    // Asks a player who has got as far as opening level 3 and has not rated yet, provided that a
    // store page is set.
    bool mayAsk = levelKeys.isOpen(3) && !store().getBool(rateClicked) && !setting("store page").empty();
    // The order matters: the exchange runs just when asking is allowed. A visit with level 3 still
    // locked therefore does not use up the one time.
    if (!mayAsk || std::exchange(*RatingPanel::shown, true)) return;
    Object& panel = scene.image("RatePanel", "kit/panel-small");
    panel.get<Image>().stopsPresses = true;
    auto& rate = scene.add<RatingPanel>([&](RatingPanel& popup) { popup.parent = panel; });
    hint().waitsFor = panel;
    Vec2 size = panel.get<Image>().size;
    addText(panel, "RateWords", "Do you like our practice?", 44, {size.x - 120, 120}).at(0, 60);
    // Counted from the middle of the panel: 95 above its lower edge. A panel 400 high would give
    // -105.
    float low = 95 - size.y / 2;
    addButton(panel, "RateLater", "kit/button-blue", "Later", calling<&RatingPanel::notNow>(rate)).at(-126, low).scaled(0.75f);
    addButton(panel, "RateNow", "kit/button-green", "Rate", calling<&RatingPanel::rate>(rate)).at(126, low).scaled(0.75f);
}

// ---- The hall

static void dressCard(Object& card, int level) {
    std::string number = std::to_string(level);
    bool treated = levelKeys.isWon(level);
    Patient& patient = addFace(card, patientOf(level), {-4, 64});
    patient.object.parent->scaled(2.2f);
    // Treated comes first, so the patient of level 1 is relieved as well once it is won.
    patient.feel(treated ? Patient::Relieved : level == 1 ? Patient::Sad : Patient::Ill);
    card.image("Sign", selectionArt + "sign-" + number).at(96, -12);
    addText(card, "Number", "Level " + number, 46, {220, 70}).at(-4, -139);
    if (treated) card.image("Treated", "kit/tick").at(-108, 164);
}

// The lambdas run long after the loop, so each holds its own `level`. Whether a card is open is
// asked through a function and not fixed here.
static std::vector<Choice> levelButtons() {
    std::vector<Choice> all;
    for (int level = 1; level <= levelKeys.count; level++)
        all.push_back({.name = "Level" + std::to_string(level),
                       .look = [level](Object& card) { dressCard(card, level); },
                       .choose =
                           [level] {
                               playSound("character-selection");
                               play(level);
                           },
                       .isOpen = [level] { return levelKeys.isOpen(level); }});
    return all;
}

// Two teeth stand on the carpet, blink and smile.
static void addMascots(Scene& scene) {
    Object& tooth = scene.image("Tooth", selectionArt + "tooth").at(-110, -430);
    tooth.image("Eyes", selectionArt + "eyes").at(0, 36).add<Flipbook>([](Flipbook& eyes) {
        // Four blinks with different rests make 16 pages, seven seconds in all. The rest of 0.2
        // seconds is what brings two blinks close together.
        for (float rests : {2.0f, 0.2f, 1.0f, 3.0f}) // twice in a row now and then
            for (auto& [lids, time] :
                 {std::pair{"eyes", rests}, {"eyes-half", 0.05f}, {"eyes-closed", 0.1f}, {"eyes-half", 0.05f}})
                eyes.pages.emplace_back(selectionArt + lids, time);
    });
    tooth.image("Smile", selectionArt + "smile-1").at(0, -22).add<Flipbook>([](Flipbook& smile) {
        // This round takes 3.3 seconds against the seven of the eyes, so the face does not repeat
        // itself at once.
        smile.pages = {{selectionArt + "smile-1", 2.1f},
                       {selectionArt + "smile-2", 0.05f},
                       {selectionArt + "smile-3", 1.1f},
                       {selectionArt + "smile-2", 0.05f}};
    });
    Object& child = scene.image("SmallTooth", selectionArt + "small-tooth").at(130, -470);
    child.image("SmallEyes", selectionArt + "small-eyes").at(0, 18);
    child.image("SmallLids", selectionArt + "small-lids").at(0, 18).add<Blinks>();
}

const SceneEntry selection("SelectionScreen_Dentist", [](Scene& scene) {
    the<AdsWrapper>()->HideAllBanner();
    addBackground(scene, selectionArt + "hall");
    addText(scene, "Title", "Dentist", 60, {480, 80}).at(0, 640);
    addMascots(scene);
    bool byNext = howHeCame == Came::ByNext;
    // Reading the flag also clears it, so one win is reported once, however often the hall is
    // opened afterwards.
    if (std::exchange(*justWon, false)) levelProgress(byNext ? "Next" : "Home");
    int next = chosenLevel + 1; // the player chooses, and nothing begins by itself
    // After the last level `next` is above the count, and the check ends before isOpen() is asked
    // about a level that does not exist.
    bool goesOn = byNext && next <= levelKeys.count && levelKeys.isOpen(next);
    // The picker points something out just when there is no Continue button to do so and the last
    // level is not yet won.
    PickerLook look{.button = selectionArt + "card",
                    .columns = 2,
                    .rows = 1,
                    .gap = {364, 0},
                    .lockAt = {-4, -60},
                    .arrows = {250, -318},
                    .pointsOut = !goesOn && !levelKeys.isWon(levelKeys.count)};
    // Choices count from 0 and levels from 1: for level 4 this gives 3.
    if (goesOn) look.opensAt = [next] { return next - 1; };
    Picker& picker = addPicker(scene, "Levels", levelButtons(), look);
    picker.object.at(0, 290);
    for (auto& card : picker.buttons) (*card)["Lock"].image("Shade", selectionArt + "shade").toBack();

    if (goesOn) addPulse(addButton(scene, "Continue", "kit/button-green", "Continue", [next] { play(next, true); }).at(0, -630));

    addRoundButton(scene, "Back", "blue", "back", BackButton::goBack).at(335, 645).scaled(0.8f);
    furnish(scene, "SelectionScreen_Dentist");
    addRatePopup(scene);
});
} // namespace Dentist
