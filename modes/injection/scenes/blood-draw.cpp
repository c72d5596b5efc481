// The four rooms of patients 6 to 8: check-up, vein, laboratory, medicine; and their thanks.
#include "arm.h"
#include "microscope.h"
#include "modes/injection/blood-draw.h"
#include "modes/injection/congratulation.h"
#include "kit/kit.h"
#include "shell/level-routing.h"
#include "kit/patient.h"

using namespace Injection_Module;

static const std::string art = "injection/blood-draw/";

// Two numbers describe the same patient: CharacterSelect runs from 1 to 3 here,
// CharacterSelectAsli from 6. If either does not fit, both are set, so that they cannot contradict
// each other. With 5 and 5, for example, patient 6 is taken.
static void choosePatient() {
    if (StaticVariables::CharacterSelect > 3 || StaticVariables::CharacterSelectAsli < 6) {
        StaticVariables::CharacterSelect = 1; // a start in the middle of the game
        StaticVariables::CharacterSelectAsli = 6;
    }
}
// The patients' pictures are named by the full count, so 1 to 3 become 6 to 8.
static std::string patientHere() { return patientName(StaticVariables::CharacterSelect + 5); }

// What every room holds: its clips, its music, the gear, the hint and the stars.
static void addCommon(Scene& scene, Action home) {
    scene.child("SoundEffects").add<AudioSource>();
    scene["SoundEffects"].add<SoundEffectPlay>().clips = {
        "button-tap", "oxygen-mask", "temperature", "heartbeat", "injection/belt-place", "cotton-rub",
        "sad-man-1", "injection/blood-bottle", "injection/injection-bottle", "injection/cuff-attached", "win"};
    auto& music = scene.child("BackgroundMusic").add<AudioSource>([](AudioSource& source) {
        source.clip = "main-menu-music", source.loop = true;
    });
    auto& settings = scene.add<ChainSettings>();
    settings.music = music;
    // The three buttons share one spot. The gear is added last and lies on top, so the home and
    // sound buttons are covered as long as they stay there.
    constexpr Vec2 corner{-330, 620};
    addRoundButton(scene, "HomeButton", "blue", "home", std::move(home)).at(corner);
    Object& sound = scene.image("SoundButton", "UI/sound_on").at(corner);
    sound.add<Button>().clicked += calling<&ChainSettings::musicButton>(settings);
    addRoundButton(scene, "SettingButton", "blue", "gear", calling<&ChainSettings::settingBtnClick>(settings)).at(corner);
    addExitPopup(scene);
}

// `from` and `to` are names of objects in the scene; the hand glides from the first to the second.
// Picture and tween start switched off, and the guide is told to show itself after a second.
static void addHint(Scene& scene, const char* from, const char* to) {
    Object& hand = scene.image("HandHint", "kit/hand");
    hand.get<Image>().takesHits = false;
    hand.get<Image>().enabled = false;
    // The point that is put on the target lies near the upper left corner of the picture, not in
    // its middle.
    hand.get<Image>().pivot = {0.1f, 0.9f};
    hand.add<PositionTween>([](PositionTween& glide) { glide.style = Loop::Loop, glide.duration = 1.2f, glide.enabled = false; });
    auto& guide = hand.add<HandGuide>();
    guide.next(from, to, {});
    guide.later<&HandGuide::show>(1, true);
    scene.child("StarParticles").add<Particles>([](Particles& stars) {
        stars.pictures = {"kit/spark", "kit/star"};
        // A single burst of 16 that does not start by itself; it has to be played by whoever has
        // something to reward.
        stars.burst = 16, stars.life = 0.7f, stars.speed = 380, stars.playsByItself = false, stars.particleSize = 0.5f;
    });
}

static TouchTools& addController(Scene& scene) {
    auto& tools = scene.child("ControllerObject").add<TouchTools>();
    // Four units larger than the canvas, so that no bright edge is left when it covers the screen.
    // It lies in the overlay and not in the scene, above whatever the room adds later.
    tools.FadeObj = game().overlay(Layer::Fade).child("Fade").plain(black, {canvasWidth + 4, canvasHeight + 4}).hidden();
    return tools;
}

