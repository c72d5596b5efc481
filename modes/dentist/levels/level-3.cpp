// The man who never brushes: a black tooth gives way to a new one, and the others are brushed with home-made toothpaste.
#include "kit/kit.h"
#include "modes/dentist/mouth.h"
#include "kit/sounds.h"
#include "modes/dentist/toothpaste.h"
#include "modes/dentist/treatment.h"

namespace Dentist::Level3 {
// Builds the level in which a black tooth is replaced and four others are brushed. The healthy
// tooth is hidden from the start and lends its place and turn to the socket, the black tooth and
// the spot for the new one, until it is shown itself. The new tooth is put in by a small treatment
// of its own with its own tray, and the level waits until that is gone. The brush waits in a
// similar way until the paste is mixed.
static const std::string art = "dentist/level-3/";
constexpr int blackTooth = 4; // the black one, and then the new one

static StepEntry pullBlackTooth(Mouth& mouth) {
    Object& tooth = mouth.tooth(blackTooth).hidden();
    mouth.object.image("Socket", art + "socket").at(tooth.position).toIndex(1); // behind the teeth
    mouth.object.image("BlackTooth", art + "black-tooth").at(tooth.position).turned(tooth.rotation);
    // The pliers grip 30 below the middle of the tooth. What they clear is named here, so the name
    // must match the picture made above.
    return carry({.tool = "Pliers",
                  .look = {.held = "instruments/pliers", .reach = 30},
                  .pieces = {{.at = tooth.position - Vec2{0, 30}, .name = "BlackDirtCollider", .clears = "BlackTooth"}},
                  .hangs = 50,
                  .dish = Mouth::dish,
                  .sound = "dentist/teeth-out",
                  .lands = "dentist/teeth-back"});
}

// ---- The new tooth comes on a tray of its own

class NewTooth : public Step {
public:
    Ref<Object> tooth; // as it stands in the socket

    Routine work() override {
        playSound("dentist/teeth-out");
        co_await seconds(0.3f);
        // The tooth in the hand goes and the one in the socket appears at the same moment, so the
        // two look like one. It swells to 1.3 and settles at 1, each in 0.15 s; the wait between
        // keeps the second change from cutting the first short.
        tool->object.hide();
        tooth->show().grow(1.3f).in(0.15f).ease(Ease::Linear);
        co_await seconds(0.15f);
        tooth->grow(1).in(0.15f).ease(Ease::Linear);
        playSound("dentist/teeth-back");
        co_await seconds(1);
    }
    Routine putAway() override { return treatment->tray->clear(tool); }
};

// The tray and its one step live under a spawned object, which is destroyed when the treatment is
// finished. The reference then turns false, the loop ends, and with it the happening that waits
// for this routine.
static Routine putInNewTooth(Ref<Object> tooth) {
    Ref<Object> all = spawn(*game().scene, "NewToothWork", [&](Object& work) {
        Object& plate = work.image("TeethTray", art + "teeth-tray");
        Tray& tray = plate.add<Tray>([&](Tray& made) {
            made.in = Mouth::dish, made.out = Mouth::dish - Vec2{700, 0};
            made.oneByOne = true;
            made.layer = work.child("InHand");
        });
        // The plate starts where the tray goes out, 700 to the left of the dish.
        plate.at(tray.out);
        Spot socket{.at = tooth->position, .turned = tooth->rotation, .name = "TeethAttach", .area = {110, 150}};
        const ToolLook look{.held = "dentist/teeth/upper", .sizeInTray = 0.7f, .reach = 45};
        auto wire = [&](NewTooth& step) { step.tooth = tooth; };
        treat(work, tray, {step<NewTooth>("NewTooth", look, {socket}, wire)}, 0).finished += [&work] { work.destroy(); };
    });
    while (all) co_await nextStep();
}

// ---- The brush needs paste before it can be used

class Toothbrush : public RubStep {
public:
    Routine turn() override {
        // The mixing comes before the usual turn of a rubbing step, so no tooth can be brushed
        // with a dry brush.
        co_await mix();
        co_await RubStep::turn();
    }
    Routine work() override {
        // The foam stays for 0.6 s and fades in 0.8 s. Nobody waits for it, so the next tooth can
        // be brushed meanwhile.
        here().brings->dissolve(0).after(0.6f).in(0.8f); // the foam
        co_return;
    }

private:
    Routine mix() {
        co_await toolTapped();
        playSound("button-tap");
        MouthTreatment& manager = *the<MouthTreatment>();
        manager.greenOxygen->hide();
        co_await mixToothpaste();
        manager.greenOxygen->show();
        // The look and the picture already in use are both changed, so that they agree from here
        // on.
        tool->look.held = "dentist/tools/brush-paste";
        tool->held->get<Image>().picture = tool->look.held;
    }
};

static StepEntry brushTeeth(Mouth& mouth) {
    Rub row{.tool = "Brush", .look = {.held = "dentist/tools/brush", .reach = 30}, .sound = "dentist/teeth-brush"};
    for (int tooth = 8; tooth <= 11; tooth++) {
        // Teeth 8 to 11 count as 1 to 4 for foam and spots, but the patch keeps the tooth's
        // number: tooth 8 has Yellow8, Foam1 and TeethYellowness1. The spot finds patch and foam
        // by these names.
        std::string number = std::to_string(tooth - 7), patch = "Yellow" + std::to_string(tooth), foam = "Foam" + number;
        mouth.tooth(tooth).image(patch, art + "yellow-patch");
        mouth.object.image(foam, art + "foam").at(Mouth::at(tooth));
        row.spots.push_back(
            {.at = Mouth::at(tooth), .name = "TeethYellowness" + number, .area = {70, 110}, .clears = patch, .brings = foam});
    }
    return step<Toothbrush>(row);
}

const MouthLevel level3({
    .number = 3,
    .who = "man",
    .tools = 2,
    .story = "Oscar never brushes his teeth.",
    .task = "Make them shine!",
    .steps = [](Mouth& mouth) -> std::vector<StepEntry> {
        std::vector<StepEntry> steps{
            pullBlackTooth(mouth),
            happens("NewTooth", [&mouth] { return putInNewTooth(mouth.tooth(blackTooth)); }),
            brushTeeth(mouth),
        };
        return steps;
    },
});
} // namespace Dentist::Level3
