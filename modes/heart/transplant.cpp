// How a heart is changed, from the first prick to the last bandage. Some go only a part of this way.
#include "chest.h"
#include "clock.h"
#include "kit/kit.h"
#include "kit/sound-controller.h"
#include "kit/syringe.h"
#include "shell/level-end.h"

namespace Heart {
static const std::string art = "heart/tools/", organs = "heart/organs/";

// ---- Beside the patient

// Slides in when it is shown. What it takes along is gone when it comes back.
class HS_Handtray : public Behaviour {
public:
    Vec2 place;

    Vec2 outside() const { return place + Vec2{place.x > 0 ? 500.0f : -600.0f, 0}; }
    void activated() override {
        object.position = outside();
        object.move(place).in(0.5f).ease(Ease::OutQuad);
        SoundController::PlayJhilriSound();
    }
    void TrayBack() {
        SoundController::PlayJhilriSound();
        object.move(outside()).in(0.5f).ease(Ease::InQuad).then([this] {
            for (auto& one : object.children) one->show(one->name == "Fixed");
            object.hide();
        });
    }
};

// Hangs between the machine and a pipe.
class Hose : public Behaviour {
public:
    Ref<Object> pipe;

    static void add(Object& machine, Vec2 port, Object& pipe, bool red) {
        for (bool shine : {false, true}) {
            Object& hose = machine.child("Fixed").at(port + Vec2{shine ? -3.0f : 0.0f, 0});
            hose.add<Line>([&](Line& line) {
                line.width = shine ? 7 : 20;
                line.colour = red ? rgb(shine ? 0xf58a92 : 0xc9405f) : rgb(shine ? 0x9dbdf7 : 0x5474c2);
            });
            hose.add<Hose>([&](Hose& one) { one.pipe = pipe; });
        }
    }

    void lateFrame() override {
        Line& line = object.get<Line>();
        line.points.clear();
        if (!pipe || !pipe->inScene()) return;
        Transform here = object.world().inverse() * pipe->world();
        Vec2 end = here * Vec2{0, -48}, before = here * Vec2{0, -150};
        for (float t = 0; t < 1.01f; t += 0.05f) {
            Vec2 down{0, 110}, a = down * t, b = mix(down, before, t), c = mix(before, end, t);
            line.points.push_back(mix(mix(a, b, t), mix(b, c, t), t));
        }
    }
};

// ---- The instruments

// Pliers and scissors: their halves snap around a hinge.
class HS_Pliers : public VisitStep {
public:
    Ref<Object> plier1, plier2;
    float before = 0.3f;

    static constexpr float apart = 13; // degrees

    void open(float degrees) {
        plier1->turn(degrees).in(0.2f);
        plier2->turn(-degrees).in(0.2f);
    }

protected:
    Routine move() override {
        co_await seconds(before);
        for (int cut = 0; cut < 2; cut++) {
            playSound(row.sound);
            open(-3);
            co_await seconds(0.2f);
            open(apart);
            co_await seconds(0.2f);
        }
    }
};
static StepEntry cut(const std::string& picture, float before, Visit row) {
    row.rests = true;
    return step<HS_Pliers>(row.tool, {.held = art + picture, .sizeInTray = 0.42f, .reach = 28}, row.spots, [=](HS_Pliers& step) {
        step.use(row);
        step.before = before;
        step.plier1 = step.tool->held->image("Left", art + picture + "-left").turned(step.apart);
        step.plier2 = step.tool->held->image("Right", art + picture + "-right").turned(-step.apart);
        letThrough(step.tool->object);
    });
}

// The ribcage stays where it is put, as large as it has to be there.
class HS_Skeleton : public Step {
    Routine work() override {
        if (lastOne()) playerIsDone();
        SoundController::PlayMetalSound();
        co_await seconds(0.3f);
        Object& place = *targets[0].object->parent;
        tool->object.grow(place.scale * targets[0].spot.size).in(0.3f);
        co_await seconds(0.3f);
    }
    Routine putAway() override {
        tool->stay(*targets[0].object->parent);
        co_return;
    }
};

// Lies in the opening. Each turn of its handle moves the arms apart, and later together again.
class HS_Strecher : public PutStep {
public:
    Ref<Chest> chest;
    Ref<Object> body, side, handle;
    int strecher_click = 0;
    bool isStrecherOpen = false;

