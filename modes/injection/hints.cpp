/*
 * Builds and runs the hand that shows where a tool goes. addHandHint makes it hidden and stores
 * the two ends of the glide; its HintPlayer starts the endless PlayHint_ when activated and stops
 * it when deactivated, so nothing else has to end the loop.
 */
#include "hints.h"

namespace Injection_Module {
Routine HintPlayer::PlayHint_() {
    for (;;) {
        Tween(object, Tween::PunchScale, ScalePunchValue_).in(punchtime_);
        if (GreenHint) {
            GreenHint->show();
            Tween(*GreenHint, Tween::PunchScale, {1, 1}).in(punchtime_ - 0.5f);
        }
        // Waits out the punch before the glide: 1.02 s when punchtime_ is 1. The green hint's
        // punch is half a second shorter, so punchtime_ has to stay above 0.5.
        co_await seconds(punchtime_ + 0.02f);
        if (GreenHint) GreenHint->hide();
        object.move(to).in(1).ease(Ease::Linear);
        co_await seconds(1.2f);
        object.move(from).in(0);
    }
}

void showHintOf(const Ref<Object>& target, bool on) {
    if (!target) return;
    if (auto* reference = target->look<HintObjectReference>(); reference && reference->hintObject)
        reference->hintObject->show(on);
}

void ChangeLayeringOrder::ChangeLayerOrder() {
    for (Behaviour* one : behavioursBelow(*parent))
        if (auto* graphic = dynamic_cast<Graphic*>(one); graphic && one->object.inScene()) graphic->order += ordersToAdd;
    log("Success");
}

Object& addHandHint(Object& parent, const std::string& name, Vec2 from, Vec2 to) {
    Object& hand = parent.image(name, "kit/hand").at(from).hidden();
    Image& image = hand.get<Image>();
    image.takesHits = false;
    image.pivot = {0.1f, 0.9f}; // the tip of the finger
    hand.add<HintPlayer>([&](HintPlayer& hint) { hint.from = from, hint.to = to; });
    return hand;
}
} // namespace Injection_Module
