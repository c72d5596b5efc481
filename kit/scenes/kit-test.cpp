// What no department has needed yet, to be tried by hand: every kind of step, one after the other.
#include "kit/gear.h"
#include "kit/instruments.h"
#include "kit/kit.h"
#include "kit/popups.h"
#include "kit/syringe.h"
#include "kit/tween-player.h"

static void addSpots(Scene& scene, const std::string& name, const Picture& picture, const std::vector<Vec2>& places) {
    for (size_t i = 0; i < places.size(); i++)
        scene.image(name + std::to_string(i + 1), picture).at(places[i]).scaled(0.6f);
}

// A pause that also quits or leads elsewhere, and the one of the gear.
static void addPauses(Scene& scene, SettingsButton& gear) {
    auto& pause = scene.child("Pausing").add<PauseBtn>();
    Popup popup = addPopup(game().overlay(Layer::ExitPopup), "PausePopup", "kit/panel-small", "Pause");
    pause.popup = popup.parent, pause.panel = popup.panel;
    addRoundButton(scene, "PauseBtn", "blue", "pause", calling<&PauseBtn::PauseBtnMethod>(pause)).at(335, 645).scaled(0.8f);
    addRoundButton(popup.panel, "Quit", "red", "exit", calling<&PauseBtn::Quit>(pause)).at(-180, -60);
    addRoundButton(popup.panel, "PauseHome", "blue", "home", calling<&PauseBtn::Home>(pause, std::string("MainMenu"))).at(0, -60);
    addRoundButton(popup.panel, "Resume", "green", "resume", calling<&PauseBtn::Resume>(pause)).at(180, -60);

    Object& resumeGO = addRoundButton(scene, "GearResume", "green", "resume", calling<&SettingsButton::ResumeClicked>(gear));
    resumeGO.at(200, 645).scaled(0.8f).hidden().get<Button>().clicked += [&resumeGO] { resumeGO.hide(); };
    addRoundButton(scene, "GearPause", "blue", "pause", calling<&SettingsButton::PauseClicked>(gear)).at(200, 645).scaled(0.8f)
        .get<Button>().clicked += [&resumeGO] { resumeGO.show().toFront(); };
}

// A press plays its movement.
template <class Player> Player& addMoving(Scene& scene, const std::string& name, Vec2 place, TweenType type, Vec3 value) {
    Player& player = scene.image(name, "kit/star").at(place).template add<Player>([&](Player& one) {
        one.callType = CallType::Manual, one.tweenType = type, one.tweenValue = value, one.duration = 0.4f;
    });
    player.object.template add<Button>().clicked += calling<&Player::PlayTween>(player);
    return player;
}

static void addTweenPlayers(Scene& scene) {
    auto& swells = addMoving<Injection::TweenPlay>(scene, "Swells", {-300, 480}, TweenType::ScaleTo, {1.6f, 1.6f, 1});
    swells.forwardCallbackTrigger = CallbackTrigger::oncomplete;
    swells.forwardEventCallbacks += calling<&Injection::TweenPlay::PlayTweenReverse>(swells);
    addMoving<TweenPlayer_Injection>(scene, "GoesOn", {-300, 340}, TweenType::MoveAdd, {0, -60, 0});
    addMoving<FootSurgery_Module::TweenPlayer>(scene, "Turns", {300, 340}, TweenType::AddRotation, {0, 0, 72});
}

const SceneEntry kitTest("KitTest", [](Scene& scene) {
    addBackground(scene, "rooms/clinic");
    addPauses(scene, addGear(scene, [] { leaveFor("MainMenu"); }));
    scene.image("Chair", "check-up/chair");
    addPatient(scene, "boy").feel(Patient::Ill);
    addSpots(scene, "Splinter", "kit/star", {{-60, 0}, {60, 0}});
    addSpots(scene, "Dirt", "kit/smoke", {{-80, -120}, {0, -120}, {80, -120}});
    addTweenPlayers(scene);

    const ToolLook tweezers{.held = "check-up/thermometer"}, swab{.held = "kit/star"}, bottle{.held = "kit/spark"};
    treat(scene, addTray(scene, 5), {
        carry({.tool = "Tweezers", .look = tweezers, .pieces = {{{-60, 0}}, {{60, 0}}}, .pictures = {"Splinter1", "Splinter2"},
               .dish = {230, -300}}),
        rub({.tool = "Swab", .look = swab, .spots = {{{-80, -120}}, {{0, -120}}, {{80, -120}}}, .by = Rub::Seconds, .times = 0.6f,
             .marks = {"Dirt1", "Dirt2", "Dirt3"}, .bar = true}),
        trace({.tool = "Pen", .look = bottle, .from = {-100, 60}, .to = {100, 60}, .leaves = "kit/bar-fill"}),
        visit({.tool = "Stapler", .look = swab, .spots = {{{-100, 60}}, {{0, 60}}, {{100, 60}}}, .inOrder = true, .leaves = "kit/spark"}),
        spray({.tool = "Spray", .look = bottle, .spots = {{{-60, -40}}, {{60, -40}}}, .puffs = 2}),
    }).finished += [] { log("Everything was tried"); };
});
