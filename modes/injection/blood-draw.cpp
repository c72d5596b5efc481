/*
 * Runs a hospital game in which tools are dragged from trays onto a patient, step by step and
 * scene by scene. A press goes from ChainTool to the scene's TouchTools, which looks up what to
 * move in one table; when that object touches a target, CollisionCheck finds the pair in a second
 * table, fixes the tool there and starts its routine. The steps are kept in order by flags in
 * StaticVariables: one handler raises a flag, the next takes it down and acts. Tags and colliders
 * decide what can be picked up and where it can land. The last scene types out a thank-you and
 * leads home.
 */
#include "blood-draw.h"
#include "engine/device.h"
#include "engine/widgets.h"
#include "hints.h"
#include "report-card.h"
#include "kit/patient.h"
#include "shell/scene-loader.h"

namespace Injection_Module {
using State = StaticVariables;

// Throws when the object is missing, so it suits things the current step cannot do without. Things
// that exist in some scenes and not in others are looked up with findObject and tested instead.
static Object& named(const std::string& name) {
    if (auto found = findObject(name)) return *found;
    throw NothingThere("there is no '" + name + "' in the scene");
}
static Image& imageOf(const std::string& name) { return named(name).get<Image>(); }
// The tag is what draggable() and Drag() test. Writing "Untagged" over it makes the object
// draggable again.
static void lock(const std::string& name) { named(name).tag = "NotMove"; }
static TouchTools& controller() { return named("ControllerObject").get<TouchTools>(); }
static void hint(bool on) { named("HandHint").get<HandGuide>().show(on); }
// Stores the next hint without showing it. The glide is worked out in HandGuide::show, so a new
// hint needs hint(true) after this call to appear.
static void nextHint(const char* from, const char* to, Vec2 way = {}) {
    named("HandHint").get<HandGuide>().next(from, to, way);
}
static void sparkle(Vec2 place) {
    Object& stars = named("StarParticles");
    stars.position = place;
    stars.get<Particles>().play();
}
// Loops until something calls stopTweens, which can leave the object at a scale between 1 and 1.2.
// Code that stops or restarts it therefore sets the scale back to 1 itself.
static void pulse(Object& object, float time) {
    object.grow(1.2f).in(time).ease(Ease::Linear).loop(Loop::PingPong);
}

// Does nothing in a scene without a SoundEffectPlay, so callers need no check of their own.
void playClip(int clip, float delay) {
    if (auto player = findFirst<SoundEffectPlay>()) player->audioClipSound(clip, delay);
}

// The glide is off while its ends are being set. Hiding returns before the names are looked up, so
// a hint whose objects are missing can still be hidden.
void HandGuide::show(bool on) {
    auto& glide = object.get<PositionTween>();
    glide.disable();
    object.get<Image>().enable(on);
    if (!on) return;
    // The inverse of the parent's transform turns world positions into the parent's own space,
    // which lets the hand point at things that hang under other parents.
    Transform here = object.parent->world().inverse();
    glide.from = here * named(from).worldPosition();
    // Without a goal the hand glides from its start by the offset alone: "movingBelt1", "" and
    // {65, 0} end 65 further along x. With a goal the offset is added to it.
    glide.to = (to.empty() ? glide.from : here * named(to).worldPosition()) + way;
    glide.enable();
}

// ---- Settings

// The department's music rests meanwhile; these scenes' own follows its switch and theirs.
void ChainSettings::firstFrame() {
    sounds([](auto& bank) { bank.StopBgMusic(); });
    // The stored value is inverted: 0 means the music is on. KEY_SOUND, checked below, has to be 1
    // as well before anything plays.
    bool on = MyUtils::GetInt("Music") == 0;
    imageOf("SoundButton").picture = on ? "UI/sound_on" : "UI/sound_off";
    if (on && MyUtils::GetInt(MyConstants::KEY_SOUND) == 1) music->play();
}

// Unfolds or folds the two buttons under the gear. settingClick starts as true for folded, so the
// first click turns it false and unfolds. The gear stays dead until settigAnimFinish, because a
// click halfway would start opposing moves.
void ChainSettings::settingBtnClick() {
    playClip(SoundEffectPlay::Button);
    named("SettingButton").get<Button>().interactable = false;
    settingClick = !settingClick;
    Vec2 gear = named("SettingButton").position;
    Object &home = named("HomeButton"), &sound = named("SoundButton");
    if (!settingClick) {
        home.move(gear + Vec2{0, -125}).in(0.2f).ease(Ease::Linear);
        sound.move(gear + Vec2{0, -250}).in(0.2f).after(0.4f).ease(Ease::Linear);
    } else {
        // Folding runs in the reverse order: the sound button leaves at 0.2 s and the home button
        // at 0.4 s, so both are back at 0.6 s.
        home.move(gear).in(0.2f).after(0.4f).ease(Ease::Linear);
        sound.move(gear).in(0.2f).after(0.2f).ease(Ease::Linear);
    }
    // 0.6 s is the end of the later move in either direction, 0.4 s of waiting plus 0.2 s of
    // travel.
    later<&ChainSettings::settigAnimFinish>(0.6f);
}

void ChainSettings::settigAnimFinish() { named("SettingButton").get<Button>().interactable = true; }

void ChainSettings::musicButton() {
    playClip(SoundEffectPlay::Button);
    log("Music");
    // Here "on" is the state after the click. A stored 1 means the music was off, so it becomes
    // true, the picture changes to sound_on and 0 is stored.
    bool on = MyUtils::GetInt("Music") != 0;
    imageOf("SoundButton").picture = on ? "UI/sound_on" : "UI/sound_off";
    MyUtils::SetInt("Music", on ? 0 : 1);
    if (!on) music->pause();
    else if (MyUtils::GetInt(MyConstants::KEY_SOUND) == 1) music->paused() ? music->resume() : music->play();
}

// ---- Dragging

void ChainTool::dragStarted() { controller().BeginDrag(object); }
void ChainTool::dragged() { controller().Drag(object); }
void ChainTool::dragEnded() { controller().EndDrag(object); }

// What is pressed and what then moves. Let go of, that flies back to its tray, or to a place of its own.
struct Draggable {
    const char *pressed, *moving;
    // Used when the pressed object is itself the one that moves, since there is no tray to give a
    // position.
    Vec2 home{};
    bool returns = true;
};
// An object can have a row for its tray and another for itself. The blood bottle first comes from
// BloodBottleTray and is later picked up directly, then staying where it is let go. BeginDrag does
// not read the second name of the InjectionTray row; it takes movingInjectionGp1.
static const Draggable draggables[] = {{"BeltTray", "movingBelt1"},
                                       {"CottonTray", "movingCotton"},
                                       {"CottonTray2", "movingCotton2"},
                                       {"SyrengeTray", "movingSyrenge"},
                                       {"BloodBottleTray", "movingBloodBottle"},
                                       {"TrayOxygenMask", "movingOxygenMask"},
                                       {"TrayBloodPressure", "movingBpTool"},
                                       {"TrayThermometer", "movingThermometer"},
                                       {"TraySthetoscope", "movingSthethCable"},
                                       {"movingInjection", "movingInjection", {99, 10}},
                                       {"glass", "glass", {-132, 28}},
                                       {"InjectionTray", "movingInjection2"},
                                       {"movingInjection2", "movingInjection2", {228, -383}},
                                       {"movingBloodBottle", "movingBloodBottle", {}, false}};

// Null means either that the object has no row or that it is locked. EndDrag asks again, so a tray
// locked by a drop during the drag gives null and the tool does not fly back.
static const Draggable* draggable(const Object& pressed) {
    for (const Draggable& one : draggables)
        if (pressed.name == one.pressed) return pressed.tag == "NotMove" ? nullptr : &one;
    return nullptr;
}

void TouchTools::firstFrame() {
    if (Tool1) pulse(*Tool1, 0.4f);
}

void TouchTools::everyFrame() {
    // The plunger is taken only when it is its turn; otherwise the finger takes the whole syringe.
    if (auto plunger = findObject("Plunger")) {
        // Set anew from the flags in each frame, so CollisionCheck can raise a flag without
        // telling this class about the handle.
        Collider& handle = plunger->get<Collider>();
        handle.enable(State::injHandleBool || State::BloodTestBool);
    }
}

void TouchTools::BeginDrag(Object& pressed) {
    const Draggable* row = draggable(pressed);
    // One object at a time: while imageToMove is set, a second press is ignored.
    if (!row || imageToMove) return;
    // The tray may still be pulsing from NextToolAnimate. Its scale has to be reset too, or it
    // would keep the size at which the pulse stopped.
    pressed.stopTweens();
    pressed.scale = {1, 1};
    // This syringe is a group of objects, so it is shown and hidden as a whole, while the other
    // tools have their image switched.
    if (pressed.name == "InjectionTray") {
        movingInjectionGp1->show();
        imageToMove = movingInjectionGp1;
    } else {
        imageToMove = named(row->moving);
        if (imageToMove.get() != &pressed) imageToMove->get<Image>().enable();
    }
    // The tray looks empty while its tool is in the hand. An object that moves itself must stay
    // visible.
    if (imageToMove.get() != &pressed) pressed.get<Image>().disable();
    pointer().take(*imageToMove);
}

void TouchTools::Drag(Object& pressed) {
    // The pointer must still hold the same object. After a drop has called letGo, further drag
    // events move nothing.
    if (pressed.tag != "NotMove" && imageToMove && pointer().hand == imageToMove) pointer().carry();
}

void TouchTools::EndDrag(Object& pressed) {
    const Draggable* row = draggable(pressed);
    // Emptied before the checks below, so that a drag ending in a locked drop also makes room for
    // the next one.
    Ref<Object> moved = std::exchange(imageToMove, nullptr);
    if (!row || !moved || !row->returns) return;
    // A tool from a tray returns to the tray's position, an object that moves itself to the home
    // in its row: movingInjection, for example, to {99, 10}.
    moved->move(moved == Ref(pressed) ? row->home : pressed.position).in(0.25f);
    if (pressed.name != "movingInjection2") start<&TouchTools::DisableImage>(moved, Ref(pressed));
}

Routine TouchTools::DisableImage(Ref<Object> moving, Ref<Object> tray) {
    // Slightly longer than the flight of 0.25 s in EndDrag, so the tool has landed before the
    // pictures are swapped.
    co_await seconds(0.26f);
    log(moving->name);
    // When both are the same object there is nothing to swap, and its image must not be switched
    // off. It just gets the shake.
    if (moving != tray) {
        if (moving == movingInjectionGp1) moving->hide();
        else moving->get<Image>().disable();
        tray->get<Image>().enable();
    }
    start<&TouchTools::ButtonViberation>(tray);
}

Routine TouchTools::ButtonViberation(Ref<Object> object) {
    co_await seconds(0.02f);
    // One flag serves all objects of this controller. A shake asked for during another is dropped,
    // so two sets of tweens do not fight over a scale.
    if (std::exchange(shaking, true)) co_return;
    object->grow(1.2f).in(0.1f).ease(Ease::Linear);
    co_await seconds(0.1f);
    object->grow(1).in(0.1f).ease(Ease::Linear);
    co_await seconds(0.1f);
    shaking = false;
}

// Offers the next tool: its tray starts pulsing, and half a second later it is unlocked and gets
// its full colour. The pulse goes on until BeginDrag stops it.
Routine TouchTools::NextToolAnimate(Ref<Object> tray) {
    co_await nextStep();
    pulse(*tray, 0.2f);
    co_await seconds(0.5f);
    tray->tag = "Untagged";
    tray->get<Image>().colour = white;
}

// ---- Scenes

void TouchTools::leaveFor(std::string scene) {
    if (auto exit = *Exit_Vantor::exit) exit->StopIEnum();
    FadeObj->show();
    // Starts transparent, so that showing the cover does not black out the scene at once.
    FadeObj->get<Image>().opacity = 0;
    FadeObj->fade(1).in(1).realTime();
    start<&TouchTools::LoadScene>(scene);
}

Routine TouchTools::LoadScene(std::string scene) {
    // As long as the fade started in leaveFor, which gives the cover time to close before the
    // load.
    co_await seconds(1);
    game().load(scene);
}

void TouchTools::CallGamePlay4() {
    playClip(SoundEffectPlay::Button);
    leaveFor("GamePlay4_BD_Injection");
}

// Both arm scenes end in beltShrinkFunction and come here, so the trays tell them apart:
// SyrengeTray leads on to the third scene, MedicineTray to the final screen. With neither, nothing
// happens. The wait leaves time for the belt to run back.
Routine TouchTools::NextGamePlay() {
    co_await seconds(1.5f);
    if (findObject("SyrengeTray")) CallGamePlay3();
    else if (findObject("MedicineTray")) CallGamePlay5();
}

void TouchTools::HomeButton() {
    if (auto exit = *Exit_Vantor::exit) exit->StopIEnum();
    playClip(SoundEffectPlay::Button);
    // The step flags are static and outlive the scene. Left as they are, a new game could start
    // with steps already open.
    State::resetAllVariables();
    game().load("SelectionScene_Injection");
}

void TouchTools::BackButtonTestingScene() {
    playClip(SoundEffectPlay::Button);
    BloodParticleTesting->hide();
    named("Popup").get<ScaleTween>().enable();
}

// ---- Taps and strokes

void TouchTools::pulseTapHere() {
    Object& marker = named("TapHere");
    marker.get<Image>().enable();
    // An earlier pulse may have been stopped at any size between 1 and 1.2.
    marker.scale = {1, 1};
    pulse(marker, 0.2f);
}

void TouchTools::beltStretchFunction() {
    // Works once for each time beltOn raises the flag; further taps find it down and return.
    if (!std::exchange(*State::beltStretchEnable, false)) return;
    imageOf("movingBelt2").enable();
    named("movingBelt2").get<PositionTween>().playForward();
    hint(false);
    // This serves both arm scenes, which differ in the name of their cotton tray. The hint is
    // stored here and appears at the end of HandPressAnimation.
    nextHint(findObject("CottonTray") ? "CottonTray" : "CottonTray2", "CottonMedicine");
    pulseTapHere();
    State::handPress = true;
}

// The same spot is tapped twice in a scene. The first tap, opened by the belt, brings out the
// veins; the second, opened when the syringe is done, fades them and the cotton's mark and lets
// the belt be taken off.
void TouchTools::HandPressFunction() {
    log("Press");
    Image& veins = imageOf("Veins");
    if (std::exchange(*State::handPress, false)) {
        named("TapHere").stopTweens();
        imageOf("TapHere").disable();
        start<&TouchTools::HandPressAnimation>();
        // Made transparent before it is enabled, so the veins do not flash up before the fade.
        veins.opacity = 0;
        veins.enable();
        veins.object.fade(1).in(2);
    } else if (std::exchange(*State::VeinHide, false)) {
        named("TapHere").stopTweens();
        imageOf("TapHere").disable();
        veins.object.fade(0).in(2);
        named("CottonMedicine").fade(0).in(2);
        start<&TouchTools::ReverseHandAnimation>();
        hint(true);
        State::beltShrinkEnable = true;
    }
}

// For character 1 and frame 3 the picture is "Gameplay_2/char_1_hand/3".
static void showHand(int frame) {
    imageOf("Character").picture =
        "Gameplay_2/char_" + std::to_string(*State::CharacterSelect) + "_hand/" + std::to_string(frame);
}

Routine TouchTools::HandPressAnimation() {
    co_await seconds(0.5f);
    for (int frame : {2, 3, 4, 5}) {
        showHand(frame);
        // No wait after the last frame, so the hint and the cotton tray follow directly, 1.1 s
        // after the tap.
        if (frame < 5) co_await seconds(0.2f);
    }
    hint(true);
    for (const char* tray : {"CottonTray", "CottonTray2"})
        if (auto found = findObject(tray)) {
            found->tag = "Untagged";
            start<&TouchTools::NextToolAnimate>(found);
            break;
        }
}

Routine TouchTools::ReverseHandAnimation() {
    co_await seconds(0.5f);
    // Ends on frame 1, which the forward run does not set, as that one begins with 2.
    for (int frame : {4, 3, 2, 1}) {
        showHand(frame);
        co_await seconds(0.2f);
    }
}

// Opened by bottleMoveToBag once the filled bottle has left with the bag. Raising VeinHide gives
// the next tap on the hand its second meaning.
void TouchTools::SyrengeMoveOut() {
    if (!std::exchange(*State::SyrengeMoveOut, false)) return;
    Object& syringe = named("movingSyrenge");
    syringe.get<Collider>().disable();
    pulseTapHere();
    State::VeinHide = true;
    syringe.moveY(-100).in(0.5f).ease(Ease::Linear);
    // Waits out the move along y, so the needle is drawn out before the syringe slides away
    // sideways.
    syringe.moveX(-500).in(0.5f).after(0.5f).ease(Ease::Linear);
    hint(false);
    nextHint("movingBelt2", "", {-40, 0});
}

// The last step at the arm, opened by the second tap in HandPressFunction. It plays the belt's
// tween backwards and starts the change of scene.
void TouchTools::beltShrinkFunction() {
    if (!std::exchange(*State::beltShrinkEnable, false)) return;
    hint(false);
    named("movingBelt2").get<PositionTween>().playReverse();
    start<&TouchTools::NextGamePlay>();
}

static void keepSounding() {
    AudioSource& sound = named("InjectionSound").get<AudioSource>();
    // Called on many drag steps in a row; starting the sound each time would keep throwing it back
    // to its beginning.
    if (!sound.playing()) sound.play();
}

// A step of the pull; true when the syringe is full.
bool TouchTools::pullPlunger(bool laboratory) {
    // The position that counts is that of the handle's parent, which goes down to -58 while the
    // fluid grows. The syringe is upside down here, so the finger has to move up to pull; a step
    // in the other direction, or without movement, changes nothing.
    Object &plunger = *named("Plunger").parent, &fluid = named("injectionFluid");
    if (!State::injHandleBool || plunger.position.y <= -58 || pointer().position.y <= lastTouchPosition.y) return false;
    plunger.position.y -= SpeedOfWork;
    fluid.scale.y += liquidFillAmount_;
    if (laboratory) log("A");
    keepSounding();
    if (plunger.position.y > -58) return false;
    // Ends the pull, so true is returned once per filling. With the flag down, everyFrame switches
    // the handle off and the finger takes the whole syringe, which the tag below unlocks.
    State::injHandleBool = false;
    movingInjectionGp1->tag = "Untagged";
    return true;
}

// Handles two phases with one drag: pulling while injHandleBool is up, then pushing into the glass
// while BloodTestBool is up. In the second, pullPlunger returns false at once and the other branch
// takes over.
void TouchTools::injectionFillingDrag() {
    Object& plunger = *named("Plunger").parent;
    if (pullPlunger(true)) {
        movingInjectionGp1->moveY(560).in(0.5f).after(0.5f).ease(Ease::Linear);
        nextHint("movingInjection", "glass"), hint(true);
        movingInjectionGp1->toIndex(3);
        // The glass becomes a target once the syringe is full, not before.
        named("glass").get<Collider>().enable();
    } else if (State::BloodTestBool && plunger.position.y < 63 && pointer().position.y < lastTouchPosition.y) {
        // The syringe is still upside down, so pushing means moving the finger down. With the
        // default step of 2, a plunger at -58 needs 61 steps: 60 reach 62, and the next reaches 64
        // and passes the limit of 63.
        plunger.position.y += SpeedOfWork;
        Object &fluid = named("injectionFluid"), &blood = named("GlassBlood");
        // Stops shrinking the fluid around zero; further steps would turn its scale clearly
        // negative and draw it mirrored.
        if (fluid.scale.y > -0.01f) fluid.scale.y -= liquidFillAmount_, log("B");
        blood.scale += {0.01f, 0.01f};
        if (plunger.position.y >= 63) {
            State::BloodTestBool = false;
            // The same place as the home of movingInjection in the table of draggables.
            movingInjectionGp1->move({99, 10}).in(0.5f).ease(Ease::Linear);
            movingInjectionGp1->turn(90).in(0.5f).ease(Ease::Linear);
            nextHint("glass", "machineGlass"), hint(true);
            named("glass").tag = "Untagged";
            pulse(named("glass"), 0.4f);
        }
    }
    // Kept up to date even when nothing moved, so the direction is judged from one event to the
    // next and not from the start of the drag.
    lastTouchPosition = pointer().position;
}

// Like the laboratory's version, except that the full syringe is turned back to 0 degrees before
// it goes to the arm. The plunger then faces the other way, so the finger moves up for the push as
// well.
void TouchTools::injectionFillingDrag2() {
    Object& plunger = *named("Plunger").parent;
    if (pullPlunger(false)) {
        // Changes the parent first, because the position in the next line is meant in the new
        // parent's space.
        movingInjectionGp1->moveTo(named("InHand"));
        movingInjectionGp1->move({228, -383}).in(0.5f).ease(Ease::Linear);
        movingInjectionGp1->turn(0).in(0.5f).ease(Ease::Linear);
        nextHint("movingInjection2", "InjectionColl"), hint(true);
        named("InjectionColl").get<Collider>().enable();
    } else if (State::BloodTestBool && plunger.position.y < 63 && pointer().position.y > lastTouchPosition.y) {
        keepSounding();
        plunger.position.y += SpeedOfWork;
        named("injectionFluid").scale.y -= liquidFillAmount_;
        if (plunger.position.y >= 63) {
            State::BloodTestBool = false;
            movingInjectionGp1->move({228, -383}).in(0.5f).ease(Ease::Linear);
            pulseTapHere();
            // Here the injection itself opens the second tap on the hand; in the other arm scene
            // SyrengeMoveOut does so.
            State::VeinHide = true;
            hint(false);
            nextHint("movingBelt2", "", {-40, 0});
            // Hides the empty syringe and shows its tray again.
            start<&TouchTools::DisableImage>(movingInjectionGp1, findObject("InjectionTray"));
        }
    }
    lastTouchPosition = pointer().position;
}

// ---- Drops

struct Drop {
    // The target is the object that carries the CollisionCheck, the tool the name of the collider
    // that touches it.
    const char *target, *tool;
    // -1 plays nothing.
    int clip;
    float delay;
    // Null means that a touch does not end the drag, as with the cotton, which has to rub many
    // times.
    const char* locks; // the tray, or the tool itself
    Vec2 place;        // where it comes to lie
    const char *hintFrom, *hintTo; // what is next
    Vec2 hintWay;
    void (CollisionCheck::*then)(Object& tool);
};
// Marks a row that leaves the tool where it is. NAN is unequal even to itself, so it has to be
// tested with isnan.
constexpr Vec2 stays{NAN, 0};
using Check = CollisionCheck;
using Play = SoundEffectPlay;
// Read as a script: movingBelt1 on movingBelt2 plays BeltPlace, locks BeltTray, lays the belt at
// {-3, 362}, stores a hint of 65 along x and calls beltOn. A tool may have several rows with
// different targets, like the blood bottle, which goes first onto the syringe and then into the
// bag.
static const Drop drops[] = {
    {"movingBelt2", "movingBelt1", Play::BeltPlace, 0, "BeltTray", {-3, 362}, "movingBelt1", "", {65, 0}, &Check::beltOn},
    {"CottonMedicine", "movingCotton", Play::Rub, 0, nullptr, stays, "SyrengeTray", "SyrengeColl", {}, &Check::rub},
    {"CottonMedicine", "movingCotton2", Play::Rub, 0, nullptr, stays, "InjectionTray", "MedicineTray", {}, &Check::rub},
    {"SyrengeColl", "movingSyrenge", Play::Pain, 0, "SyrengeTray", {55, -15}, "BloodBottleTray", "BloodBottleColl", {},
     &Check::syringeIntoVein},
    {"BloodBottleColl", "movingBloodBottle", Play::BloodFill, 1, "BloodBottleTray", {92, -282}, "movingBloodBottle",
     "Medicine_bag", {}, &Check::bottleOnSyringe},
    {"Medicine_bag", "movingBloodBottle", -1, 0, "movingBloodBottle", {-22, -280}, "movingSyrenge", "", {0, -40},
     &Check::bottleIntoBag},
    {"OxygenColl", "movingOxygenMask", Play::Oxygen, 0, "TrayOxygenMask", {-13, 115}, "TrayBloodPressure", "BpCollider",
     {}, &Check::maskOn},
    {"BpCollider", "movingBpTool", Play::Pressure, 0, "TrayBloodPressure", {30, -262}, "TrayThermometer",
     "TemperatueColl", {}, &Check::cuffOn},
    {"TemperatueColl", "movingThermometer", Play::Temperature, 0, "TrayThermometer", {5, 313}, "TraySthetoscope",
     "SthethColl", {}, &Check::thermometerIn},
    {"SthethColl", "movingSthethCable", Play::HeartBeat, 0, "TraySthetoscope", {38, -80}, "SthethColl", "", {},
     &Check::stethoscopeOn},
    {"StandBottle", "injection", Play::IntoBottle, 0, "movingInjection", stays, "Plunger", "", {0, 110}, &Check::intoBottle},
    {"glass", "injection", -1, 0, "movingInjection", {-132, 166}, "Plunger", "", {0, -110}, &Check::ontoTarget},
    {"machineGlass", "blood", Play::BeltPlace, 0, "glass", stays, "machineGlass", "", {}, &Check::slideIntoMachine},
    {"MedicineTray", "injection", Play::IntoBottle, 0, "InjectionTray", stays, "Plunger", "", {0, 110}, &Check::intoBottle},
    {"InjectionColl", "injection", -1, 0, "movingInjection2", {13, 64}, "Plunger", "", {0, 110}, &Check::ontoTarget},
};

void CollisionCheck::touched(Collider& other) {
    log("GameObj::" + object.name + "Collisionobj:: " + other.object.name);
    // A tool flying back to its tray may brush a target; only what the finger holds counts.
    if (!other.inHand()) return;
    for (const Drop& drop : drops) {
        if (object.name != drop.target || !other.named(drop.tool)) continue;
        // The syringes and the glass touch with a part of theirs.
        bool part = other.named("injection") || other.named("blood");
        // The collider sits on a child, while the parent is what was dragged and must be placed
        // and locked.
        Object& tool = part ? *other.object.parent : other.object;
        if (drop.clip >= 0) playClip(drop.clip, drop.delay);
        if (drop.locks) {
            // Locks the pressed object and the tool before letting go, so that EndDrag finds the
            // lock and does not send the tool home. The target's collider goes off to keep the
            // drop from counting twice.
            lock(drop.locks);
            tool.tag = "NotMove";
            pointer().letGo();
            object.get<Collider>().disable();
        }
        // Done before the row's handler runs, since some handlers set a starting position of their
        // own.
        if (!std::isnan(drop.place.x)) tool.position = drop.place;
        hint(false);
        // Stored for later: the handler, or a routine it starts, shows the hint when the next step
        // is ready.
        nextHint(drop.hintFrom, drop.hintTo, drop.hintWay);
        (this->*drop.then)(tool);
        return;
    }
}

void CollisionCheck::beltOn(Object&) {
    State::beltStretchEnable = true;
    hint(true);
}

// Each touch makes the mark more opaque, by 0.05 for movingCotton and 0.03 for the other. With
// 0.03 it takes 34 touches: 33 give 0.99, one more 1.02.
void CollisionCheck::rub(Object& tool) {
    Image& spot = object.get<Image>();
    if (!spot.enabled) {
        spot.opacity = 0;
        spot.enable();
        showHintOf(object, true);
    }
    State::CottonAlpha = State::CottonAlpha + (tool.name == "movingCotton" ? 0.05f : 0.03f);
    spot.opacity = State::CottonAlpha;
    if (auto* bar = object.look<ProgressBar>()) bar->UpdateBarFill(State::CottonAlpha);
    if (State::CottonAlpha < 1) return;
    // The sum is static and shared by both cottons, so the next rubbing must find it at zero.
    State::CottonAlpha = 0;
    object.get<Collider>().disable();
    // The cotton's rows lock nothing, so the drop is ended by hand here, with the lock again ahead
    // of letGo.
    lock(tool.name == "movingCotton" ? "CottonTray" : "CottonTray2");
    pointer().letGo();
    showHintOf(object, false);
    start<&CollisionCheck::MoveBack>(Ref(tool));
}

// Flies the tool to its tray, swaps the images after landing and waits for the shake. The tray
// keeps its "NotMove", so a used tool cannot be taken again.
Routine CollisionCheck::bringBack(Ref<Object> tool, std::string tray) {
    tool->move(named(tray).position).in(0.25f);
    co_await seconds(0.25f);
    tool->get<Image>().disable();
    imageOf(tray).enable();
    // Started on the controller because the flag that keeps shakes apart lives there.
    controller().start<&TouchTools::ButtonViberation>(findObject(tray));
    co_await seconds(0.2f);
}

static void nextTool(const char* tray) { controller().start<&TouchTools::NextToolAnimate>(findObject(tray)); }
static void unlock(const char* target) { named(target).get<Collider>().enable(); }
static void report(const char* heading) {
    if (auto card = *ReportController::Instance) card->ReportIn(heading);
}

// Ends a tool's use, with the tool's name choosing the branch: the patient reacts, the tool goes
// home, and the next tray and its target are opened. During the check-up this forms a chain from
// mask to cuff to thermometer to stethoscope.
Routine CollisionCheck::MoveBack(Ref<Object> tool) {
    co_await seconds(0.2f);
    if (tool->name == "movingCotton" || tool->name == "movingCotton2") {
        bool blood = tool->name == "movingCotton";
        co_await bringBack(tool, blood ? "CottonTray" : "CottonTray2");
        sparkle(object.position);
        // In this scene the medicine is the syringe's next target, so it gets its full colour
        // together with the syringe's tray.
        if (!blood) imageOf("MedicineTray").colour = white;
        nextTool(blood ? "SyrengeTray" : "InjectionTray");
        hint(true);
    } else if (tool->name == "movingOxygenMask") {
        co_await seconds(2.5f);
        patientFeels(Patient::Happy, 1.7f);
        sparkle(object.position);
        co_await bringBack(tool, "TrayOxygenMask");
        nextTool("TrayBloodPressure");
        hint(true);
        // Targets are opened one by one, so a later tool has nowhere to land before its turn.
        unlock("BpCollider");
    } else if (tool->name == "movingBpTool") {
        report("Blood Pressure");
        co_await seconds(1.5f);
        patientFeels(Patient::Happy, 2);
        co_await seconds(0.5f);
        sparkle({150, -142});
        named("BPText").get<Text>().disable();
        co_await bringBack(tool, "TrayBloodPressure");
        nextTool("TrayThermometer");
        hint(true);
        co_await seconds(1);
        unlock("TemperatueColl");
    } else if (tool->name == "movingThermometer") {
        report("Tempurature");
        co_await seconds(1.5f);
        patientFeels(Patient::Happy, 2);
        sparkle({0, 318});
        co_await bringBack(tool, "TrayThermometer");
        hint(true);
        nextTool("TraySthetoscope");
        co_await seconds(1);
        unlock("SthethColl");
    } else {
        // Reached with the stethoscope, the last tool of the check-up, so it leaves for the next
        // scene instead of offering another tray.
        report("Heart Rate");
        co_await seconds(1.5f);
        patientFeels(Patient::Happy, 4);
        sparkle({66, -68});
        co_await bringBack(tool, "TraySthetoscope");
        co_await seconds(1.5f);
        controller().CallGamePlay2();
    }
}

void CollisionCheck::syringeIntoVein(Object& tool) {
    showHintOf(object, false);
    patientFeels(Patient::Pain, 2);
    tool.moveY(5).in(1).after(0.5f).ease(Ease::Linear);
    start<&CollisionCheck::SyrengeAnimFinish>();
}

Routine CollisionCheck::SyrengeAnimFinish() {
    // The needle's move ends after 1.5 s, 0.5 s of waiting and 1 s of travel; the bottle is
    // offered shortly after.
    co_await seconds(1.8f);
    hint(true);
    nextTool("BloodBottleTray");
}

Routine CollisionCheck::BloodBottleAnimation(Ref<Object> bottle) {
    co_await seconds(0.5f);
    imageOf("movingSyrenge").picture = "Gameplay_2/syrenge2";
    // Together with the wait above this makes 1 s, the delay given to the BloodFill clip in the
    // table, so sound and filling start together.
    co_await seconds(0.5f);
    // Seven pictures: six for 0.3 s and the full bottle for 0.5 s, 2.3 s in all.
    for (int level = 2; level <= 8; level++) {
        bottle->get<Image>().picture = "Gameplay_2/blood_bottle_sprite/blood_bottle_" + std::to_string(level);
        co_await seconds(level < 8 ? 0.3f : 0.5f);
    }
    named("ToolTray").get<PositionTween>().playReverse();
    co_await seconds(0.5f);
    named("Medicine_bag").get<PositionTween>().playForward();
    imageOf("movingSyrenge").picture = "Gameplay_2/syrenge";
    co_await seconds(0.5f);
    hint(true);
    // Unlocked last, when the bag has come in. From now on the bottle itself can be pressed and
    // dragged.
    bottle->tag = "Untagged";
}

void CollisionCheck::bottleIntoBag(Object& tool) {
    // Replaces the place from the table. The bottle then moves over the bag until 0.8 s and sinks,
    // shrinking, until 1.3 s.
    tool.position = {-22, -260};
    tool.move({-160, -192}).in(0.5f).after(0.3f).ease(Ease::Linear);
    tool.move({-160, -442}).in(0.5f).after(0.8f).ease(Ease::Linear);
    tool.grow(0.7f).in(0.5f).after(0.8f).ease(Ease::Linear);
    start<&CollisionCheck::bottleMoveToBag>(Ref(tool));
}

// The bag leaves with the bottle in it.
Routine CollisionCheck::bottleMoveToBag(Ref<Object> bottle) {
    // Longer than the 1.3 s of bottleIntoBag, so the bottle has come to rest before it changes its
    // parent and is carried off.
    co_await seconds(1.5f);
    bottle->moveTo(object);
    bottle->toBack();
    object.moveX(-900).in(0.5f).after(0.1f).ease(Ease::Linear);
    co_await seconds(0.5f);
    State::SyrengeMoveOut = true;
    hint(true);
}

// A syringe turns upside down into a bottle, and its plunger can be pulled.
void CollisionCheck::intoBottle(Object& tool) {
    // The same handler serves the laboratory's bottle and the medicine beside the arm; just the
    // end positions differ.
    bool laboratory = object.name == "StandBottle";
    tool.position = {42, 155};
    tool.rotation = 90;
    tool.move(laboratory ? Vec2{-95, 560} : Vec2{108, 120}).in(0.5f).ease(Ease::Linear);
    tool.turn(180).in(0.5f).ease(Ease::Linear);
    // The last value is the y to which the needle then sinks: from 560 to 510 in the laboratory,
    // from 120 to 108 at the arm.
    start<&CollisionCheck::InjectionAnimationDestroy>(Ref(tool), laboratory ? 510.0f : 108.0f);
}

Routine CollisionCheck::InjectionAnimationDestroy(Ref<Object> syringe, float depth) {
    co_await seconds(0.5f);
    syringe->toIndex(0);
    syringe->moveY(depth).in(0.5f).ease(Ease::Linear);
    co_await seconds(0.5f);
    // Raised after the turn and the sinking, so the plunger cannot be pulled while the syringe is
    // still moving.
    State::injHandleBool = true;
    hint(true);
}

void CollisionCheck::ontoTarget(Object&) {
    // Opens the pushing phase of the two filling drags. The pull has already lowered its own flag,
    // so the phases do not overlap.
    State::BloodTestBool = true;
    hint(true);
    if (object.name == "InjectionColl") patientFeels(Patient::Pain, 2);
}

void CollisionCheck::slideIntoMachine(Object& tool) {
    // The dragged glass disappears and the machine's own image takes its place.
    tool.hide();
    object.get<Image>().enable();
    start<&CollisionCheck::CallBloodTestingScene>();
}

Routine CollisionCheck::CallBloodTestingScene() {
    co_await seconds(1);
    controller().BloodParticleScene();
}

// ---- Check-up

void CollisionCheck::maskOn(Object& tool) {
    named("OxygenParticles").get<Particles>().play();
    start<&CollisionCheck::MoveBack>(Ref(tool));
}

void CollisionCheck::bpTextAnimation() {
    // Called repeatedly from cuffOn. Counting from 0 by 2, it reaches 120 on the 60th call, stops
    // the repetition and sends the cuff back.
    BpValue += 2;
    Text& reading = named("BPText").get<Text>();
    reading.enable();
    reading.words = std::to_string(BpValue);
    if (BpValue < 120) return;
    cancel<&CollisionCheck::bpTextAnimation>();
    start<&CollisionCheck::MoveBack>(findObject("movingBpTool"));
}

void CollisionCheck::thermometerIn(Object& tool) {
    named("thermometerBack").get<PositionTween>().playForward();
    named("thermometerBar").get<ScaleTween>().enable();
    start<&CollisionCheck::scaleTemperatureBar>(Ref(tool));
}

Routine CollisionCheck::scaleTemperatureBar(Ref<Object> thermometer) {
    Object& bar = named("thermometerBar");
    co_await seconds(4);
    bar.grow({1, 0.68f}).in(0.2f).ease(Ease::Linear);
    co_await seconds(0.3f);
    // A small dip from 0.68 to 0.66 before the rise to 0.7 makes the bar waver as it settles.
    bar.scale.y = 0.66f;
    bar.grow({1, 0.7f}).in(0.2f).ease(Ease::Linear);
    co_await seconds(1.5f);
    named("thermometerBack").get<PositionTween>().playReverse();
    // Awaited after the panel has started back, so the report and the next tool come when the
    // reading is over.
    co_await MoveBack(thermometer);
}

void CollisionCheck::stethoscopeOn(Object& tool) {
    named("SthethoscopeMachine").get<PositionTween>().playForward();
    start<&CollisionCheck::SthethAnimation>(Ref(tool));
}

Routine CollisionCheck::SthethAnimation(Ref<Object> stethoscope) {
    co_await seconds(0.5f);
    repeat<&CollisionCheck::SthehAnimRepeat>(0.5f, 0.1f);
    repeat<&CollisionCheck::HeartAnim>(0.5f, 0.5f);
    co_await seconds(3.5f);
    // Both repetitions must be cancelled here, as neither ends by itself.
    cancel<&CollisionCheck::SthehAnimRepeat>();
    cancel<&CollisionCheck::HeartAnim>();
    co_await seconds(0.5f);
    named("SthethoscopeMachine").move({850, -300}).in(0.5f).ease(Ease::Linear);
    co_await MoveBack(stethoscope);
}

// Shows one of two pictures and flips the caller's flag for the next call. The flags start as
// false, so "_2" comes first. Each picture has its own flag, which lets the two blink at different
// rates.
static void blink(size_t child, const std::string& part, bool& first) {
    named("SthethoscopeMachine").childAt(child).get<Image>().picture =
        "Gameplay_1/statho machine/" + part + (first ? "_1" : "_2");
    first = !first;
}
void CollisionCheck::SthehAnimRepeat() { blink(0, "health", sthethAnim1); }
void CollisionCheck::HeartAnim() { blink(1, "heart", sthethAnim2); }

// ---- Thanks

static const std::string fullText1 = "Thank you so much for treatment.I am feeling so well now. If i feel low again, "
                                     "i will definitely come to your clinic.";

Routine FinalScreen_BloodDraw::TextStart() {
    co_await seconds(1);
    textAnimBool = true;
}

void FinalScreen_BloodDraw::everyFrame() {
    // Waits for TextStart, which gives the popup a second before the typing begins.
    if (!textAnimBool) return;
    timeElapsed += game().delta(Clock::Game) * 5;
    // Time runs five times as fast and is multiplied by wordsPerSecond, so the default of 2 gives
    // about ten letters a second. After 1 s: 5 * 2 = 10, less one is 9 letters. At the start the
    // result would be -1; max lifts it to 0 before the conversion to an unsigned type.
    size_t letters = size_t(std::max(0.0f, std::ceil(timeElapsed * wordsPerSecond) - 1));
    named("PopupText").get<Text>().words = fullText1.substr(0, letters);
    if (letters < fullText1.size()) return;
    // Lowered at once, or the next frame would start TextComplete again.
    textAnimBool = false;
    cancel<&FinalScreen_BloodDraw::AnimRepeat>();
    start<&FinalScreen_BloodDraw::TextComplete>();
}

Routine FinalScreen_BloodDraw::TextComplete() {
    co_await seconds(0.5f);
    named("Popup").get<ScaleTween>().playReverse();
    co_await seconds(2);
    named("Sparkles").get<Particles>().play();
    playClip(SoundEffectPlay::Congrats);
    CongratesScreen->show();
}

void FinalScreen_BloodDraw::HomeButton() {
    // A second press would count the level twice and start another load.
    if (std::exchange(leaving, true)) return;
    if (auto exit = *Exit_Vantor::exit) exit->StopIEnum();
    playClip(SoundEffectPlay::Button);
    // Sent before the reset, because the character's number is one of the shared variables.
    analytics("Quillix_LevelCompleted_Injection" + std::to_string(*State::CharacterSelectAsli));
    State::resetAllVariables();
    start<&FinalScreen_BloodDraw::goHome>();
}

Routine FinalScreen_BloodDraw::goHome() {
    co_await loadAfterAds("SelectionScene_Injection", Loading_, 2, 2, AdPlacement::LoadingScene2);
}

Routine FinalScreen_BloodDraw::AnimationStart() {
    Image& figure = imageOf("Character");
    // Built before the first wait, so a reset of the shared variables during the animation does
    // not change the character.
    std::string path = "Final Screen/Char_" + std::to_string(*State::CharacterSelect) + "/sprite_";
    co_await seconds(1);
    for (int frame = 2; frame <= 6; frame++) {
        figure.picture = path + std::to_string(frame);
        co_await seconds(frame == 2 ? 0.5f : 0.3f);
    }
}
} // namespace Injection_Module
