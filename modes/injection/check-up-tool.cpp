/*
 * Leads an instrument from the tray to its place on the patient. While it waits, a hand points the
 * way; picking it up swaps the hand for a pale copy, and dropping it elsewhere swaps them back. On
 * reaching its target it snaps into place and placed() starts the work of the particular tool,
 * which ends with workDone().
 */
#include "check-up-tool.h"
#include "check-up.h"
#include "kit/kit.h"

namespace Injection_Module {
void CheckUpTool::canMoveEnable() {
    HintObjectPositionSet();
    Tool::canMoveEnable();
}

void CheckUpTool::HintObjectPositionSet() {
    // The tray and the hand have different parents, so the slot goes through world coordinates
    // into those of the hand's parent.
    Vec2 slot = stationaryParent->world() * stationartyPos;
    hintHath_->from = hintHath_->object.parent->world().inverse() * slot;
    PlayHathHint_();
}

void CheckUpTool::PlayHathHint_() { hintHath_->object.at(hintHath_->from).show(); }

void CheckUpTool::OffHints() {
    hintHath_->object.hide();
    hintHath_->GreenHint->hide();
}

void CheckUpTool::pickedUp() {
    OffHints();
    hintObject->show();
    gameMangaer1_->PainAnim();
}

void CheckUpTool::droppedElsewhere() {
    hintObject->hide();
    PlayHathHint_();
}

void CheckUpTool::touched(Collider& other) {
    if (!reaches(other, colliderObjectName)) return;
    arrive(other);
    positionSet();
    hintObject->hide();
    placed();
}

void CheckUpTool::positionSet() {
    object.grow(place.size).in(0.2f).ease(Ease::Linear).realTime();
    object.turn(place.turn).in(0.2f).ease(Ease::Linear);
    object.move(place.spot).in(0.3f).ease(Ease::Linear);
}

void CheckUpTool::workDone() {
    finishParticles->show();
    sounds([](auto& bank) { bank.DoneEffectSound(); });
    object.grow(1).in(0.2f).ease(Ease::Linear).realTime();
}

void dressCheckUpTool(CheckUpTool& tool, Object& layer, const ToolLook& look, const Placement& place) {
    tool.place = place;
    tool.hint =
        tool.object.parent->image("Arrow", "kit/arrow").at(tool.object.position + Vec2{0, 130}).hidden();
    // The arrow must not catch the press meant for the tool.
    tool.hint->get<Image>().takesHits = false;
    addPulse(*tool.hint);

    Object& copy =
        layer.image("Place", look.held).at(place.hint).scaled(place.size).turned(place.turn).hidden();
    copy.alpha = 0.45f;
    tool.hintObject = copy;

    // The offset shrinks with the tool: (10, -20) at size 0.5 moves the goal by (5, -10).
    Vec2 goal = place.hint + look.colliderOffset * place.size;
    Object& ring = layer.image("Ring", "kit/ring").at(goal).scaled(0.7f).hidden();
    letThrough(layer);
    tool.hintHath_ = addHandHint(layer, "Hand", {}, goal).get<HintPlayer>();
    tool.hintHath_->GreenHint = ring;
}
} // namespace Injection_Module
