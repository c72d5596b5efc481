// Level 5: fat blocks one of the heart's arteries, not the same one for everybody. The player clears it with laser, vacuum
// and drops.
#include "close-ups.h"
#include "department.h"
#include "kit/kit.h"
#include "kit/sounds.h"
#include "kit/turns.h"

namespace Heart {
namespace {
struct Artery {
    Vec2 lump;             // on the heart
    std::vector<Vec2> way; // along it, from above
};
// An artery's index plus one is the number of its pictures, artery-1 to artery-3 and way-1 to
// way-3, so the order here must match them. Each way needs six points, because clear() reads up to
// way[5].
const Artery arteries[] = {
    {{-196, 27}, {{-61, 321}, {53, 200}, {118, 88}, {77, -111}, {-22, -232}, {-76, -340}}},
    {{139, -140}, {{15, 300}, {-9, 150}, {-13, -12}, {201, -183}, {29, -216}, {22, -350}}},
    {{252, 30}, {{61, 321}, {-53, 200}, {-118, 88}, {-77, -111}, {22, -232}, {76, -340}}},
};

// Sucks in what it is held at. The lump is seen in its hose.
class Vacuum : public VisitStep {
public:
    Ref<Object> bulge;

    void over(size_t target) override {
        playUnlessPlaying(row.sound);
        wobble(target, true);
        // The clot shrinks with the time already served: at half of keepFor it has 0.8 of its
        // size, at the end 0.6. move() takes away the rest.
        targets[target].clears->scaled(1 - 0.4f * targets[target].kept / keepFor);
    }
    void left(size_t target) override { wobble(target, false); }
    Routine move() override {
        here().clears->grow(0).in(0.2f);
        co_await seconds(0.1f);
        // One bulge serves for all clots, so each time it is put back to the hose's mouth at size
        // zero before it grows.
        bulge->at(0, -150).scaled(0).grow(1).in(0.3f);
        co_await seconds(0.3f);
        bulge->moveY(-1000).in(0.5f).ease(Ease::Linear);
        // A little longer than the bulge's flight of 0.5 seconds, so that it doesn't vanish on its
        // way.
        co_await seconds(0.6f);
        bulge->scaled(0);
    }

private:
    void wobble(size_t target, bool on) { targets[target].clears->get<RotationTween>().enable(on); }
};

StepEntry vacuum(Object& view, const Spots& clots) {
    // The rocking is added switched off; wobble() turns it on just for the clot under the hose.
    for (auto& clot : clots) addRocking(view[clot.clears], 9, 0.12f).enabled = false;
    const std::string picture = closeUps + "vacuum";
    Visit row{.tool = "Vacuum",
              .look = {.held = picture, .inTray = picture, .sizeInTray = 0.5f, .turned = 50},
              .spots = clots,
              .sound = "heart/suction"};
    return step<Vacuum>(row,
                        [picture](Vacuum& step) {
                            step.tool->held->image("Hose", picture + "-hose").at(0, -590);
                            step.bulge = step.tool->held->image("Bulge", picture + "-bulge").scaled(0);
                        })
        .kept(3);
}

std::vector<StepEntry> clear(Object& view, int number) {
    const std::vector<Vec2>& way = arteries[number].way;
    view.image("Artery", closeUps + "artery-" + std::to_string(number + 1));
    // The three kinds take turns along the artery: from above come fat, clot, sore, and then the
    // same again. Each tool therefore has two places to visit.
    Spots sores = addAilments(view, "sore", "DropperCollider", {way[2], way[5]});
    Spots fats = addAilments(view, "fat", "LaserCollider", {way[0], way[3]});
    Spots clots = addAilments(view, "clot", "VaccumCollider", {way[1], way[4]});
    return {
        beam({.tool = "Laser", .look = {.held = "instruments/laser"}, .spots = fats, .seconds = 3, .bar = true}),
        vacuum(view, clots).with(refusesOtherTools),
        drip({.spots = sores}).with(refusesOtherTools),
    };
}

class BlockedArtery : public Step {
public:
    Ref<Object> heart;
    int number = 0;

    Routine byHand() override {
        layDown();
        playSound("popup-woosh");
        co_await lookCloser("ArteryPopup", "heart/close-ups/view", 1, [this](Object& view) {
            std::vector<StepEntry> steps = clear(view, number);
            // The work is done in the inner window, so its last step reports this step's last move
            // as well. The heart is healed behind it once that step is over. byHand() waits for
            // the window, so this step is still there for both calls.
            steps.back() = steps.back().done([this] { playerIsDone(); }).then([this] { heal(*heart); });
            return announced(steps);
        });
        // Only now, with the window closed, does the lump count as treated and fade from the
        // heart.
        setTreated(size_t(at));
        here().clears->dissolve(0).in(0.6f);
    }
};

StepEntry findArtery(Object& view) {
    Object& heart = addBigHeart(view);
    for (size_t i = 1; i <= std::size(arteries); i++) heart.image("Way", closeUps + "way-" + std::to_string(i));
    // Patients 1 to 5 get the indices 0, 1, 2, 0, 1, so the fourth has the same artery blocked as
    // the first.
    int number = (Chosen::patient - 1) % int(std::size(arteries));
    Spots lump = addAilments(heart, "grump", "Artery", {arteries[number].lump});
    addPulse(heart[lump[0].clears], 1.15f);
    // The number is appended after the lump was made: for patient 5 the index is 1 and the spot is
    // called Artery2.
    lump[0].name += std::to_string(number + 1);
    lump[0].area = {130, 170};
    return stepByHand<BlockedArtery>("TapArtery", lump,
                                     [&heart, number](BlockedArtery& step) { step.heart = heart, step.number = number; });
}
} // namespace

const SurgeryLevel level5({
    .number = 5,
    .story = "Fat blocks an artery of this heart. Clear it!",
    .open = true,
    .steps = [](Chest&) -> std::vector<StepEntry> {
        return {lookThroughWindow("HeartBlock", [](Object& view) { return std::vector{findArtery(view)}; })};
    },
});
} // namespace Heart
