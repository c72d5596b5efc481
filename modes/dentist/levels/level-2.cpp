// The boy who fell into a hedge: a look at his mouth, a cut in the gum that is sewn while he sleeps, and leaves to be taken
// out.
#include "kit/instruments.h"
#include "kit/kit.h"
#include "modes/dentist/mouth.h"
#include "kit/sounds.h"

namespace Dentist::Level2 {
// Builds the level as a list of steps: a scan, a close-up in which the cut is gelled and sewn, and
// the picking of the leaves. The close-up gets a list of its own, made on the view it is handed.
// Later steps reach the pictures by reference or by name, so a name has to be the same where it is
// made and where it is looked up.
static const std::string art = "dentist/level-2/";

class GumGel : public Step {
public:
    Ref<Object> gel;

    Routine work() override {
        loopSound("dentist/teeth-filling");
        // The gel starts at alpha 0, set in sewTheGum. It has faded in after 2.5 s of the 3 s, so
        // it is seen whole for half a second before the step ends and it fades again.
        gel->dissolve(1).in(2.5f);
        co_await seconds(3);
        stopSound("dentist/teeth-filling");
    }
};

// With each stitch the cut closes a little, from the left.
static StepEntry sew(Image& cut, Image& closed) {
    constexpr int all = 6;
    Spots spots;
    // The spots run from x = -110 to -110 + 44 * 5 = 110. Each is 44 wide, the same as the
    // distance between them, so they touch without overlapping.
    for (int i = 0; i < all; i++)
        spots.push_back({.at = {-110 + 44 * float(i), 170}, .name = "GumStitch" + std::to_string(i + 1), .area = {44, 110}});
    auto sewn = [cut = Ref(cut), closed = Ref(closed), stitches = 0]() mutable {
        // The count lives in the lambda, hence mutable. After the second stitch part is 2 / 6,
        // about 0.33: the cut goes down to 0.67 and the closed gum up to 0.33, so together they
        // still make one whole. After the sixth the cut is at 0.
        float part = float(++stitches) / all;
        Tween(cut->object, Tween::Fill, {1 - part, 0}).in(0.3f);
        Tween(closed->object, Tween::Fill, {part, 0}).in(0.3f);
    };
    return visit({.tool = "Needle",
                  .look = {.held = "instruments/needle", .reach = 25},
                  .spots = spots,
                  .inOrder = true,
                  .leaves = art + "stitch",
                  .each = sewn});
}

static std::vector<StepEntry> sewTheGum(Object& view) {
    auto layer = [&](const std::string& name) -> Image& { return view.image(name, art + name).at(0, 170).get<Image>(); };
    Image &cut = layer("cut"), &closed = layer("closed"), &gel = layer("gel-on-cut");
    // What is left of the cut clings to the right, so it vanishes from the left, where the first
    // stitch is.
    cut.fillFrom = Image::FromRight;
    closed.fill = 0;
    gel.object.alpha = 0;
    Spot gum{.at = {0, 170}, .name = "GelCollider", .area = {420, 130}};
    return {
        step<GumGel>("Gel", {.held = "dentist/tools/gel"}, {gum}, [&](auto& step) { step.gel = gel.object; })
            .then([gel = Ref(gel)] { gel->object.dissolve(0).in(1); }),
        sew(cut, closed),
        pause(1.5f), // to look at the stitches
    };
}

static StepEntry pickLeaves(Mouth& mouth) {
    Spots leaves = addTroubles(mouth.object, "Leaf", {art + "leaf-1", art + "leaf-2", art + "leaf-3"},
                               {{-150, 70}, {70, -50}, {196, 36}}, 1, {.name = "LeafCollider"});
    return carry({.tool = "Tweezers",
                  .look = {.held = "instruments/tweezers", .reach = 30},
                  .pieces = leaves,
                  .dish = Mouth::dish,
                  .sound = "dentist/tweezer-bug",
                  .lands = "dentist/tweezer-plate"})
        .taken([] { playSound("tweezer-pick"); })
        .then([] { playSound("dentist/plate-in"); });
}

const MouthLevel level2({
    .number = 2,
    .who = "boy",
    .tools = 2,
    .story = "Toby fell into a hedge,\nmouth first.",
    .task = "Help him!",
    .steps = [](Mouth& mouth) -> std::vector<StepEntry> {
        mouth.object.image("Wound", art + "wound").at(0, 278).scaled(1.3f);
        Spot inside{.at = {0, 40}, .name = "FirstToolCollider", .area = {300, 260}};
        std::vector<StepEntry> steps{
            scan({.spots = {inside},
                  .bones = art + "scan",
                  .way = {inside.at},
                  .lasts = 5,
                  .finds = "",
                  .shows = "dentist/scanner"})
                .with([](Step& step) {
                    // The line is a child of the scanner and so travels with it. It sweeps from
                    // 300 to -260 in 2 s, and then back.
                    Object& line = step.treatment->part("Scanner").image("Line", art + "scan-line").at(0, 300);
                    line.moveY(-260).in(2).ease(Ease::InOutSine).loop(Loop::PingPong);
                }),
            happens("GumInjury",
                    [] {
                        patientSleeps();
                        return lookCloser("GumInjuryPopup", "dentist/mouth/boy/gum", 2, sewTheGum);
                    })
                .then([&mouth] {
                    patientWakes(), patientFeels(Patient::Brave); // there are still the leaves
                    // By now the close-up is over. The wound is looked up by the name it got when
                    // the steps were built, and keeps its place and size, since only its picture
                    // changes.
                    mouth.object["Wound"].get<Image>().picture = art + "sewn";
                    playSound("dentist/plate-in"); // for the leaves
                }),
            pickLeaves(mouth),
        };
        return steps;
    },
});
} // namespace Dentist::Level2
