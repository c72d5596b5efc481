#include "tool.h"
#include "modes/injection/hints.h"
#include "modes/injection/sound-bank.h"
#include "kit/kit.h"
#include "kit/sound-controller.h"

namespace Injection {
// ---- In the hand

bool ToolMovement::IsPointerOverUIObject() const {
    return bool(pointer().hitAt(pointer().position, &object).object);
}

void ToolMovement::everyFrame() {
    if (pointer().wentDown) follows = !IsPointerOverUIObject();
    if (!pointer().down && std::exchange(follows, false)) object.lookUpwards<Tool>()->pointTheWay(true);
    bool jumps = manager().level.movementType == MovementType::FingerPotion;
    if (follows && manager().CurrentGameState_ == GameState::InGame && manager().ToolCanMove &&
        (CanTap || !jumps)) {
        if (pointer().hand.get() != &object) {
            offset =
                jumps ? Difference_Value : (object.worldPosition() - pointer().worldPosition()) / canvasUnit;
            pointer().take(object);
            object.grow(1).in(0.2f);
            object.lookUpwards<Tool>()->pointTheWay(false);
            if (auto voices = *EmotionSoundController::Instance) voices->PlayPickToolAudio();
        }
        pointer().carry(offset);
    }
    clampPlayerMovement();
}

void ToolMovement::deactivated() {
    follows = false;
    if (pointer().hand.get() == &object) pointer().letGo();
}

void ToolMovement::clampPlayerMovement() {
    constexpr Vec2 edge{canvasWidth / 2 * canvasUnit, canvasHeight / 2 * canvasUnit};
    Vec2 place = object.worldPosition();
    Vec2 inside{std::clamp(place.x, -edge.x, edge.x), std::clamp(place.y, -edge.y, edge.y)};
    if (inside != place) object.setWorldPosition(inside);
}

Routine InjectionTray::slide(Vec2 to, Action action) {
    object.move(to).in(DurationOfAnimation).ease(Ease::OutQuad);
    co_await seconds(DurationOfAnimation);
    if (action) action();
}

// ---- A tool's turn

static void allowTouch(Object& top, bool on) {
    for (Behaviour* one : behavioursBelow(top))
        if (dynamic_cast<Collider*>(one)) one->enable(on);
}

void Tool::ActivateTool() {
    itsTurn = true;
    object.show();
    if (Tool_) {
        Tool_->stopTweens();
        Tool_->at(0, 0).turned(turnInTray).scaled(0);
        offer();
    }
    if (NonTryTool) Active();
    else InjectionTray::instance_->TrayIn(calling<&Tool::Active>(*this));
}

void Tool::offer() {
    allowTouch(*Tool_, true);
    Tool_->show();
    Tool_->move({}).in(0.4f);
    Tool_->turn(turnInTray).in(0.4f);
    Tool_->grow(sizeInTray).in(0.4f).ease(Ease::OutBack);
}

void Tool::Active() {
    Mechanism_->show();
    HintActivate(true);
    if (Tool_) Tool_->get<ToolMovement>().enable();
}

void Tool::HintActivate(bool OnOff) {
    if (!Hint_) return;
    Hint_->setWorldPosition(Mechanism_->worldPosition());
    pointTheWay(OnOff);
    Hint_->show(OnOff);
}

void Tool::pointTheWay(bool on) {
    Object* hand = Hint_->find("Hand");
    if (!hand) return;
    Vec2 tool = Tool_->worldPosition() / canvasUnit + Vec2{45, -25}; // which stays in sight
    hand->get<Injection_Module::HintPlayer>().from = hand->position = tool - Hint_->position;
    hand->show(on);
}

void Tool::Clip() {
    HintActivate(false);
    if (!Tool_) return;
    Tool_->get<ToolMovement>().disable();
    Tool_->grow(ClipPostion->scale).in(0.7f).ease(Ease::InExpo);
    Tool_->move(ClipPostion->worldPosition()).world().in(0.4f).ease(Ease::Linear);
    Tool_->turn(ClipPostion->rotation).in(0.4f).ease(Ease::Linear);
}

Routine Tool::DeActivateTool_(Action action) {
    sparkle();
    HintActivate(false);
    Mechanism_->hide();
    if (Tool_) {
        allowTouch(*Tool_, false);
        Tool_->get<ToolMovement>().disable();
        Tool_->move({}).in(1);
        Tool_->turn(turnInTray).in(1);
        Tool_->grow(sizeInTray).in(1);
        co_await seconds(1);
    }
    if (!NonTryTool) {
        auto& tray = *InjectionTray::instance_;
        tray->TrayOut({});
        co_await seconds(tray->DurationOfAnimation + 0.2f);
    }
    action();
}

void Tool::ToolWorkComplete() {
    if (!std::exchange(itsTurn, false)) return;
    HintActivate(false);
    Mechanism_->hide();
    object.hide();
    manager().CallNextTool();
}

void Tool::sparkle() {
    Object& sparks = *game->sparkles;
    sparks.setWorldPosition(Mechanism_->worldPosition());
    sparks.hide(), sparks.show();
    play("tool-done");
}

// ---- Placing it

Object& Tool::hold(const Picture& picture, Vec2 end, float size, float turned) {
    workingEnd = end, sizeInTray = size, turnInTray = turned;
    std::string name = object.name.substr(0, object.name.rfind(' '));
    Object& held = object.image(name, picture).scaled(size).turned(turned).circle(30, end);
    held.add<ToolMovement>().enabled = false;
    Tool_ = held;
    return held;
}

Object& Tool::mark(const Picture& picture, Vec2 place) {
    Object& made = marks->image("Picture", picture).at(place);
    letThrough(made);
    return made;
}

void Tool::restAt(Spot spot) {
    Mechanism_->at(spot.at);
    if (!ClipPostion) ClipPostion = Mechanism_->child("Clip");
    Vec2 end = Transform::of({}, spot.turned, {spot.size, spot.size}) * workingEnd;
    ClipPostion->at(Vec2{} - end).turned(spot.turned).scaled(spot.size);
    if (Hint_ || !Tool_) return;
    Hint_ = game->hints->child(object.name + " hint").hidden();
    addPulse(Hint_->image("Ring", "kit/ring"), 1.15f, 0.4f);
    Injection_Module::addHandHint(*Hint_, "Hand", {}, {});
    letThrough(*Hint_);
}

void Tool::hintTap(Vec2 away) {
    Hint_ = game->hints->child(object.name + " hint").hidden();
    addPulse(Hint_->image("TapHere", "kit/tap-here").at(away), 1.15f, 0.35f);
    letThrough(*Hint_);
}

// ---- On the patient

bool Mechanism::isTool(const Collider& other) const {
    return tool->Tool_ && other.inHand() && other.object.isUnder(*tool->Tool_);
}

void Mechanism::touched(Collider& other) {
    if (isTool(other)) begin();
}

void Mechanism::begin() {
    if (!std::exchange(begun, true)) start<&Mechanism::Work>();
}

void Mechanism::putAway() { tool->DeActivateTool(calling<&Tool::ToolWorkComplete>(*tool)); }

Object& Mechanism::panel(const std::string& name, const Picture& picture, Vec2 place) {
    Object& made = object.image(name, picture).at(place - object.position);
    letThrough(made);
    return made;
}

Object& Mechanism::sidePanel(const std::string& name, const Picture& picture, Vec2 place) {
    Object& made = panel(name, picture, place);
    made.add<PositionTween>([&](PositionTween& glide) {
        glide.to = made.position;
        glide.from = made.position + Vec2{place.x > 0 ? 600.0f : -600.0f, 0};
        glide.duration = 0.5f, glide.ease = Ease::OutQuad;
    });
    return made;
}
} // namespace Injection
