#include "tool.h"
#include "kit.h"
#include "sound-controller.h"

void Tool::canMoveEnable() {
    if (hint) hint->show();
    canMove = true;
    if (tweenScaleOfTool_) tweenScaleOfTool_->enable();
    toolRaycast->takesHits = true;
}

void Tool::lookAtRest(bool rest) {
    stationaryGO->show(rest);
    moveableGO->show(!rest);
}

void Tool::ObjectBeginDrag() {
    if (!canMove) return;
    stop<&Tool::nextTap>();
    pointer().take(object);
    if (auto voices = *EmotionSoundController::Instance) voices->PlayPickToolAudio();
    toolRaycast->takesHits = false;
    if (hint) hint->hide();
    object.moveTo(*moveableParent);
    lookAtRest(false);
    boxCollider2D_->enable();
    if (tweenScaleOfTool_) tweenScaleOfTool_->disable();
    object.scale = {1, 1};
    pickedUp();
}

void Tool::ObjectDrag() {
    if (canMove && pointer().hand.get() == &object) pointer().carry(fingerOffset);
}

void Tool::ObjectEndDrag() {
    if (!canMove || pointer().hand.get() != &object) return;
    flyHome();
    if (auto voices = *EmotionSoundController::Instance; voices && soundOnDrop) voices->PlayDropToolAudio();
    boxCollider2D_->disable();
    start<&Tool::nextTap>();
    droppedElsewhere();
}

void Tool::flyHome() {
    object.moveTo(*stationaryParent);
    object.move(stationartyPos).in(homeTime).ease(homeEase);
}

Routine Tool::nextTap() {
    co_await seconds(restTime);
    backInTray();
    if (tweenScaleOfTool_) tweenScaleOfTool_->enable();
    toolRaycast->takesHits = true;
}

void Tool::backInTray() {
    showIf(hint);
    lookAtRest(true);
}

Routine Tool::MoveBack() {
    flyHome();
    co_await seconds(0.3f);
    lookAtRest(true);
    tell(nextTool, &Wakeable::canMoveEnable);
}

bool Tool::reaches(const Collider& other, std::string_view target) const {
    return canMove && pointer().hand.get() == &object && other.named(target);
}

void Tool::arrive(Collider& target) {
    canMove = false;
    pointer().letGo();
    target.disable();
    boxCollider2D_->disable();
}

void dressTool(Tool& tool, Object& layer, const ToolLook& look) {
    Object& object = tool.object;
    tool.stationaryParent = *object.parent;
    tool.moveableParent = layer;
    Object& rest = object.image("InTray", look.rest);
    Object& held = object.image("InHand", look.held).hidden();
    held.get<Image>().takesHits = false;
    tool.stationaryGO = rest;
    tool.moveableGO = held;
    tool.toolRaycast = rest.get<Image>();
    tool.toolRaycast->takesHits = false;
    object.box(look.collider.x, look.collider.y, look.colliderOffset);
    tool.boxCollider2D_ = object.get<Collider>();
    tool.boxCollider2D_->enabled = false;
    tool.tweenScaleOfTool_ = addPulse(object);
    tool.tweenScaleOfTool_->enabled = false;
}

Object& addTarget(Object& parent, const std::string& name, Vec2 place, Vec2 size) {
    return parent.child(name).at(place).box(size.x, size.y);
}
