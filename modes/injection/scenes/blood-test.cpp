// The laboratory: blood is dropped into three tubes, and then looked at through the microscope.
#include "arm.h"
#include "microscope.h"
#include "modes/injection/blood-test.h"
#include "modes/injection/settings-button.h"
#include "kit/kit.h"
#include "kit/patient.h"
#include "kit/popups.h"

using namespace Injection_Module;

// Builds the blood test scene in one pass, as two halves: a bottle with three tubes, then a hidden
// stage with a slide and a microscope. Each half gets its own bottle and syringe from the same two
// helpers, and the manager script is handed the tubes, the timer and the result popup. The popup's
// button puts the first half's tubes and tray away and shows the second half, whose microscope
// view leads on to the next scene. Pieces are wired to each other as they are made, so each must
// exist before it is handed over.
static const std::string lab = "injection/lab-blood-test/";
// Tool layers, halves and hints sit at this height, so their local coordinates can be compared
// directly. A syringe at local -390 ends up at -590, just where the tray picture is put.
constexpr float bench = -200; // where the syringe's places are counted from

// The syringe in its tray; it lies there, and hangs upside down over its work.
static InjectionTool& addSyringe(Object& parent, Object& layer, Object& hints, const std::string& name) {
    auto& syringe = addTool<InjectionTool>(parent, layer, name, {0, -390},
                                           {"injection/injection/syringe-tray", "injection/injection/barrel-back",
                                            {50, 50}, {0, 185}});
    dressSyringe(syringe, lab + "syringe-blood", 40);
    syringe.object.turned(90);
    syringe.stationaryGO->turned(-90);
    syringe.moveableParent = parent; // it stays in its tray's layer, behind bottle and tubes
    syringe.workParent = layer;
    syringe.toolRaycast->takesHits = true;
    syringe.tweenScaleOfTool_->enabled = true;
    // The plunger is the handle's first child, so the handle must have one by now, and its child
    // order matters.
    syringe.plunger = syringe.injectionHandle->children.front()->get<Collider>();
    syringe.injectionHandle->children.front()->get<Touchable>().onPress +=
        calling<&InjectionTool::pointerDownDrop>(syringe);
    // Both syringes put their hints into the same parent; the name in front keeps them apart, as
    // in SyringePullHint and SlideSyringePullHint.
    syringe.hint2 = addHandHint(hints, name + "PullHint", {-60, 420}, {-60, 560});
    syringe.hint4 = hints.image(name + "PressHint", "kit/tap-here").at(60, 520).hidden();
    return syringe;
}

// The blood is added before the glass so that the glass is drawn over it. Callers fetch the blood
// by its name "Blood", so renaming that child breaks them.
static Object& addBottle(Object& parent, const char* target, Vec2 place) {
    Object& bottle = parent.child(target).at(place).box(120, 80, {0, 200});
    bottle.image("Blood", lab + "bottle-blood").at(0, -55);
    bottle.image("Glass", lab + "bottle");
    return bottle;
}

// Fills several lists in step: entry i of the mixed, clotted, drop and hint lists belongs to tube
// i, counted from the left.
static void addTubes(GameManagerScript& test, InjectionTool& syringe, Object& tubes, Object& hints) {
    tubes.image("Rack", lab + "rack").at(6, -60);
    static const char* const serums[] = {"serum-in-a", "serum-in-b", "serum-in-d"};
    for (int i = 0; i < 3; i++) {
        // The tubes stand 132 apart, at x -126, 6 and 138, so the middle one shares its x with the
        // rack.
        Object& tube = tubes.child("fluid" + std::to_string(i + 1)).at(-126 + 132 * float(i), -60).box(90, 120, {0, 190});
        tube.image("Serum", lab + serums[i]);
        syringe.bloodmix.push_back(tube.image("Mixed", lab + "mixed").hidden());
        test.bloodShow.push_back(tube.image("Clotted", lab + "clotted").hidden());
        syringe.bloodDrop.push_back(tube.image("Drop", lab + "drop").at(0, 160).scaled(0));
        tube.image("Glass", lab + "tube");
        // The hints hang in another parent than the tubes, which is 180 lower. Tube y is -200 +
        // 180 - 60 = -80 and arrow y is -200 - 60 + 330 = 70, so the arrow sits 150 above. Its x
        // fits once the tubes' parent stands at 0 instead of 850.
        syringe.tubehints.push_back(hints.image("TubeHint", "kit/arrow").at(tube.position + Vec2{0, 330}).scaled(0.7f).hidden());
    }
    tubes.image("RackFront", lab + "rack-front").at(6, -60);
    test.bubbleParticles = tubes.child("Bubbles").at(6, -80);
    test.bubbleParticles->add<Particles>([](Particles& bubbles) {
        bubbles.pictures = {"kit/bubble"};
        bubbles.rate = 7, bubbles.area = {330, 60}, bubbles.speed = 60, bubbles.spread = 20;
        bubbles.particleSize = 0.12f, bubbles.endSize = 0.25f, bubbles.life = 1.5f;
    });
}

