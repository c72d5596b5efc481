// The woman with tartar: the green comes off with a scraper, the yellow only with the laser.
#include "kit/kit.h"
#include "modes/dentist/department.h"
#include "modes/dentist/mouth.h"
#include "kit/sounds.h"

namespace Dentist::Level8 {
static const std::string art = "dentist/level-8/";

// Once home, the tool slides down out of its tray and is hidden when the 0.4 seconds of the slide
// are over.
class TartarScraper : public RubStep {
    Routine putAway() override { // nobody needs it any more
        co_await tool->goHome();
        tool->object.moveY(-450).in(0.4f).ease(Ease::Linear);
        co_await seconds(0.4f);
        tool->object.hide();
    }
};

// It comes up when it is needed.
static void arm(Tool& tool) { tool.object.show().move(tool.home).in(0.4f).ease(Ease::Linear); }
// The start of the way that arm() takes up to the tool's home.
static void waitBelow(Tool& tool) { tool.object.position.y = -400; }

// Looks as good as the laser beside it, but breaks.
class WeakScraper : public Step {
public:
    Ref<Step> partner;
    Ref<Object> part1, part2;
    // Goes from true to false once and never back: either the scraper was taken and breaks, or the
    // laser was used first.
    bool canMove = true;

    WeakScraper() { wish.shown.quiet = true; } // nobody is led to take it
    // Asks the laser about the same number, so both need their spots in the same order. Tartar
    // that the laser has removed is closed here too.
    bool open(size_t target) const override { return canMove && partner->open(target); }
    // Closes the step before the tool is laid down, so it cannot be taken a second time. The
    // routine of breaking then becomes the work of this step.
    Routine byHand() override {
        canMove = false;
        layDown();
        return breaks();
    }
    // The laser calls this at every use, but the exchange lets just the first one through. After
    // the scraper has broken, `canMove` is false already and nothing happens.
    void givesUp() {
        if (!std::exchange(canMove, false)) return;
        for (auto& target : targets) target.object->hide();
        tool->greyOut(true);
    }

private:
    // Scratches for two seconds, ten moves of 0.2 between -20 and 0, and ends at 0, where the two
    // parts take over from the whole tool.
    Routine breaks() {
        co_await seconds(0.3f);
        playSound("dentist/scratch");
        for (int i = 0; i < 10; i++) {
            tool->held->moveY(i % 2 ? 0 : -20).in(0.2f).ease(Ease::Linear);
            co_await seconds(0.2f);
        }
        // Transparent, not hidden: the parts are children of this object and would vanish with it.
        tool->held->get<Image>().opacity = 0;
        part1->show().turn(-23).in(0.5f);
        part2->show().turn(35).in(0.5f);
        playSound("dentist/tool-break");
        co_await seconds(0.7f);
        part1->move({-232, -1100}).in(1).ease(Ease::InQuad);
        part2->move({100, -1100}).in(1).ease(Ease::InQuad);
        co_await seconds(0.8f);
        tool->object.hide();
    }
};

class TartarLaser : public BeamStep {
public:
    Ref<WeakScraper> partner;

    // While the scraper is breaking, the laser has to wait. As the scraper asks this method in its
    // own open(), it is closed for that time as well.
    bool open(size_t target) const override { return !partner->worksUnheld() && Step::open(target); }
    // Holds back the real beginning for 0.4 seconds, the time both tools need to come up, so
    // neither can be used on the way.
    void begin() override {
        arm(*tool), arm(*partner->tool);
        later<&TartarLaser::bothWake>(0.4f);
    }
    void bothWake() {
        BeamStep::begin();
        partner->begin();
    }
    Routine work() override {
        partner->givesUp();
        return BeamStep::work();
    }
};

static StepEntry weakScraper(const Spots& spots) {
    return step<WeakScraper>("WeakScraper", {.held = art + "weak-scraper", .reach = 26}, spots, [](WeakScraper& step) {
        // Goes through pointers to the two members, so that one line can make a picture and store
        // it in the right one.
        for (Ref<Object>* part : {&step.part1, &step.part2})
            *part = step.tool->held->image("Part", art + (part == &step.part1 ? "part-1" : "part-2")).hidden();
    });
}

const MouthLevel level8({
    .number = 8,
    .who = "woman",
    .tools = 3,
    .story = "Nora’s teeth are\nfull of tartar.",
    .task = "Take it off!",
    .steps = [](Mouth& mouth) -> std::vector<StepEntry> {
        Spots green = addTroubles(*mouth.onTeeth, "green", {art + "green-1", art + "green-2", art + "green-3"},
                                  {{-150, -206}, {0, -236}, {150, -206}}, 1, {.name = "GreenDirt", .area = {100, 84}});
        Spots yellow = addTroubles(*mouth.onTeeth, "yellow", {art + "yellow-1", art + "yellow-2", art + "yellow-3"},
                                   {{-186, 196}, {0, 236}, {186, 196}}, 1, {.name = "YellowDirt", .area = {190, 190}});
        // Copied before the turn below, so the scraper's spots stay unturned. The added "Too"
        // keeps the names of the two sets apart.
        Spots same = yellow;
        for (auto& spot : same) spot.name += "Too";
        for (auto& spot : yellow) spot.turned = -40; // upright: the hand is below the light, not under the teeth beside
        return {
            step<TartarScraper>(Rub{.tool = "Scraper",
                                    .look = {.held = art + "scraper", .reach = 26},
                                    .spots = green,
                                    .sound = "dentist/scratch"})
                .taken([] { playSound("dentist/scrap-pick"); }),
            step<TartarLaser>(
                Beam{.tool = "Laser", .look = {.held = "instruments/laser", .reach = 26}, .spots = yellow, .alone = true},
                [same](TartarLaser& step) {
                    // The laser makes its rival itself, then each gets a reference to the other.
                    // This has to come before waitBelow(), which already reaches the second tool
                    // through `partner`.
                    step.partner = dynamic_cast<WeakScraper*>(&step.treatment->make(weakScraper(same)));
                    step.partner->partner = step;
                    waitBelow(*step.tool), waitBelow(*step.partner->tool);
                }),
        };
    },
});
} // namespace Dentist::Level8
