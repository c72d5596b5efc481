// The check-up of patients 1 to 5.
#include "modes/injection/bricks/main-game.h"
#include "modes/injection/check-up.h"
#include "modes/injection/settings-button.h"
#include "kit/kit.h"
#include "kit/popups.h"

using namespace Injection_Module;

namespace {
// Where things go on patients 1 to 5.
const Placement cuffs[] = {
    {{51, -240}, 0.6f, 10}, {{76, -107}}, {{49, -107}, 0.8f}, {{66, -181}, 0.8f}, {{61, -159}, 0.8f}};
// One row per patient, indexed by patient number minus one, as in the other tables here; they must
// keep five rows each. Values left out of a row fall back to the defaults of Placement.
const Placement thermometers[] = {{{-80, -41}, 0.8f, 0, {-80, -29}},
                                  {{-73, 223}, 0.8f},
                                  {{-83, 184}, 0.8f},
                                  {{-74, 101}, 0.8f},
                                  {{-68, 107}, 0.8f}};
const Placement stethoscopes[] = {
    {{29, -159}, 0.7f}, {{89, 42}, 0.7f}, {{70, 2}, 0.7f}, {{69, -78}, 0.7f}, {{69, -68}, 0.7f}};
const Placement masks[] = {{{7, -27}}, {{14, 224}}, {{5, 189}}, {{10, 97}}, {{10, 106}}};
const Placement tablets[] = {{{-6, -18}}, {{9, 234}}, {{0, 194}}, {{11, 107}}, {{13, 112}}};
const Vec2 airs[] = {{0, -6}, {10, 228}, {-7, 191}, {10, 117}, {10, 108}};
// and what sparkles there when a tool has done its work
const Vec2 arms[] = {{137, -192}, {180, -60}, {160, -60}, {182, -134}, {182, -134}};
// Shared by thermometer, mask and tablet, which all finish at the face.
const Vec2 faces[] = {{-2, -7}, {9, 234}, {0, 194}, {8, 124}, {8, 124}};
const Vec2 chests[] = {{43, -156}, {89, 42}, {70, 2}, {87, -60}, {87, -60}};

// Puts the instruments into their trays and their targets on the patient.
struct CheckUp {
    // Each tool made here reports to this manager.
    GamePlay1Manager& manager;
    Object &panels, &layer; // beside the patient, and on him

    // Makes a tool in its tray and, under the same name the tool is told to look for, its target
    // on the patient. The target lies where the working end will be, not at the picture's centre:
    // for the thermometer on patient 1 that is (-80, -41) + (102, 12) * 0.8 = (1.6, -31.4). The
    // target goes into the panels and the sparkle into the layer, so both parents must keep the
    // same origin.
    template <class T>
    T& instrument(Object& tray, const std::string& name, float x, const std::string& picture,
                  const Placement& place, const std::string& target, Vec2 workingEnd, Vec2 spark) {
        ToolLook look{
            "injection/check-up/" + picture + "-tray", "injection/check-up/" + picture, {70, 70}, workingEnd};
        T& tool = addTool<T>(tray, layer, name, {x, 5}, look);
        dressCheckUpTool(tool, layer, look, place);
        tool.colliderObjectName = target;
        tool.gameMangaer1_ = manager;
        tool.finishParticles = addSparkle(layer, name + "Sparks").at(spark);
        addTarget(panels, target, place.spot + workingEnd * place.size, {70, 70});
        return tool;
    }
};
} // namespace

