// The first day: hair is taken from the back of the head, with a strip of skin or one by one, and planted at the bald front.
#include "kit/kit.h"
#include "kit/syringe.h"
#include "modes/hair_transplant/day.h"
#include "modes/hair_transplant/grafts.h"
#include "modes/hair_transplant/potion.h"
#include "modes/hair_transplant/steps.h"

namespace HairTransplant::Surgery {
namespace {
// Only the numbers of the stages, not their order in time: the strip goes from Front to Behind,
// then Grafts, then back to Front.
enum Stage { Front, Grafts, Behind };

// From there the hair is taken.
constexpr Vec2 strip{0, 97};
// Places at the back of the head are given from the strip's middle, so moving strip moves the
// tools and the pictures together.
Vec2 onStrip(float x, float above = 0) { return strip + Vec2{x, above}; }
// The cut along it bows upwards.
Spot onCut(float x, float above = 0) {
    // A parabola: 8 above the line in the middle, 8 below it at x = 180 or -180. The turn follows
    // its slope, which is about 10 degrees at the ends, as 180 / 18 gives.
    return {.at = onStrip(x, above + 8 - 16 * x * x / (180 * 180)), .turned = -x / 18, .size = 0.55f};
}

// ---- At the front

// Where the new hair will begin.
StepEntry drawHairline() {
    return visit({.tool = "Marker",
                  .look = {.held = tools + "marker"},
                  .spots = {{{-212, 62}, 48}, {{-120, 136}, 27}, {{0, 164}}, {{120, 136}, -27}, {{212, 62}, -48}},
                  .leaves = tools + "mark",
                  .seconds = 0.25f,
                  .sound = "cotton-rub"})
        .done([] { // for a moment one sees it
            // Must end at 0 again, because these hairs are really there only after planting, which
            // brings them back for good.
            Object& hair = the<Treatment>()->part("sprouts");
            hair.dissolve(0.6f).in(0.4f);
            hair.dissolve(0).after(1.1f).in(0.4f);
        });
}

// One list serves both drill and hair machine, so that each hair goes where a hole was made.
const std::vector<Vec2> baldPlaces{{-215, 110}, {-135, 185}, {-45, 210}, {45, 210},  {135, 185},
                                   {215, 110},  {165, 265},  {60, 310},  {-60, 310}, {-165, 265}};
const std::vector<Vec2> betweenLongHair{{-145, 175}, {-70, 210}, {0, 205}, {70, 210},
                                        {145, 175},  {60, 270},  {0, 320}, {-60, 270}};

// The part that both ways of taking hair share. It starts with its own onStage, so it can follow
// steps on whatever stage, and it ends the day at the front, where the patient's face is.
std::vector<StepEntry> plant(const std::string& who, const std::vector<Vec2>& places) {
    return {
        onStage(Front),
        happensAtTap("PotionTap", {.held = tools + "to-potions", .sizeInTray = 1.15f}, [](Step&) { return mixPotion(); }),
        pourPotion({{-140, 220}, {0, 290}, {140, 220}}),
        paint({.tool = "HoleMachine",
               .look = {.held = tools + "drill"},
               .places = places,
               .comes = "holes",
               .radius = 75,
               .hurts = true,
               .sound = "drill"}),
        paint({.tool = "HairMachine",
               .look = {.held = "hair_transplant/strip/" + who + "/hair-machine"},
               .places = places,
               .comes = "first-hairs",
               .goes = "holes",
               .radius = 75,
               .hurts = true,
               .sound = "hair_transplant/trimmer"})
            .done(dissolves({"Marker"}))
            .then([] {
                // The portrait takes on the look of day 2 while it is still day 1, so it matches
                // the large head. The pictures that open() made are reused.
                wearHair(*the<Patient>(), 2);
                the<Treatment>()->part("sprouts").dissolve(1).in(0.3f);
            }),
        gel({0, 285}),
        ice({0, 250}),
        pressedSpray({0, 250}),
    };
}

// ---- At the back of the head

StepEntry shave() {
    // Two rows of five. Neighbours are 92 apart and the trimmer reaches 58 to each side, so the
    // strokes overlap and no hair is left between them.
    std::vector<Vec2> places;
    for (float above : {26.0f, -26.0f})
        for (float x : {-185.0f, -92.0f, 0.0f, 92.0f, 185.0f}) places.push_back(onStrip(x, above));
    return paint({.tool = "Trimmer",
                  .look = {.held = tools + "trimmer"},
                  .places = places,
                  .comes = "shaved",
                  .radius = 58,
                  .sound = "hair_transplant/trimmer"});
}

StepEntry numb() { return syringe({.tool = "Injection", .spots = {{.at = onStrip(-120), .size = 0.8f}}, .presses = 3}).sleeps(); }

Action shows(Object& stage, const Names& parts) {
    // Runs long after this function has returned, so it holds a reference to the stage and its own
    // copy of the names.
    return [stage = Ref(stage), parts] {
        for (auto& part : parts) (*stage)[part].dissolve(1).in(0.4f);
    };
}

// A strip of skin with its hair is cut out and lifted off, and the place closed.
std::vector<StepEntry> takeStrip(Object& stage, const std::string& who) {
    // The pictures are made from the bottom up: the closed cut lies under the wound, and the wound
    // under the strip. So all can appear together after the knife, and each step uncovers the next
    // one by taking away what is above it.
    const std::string own = "hair_transplant/strip/" + who + "/";
    constexpr float closed[] = {-160, -80, 0, 80, 160};
    const Vec2 bleeds = onStrip(95, 8);
    stage.image("Lane", own + "lane").at(strip).alpha = 0;
    stage.image("Closed", own + "closed").at(strip).alpha = 0;
    // Kept for the stapler, which narrows it.
    Ref<Object> wound = stage.image("Wound", own + "wound").at(strip);
    stage.image("Blood", tools + "blood").at(bleeds).scaled(0.8f);
    stage.image("Strip", own + "flap").at(strip);
    Spots dirt =
        addTroubles(stage, "Dirt", {own + "bead"},
                    {onCut(-120, -20).at, onCut(-40, -20).at, onCut(40, -20).at, onCut(120, -20).at}, 1, {.area = {70, 70}});
    Spots staples;
    // Five staples, and the wound loses 0.2 of its height with each. If you change their number,
    // change that step too.
    for (float x : closed) staples.push_back(onCut(x));
    // What fades in after the cut. "Blood" is missing because it comes only when the strip is
    // picked up.
    const Names cutOut{"Lane", "Closed", "Wound", "Strip"};
    for (const char* part : {"Wound", "Blood", "Strip"}) stage[part].alpha = 0;

    return {
        shave(),
        numb(),
        trace({.tool = "Knife",
               .look = {.held = "instruments/knife"},
               .from = onStrip(-180),
               .to = onStrip(180),
               .leaves = own + "cut",
               .sound = "collision"})
            .then(shows(stage, cutOut))
            .then([stage = Ref(stage)] {
                // Waits the 0.4 seconds in which the cut-out strip fades in over them, so that no
                // bare skin shows in between.
                for (const char* part : {"KnifeMark", "shaved"}) (*stage)[part].dissolve(0).after(0.4f).in(0.1f);
            }),
        carry({.tool = "Tweezer",
               .look = {.held = "instruments/tweezers"},
               .pieces = {{.at = onStrip(-60), .area = {260, 110}, .clears = "Strip"}},
               .size = 0.95f,
               .dish = {-205, -330},
               .dishComes = true,
               .sound = "skin-remove",
               .lands = "metal-collision",
               .picked =
                   [blood = Ref(stage["Blood"])] {
                       // The blood wells up as the strip leaves its place, and is then what the
                       // next tool sucks away.
                       playSound("popup-woosh");
                       blood->dissolve(1).in(0.3f);
                   },
               .landed =
                   [](Object& piece) { // the dish comes and goes
                       piece.grow(0.5f).in(0.25f);
                       piece.move({0, 14}).in(0.4f).then([] { playSound("popup-woosh"); });
                   }}),
        suck("Blood", bleeds).then(seenLater(stage, dirt, 0)),
        staple(staples,
               [wound] {
                   // Counts down from 1 by 0.2, so the fifth staple closes it. The maximum keeps
                   // rounding from giving a height below 0, which would turn the picture over.
                   wound->grow({1, std::max(0.0f, wound->scale.y - 0.2f)}).in(0.3f);
               }),
        rub({.tool = "Cotton",
             .look = {.held = "instruments/pad"},
             .spots = dirt,
             .seconds = 0.8f,
             .soils = "general_hospital/tools/soil-juice"})
            .done([] { patientFeels(Patient::Calm); }),
        comb(onStrip(0, 90)),
    };
}

// The strip becomes nine grafts.
std::vector<StepEntry> cutGrafts(Object& stage, const std::string& who) {
    constexpr int grafts = 9;
    constexpr float wide = 58, top = 242;
    stage.image("Table", tools + "table");
    GraftMachine& machine = addMachine(stage, {190, -245});
    Harvest row{.tool = "HairTweezer", .sound = "hair_transplant/pull-out"};
    std::vector<Vec2> cuts;
    for (int i = 0; i < grafts; i++) {
        // Centred on 0: with nine grafts x goes from -232 to 232 in steps of 58.
        float x = wide * (float(i) - float(grafts - 1) / 2);
        std::string graft = "Graft" + std::to_string(i + 1);
        // Named like its picture, so that the tweezer takes the right one.
        row.grafts.push_back({.at = {x, 195}, .area = {50, 150}, .clears = graft});
        stage.image(graft, "hair_transplant/strip/" + who + "/graft").at(x, 190);
        // A cut lies between two grafts, so nine need eight: the first is halfway between -232 and
        // -174, at -203.
        if (i > 0) cuts.push_back({x - wide / 2, top});
    }
    // Made after the grafts and so drawn over them. The player sees one strip until all cuts are
    // made and it fades.
    stage.image("Whole", "hair_transplant/strip/" + who + "/strip").at(0, 190);
    // The first cut gives the knife its direction and length, 92 downwards. It is taken out of the
    // list so that it isn't cut twice.
    Vec2 first = cuts.front();
    cuts.erase(cuts.begin());
    return {
        trace({.tool = "GraftKnife",
               .look = {.held = "instruments/knife", .reach = 20},
               .from = first,
               .to = first - Vec2{0, 92},
               .then = cuts,
               .leaves = "hair_transplant/strip/" + who + "/slit"})
            .taken([] { logNextCut((*the<Treatment>())["GraftKnife"]); })
            .then(seenLater(stage, row.grafts, 0))
            .then([top = Ref(stage)] {
                for (const char* part : {"Marks", "Whole"}) (*top)[part].dissolve(0).in(0.4f);
            }),
        harvest(machine, row),
        closeMachine(machine),
    };
}

// Joins lists in their order. The order counts, because each onStage holds for all steps up to the
// next one.
std::vector<StepEntry> inARow(const std::vector<std::vector<StepEntry>>& parts) {
    std::vector<StepEntry> all;
    for (auto& part : parts) all.insert(all.end(), part.begin(), part.end());
    return all;
}
} // namespace

// Patients 1 and 3 are here and 2 has longHair below. Both are day 1, so a patient must be in just
// one of them.
const HairDay surgery({
    .number = 1,
    .patients = {1, 3},
    .room = "rooms/surgery",
    .steps =
        [](Stages& stages, const std::string& who) {
            // The front has to be built although the day soon leaves it, because drawing the
            // hairline and planting both work on its parts.
            addHead(stages.stage(Front), who);
            addHeadFromBehind(stages.stage(Behind), who);
            return inARow({{onStage(Front), drawHairline(), pause(0.6f), onStage(Behind)},
                           takeStrip(stages.stage(Behind), who),
                           {onStage(Grafts)},
                           cutGrafts(stages.stage(Grafts), who),
                           plant(who, baldPlaces)});
        },
});

// Her hair is long, and taken one by one.
const HairDay longHair({
    .number = 1,
    .patients = {2},
    .room = "rooms/surgery",
    .steps =
        [](Stages& stages, const std::string& who) {
            const std::string own = "hair_transplant/head/" + who + "/";
            addHead(stages.stage(Front), who);
            // Here the number Grafts means the back of the head: locks, hairs and machine share
            // one stage, and there is no table.
            Object& behind = stages.stage(Grafts);
            Object& head = addHeadFromBehind(behind, who);
            // Right below "shaved" and above the long hair. It is there from the beginning, under
            // the locks, and comes to light as they are cut.
            head.image("cropped", "hair_transplant/behind/" + who + "/cropped").toIndex(head["shaved"].index());
            Spots locks;
            // Two rows of six, shifted against each other by 40, about half of the 78 between
            // locks. The first stands at x = -215.
            for (Vec2 row : {Vec2{-20, -34}, Vec2{20, 22}})
                for (int i = 0; i < 6; i++) {
                    std::string lock = "Lock" + std::to_string(locks.size() + 1);
                    // Picture and spot share name and place, so that a cut removes the lock the
                    // player sees there.
                    locks.push_back({.at = onStrip(78 * (float(i) - 2.5f) + row.x, row.y), .area = {70, 90}, .clears = lock});
                    behind.image(lock, "hair_transplant/behind/" + who + "/lock").at(locks.back().at).scaled(0.95f);
                }
            behind.image("Trolley", tools + "trolley").at(205, -590);
            GraftMachine& machine = addMachine(behind, {205, -330});
            Harvest row{.tool = "HairTweezer2", .sound = "hair_transplant/pluck"};
            for (float x : {-175.0f, -105.0f, -35.0f, 35.0f, 105.0f, 175.0f}) {
                std::string hair = "Hair" + std::to_string(row.grafts.size() + 1);
                row.grafts.push_back({.at = onStrip(x, 10), .area = {60, 100}, .clears = hair});
                Image& graft = behind.image(hair, "hair_transplant/strip/" + who + "/sprout").at(onStrip(x, -14)).get<Image>();
                // Only the upper 52 percent of the picture is drawn.
                graft.fillFrom = Image::FromTop, graft.fill = 0.52f; // its root is still in the skin
            }
            // The tap does nothing itself: its routine ends at once, and the onStage after it
            // changes to the back of the head. The hair is cut and shaved before the single hairs
            // are taken, and plant() then returns to the front.
            return inARow({{
                               onStage(Front),
                               drawHairline(),
                               happensAtTap("BehindTap", {.held = tools + "to-behind", .sizeInTray = 0.9f},
                                            [](Step&) -> Routine { co_return; }),
                               onStage(Grafts),
                               cutLocks(locks),
                               shave().then(seenLater(behind, row.grafts, 0)),
                               numb(),
                               harvest(machine, row).then(shows(behind, {"combed"})),
                               closeMachine(machine),
                           },
                           plant(who, betweenLongHair)});
        },
});
} // namespace HairTransplant::Surgery
