// The second day: what troubles the scalp is found through a magnifying glass and cleared away, and the new hair grows strong.
#include "kit/kit.h"
#include "kit/sounds.h"
#include "kit/turns.h"
#include "modes/hair_transplant/day.h"
#include "modes/hair_transplant/steps.h"

namespace HairTransplant::ScalpCare {
namespace {
// The numbers are those that stage() and onStage() take, so they must count up from 0.
enum Stage { Whole, Scalp };

// What it finds comes to sight in its glass.
class Magnifier : public Step {
public:
    // Lies in the glass at its tip and is unseen until work() fades it in.
    Ref<Object> found;

    Routine work() override {
        playSound("collision");
        found->dissolve(1).in(0.4f);
        // Outlasts the fade of 0.4 seconds, so that the find swells only when it is fully seen.
        co_await seconds(0.5f);
        playSound("tool-found");
        swell(*found, 1.15f, 0.3f);
        patientFeels(Patient::Sad, 3);
        co_await seconds(1.2f);
    }
    Routine putAway() override {
        // The glass stays behind among the marks of this stage, and so disappears with it when the
        // curtain closes.
        tool->stay(*treatment->marks);
        co_await treatment->tray->clear(tool);
    }
};

// Hair in tufts, up to the round edge of the head. Each is by itself, so that it can grow.
void addTufts(Object& scalp, const std::string& own) {
    constexpr Vec2 middle{0, 116}; // of the head
    constexpr float radius = 452;
    Object& tufts = scalp.child("Tufts");
    // Eight rows of seven, 134 apart, with every other row shifted by 66, about half of that. The
    // rows go down from 536 to -206, and the last one is the hairline.
    for (int row = 0; row < 8; row++)
        for (int i = 0; i < 7; i++) {
            Vec2 place{134.0f * float(i - 3) + (row % 2 ? -33.0f : 33.0f) + randomFloat(-10, 10),
                       536 - 106 * float(row) + randomFloat(-10, 10)};
            // Only the upper half is round; below the middle all tufts stay. In the top row (33,
            // 536) is 421 from the middle and stays, (-369, 536) is 559 away and goes. The 60
            // beyond the radius let tufts reach over the edge, where the circle below cuts them
            // off.
            if (place.y > middle.y && distance(place, middle) > radius + 60) continue;
            addRocking(tufts.image(row == 7 ? "Hairline" : "Tuft", own + "weak").at(place), 1.5f, randomFloat(1.4f, 2));
        }
    seenThrough(tufts, scalp.child("Edge").circle(radius, middle).get<Collider>());
}

// Sweeps over the scalp, to and fro. Around it, wider and wider, the hair grows.
class UvLamp : public BeamStep {
public:
    // What a tuft turns into, chosen by its name. Both are set where the day lists its steps.
    Picture grown, hairline;

