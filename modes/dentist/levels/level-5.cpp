// The lady who drinks coffee and bit on a nut: stains are scraped off, a syringe empties two swellings, and a broken tooth is
// put together.
#include "kit/kit.h"
#include "kit/syringe.h"
#include "modes/dentist/mouth.h"
#include "kit/sounds.h"

namespace Dentist::Level5 {
// Builds the level in which stains are scraped off, two swellings emptied and a broken tooth put
// together. All three steps prepare the mouth when the level is built, so the whole trouble is
// seen from the start. The puzzle opens as a close-up from a tool on the tray and has steps of its
// own. Its last piece reports back to the step outside, which mends the tooth in the mouth while
// the close-up still plays its ending.
static const std::string art = "dentist/level-5/";
constexpr int broken = 10; // the tooth

// Moves to and fro as long as it is in the hand.
class Scraper : public RubStep {
public:
    bool isAnimate = false;

    void everyFrame() override {
        // Remembers the last state, so the loop is started or stopped only in the frame in which
        // the scraper is taken up or let go.
        if (isAnimate != tool->inHand()) {
            isAnimate = !isAnimate;
            if (isAnimate) loopSound("dentist/teeth-cleaning");
            else stopSound("dentist/teeth-cleaning");
        }
        // Two pictures take turns, 0.1 s each: at 7.05 s the rest is 0.05 and the first is shown,
        // at 7.15 s it is 0.15 and the second.
        if (isAnimate)
            tool->held->get<Image>().picture =
                std::fmod(game().now(Clock::Game), 0.2) < 0.1 ? art + "scraper" : art + "scraper-2";
    }
};

static StepEntry scrapeStains(Mouth& mouth) {
    constexpr struct {
        int tooth;
        Vec2 at;
    } stains[] = {{2, {6, -20}}, {3, {-8, 22}}, {4, {8, -6}},  {5, {4, 12}},
                  {6, {-14, 0}}, {8, {6, 14}},  {9, {-4, -6}}, {11, {-6, 0}}};
    std::vector<Vec2> places;
    // Each stain is given as an offset from the middle of its tooth, so it follows if the teeth
    // are laid out anew. The broken tooth, 10, has none.
    for (auto& [tooth, at] : stains) places.push_back(Mouth::at(tooth) + at);
    Spots spots = addTroubles(*mouth.onTeeth, "Stain", {art + "stain-2", art + "stain-3", art + "stain-1"}, places, 1,
                              {.name = "BrownDirtCollider", .area = {72, 72}});
    return step<Scraper>(
        Rub{.tool = "Scraper", .look = {.held = art + "scraper", .reach = 26}, .spots = spots, .sound = "dentist/scratch"});
}

static StepEntry drainSwellings(Mouth& mouth) {
    Spots swellings = addTroubles(*mouth.onTeeth, "Swelling", {art + "swelling"}, {{-98, 262}, {98, 262}}, 1,
                                  {.turned = 18, .size = 0.75f, .name = "InjectionCollider", .area = {100, 100}});
    // Both spots come with a turn of 18. The left one is turned the other way, so that they mirror
    // each other as their places -98 and 98 do.
    swellings[0].turned = -18;
    return syringe({.spots = swellings,
                    .content = "syringe/clear",
                    .from = 0,
                    .to = 0.85f,
                    .plunger = Plunger::ByPress,
                    .presses = 1,
                    .seconds = 1.7f,
                    .enters = "dentist/injection-suction"});
}

// ---- The broken tooth

class PuzzlePiece : public Step {
    Routine work() override {
        playSound("dentist/teeth-back");
        co_await seconds(0.4f);
        // Swells and settles at full size, although the piece lay at 0.6 before it was taken.
        tool->object.grow(1.3f).in(0.15f).ease(Ease::Linear);
        co_await seconds(0.15f);
        tool->object.grow(1).in(0.15f).ease(Ease::Linear);
        co_await seconds(0.15f);
    }
    Routine putAway() override {
        // Stays on the picture where it was put and does not return to the tray, so the tooth
        // builds up piece by piece.
        tool->stay(*treatment->marks);
        co_return;
    }
};

static Routine becomesWhole(Ref<Object> whole) {
    co_await seconds(0.6f);
    // The whole picture was made before the pieces were laid out, so it must come to the front to
    // cover them as it fills from below.
    whole->toFront();
    playSound("dentist/skull-back");
    Tween(*whole, Tween::Fill, {1, 0}).in(1).ease(Ease::Linear);
    // The filling takes 1 s, and the other second is for looking at it.
    co_await seconds(2);
    whole->grow(1.1f).in(0.2f).ease(Ease::Linear);
    co_await seconds(0.2f);
    whole->grow(1).in(0.2f).ease(Ease::Linear);
    co_await seconds(0.8f);
}

static std::vector<StepEntry> puzzle(Object& view, const Action& solved) {
    Ref<Object> whole = view.image("PuzzleFilled", art + "mended");
    whole->get<Image>().fillFrom = Image::FromBottom;
    whole->get<Image>().fill = 0;
    constexpr Vec2 slots[] = {{-100, 340}, {107, 322}, {-105, 154}, {96, 160}, {-82, -3}, {95, -8}, {-100, -152}, {74, -170}};
    // Has to hold each number from 0 to 7 once, or two pieces would lie on one another. The
    // remainder by 4 gives the column, and 4 or more means the lower row: piece 1 has 5, so it
    // lies below at x = -255 + 170 * 1 = -85, though it belongs at the top.
    constexpr int places[] = {5, 2, 7, 0, 3, 4, 1, 6}; // where each lies at first: a low one with a high one
    std::vector<StepEntry> pieces;
    for (int i = 0; i < 8; i++) {
        std::string number = std::to_string(i + 1);
        float column = -255 + 170 * float(places[i] % 4);
        bool below = places[i] >= 4;
        pieces.push_back(step<PuzzlePiece>("Piece" + number, {.held = art + "piece-" + number, .reach = 40},
                                           {{.at = slots[i], .name = "PuzzleBig" + number, .area = {120, 100}}},
                                           [=](PuzzlePiece& step) {
                                               constexpr float size = 0.6f, top = -322, bottom = -606;
                                               // Half the height as shown, so that the rows line up
                                               // by their edges whatever the height: the upper row
                                               // hangs from -322 and the lower one stands on -606.
                                               // A picture 200 high has a half of 60 and its middle
                                               // at -382 or -546.
                                               float half = step.tool->held->get<Image>().size.y * size / 2;
                                               // Comes before the placing, because the places are
                                               // counted on the marks and not on the tray.
                                               step.tool->object.moveTo(*step.treatment->marks);
                                               step.tool->object.at(column, below ? bottom + half : top - half).scaled(size);
                                               step.tool->stay(*step.treatment->marks);
                                               step.tool->calm = true;
                                           }));
    }
    // The outer step hears of the solution as soon as all pieces are in, before the whole tooth is
    // shown.
    return {together("Pieces", pieces).done(solved), happens("PuzzleManager", [whole] { return becomesWhole(whole); })};
}

static StepEntry mendBrokenTooth(Mouth& mouth) {
    Ref<Image> tooth = mouth.tooth(broken).get<Image>();
    // The sound picture is kept before the broken one replaces it, as it is needed again once the
    // puzzle is solved.
    Picture whole = tooth->picture;
    tooth->picture = art + "broken";
    return happensAtTap("Puzzle", {.held = art + "puzzle", .sizeInTray = 0.75f},
                        [](Step& step) {
                            playSound("dentist/teeth-back");
                            return lookCloser("TeethPuzzlePanel", art + "board", 8,
                                              [&step](Object& view) { return puzzle(view, calling<&Step::playerIsDone>(step)); });
                        })
        .done([tooth, whole] { tooth->picture = whole; }); // behind the close-up
}

const MouthLevel level5({
    .number = 5,
    .who = "lady",
    .tools = 3,
    .story = "Iris loves coffee and nuts.",
    .task = "Clean and mend!",
    .steps = [](Mouth& mouth) -> std::vector<StepEntry> {
        return {scrapeStains(mouth), drainSwellings(mouth), mendBrokenTooth(mouth)};
    },
});
} // namespace Dentist::Level5