// Hangs the pump on the cuff's moveable part, so that it travels with the cuff, and puts the gauge
// beside the patient. When the pump reports done, the cuff's own BPToolDone runs; the pump knows
// nothing else of the cuff.
static void addPump(BPTool& cuff, Object& panels, Scene& scene) {
    Object& bulb = cuff.moveableGO->image("Pump", "injection/check-up/pump");
    auto& pump = bulb.add<BPToolScript>();
    pump.bulb = bulb.get<Image>();
    pump.bulb->takesHits = false;
    pump.spriteOfMovableTool1 = "injection/check-up/pump-pressed";
    // The same picture the bulb starts with, so letting go brings back its first look.
    pump.spriteOfMovableTool2 = "injection/check-up/pump";
    pump.BpPressHint = bulb.image("PressHere", "kit/tap-here").at(130, -215).hidden();
    pump.BpPressHint->get<Image>().takesHits = false;
    addPulse(*pump.BpPressHint, 1.15f, 0.35f);
    pump.done += calling<&BPTool::BPToolDone>(cuff);
    cuff.pump = pump;

    Object& gauge = panels.image("Gauge", "injection/check-up/gauge").at(-800, -300);
    Object& tint = gauge.image("Pressure", "injection/check-up/gauge-tint");
    pump.PressureImage_ = tint.add<AplhaFadeController>();
    // The controller has to be given its image before the next line reaches through it to make the
    // tint transparent.
    pump.PressureImage_->image = tint.get<Image>();
    pump.PressureImage_->image->colour.a = 0;
    pump.niddle = gauge.image("Needle", "injection/check-up/gauge-needle").turned(180);
    pump.BPReader = gauge;

    Object& warning = scene.image("SlowDown", "kit/alarm");
    // Invisible through its opacity rather than hidden, while its caption starts at scale 0.
    warning.get<Image>().opacity = 0;
    pump.slowdown_ = warning.add<SP_Slowdown>();
    Object& caption = warning.image("Caption", "kit/button-red").at(0, 560).scaled(0);
    addText(caption, "Words", "Slow down!", 40, {200, 60}, white).at(0, 4);
    pump.slowdown_->text = caption;
    letThrough(warning);
}

static void addReadout(ThermometerTool& thermometer, Object& panels) {
    Object& readout = panels.image("Readout", "injection/check-up/readout").at(600, 60).scaled(0.8f);
    thermometer.thermometerBack = readout;
    thermometer.thermometerBar =
        readout.image("Bar", "injection/check-up/readout-fill").at(-28, 36).get<Image>();
    // The bar grows upwards from empty, like the column in a thermometer.
    thermometer.thermometerBar->fillFrom = Image::FromBottom;
    thermometer.thermometerBar->fill = 0;
}

static void addHeartPanel(SthethoTool& stethoscope, Object& panels) {
    Object& screen = panels.image("HeartPanel", "injection/check-up/heart-panel").at(-700, -300);
    Object& line = screen.image("HeartLine", "injection/check-up/heart-line").at(0, 86);
    // The line starts empty; the tween fills it within a second and then begins again, for as long
    // as it loops.
    line.get<Image>().fill = 0;
    Tween(line, Tween::Fill, {1, 0}).in(1).loop(Loop::Loop);
    stethoscope.SthethoscopeMachine = screen;
    stethoscope.health1 = screen.image("Health1", "injection/check-up/health-1").at(-80, -63);
    stethoscope.health2 = screen.image("Health2", "injection/check-up/health-2").at(-80, -141);
}

// The button closes the popup through the manager, which is why it is handed both the whole popup
// and its panel. The "two more" in the text are the mask and the tablet of the second tray; change
// it along with that tray.
static void addMiddlePopup(Scene& scene, GamePlay1Manager& manager) {
    Popup popup = addPopup(scene, "HalfTime", "kit/panel-small", "Well done!");
    addText(popup.panel, "Words", "Two more to go!", 36, {430, 100}).at(0, 0);
    addButton(popup.panel, "HalfTimeClose", "kit/button-green", "OK",
              calling<&GamePlay1Manager::PopupPanelClose>(manager))
        .at(0, -110);
    manager.popupGP = popup.parent;
    manager.popupPanel = popup.panel;
}

