#include "hand.h"
#include "kit/hint.h"
#include "kit/sounds.h"
#include "latching.h"
#include "screens.h"

namespace HyperFootCare {

void ToolsManager::firstFrame() {
    Tools.at(ToolCount)->show();
    UIController_Hyper::report("Started");
    UIController_Hyper::levelSinceStart = UIController_Hyper::levelSinceStart + 1;
}

void ToolsManager::NextToolCall() {
    toolCanWork = false;
    start<&ToolsManager::putAway>(Tools[ToolCount]);
    if (isLastStep()) return log("DONE"), later<&Leader::LevelCompleted>(1.2f); // the cream soaks in
    Tools[++ToolCount]->show();
    later<&Leader::OpenCanWork>(toolDelayTime);
}

Routine ToolsManager::putAway(Ref<Object> tool) {
    co_await seconds(0.7f); // it flies away
    tool->hide();
}

// ---- Cream

void ApplyCream::firstFrame() {
    Image& mark = object.get<Image>();
    mark.coat = std::make_shared<Coat>(mark, true);
    cream->coat = std::make_shared<Coat>(*cream, false);
    cream->object.show();
    for (float x : {-60.0f, 0.0f, 60.0f})
        for (float y : {-70.0f, 0.0f, 70.0f}) bare.push_back({x, y});
}

// Only the mark in which the tube's tip is.
void ApplyCream::everyFrame() {
    if (!Tool || pointer().hand != Tool) Drawing = false;
    else if (!IsDone && object.get<Collider>().contains(Tool->worldPosition())) brush(object.world().inverse() * Tool->worldPosition());
}

void ApplyCream::brush(Vec2 to) {
    if (!std::exchange(Drawing, true)) lastPos = to;
    else if (to == lastPos) return;
    Image& mark = object.get<Image>();
    alongStroke(lastPos, to, erSize, [&](Vec2 at) {
        mark.coat->paint(at, erSize, false);
        cream->coat->paint(at, erSize);
        std::erase_if(bare, [&](Vec2 one) { return distance(one, at) < erSize * 0.7f; });
    });
    auto nearer = [&](Vec2 a, Vec2 b) { return distance(a, to) < distance(b, to); };
    if (!bare.empty()) missed->at(*std::ranges::min_element(bare, nearer)).get<Collider>().radius = 45;
    lastPos = to;
    playUnlessPlaying("cotton-rub");
    if (mark.coat->share() <= MargineThatCanLeft) finish();
}

void ApplyCream::finish() {
    IsDone = true;
    object.hide();
    cream->object.fade(0).after(0.3f).in(0.8f).ease(Ease::InOutSine);
    if (auto* next = object.parent->lookUpwards<ApplyCream>()) next->enable();
    Tool->get<CareTool>().ToolWorkCompleted();
}

void CreamTube::pointTheWay() {
    if (!done) hint().lead(object, patch->missed, Hint::Wipe);
}

// ---- Placing them

static ApplyCream& addPatch(Object& parent, const std::string& name, const std::string& picture, Vec2 place, TagAssigner::Tags tag) {
    Object& patch = tagged(parent.image(name, "hyper_foot_care/hand/" + patientHere() + "/" + picture).at(place).box(190, 210), tag);
    patch.get<Image>().takesHits = false;
    return patch.add<ApplyCream>([&](ApplyCream& made) { made.missed = patch.child(name + "Missed").circle(95); });
}

void addHand(Scene& scene) {
    scene.image("Cushion", "hyper_foot_care/tools/cushion").at(0, -330);
    Object& hand = scene.child("Hand");
    hand.image("Skin", "hyper_foot_care/hand/" + patientHere() + "/hand");

    Object& monster = tagged(hand.child("Pimple").at(-30, -60).circle(62), TagAssigner::Clipper);
    monster.image("Monster", "hyper_foot_care/splinters/pimple").get<Image>().takesHits = false;
    ApplyCream& dry = addPatch(hand, "Dry", "dry", {88, -250}, TagAssigner::SoapPartical);
    dry.object.scaled(0.8f);
    dry.enabled = false;
    ApplyCream& rash = addPatch(dry.object, "Rash", "rash", {-230, 0}, TagAssigner::Gangagi);

    ToolsManager& lead = scene.add<ToolsManager>();
    lead.limb = hand;
    Tray& tray = addTray(scene, 1);
    Object& clamp = addCareTool(tray, "Clipper", "hyper_foot_care/hand-tools/clamp", TagAssigner::Clipper);
    clamp.add<Clipper>();
    lead.Tools = {clamp};
    for (auto [patch, colour, tag] : {std::tuple{&rash, "pink", TagAssigner::Gangagi}, {&dry, "mint", TagAssigner::SoapPartical}}) {
        Object& tube = addCareTool(tray, patch->object.name + "Cream", "hyper_foot_care/hand-tools/cream-" + std::string(colour), tag);
        tube.add<CreamTube>().patch = patch;
        patch->Tool = tube;
        Object& cream = hand.image(patch->object.name + "Spread", "hyper_foot_care/hand-tools/spread-" + std::string(colour)).hidden();
        cream.scaled(0.8f).setWorldPosition(patch->object.worldPosition());
        cream.get<Image>().takesHits = false;
        patch->cream = cream.get<Image>();
        lead.Tools.push_back(tube);
    }
    lead.CallNextTool += [&lead] { lead.NextToolCall(); };
}

} // namespace HyperFootCare