    static constexpr int turns = 5;

    void OpenStrecher() {
        strecher_click += isStrecherOpen ? -1 : 1;
        if (strecher_click == turns) isStrecherOpen = true;
        SoundController::PlayScrewTightSound();
        handle->turn(-72.0f * float(strecher_click)).in(0.2f);
        place(std::lerp(Chest::afterCut, 1.0f, float(strecher_click) / turns), 0.2f);
    }
    void place(float wide, float seconds) {
        body->moveX(-230 * wide).in(seconds);
        side->moveX(230 * wide).in(seconds);
        if (itsTurn() || strecher_click > 0 || isStrecherOpen) chest->open(wide, seconds);
    }
    void leave() {
        tool->object.moveY(tool->object.position.y - 50).in(0.1f).ease(Ease::Linear);
        tool->object.moveX(900).after(0.11f).in(0.3f).ease(Ease::Linear);
        chest->open(0.3f, 0.5f);
    }
};

// Hooks into a side of something. A tap on it pulls that side away, or back again.
class HS_Jhilri : public Step {
public:
    Names sides;
    float way = 0; // outwards

    Routine work() override {
        playSound("collision");
        co_await seconds(0.35f);
        hint().tap(tool->object);
        co_await tool->tap();
        hint().off();
        if (lastOne()) playerIsDone();
        SoundController::PlayJhilriSound();
        Object& side = treatment->part(sides[size_t(at)]);
        float x = at == 0 ? -way : way;
        side.moveX(side.position.x + x).in(0.5f);
        tool->object.moveX(tool->object.position.x + x * 0.7f).in(0.5f);
        co_await seconds(0.6f);
    }
};
static StepEntry pullAside(const std::string& name, const std::string& what, float from, float way, const std::string& spot) {
    std::vector<Spot> spots;
    for (float side : {-1.0f, 1.0f})
        spots.push_back({.at = {side * from, 20}, .name = spot + (side < 0 ? "_left" : "_right"), .area = {90, 130}, .on = "Chest"});
    return step<HS_Jhilri>(name, {.held = art + "hook", .sizeInTray = 0.5f}, spots, [=](HS_Jhilri& step) {
        step.sides = {what + "Left", what + "Right"};
        step.way = way;
    });
}

// Massages the new heart until it beats.
class HS_Tongs : public Step {
public:
    Ref<Heart_Animation> heart;

