// The operating room. Each side of the belly, and later each upper arm, is opened, treated from inside, and bandaged. The
// way there and back leads through this scene three times.
#include "cotton.h"
#include "department.h"
#include "kit/curtain.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/sounds.h"
#include "shell/level-end.h"

namespace FatSurgery {
using namespace Progress;

// The values serve as the second index into places, so Left must stay 0 and Right 1.
enum Side { Left, Right };
struct Place {
    std::string body;
    Vec2 cut; // its middle
};
// Of the first operation and the second, left and right, of men and women.
static const Place places[2][2][2]{
    {{{"belly", {-146, -66}}, {"belly", {-143, -191}}}, {{"belly", {177, -66}}, {"belly", {183, -186}}}},
    {{{"arm-left", {-46, -66}}, {"arms", {-188, -110}}}, {{"arm-right", {134, -66}}, {"arms", {229, -110}}}}};
// The flags turn into indexes: belly or arms, then the side, then men (1 and 2) or women (3 and
// 4). The right arm of patient 3 is places[1][1][1], the picture "arms" with its cut at (229,
// -110).
static const Place& placeOf(Side side) { return places[*bellyIsSlim][side][*chosen > 2]; }
static const Vec2 halfCut{0, 96};
static std::string ofPatient(const std::string& picture) { return "fat_surgery/operation/" + patient() + "/" + picture; }

// When the right side has its turn, the left one is slim.
static void addBody(Object& view, Side side) {
    const Place& here = placeOf(side);
    view.image("Body", ofPatient(here.body));
    if (!*bellyIsSlim) {
        view.image("HalfFat", ofPatient("half-fat"));
        // The whole fat lies over the half fat on the left side only. When it dissolves there, the
        // half is left, and that is what the right side starts with.
        if (side == Left) view.image("Fat", ofPatient("fat"));
        view.image("Gown", ofPatient("gown"));
    }
    // The second ache is shown only if both cuts lie in one picture, as on the belly and on the
    // women's arms. The men's arms have a picture each.
    if (side == Left && placeOf(Right).body == here.body)
        addPulse(view.image("OtherAche", tools + "ache").at(placeOf(Right).cut), 1.2f, 0.8f);
    addPulse(view.image("Ache", tools + "ache").at(here.cut), 1.2f, 0.8f);
}

static Object& addSide(Scene& scene, Side side) {
    Object& view = scene.child(side == Left ? "LeftSide" : "RightSide");
    if (!*bellyIsSlim) view.image("Couch", "fat_surgery/bodies/couch");
    addBody(view, side);
    if (side == Right && placeOf(Left).body == placeOf(Right).body)
        view.image("LeftBandage", tools + "bandage").at(placeOf(Left).cut);
    return view;
}

void showWhere(Scene& scene) {
    // The left flag is set only after the left side's visit inside, so during that visit this
    // still gives Left.
    Side side = *leftIsDone ? Right : Left;
    Vec2 cut = placeOf(side).cut;
    addRoundPicture(scene, "Where", {-296, 470}, [&](Object& window) -> Object& {
        constexpr float size = 0.14f;
        // The body is shifted against the cut to bring it near the middle of the window, fully in
        // height but by only 0.6 in width. A cut at (-146, -66) ends up about 8 left of the middle
        // and at height 0.
        Object& body = window.child("Patient").scaled(size).at(Vec2{cut.x * -0.6f, -cut.y} * size);
        addBody(body, side);
        body.image("Cut", ofPatient("cut")).at(cut).scaled(1.5f);
        return body;
    });
}

// The speech is looked up only when the step runs, because the scene makes it after the steps are
// set up. The step ends as the bubble begins to fade.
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
    Vec2 cut = placeOf(side).cut;
    view.image("Line", tools + "line").at(cut);
    std::vector<StepEntry> steps{
        injectInto({.at = cut, .turned = side == Left ? 155.0f : 205.0f, .size = 0.8f}).sleeps(),
        dipCotton(),
        spreadCream({.at = cut, .size = *bellyIsSlim ? 0.8f : 1, .name = "CottonSpot", .area = {150, 220}}, "cream"),
        trace({.tool = "Knife",
               .look = {.held = "instruments/knife"},
               .from = cut + halfCut,
               .to = cut - halfCut,
               .leaves = ofPatient("empty-cut"),
               .opens = "Line"})
            .done([] { // the thin line opens
                // The knife's mark first has the picture of an empty cut. It gets the open one,
                // squeezed to a tenth of its width, and widens from there.
                Object& line = (*game().scene)["KnifeMark"];
                line.get<Image>().show(ofPatient("cut"));
                line.scaled(0.1f, 1).grow(1).in(0.6f).ease(Ease::OutBack);
            }),
        put({.tool = "Camera",
             .look = {.held = tools + "camera", .sizeInTray = 0.38f},
             .spots = {{cut}},
             .sound = "fat_surgery/light"}),
    };
    // He asks for his arms once, before the first injection of the second operation.
    if (side == Left && *bellyIsSlim) steps.insert(steps.begin(), happens("Wish", askForArms));
    Treatment& treatment = treat(view, addTray(view, 4), steps, after);
    treatment.finished += [&view, cut, tray = treatment.tray] {
        playSound("fat_surgery/camera");
        tray->object.hide();
        view.grow(3).in(1).ease(Ease::InQuad); // with the camera, into the cut
        // At three times the size the cut would move to three times its place; the shift by -2
        // cuts brings it back. For x = -146 that is -438 + 292 = -146, so the picture swells
        // around the cut.
        view.move(cut * -2).in(1).ease(Ease::InQuad);
        leaveFor("FatGamePlay3", {}, curtainFalls());
    };
    lockIcons(treatment);
    return treatment;
}

