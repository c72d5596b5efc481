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
        // exchange() stores whether the tool is held now and gives back what was stored before. If
        // both agree nothing has changed, so his face changes once when the capsule is taken and
        // once when it is put down, not in every frame.
        if (!itsTurn() || worksUnheld() || std::exchange(carried, tool->inHand()) == tool->inHand()) return;
        patientFeels(carried ? Patient::Aah : Patient::Ill);
    }
};

// Ten seconds until it helps, or until the clock is tapped.
class PillClock : public Step {
public:
    Ref<Object> clock, hand;
    // True in level 1 only. There the pill ends with soothe(); in other levels he just looks
    // happy.
    bool cures = false;

    Routine turn() override {
        Object& ache = treatment->part("Ache");
        patientFeels(Patient::Brave);
        clock->show();
        co_await seconds(0.5f);
        loopSound("clock-tick");
        hand->turn(-360).whole().in(10).ease(Ease::Linear);
        ache.grow(0.45f).in(10);
        Hand::Press hurry({clock});
        bool hurries = false;
        // Runs until ten seconds of game time are over or the clock is tapped. The time is
        // measured from begun and not added up, so the length of a frame doesn't matter. For the
        // first two seconds the press stays quiet.
        for (double begun = game().now(Clock::Game), lasts = 0; lasts < 10 && !hurries; lasts = game().now(Clock::Game) - begun) {
            hurry.shown.quiet = lasts < 2;
            hurries = (co_await hurry).tapped;
        }
        hurry.end();
        playerIsDone();
        // After a tap at 4 seconds the hand has turned by 144 degrees and the ache is still
        // shrinking. Both are brought to their end quickly, instead of taking the 6 seconds that
        // are left.
        if (hurries) hand->turn(0).in(0.3f), ache.grow(0.45f).in(0.5f);
        stopSound("clock-tick");
        playSound("clock-finish");
        if (cures) soothe(), patientFeels(Patient::Relieved);
        else patientFeels(Patient::Happy, 2);
        // The clock leaves by the way it came, and is hidden only half a second later so that one
        // sees it go.
        clock->get<PositionTween>().playReverse();
        co_await seconds(0.5f);
        clock->hide();
        co_await finish();
    }
};

std::vector<StepEntry> capsule(const Clinic& clinic) {
    Put row{.tool = "Capsule",
            .look = {.held = "check-up/tablet"},
            .spots = {{.at = clinic.mouth, .size = 0.5f, .name = "CapsuleCollider"}},
            .vanishes = true,
            .sound = "capsule-eating"};
    // Two rows: he swallows the capsule, then the clock runs. The clock has no spots, as its
    // turn() does everything itself.
    return {step<CapsuleStep>(row), stepByHand<PillClock>("Clock", {}, [clinic](PillClock& step) {
                step.isPause = true; // the capsule was all that he had to do
                step.cures = clinic.level == 1;
                step.clock = step.sidePanel("Clock", "heart/angina/clock", {-250, 330}).scaled(0.8f);
                step.hand = step.clock->image("Hand", "heart/angina/clock-hand").at(0, -10);
                step.clock->add<TakesPress>();
            })};
}

// ---- What is done nearer

// Another view comes down as soon as the tool is taken, and stays until the step is over. The tray stays in sight.
class NearView : public Behaviour {
public:
    Ref<Step> step;
    Ref<Object> place; // on the sitting patient: there the hint leads until it comes

    void everyFrame() override {
        // Taking the tool brings the view in. From then on isIn keeps this true even if the tool
        // is put down, until the step's turn is over.
        bool comes = step->itsTurn() && (isIn || step->tool->inHand());
        step->wish.shown.sign = comes ? nullptr : place;
        // Goes on only in the frame where the answer changes, or the sound and the movement would
        // start anew in each one.
        if (std::exchange(isIn, comes) == comes) return;
        playSound(comes ? "popup-down" : "popup-woosh");
        object.moveY(comes ? 90 : outside).in(0.4f).ease(comes ? Ease::OutBack : Ease::InBack);
    }
    // addNearView() places the picture at this height to begin with, and it goes back there when
    // the step is over.
    static constexpr float outside = 1200;

private:
    bool isIn = false;
};
static Object& addNearView(const std::string& name, const Picture& picture) {
    return game().scene->image(name, picture).at(0, NearView::outside);
}
static ForStep nearer(Object& view, Vec2 place) {
    return [&view, place](Step& step) {
        // One place before the tray, so that the tray is drawn over the view.
        view.toIndex(step.treatment->tray->object.index() - 1);
        view.add<NearView>(
            [&](NearView& near) { near.step = step, near.place = step.treatment->targets->child("Near").at(place); });
    };
}

