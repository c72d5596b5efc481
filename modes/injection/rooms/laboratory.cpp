// The laboratory: blood is dropped into three tubes that react or don't, and looked at through the microscope.
#include "germ-hunt.h"
#include "kit/kit.h"
#include "kit/sounds.h"
#include "kit/syringe.h"
#include "modes/injection/department.h"

namespace Injection {
static const std::string lab = "injection/lab-blood-test/";
constexpr float bench = -270; // its surface
constexpr float besideMicroscope = -290;
constexpr float hangs = 180; // a syringe over what stands there

// A picture is placed by its middle, so half its height is added to the bench. One that is 200
// high gets y = -270 + 100 - 8 = -178 and its foot at -278, a little below the bench line, so that
// it does not seem to float.
static Object& stand(Object& parent, const std::string& name, const std::string& picture, float x) {
    Object& made = parent.image(name, lab + picture);
    return made.at(x, bench + made.get<Image>().size.y / 2 - 8);
}

// The column is a child of "Blood", which sits near the bottom of the glass. Scaling "Blood"
// therefore lowers the surface and leaves the foot of the column about where it is; scaling the
// column itself would shrink it towards its middle.
static void addBottle(Object& parent, float x) {
    Object& bottle = parent.child("Bottle").at(x, bench + 202);
    bottle.child("Blood").at(0, -165).image("Column", lab + "bottle-blood").at(0, 160);
    bottle.image("Glass", lab + "bottle");
}

// The blood sinks as the syringe fills. It is enough for two, and the needle's tip stays in it.
class BottleStep : public SyringeStep {
public:
    // Remembers the level at the start of this filling. The second visit to the bottle thus goes
    // on from where the first one ended.
    Routine pierced() override {
        before = blood().scale.y;
        co_return;
    }
    // Reckoned from `before` and not from the present scale, so that being called again and again
    // does not add up. A full syringe takes 0.16: the column goes from 1 to 0.84, and the second
    // time to 0.68.
    void drawn(float part) override { blood().scale.y = before - 0.16f * part; }

private:
    // The spot hangs on "Bottle", so its parent is the bottle that holds the blood.
    Object& blood() { return (*here().object->parent)["Blood"]; }
    float before = 1;
};

static StepEntry drawFromBottle() {
    return step<BottleStep>(
        "Syringe", syringeLook,
        {{.at = {0, 30}, .turned = hangs, .size = 0.8f, .name = "StandBottle", .area = {140, 380}, .on = "Bottle"}},
        [](BottleStep& step) {
            step.use({.content = "syringe/blood", .from = 0, .to = 1, .depth = 0, .enters = "injection/injection-bottle"});
        });
}

// ---- Three tubes

// One drop for each. When all have theirs, those that react clot.
class TubesStep : public SyringeStep {
public:
    // The tubes already treated decide how full the syringe is. With none done it goes from 1 to
    // 2/3, then from 2/3 to 1/3, and for the last tube from 1/3 to 0. The tubes may be taken in
    // any order, as only their number counts.
    Routine pierced() override {
        float done = float(std::ranges::count(targets, true, &Target::treated));
        row.from = 1 - done / 3, row.to = row.from - 1.0f / 3;
        syringe.fill(row.from);
        co_return;
    }
    float refilled() const override { return row.to; }
    // The drop falls for half a second and starts to fade at 0.4, when the mixed colour begins to
    // show. The wait ends at 0.6 with the fade, while the colour needs until 1.9 and finishes
    // during what follows.
    Routine emptied() override {
        playSound("injection/syringe-drop");
        Object& tube = *here().object->parent;
        tube["Drop"].show().moveY(-40).in(0.5f).ease(Ease::InQuad);
        tube["Drop"].fade(0).after(0.4f).in(0.2f);
        tube["Mixed"].dissolve(1).after(0.4f).in(1.5f);
        co_await seconds(0.6f);
    }
};

static void addTubes(Scene& scene, float x) {
    Object& rack = stand(scene, "Rack", "rack", x);
    static const char* const serums[] = {"serum-in-a", "serum-in-b", "serum-in-d"};
    // The order of the pictures is their order in depth: serum at the back, the drop in front of
    // it and the glass over everything. The names "Tube1" to "Tube3" are looked up again by
    // dropIntoTubes and showReaction, so they must change together.
    for (int i = 0; i < 3; i++) {
        Object& tube = rack.child("Tube" + std::to_string(i + 1)).at(-132 + 132 * float(i), 0);
        tube.image("Serum", lab + serums[i]);
        tube.image("Mixed", lab + "mixed").alpha = 0;
        tube.image("Clotted", lab + "clotted").alpha = 0;
        tube.image("Drop", "kit/blood").at(0, 160).hidden();
        tube.image("Glass", lab + "tube");
    }
    rack.image("RackFront", lab + "rack-front");
    rack.child("Bubbles").add<Particles>([](Particles& bubbles) {
        bubbles.pictures = {"kit/bubble"};
        bubbles.rate = 7, bubbles.area = {330, 60}, bubbles.speed = 60, bubbles.spread = 20;
        bubbles.particleSize = 0.12f, bubbles.endSize = 0.25f, bubbles.life = 1.5f;
    });
}

static StepEntry dropIntoTubes() {
    Spots spots;
    for (int i = 1; i <= 3; i++)
        spots.push_back({.at = {0, 190},
                         .turned = hangs,
                         .size = 0.8f,
                         .name = "fluid" + std::to_string(i),
                         .area = {110, 120},
                         .on = "Tube" + std::to_string(i)});
    return step<TubesStep>("Syringe", syringeLook, spots, [](TubesStep& step) {
        step.use({.content = "syringe/blood", .plunger = Plunger::ByPress, .presses = 1, .depth = 0});
    });
}

// `clotted` holds tube numbers counted from 0. The card is built by a function that is handed on,
// so it captures both arguments by copy. Its spots stand at -180, 0 and 180 in the order of the
// tubes.
static Routine tellGroup(std::string group, std::vector<int> clotted) {
    return tell({.name = "BloodResult", .panel = lab + "result-card", .label = "Look closer", .more = [=](Object& card) {
                     addText(card, "Title", "Blood test", 50, {500, 80}, white).at(0, 285);
                     addText(card, "Result",
                             "The blood group is " + group + ". There is a virus in the blood. An injection will help!", 34,
                             {460, 180})
                         .at(0, -78);
                     for (int i = 0; i < 3; i++)
                         card.image("Spot", lab + (std::ranges::count(clotted, i) ? "spot-clotted" : "spot"))
                             .at(180 * float(i - 1), 115)
                             .scaled(0.8f);
                 }});
}

// The bottle makes room for them.
static Routine bringTubes() {
    // The rack waits for the bottle's half second and then needs its own, so one second covers
    // both moves. The bubbling goes on until showReaction stops it.
    Scene& scene = *game().scene;
    scene["Bottle"].moveX(-850).in(0.5f).ease(Ease::InBack);
    scene["Rack"].moveX(0).after(0.5f).in(0.5f).ease(Ease::OutBack);
    co_await seconds(1);
    loopSound("injection/bubbles");
}

// Which tubes react tells the group.
static Routine showReaction() {
    PlayerWaits now;
    struct Result {
        std::vector<int> tubes;
        const char* group;
    };
    // Tubes count from 0 here but from 1 in the scene: {0, 2} lets "Tube1" and "Tube3" clot, and
    // the card then says B-. The same list goes to tellGroup, so tubes and card agree.
    static const Result results[] = {{{0}, "A+"}, {{1}, "B+"}, {{2}, "AB+"}, {{0, 2}, "B-"}, {{0, 1}, "O+"}, {{1, 2}, "A-"}};
    // The upper end is left out, so this picks one of rows 0 to 5. A new row needs a higher bound.
    const Result& result = results[randomInt(0, 6)];
    Scene& scene = *game().scene;
    // Clotting takes 2.5 seconds and runs beside the gauge. The waits below come to 0.5 + 1.6 +
    // 0.6 = 2.7, so the tubes are ready before the card opens.
    for (int tube : result.tubes) scene["Tube" + std::to_string(tube + 1)]["Clotted"].dissolve(1).in(2.5f);

    Object& gauge = scene["Panels"].image("Timer", lab + "gauge").at(0, 1000);
    Object& needle = gauge.image("Needle", lab + "gauge-needle");
    playSound("thermometer-slide");
    gauge.moveY(330).in(0.4f).ease(Ease::OutBack);
    co_await seconds(0.5f);
    needle.turn(-190).whole().in(1.5f).ease(Ease::OutBack);
    co_await seconds(1.6f);
    playSound("temperature-alert");
    playSound("thermometer-slide");
    gauge.moveY(1000).in(0.4f).ease(Ease::InBack);
    co_await seconds(0.6f);
    stopSound("injection/bubbles");

    co_await tellGroup(result.group, result.tubes);
    scene["Rack"].moveX(900).in(0.5f).ease(Ease::InBack);
    // bringTubes had sent the bottle off to -850; it returns because blood is drawn from it a
    // second time for the slide.
    scene["Bottle"].moveX(besideMicroscope).after(0.4f).in(0.5f).ease(Ease::OutBack);
    scene["Microscope"].moveX(190).after(0.4f).in(0.5f).ease(Ease::OutBack);
    scene["Slide"].moveX(-105).after(0.4f).in(0.5f).ease(Ease::OutBack);
    co_await seconds(1);
    // Read only after the slide has come to rest: its move ends at 0.9 seconds and the wait lasts
    // 1. Any earlier, home would be some point on the way from 800 to -105.
    scene["Slide"].get<Tool>().home = scene["Slide"].position;
}

// ---- The microscope

// Cells that drift to and fro for ever, one of them ill, and a lens to find it. It closes with Next.
class Microscope : public Behaviour {
public:
    // Set by lookThroughMicroscope while it builds the view. found() uses all of these without a
    // check, so they must be filled before the lens can touch the cell.
    Ref<Object> ill, next;
    Ref<Lens> lens;
    Ref<Text> words;