// A tray whose turn has not come carries the tag "NotMove". The vein, medicine and check-up rooms
// each make one tray ready, the one to begin with.
static Object& addTray(Object& parent, const std::string& name, const Picture& picture, Vec2 place, bool ready = false) {
    Object& tray = parent.image(name, picture).at(place);
    tray.add<ChainTool>();
    if (!ready) tray.tag = "NotMove";
    return tray;
}

// The look of a tool in the hand; it is switched on when its tray is pressed.
static Object& addMoving(Object& layer, const std::string& name, const Picture& picture, Vec2 place, Vec2 end,
                         Vec2 size = {70, 70}) {
    // `end` shifts the touching box away from the middle of the picture to the part that does the
    // work, for example 170 up for the syringe in the vein room.
    Object& moving = layer.image(name, picture).at(place).box(size.x, size.y, end);
    moving.get<Image>().enabled = false;
    moving.get<Image>().takesHits = false;
    return moving;
}

// With `open` false the collider is off and the target cannot be met yet. This keeps the order of
// the treatment, since a tool brought too early finds nothing there.
static Object& addDrop(Object& parent, const std::string& name, Vec2 place, Vec2 size, bool open = true) {
    Object& target = parent.child(name).at(place).box(size.x, size.y);
    target.get<Collider>().enabled = open;
    target.add<CollisionCheck>();
    return target;
}

// Arm, fist, belt and cotton: the same in the vein and the medicine room.
static void addArm(Scene& scene, TouchTools& tools, Vec2 arm, const char* cottonTray, const char* cotton) {
    // The art of these rooms is numbered 1 to 3, so the number is used as it is, without the 5
    // that patientHere adds.
    std::string number = std::to_string(*StaticVariables::CharacterSelect);
    addBackground(scene, "injection/vein/table");
    scene.image("Arm", art + "arm-" + number).at(arm);
    scene.image("Character", "Gameplay_2/char_" + number + "_hand/1").at(arm);
    scene.image("Veins", "injection/vein/vein").at(arm).get<Image>().enabled = false;
    // The cotton's spot is both picture and target: the picture is off at first, but the box
    // already takes part in collisions.
    Object& spot = scene.image("CottonMedicine", "injection/vein/alcohol").at(arm).box(90, 90);
    spot.get<Image>().enabled = false;
    spot.add<CollisionCheck>();
    // Four pictures lie on top of each other at the arm; without this the upper ones would catch
    // presses meant for what can be touched.
    for (const char* name : {"Arm", "Character", "Veins", "CottonMedicine"}) letThrough(scene[name]);

    Object& tray = scene.child("ToolTray");
    tray.image("Plate", "kit/tray").at(0, -500).get<Image>().takesHits = false;
    // The whole tray with its plate and tools rises by 420 when the room begins. The places of the
    // children are therefore those at the end of the slide.
    tray.add<PositionTween>([](PositionTween& slide) {
        slide.from = {0, -420}, slide.to = {0, 0}, slide.duration = 0.5f, slide.ease = Ease::OutBack;
    });
    // The belt comes first in both rooms, so its tray is handed over as the first tool.
    tools.Tool1 = addTray(tray, "BeltTray", "injection/vein/belt-tray", {-235, -500}, true);
    addTray(tray, cottonTray, "injection/vein/swab-tray", {-80, -489});

    // The belt as it lies around the arm, unseen until it has been put there. Its tween is off and
    // moves it 48 to the right when it is pulled tight.
    Object& tight = scene.image("movingBelt2", "injection/vein/belt-strap").at(-3, 362).box(220, 90);
    tight.get<Image>().enabled = false;
    tight.add<CollisionCheck>();
    tight.add<PositionTween>([](PositionTween& pull) {
        pull.from = {-3, 362}, pull.to = {45, 362}, pull.duration = 0.4f, pull.enabled = false;
    });
    tight.add<Touchable>().onTap += calling<&TouchTools::beltShrinkFunction>(tools);

    Object& layer = scene.child("InHand");
    Object& belt = addMoving(layer, "movingBelt1", "injection/vein/belt", {-235, -500}, {}, {200, 70});
    // Undoes what addMoving has just set, because this tool is touched again after it has left the
    // hand.
    belt.get<Image>().takesHits = true; // once placed, it is tapped
    belt.add<Touchable>().onTap += [&tools] {
        // One tap has two meanings: while beltShrinkEnable is set it tightens the belt, otherwise
        // it stretches it.
        if (StaticVariables::beltShrinkEnable) tools.beltShrinkFunction();
        else tools.beltStretchFunction();
    };
    addMoving(layer, cotton, "injection/vein/swab", {-20, -489}, {-54, 62});

    // The fist is tapped at a fixed distance from the arm's place: for {55, 175} in the vein room
    // that is {15, -175}, for {13, 249} in the medicine room {-27, -101}.
    Object& fist = scene.child("HandTap").at(arm + Vec2{-40, -350}).box(260, 240);
    fist.add<Touchable>().onTap += calling<&TouchTools::HandPressFunction>(tools);
    Object& here = fist.image("TapHere", "kit/tap-here");
    here.get<Image>().enabled = false;
    addFace(scene, patientHere(), {290, 590});
    // The first hint leads from the belt's tray to the place where the belt goes, which is the
    // first thing to do in both rooms.
    addHint(scene, "BeltTray", "movingBelt2");
}