    Routine work() override {
        // Runs beside the beam's own work, which decides when the step is over.
        start<&UvLamp::sweep>();
        co_await BeamStep::work();
        patientFeels(Patient::Happy);
        co_await seconds(0.3f);
    }
    // Takes 0.5 + 3 * 1.25 = 4.25 seconds, just the beam's .seconds in the day below. Change both
    // together, or the lamp stops early or is still on its way at the end.
    Routine sweep() {
        co_await seconds(0.5f);
        for (Vec2 way : {Vec2{280, 130}, Vec2{-160, -80}, Vec2{280, -310}}) {
            tool->object.move(way).in(1.2f).ease(Ease::InOutSine);
            co_await seconds(1.25f);
        }
    }
    void everyFrame() override {
        BeamStep::everyFrame();
        if (!playerHasDone) return;
        tool->showAtWork(worksUnheld()); // steadily
        // Grows by 2.2 canvas units a frame: from 120 to 340 after 100 frames. It is turned into
        // world units for the comparison, since both positions are world positions.
        warm += 2.2f;
        for (auto& tuft : treatment->part("Tufts").children) {
            // A reference, so that setting it below changes the tuft itself.
            Picture& look = tuft->get<Image>().picture;
            const Picture& next = tuft->name == "Hairline" ? hairline : grown;
            // A tuft that already has its new picture is passed over, or it would start growing
            // again in each frame.
            if (look == next || distance(tuft->worldPosition(), tool->object.worldPosition()) > warm * canvasUnit) continue;
            look = next;
            tuft->scaled(0.4f).grow(1).in(0.8f).ease(Ease::OutBack);
        }
    }

private:
    float warm = 120; // so far around it
};

// Little monsters, each of which one tool drives away.
StepEntry clear(Object& scalp, const std::string& trouble, const std::vector<Vec2>& places, Beam tool) {
    for (Vec2 place : places) {
        // The picture and the spot's .clears need the same name, which is how the beam finds what
        // it clears: the first flake is "flake1". Numbers start anew with each kind.
        std::string one = trouble + std::to_string(tool.spots.size() + 1);
        addRocking(scalp.image(one, care + trouble).at(place), 5, randomFloat(0.8f, 1.2f));
        tool.spots.push_back({.at = place, .area = {110, 100}, .clears = one});
    }
    return beam(tool).with(refusesOtherTools);
}
StepEntry clearFlakes(Object& scalp) {
    return clear(scalp, "flake", {{-230, 300}, {90, 330}, {-60, 40}, {240, -150}},
                 {.tool = "Laser", .look = {.held = "instruments/laser", .sizeInTray = 0.6f}, .shrinks = true});
}
StepEntry clearGrease(Object& scalp) {
    return clear(scalp, "grease", {{-250, 90}, {110, 130}, {-40, -290}},
                 {.tool = "Shower",
                  .look = {.held = care + "shower"},
                  .cloud = "kit/drop",
                  .cloudSize = 0.8f,
                  .jet = "kit/drop",
                  .jetDirection = -125,
                  .sound = "hair_transplant/shower"});
}
StepEntry clearItch(Object& scalp) {
    return clear(scalp, "itch", {{235, 260}, {-90, 190}, {-210, -170}, {60, -110}},
                 {.tool = "Steamer", .look = {.held = care + "steamer"}, .cloud = "kit/smoke", .sound = "hair_transplant/steam"});
}

StepEntry lookThroughGlass(const std::string& scalp) {
    return step<Magnifier>("MagGlass", {.held = care + "magnifier"},
                           {{.at = {0, 250}, .name = "MagCollider", .area = {300, 180}}}, [=](Magnifier& glass) {
                               // Hung on the glass in the hand, so that it moves with it. The
                               // flake is a child of this picture and fades in together with it.
                               glass.found = glass.tool->held->image("Found", scalp + "found").at(glass.tool->tip());
                               glass.found->image("Flake", care + "flake").scaled(0.72f);
                               glass.found->alpha = 0;
                           });
}
} // namespace

const HairDay scalpCare({
    .number = 2,
    .patients = {1, 2, 3},
    .room = "rooms/clinic",
    .steps = [](Stages& stages, const std::string& who) -> std::vector<StepEntry> {
        const std::string own = "hair_transplant/scalp/" + who + "/";
        // On the first day these end up visible; a new head has them at alpha 0.
        addHead(stages.stage(Whole), who)["sprouts"].alpha = 1;
        // At the place of the magnifier's target, so that the player is led to it.
        addRocking(stages.stage(Whole).image("Speck", care + "flake").at(0, 250).scaled(0.32f), 9,
                   1); // too small to be seen well
        Object& scalp = stages.stage(Scalp);
        addHead(scalp, who).at(0, -335).scaled(1.1f); // he looks out below it
        for (const char* part : {"scalp", "sore-scalp"}) scalp.image(part, own + part);
        // Order matters from here on: tufts over the scalp, the sides over the tufts, and the
        // monsters, which the steps add, over all of these.
        addTufts(scalp, own);
        scalp.image("sides", own + "sides");
        return {
            onStage(Whole),
            lookThroughGlass(own),
            onStage(Scalp),
            clearFlakes(scalp),
            clearGrease(scalp),
            clearItch(scalp),
            step<UvLamp>(Beam{.tool = "UVLamp",
                              .look = {.held = care + "uv-lamp", .worksWith = care + "uv-lamp-on"},
                              .spots = {{.at = {-150, 250}, .name = "UVCollider", .area = {260, 220}, .clears = "sore-scalp"}},
                              .seconds = 4.25f,
                              .alone = true},
                         [own](UvLamp& lamp) { lamp.grown = own + "strong", lamp.hairline = own + "hairline"; }),
        };
    },
});
} // namespace HairTransplant::ScalpCare
