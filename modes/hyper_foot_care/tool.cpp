/*
 * Lets the tools follow the finger, decides which touches count and ends a step.
 * Leader::everyFrame judges the finger, MoveMe takes the tool from the tray and carries it, and
 * CareTool::counts lets the work begin only when the leader allows it and the tags agree.
 * ToolWorkCompleted then sends the tool away through MoveMe, which raises CallNextTool. A Leader
 * has to be in the scene, as leader() doesn't check for one.
 */
#include "tool.h"
#include "engine/device.h"
#include "engine/widgets.h"
#include "kit/hint.h"
#include "kit/kit.h"
#include "kit/sounds.h"
#include "shell/level-end.h"

namespace HyperFootCare {

Leader& leader() { return *the<Leader>(); }

void Leader::everyFrame() {
    // Judged only at the moment of the press: a finger that came down on a button doesn't become
    // free by sliding off it, and a free one stays free over a panel until it is lifted.
    if (pointer().wentDown) {
        Object* hit = pointer().hitAt(pointer().position).object.get();
        auto* graphic = hit ? hit->look<Graphic>() : nullptr;
        fingerIsFree = !hit || !(hit->lookUpwards<Button>() || (graphic && graphic->stopsPresses));
    }
    fingerIsFree = fingerIsFree && pointer().down;
}

void Leader::OpenCanWork() {
    toolCanWork = true;
    // Touches that began too early were turned down by counts; once forgotten, they can be noticed
    // again without the tool being moved away.
    if (pointer().hand) game().touches.forget(*pointer().hand);
}

void Leader::lastMarkGone() const {
    if (isLastStep()) lastMove();
}

Object& tagged(Object& object, TagAssigner::Tags tag) {
    object.add<TagAssigner>().tags = tag;
    return object;
}

// ---- In the hand

void MoveMe::activated() {
    // Only a tool that still lies in the tray brings the tray in.
    if (object.parent == &tray->object) tray->start<&Tray::slide>(true);
}

void MoveMe::hang(Vec2 tip) {
    constexpr float sizeInTray = 0.75f;
    Difference_Value_X = tip.x, Difference_Value_Y = tip.y;
    // The origin is the tip, so the tool is shifted to put its middle on the tray's: a tip at (40,
    // 100) places it at (30, 75).
    object.scaled(sizeInTray).at(tip * sizeInTray);
}

void MoveMe::take() {
    pointer().take(object);
    playUnlessPlaying("tool-pick-up");
    object.moveTo(*tray->layer);
    object.grow(1).in(0.15f);
    // Keeps the distance at which the tool was gripped, so that it doesn't jump to the finger.
    Vec2 apart = (object.worldPosition() - pointer().worldPosition()) / canvasUnit;
    deltaX = apart.x, deltaY = apart.y;
}

void MoveMe::everyFrame() {
    Leader& lead = leader();
    if (!finished && lead.ToolCanMove && lead.fingerIsFree) {
        if (pointer().hand != &object) take();
        bool jumps = lead.movementType == Leader::FingerPotion;
        pointer().carry(jumps ? aboveFinger : Vec2{deltaX, deltaY});
    }
    if (object.parent != tray->layer.get() || finished) return;
    Vec2 tip = Vec2{Difference_Value_X, Difference_Value_Y} * canvasUnit;
    Vec2 middle = (withinView(object.worldPosition()) - tip) / canvasUnit;
    // The middle is held in sight, not the tip: with the tip 40 to the right of it, a tip at 400
    // means a middle at 360, which goes back to 330 and takes the tip to 370.
    middle = {std::clamp(middle.x, -330.0f, 330.0f), std::clamp(middle.y, -640.0f, 440.0f)}; // in sight, below the pause button
    object.setWorldPosition(middle * canvasUnit + tip);
}

void MoveMe::This_ToolWorkCompleted() {
    if (std::exchange(finished, true)) return;
    if (auto* collider = object.look<Collider>()) collider->disable();
    if (pointer().hand == &object) pointer().letGo();
    object.moveTo(*tray->layer);
    object.move({object.position.x / 2, -1000}).in(0.6f).ease(Ease::InBack);
    leader().CallNextTool();
}

// ---- At work

bool CareTool::counts(const Collider& other) const {
    auto *own = object.look<TagAssigner>(), *its = other.object.look<TagAssigner>();
    return !done && leader().toolCanWork && own && its && own->tags == its->tags && pointer().hand && object.isUnder(*pointer().hand);
}

void CareTool::ToolWorkCompleted() {
    if (std::exchange(done, true)) return;
    // Comes before This_ToolWorkCompleted calls the next tool, while the step in question is still
    // this one.
    leader().lastMarkGone();
    hint().off();
    addSparkle(*game().scene, "DonePartical").show().setWorldPosition(object.worldPosition());
    playSound("tool-done");
    moveMe()->This_ToolWorkCompleted();
}

Ref<Object> CareTool::nearestTarget() const {
    Ref<Object> nearest;
    float best = 1e9f;
    auto* own = object.look<TagAssigner>();
    forEachShown([&](Object& other) {
        auto* its = other.look<TagAssigner>();
        auto* area = other.look<Collider>();
        // The tool carries the same tag as its targets, so its own parts have to be left out.
        if (!own || !its || its->tags != own->tags || !area || !area->enabled || other.isUnder(object)) return false;
        float far = distance(other.worldPosition(), object.worldPosition());
        if (far < best) best = far, nearest = other;
        return false;
    });
    return nearest;
}

void CareTool::pointTheWay() {
    if (done) return;
    // A goal is kept while it can still be worked on, so the hint doesn't flicker between targets
    // as the tool moves.
    bool open = goal && goal->inScene() && goal->get<Collider>().enabled;
    if (!open) goal = nearestTarget();
    if (!goal) return hint().off();
    hint().lead(moveMe()->object, goal, Hint::Wipe);
    if (leader().movementType == Leader::FingerPotion) hint().way = MoveMe::aboveFinger;
}

void alongStroke(Vec2 from, Vec2 to, float radius, const std::function<void(Vec2)>& dot) {
    // Dots lie at most half a radius apart: a stroke of 50 with radius 20 gets 6 dots. The start
    // is left out and the end is included, so even a stroke of no length gives one dot. The radius
    // must be above 0.
    int steps = 1 + int(distance(from, to) / (radius / 2));
    for (int i = 1; i <= steps; i++) dot(mix(from, to, float(i) / float(steps)));
}

Object& addCareTool(Tray& tray, const std::string& name, const Picture& picture, TagAssigner::Tags tag, float reach) {
    Vec2 tip = picture.has("tip") ? picture.point("tip") : Vec2{};
    Object& tool = tagged(tray.object.child(name).circle(reach), tag).hidden();
    tool.image("Picture", picture).at(Vec2{} - tip);
    tool.add<MoveMe>([&](MoveMe& moves) {
        moves.tray = tray;
        moves.hang(tip);
    });
    return tool;
}

} // namespace HyperFootCare
