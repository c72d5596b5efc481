// The operating room. A gate opens on each side of the jumper's pocket, and later on each sleeve; the garden behind it is
// woken, and a plaster closes it. The way there and back leads through this scene three times.
#include "bed.h"
#include "cotton.h"
#include "department.h"
#include "kit/curtain.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/sounds.h"
#include "shell/level-end.h"

namespace FatSurgery {
using namespace Progress;

enum Side { Left, Right };
// The middle of the gate in the first operation and the second, left and right, of men and women.
static const Vec2 places[2][2][2]{{{{-146, -66}, {-143, -191}}, {{177, -66}, {183, -186}}},
                                  {{{-46, -66}, {-188, -191}}, {{134, -66}, {229, -186}}}};
static Vec2 placeOf(Side side) { return places[*bellyIsSlim][side][*chosen > 2]; }
static const Vec2 halfCut{0, 96};
static const std::string art = "fat_surgery/operation/";

// So far it is from the middle of the patient.
static Vec2 aside(Side side) { return {(side == Left ? -1 : 1) * (*bellyIsSlim ? sleeve.x : 162), 0}; }
static void turnTo(Side side) { (*game().scene)["Bed"].at(placeOf(side) - aside(side) - pocket); }

static Object& addSide(Scene& scene, Side side) {
    Object& view = scene.child(side == Left ? "LeftSide" : "RightSide");
    if (side == Right) view.image("LeftBandage", tools + "bandage").at(placeOf(Right) - aside(Right) * 2);
    return view;
}

static Routine askForArms() {
    Patient& patient = *the<Patient>();
    Object& speech = (*game().scene)["Speech"].show();
    patient.talk(true);
    co_await seconds(2.5f);
    patient.talk(false);
    speech.dissolve(0).in(0.4f);
}

static Treatment& openSide(Scene& scene, Side side, float after) {
    Object& view = addSide(scene, side);
    Vec2 cut = placeOf(side);
    Object& stars = view.image("Stars", tools + "stars").at(cut).scaled(0);
    std::vector<StepEntry> steps{
        waterDrops({.at = cut, .turned = side == Left ? 215.0f : 145.0f, .size = 0.8f})
            .done([] { the<Patient>()->sleeps(); }),
        dipCotton(),
        spreadCream({.at = cut, .size = *bellyIsSlim ? 0.8f : 1, .name = "CottonSpot", .area = {150, 220}}, "cream", side == Left ? 1 : 0.5f) // by now he knows how
            .done([&view, &stars] {
                view["SyringeMark"].dissolve(0).in(1); // the flower drinks
                stars.grow(1).after(1).in(0.6f).ease(Ease::OutBack);
            }),
        trace({.tool = "Knife", .look = {.held = tools + "wand"}, .from = cut + halfCut, .to = cut - halfCut,
               .leaves = art + "gate"}),
        put({.tool = "Camera", .look = {.held = tools + "camera", .sizeInTray = 0.38f}, .spots = {{cut}},
             .sound = "fat_surgery/light"}),
    };
    if (side == Left && *bellyIsSlim) steps.insert(steps.begin(), happens("Wish", askForArms));
    Treatment& treatment = treat(view, addTray(view, 4), steps, after);
    treatment.finished += [] {
        playSound("fat_surgery/camera");
        leaveFor("FatGamePlay3", {}, curtainFalls());
    };
    lockIcons(treatment);
    return treatment;
}

static Treatment& closeSide(Scene& scene, Side side, std::vector<StepEntry> then) {
    Object& view = addSide(scene, side);
    Vec2 cut = placeOf(side);
    view.image("Cut", art + "bright-gate").at(cut);
    view.image("Strip", tools + "bandage").at(cut);
    then.insert(then.begin(), wrap({.look = {.held = tools + "roll"}, .cut = {cut + halfCut}, .bandage = "Strip",
                                    .unrolls = 2 * halfCut.y, .until = 0.6f})
                                 .done([] { playSound("fat_surgery/rubbing"); }));
    return treat(view, addTray(view, 1), then);
}

static void bandageLeft(Scene& scene) {
    Treatment& bandaging = closeSide(scene, Left, {happens("OtherSide", []() -> Routine {
        the<Curtain>()->closeAndOpen(0.5f, 0.6f);
        co_await seconds(0.5f);
        turnTo(Right);
        for (const char* closed : {"Cut", "Strip"}) (*game().scene)[closed].hide(); // the bandage takes their place
        (*game().scene)["RightSide"].show();
        co_await seconds(0.6f);
    })});
    Treatment& next = openSide(scene, Right, never);
    next.object.parent->hide();
    bandaging.finished += [&next] { next.begin(); };
}

static void bandageRight(Scene& scene) {
    Treatment& treatment = closeSide(scene, Right, {});
    if (!*bellyIsSlim) {
        playLevel({.selection = selectionScene, .between = Level::Waits});
        treatment.steps.front()->done += lastMove;
    }
    treatment.finished += [] {
        beginArms();
        leaveFor(std::exchange(*bellyIsSlim, true) ? "FinalScene" : "FatLastScreen", {}, curtainFalls());
    };
}

const SceneEntry operatingRoom("FatGamePlay2", [](Scene& scene) {
    addBackground(scene, "rooms/clinic");
    Bed bed = addBed(scene, patient(), *bellyIsSlim ? "sleeves" : "pocket-front");
    if (*bellyIsSlim) embroiderSleeves(bed, "patch");
    else bed.embroider("meadow", pocket);
    turnTo(*rightIsDone ? Right : Left);
    if (*rightIsDone) bandageRight(scene);
    else if (*leftIsDone) bandageLeft(scene);
    else openSide(scene, Left, 1);
    if (*leftIsDone) bed.patient.sleeps();
    else bed.patient.feel(Patient::Brave);
    Object& speech = scene.child("Speech").at(bed.object.position + bed.point("mouth") - Vec2{-60, 180}).hidden();
    speech.image("Bubble", "kit/speech").scaled(0.74f, -0.8f); // from below his mouth
    addText(speech, "Words", "Now my arms, please!", 36, {290, 100}).at(0, -18);
    letThrough(speech);
    furnishTreatment(scene);
});
} // namespace FatSurgery
