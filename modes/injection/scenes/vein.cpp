// Blood is drawn at the elbow, with a belt, or at the wrist, without one.
#include "arm.h"
#include "modes/injection/settings-button.h"
#include "kit/kit.h"
#include "kit/patient.h"
#include "kit/popups.h"

using namespace Injection_Module;

// Builds either variant from the same parts. The wrist has no belt, three tools in the tray
// instead of four, and its own places for the arm, fist and puncture. The tools know nothing of
// the scene's layout, so everything they need is handed to them here.
static void drawBlood(Scene& scene, bool wrist) {
    // The selection has chosen both; a start in the middle of the game has not.
    int patient = StaticVariables::CharacterSelect = std::clamp<int>(StaticVariables::CharacterSelect, 2, 5);
    // The flag is set from the scene actually running, so it stays true to the variant even if the
    // selection left another value.
    StaticVariables::sceneTypeBool = !wrist;
    std::string who = patientName(patient);
    const Vec2 arm = wrist ? Vec2{-58, 245} : Vec2{-46, 160}, puncture = wrist ? Vec2{-58, 30} : arm;
    const Vec2 hand = wrist ? Vec2{-70, -140} : Vec2{-85, -190};

    addBackground(scene, "injection/vein/table");
    Object& body = scene.child("Arm").at(arm);
    body.image("Skin", "injection/arm/" + who + "/arm");
    body.image("Hand", "injection/arm/" + who + "/hand-0");
    // The vein is placed relative to the arm. At the elbow the two points coincide and the offset
    // is zero; at the wrist it is (-58, 30) minus (-58, 245), or (0, -215).
    Object& vein = body.image("Vein", wrist ? "injection/vein/vein-wrist" : "injection/vein/vein").at(puncture - arm);
    letThrough(body);
    addLamp(scene);

    Object& targets = scene.child("Targets");
    Object& fist = scene.child("HandTap").at(hand).box(260, 240);
    Object& bag = scene.image("MedicinebagParent", "injection/vein/bag").at(-170, -390).box(330, 380).hidden();
    bag.image("Front", "injection/vein/bag-front");

    // The tray starts below its resting height and slides up to -590. The tween is kept because
    // the tube tool needs it later.
    Object& tray = scene.image("Tray", "kit/tray").at(0, -900);
    auto& slide = tray.add<PositionTween>([](PositionTween& tween) {
        tween.from = {0, -900}, tween.to = {0, -590}, tween.duration = 0.5f, tween.ease = Ease::OutBack;
    });
    // The last cotton has a slot of its own, so it does not move with the tray.
    Object& cottonSlot = scene.child("CottonSlot").at(0, -590);
    Object& layer = scene.child("InHand");
    Object& hints = scene.child("Hints");
    Object& sparkle = addSparkle(scene, "Sparkle").at(puncture);
    addFace(scene, who, {290, 590});

    float slot = wrist ? -220 : -270;
    // Each call hands out the current place and steps to the next: -270, -90, 90, 270 with the
    // belt, or -220, 0, 220 without it. The tools must therefore be created in the order in which
    // they lie on the tray.
    auto place = [&] { return Vec2{std::exchange(slot, slot + (wrist ? 220 : 180)), 0}; };
    // A tool's position is counted from the tray, so the tray's resting height of -590 is added,
    // not the -900 at which it starts. A swab at (-90, 0) gets a hint from (-90, -590).
    auto fromTray = [&](const Object& tool, const char* name, Vec2 to) -> Object& {
        return addHandHint(hints, name, tool.position + Vec2{0, -590}, to);
    };

    // This stays empty at the wrist, so it must be tested before it is followed.
    Ref<BeltFixTool> belt;
    if (!wrist) {
        belt = addTool<BeltFixTool>(tray, layer, "Belt", place(),
                                    {"injection/vein/belt-tray", "injection/vein/belt", {200, 70}});
        addTarget(targets, "BeltColl", {-42, 430}, {200, 80});
        belt->toolRaycast->takesHits = true; // usable from the start
        belt->tweenScaleOfTool_->enabled = true;
        belt->belt2 = belt->object.image("Strap", "injection/vein/belt-strap").hidden();
        belt->belt2->get<Image>().takesHits = false;
        // The strap goes behind the belt's other children, so it does not cover them.
        belt->belt2->toBack();
        belt->belt2->add<PositionTween>([](PositionTween& tween) {
            tween.to = {50, 0}, tween.duration = 0.4f, tween.enabled = false;
        });
        belt->hint = fromTray(belt->object, "BeltHint", {28, 420});
        belt->hint2 = hints.image("StretchHint", "kit/tap-here").at(150, 420).hidden();
        belt->beltMoveBackHint = hints.image("ReleaseHint", "kit/tap-here").at(150, 420).hidden();
        belt->finishParticles = sparkle;
    }

    auto& swab = addTool<CottonTool>(tray, layer, "Swab", place(),
                                     {"injection/vein/swab-tray", "injection/vein/swab", {70, 70}, {-54, 62}});
    addRub(scene, swab, "injection/vein/alcohol", puncture);
    swab.hint = fromTray(swab.object, "SwabHint", puncture);
    swab.finishParticles = sparkle;

    auto& syringe = addTool<SyrengeTool>(tray, layer, "Syringe", place(),
                                         {"injection/vein/syringe-tray", "injection/vein/syringe", {50, 50}, {-75, 106}});
    addTarget(targets, "SyrengeColl", puncture, {90, 90});
    syringe.hint = fromTray(syringe.object, "SyringeHint", puncture);
    syringe.wristGamePlay = wrist;
    syringe.particles = sparkle;
    // The tube's place at the end of the syringe is a child of the syringe, so it moves along. It
    // starts disabled, so the tube finds nothing there too early.
    syringe.syrengeBoxColl = syringe.object.child("BloodBottleColl").at(239, -200).box(120, 120).get<Collider>();
    syringe.syrengeBoxColl->enabled = false;
    // Swab, syringe and tube are chained through nextTool, each link set once the later tool
    // exists.
    swab.nextTool = syringe.object;

    auto& bottle = addTool<bloodBottleTool>(tray, layer, "Tube", place(),
                                            {"injection/vein/tube-tray", "injection/vein/tube-held", {70, 80}, {0, 100}});
    // The hint ends where the tube fits on a syringe standing in the arm. With the needle's end at
    // (-75, 106) and the collider at (239, -200), that is the puncture plus (314, -306): (256,
    // -276) at the wrist and (268, -146) at the elbow. Change one of these and the rest must
    // follow.
    bottle.hint = fromTray(bottle.object, "TubeHint", wrist ? Vec2{256, -276} : Vec2{268, -146});
    bottle.nextHint = addHandHint(hints, "BagHint", wrist ? Vec2{256, -365} : Vec2{268, -263}, bag.position);
    Image& blood = bottle.moveableGO->image("Blood", "injection/vein/tube-blood").at(0, -21).get<Image>();
    // The blood starts at 0 and rises from the bottom. As a child of the held tube it moves with
    // it, and it takes no hits that are meant for the tube.
    blood.fillFrom = Image::FromBottom;
    blood.fill = 0;
    blood.takesHits = false;
    bottle.bloodfillingImg = blood;
    bottle.movingSyrenge = syringe.moveableGO->get<Image>();
    bottle.syrengeWithBlood = "injection/vein/syringe-in-arm-blood";
    bottle.syrengeWithoutBlood = "injection/vein/syringe-in-arm";
    bottle.medicineBag = bag;
    bottle.ToolLayer = slide;
    bottle.syrengeTool_ = syringe;
    bottle.beltFixTool_ = belt;
    // Only the elbow variant has a belt to release, so this hint stays unset at the wrist.
    if (belt) bottle.beltMoveBackHint = belt->beltMoveBackHint;
    bottle.wristGamePlay = wrist;
    syringe.nextTool = bottle.object;

    Object& out = hints.image("TakeOutHint", "kit/tap-here").at(puncture + Vec2{110, -110}).hidden();
    // The syringe, the tube and, where there is one, the belt share this single hint, so hiding it
    // through one hides it for all.
    syringe.syrengeMoveOutHint = bottle.syrengeMoveOuthint = out;

    auto& cotton = addTool<CottonRubTool>(cottonSlot, layer, "Cotton", {900, 0},
                                          {"injection/vein/cotton-tray", "injection/vein/cotton", {80, 80}});
    cotton.livesAt({0, 0}); // it slides in when the fist opens
    addRub(scene, cotton, "injection/vein/salve", puncture);
    cotton.veins = vein.get<Image>();
    cotton.switchNextScene_ = addSceneSwitch(scene);
    cotton.finishParticles = sparkle;
    cotton.hint = addHandHint(hints, "CottonHint", {0, -590}, puncture);

    auto& tap = fist.add<TapOnHandScript>();
    tap.cottonMedicine = cotton.medicine;
    // The last cotton is not in the nextTool chain. The fist holds it with its salve and hint, so
    // it has to be built before the fist is wired.
    tap.cottonTool = cotton.object;
    tap.cottonHint = cotton.hint;
    syringe.tapOnHand_ = tap;
    if (belt) {
        belt->tapOnHand_ = tap;
        belt->syrengeTool_ = syringe;
        belt->syrengeMoveOuthint = out;
    }

    auto& manager = scene.add<GamePlay2Manager>();
    wireVeinReveal(scene, manager, tap, who, puncture);
    manager.TapParticles = sparkle;
    manager.alcohalSnapTool = swab.object;
    // Without a belt there is no first hint to pass on, so the manager receives an empty Ref.
    manager.hint1 = belt ? belt->hint : Ref<Object>();

    // This waits until every hint has been added, so that the whole group lets presses through to
    // the tools beneath.
    letThrough(hints);
    addSettings(scene, Corner::Left);
    addExitPopup(scene);
}

const SceneEntry elbow("GamePlay2_Injection", [](Scene& scene) { drawBlood(scene, false); });
const SceneEntry wrist("WristGamePlay2", [](Scene& scene) { drawBlood(scene, true); });