// The needle's spot lies on the view and not on the patient: .on repeats the name given to
// addNearView(), and the two must stay the same. clinic.arm only tells where the hint leads until
// the view is there.
std::vector<StepEntry> injection(const Clinic& clinic) {
    Object& view = addNearView("InjectionPopup", "heart/angina/arm-window");
    Object& window = view.child("Window").at(0, 10);
    window.add<Frame>().size = {640, 760};
    window.image("Arm", "injection/arm/" + clinic.patient.who + "/arm").at(-20, 150).scaled(0.95f);
    window.image("Hand", "injection/arm/" + clinic.patient.who + "/hand-0").at(-20, 150).scaled(0.95f);
    return {
        syringe({.spots = {{.at = {0, 130}, .turned = 50, .size = 0.75f, .name = "InjectionCollider", .on = "InjectionPopup"}},
                 .plunger = Plunger::ByPress,
                 .presses = 5,
                 .counts = calmPresses})
            .with(nearer(view, clinic.arm))
            .then(soothe)};
}

// ---- Sugar

class SugarStep : public Step {
public:
    Ref<Object> blood;
    Ref<Text> reading;

    Routine work() override {
        playSound("sugar-check");
        co_await seconds(0.5f);
        blood->grow(1).in(0.6f).ease(Ease::OutBack);
        co_await seconds(2);
        blood->dissolve(0).in(0.4f);
        co_await seconds(0.4f);
        co_await read();
        // Blinks the result: i % 2 gives off, on, off, on, so the number is visible at the end.
        for (int i = 0; i < 4; i++) {
            co_await seconds(0.5f);
            reading->object.show(i % 2);
        }
        co_await seconds(1.5f);
    }
    Routine read() {
        int found = randomInt(160, 200);
        loopSound("sugar-reading");
        // Counts on from the 90 that the display shows at first, ten numbers a second. A result of
        // 160 takes 70 steps and so 7 seconds; a higher one takes longer.
        for (int level = 91; level <= found; level++) {
            reading->words = std::to_string(level);
            co_await seconds(0.1f);
        }
        stopSound("sugar-reading");
    }
};

std::vector<StepEntry> sugar(const Clinic& clinic) {
    Object& view = addNearView("SugarPopup", "heart/sugar/hand");
    Object& blood = view.image("Blood", "heart/sugar/blood").at(148, -6).scaled(0);
    Spot finger{.at = {148, 0}, .size = 0.9f, .name = "sugarCollider", .on = "SugarPopup"};
    return {
        step<SugarStep>(
            "Glucometer", {.held = "heart/sugar/glucometer", .sizeInTray = 0.4f}, {finger},
            [&blood](SugarStep& step) {
                step.blood = blood;
                // The number is a child of the held picture, so it moves with the glucometer. The
                // spot's step only has to change its words.
                step.reading = addText(*step.tool->held, "Reading", "90", 54, {130, 80}, rgb(0x8dffc4)).at(-4, 108).get<Text>();
            })
            .with(nearer(view, clinic.arm - Vec2{70, 0}))};
}

// ---- His own clothes instead of the gown

std::vector<StepEntry> clothes(const Clinic& clinic) {
    std::string look = "patients/" + clinic.patient.who + "/";
    // The gown is laid on the body here, under the name that .clears gives below, so that putting
    // on the clothes takes it away.
    clinic.patient.object["body"].image("Gown", look + "gown");
    return {put({.tool = "Clothes",
                 .look = {.held = look + "clothes", .sizeInTray = 0.5f},
                 .spots = {{.at = clinic.chest, .size = 1, .name = "ClothCollider", .area = {220, 200}, .clears = "Gown"}},
                 .vanishes = true,
                 .sound = "collision"})
                .done([] { // nothing sticks on them
                    // An electrode that isn't in the scene is passed over. One that is there fades
                    // first and is hidden when the fading is over.
                    for (const char* name : {"LeftElectrode", "RightElectrode"})
                        if (auto electrode = findObject(name))
                            electrode->dissolve(0).in(0.5f).then([electrode] { electrode->hide(); });
                })};
}
} // namespace Heart
