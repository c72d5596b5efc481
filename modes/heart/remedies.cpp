// What makes the patient feel better: a capsule, an injection, his own clothes. And the drop of blood that is
// measured before surgery.
#include "angina.h"
#include "department.h"
#include "kit/kit.h"
#include "kit/sounds.h"
#include "kit/syringe.h"
#include "slow-down.h"

namespace Heart {
// ---- The capsule

class CapsuleStep : public PutStep {
    bool carried = false;

    void everyFrame() override { // he opens his mouth for it
        if (!itsTurn() || works() || std::exchange(carried, tool->inHand()) == tool->inHand()) return;
        patientFeels(carried ? Patient::Aah : Patient::Ill);
    }
};

// Ten seconds until it helps, or until the clock is tapped.
class PillClock : public Step {
public:
    Ref<Object> clock, hand;
    bool cures = false;

    Routine turn() override {
        Object& ache = treatment->part("Ache");
        patientFeels(Patient::Brave);
        clock->show();
        co_await seconds(0.5f);
        loopSound("clock-tick");
        hand->turn(-360).whole().in(10).ease(Ease::Linear);
        ache.grow(0.45f).in(10);
        Hand::Wish hurry({.places = {clock}});
        for (double begun = game().now(Clock::Game), lasts = 0; lasts < 10 && hurry->taps == 0; lasts = game().now(Clock::Game) - begun) {
            hurry->quiet = lasts < 2;
            co_await nextStep();
        }
        hurry->quiet = true;
        playerIsDone();
        if (hurry->taps > 0) hand->turn(0).in(0.3f), ache.grow(0.45f).in(0.5f);
        stopSound("clock-tick");
        playSound("clock-finish");
        if (cures) soothe();
        patientFeels(Patient::Happy, 2);
        clock->get<PositionTween>().playReverse();
        co_await seconds(0.5f);
        clock->hide();
        co_await finish();
    }
};

std::vector<StepEntry> capsule(const Clinic& clinic) {
    Put row{.tool = "Capsule", .look = {.held = "check-up/tablet"}, .spots = {{.at = clinic.mouth, .size = 0.5f, .name = "CapsuleCollider"}},
            .vanishes = true, .sound = "capsule-eating"};
    return {step<CapsuleStep>(row),
            stepByHand<PillClock>("Clock", {}, [clinic](PillClock& step) {
                step.cures = clinic.level == 1;
                step.clock = step.sidePanel("Clock", "heart/angina/clock", {-250, 330}).scaled(0.8f);
                step.hand = step.clock->image("Hand", "heart/angina/clock-hand").at(0, -10);
                step.clock->add<TakesPress>();
            })};
}

// ---- What is done nearer: another view comes down as soon as the tool is taken

class CloseUp : public Behaviour {
public:
    Vec2 in, out;
    bool isIn = false;

    void come(float seconds = 0.4f) {
        if (!std::exchange(isIn, true)) object.move(in).in(seconds).ease(Ease::OutBack);
    }
    void go(float seconds = 0.4f) {
        if (std::exchange(isIn, false)) object.move(out).in(seconds).ease(Ease::InBack);
    }
};
static CloseUp& addCloseUp(const std::string& name, const Picture& picture) {
    return game().scene->image(name, picture).at(0, 1200).add<CloseUp>([](CloseUp& view) {
        view.in = {0, 90}, view.out = {0, 1200};
    });
}
// It lies over all that is on the patient or beside him, but not over the tray.
static void putUnderTray(CloseUp& view, const Tray& tray) { view.object.toIndex(tray.object.index() - 1); }

class ArmSyringe : public SyringeStep {
public:
    Ref<CloseUp> view;