static Treatment& closeSide(Scene& scene, Side side, std::vector<StepEntry> then) {
    Object& view = addSide(scene, side);
    Vec2 cut = placeOf(side).cut;
    // Left, the whole fat fades and shows the half; right, the half fades too. These names exist
    // only while the belly is being treated, hence the condition.
    if (!*bellyIsSlim) view[side == Left ? "Fat" : "HalfFat"].dissolve(0).after(0.6f).in(1); // his belly gets slim there
    view["Ache"].dissolve(0).after(0.6f).in(1);
    view.image("Cut", ofPatient("empty-cut")).at(cut);
    view.image("Strip", tools + "bandage").at(cut);
    // The bandage always comes first, and what the caller gave follows it. The list is a copy, so
    // the caller's own isn't changed.
    then.insert(then.begin(),
                wrap({{cut + halfCut}}, "Strip", {.held = tools + "roll"}).done([] { playSound("fat_surgery/rubbing"); }));
    return treat(view, addTray(view, 1), then, 0.4f);
}

static void bandageLeft(Scene& scene) {
    Treatment& bandaging = closeSide(scene, Left, {happens("OtherSide", []() -> Routine {
                                         // The curtain closes for 0.3 seconds, and just then the
                                         // right side is shown, so the change happens behind it.
                                         the<Curtain>()->closeAndOpen(0.3f, 0.35f);
                                         co_await seconds(0.3f);
                                         (*game().scene)["RightSide"].show();
                                         co_await seconds(0.3f);
                                     })});
    // The right side is built at once, but hidden and without a start. It begins only when the
    // bandaging and the curtain step are over.
    Treatment& next = openSide(scene, Right, never);
    next.object.parent->hide();
    bandaging.finished += [&next] { next.begin(); };
}

static void bandageRight(Scene& scene) {
    Treatment& treatment = closeSide(scene, Right, {pause(1)});
    // exchange returns the old flag and sets it in one go: after the belly it gives false and
    // leads to FatLastScreen, after the arms true and FinalScene. The sides are cleared before, so
    // that the next operation starts on the left.
    Action leave = [] {
        beginArms();
        leaveFor(std::exchange(*bellyIsSlim, true) ? "FinalScene" : "FatLastScreen", {}, curtainFalls());
    };
    // Only the belly operation goes through playLevel and wins; after the arms the treatment leads
    // straight on to the final care.
    if (*bellyIsSlim) return void(treatment.finished += leave);
    playLevel({.selection = selectionScene, .between = Level::Waits});
    wins(treatment, leave);
}

const SceneEntry operatingRoom("FatGamePlay2", [](Scene& scene) {
    // The right flag must be asked first, because the left one is still set when the right side is
    // done.
    if (*rightIsDone) bandageRight(scene);
    else if (*leftIsDone) bandageLeft(scene);
    else openSide(scene, Left, 0.6f);
    Patient& face = addFace(scene, patient());
    if (*leftIsDone) face.sleeps();
    else face.feel(Patient::Brave);
    Object& speech = scene.child("Speech").at(-8, 590).hidden();
    // The negative width mirrors the bubble; the words are a separate child of the speech, so they
    // aren't mirrored with it.
    speech.image("Bubble", "kit/speech").scaled(-0.74f, 0.8f); // it comes from the right
    addText(speech, "Words", "Now my arms, please!", 36, {290, 100}).at(0, 18);
    furnishTreatment(scene);
});
} // namespace FatSurgery
