// The injection itself: the syringe is filled at the vial, emptied into the arm, and a plaster goes on.
#include "arm.h"
#include "modes/injection/settings-button.h"
#include "kit/kit.h"
#include "kit/patient.h"
#include "kit/popups.h"

using namespace Injection_Module;

const SceneEntry injection("GamePlay4_Injection", [](Scene& scene) {
    // Unlike the germ hunt, this scene accepts patient 1, so the range starts at 1. The clamped
    // value is stored for the scenes that follow.
    int patient = StaticVariables::CharacterSelect = std::clamp<int>(StaticVariables::CharacterSelect, 1, 5);
    std::string who = patientName(patient);
    constexpr Vec2 arm{-27, 179}, puncture{-27, 179};

    addBackground(scene, "injection/vein/table");
    Object& body = scene.child("Arm").at(arm);
    // The baby's arm is one picture with no separate hand, and his vein is hidden below. The
    // others get a skin and a hand from their own folder.
    if (patient == 1) {
        body.image("Skin", "injection/injection/baby-arm");
    } else {
        body.image("Skin", "injection/arm/" + who + "/arm");
        body.image("Hand", "injection/arm/" + who + "/hand-0");
    }
    Object& vein = body.image("Vein", "injection/vein/vein");
    if (patient == 1) vein.hide();
    letThrough(body);
    addLamp(scene);

    Object& targets = scene.child("Targets");
    // The fist's place follows the arm: (-27, 179) plus (-40, -350) gives (-67, -171).
    Object& fist = scene.child("HandTap").at(arm + Vec2{-40, -350}).box(260, 240);
    scene.image("Tray", "kit/tray").at(0, -590);
    // Tools are placed at y -70 in here, which is -590 in the scene, the height at which their
    // hints begin. Moving Slots means moving those hints as well.
    Object& slots = scene.child("Slots").at(0, -520); // the vial's place is counted from here
    Object& layer = scene.child("InHand");
    Object& hints = scene.child("Hints");
    Object& sparkle = addSparkle(scene, "Sparkle").at(puncture);
    addFace(scene, who, {290, 590});

    // The three tools form a chain through nextTool, syringe to cotton to plaster, and each link
    // is set once the later tool exists. The manager is given only the syringe, the head of the
    // chain.
    auto& syringe = addTool<InjectionToolScript>(slots, layer, "Syringe", {0, -70},
                                                 {"injection/injection/syringe-tray", "injection/injection/barrel-back",
                                                  {50, 50}, {0, 185}});
    dressSyringe(syringe, "injection/injection/fluid", 63);
    syringe.particles = sparkle;
    syringe.injectionRedPoint = body.image("InjectionRedPoint", "injection/injection/red-point").hidden();
    // The red point joins the body after letThrough(body) has run, so its hits are switched off
    // separately.
    syringe.injectionRedPoint->get<Image>().takesHits = false;

    Object& vial = slots.image("MedicineTray", "injection/injection/medicine-tray").at(-200, 20).box(160, 160, {0, 60});
    vial.get<Image>().takesHits = false;
    Object& target = addTarget(targets, "InjectionColl", puncture, {90, 90});
    syringe.injectionColl = target.get<Collider>();
    // The arm's target starts disabled, so the syringe cannot find it before this collider is
    // enabled. That keeps the filling at the vial ahead of the injection.
    syringe.injectionColl->enabled = false;
    // The four hints follow the syringe's work in order: to the vial, pull the plunger up, to the
    // arm, push it down.
    syringe.hint = addHandHint(hints, "FillHint", {0, -590}, {-200, -400});
    syringe.hint2 = addHandHint(hints, "PullHint", {-200, -150}, {-200, 0});
    syringe.hint3 = addHandHint(hints, "ArmHint", {0, -590}, puncture);
    syringe.hint4 = addHandHint(hints, "PushHint", {130, -170}, {70, -20});

    auto& cotton = addTool<CottonRubTool>(slots, layer, "Cotton", {140, -70},
                                          {"injection/vein/cotton-tray", "injection/vein/cotton", {80, 80}});
    // The cotton and the fist serve the blood drawing scene too, where this number is left at its
    // default. Both must be told 4 here.
    cotton.gamplayNum = 4;
    addRub(scene, cotton, "injection/vein/salve", puncture);
    cotton.finishParticles = sparkle;
    cotton.hint = addHandHint(hints, "CottonHint", {140, -590}, puncture);
    syringe.nextTool = cotton.object;

    auto& plaster = addTool<SaniplastTool>(slots, layer, "Plaster", {285, -70},
                                           {"injection/injection/plaster-tray", "injection/injection/plaster-held"});
    // This is the plaster's target. It shares its name with the red point picture on the arm but
    // lives under Targets, so a lookup by name has to start from the right parent.
    addTarget(targets, "InjectionRedPoint", puncture, {90, 90});
    plaster.hint = addHandHint(hints, "PlasterHint", {285, -590}, puncture);
    plaster.finishParticles = addConfetti(scene, "Confetti").at(0, -300);
    plaster.switchNextScene_ = addSceneSwitch(scene);
    cotton.nextTool = plaster.object;

    auto& tap = fist.add<TapOnHandScript>();
    tap.gamplayNum = 4;
    auto& manager = scene.add<GamePlay4Manager>();
    // The baby has no hand pictures in this scene, so the vein reveal is given the boy's name in
    // his place.
    wireVeinReveal(scene, manager, tap, who == "baby" ? "boy" : who, puncture);
    manager.injectionTool = syringe.object;
    manager.cottonParticles = sparkle;

    letThrough(hints);
    addSettings(scene, Corner::Left);
    addExitPopup(scene);
});
