// Level 2: gum on the pavement, and then a dirty pool. A potion helps in the end.
#include "kit/kit.h"
#include "modes/foot/operation.h"
#include "modes/foot/potion.h"
#include "kit/sounds.h"

namespace FootSurgery::Pool {

static const std::string tools = "general_hospital/tools/";

// A rub whose targets also give off bubbles. RubStep does all the rubbing; this class only adds
// the particles at the place being worked on.
class BubblySoap : public RubStep {
public:
    // Filled in by the setup callback in soap(). show() uses it unchecked, so a step made without
    // that callback would fail at its first rub.
    Ref<Particles> bubbles;

    void show(size_t target) override {
        RubStep::show(target);
        // The particles are moved and started only while they are idle, so repeated calls do not
        // restart a burst that is still running.
        if (!bubbles->playing()) bubbles->playAt(targets[target].object->worldPosition());
    }
};

static StepEntry soap(const Spot& foam) {
    Rub row{.tool = "Soap",
            .look = {.held = "foot/leg-tools/soap", .sizeInTray = 0.75f},
            .spots = {foam},
            .leaves = onSkin + "foam",
            .leavesSize = 1.6f,
            .goesAfter = never,
            .sound = "foot/soap"};
    // The bubbles hang on the treatment's panels and not on the foot, and the step only keeps a
    // reference to them.
    return step<BubblySoap>(row, [](BubblySoap& step) { step.bubbles = addBubbles(*step.treatment->panels); });
}

// The steps callback does two things: it puts every picture on the foot, and it returns the rows
// that treat them. Pictures and rows are tied together by name, so a renamed picture must be
// renamed in its row too.
const Operation pool({
    .number = 2,
    .name = "Gameplay2_FootSurgery",
    .who = "teen",
    .card = {"Gum, and a dirty pool", {{onSkin + "slime", {0, 90}}, {onSkin + "gum", {-10, -250}}}},
    .steps = [](Object& foot) -> std::vector<StepEntry> {
        // Each point serves both the picture and the spot of the tool that treats it, so the two
        // cannot drift apart.
        constexpr Vec2 moss{0, 75}, gum{40, -285};
        const Spot acrossThem{.area = {30, 130}}; // one stroke crosses them all
        Spots cuts = addTroubles(foot, "Cut", {onSkin + "graze"}, {{-95, 335}, {50, 335}}, 0.62f);
        Spots plaque =
            addTroubles(foot, "Plaque", {onSkin + "wax"}, {{-140, 222}, {-55, 228}, {30, 228}, {115, 222}}, 0.84f, acrossThem);
        Spots black = addTroubles(foot, "Pimple", {onSkin + "blackhead"}, {{-180, -52}, {-75, -35}, {60, -55}, {165, -38}}, 1,
                                  {.area = {70, 70}});
        Spots rash = addTroubles(foot, "Rash", {onSkin + "dry-skin"}, {{-170, -135}, {-50, -140}, {70, -140}, {180, -130}}, 0.72f,
                                 acrossThem);
        Spots water = addTroubles(foot, "Infection", {"troubles/boil"}, {{-165, -235}, {125, -215}}, 0.66f);
        foot.image("GreenLayer", onSkin + "slime").at(moss);
        foot.image("Gum", onSkin + "gum").at(gum).scaled(0.8f);

        // Seen later: the pieces into which the moss breaks, and what the shower leaves.
        std::vector<Vec2> pieces;
        // Two rows of three round the middle of the moss. Piece 0 lands at (0 - 96, 75 + 43) =
        // (-96, 118), and piece 5 at (96, 33).
        for (int i = 0; i < 6; i++) pieces.push_back(moss + Vec2{96 * float(i % 3 - 1), i < 3 ? 43.0f : -42.0f});
        Spots layers = addTroubles(foot, "Layer", {onSkin + "moss-1", onSkin + "moss-2"}, pieces, 0.94f, {.area = {80, 70}});
        Spots drops = addTroubles(foot, "Drop", {onSkin + "drops"}, {{-150, 10}, {-85, 120}, {10, 40}, {95, 130}, {165, 30}},
                                  0.5f, acrossThem);
        // Nothing happens yet: these are actions for later. The lamp's row calls the first when it
        // is done, and the shower's row the second.
        Action breaks = seenLater(foot, layers, 0), wet = seenLater(foot, drops, 0);
        Spots under = addTroubles(foot, "Sore", {onSkin + "redness"}, {{0, 60}}, 2); // the moss, and seen without it
        // Blackheads and cuts join the sore in one list of 1 + 4 + 2 spots, so a single action can
        // bring them all into sight. The lists are copied, and black and cuts still serve their
        // own rows.
        under.insert(under.end(), black.begin(), black.end());
        under.insert(under.end(), cuts.begin(), cuts.end());
        // Each action uncovers the work of a later row. The rash is in none of these lists,
        // because it is in sight from the start.
        Action drips = seenLater(foot, water), dries = seenLater(foot, plaque), clears = seenLater(foot, under);
        foot["Sore1"].alpha = 0;

        // Both lie round the same middle. The soap gets a narrow, tall area of 60 by 300, the
        // shower a square one of 220.
        const Spot across{.at = {0, 60}, .area = {60, 300}}, foam{.at = {0, 60}, .area = {220, 220}, .clears = "Soap"};
        const ToolLook dropper{.held = surgery + "dropper", .sizeInTray = 0.55f, .turned = 60};
        // The order matters, since one row uncovers what another treats: gum out, then the boils;
        // boils drained, then the plaque; moss broken, then its pieces; pieces out, then sore,
        // blackheads and cuts; showered, then the drops. If a row moves, its action has to fit the
        // new order.
        return {
            pullOut("GumTweezer", {{.at = gum, .clears = "Gum"}}, [] { jerk(false); }).then(drips),
            suckOut(water, 2).then(dries),
            rub({.tool = "Cotton", .look = {.held = "instruments/bud", .sizeInTray = 0.6f}, .spots = plaque}),
            beam({.tool = "UV",
                  .look = {.held = surgery + "lamp", .sizeInTray = 0.6f, .worksWith = surgery + "lamp-on"},
                  .spots = {{.at = moss, .area = {200, 110}}},
                  .leaves = onSkin + "cracks",
                  .goesAfter = never,
                  .bar = true})
                .then([breaks, all = Ref(foot)] {
                    // The pieces are called up before the whole layer starts to fade, half a
                    // second later, so the moss seems to crack and not to vanish.
                    breaks();
                    (*all)["GreenLayer"].dissolve(0).after(0.5f).in(0.5f);
                    // The lamp's mark never goes by itself, as its row says goesAfter = never, so
                    // it is faded here together with the layer. It is looked up in the scene, not
                    // on the foot.
                    game().scene->find("UVMark")->dissolve(0).after(0.5f).in(0.5f);
                }),
            pullOut("LayerTweezer", layers).then(clears),
            visit({.tool = "BlackHeadRemover",
                   .look = {.held = "instruments/squeezer", .sizeInTray = 0.6f},
                   .spots = black,
                   .seconds = 0.4f,
                   .sound = "general_hospital/squeeze"}),
            rub({.tool = "Filer",
                 .look = {.held = "foot/leg-tools/cracker", .sizeInTray = 0.55f},
                 .spots = rash,
                 .sound = "foot/cracker"}),
            gel(cuts, "Tube"),
            soap(across),
            shower({foam}, 0.75f).then(wet),
            rub({.tool = "Tissue",
                 .look = {.held = "eye/tools/tissue", .sizeInTray = 0.7f},
                 .spots = drops,
                 .soils = tools + "soil-wet"}),
            happensAtTap("PotionBottle", {.held = surgery + "flask-closed", .sizeInTray = 1},
                         [](Step& step) {
                             step.tool->object.hide(); // it stands on the table, and is used up there
                             // The brew colours and shows the "Potion" picture inside the next
                             // tool. That picture is made by the dropper's own setup at the end of
                             // this list, so both names have to match, and that setup has to run
                             // before this tap.
                             Tool& next = *(*step.treatment)["Dropper"].tool;
                             return brewPotion((*next.held)["Potion"].get<Image>());
                         }),
            drip({.tool = "Dropper",
                  .look = dropper,
                  .spots = {{.at = {0, 60}, .area = {220, 220}, .clears = "Sore1"}},
                  .drops = 3,
                  .above = 120,
                  .drop = surgery + "potion-drop",
                  .sound = "general_hospital/drop",
                  .each = [] { (*the<Treatment>())["Dropper"].sparkle(0); }})
                .with([](Step& step) { step.tool->held->image("Potion", surgery + "dropper-fill").hidden(); }),
        };
    },
});
} // namespace FootSurgery::Pool
