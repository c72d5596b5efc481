// How a heart is changed, from the first prick to the last bandage. Some levels go only a part of this way.
#include "clock.h"
#include "kit/kit.h"
#include "kit/syringe.h"
#include "slow-down.h"
#include "surgery-tools.h"

namespace Heart::Transplant {
static const std::string art = "heart/tools/";

static Action hides(const Names& parts) {
    // The names are copied, and the parts looked up only when the action runs: while the table is
    // built, many tools are not there yet.
    return [parts] {
        for (auto& name : parts) the<Treatment>()->part(name).hide();
    };
}

// Builds the whole way, even for levels that play only its beginning. The tray, the machine and
// the heart are objects of the scene, so the actions may hold on to them after this function has
// returned. The names of the rows matter: asFarAs() cuts the way by them, and again() and hides()
// look them up.
static std::vector<StepEntry> transplant(Chest& chest) {
    HandTray& tray = addHandTray(*game().scene);
    HeartMachine& machine = addHeartMachine(*game().scene);
    BeatingHeart& heart = *chest.heart;
    const Action bringTray = calling<&HandTray::comes>(tray), trayBack = calling<&HandTray::goes>(tray),
                 bringMachine = calling<&HandTray::comes>(machine), machineBack = calling<&HandTray::goes>(machine);

    // Both ends of the cut lie 212 from the middle, so the line of the marker and that of the
    // knife cover each other.
    const Vec2 top = Chest::middle + Vec2{0, 212}, bottom = Chest::middle - Vec2{0, 212};
    const Spot asleep{.at = Chest::middle + Vec2{-150, 130}, .turned = 25, .size = 0.8f, .name = "InjectionCollider"};
    // Serves twice: as the goal when the ribcage is taken out, and as the place where it lies
    // ready when it is put back.
    const Spot onTray{.at = {24, 0}, .turned = 90, .size = 0.56f, .name = "Handtray", .area = {260, 130}, .on = "HandTray"};
    const ToolLook needle{.held = "instruments/needle"}, tongs{.held = art + "tongs", .sizeInTray = 0.38f};
    Spots openEnds = Chest::vessels("PipeCollider", 180), cut;
    for (auto& end : openEnds) end.area = {36, 36}; // a pipe may pass one on its way to the next
    // Seven stitches, from 192 down to -192. Sew works out from these heights which part of the
    // skin is still open.
    for (float y = 192; y > -200; y -= 64)
        cut.push_back({.at = {0, y}, .turned = -90, .name = "SewCutCollider", .area = {90, 56}, .on = "Chest"});

    // A row's then() prepares what the next one needs, so rows can't change places freely. The
    // ribs have to be cut before the cage is lifted, the spreader placed before its handle is
    // wound, and the pipes put in before becomesNew changes the heart. The same heart object
    // serves as the old and the new one: the tongs clear it away, and it is shown again when
    // NewHeart has been put in its place.
    return {
        // The chest is opened,
        syringe({.tool = "Syringe",
                 .spots = {asleep},
                 .plunger = Plunger::ByPress,
                 .counts = calmPresses,
                 .enters = "level-2-injection"})
            .sleeps(),
        trace({.tool = "Marker",
               .look = {.held = art + "marker"},
               .from = top,
               .to = bottom,
               .leaves = art + "line",
               .sound = "cotton-rub"}),
        trace({.tool = "Knife",
               .look = {.held = "instruments/knife"},
               .from = top,
               .to = bottom,
               .leaves = art + "cut",
               .waits = hastyStroke})
            .then(hides({"Marker", "Knife"}))
            .then(calling<&Chest::cutOpen>(chest)),
        rub({.tool = "Tissue",
             .look = {.held = "eye/tools/tissue"},
             .spots = chest.blood,
             .soils = "general_hospital/tools/soil-juice"}),
        cutRibs().then(bringTray),
        ribcage("Ribcage", onTray).lies({.on = "Cage"}).then(trayBack),
        Spreader::use(chest),
        Spreader::winds(),
        hook({.tool = "MembraneHook", .what = "Membrane", .spots = "JhilriCollider", .from = 90, .to = 300}),
        hook({.tool = "LungHook", .what = "Lung", .spots = "LungCollider", .from = 115, .to = 150}),

        // the heart is changed, while a machine does its work,
        snip({.spots = Chest::vessels("ScissorCollider"), .leaves = art + "snip"})
            .then(calling<&BeatingHeart::stopBeating>(heart)),
        carry({.tool = "Tongs",
               .look = tongs,
               .pieces = {{.name = "TongCollider", .area = {130, 130}, .on = "HeartPlace", .clears = "Heart"}},
               .size = 1,
               .into = "HandTray",
               .sound = "collision",
               .lands = "metal-collision"})
            .taken(dissolves({"Scissors"}))
            .done([&heart] {
                // The old heart lies on the tray smaller and on its side, at 0.6 of its size and
                // turned by 70.
                heart.object.grow(0.6f).in(0.2f);
                heart.object.turn(70).in(0.2f);
            })
            .then(trayBack)
            .then(bringMachine),
        machine.pipesIn(openEnds)
            .then(calling<&HeartMachine::beats>(machine))
            .then(calling<&BeatingHeart::becomesNew>(heart))
            .then(bringTray),
        put({.tool = "NewHeart",
             .look = {.held = "heart/organs/heart"},
             .spots = {{.name = "HeartParent", .area = {150, 150}, .on = "HeartPlace"}},
             .sound = "membrane-woosh"})
            .lies({.at = {0, -16}, .size = 0.55f, .on = "HandTray"})
            .then(hides({"NewHeart"}))
            .then([&heart] { heart.object.show(); })
            .then(trayBack),
        machine.pipesOut().then(machineBack),
        visit({.tool = "VeinNeedle", .look = needle, .spots = Chest::vessels("SewVeinCollider"), .leaves = "instruments/stitch"}),
        massage(chest),

        // and everything goes back to its place.
        hook({.tool = "LungReturn", .what = "Lung", .spots = "LungBack", .from = 150}).then(bringTray),
        ribcage("RibcageBack", {.name = "SkeletonCut", .area = {150, 200}, .on = "Cage"}).lies(onTray).then(trayBack),
        clips(Chest::joints("ClipCollider")).then(calling<&Chest::coverBones>(chest)),
        hook({.tool = "MembraneReturn", .what = "Membrane", .spots = "JhilriBack", .from = 150}),
        again("SpreaderHandle").then([] { the<Spreader>()->takeOut(); }),
        sewSkin(chest,
                {.tool = "SkinNeedle", .look = {.held = "instruments/needle"}, .spots = cut, .leaves = "instruments/stitch"}),
        antiseptic(),
        bandageChest(chest).wakes(),
    };
}

// Keeps the rows up to and including the one named last. That name has to be in the table:
// otherwise find() yields the end, and one step beyond it is no valid position.
static std::vector<StepEntry> asFarAs(const std::string& last, Chest& chest) {
    std::vector<StepEntry> way = transplant(chest);
    way.erase(std::ranges::find(way, last, &StepEntry::name) + 1, way.end());
    return way;
}

// Ends when the ribcage lies on the tray; the spreader and all that follows are dropped.
const SurgeryLevel level4({
    .number = 4,
    .story = "The heart needs help. Open the way to it!",
    .steps = [](Chest& chest) { return asFarAs("Ribcage", chest); },
});

// For Iris, whose sugar is too high for the clinic's remedies.
static std::vector<StepEntry> lookAtTheHeart(Chest& chest) { return asFarAs("LungHook", chest); }
// Levels 2 and 3 share their steps and differ only in the story. Both go as far as the lungs being
// pulled aside, which bares the heart.
const SurgeryLevel level2({.number = 2, .story = "The capsule was too weak. Look at Iris's heart!", .steps = lookAtTheHeart});
const SurgeryLevel level3({.number = 3, .story = "A stent can't help Iris. Look at her heart!", .steps = lookAtTheHeart});

const SurgeryLevel level8({
    .number = 8,
    .story = "The heart is tired. Change it before time is up!",
    .steps =
        [](Chest& chest) {
            // The countdown belongs to the scene, so the callbacks below may keep a reference to
            // it.
            Countdown& clock = addCountdown(*game().scene);
            std::vector<StepEntry> way = transplant(chest);
            // Time doesn't run during the first injection: the clock is started by a delayed call
            // once that row is done. The last row, the bandage, ends it. Both are tied to the ends
            // of the table, so rows may be added between them without a change here.
            way.front() = way.front().then([&clock] { clock.later<&Countdown::begin>(1); });
            way.back() = way.back().done(calling<&Countdown::end>(clock));
            return way;
        },
});
} // namespace Heart::Transplant
