// What the camera shows: the fat goes, layer by layer and piece by piece, and then the spots of blood under it are healed.
#include "department.h"
#include "kit/curtain.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/sounds.h"
#include "kit/steps.h"

namespace FatSurgery {
static const std::string insideArt = "fat_surgery/inside/";

// Where three lumps of small pieces lie, and under each a spot of blood.
struct Layout {
    // Each array has three entries, one for each lump. The scene makes four pieces around every
    // lump, which gives the twelve of piecesOfASide; a change in either number must be matched in
    // the other, or the jar fills wrongly.
    Vec2 fat[3], spots[3];
};
static const Layout layouts[]{{{{7, 301}, {-105, 13}, {54, -387}}, {{7, 301}, {-105, 13}, {54, -387}}},
                              {{{75, 376}, {30, 13}, {126, -387}}, {{54, 379}, {14, 13}, {135, -369}}},
                              {{{-103, 376}, {-155, 13}, {63, -342}}, {{-124, 379}, {-150, 13}, {63, -333}}},
                              {{{33, 298}, {-20, -82}, {0, -387}}, {{33, 298}, {-21, -82}, {-9, -387}}}};

// It takes what both sides give.
constexpr int piecesOfASide = 12;
// The whole jar is 24 pieces. Three pieces on the left side give 3 / 24 = 0.125; on the right side
// the twelve of the left count too, so three give 15 / 24 = 0.625.
static float fatInJar(long pieces) { return float(pieces + (*Progress::leftIsDone ? piecesOfASide : 0)) / (2 * piecesOfASide); }

static void addJar(Scene& scene) {
    Object& jar = scene.image("Jar", insideArt + "jar").at(316, 385);
    Image& fat = jar.image("JarFat", insideArt + "jar-fat").at(0, -14).get<Image>();
    fat.fillFrom = Image::FromBottom, fat.fill = fatInJar(0);
    jar.image("Glass", insideArt + "jar-glass");
}

namespace {
// All pieces that it passes fly into it.
class Vacuum : public Step {
public:
    Vacuum() { wish.sweeps = true; }
    void everyFrame() override {
        bool runs = itsTurn() && tool->inHand();
        // The sound is touched only when the state changes, not on every frame: exchange stores
        // the new state and returns the old one to compare with.
        if (std::exchange(running, runs) != runs) runs ? loopSound("fat_surgery/vacuum") : stopSound("fat_surgery/vacuum");
    }
    Routine byHand() override {
        playSound("fat_surgery/click");
        tool->held->get<Image>().picture = tool->look.held = "suction/fat/tube-full";
        Object& piece = *here().clears;
        // The piece becomes a child of the tube, so it follows the hand while it flies to the tip
        // and shrinks.
        piece.moveTo(*tool->held);
        piece.move(tool->tip()).in(0.3f).ease(Ease::InQuad);
        piece.grow(0).in(0.35f).ease(Ease::InQuad);
        Object& jar = treatment->part("JarFat");
        // The present piece isn't marked as treated until the next line, hence the + 1. With three
        // pieces treated on the left side, the fourth raises the level to 4 / 24. If the order
        // were turned round, it would be counted twice.
        Tween(jar, Tween::Fill, {fatInJar(std::ranges::count(targets, true, &Target::treated) + 1), 0}).in(0.4f);
        setTreated(size_t(at));
        co_return;
    }
    Routine putAway() override {
        // The last piece needs 0.35 seconds to shrink, and it hangs on the tube, so the tube must
        // stay that long.
        co_await seconds(0.4f); // until the last one is in
        co_await Step::putAway();
    }

private:
    bool running = false;
};
} // namespace

// The first visit marks the left side, the second the right one. The flag must be set before
// leaving, because the operating room decides by it which side to bandage.
static void backToOperation() {
    using namespace Progress;
    (*leftIsDone ? rightIsDone : leftIsDone) = true;
    leaveFor("FatGamePlay2", {}, curtainFalls());
}

const SceneEntry inside("FatGamePlay3", [](Scene& scene) {
    addBackground(scene, insideArt + "cave-walls");
    // The clamp keeps the index below within the four layouts. The next visit gets the following
    // one: 1 leads to 2, and 4 back to 1.
    int number = std::clamp(*Progress::nextLayout, 1, 4);
    Progress::nextLayout = number % 4 + 1;
    const Layout& layout = layouts[number - 1];

    // Spots, pieces, the two layers of fat and the skin are made from the deepest to the topmost,
    // so that each covers what was made before it.
    Spots pieces, spots;
    for (Vec2 place : layout.spots) {
        std::string name = "redDirt" + std::to_string(spots.size() + 1);
        scene.image(name, insideArt + "spot").at(place);
        // The target has a name of its own, such as redDirt1Spot, while clears names the picture
        // that the treatment removes.
        spots.push_back({.at = place, .turned = 15, .size = 0.65f, .name = name + "Spot", .area = {80, 80}, .clears = name});
    }
    for (Vec2 lump : layout.fat)
        for (Vec2 beside : {Vec2{-52, 42}, {54, 46}, {-54, -40}, {50, -42}}) {
            std::string name = "smallFat" + std::to_string(pieces.size() + 1);
            // In the first layout the first piece lies at (7, 301) + (-52, 42) = (-45, 343).
            scene.image(name, insideArt + "small-fat").at(lump + beside);
            pieces.push_back({.at = lump + beside, .name = name + "Spot", .area = {80, 70}, .clears = name});
        }
    // These object names are what the laser's spots clear, so they must stay the same in both
    // places.
    for (const char* layer : {"fat-1", "fat-2"}) scene.image(layer, insideArt + layer);
    scene.image("Skin", "fat_surgery/operation/" + patient() + "/opening");
    addJar(scene);

    // Each action is handed to the step before the one that needs it: the pieces wait for the
    // laser, the spots for the vacuum.
    Action piecesAppear = seenLater(scene, pieces, 0), spotsAppear = seenLater(scene, spots, 0);

    const Beam laser{.tool = "Laser",
                     .look = {.held = "instruments/laser", .sizeInTray = 0.6f},
                     .spots = {{.at = {180, 118}, .name = "fatCollider1", .area = {280, 320}, .clears = "fat-1"},
                               {.at = {-178, -290}, .name = "fatCollider2", .area = {280, 320}, .clears = "fat-2"}},
                     .seconds = 4,
                     .cloud = insideArt + "drop",
                     .over = {150, 60},
                     .cloudSize = 0.7f};
    Treatment& treatment = treat(
        scene, addTray(scene, 3),
        {
            beam(laser).done(piecesAppear), // it melts, and drips away
            step<Vacuum>("Vacuum", {.held = "suction/fat/tube", .sizeInTray = 0.45f, .reach = 60}, pieces).done(spotsAppear),
            drip({.look = {.held = "kit/dropper", .sizeInTray = 0.6f, .reach = 20},
                  .spots = spots,
                  .drops = 5,
                  .shrinks = true,
                  .sound = "fat_surgery/dropper"}),
            pause(0.4f),
        },
        0.4f);
    lockIcons(treatment);
    treatment.finished += backToOperation;
    addFace(scene, patient()).sleeps();
    showWhere(scene);
    furnishTreatment(scene);
});
} // namespace FatSurgery