// A syringe with a plunger that the finger moves, and a needle that touches.
static Object& addSyringe(Object& parent, const std::string& name, Action plunger) {
    // Drawn from back to front: the back of the barrel, plunger, fluid, needle and the front of
    // the barrel. The fluid thus seems to be inside the glass.
    Object& syringe = parent.image(name, "injection/injection/barrel-back");
    Object& shaft = syringe.image("Shaft", "injection/injection/plunger").at(0, 63);
    syringe.image("injectionFluid", "injection/lab-blood-test/syringe-blood").at(0, 70).scaled(1, 0.016f);
    syringe.image("Needle", "injection/injection/needle");
    syringe.image("Barrel", "injection/injection/barrel");
    letThrough(syringe);
    // letThrough has made the whole syringe ignore presses; the back is opened to them again. The
    // plunger's handle is added after it and so is not affected.
    syringe.get<Image>().takesHits = true;
    // The whole syringe is the handle, so that a stroke has room wherever it stands.
    shaft.child("Plunger").box(260, 560).add<Touchable>().onDrag += std::move(plunger);
    syringe.child("injection").at(0, 185).box(50, 50);
    syringe.add<ChainTool>();
    return syringe;
}

static void addPlungerSound(Scene& scene) {
    scene.child("InjectionSound").add<AudioSource>([](AudioSource& sound) { sound.clip = "injection/syringe-fill"; });
}

const SceneEntry veinRoom("GamePlay2_BD_Injection", [](Scene& scene) {
    choosePatient();
    constexpr Vec2 arm{55, 175};
    // The controller is made first because the arm, the belt and the buttons bind their handlers
    // to it.
    auto& tools = addController(scene);
    addArm(scene, tools, arm, "CottonTray", "movingCotton");
    Object& tray = scene["ToolTray"];
    addTray(tray, "SyrengeTray", art + "syringe-tray", {90, -500});
    addTray(tray, "BloodBottleTray", art + "bottle-tray", {245, -500});

    addDrop(scene, "SyrengeColl", arm, {100, 100});
    // Waits beyond the left edge with its tween switched off, until it slides in to -160.
    Object& bag = scene.image("Medicine_bag", "injection/vein/bag").at(-700, -440).box(300, 320);
    bag.add<CollisionCheck>();
    bag.image("Front", "injection/vein/bag-front");
    letThrough(bag);
    bag.add<PositionTween>([](PositionTween& slide) {
        slide.from = {-700, -440}, slide.to = {-160, -440}, slide.duration = 0.4f, slide.enabled = false;
    });
    // Put into the layer before syringe and bottle are made, so that these are drawn over the bag.
    bag.moveTo(scene["InHand"]);

    Object& layer = scene["InHand"];
    Object& syringe = addMoving(layer, "movingSyrenge", "Gameplay_2/syrenge", {157, -509}, {0, 170});
    // Pressed again later to be drawn out of the arm, so it must take hits although addMoving
    // turned them off.
    syringe.get<Image>().takesHits = true;
    syringe.add<Touchable>().onPress += calling<&TouchTools::SyrengeMoveOut>(tools);
    // The place for the bottle is a child of the syringe and goes wherever the syringe is set
    // down.
    addDrop(syringe, "BloodBottleColl", {37, -190}, {120, 120});
    Object& bottle = addMoving(layer, "movingBloodBottle", art + "bottle", {235, -489}, {0, 90}, {80, 80});
    bottle.get<Image>().takesHits = true;
    bottle.add<ChainTool>();
    // The bottle is a ChainTool of its own besides its tray, so it needs the tag as well to stay
    // where it is for now.
    bottle.tag = "NotMove";
    addCommon(scene, calling<&TouchTools::HomeButton>(tools));
});

