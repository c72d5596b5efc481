// Level 1: the boy in the dentist's chair is examined with four instruments.
#include "department.h"
#include "kit/instruments.h"
#include "kit/kit.h"
#include "shell/level-end.h"
#include "kit/sounds.h"
#include "swaying-head.h"

namespace Dentist {
class CheckUp : public Behaviour {
public:
    Ref<Treatment> treatment;
    Ref<SwayingHead> head;
    bool still = false;

    // He holds his head still for an instrument, from the moment it is taken.
    void everyFrame() override {
        bool examined = std::ranges::any_of(treatment->steps, [](auto& one) { return one->worksUnheld() || one->tool->inHand(); });
        if (examined == std::exchange(still, examined)) return;
        examined ? head->holdStill() : head->sway();
    }
    Routine tremble() {
        patientFeels(Patient::Pain, 3.5f);
        for (int i = 0; i < 70; i++) {
            head->object.scaled(i % 2 ? 1 : 1.015f);
            co_await seconds(0.05f);
        }
    }
};

static void hurts() { patientFeels(Patient::Pain, 1.5f); }

// Counts up to what it has measured. With a fever he doesn't feel well.
class TemperatureCounter : public Behaviour {
public:
    Ref<Text> txtValue, txtValueThermometer; // both show it
    int value = 50, random = 0;

    void activated() override { start<&TemperatureCounter::count>(); }

private:
    Routine count() {
        random = randomInt(98, 104);
        loopSound("temperature-rise");
        while (value < random) {
            value++;
            co_await seconds(0.1f);
            txtValueThermometer->words = std::to_string(value);
            txtValue->words = txtValueThermometer->words + " °F";
        }
        stopSound("temperature-rise");
        txtValue->object.grow(1.2f).in(0.15f);
        co_await seconds(0.15f);
        txtValue->object.grow(1).in(0.15f);
        random >= 100 ? hurts() : patientFeels(Patient::Happy, 1);
    }
};

class TemperatureStep : public Step {
public:
    Ref<Object> temperatureMachine, temperatureValue; // beside him, and on the thermometer itself

    TemperatureStep() { heals = false; }
    Routine work() override {
        playSound("temperature");
        temperatureMachine->show(), temperatureValue->show();
        co_await seconds(7);
        temperatureMachine->get<PositionTween>().playReverse();
        co_await seconds(1);
        temperatureMachine->hide();
    }
};

static StepEntry oxygen(Vec2 mouth) {
    return mask({.spot = {.at = mouth, .name = "OxygenMaskCollider"}, .seconds = 4,
                 .breath = "breath-with-oxygen"});
}

static StepEntry temperature(Vec2 mouth) {
    Spot spot{.at = mouth, .size = 0.8f, .name = "TemperatureToolCollider"};
    return step<TemperatureStep>("Thermometer", {.held = "check-up/thermometer"}, {spot}, [](TemperatureStep& step) {
        Object& machine = step.sidePanel("Machine", "dentist/check-up/temperature", {-250, 60});
        step.temperatureMachine = machine;
        Text& value = addText(machine, "Value", "50 °F", 62, {200, 90}, rgb(0x9dffd8)).at(-2, 30).get<Text>();
        Object& display = step.tool->held->image("Display", "dentist/check-up/display").at(-30, -4).turned(8).hidden();
        step.temperatureValue = display;
        Text& small = addText(display, "SmallValue", "50", 38, {90, 46}, rgb(0x9dffd8)).get<Text>();
        machine.add<TemperatureCounter>([&](auto& count) {
            count.txtValue = value, count.txtValueThermometer = small;
        });
    });
}

static StepEntry heartbeat(Vec2 chest) {
    return stethoscope({.spot = {.at = chest, .size = 0.8f, .name = "HeartToolCollider"}, .monitor = {200, -250}});
}

static StepEntry bloodPressure(Vec2 arm) {
    return cuff({.spot = {.at = arm, .size = 0.8f, .name = "StethoToolCollider"}, .presses = 11});
}

const SceneEntry checkUp("GameplayCommon_Dentist", [](Scene& scene) {
    chosenLevel = 1;
    addBackground(scene, "rooms/clinic");
    scene.image("Chair", "check-up/chair");
    scene.image("ChairLamp", "dentist/check-up/lamp").at(0, 361);
    Patient& boy = addPatient(scene, patientOf(1));
    boy.feel(Patient::Sad);
    playChosenLevel(scene);
    auto& manager = scene.add<CheckUp>([&](CheckUp& made) { made.head = boy.object.add<SwayingHead>(); });

    Vec2 mouth = boy.point("mouth");
    Treatment& treatment = treat(scene, addTray(scene, 4), {
        oxygen(mouth),
        temperature(mouth),
        heartbeat(boy.point("chest")).done(calling<&CheckUp::tremble>(manager)) // the probe is cold
            .then([] { if (randomInt(0, 2)) hurts(); }),
        bloodPressure(boy.point("arm")).done([] { playSound("dentist/heartbeat-beep"); }),
    }, 0.3f);
    manager.treatment = treatment;
    for (auto& step : treatment.steps) step->taken += [] { patientFeels(Patient::Brave, 2); };
    treatment.finished += [] { playSound("good-job"); };
    wins(treatment);
    greyOutIcons(treatment, 2);
});
} // namespace Dentist
