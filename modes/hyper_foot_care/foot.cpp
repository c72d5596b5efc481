#include "foot.h"
#include "foot-tools.h"
#include "kit/hint.h"
#include "kit/kit.h"
#include "screens.h"

namespace HyperFootCare {

using enum Tool_Hyper::ToolName;

const std::array<Tool_Hyper, 8> tools{{
    {Trimmer, Tool_Hyper::Front, "hyper_foot_care/tools/trimmer-1"},
    {Tweezer, Tool_Hyper::Back, "hyper_foot_care/splinters/tweezers"},
    {NailCutter, Tool_Hyper::Front, "hyper_foot_care/tools/nail-cutter-open", None, Scrubber},
    {Scrubber, Tool_Hyper::Front, "hyper_foot_care/tools/scrubber", NailCutter},
    {Soap, Tool_Hyper::Both, "hyper_foot_care/tools/soap", None, Water},
    {Water, Tool_Hyper::Both, "hair_transplant/after-care/shower", Soap},
    {Glass, Tool_Hyper::Back, "hyper_foot_care/splinters/shard-1"},
    {Pin, Tool_Hyper::Back, "hyper_foot_care/splinters/pin-1"},
}};

const std::vector<Level_Hyper> levels{
    {{Trimmer, Soap, Water}},
    {{NailCutter, Scrubber}},
    {{Tweezer, Soap, Water}},
    {{Glass, Pin, Soap, Water}},
    {{Trimmer, Pin, NailCutter, Scrubber}},
    {{Tweezer, NailCutter, Scrubber, Glass}},
    {{Soap, Water, Tweezer, Pin, Trimmer}},
    {{Trimmer, Tweezer, Glass, Pin, NailCutter, Scrubber, Soap, Water}},
};

Level_Hyper GenerateRandomGameplay() {
    std::vector<Tool_Hyper::ToolName> pool;
    for (auto& one : tools) pool.push_back(one.toolName);
    Level_Hyper level;
    for (int picks = randomInt(1, 3); picks > 0 && !pool.empty(); picks--) {
        const Tool_Hyper& drawn = tools[size_t(pool[size_t(randomInt(0, int(pool.size())))])];
        for (auto name : {drawn.preRequisite, drawn.toolName, drawn.postRequisite})
            if (std::erase(pool, name)) level.gameplays.push_back(name);
    }
    return level;
}

// ---- The steps

void GameManager_Hyper::firstFrame() { the<UIController_Hyper>()->showCard(); }

void GameManager_Hyper::StartLevel() {
    if (std::exchange(begun, true)) return;
    start<&GameManager_Hyper::beginLevel>();
    UIController_Hyper::report("Started");
}

// The marks of all steps on that side are there from the start.
void GameManager_Hyper::showSide(bool front) {
    frontFootCurrent = front;
    footRenderer->show("hyper_foot_care/foot/" + patientHere() + (front ? "/front" : "/back"));
    for (auto& one : placed) one.region->hide();
    for (auto name : currentLevel.gameplays)
        if (tools[size_t(name)].footSide != (front ? Tool_Hyper::Back : Tool_Hyper::Front)) placed[size_t(name)].region->show();
}

void GameManager_Hyper::beginStep() {
    if (auto side = tool(currentGameplayIndex).footSide; side != Tool_Hyper::Both) showSide(side == Tool_Hyper::Front);
    parts(currentGameplayIndex).tool->show();
    later<&Leader::OpenCanWork>(toolDelayTime);
}

Routine GameManager_Hyper::beginLevel() {
    UIController_Hyper& ui = *the<UIController_Hyper>();
    ui.fadePanel->grow(1).in(0.1f).ease(Ease::OutBack);
    co_await seconds(0.5f);
    footRenderer->object.show();
    co_await seconds(1);
    ui.closeCard();
    currentGameplayIndex = 0;
    showSide(true);
    ui.InitializeProgressBar(currentLevel);
    beginStep();
    beganInFront = frontFootCurrent;
    ui.fadePanel->grow(0).in(0.1f).ease(Ease::InBack);
    the<ShareScreenShot>()->TakeScreenShot(true);
    UIController_Hyper::levelSinceStart = UIController_Hyper::levelSinceStart + 1;
}

Routine GameManager_Hyper::nextStep() {
    UIController_Hyper& ui = *the<UIController_Hyper>();
    toolCanWork = false;
    co_await seconds(1);
    parts(currentGameplayIndex).tool->hide();
    bool last = isLastStep();
    bool turns = last ? frontFootCurrent != beganInFront : tool(currentGameplayIndex).footSide != tool(currentGameplayIndex + 1).footSide;
    if (turns) {
        if (!last) log("FADE");
        ui.fadePanel_GamePlay->grow(1).in(0.6f).ease(Ease::OutBack);
        co_await seconds(0.6f);
    }
    if (last && turns) showSide(beganInFront);
    ui.later<&UIController_Hyper::UpdateProgressBar>(last ? 0 : 0.5f, size_t(currentGameplayIndex));
    if (!last) ++currentGameplayIndex, beginStep();
    ui.fadePanel_GamePlay->grow(0).in(0.6f).ease(Ease::InBack);
    if (last) LevelCompleted();
}

// ---- Placing it

void addFoot(Scene& scene) {
    scene.image("Cushion", "hyper_foot_care/tools/cushion").at(0, -330);
    Object& foot = scene.image("Foot", "hyper_foot_care/foot/" + patientHere() + "/front").hidden();
    foot.add<CameraShaker>([](CameraShaker& shaker) { shaker.bigRadius = 0.12f, shaker.smallRadius = 0.05f, shaker.ShakeTime = 0.4f; });

    Tray& tray = addTray(scene, 1);
    auto& lead = scene.add<GameManager_Hyper>([&](GameManager_Hyper& made) {
        int index = store().getInt(CurrentLevelIndex_Hyper);
        if (GameManager_BodyParts::fromnotification_) log("random : " + std::to_string(index = randomInt(3, 8)));
        made.currentLevel = index >= 0 && index < int(levels.size()) ? levels[size_t(index)] : GenerateRandomGameplay();
        made.limb = foot, made.footRenderer = foot.get<Image>();
    });
    Placed soap = addSoap(tray, foot);
    lead.placed = {addTrimmer(tray, foot), addTweezer(tray, foot), addNailCutter(tray, foot), addScrubber(tray, foot),
                   soap, addWater(tray, soap), addPicker(tray, foot, TagAssigner::Glass), addPicker(tray, foot, TagAssigner::Pin)};
    lead.CallNextTool += calling<&GameManager_Hyper::GameplayCompleted>(lead);
}

} // namespace HyperFootCare