const SceneEntry laboratory("GamePlay3_BD_Injection", [](Scene& scene) {
    choosePatient();
    auto& tools = addController(scene);
    addBackground(scene, "rooms/laboratory");
    Object& bench = scene.child("Bench");
    Object& syringe = addSyringe(bench, "movingInjection", calling<&TouchTools::injectionFillingDrag>(tools));
    // Lies on its side at first.
    syringe.at(99, 10).turned(90);
    tools.movingInjectionGp1 = syringe;
    Object& bottle = bench.image("StandBottle", art + "stand-bottle").at(-95, 223).scaled(0.6f).box(150, 120, {0, 160});
    bottle.add<CollisionCheck>();
    Object& machine = bench.image("Centrifuge", art + "centrifuge").at(200, -230).scaled(0.75f);
    // Same place and scale as the centrifuge, so that the glass appears exactly inside it once its
    // picture is switched on. The target is open from the start.
    Object& inside = bench.image("machineGlass", art + "centrifuge-glass").at(200, -230).scaled(0.75f).box(260, 200, {0, 60});
    inside.get<Image>().enabled = false;
    inside.add<CollisionCheck>();
    for (Object* one : {&bottle, &machine, &inside}) letThrough(*one);
    Object& glass = bench.image("glass", art + "glass").at(-132, 28).scaled(0.7f).box(240, 120);
    // Locked in two ways: the collider keeps the syringe from meeting it, and the tag keeps it
    // from being carried off. Both have to be lifted before it can be used.
    glass.get<Collider>().enabled = false;
    glass.tag = "NotMove";
    glass.add<CollisionCheck>();
    glass.add<ChainTool>();
    // A small patch at a fifth of its size, with room to grow as blood is pushed onto the glass.
    Object& blood = glass.image("GlassBlood", art + "glass-blood").scaled(0.2f);
    letThrough(blood);
    glass.child("blood").box(120, 80);

    addFace(scene, patientHere(), {290, 590});
    addPlungerSound(scene);
    addHint(scene, "movingInjection", "StandBottle");

    tools.BloodParticleTesting = addMicroscopeView(scene, calling<&TouchTools::BackButtonTestingScene>(tools));
    // Made at scale 0 and with its tween off, so it is there but unseen. Once open it stops
    // presses from reaching the bench behind it.
    Object& popup = scene.image("Popup", "kit/panel-small").scaled(0);
    popup.get<Image>().stopsPresses = true;
    popup.add<ScaleTween>([](ScaleTween& open) {
        open.to = {1, 1}, open.duration = 0.3f, open.ease = Ease::OutBack, open.enabled = false;
    });
    addText(popup, "Words", "The right medicine is ready.", 44, {460, 120}).at(0, 70);
    addButton(popup, "ToMedicine", "kit/button-green", "Next", calling<&TouchTools::CallGamePlay4>(tools)).at(0, -90);
    // Comes last, as in the other rooms, so that the buttons and the exit popup are drawn over the
    // things of the room.
    addCommon(scene, calling<&TouchTools::HomeButton>(tools));
});

