/*
 * Shows in the tray and on the patient whether a tool has its turn. Colours and the answer to an
 * early press hang on the events of the steps and on the tray, so both have to be there before
 * these are called. A trouble that refuses a wrong tool is watched every frame instead, by a
 * behaviour beside its step.
 */
#include "turns.h"
#include "sounds.h"

// The wait goes to the first step that has a tool; std::exchange leaves 0 for those after it.
void greyOutIcons(Treatment& treatment, float firstWaits) {
    for (auto& step : treatment.steps) {
        Ref<Tool> tool = step->tool;
        if (!tool) continue;
        tool->greyOut(true);
        step->begins += [tool, waits = std::exchange(firstWaits, 0)] {
            if (waits > 0) tool->later<&Tool::greyOut>(waits, false);
            else tool->greyOut(false);
        };
        step->taken += [tool] { tool->greyOut(false); };
        step->ends += [tool] {
            // If the step ends within the wait, the colours would otherwise still come after its
            // turn.
            tool->cancel<&Tool::greyOut>();
            if (tool->object.isUnder(tool->tray->object)) tool->greyOut(true); // and not on the patient
        };
    }
}

void whenTooEarly(Treatment& treatment, std::function<void(Tool&)> answer) {
    treatment.tray->tooEarly = [&treatment, answer = std::move(answer)](Tool& tool) {
        auto turn = treatment.steps.begin() + long(treatment.now);
        // The distance is tested first: on the last step it is 1, and turn[1] would lie beyond the
        // row.
        bool comesNext = treatment.steps.end() - turn > 1 && turn[0]->playerHasDone && turn[1]->tool.get() == &tool;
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
        // The 1.5 seconds outlast the shake of 5 * 0.12 = 0.6, so refuse() reads the trouble's
        // place at rest; read on its way, it would drift.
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