    // Clearing canMove does three things: the lens no longer follows the finger, FindsCell ignores
    // further contacts, and the waiting loop in lookThroughMicroscope ends. It comes first, so
    // that the glide to the cell is not disturbed.
    void found() {
        lens->canMove = false;
        lens->object.move(ill->position).in(0.3f).ease(Ease::Linear);
        words->words = "Found it!";
        next->show();
        hint().tap(next);
        playSound("tool-done");
        patientFeels(Patient::Happy, 3);
    }
};

class FindsCell : public Behaviour {
public:
    void touched(Collider& other) override {
        if (other.named("InfectedCell") && object.get<Lens>().canMove) object.lookUpwards<Microscope>()->found();
    }
};

// Builds the close-up and then stays until Next has closed it, so that the treatment does not go
// on behind the open view.
static Routine lookThroughMicroscope() {
    Object& view = openCloseUp("MicroscopeView", lab + "view");
    auto& cells = view.add<Microscope>();
    const struct {
        const char *name, *picture;
        Vec2 from, to;
        float time;
    } drifting[] = {
        {"whiteCell1", "white-cell", {-200, 240}, {108, -58}, 7}, {"whiteCell2", "white-cell", {220, -260}, {-97, -84}, 10},
        {"whiteCell3", "white-cell", {200, 60}, {-103, 315}, 8},  {"RedCell1", "red-cell", {180, -420}, {-174, -214}, 9},
        {"RedCell2", "red-cell", {-250, 160}, {87, -63}, 5},      {"RedCell3", "red-cell", {-120, 430}, {159, 197}, 10},
        {"RedCell4", "red-cell", {60, -300}, {-220, -418}, 3},    {"RedCell5", "red-cell", {-60, -130}, {216, -329}, 13},
        {"RedCell6", "red-cell", {40, 160}, {-246, 53}, 11}};
    for (auto& [name, picture, from, to, time] : drifting)
        view.image(name, lab + picture).at(from).move(to).in(time).ease(Ease::Linear).loop(Loop::PingPong);
    // The size of the array is the upper end and is itself left out, so a place may be added here
    // without touching the draw.
    constexpr Vec2 hiding[] = {{108, 268}, {-190, 250}, {190, 20}, {0, 410}};
    Vec2 place = hiding[randomInt(0, std::size(hiding))];
    // An ordinary red cell lies at the same place, under the infected one, which shows only
    // through the glass. Both shiver alike, so the trembling gives the place away even to the bare
    // eye.
    Object& disguise = view.image("Disguise", lab + "red-cell").at(place);
    Object& ill = view.image("InfectedCell", lab + "infected-cell").at(place).scaled(1.2f).circle(38);
    for (Object* one : {&disguise, &ill}) one->turned(-5).turn(5).in(0.12f).loop(Loop::PingPong); // it shivers

    // Two circles: the small one of 50 belongs to the lens itself, the child's of 135 is the glass
    // through which the infected cell is seen.
    Object& lens = view.child("Lens").at(-100, -330).circle(50);
    Collider& glass = lens.child("Sight").circle(135).get<Collider>();
    seenThrough(ill, glass); // only the lens tells it from a healthy one
    lens.image("Rim", lab + "view-lens");
    lens.add<TakesPress>();
    // No stick is given to this lens, so Lens follows the finger freely and does not keep itself
    // within withinReach.
    cells.lens = lens.add<Lens>([](Lens& hole) { hole.canMove = true; });
    lens.add<FindsCell>();
    cells.ill = ill;
    cells.words = addText(view, "Words", "Find the infected cell!", 46, {420, 130}).at(-60, 620).get<Text>();
    // Closing destroys the view, so the button and the loops ask this Ref instead of the plain
    // reference.
    Ref<Object> seen = view;
    cells.next =
        addButton(view, "MicroscopeBack", "kit/button-green", "Next", [seen] { closeCloseUp(seen); }).at(0, -590).hidden();
    hint().pull(lens, {150, 200});
    constexpr float patience = 10; // seconds, until he is shown where it is
    Vec2 start = lens.position;
    bool moved = false;
    // `seen` is tested first because `cells` lives on the view and must not be read once that is
    // gone.
    for (float time = 0; seen && cells.lens->canMove; time += float(stepLength)) {
        if (!moved && distance(lens.position, start) >= 60) moved = true, hint().off(); // now he knows how
        // True in just one step, the one in which the time passes 10 seconds, so the hint is given
        // once. It comes even if the lens has been moved.
        if (time < patience && time + float(stepLength) >= patience) hint().lead(lens, ill);
        co_await nextStep();
    }
    while (seen) co_await nextStep();
}

// ---- A slide: blood goes onto it, and it goes under the microscope

static void addSlide(Scene& scene, Tray& tray, float microscope, float x) {
    // The two x values say where things stand at first: 900 and 800 are off to the side until
    // showReaction brings them in, while 190 and -105 are their working places.
    Object& machine = stand(scene, "Microscope", "microscope", microscope);
    machine.image("InMachine", lab + "microscope-slide").hidden();
    Tool& slide = addTool(tray, "Slide", {.held = lab + "slide", .reach = 50});
    slide.held->image("SlideBlood", lab + "slide-blood").at(30, 0).scaled(0);
    // Moved out of the tray before it is placed, as the coordinates are meant for the scene.
    slide.object.moveTo(scene);
    slide.object.at(x, bench + 22);
    slide.stay(scene);
    // The tray was furnished for two tools. With the slide gone, its count starts afresh with one
    // place, for the syringe.
    tray.places = 1, tray.taken = 0; // it lies on the bench
}

// Needs a syringe filled by drawFromBottle. The blood on the slide was made at scale 0 and grows
// when the step is done.
static StepEntry pushOntoSlide() {
    return syringe(
               {.spots = {{.at = {30, 20}, .turned = hangs, .size = 0.8f, .name = "glass", .area = {200, 120}, .on = "Slide"}},
                .content = "syringe/blood",
                .plunger = Plunger::ByPull,
                .depth = 0,
                .flows = "injection/injection-bottle"})
        .then([] { (*game().scene)["SlideBlood"].grow(1).in(0.3f); });
}

// The slide in the hand vanishes and the hidden "InMachine" picture appears in its stead, so the
// two are not seen together.
static StepEntry slideIntoMicroscope() {
    return put({.tool = "Slide",
                .spots = {{.at = {-40, -85}, .size = 0.5f, .name = "machineGlass", .area = {220, 130}, .on = "Microscope"}},
                .vanishes = true,
                .sound = "injection/glass-plate"})
        .then([] { (*game().scene)["InMachine"].show(); });
}

static Tray& furnishLaboratory(Scene& scene) {
    addBackground(scene, "rooms/laboratory");
    furnishRoom(scene, "What is in my\nblood? Let's see!");
    return addTray(scene, 2);
}

// Bottle first, everything else waiting off to the side. The syringe is filled twice, once for the
// tubes and once for the slide.
const SceneEntry bloodGroup("BloodTest3_Injection", [](Scene& scene) {
    chosenPatient(2, 5);
    Tray& tray = furnishLaboratory(scene);
    addBottle(scene, 0);
    addTubes(scene, 900);
    addSlide(scene, tray, 900, 800);
    treat(scene, tray,
          {
              drawFromBottle(),
              happens("Tubes", bringTubes),
              dropIntoTubes(),
              happens("Reaction", showReaction),
              drawFromBottle(),
              pushOntoSlide(),
              slideIntoMicroscope(),
              happens("Look", lookThroughMicroscope),
          })
        .finished += leadsTo("GamePlay4_Injection");
});

static Routine medicineIsReady() { return tell({.name = "Medicine", .words = "The right medicine is ready.", .label = "Next"}); }

// No tubes here, so bottle, microscope and slide stand at their working places from the start.
const SceneEntry bloodOfTheLastPatients("GamePlay3_BD_Injection", [](Scene& scene) {
    chosenPatient(6, 8);
    Tray& tray = furnishLaboratory(scene);
    addBottle(scene, besideMicroscope);
    addSlide(scene, tray, 190, -105);
    treat(scene, tray,
          {
              drawFromBottle(),
              pushOntoSlide(),
              slideIntoMicroscope(),
              happens("Look", lookThroughMicroscope),
              happens("Medicine", medicineIsReady),
          })
        .finished += leadsTo("GamePlay4_BD_Injection");
});
} // namespace Injection