const SceneEntry medicineRoom("GamePlay4_BD_Injection", [](Scene& scene) {
    choosePatient();
    constexpr Vec2 arm{13, 249};
    auto& tools = addController(scene);
    addArm(scene, tools, arm, "CottonTray2", "movingCotton2");
    // Its children are placed from here: the syringe at {241, 33} stands at {301, -87} of the
    // scene.
    Object& table = scene.child("Table").at(60, -120); // vial and syringe stand beside the hand
    Object& syringe = addSyringe(table, "movingInjection2", calling<&TouchTools::injectionFillingDrag2>(tools));
    // Hidden, on the very spot where "InjectionTray" is added below, so that one can take the
    // place of the other without a jump.
    syringe.at(241, 33).hidden();
    // The field serves both rooms; here it holds the syringe for the medicine, in the laboratory
    // the one for the blood.
    tools.movingInjectionGp1 = syringe;
    Object& vial = table.image("MedicineTray", "injection/injection/medicine-tray").at(108, -126).box(160, 130, {0, 90});
    // Darkened as long as it is not the vial's turn. Its collider is on all the same, so the
    // colour alone does not lock it.
    vial.get<Image>().colour = {0.6f, 0.65f, 0.7f, 1}; // not yet
    vial.add<CollisionCheck>();
    letThrough(vial);
    addTray(table, "InjectionTray", "injection/injection/syringe-tray", {241, 33});
    // Closed at first: the arm cannot be pricked before this collider is switched on.
    addDrop(scene, "InjectionColl", arm, {110, 110}, false);
    addPlungerSound(scene);
    addCommon(scene, calling<&TouchTools::HomeButton>(tools));
});

const SceneEntry checkUpRoom("GamePlay1_BD_Injection", [](Scene& scene) {
    choosePatient();
    auto& tools = addController(scene);
    addBackground(scene, "rooms/clinic");
    scene.image("Chair", "injection/check-up/chair").get<Image>().takesHits = false;
    addPatient(scene, patientHere());
    letThrough(scene["Patient"]);
    // Of the four targets on the patient only the one for the mask is open, matching the one tray
    // that is ready below.
    addDrop(scene, "OxygenColl", {10, 106}, {120, 90});
    addDrop(scene, "BpCollider", {61, -159}, {150, 110}, false);
    addDrop(scene, "TemperatueColl", {5, 250}, {160, 90}, false);
    addDrop(scene, "SthethColl", {69, -40}, {120, 110}, false);

    scene.image("Plate", "kit/tray").at(0, -500).get<Image>().takesHits = false;
    Object& layer = scene.child("InHand");
    const std::string folder = "injection/check-up/";
    struct Instrument {
        const char *tray, *moving, *rest, *held;
        Vec2 place, pivot;
    };
    // Each row ties a tray to the tool that comes out of it. The moving picture gets the same
    // place as its tray, so it seems to be lifted from there.
    for (auto& [tray, moving, rest, held, place, pivot] :
         {Instrument{"TrayOxygenMask", "movingOxygenMask", "mask-tray", "mask", {-255, -500}, {0.5f, 0.5f}},
          {"TrayBloodPressure", "movingBpTool", "cuff-tray", "cuff", {-85, -500}, {0.5f, 0.35f}},
          {"TrayThermometer", "movingThermometer", "thermometer-tray", "thermometer", {85, -500}, {0.5f, 0.6f}},
          {"TraySthetoscope", "movingSthethCable", "stethoscope-tray", "stethoscope", {255, -500}, {0.5f, 0.5f}}}) {
        // Turned into a std::string so that the letters are compared; two plain pointers would be
        // compared by address.
        Object& waiting = addTray(scene, tray, folder + rest, place, std::string(tray) == "TrayOxygenMask");
        // Only the mask's tray lacks the tag, so it alone becomes the first tool.
        if (waiting.tag != "NotMove") tools.Tool1 = waiting;
        addMoving(layer, moving, folder + held, place, {}).get<Image>().pivot = pivot;
    }
    // On the same point as "OxygenColl", so the breath rises where the mask is put. It waits to be
    // played and then lasts 2.5 seconds.
    scene.child("OxygenParticles").at(10, 106).add<Particles>([](Particles& breath) {
        breath.pictures = {"kit/smoke"};
        breath.rate = 12, breath.duration = 2.5f, breath.speed = 90, breath.spread = 60, breath.particleSize = 0.25f;
        breath.endSize = 0.6f, breath.playsByItself = false;
    });
    addText(scene, "BPText", "", 90, {260, 120}).at(-240, 120).get<Text>().enabled = false;
    // Starts where its tween starts, beyond the edge, so that switching the tween on causes no
    // jump. The monitor below is done the same way from the right.
    Object& reading = scene.image("thermometerBack", folder + "readout").at(-700, 150);
    reading.add<PositionTween>([](PositionTween& slide) {
        slide.from = {-700, 150}, slide.to = {-255, 150}, slide.duration = 0.4f, slide.enabled = false;
    });
    Object& bar = reading.image("thermometerBar", folder + "readout-fill").at(-28, -60);
    // Held at its lower edge, so that a growing height makes the bar rise instead of spreading
    // both ways. The tween ends at 0.7 of the full height after 3 seconds.
    bar.get<Image>().pivot = {0.5f, 0};
    bar.add<ScaleTween>([](ScaleTween& rise) {
        rise.from = {1, 0}, rise.to = {1, 0.7f}, rise.duration = 3, rise.enabled = false;
    });
    Object& monitor = scene.image("SthethoscopeMachine", art + "monitor").at(850, -300);
    monitor.image("Trace", "Gameplay_1/statho machine/health_1").at(-100, 0);
    monitor.image("Heart", "Gameplay_1/statho machine/heart_1").at(190, 0);
    monitor.add<PositionTween>([](PositionTween& slide) {
        slide.from = {850, -300}, slide.to = {0, -300}, slide.duration = 0.4f, slide.enabled = false;
    });
    // Done once their bars and traces have been added, so that those are covered too.
    for (const char* name : {"thermometerBack", "SthethoscopeMachine"}) letThrough(scene[name]);
    addHint(scene, "TrayOxygenMask", "OxygenColl");
    addCommon(scene, calling<&TouchTools::HomeButton>(tools));
});

