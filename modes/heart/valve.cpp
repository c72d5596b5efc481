// Level 6: a worn valve of the heart is cut out, and a new one sewn in.
#include "close-ups.h"
#include "kit/kit.h"
#include "surgery-tools.h"

namespace Heart {
constexpr Vec2 ring{0, 80}; // that holds the valve

// Between two stitches the needle lies where it has sewn last.
class ValveNeedle : public VisitStep {
    // Settles the needle on the current spot and marks that spot treated at once, with no wait for
    // the finger. The five stitches have x = 0, 186, 115, -115 and -186, so only the second is
    // past 150 and gets the turn of -55.
    Routine byHand() override {
        float turned = here().spot.at.x > 150 ? -55 : 0; // down, where there is room for it
        layDown();
        tool->settle(here().object->worldPosition() / canvasUnit, turned, 1, 0.1f);
        setTreated(size_t(at));
        co_return;
    }
    Routine move() override {
        co_await VisitStep::move();
        tool->stay(*treatment->tray->layer);
    }
    // The home and the dwelling are changed before the base class's putAway() is called, so that
    // it already works with the new values.
    Routine putAway() override {
        tool->home = {};
        tool->livesIn = treatment->tray->object;
        return VisitStep::putAway();
    }
};

// The new valve sits: the clips that have held its place open are taken off.
class TakesClipsOff : public Step {
    // The sign of the spot's x picks the clips: with side -1 a clip at x = -233 gives 233 and is
    // taken, while one at 233 gives -233 and is skipped. A clip that isn't found is skipped, too.
    Routine work() override {
        playSound("tweezer-pick");
        float side = here().spot.at.x > 0 ? 1 : -1;
        for (const char* name : {"bottomClip", "bottomClipMark"}) {
            Object* clip = treatment->marks->find(name);
            if (!clip || clip->position.x * side < 0) continue;
            clip->moveX(clip->position.x + 120 * side).in(0.5f).ease(Ease::InQuad);
            // The fade starts at 0.2 and lasts 0.3 seconds, so it ends together with the slide,
            // just when the wait below is over.
            clip->dissolve(0).after(0.2f).in(0.3f);
        }
        co_await seconds(0.5f);
    }
};

static std::vector<StepEntry> changeValve(Object& view) {
    view.image("Chamber", closeUps + "chamber");
    view.image("ValveHeld", closeUps + "valve-worn").at(ring);
    for (float side : {1.0f, -1.0f})
        view.image(side > 0 ? "ThreadAbove" : "ThreadBelow", closeUps + "thread").at(ring + Vec2{0, 186 * side});
    HandTray& sideTray = addHandTray(view);
    const std::string fresh = closeUps + "valve-fresh";
    const Spot valve{.at = ring, .name = "damagedValve", .area = {200, 200}};
    auto beside = [](Vec2 way, float size) { return Spot{.at = ring + way, .turned = 90, .size = size, .name = "damagedValve"}; };
    // The copy is made before the renaming: clips keep the name damagedValve, and only the spots
    // for taking them off become clip1 and clip2.
    Spots clips{beside({-233, 0}, 1.6f), beside({233, 0}, 1.6f)}, placed = clips;
    placed[0].name = "clip1", placed[1].name = "clip2";
    Spots threads{beside({0, 186}, 1), beside({0, -186}, 1)};
    threads[0].clears = "ThreadAbove", threads[1].clears = "ThreadBelow";
    Spots stitches;
    for (int i = 1; i <= 5; i++) {
        // The first stitch is at 198 + 72 = 270 degrees, straight below the middle at {0, -116},
        // and is itself turned by 180. Five steps of 72 close the circle.
        float turned = 198 + 72 * float(i), angle = turned * std::numbers::pi_v<float> / 180;
        stitches.push_back({.at = ring + Vec2{std::cos(angle), std::sin(angle)} * 196,
                            .turned = turned - 90,
                            .name = "stitch" + std::to_string(i),
                            .area = {70, 70}});
    }
    Visit sew{.tool = "needle", .look = {.held = "instruments/needle"}, .spots = stitches, .leaves = "instruments/stitch"};
    // The entries stand in the order of play. Later steps find earlier things by tool name:
    // TakesClipsOff looks for bottomClip, and the last pulse for bottomNewPipe, so a renamed tool
    // must be renamed there as well. That pulse keeps a reference to the view, which has to
    // outlive the steps.
    return {
        spray({.tool = "bottomSpray",
               .look = {.held = "instruments/spray", .sizeInTray = 0.45f},
               .spots = {valve},
               .first = 0.5f,
               .each = 0.2f,
               .pause = 0.2f}),
        put({.tool = "bottomClip", .look = {.held = tools + "clip", .sizeInTray = 1}, .spots = clips, .sound = "collision"}),
        snip({.tool = "bottomScissor", .spots = threads, .leaves = closeUps + "thread-cut", .snips = 4}),
        carry({.tool = "bottomTweezer",
               .look = {.held = "instruments/tweezers"},
               .pieces = {{.at = ring, .name = "tweezerCollider", .area = {160, 160}, .clears = "ValveHeld"}},
               .size = 0.8f,
               .into = "HandTray",
               .lands = "metal-collision",
               .landed = [](Object& worn) { worn.move({}).in(0.2f), worn.grow(0.42f).in(0.2f); }})
            .taken(dissolves({"bottomScissor"}))
            .then(calling<&HandTray::goes>(sideTray)),
        put({.tool = "bottomNewPipe", .look = {.held = fresh, .sizeInTray = 0.33f}, .spots = {valve}, .sound = "collision"}),
        stepByHand<TakesClipsOff>("clipsOff", placed),
        step<ValveNeedle>(sew),
        drip({.tool = "dropper", .spots = {valve}}).then([&view] { addPulse(view["Marks/bottomNewPipe"], 1.06f); }),
    };
}

const SurgeryLevel level6({
    .number = 6,
    .story = "A heart valve is worn out. Put in a new one!",
    .open = true,
    .steps = [](Chest&) -> std::vector<StepEntry> { return {lookThroughWindow("HeartAorta", changeValve)}; },
});
} // namespace Heart
