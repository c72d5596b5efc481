// A scope over the patient's back: germs hide beneath the skin.
#include "arm.h"
#include "modes/injection/germ-hunt.h"
#include "modes/injection/settings-button.h"
#include "kit/kit.h"
#include "kit/patient.h"
#include "kit/popups.h"

using namespace Injection_Module;

const SceneEntry germHunt("GamePlay3_Injection", [](Scene& scene) {
    // The clamped number is written back, so later scenes see the same patient: 1 becomes 2 and 7
    // becomes 5. The baby, patient 1, has no place in this scene.
    int patient = StaticVariables::CharacterSelect = std::clamp<int>(StaticVariables::CharacterSelect, 2, 5);
    addBackground(scene, "injection/germ-hunt/skin");

    Object& scope = scene.child("Scope").at(150, -100);
    // This circle only gives the window its shape. It sits on a child of the scope, so it travels
    // along and leaves the scope itself free to carry another, smaller collider. Being disabled,
    // it takes no part in collisions.
    Collider& lens = scope.child("Lens").circle(150).get<Collider>();
    lens.enabled = false; // only what is seen through it
    Object& beneath = scene.child("Beneath");
    // Whatever is made here shows only where the lens covers it, because its picture gets the lens
    // as its window. It hangs under Beneath, which stays still while the scope moves.
    auto inside = [&](const char* name, const std::string& picture, Vec2 place, float size) -> Object& {
        Object& made = beneath.image(name, "injection/germ-hunt/" + picture).at(place).scaled(size);
        made.get<Image>().window = lens;
        return made;
    };
    inside("Tissue", "tissue", {}, 1);
    // The parent is hidden, so the three germs moved into it stay out of sight, even under the
    // lens, until it is shown.
    Object& bacteria = beneath.child("Bacteria").hidden();
    auto germ = [&](const char* name, const char* picture, Vec2 place) {
        Object& made = inside(name, picture, place, 0.8f).circle(50);
        made.moveTo(bacteria);
    };
    germ("bacteria1", "bacterium-1", {-30, 137});
    germ("bacteria2", "bacterium-2", {0, 374});
    germ("bacteria3", "bacterium-3", {-74, -199});
    // This germ is kept out of Bacteria and hidden by itself, so showing that group does not
    // reveal it. The finder and the dropper both hold it.
    Object& last = inside("dropperGerm", "germ", {-163, 135}, 0.8f).circle(50).hidden();
    Object& pimple = scene.image("pimple", "injection/germ-hunt/pimple").at(-177, 0).circle(50);
    letThrough(beneath);
    pimple.get<Image>().takesHits = false;

    Object& spots = scene.child("Spots");
    // Spots start at scale 0, present but invisible, so the tool that holds one can let it grow in
    // place.
    auto spot = [&](const char* name, const char* picture, Vec2 place) -> Object& {
        return spots.image(name, std::string("injection/germ-hunt/") + picture).at(place).scaled(0);
    };
    Object& wet = spot("AntisepticSpot", "antiseptic-spot", {-177, -10});
    Object& drops = spot("DropperSpot", "dropper-spot", {-163, 125});
    Image& stream = spots.image("Stream", "injection/germ-hunt/antiseptic-stream").at(-177, 160).get<Image>();
    // Filling from the top with a fill of 0 lets the stream start empty and run downwards as the
    // value rises.
    stream.fillFrom = Image::FromTop;
    stream.fill = 0;

    scope.image("Ring", "injection/germ-hunt/scope");
    // The scope was created first, so that its lens could serve as a window. It must now be lifted
    // over the tissue and spots made since, or they would cover its ring.
    scope.toFront();
    letThrough(scope);
    letThrough(spots);

    Object& tray = scene.image("Tray", "kit/tray-small").at(160, -600);
    tray.get<Image>().takesHits = false;
    Object& slots = scene.child("Slots").at(0, -590);
    Object& layer = scene.child("InHand");
    addFace(scene, patientName(patient), {290, 590});

    Object& base = scene.image("Joystick", "injection/germ-hunt/joystick").at(-260, -560);
    auto& stick = base.add<Joystick>();
    stick.knob = base.image("Knob", "injection/germ-hunt/joystick-knob");
    auto& driver = scene.add<joyStickController>();
    driver.Controller = stick;
    driver.maskImage = scope;
    auto& hole = scope.add<MoveTheHole>();
    hole.canMove = true;
    hole.stick = stick;

    // Finding uses this circle of 60, much smaller than the lens of 150, so a germ at the rim can
    // be seen before the scope is centred enough to touch it.
    auto& finder = scope.circle(60).add<maskCollideWithGerms>();
    scope.add<Touchable>(); // it can be taken by the hand, too
    finder.joystick_ = driver;
    finder.maskImg = scope;
    finder.boxColl_ = scope.get<Collider>();
    finder.laserParent = bacteria;
    finder.DropperGerm = last;
    finder.moveTheHole = hole;
    Object& hint = addHandHint(scene, "MoveHint", {150, -100}, {-120, 0});
    hint.show();
    letThrough(hint);
    finder.MoveHint = hint;

    // T appears only in the return type and cannot be deduced, hence the calls through
    // tool.operator()<T>. Each tool is created at x 750, off to the side, and given x as its home.
    // The calls also fill toolEnable in the order antiseptic, laser, dropper, so swapping them
    // changes that list.
    auto tool = [&]<class T>(const char* name, const char* rest, const char* held, float x, Vec2 end) -> T& {
        std::string folder = "injection/germ-hunt/";
        T& made = addTool<T>(slots, layer, name, {750, 0}, {folder + rest, folder + held, {70, 70}, end});
        made.stationaryGO->scaled(0.6f);
        made.livesAt({x, 0});
        made.maskCollideWithGerms_ = finder;
        finder.toolEnable.push_back(made);
        return made;
    };
    auto& antiseptic = tool.operator()<AnticepticTool>("Antiseptic", "antiseptic", "antiseptic-open", 130, {0, 100});
    antiseptic.droppingImg = stream;
    antiseptic.droppedImg = wet;
    auto& laser = tool.operator()<LaserTool>("Laser", "laser", "laser", 150, {-130, 18});
    // The beam is a child of the laser's moving object, so it follows the hand. It takes no hits,
    // so it cannot block what lies under it.
    laser.laserLight = laser.moveableGO->image("Beam", "injection/germ-hunt/beam").hidden();
    laser.laserLight->get<Image>().takesHits = false;
    finder.laserTool_ = laser;
    auto& dropper = tool.operator()<DropperTool>("Dropper", "dropper", "dropper", 150, {0, -130});
    // The drop's place is counted from Drip: (-274, 371) plus (157, -130) puts it at (-117, 241)
    // in the scene, above the last germ at (-163, 135).
    dropper.drop = scene.child("Drip").at(-274, 371).image("Drop", "injection/germ-hunt/drop").at(157, -130).hidden();
    dropper.droppedImg = drops;
    dropper.germ = last;
    dropper.dropperImg = dropper.moveableGO->get<Image>();
    dropper.dropperSprite[0] = "injection/germ-hunt/dropper";
    dropper.dropperSprite[1] = "injection/germ-hunt/dropper-squeezed";

    SwitchNextScene& next = addSceneSwitch(scene);
    Popup done = addPopup(scene, "HuntDone", "kit/panel", "All germs are gone!");
    done.panel.scaled(1);
    done.panel.image("Gone", "injection/germ-hunt/gone").at(0, 40).scaled(1.5f);
    addText(done.panel, "Words", "Now the injection can help.", 40, {520, 100}).at(0, -130);
    addButton(done.panel, "HuntNext", "kit/button-green", "Next", calling<&SwitchNextScene::switchtoGP4Scene>(next))
        .at(0, -280);
    // The manager needs the popup and the dropper needs the manager, so both are wired here, after
    // the popup is complete.
    dropper.gameManager3_ = scene.add<GamePlay3Manager>([&](auto& manager) { manager.finalPopup = done.parent; });
    addSettings(scene, Corner::Left);
    addExitPopup(scene);
});