const SceneEntry bloodTest("BloodTest3_Injection", [](Scene& scene) {
    // The clamped number is written back as well: a 1 becomes 2 and stays 2 for whatever reads it
    // later.
    int patient = StaticVariables::CharacterSelect = std::clamp<int>(StaticVariables::CharacterSelect, 2, 5);
    addBackground(scene, "rooms/laboratory");
    auto& test = scene.add<GameManagerScript>();
    scene.image("Tray", "kit/tray-small").at(0, bench - 390).get<Image>().takesHits = false;
    Object& hints = scene.child("Hints").at(0, bench);
    hints.toFront();

    // First half: bottle and tubes.
    Object& parent = scene.child("SyringeTray").at(850, bench);
    test.injectionParent = parent;
    Object& layer = scene.child("OverTubes").at(0, bench);
    test.bloodTestTube1 = scene.child("Bottle").at(850, bench);
    Object& bottle = addBottle(*test.bloodTestTube1, "StandBottle", {-75, 80});
    test.bloodTestTubes = scene.child("Tubes").at(850, bench + 180);
    letThrough(bottle);

    auto& syringe = addSyringe(parent, layer, hints, "Syringe");
    syringe.gameManager_ = test;
    syringe.hint = test.handhint = addHandHint(hints, "BottleHint", {0, -390}, {-90, 290});
    addTubes(test, syringe, *test.bloodTestTubes, hints);
    letThrough(*test.bloodTestTubes);
    syringe.bloodInTestTube = bottle["Blood"].get<Image>();
    test.hint3 = syringe.hint3 = addHandHint(hints, "TubesHint", {0, -390}, {6, 320});
    test.movingInjection = syringe;

    Object& gauge = scene.image("Timer", lab + "gauge").at(-640, 330).hidden();
    gauge.add<PositionTween>([](PositionTween& slide) {
        slide.from = {-640, 330}, slide.to = {0, 330}, slide.duration = 0.4f, slide.ease = Ease::OutBack;
    });
    test.Timer = gauge;
    test.needleTweenRotate_ = gauge.image("Needle", lab + "gauge-needle").add<RotationTween>([](RotationTween& turn) {
        // Unlike the gauge's slide, the needle's turn is added switched off and waits to be
        // enabled.
        turn.from = 0, turn.to = -190, turn.duration = 0.7f, turn.ease = Ease::OutBack, turn.enabled = false;
    });

    // Second half: slide and microscope, with a syringe of their own.
    Object& half = scene.child("SlideTest").at(0, bench).hidden();
    Object& over = scene.child("OverSlide").at(0, bench);
    Object& second = addBottle(half, "StandBottle", {-85, 80});
    letThrough(second);
    Object& machine = half.image("Microscope", lab + "microscope").at(190, 160);
    machine.get<Image>().takesHits = false;
    // The picture is switched off and takes no hits; what remains is the box, lowered by 70.
    Object& stage = half.image("machineGlass", lab + "microscope-slide").at(190, 160).box(200, 90, {0, -70});
    stage.get<Image>().takesHits = false;
    stage.get<Image>().enabled = false;
    auto& slide = addTool<bloodSampleGlassTool>(half, over, "Slide", {-194, -185}, {lab + "slide", lab + "slide", {120, 60}});
    Object& blood = slide.object.image("SlideBlood", lab + "slide-blood").at(30, 0).scaled(0);
    blood.get<Image>().takesHits = false;
    Object& target = half.child("glass").at(-194, -170).box(160, 90);
    // The target over the slide starts switched off; the second syringe holds its collider.
    target.get<Collider>().enabled = false;
    auto& filler = addSyringe(half, over, hints, "SlideSyringe");
    // This syringe never passes through addTubes, so its tube lists stay empty; it gets a glass
    // and a slide instead.
    filler.testTubeExistBool = false;
    filler.glass = target.get<Collider>();
    filler.bloodInGlass = blood;
    filler.bloodInTestTube = second["Blood"].get<Image>();
    filler.nextSlide = slide;
    filler.hint = addHandHint(hints, "SecondBottleHint", {0, -390}, {-90, 290});
    filler.hint3 = addHandHint(hints, "SlideHint", {0, -390}, {-194, -170});
    filler.nextToolHint = slide.hint = addHandHint(hints, "MicroscopeHint", {-194, -185}, {190, 90});
    // The sparkle hangs in the scene itself, so the bench height is added by hand to match local
    // {190, 90}, where the microscope hint ends.
    slide.particles = addSparkle(scene, "Sparkle").at(190, bench + 90);

    addFace(scene, patientName(patient), {290, 590});
    SwitchNextScene& next = addSceneSwitch(scene);
    slide.BloodParticlesPanel = addMicroscopeView(scene, calling<&SwitchNextScene::switchtoGP4Scene>(next));

    Popup result = addPopup(scene, "BloodResult", lab + "result-card", "");
    result.panel.scaled(1);
    addText(result.panel, "Title", "Blood test", 50, {500, 80}, white).at(0, 285);
    test.bloodText = addText(result.panel, "Result", "", 34, {480, 220}).at(0, -70).get<Text>();
    // Left to right, in the same order as the tubes, so spot i goes with tube i.
    for (float x : {-180.0f, 0.0f, 180.0f})
        test.resultSpots.push_back(result.panel.image("Spot", lab + "spot").at(x, 115).scaled(0.8f).get<Image>());
    test.clottedSpot = lab + "spot-clotted";
    test.finalPopup = result.parent;
    // The handles are captured by value because the button is pressed long after this builder has
    // returned; capturing the local variables by reference would leave them dangling.
    auto lookCloser = [popup = Ref(result.parent), half = Ref(half), tubes = test.bloodTestTubes, tray = Ref(parent),
                       hint = filler.hint] {
        for (auto& gone : {popup, tubes, tray}) gone->hide();
        half->show();
        hint->show();
    };
    addButton(result.panel, "ResultNext", "kit/button-green", "Look closer", lookCloser).at(0, -260);

    letThrough(hints);
    // Brought forward again, since much was added after the first time. The popup follows so that
    // it ends up above the hints.
    hints.toFront();
    result.parent.toFront();
    addSettings(scene, Corner::Left);
    addExitPopup(scene);
});
