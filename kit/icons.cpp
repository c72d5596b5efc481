/*
 * Shows by colour and pulse which tool has its turn, and answers a tool that is pressed too early
 * or held on the wrong trouble. Events of the steps drive the icons: a step's beginning lights its
 * tool up, its end greys it out in the tray. One flag, set while painting, keeps the pulse off as
 * long as the icon is grey.
 */
#include "icons.h"
#include "sounds.h"

void TurnIcon::paint(bool grey) {
    locked = grey;
    if (auto* tool = object.look<Tool>()) tool->grey = grey;
    for (Behaviour* one : behavioursBelow(object))
        if (auto* image = dynamic_cast<Image*>(one)) image->colour = grey ? rgb(0x9fb0bf, 0.6f) : white;
}

// Runs at once, from a timer or when the tool is taken, so it asks again how the step stands: the
// colours come back in any case, the pulse just while the tool still waits to be picked up.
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
            // A step can end before its wait is over; the timer left running would colour the icon
            // again.
            icon->cancel<&TurnIcon::lightUp>();
            if (icon->object.isUnder(tray->object)) icon->greyOut(); // and not on the patient
        };
    }
}

void answerTooEarly(Treatment& treatment, std::function<void(Tool&)> answer) {
    treatment.tray->tooEarly = [&treatment, answer = std::move(answer)](Tool& tool) {
        auto turn = treatment.steps.begin() + long(treatment.now);
        // The count comes first so that turn[1] exists: with 5 steps and now at 3, two are left;
        // at 4 the test stops there.
        bool comesNext = treatment.steps.end() - turn > 1 && turn[0]->playerHasDone() && turn[1]->tool.get() == &tool;
        comesNext ? swellInTray(tool) : answer(tool);
    };
}

void shakeHead(Tool& tool) {
    playSound("tool-refused");
    Tween(tool.object, Tween::PunchTurn, {40, 0}).in(1); // clearly seen under a fingertip
}

void swellInTray(Tool& tool) {
    tool.object.grow(tool.homeSize * 1.2f).in(0.1f).ease(Ease::Linear);
    tool.object.grow(tool.homeSize).after(0.1f).in(0.1f).ease(Ease::Linear);
}

namespace {
class RefusesOtherTools : public Behaviour {
    double refusedAt = Hand::longAgo;

    void everyFrame() override {
        const Tool* held = hand().holds();
        auto& step = object.get<Step>();
        constexpr float passes = 400; // so fast, in canvas units a second
        // The 1.5 seconds outlast the shake, 5 moves of 0.12 or 0.6 in all: refuse() takes the
        // present x as the place of rest, so the trouble has to stand still again.
        if (!held || held == step.tool.get() || hand().speed > passes || game().now(Clock::Game) - refusedAt < 1.5) return;
        for (auto& one : step.targets) {
            float apart = distance(one.object->worldPosition() / canvasUnit, held->end());
            if (!one.treated && one.clears->inScene() && apart < one.spot.area.x / 2) refuse(*one.clears);
        }
    }
    void refuse(Object& trouble) {
        refusedAt = game().now(Clock::Game);
        playSound("tool-refused");
        float rest = trouble.position.x, when = 0, each = 0.12f;
        for (float side : {-20, 20, -20, 20, 0}) trouble.moveX(rest + side).after(std::exchange(when, when + each)).in(each);
    }
};
} // namespace

void refusesOtherTools(Step& step) { step.object.add<RefusesOtherTools>(); }