    Routine work() override {
        if (lastOne()) playerIsDone();
        for (int squeeze = 0; squeeze < 5; squeeze++) {
            tool->held->grow({0.86f, 1}).in(0.3f);
            heart->object.grow({0.9f, 1.06f}).in(0.3f);
            co_await seconds(0.3f);
            tool->held->grow(1).in(0.3f);
            heart->object.grow(1).in(0.3f);
            co_await seconds(0.3f);
        }
        heart->StartHeartBeat();
        SoundController::PlayHeartBeat();
        co_await seconds(2);
    }
};

// The machine's pipes leave the chest again, each at a tap.
class HS_Pipes : public Step {
    Routine work() override {
        if (lastOne()) playerIsDone();
        SoundController::PlayCollisionSound();
        Object& pipe = *targets[size_t(at)].object->parent;
        pipe.moveTo(treatment->part("Machine"));
        pipe.move({-78 + 52 * float(at), 84}).in(0.3f).ease(Ease::InQuad);
        pipe.turn(0).in(0.3f);
        co_await seconds(0.3f);
        pipe.hide();
    }
};

class HS_Medicine : public Step {
    Routine work() override {
        if (lastOne()) playerIsDone();
        co_await seconds(0.5f);
        SoundController::PlayPyodineSound();
        for (int i = 0; i < 5; i++) { // along the stitches
            Object& wet = mark("injection/germ-hunt/antiseptic-spot", Chest::middle + Vec2{0, 170 - 85 * float(i)}).scaled(0);
            wet.grow(1).in(0.4f);
            wet.dissolve(0).after(1.5f).in(3.5f).realTime();
            tool->object.moveY(tool->object.position.y - 85).in(0.25f).ease(Ease::Linear);
            co_await seconds(0.25f);
        }
        co_await seconds(0.3f);
    }
};

// Rolls over the chest, from one side to the other.
class HS_Bandage : public Step {
    Routine work() override {
        if (lastOne()) playerIsDone();
        const Spot& here = targets[size_t(at)].spot;
        Object& strip = mark(art + "strip", here).scaled(1.16f);
        strip.get<Image>().fill = 0;
        co_await seconds(0.3f);
        float y = tool->object.position.y;
        tool->object.move({-300, y}).in(0.1f).ease(Ease::Linear);
        co_await seconds(0.1f);
        SoundController::PlayBandageSound();
        Tween(strip, Tween::Fill, {1, 0}).in(0.8f).ease(Ease::Linear);
        tool->object.move({300, y}).in(0.8f).ease(Ease::Linear);
        co_await seconds(0.9f);
    }
};

// ---- The way

static std::vector<Spot> row(const std::string& on, const std::string& name, Vec2 area, const std::vector<std::pair<Vec2, float>>& places) {
    std::vector<Spot> spots;
    for (auto& [at, turned] : places) spots.push_back({.at = at, .turned = turned, .name = name, .area = area, .on = on});
    return spots;
}

// Where the ribcage is joined to the ribs, and the heart to its vessels.
static std::vector<Spot> ribs(const std::string& name) {
    std::vector<std::pair<Vec2, float>> places{{{0, 222}, 90}};
    for (float side : {-1.0f, 1.0f})
        for (int i = 0; i < 5; i++) places.push_back({{118 * side, 170 - 80 * float(i)}, 0});
    return row("Bones", name, {56, 56}, places);
}
static std::vector<Spot> vessels(const std::string& name, float turned = 0) {
    return row("HeartPlace", name, {60, 60}, {{{-120, 120}, 62 + turned}, {{-36, 152}, 11 + turned}, {{47, 154}, -11 + turned}, {{124, 114}, -62 + turned}});
}

static Action fades(const Names& marks) {
    return [marks] { findFirst<Treatment>()->fade(marks); };
}

static std::vector<StepEntry> transplant(Chest& chest) {
    Scene& scene = *game().scene;
    auto beside = [&](const char* name, const char* picture, Vec2 place) -> HS_Handtray& {
        Object& made = scene.image(name, art + picture).at(place).hidden();
        letThrough(made);
        return made.add<HS_Handtray>([&](HS_Handtray& one) { one.place = place; });
    };
    HS_Handtray &tray = beside("HandTray", "hand-tray", {-150, -350}), &machine = beside("Machine", "machine", {245, -350});
    Object& beat = machine.object.image("Beat", art + "beat").at(0, -8).hidden();
    beat.get<Image>().takesHits = false;
    Tween(beat, Tween::Fill, {0, 0}).from().in(0.8f).ease(Ease::Linear).loop(Loop::Loop);
    Names blood;
    std::vector<Spot> bloodSpots;
    for (Vec2 place : {Vec2{-142, 120}, {146, 40}, {-140, -60}, {132, -130}}) {
        blood.push_back("Blood" + std::to_string(blood.size() + 1));
        chest.object.image(blood.back(), art + "blood").at(place).get<Image>().takesHits = false;
        chest.object[blood.back()].alpha = 0;
        bloodSpots.push_back({.at = place, .name = "knife_blood", .area = {80, 80}, .on = "Chest"});
    }
    Object& scar = chest.object.image("Scar", art + "scar");
    scar.get<Image>().takesHits = false;
    scar.alpha = 0;

    const Vec2 above = Chest::middle + Vec2{0, 212}, below = Chest::middle - Vec2{0, 212};
    std::vector<StepEntry> way{
        syringe({.tool = "Syringe", .spots = {{.at = Chest::middle + Vec2{-150, 130}, .turned = 25, .size = 0.8f, .name = "InjectionCollider"}},
                 .plunger = Plunger::ByPress, .presses = 5, .slowly = true}).then([] { patientFeels(Patient::Asleep); }),
        trace({.tool = "Marker", .look = {.held = art + "marker"}, .from = above, .to = below, .leaves = art + "line", .sound = "cotton-rub"}),
        trace({.tool = "Knife", .look = {.held = art + "knife"}, .from = above, .to = below, .leaves = art + "cut", .fastest = 2500})
            .then([&chest, blood] {
                findFirst<Treatment>()->fade({"Marker", "Knife"});
                chest.open(Chest::afterCut, 0.8f);
                for (auto& drop : blood) chest.object[drop].dissolve(1).in(0.8f);
            }),
        rub({.tool = "Tissue", .look = {.held = "eye/tools/tissue"}, .spots = bloodSpots, .times = 5, .marks = blood}),
        cut("cutter", 0.3f, {.tool = "Cutter", .spots = ribs("PlierCollider"), .leaves = art + "notch", .sound = "plier-cut"})
            .then([&tray] { tray.object.show(); }),
        step<HS_Skeleton>("Ribcage", {.held = organs + "ribcage", .reach = 40},
                          {{.turned = 80, .size = 0.5f, .name = "Handtray", .area = {260, 130}, .on = "HandTray"}},
                          [](HS_Skeleton& step) { step.tool->object.show(); }).lies({.on = "Bones"}).taken(fades({"Cutter"})).then([&tray] { tray.TrayBack(); }),

        step<HS_Strecher>("Spreader", {.held = art + "spreader", .reach = 60},
                          {{.at = Chest::middle, .name = "StrecherCollider", .area = {200, 200}}}, [&chest](HS_Strecher& step) {
                              Object& held = *step.tool->held;
                              step.row.sound = "metal-collision";
                              step.chest = chest;
                              step.body = held.image("Left", art + "spreader-left");
                              step.side = held.image("Right", art + "spreader-right");
                              step.handle = held.image("Handle", art + "spreader-handle").at(0, -264);
                              step.place(Chest::afterCut, 0);
                              letThrough(held);
                          }),
        taps({.name = "SpreaderHandle", .spot = {.at = {0, -264}, .area = {150, 130}, .on = "Spreader"}, .times = HS_Strecher::turns,
              .each = [] { findFirst<HS_Strecher>()->OpenStrecher(); }}),
        pullAside("MembraneHook", "Membrane", 90, 205, "JhilriCollider"),
        pullAside("LungHook", "Lung", 115, 170, "LungCollider"),

        cut("scissors", 0.5f, {.tool = "Scissors", .spots = vessels("ScissorCollider"), .leaves = art + "snip", .sound = "scissor-cutting"})
            .then([&chest] { chest.heart->StopHeartBeat(); }),
        carry({.tool = "Tongs", .look = {.held = art + "tongs", .sizeInTray = 0.38f},
               .pieces = {{.name = "TongCollider", .area = {130, 130}, .on = "HeartPlace"}}, .pictures = {"Heart"},
               .into = "HandTray", .sound = "collision", .lands = "metal-collision"})
            .taken(fades({"Scissors"})).done([&chest] { chest.heart->object.grow(0.55f).in(0.2f); }).then([&tray, &machine] { tray.TrayBack(), machine.object.show(); }),
    };
    for (int i = 0; i < 4; i++) {
        std::string pipe = "Pipe" + std::to_string(i + 1);
        Spot socket = vessels("PipeCollider")[size_t(i)], port{.at = {-78 + 52 * float(i), 120}, .size = 0.8f, .on = "Machine"};
        way.push_back(step<PutStep>(pipe, {.held = art + "pipe"}, {socket}, [&machine, port, i](PutStep& step) {
                          step.row.sound = "collision";
                          Hose::add(machine.object, port.at, step.tool->object, i % 2);
                      }).lies(port));
    }
    way.back() = way.back().then([&chest, &tray, &beat] { // the new heart comes; the old one's place is free for it
        beat.show();
        Object& heart = chest.heart->object;
        heart.moveTo(*chest.heartPlace);
        heart.at(0, 0).turned(0).scaled(1).hide();
        heart.get<Image>().picture = organs + "heart";
        tray.object.show();
    });
    std::vector<StepEntry> rest{
        put({.tool = "NewHeart", .look = {.held = organs + "heart"}, .spots = {{.name = "HeartParent", .area = {150, 150}, .on = "HeartPlace"}},
             .sound = "membrane-woosh"}).lies({.at = {0, -16}, .size = 0.55f, .on = "HandTray"}).then([&chest, &tray] {
            findFirst<Treatment>()->part("NewHeart").hide();
            chest.heart->object.show();
            tray.TrayBack();
        }),
        stepByHand<HS_Pipes>("PipesOut", {{.on = "Pipe1"}, {.on = "Pipe2"}, {.on = "Pipe3"}, {.on = "Pipe4"}})
            .then([&machine] { machine.TrayBack(); }),
        visit({.tool = "VeinNeedle", .look = {.held = art + "needle"}, .spots = vessels("SewVeinCollider", 90), .leaves = art + "stitch", .rests = true}),
        step<HS_Tongs>("MassageTongs", {.held = art + "tongs", .sizeInTray = 0.38f}, {{.name = "TongMassageCollider", .area = {130, 130}, .on = "HeartPlace"}},
                       [&chest](HS_Tongs& step) { step.heart = chest.heart; }),
        pullAside("LungReturn", "Lung", 200, -170, "LungBack").then([&tray] { tray.object.show(); }),
        step<HS_Skeleton>("RibcageBack", {.held = organs + "ribcage", .reach = 40}, {{.name = "SkeletonCut", .area = {150, 200}, .on = "Bones"}})
            .lies({.turned = 80, .size = 0.5f, .on = "HandTray"}).then([&chest, &tray] {
            tray.TrayBack();
            chest.bones->toIndex(chest.membranes[0]->index());
        }),
        visit({.tool = "Clips", .look = {.held = art + "clip", .sizeInTray = 1}, .spots = ribs("ClipCollider"), .leaves = art + "clip", .seconds = 0.1f, .sound = "tweezer-pick"}),
        pullAside("MembraneReturn", "Membrane", 205, -205, "JhilriBack"),
        again("SpreaderHandle").then([] { findFirst<HS_Strecher>()->leave(); }),
        visit({.tool = "SkinNeedle", .look = {.held = art + "needle"},
               .spots = row("Chest", "SewCutCollider", {90, 56}, {{{0, 192}, 0}, {{0, 128}, 0}, {{0, 64}, 0}, {{0, 0}, 0}, {{0, -64}, 0}, {{0, -128}, 0}, {{0, -192}, 0}}),
               .leaves = art + "stitch", .rests = true, .each = [&chest, &scar, sewn = 0]() mutable {
                   chest.open(0.3f - 0.3f * float(++sewn) / 7, 0.3f);
                   if (sewn == 7) scar.dissolve(1).in(0.3f);
               }}),
        step<HS_Medicine>("Antiseptic", {.held = "injection/germ-hunt/antiseptic", .worksWith = "injection/germ-hunt/antiseptic-open"},
                          {{.at = above, .turned = 140, .name = "MedicineCollider"}}),
        step<HS_Bandage>("Bandage", {.held = art + "roll"}, row("Chest", "BandageCollider", {420, 60}, {{{0, 222}, 0}, {{0, 148}, 0}, {{0, 74}, 0}, {{0, 0}, 0}, {{0, -74}, 0}, {{0, -148}, 0}, {{0, -222}, 0}})),
    };
    way.insert(way.end(), rest.begin(), rest.end());
    return way;
}

static std::vector<StepEntry> asFarAs(const std::string& last, Chest& chest) {
    std::vector<StepEntry> way = transplant(chest);
    way.erase(std::ranges::find(way, last, &StepEntry::name) + 1, way.end());
    return way;
}

const SurgeryLevel level4({
    .number = 4, .story = "The heart needs help. Open the chest and take the ribs out!",
    .steps = [](Chest& chest) { return asFarAs("Ribcage", chest); },
});

// For Lucy, whose sugar is too high for the clinic's remedies.
static std::vector<StepEntry> lookAtTheHeart(Chest& chest) { return asFarAs("LungHook", chest); }
const SurgeryLevel level2({.number = 2, .story = "Lucy can't take the capsule. Look at her heart!", .steps = lookAtTheHeart});
const SurgeryLevel level3({.number = 3, .story = "A stent can't help Lucy. Look at her heart!", .steps = lookAtTheHeart});

const SurgeryLevel level8({
    .number = 8, .story = "The old heart is tired. Change it before the time is up!",
    .steps = [](Chest& chest) {
        GpTimer& clock = addClock(*game().scene);
        std::vector<StepEntry> way = transplant(chest);
        way.front() = way.front().then([&clock] { clock.later<&GpTimer::BringBar>(1); });
        way.back() = way.back().done(calling<&GpTimer::BarBack>(clock));
        return way;
    },
});
} // namespace Heart
