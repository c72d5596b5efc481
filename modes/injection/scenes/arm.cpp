/*
 * Builds the parts that scenes with an arm share and ties them to the behaviours that drive them.
 * What has to wait its turn starts hidden or switched off, and its tool, lamp or manager gets a
 * reference with which to bring it out. Objects are found by name, so "Arm" with its "Vein",
 * "Hints" and "Targets" must be in the scene before the functions that use them are called.
 */
#include "arm.h"
#include "kit/kit.h"

namespace Injection_Module {
void addRub(Scene& scene, RubTool& tool, const std::string& picture, Vec2 place) {
    // `place` is given in the scene, but the mark is a child of the arm. With the arm at {55,
    // 175}, a place of {10, 200} becomes {-45, 25}.
    Object& mark = scene["Arm"].image(tool.target + "Mark", picture).at(place - scene["Arm"].position);
    mark.get<Image>().enabled = false;
    mark.get<Image>().takesHits = false;
    ProgressBar& bar = addProgressBar(scene["Hints"], {-60, 620}, mark);
    mark.add<HintObjectReference>().hintObject = bar.progressBarFill->object.parent->hidden();
    tool.medicine = mark.get<Image>();
    addTarget(scene["Targets"], tool.target, place, {90, 90});
}

void dressSyringe(PlungerTool& syringe, const Picture& fluid, float plunger) {
    Object& held = *syringe.moveableGO;
    syringe.injectionHandle = held.image("Shaft", "injection/injection/plunger").at(0, plunger);
    // Almost flat, so the syringe looks empty at first.
    syringe.fluidFill = held.image("Fluid", fluid).at(0, 70).scaled(1, 0.016f);
    held.image("Needle", "injection/injection/needle");
    held.image("Barrel", "injection/injection/barrel");
    letThrough(held);
    // A child of the shaft, so the grip travels with the plunger while it is pulled.
    Object& handle = syringe.injectionHandle->child("Plunger").at(0, -170).box(230, 260); // what the finger takes
    handle.add<Touchable>().onDrag += calling<&PlungerTool::fillingDrag>(syringe);
}

void addLamp(Scene& scene) {
    auto& light = scene.child("FocusLight").add<FocusLight>();
    light.DarkLayer = light.object.image("Dark", "injection/vein/dark").hidden();
    Object& lamp = light.object.image("Lamp", "injection/vein/lamp").at(-40, 1100);
    light.Light = lamp.get<Image>();
    light.tweenPosition_ = lamp.add<PositionTween>([](PositionTween& tween) {
        tween.from = {-40, 1100}, tween.to = {-40, 420}, tween.ease = Ease::OutQuad, tween.enabled = false;
    });
    letThrough(light.object);
}

void wireVeinReveal(Scene& scene, VeinReveal& manager, TapOnHandScript& tap, const std::string& who, Vec2 place) {
    Object& arm = scene["Arm"];
    // The hand is optional; without one CharacterImg stays unset.
    if (Object* hand = arm.find("Hand")) tap.CharacterImg = hand->get<Image>();
    for (int i = 0; i < 5; i++) tap.SprChar.push_back("injection/arm/" + who + "/hand-" + std::to_string(i));
    tap.TapHere = tap.object.image("TapHere", "kit/tap-here").hidden();

    Object& hints = scene["Hints"];
    // Ring and hand are shared: the tap script and the manager refer to the same two objects.
    tap.circleHintForVeins = manager.TapCircleHint = hints.image("VeinRing", "kit/ring").at(place).hidden();
    tap.handHintForVeins = manager.TapHint =
        hints.image("VeinTapHere", "kit/tap-here").at(place + Vec2{90, -70}).hidden();
    addPulse(*tap.handHintForVeins, 1.15f, 0.25f);

    Object& area = scene.child("VeinTap").at(place).box(260, 220).hidden();
    // The bar hangs on the tap area, so `place` is taken off again to put it at {-60, 620} of the
    // scene.
    addProgressBar(area, Vec2{-60, 620} - place, area);
    area.add<Touchable>().onTap += calling<&VeinReveal::tap7Times>(manager);
    tap.Tap7Times = manager.Tap7Object = area;
    manager.vein = arm["Vein"].get<Image>();
    manager.tapOnHand_ = tap;
}
} // namespace Injection_Module