const SceneEntry thanks("FinalScreen_BD_Injection", [](Scene& scene) {
    choosePatient();
    auto& end = scene.add<FinalScreen_BloodDraw>();
    addBackground(scene, "injection/story/way-home");
    std::string number = std::to_string(*StaticVariables::CharacterSelect);
    scene.image("Character", "Final Screen/Char_" + number + "/sprite_1").at(0, -150);
    scene.image("Flowers", "injection/story/flower-bed").at(0, -645);
    // Its tween is not switched off, unlike that of the laboratory's popup, so the bubble opens as
    // the scene begins. The text in it starts empty.
    Object& popup = scene.image("Popup", "injection/story/bubble").at(20, 425);
    popup.add<ScaleTween>([](ScaleTween& open) { open.to = {1, 1}, open.duration = 0.4f, open.ease = Ease::OutBack; });
    addText(popup, "PopupText", "", 34, {540, 230}).at(0, 40);
    scene.child("Sparkles").add<Particles>([](Particles& stars) {
        stars.pictures = {"kit/star", "kit/spark", "kit/heart"};
        stars.burst = 40, stars.life = 1.5f, stars.speed = 700, stars.pull = {0, -500}, stars.playsByItself = false;
    });
    end.repeat<&FinalScreen_BloodDraw::AnimRepeat>(0.5f, 6);
    // The closing panel and the loading panel are made now and handed to `end`, which decides when
    // they are seen.
    end.CongratesScreen = addCongratulation().object;
    end.Loading_ = addLoadingPanel(scene);
    markLevel(scene, ConstantsForMode::InjectionMode);
    addCommon(scene, calling<&FinalScreen_BloodDraw::HomeButton>(end));
    // addCommon has just put its buttons on top; the loading panel has to cover them as well.
    end.Loading_->toFront();
});
