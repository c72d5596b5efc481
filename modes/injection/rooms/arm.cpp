/*
 * Paints the patient's arm once, in the constructor, and then hands out rows, each of which does
 * one thing to that arm. The rows share little state of their own: they find pictures and tools by
 * name in the scene, such as "Vein", "Belt", "Marks/Syringe" or "Bag". That is why their order
 * counts. The belt has to lie there before it can be tightened or loosened, and the needle comes
 * before the tube, the bag and the taking out. Light and darkness over the arm go through shine,
 * which the belt and the vial switch.
 */
#include "arm.h"
#include "engine/device.h"
#include "kit/kit.h"
#include "kit/sounds.h"
#include "modes/injection/department.h"
#include "modes/injection/frames.h"

namespace Injection {
static const std::string art = "injection/vein/";

// Finds "Dark" and "Lamp" in the current scene, so an Arm must have been built there first. Both
// take 0.6 seconds, and the lamp slides between 1100, where the constructor parks it, and 420.
void shine(bool on) {
    Scene& scene = *game().scene;
    scene["Dark"].dissolve(on ? 1 : 0).in(0.6f);
    scene["Lamp"].moveY(on ? 420 : 1100).in(0.6f).ease(Ease::OutQuad);
}

// Equal points mean the elbow, different ones the wrist; needle asks the same question later. The
// vein is a child of "Arm", so its place is the difference of the two: with at {0, 100} and
// puncture {0, -150} it lies at {0, -250}.
Arm::Arm(Scene& scene, Vec2 at, Vec2 puncture) : scene(scene), who(patientName(Chosen::patient)), at(at), puncture(puncture) {
    addBackground(scene, art + "table");
    Object& body = scene.child("Arm").at(at);
    bool baby = who == "baby"; // his hand is part of the arm
    body.image("Skin", baby ? "injection/injection/baby-arm" : "injection/arm/" + who + "/arm");
    // Starts invisible at alpha 0; hidesVein takes it back there.
    body.image("Vein", art + "vein").at(puncture - at).scaled(at == puncture ? 1 : 0.6f).alpha = 0; // a wrist has less room
    if (!baby) body.image("Hand", "injection/arm/" + who + "/hand-0"); // the ball in it hides the vein
    scene.image("Dark", art + "dark").alpha = 0;
    scene.image("Lamp", art + "lamp").at(-40, 1100);
}

StepEntry Arm::belt() const {
    Spot spot{.at = at + Vec2{74, 260}, .name = "BeltColl", .area = {200, 80}};
    // The strap hangs on the tool's own object, so it goes wherever the belt goes. It stays hidden
    // until the belt is put on the arm, and lies behind the belt's other pictures.
    return step<Belt>("Belt", {.held = art + "belt", .reach = 60}, {spot}, [](Belt& step) {
        step.row.sound = "injection/belt-place";
        step.strap = step.tool->object.image("Strap", art + "belt-strap").hidden();
        step.strap->toBack();
    });
}

Routine Belt::work() {
    strap->show();
    co_await PutStep::work();
}

// Loosening first slides the strap home in 0.4 seconds and only after 0.5 sends the whole belt off
// to the right, so the belt is seen to open before it leaves. The light follows: dark room and
// lamp when tight, normal when loose.
void Belt::stretch(bool tight) {
    playSound("injection/belt-fix");
    strap->moveX(tight ? 50 : 0).in(0.4f);
    shine(tight);
    if (!tight) tool->object.moveX(900).after(0.5f).in(0.6f).ease(Ease::InQuad);
}

static void anywhere(Step& step) { step.press.anywhere = true; } // on arm and hand, whatever he pressed before

// Both taps aim at the same area on "Belt" and differ only in the flag. The belt is looked up when
// the tap has been done, not when the row is built, so the row may be made before any belt exists.
static StepEntry tapBelt(const std::string& name, bool tight) {
    return taps({.name = name, .spot = {.area = {300, 110}, .on = "Belt"}}).with(anywhere).then([tight] {
        the<Belt>()->stretch(tight);
    });
}
StepEntry Arm::tighten() const { return tapBelt("Tighten", true); }
StepEntry Arm::loosen() const { return tapBelt("Loosen", false); }

// Lists the pictures hand-0 to hand-4 in the order of closing. They are shown by the "Hand" child,
// which the constructor leaves out for the baby.
StepEntry Arm::fist() const {
    Names hand;
    for (int i = 0; i < 5; i++) hand.push_back("injection/arm/" + who + "/hand-" + std::to_string(i));
    Spot place{.at = at + Vec2{-40, -400}, .name = "HandTap", .area = {330, 400}};
    return Injection::frames({.name = "Fist", .spot = place, .sprites = hand, .shownBy = "Hand", .each = 0.2f}).with(anywhere);
}

// Refers to the row named "Fist", so fist has to be in the same treatment before it.
StepEntry Arm::release() const { return again("Fist").done(hidesVein()); }

// The vein is looked up when the action is made, and the action keeps that reference instead of
// the Arm. It then fades over 2 seconds.
Action Arm::hidesVein() const {
    return [vein = Ref<Object>((*scene)["Vein"])] { vein->dissolve(0).in(2); };
}

StepEntry Arm::findVein() const {
    return taps({.name = "Vein",
                 .spot = {.at = puncture, .name = "VeinTap", .area = {260, 220}},
                 .times = 9,
                 .part = "Vein",
                 .bar = true})
        .with(anywhere);
}

StepEntry Arm::swab() const {
    return rub({.tool = "Swab",
                .look = {.held = art + "swab"},
                .spots = {{.at = puncture, .name = "alcoholSwapColor"}},
                .leaves = art + "alcohol",
                .bar = true});
}

StepEntry Arm::cotton() const {
    return rub({.tool = "Cotton",
                .look = {.held = "instruments/cotton"},
                .spots = {{.at = puncture, .name = "cottonMedicine"}},
                .leaves = art + "salve",
                .bar = true})
        .done([](Step& step) { // what bleeds is wiped off
            // There is a "Prick" only once showPrick has run, so a missing one is simply passed
            // over. The point is left faint at 0.35, not removed.
            if (Object* prick = step.treatment->marks->find("Prick")) prick->dissolve(0.35f);
        });
}

// Where a needle has been.
static void showPrick(Step& step, const Spot& where, float seconds) {
    Object& prick = step.mark("injection/injection/red-point", where);
    // The name is what cotton searches for among the marks.
    prick.name = "Prick";
    prick.alpha = 0;
    prick.dissolve(1).in(seconds);
}

// ---- Blood

constexpr float needleInVein = 34; // so much of it

StepEntry Arm::needle() const {
    // At the wrist the syringe lies flatter against the hand: turned by 60 instead of 35 and at
    // 0.8 of its size.
    bool wrist = at != puncture; // there it lies beside the ball in the fist
    return put({.tool = "Syringe",
                .look = {.held = art + "syringe"},
                .spots = {{.at = puncture, .turned = wrist ? 60.0f : 35.0f, .size = wrist ? 0.8f : 1.0f, .name = "SyrengeColl"}},
                .goesIn = needleInVein})
        .done([] { vibrate(70); });
}

StepEntry Arm::bottle() const {
    // Made together with the row, long before it is needed, and hidden until BloodTube::work shows
    // it at its end.
    Object& bag = scene->image("Bag", art + "bag").at(-170, -390).hidden();
    bag.image("Front", art + "bag-front");
    // Measured on the syringe and tied to the depth of the needle: 34 - 301 gives y -267. Whoever
    // changes needleInVein moves this spot along with it.
    Spot hose{.at = {81, needleInVein - 301}, .name = "BloodBottleColl", .area = {120, 120}, .on = "Syringe"};
    return step<BloodTube>("Tube", {.held = art + "tube-held"}, {hose}, [&bag](BloodTube& step) {
        step.row.sound = "injection/tube-attached";
        step.bag = bag;
        Image& blood = step.tool->held->image("Blood", art + "tube-blood").at(0, -21).get<Image>();
        blood.fillFrom = Image::FromBottom;
        blood.fill = 0;
        step.blood = blood;
    });
}

Routine BloodTube::work() {
    co_await PutStep::work();
    // Asks the same treatment for its "Syringe" row, so needle must have been done before the tube
    // is put on.
    Ref<Object> running = (*treatment)["Syringe"].tool->held->image("Running", art + "syringe-blood");
    running->alpha = 0;
    running->dissolve(1).in(0.4f);
    loopSound("injection/blood-bottle");
    // The filling and the wait below both last 1.7 seconds, so the sound stops just when the tube
    // is full. Change them together.
    Tween(blood->object, Tween::Fill, {1, 0}).in(1.7f).ease(Ease::Linear);
    co_await seconds(1.7f);
    stopSound("injection/blood-bottle");
    running->dissolve(0).in(0.8f);
    // Waits until the tray has gone, and only then does the bag appear.
    co_await treatment->tray->slide(false);
    bag->show();
}

StepEntry Arm::intoBag() const {
    return put({.tool = "Tube", .spots = {{.at = {0, 40}, .name = "MedicinebagParent", .area = {330, 300}, .on = "Bag"}}})
        .then([scene = scene] {
            Object &bag = (*scene)["Bag"], &tube = (*scene)["Marks/Tube"];
            playSound("injection/tube-into-bag");
            // The tube is hung on the bag and put behind the bag's "Front" picture, so it seems to
            // be inside. Then it leaves with the bag when that slides off to the left.
            tube.moveTo(bag);
            tube.toBack();
            bag.moveX(-850).after(0.3f).in(0.5f).ease(Ease::InQuad);
        });
}

StepEntry Arm::takeOut() const {
    return taps({.name = "TakeOut", .spot = {.at = {0, -10}, .area = {200, 260}, .on = "Syringe"}})
        .then([scene = scene, puncture = puncture](Step& step) {
            showPrick(step, {puncture}, 0.4f);
            Object &syringe = (*scene)["Marks/Syringe"], &held = *(*scene->find("Marks/Syringe")).get<Tool>().held;
            // First the needle is drawn out for 0.4 seconds while the red point appears, then the
            // whole syringe flies off. The delay of 0.4 below has to match.
            held.moveY(0).in(0.4f);
            Tween(held, Tween::Fill, {1, 0}).in(0.4f);
            syringe.move({-900, -500}).after(0.4f).in(0.8f).ease(Ease::InQuad);
        });
}

// ---- Medicine

// The hand feels the needle go in, where a red point comes out, and how far the plunger is from its middle.
class FeltSyringe : public SyringeStep {
public:
    Routine pierced() override {
        // At the vial fill sets a depth of 0: no skin is pierced there, so there is neither a buzz
        // nor a red point.
        if (row.depth == 0) co_return;
        vibrate(50);
        showPrick(*this, here().spot, 3);
    }
    // Grows with the plunger's distance in either direction: 2 at the middle, and 32 at y -30.6,
    // as the fraction is cut off.
    void drawn(float) override { vibrate(2 + int(std::abs(syringe.plunger->position.y))); }
};

// Needs an object named "Vial" in the scene, which the Arm does not make. The syringe is turned
// upside down over it, and once it is full the lamp comes on for the injection.
StepEntry Arm::fill() const {
    return step<FeltSyringe>(
               Syringing{
                   .spots =
                       {{.at = {0, 105}, .turned = 180, .size = 0.8f, .name = "MedicineTray", .area = {140, 120}, .on = "Vial"}},
                   .from = 0,
                   .to = 1,
                   .plunger = Plunger::ByPull,
                   .depth = 0,
                   .enters = "injection/needle-on-medicine",
                   .flows = "injection/injection-bottle"})
        .then([] { shine(true); });
}

StepEntry Arm::inject() const {
    return step<FeltSyringe>(
        Syringing{.spots = {{.at = puncture, .turned = 25, .size = 0.8f, .name = "InjectionColl"}}, .plunger = Plunger::ByPull});
}

StepEntry Arm::plaster() const {
    return put({.tool = "Plaster",
                .look = {.held = "injection/injection/plaster-held"},
                .spots = {{.at = puncture, .size = 0.8f, .name = "InjectionRedPoint"}},
                .sound = "bandage"});
}
} // namespace Injection