    void bringPopup() {
        if (!view->isIn) playSound("popup-down");
        view->come();
        sign = nullptr;
    }
    Routine putAway() override {
        co_await SyringeStep::putAway();
        view->go();
        playSound("popup-woosh");
        soothe();
        co_await seconds(0.4f);
    }
};

StepEntry injection(const Clinic& clinic) {
    CloseUp& popup = addCloseUp("InjectionPopup", "heart/angina/arm-window");
    Object& window = popup.object.child("Window").at(0, 10);
    window.add<Frame>().size = {640, 760};
    window.image("Arm", "injection/arm/" + clinic.patient.who + "/arm").at(-20, 150).scaled(0.95f);
    window.image("Hand", "injection/arm/" + clinic.patient.who + "/hand-0").at(-20, 150).scaled(0.95f);
    Syringing row{.spots = {{.at = {0, 130}, .turned = 50, .size = 0.75f, .name = "InjectionCollider", .on = "InjectionPopup"}},
                  .plunger = Plunger::ByPress, .presses = 5, .counts = calmPresses};
    return step<ArmSyringe>(row, [&popup, clinic](ArmSyringe& step) {
        step.view = popup;
        step.taken += calling<&ArmSyringe::bringPopup>(step);
        putUnderTray(popup, *step.treatment->tray);
        step.sign = step.treatment->targets->child("Arm").at(clinic.arm); // of the sitting patient
    });
}

// ---- Sugar

class SugarStep : public Step {
public:
    Ref<CloseUp> view;
    Ref<Object> blood, hand; // hand: of the sitting patient
    Ref<Text> reading;

    void everyFrame() override { // the view comes and goes with the tool
        if (!itsTurn() || works()) return;
        bool carried = tool->inHand();
        sign = carried ? nullptr : hand;
        if (carried == view->isIn) return;
        carried ? view->come(0.25f) : view->go(0.25f);
    }
    Routine work() override {
        playSound("sugar-check");
        co_await seconds(0.5f);
        blood->grow(1).in(0.6f).ease(Ease::OutBack);
        co_await seconds(2);
        blood->dissolve(0).in(0.4f);
        co_await seconds(0.4f);
        co_await read();
        for (int i = 0; i < 4; i++) {
            co_await seconds(0.5f);
            reading->object.show(i % 2);
        }
        co_await seconds(1.5f);
    }
    Routine read() {
        int found = randomInt(160, 200);
        loopSound("sugar-reading");
        for (int level = 91; level <= found; level++) {
            reading->words = std::to_string(level);
            co_await seconds(0.1f);
        }
        stopSound("sugar-reading");
    }
    Routine putAway() override {
        co_await Step::putAway();
        view->go();
        playSound("popup-woosh");
        co_await seconds(0.4f);
    }
};

StepEntry sugar(const Clinic& clinic) {
    CloseUp& popup = addCloseUp("SugarPopup", "heart/sugar/hand");
    Object& blood = popup.object.image("Blood", "heart/sugar/blood").at(148, -6).scaled(0);
    Spot finger{.at = {148, 0}, .size = 0.9f, .name = "sugarCollider", .on = "SugarPopup"};
    const ToolLook look{.held = "heart/sugar/glucometer", .sizeInTray = 0.4f};
    return step<SugarStep>("Glucometer", look, {finger}, [&popup, &blood, clinic](SugarStep& step) {
        step.view = popup, step.blood = blood;
        putUnderTray(popup, *step.treatment->tray);
        step.hand = step.treatment->targets->child("Hand").at(clinic.arm - Vec2{70, 0});
        step.reading = addText(*step.tool->held, "Reading", "90", 54, {130, 80}, rgb(0x8dffc4)).at(-4, 108).get<Text>();
    });
}

// ---- His own clothes instead of the gown

StepEntry clothes(const Clinic& clinic) {
    std::string look = "patients/" + clinic.patient.who + "/";
    clinic.patient.object["body"].image("Gown", look + "gown");
    return put({.tool = "Clothes", .look = {.held = look + "clothes", .sizeInTray = 0.5f},
                .spots = {{.at = clinic.chest, .size = 1, .name = "ClothCollider", .area = {220, 200}, .clears = "Gown"}},
                .vanishes = true, .sound = "collision"})
        .done([] { // nothing sticks on them
            for (const char* name : {"LeftElectrode", "RightElectrode"})
                if (auto electrode = findObject(name)) electrode->dissolve(0).in(0.5f).then([electrode] { electrode->hide(); });
        });
}
} // namespace Heart
