// Level 1: the boy in the dentist's chair is examined with four instruments.
#include "department.h"
#include "expression.h"
#include "kit/instruments.h"
#include "kit/kit.h"
#include "shell/level-end.h"
#include "kit/sounds.h"

namespace Dentist {
class CheckUp : public Behaviour {
public:
    Ref<Treatment> treatment;
    Ref<Expression> face;

    // He holds his head still for an instrument, from the moment it is taken.
    void everyFrame() override {
        bool examined = std::ranges::any_of(treatment->steps, [](auto& step) { return step->works() || step->tool->inHand(); });
        if (examined == std::exchange(still, examined)) return;
        examined ? face->holdsStill() : face->sways();
    }
    void finish() { start<&CheckUp::end>(); }

private:
    bool still = false;

    Routine end() {
        co_await seconds(2);
        playSound("good-job");
        co_await seconds(1);
        levelComplete();
    }
};

// Counts up to what it has measured. With a fever he doesn't feel well.
class TemperatureCounter : public Behaviour {
public:
    Ref<Expression> face;
    Ref<Text> txtValue, txtValueThermometer; // both show it
    int value = 50, random = 0;

    void activated() override { start<&TemperatureCounter::count>(); }

private:
    Routine count() {
        random = randomInt(98, 104);
        loopSound("temperature-rise", true);
        while (value < random) {
            value++;
            co_await seconds(0.1f);
            txtValueThermometer->words = std::to_string(value);
            txtValue->words = txtValueThermometer->words + " °F";
        }
        loopSound("temperature-rise", false);
        txtValue->object.grow(1.2f).in(0.15f);
        co_await seconds(0.15f);
        txtValue->object.grow(1).in(0.15f);
        random >= 100 ? face->hurt() : face->smile();
    }
};

class TemperatureStep : public Step {
public:
    Ref<Object> temperatureMachine, temperatureValue; // beside him, and on the thermometer itself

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

static StepEntry temperature(Vec2 mouth, Ref<Expression> face) {
    Spot spot{.at = mouth, .size = 0.8f, .name = "TemperatureToolCollider"};
    return step<TemperatureStep>("Thermometer", {.held = "check-up/thermometer"}, {spot}, [face](TemperatureStep& step) {
        Object& machine = step.sidePanel("Machine", "dentist/check-up/temperature", {-250, 60});
        step.temperatureMachine = machine;
        Text& value = addText(machine, "Value", "50 °F", 62, {200, 90}, rgb(0x9dffd8)).at(-2, 30).get<Text>();
        Object& display = step.tool->held->image("Display", "dentist/check-up/display").at(-30, -4).turned(8).hidden();
        step.temperatureValue = display;
        Text& small = addText(display, "SmallValue", "50", 38, {90, 46}, rgb(0x9dffd8)).get<Text>();
        letThrough(display);
        machine.add<TemperatureCounter>([&](auto& count) {
            count.txtValue = value, count.txtValueThermometer = small, count.face = face;
        });
    });
}

static StepEntry heartbeat(Vec2 chest) {
    return stethoscope({.spot = {.at = chest, .size = 0.8f, .name = "HeartToolCollider"}, .monitor = {200, -250}});
}

static StepEntry bloodPressure(Vec2 arm) {
    return cuff({.spot = {.at = arm, .size = 0.8f, .name = "StethoToolCollider"}, .presses = 11});
}

// He is brave, and glad when it is over.
static StepEntry examined(const StepEntry& row, Ref<Expression> face) {
    return row.taken(calling<&Expression::beBrave>(*face)).then(calling<&Expression::smile>(*face));
}

const SceneEntry checkUp("GameplayCommon_Dentist", [](Scene& scene) {
    chosenLevel = 1;
    addBackground(scene, "rooms/clinic");
    scene.image("Chair", "check-up/chair");
    scene.image("ChairLamp", "dentist/check-up/lamp").at(0, 361);
    Patient& boy = addPatient(scene, patientOf(1));
    boy.feel(Patient::Sad);
    boy.object.add<SwayingHead>();
    Ref<Expression> face = boy.object.add<Expression>();
    playChosenLevel(scene);
    auto& manager = scene.add<CheckUp>();

    Vec2 mouth = boy.point("mouth");
    Treatment& treatment = treat(scene, addTray(scene, 4), {
        examined(oxygen(mouth), face),
        examined(temperature(mouth, face), face),
        examined(heartbeat(boy.point("chest")), face)
            .done(calling<&Expression::tremble>(*face)) // the probe is cold
            .then([face] { if (randomInt(0, 2)) face->hurt(); }),
        examined(bloodPressure(boy.point("arm")), face).done([] { playSound("dentist/heartbeat-beep"); }).done(lastMove),
    }, 0.3f);
    manager.treatment = treatment, manager.face = face;
    treatment.finished += calling<&CheckUp::finish>(manager);
    greyOutIcons(treatment, 2);
});
} // namespace Dentist
