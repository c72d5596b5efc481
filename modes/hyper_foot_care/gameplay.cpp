// A visit to the foot care: the patient's card, the treatment with a bar of its steps, and the result.
#include "ads/ads-wrapper.h"
#include "kit/kit.h"
#include "kit/music.h"
#include "kit/popups.h"
#include "kit/steps.h"
#include "limbs.h"
#include "result.h"
#include "shell/level-end.h"

namespace HyperFootCare {
// Counts up to footLevels + 1: below 8 the visit is a foot level, 8 is the hand, and at 9 it stays
// while chance decides between the two.
static const std::string nextPatient = "CurrentLevelIndex_Hyper"; // his number; after the feet comes the hand, then anybody

// Hides what is up before asking for the banner again, because this runs at the start of the scene
// and once more when Resume is clicked on the pause panel.
static void showBanner() {
    the<AdsWrapper>()->HideAllBanner();
    the<AdsWrapper>()->ShowBanner(BannerSize::Standard, BannerPosition::Top);
}

// The name is looked up with at(), so a patient without an entry in this map throws instead of
// getting an empty title.
static Routine showCard(std::string who) {
    static const std::map<std::string, std::string> names{
        {"boy", "Leo"},      {"girl", "Mia"},     {"man", "Oscar"},          {"teen", "Ben"},
        {"woman", "Ms Fox"}, {"lady", "Ms Lane"}, {"grandpa", "Grandpa Joe"}};
    return tell(
        {.name = "Card", .title = names.at(who), .label = "Start", .more = [who](Object& panel) {
             panel.image("Portrait", "patients/" + who + "/portrait").at(0, 250);
             Object& ticket = panel.image("Ticket", "hyper_foot_care/tools/ticket").at(-75, 4);
             Object& door = panel.image("Door", "hyper_foot_care/tools/door").at(75, 4);
             addText(ticket, "Number", std::to_string(randomInt(20, 100)), 42, {70, 60});
             addText(door, "Room", std::to_string(randomInt(1, 51)), 34, {54, 40}).at(0, 15);
             addRoundButton(panel, "MainMenu", "blue", "home", [] { goHome("BackToMainMenu"); }).at(-205, -100).scaled(0.8f);
         }});
}

// What is pulled out tells more than its tweezers, which look alike.
static Picture shownFor(const Step& step) {
    static const std::map<std::string, Picture> pulled{
        {"Tweezer", "troubles/boil"}, {"GlassPicker", "splinters/glass-1"}, {"PinPicker", "splinters/pin-1"}};
    // Falls back to the held picture of the tool, so a step passed in here must have one.
    auto thing = pulled.find(step.name);
    return thing == pulled.end() ? step.tool->look.held : thing->second;
}

// A place for each tool, larger when it has its turn, and ticked after it.
static void addToolBar(Scene& scene, const std::vector<Ref<Step>>& steps) {
    // Up to four tools stand 115 apart; more share 470. Five give a gap of 94, a full size of 94 /
    // 92 = 1.02 and a first slot at -40 - 188 = -228, so the row stays centred on -40.
    float gap = std::min(115.0f, 470.0f / float(steps.size())), full = gap / 92, x = -40 - gap * float(steps.size() - 1) / 2;
    for (auto& step : steps) {
        Object& slot = scene.image("Slot", "hyper_foot_care/tools/slot").at(x, 575).scaled(0.7f * full);
        Image& tool = slot.image("Tool", shownFor(*step)).get<Image>();
        // The longer side becomes 70, whatever the picture's shape: one of 140 by 100 is scaled by
        // 0.5.
        tool.object.scaled(70 / std::max(tool.size.x, tool.size.y));
        Object& tick = slot.image("Tick", "kit/tick").at(26, -26).scaled(0.5f).hidden();
        // The size is copied into the callback, since this function has returned by the time a
        // step begins.
        step->begins += [&slot, full] { slot.grow(full).in(0.4f).ease(Ease::OutBack); };
        step->ends += [&slot, &tick, full] { slot.grow(0.7f * full).in(0.4f).ease(Ease::OutBack), tick.show(); };
        x += gap;
    }
}

// By chance, but nobody again before everybody else has been here.
static std::string whoComes() {
    static Static<std::vector<int>> waiting;
    // The list outlives the scene and is filled again only when empty, so the seven numbers are
    // used up one visit at a time.
    if (waiting->empty()) {
        *waiting = {2, 3, 4, 5, 6, 7, 8};
        std::ranges::shuffle(*waiting, game().random);
    }
    int next = waiting->back();
    waiting->pop_back();
    return patientName(next);
}

static void visitWon() {
    if (specialCustomer) return store().add(fundKey, 200);
    int patient = store().getAmount(nextPatient);
    // The hand's visit raises 8 to 9, and from 9 on nothing is written. A special customer pays
    // into the fund above and leaves the count alone.
    if (patient <= footLevels) store().set(nextPatient, patient + 1); // what comes by chance stays so
}

const SceneEntry gameplay("Gameplay_Hyper", [](Scene& scene) {
    addBackground(scene, "rooms/clinic-close");
    scene.image("Cushion", "hyper_foot_care/tools/cushion").at(0, -330);
    Music::play("hyper_foot_care/music");
    std::string who = whoComes();
    int patient = specialCustomer ? randomInt(3, footLevels) : store().getAmount(nextPatient);
    // Level 8 is surely the hand; beyond it a draw decides, and otherwise careForFoot gets the
    // high number and makes up a foot.
    bool hand = patient == footLevels || (patient > footLevels && randomInt(0, 2) == 1);
    Object& limb = scene.child("Limb");
    std::vector<StepEntry> steps = hand ? careForHand(limb, who) : careForFoot(limb, who, patient);
    addFace(scene, who).feel(Patient::Ill);
    Result& result = addResult(limb);
    // Goes in front of the care, so that the card is closed and the picture of the state before is
    // taken care of first. The hand has no card. Name and choice are copied because the step runs
    // after this function has returned.
    steps.insert(steps.begin(), happens("Welcome", [=, &limb, &result]() -> Routine {
                     if (!hand) co_await showCard(who);
                     report("Started");
                     visits = visits + 1;
                     showIn(*result.before, limb);
                 }));

    Treatment& treatment = treat(scene, addTray(scene, 1), steps, 0);
    std::vector<Ref<Step>> tools = treatment.steps;
    // Works on a copy, so the treatment keeps its steps. Those without a tool must go, since the
    // bar reads the look of each one's tool.
    std::erase_if(tools, [](auto& step) { return !step->tool; });
    if (!hand) addToolBar(scene, tools);
    treatment.finished += [] { report("Completed"); };
    wins(treatment);
    playLevel({.mode = ConstantsForMode::FootMode, .won = visitWon, .between = Level::Waits, .popup = result.object});

    auto& pause =
        addPause(scene, {-335, 645},
                 {{"Restart", "replay", [] { leaveFor("Gameplay_Hyper"); }}, {"PauseHome", "home", [] { goHome("Home"); }}});
    (*pause.panel)["Resume"].get<Button>().clicked += showBanner;
    addExitPopup(scene);
    showBanner();
});

} // namespace HyperFootCare
