#include "icons.h"
#include "sounds.h"

void TurnIcon::paint(bool grey) {
    locked = grey;
    if (auto* tool = object.look<Tool>()) tool->grey = grey;
    for (Behaviour* one : behavioursBelow(object))
        if (auto* image = dynamic_cast<Image*>(one)) image->colour = grey ? rgb(0x9fb0bf, 0.6f) : white;
}

void TurnIcon::lightUp() {
    paint(false);
    if (step && step->itsTurn() && !step->works() && !step->tool->inHand()) object.get<ScaleTween>().enable();
}

void TurnIcon::lateFrame() {
    if (locked) object.get<ScaleTween>().disable();
}

void greyOutIcons(Treatment& treatment, float firstWaits) {
    for (auto& step : treatment.steps) {
        if (!step->tool) continue;
        Object& tool = step->tool->object;
        if (!tool.look<TurnIcon>()) tool.add<TurnIcon>().greyOut();
        Ref<TurnIcon> icon = tool.get<TurnIcon>();
        float waits = std::exchange(firstWaits, 0);
        step->begins += [icon, step, waits] {
            icon->step = step;
            if (waits > 0) icon->later<&TurnIcon::lightUp>(waits);
            else icon->lightUp();
        };
        step->taken += [icon] { icon->lightUp(); };
        step->ends += [icon, tray = treatment.tray] {
            icon->cancel<&TurnIcon::lightUp>();
            if (icon->object.isUnder(tray->object)) icon->greyOut(); // and not on the patient
        };
    }
}

namespace {
class TooEarly : public Behaviour {
public:
    std::function<void(Tool&)> answer;

    void everyFrame() override {
        double now = game().now(Clock::Game);
        if (pointer().wentUp && pulled && now - since > 1 && !pulled->rest->get<Image>().takesHits) answer(*pulled); // he has looked elsewhere
        if (pointer().wentUp) pulled = nullptr;
        if (!pointer().wentDown || hand().holds) return;
        Object* hit = pointer().hitAt(pointer().position).object.get();
        if (hit && !object.isUnder(*hit)) return; // a close-up takes the presses on what lies in it
        for (auto& one : object.get<Treatment>().tray->object.children) {
            Tool* tool = one->look<Tool>();
            if (!tool) continue;
            Image& icon = tool->rest->get<Image>();
            if (icon.takesHits || !covers(icon, pointer().worldPosition())) continue;
            if (comesNext(*tool)) return swellInTray(*tool);
            pulled = tool, since = now;
            return answer(*tool);
        }
    }
    bool comesNext(const Tool& tool) {
        auto& treatment = object.get<Treatment>();
        auto after = treatment.steps.begin() + long(treatment.now);
        return treatment.steps.end() - after > 1 && after[0]->playerHasDone() && after[1]->tool.get() == &tool;
    }

private:
    Ref<Tool> pulled; // though it doesn't come along
    double since = 0;
};
} // namespace

void answerTooEarly(Treatment& treatment, std::function<void(Tool&)> answer) {
    auto* given = treatment.object.look<TooEarly>();
    (given ? *given : treatment.object.add<TooEarly>()).answer = std::move(answer);
}

void shakeHead(Tool& tool) {
    playSound("tool-refused");
    Tween(tool.object, Tween::PunchTurn, {40, 0}).in(1); // clearly seen under a fingertip
}

void swellInTray(Tool& tool) {
    tool.object.grow(tool.homeSize * 1.2f).in(0.1f).ease(Ease::Linear);
    tool.object.grow(tool.homeSize).after(0.1f).in(0.1f).ease(Ease::Linear);
}
