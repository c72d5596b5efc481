// The woman with tartar: the green comes off with a scraper, the yellow only with the laser.
#include "kit/kit.h"
#include "modes/dentist/department.h"
#include "modes/dentist/mouth.h"
#include "kit/sounds.h"

namespace Dentist::Level8 {
static const std::string art = "dentist/level-8/";

class TartarScraper : public RubStep {
    Routine putAway() override { // nobody needs it any more
        co_await tool->goHome();
        tool->object.moveY(-450).in(0.4f).ease(Ease::Linear);
        co_await seconds(0.4f);
        tool->object.hide();
    }
};

// It comes up when it is needed.
static void arm(Tool& tool) {
    tool.object.show().move(tool.home).in(0.4f).ease(Ease::Linear);
}
static void waitBelow(Tool& tool) { tool.object.position.y = -400; }

// Looks as if it could do it, too; but it breaks.
class WeakScraper : public Step {
public:
    Ref<Step> partner;
    Ref<Object> part1, part2;
    bool canMove = true;

    WeakScraper() { quiet = true; } // nobody is led to take it
    bool open(size_t target) const override { return canMove && partner->open(target); }
    Routine byHand() override {
        canMove = false;
        layDown();
        return breaks();
    }
    void givesUp() {
        if (!std::exchange(canMove, false)) return;
        tool->object.add<TurnIcon>().greyOut();
        for (auto& target : targets) target.object->hide();
    }

private:
    Routine breaks() {
        co_await seconds(0.3f);
        playSound("dentist/scratch");
        for (int i = 0; i < 10; i++) {
            tool->held->moveY(i % 2 ? 0 : -20).in(0.2f).ease(Ease::Linear);
            co_await seconds(0.2f);
        }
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

class TartarLaser : public Step {
public:
    Names deposits;
    Ref<WeakScraper> partner;

    TartarLaser() { sweeps = true; }
    bool open(size_t target) const override { return !partner->works() && Step::open(target); }
    void begin() override {
        arm(*tool), arm(*partner->tool);
        later<&TartarLaser::bothWake>(0.4f);
    }
    void bothWake() {
        Step::begin();
        partner->begin();
    }
    Routine work() override {
        partner->givesUp();
        treatment->part(deposits[size_t(at)]).dissolve(0).in(2);
        loopSound("laser", true);
        Image& shown = tool->held->get<Image>();
        for (int i = 0; i < 20; i++) {
            shown.picture = i % 2 ? "instruments/laser-firing" : "instruments/laser";
            co_await seconds(0.1f);
        }
        stopSound("laser");
        shown.picture = "instruments/laser";
    }
};

static StepEntry weakScraper(const std::vector<Spot>& spots) {
    return step<WeakScraper>("WeakScraper", {.held = art + "weak-scraper", .reach = 26}, spots, [](WeakScraper& step) {
        for (Ref<Object>* part : {&step.part1, &step.part2})
            *part = step.tool->held->image("Part", art + (part == &step.part1 ? "part-1" : "part-2")).hidden();
    });
}

const MouthLevel level8({
    .number = 8, .who = "woman", .tools = 3,
    .story = "Nora’s teeth are\nfull of tartar.", .task = "Take it off!",
    .steps = [](Mouth& mouth) -> std::vector<StepEntry> {
        auto deposits = [&](const std::string& colour, const std::string& name, std::vector<Vec2> places, Names& names) {
            std::vector<Spot> spots;
            for (Vec2 place : places) {
                std::string number = std::to_string(names.size() + 1);
                names.push_back(colour + number);
                mouth.object.image(names.back(), art + colour + "-" + number).at(place).toIndex(mouth.object["Face"].index());
                spots.push_back({.at = place, .name = name + number, .area = {100, 84}});
            }
            return spots;
        };
        Names green, yellow;
        std::vector<Spot> greenSpots = deposits("green", "GreenDirt", {{-150, -206}, {0, -236}, {150, -206}}, green);
        std::vector<Spot> yellowSpots = deposits("yellow", "YellowDirt", {{-186, 196}, {0, 236}, {186, 196}}, yellow);
        std::vector<Spot> sameSpots = yellowSpots;
        for (auto& spot : sameSpots) spot.name += "Too";
        return {
            step<TartarScraper>(Rub{.tool = "Scraper", .look = {.held = art + "scraper", .reach = 26}, .spots = greenSpots,
                                    .marks = green, .sound = "dentist/scratch"})
                .taken([] { playSound("dentist/scrap-pick"); }),
            step<TartarLaser>("Laser", {.held = "instruments/laser", .reach = 26}, yellowSpots, [yellow, sameSpots](TartarLaser& step) {
                step.deposits = yellow;
                step.partner = dynamic_cast<WeakScraper*>(&step.treatment->make(weakScraper(sameSpots)));
                step.partner->partner = step;
                waitBelow(*step.tool), waitBelow(*step.partner->tool);
            }),
        };
    },
});
} // namespace Dentist::Level8