// Builds the room, the patient, two trays and five tools, then links them. The first tray's tools
// follow each other through nextTool: cuff, thermometer, stethoscope. The stethoscope gets no next
// tool, as the mask and the tablet lie in the hidden second tray, which the manager holds. The
// tablet is last and holds the scene switch.
const SceneEntry checkUp("GamePlay1_Injection", [](Scene& scene) {
    // The tables have five rows, so the number is forced into 1 to 5 before it becomes an index: 0
    // counts as 1, 9 as 5. The forced value is also stored for later scenes.
    int number = StaticVariables::CharacterSelect = std::clamp<int>(StaticVariables::CharacterSelect, 1, 5);
    int who = number - 1;
    auto& manager = scene.add<GamePlay1Manager>();
    auto& switcher = addSceneSwitch(scene);

    auto& bricks = Tamsor::addBrickGame(scene); // behind the room, which goes away for it
    Object& room = scene.child("Room");
    // Patient 1 is seen close up and without the chair, which is why the first row of each table
    // differs so much from the rest.
    room.image("Background", number == 1 ? "rooms/clinic-close" : "rooms/clinic");
    if (number != 1) room.image("Chair", "injection/check-up/chair");
    manager.Character = addPatient(room, patientName(number));
    manager.Character->layer("sick", true); // until the tablet has done its work
    letThrough(room);

    auto addTray = [&](const char* name, const char* picture, float x) -> Object& {
        return scene.image(name, picture).at(x, -615);
    };
    Object& tray1 = addTray("Tray1", "kit/tray", 0);
    Object& tray2 = addTray("Tray2", "kit/tray-small", 800).hidden();
    manager.toolLayer1 = tray1;
    manager.toolLayer2 = tray2;

    // Braces are evaluated left to right, so the panels are made before the patient's layer and
    // lie behind it.
    CheckUp make{manager, scene.child("Panels"), scene.child("OnPatient")};
    auto& cuff =
        make.instrument<BPTool>(tray1, "Cuff", -220, "cuff", cuffs[who], "BpCollider", {}, arms[who]);
    // The only tool with a working end away from its centre; the empty braces of the others put
    // their targets right on the spot.
    auto& thermometer = make.instrument<ThermometerTool>(
        tray1, "Thermometer", 0, "thermometer", thermometers[who], "TemperatueColl", {102, 12}, faces[who]);
    auto& stethoscope = make.instrument<SthethoTool>(tray1, "Stethoscope", 220, "stethoscope",
                                                     stethoscopes[who], "SthethColl", {}, chests[who]);
    auto& mask =
        make.instrument<OxygenTool>(tray2, "Mask", -92, "mask", masks[who], "OxygenColl", {}, faces[who]);
    auto& tablet = make.instrument<TabletTool>(tray2, "Tablet", 98, "tablet", tablets[who], "TabletColl", {},
                                               faces[who]);
    addPump(cuff, make.panels, scene);
    addReadout(thermometer, make.panels);
    addHeartPanel(stethoscope, make.panels);

    // The air belongs to the patient's layer, not to the mask, so its place comes from a table of
    // its own.
    Object& air = make.layer.child("Air").at(airs[who]);
    air.add<Particles>([](Particles& breath) {
        breath.pictures = {"kit/bubble", "kit/smoke"};
        breath.rate = 14, breath.life = 1.4f, breath.area = {80, 30}, breath.speed = 130, breath.spread = 120;
        breath.particleSize = 0.3f, breath.endSize = 0.6f;
    });
    mask.OxygenParticles = air.hidden();

    // Only the cuff is switched on here; the other tools are left as instrument made them.
    cuff.toolRaycast->takesHits = true; // it begins
    cuff.tweenScaleOfTool_->enabled = true;
    cuff.nextTool = thermometer.object;
    thermometer.nextTool = stethoscope.object;
    mask.nextTool = tablet.object;
    tablet.switchNextScene_ = switcher;
    manager.bpTool_ = cuff;
    manager.OxygenTool_ = mask;

    auto& game = scene.add<MiniGameController>();
    // What has to go away so that the brick game behind the room can be seen.
    game.ObjectsRequiredtoclose = {room, tray2, make.layer};
    game.OnGame += calling<&Tamsor::MainGameController::OnGame>(bricks);

    addSettings(scene);
    // The popups are added last so that they lie above the room, trays and tools.
    addMiddlePopup(scene, manager);
    addExitPopup(scene);
});
