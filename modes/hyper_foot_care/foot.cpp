// The care of a foot: a level is a row of troubles, which are on its upper side or on its sole.
#include "brush.h"
#include "grip.h"
#include "kit/kit.h"
#include "kit/sounds.h"
#include "limbs.h"

namespace HyperFootCare {
static const std::string art = "hyper_foot_care/tools/", troubles = "hyper_foot_care/troubles/";

struct Foot {
    Object &whole, &top, &sole;
    std::vector<Vec2> wounds; // free places on the sole
};

// What has come off hops away and falls, or only falls.
static void fallOff(Object& thing, Ease how = Ease::InBack) {
    thing.moveY(thing.position.y - 700).in(0.8f).ease(how);
    thing.turn(randomFloat(-300, 300)).in(0.8f).ease(Ease::Linear).whole();
    thing.dissolve(0).after(0.5f).in(0.3f);
}

// A hair goes a moment after the trimmer has touched it, also when that has left.
class Trimmer : public BeamStep {
    void show(size_t hair) override { marks[hair]->dissolve(0).after(0.12f).in(0.25f); }
};

static std::vector<StepEntry> trimHairs(Foot& foot) {
    std::vector<Vec2> places{{-130, 110}, {-60, 130}, {15, 100},  {85, 90},  {-125, 25}, {-50, 45},
                             {30, 15},    {100, 10},  {-85, -50}, {-5, -65}, {70, -70}};
    std::ranges::shuffle(places, game().random);
    Beam row{.tool = "Trimmer",
             .look = {.held = art + "trimmer-1", .worksWith = art + "trimmer-2"},
             .seconds = 0.005f,
             .rubs = true,
             .cloud = troubles + "hair-1",
             .sound = "hyper_foot_care/trimmer"};
    for (int i = 0; i < 8; i++) {
        std::string hair = "Hair" + std::to_string(i + 1), picture = troubles + "hair-" + std::to_string(randomInt(1, 5));
        foot.top.image(hair, picture).at(places[size_t(i)]).turned(randomFloat(-5, 5));
        row.spots.push_back({.area = {44, 90}, .on = hair, .clears = hair}); // also when the finger is on it
    }
    return {step<Trimmer>(row)};
}

// ---- Nails

// From the big toe to the little one.
struct Nail {
    Vec2 at, tip; // its middle, and where it grows too long
    float width, turned;
};
static const Nail nails[] = {{{-152, 347}, {-152, 412}, 107, 0},
                             {{-4, 356}, {-4, 408}, 62, 0},
                             {{79, 327}, {79, 376}, 60, 0},
                             {{151, 278}, {149, 327}, 58, -3},
                             {{217, 212}, {215, 258}, 54, -4}};

class Snap : public VisitStep {
    Routine move() override {
        fallOff(*here().object->parent);
        tool->showAtWork(true);
        co_await seconds(row.seconds);
        tool->showAtWork(false);
    }
};

static StepEntry cutNails(Foot& foot) {
    Visit row{.tool = "NailCutter",
              .look = {.held = art + "nail-cutter-open", .worksWith = art + "nail-cutter-closed"},
              .seconds = 0.15f,
              .sound = "plier-cut"};
    for (auto& [at, tip, width, turned] : nails) {
        std::string clipping = "Clipping" + std::to_string(row.spots.size() + 1);
        foot.top.image(clipping, art + "clipping").at(tip).turned(turned).scaled(width / 105);
        row.spots.push_back({.on = clipping});
    }
    return step<Snap>(row);
}

static StepEntry scrubNails(Foot& foot) {
    Beam row{.tool = "Scrubber",
             .look = {.held = art + "scrubber", .reach = 10},
             .rubs = true,
             .cloud = "kit/smoke",
             .sound = "hyper_foot_care/scrubber"};
    for (auto& [at, tip, width, turned] : nails) {
        std::string dirty = "DirtyNail" + std::to_string(row.spots.size() + 1);
        foot.top.image(dirty, troubles + "dirty-nail").at(at).turned(turned).scaled(width / 105);
        float high = std::max(120.0f, 120 * 105 / width); // the brush is there, too, when the finger is on the nail
        row.spots.push_back({.area = {100, high}, .on = dirty, .clears = dirty});
    }
    return step<Brush>(row);
}

// ---- Dirt

static Names foam() {
    Names dabs;
    for (int i = 1; i <= 12; i++) dabs.push_back("Foam" + std::to_string(i));
    return dabs;
}

// More foam comes with each stroke, until nothing else is seen.
class Lather : public RubStep {
public:
    Names hidden = foam();

private:
    void show(size_t dirt) override {
        RubStep::show(dirt);
        for (float left = 12 * (1 - worn[dirt]); float(hidden.size()) > left + 0.5f; hidden.pop_back())
            treatment->part(hidden.back()).show().grow(0.5f).in(0.3f).ease(Ease::OutBack);
    }
};

static StepEntry soapDirt(Foot& foot) {
    constexpr Vec2 place{-22, -292};
    foot.whole.image("DirtBelow", "troubles/dirt-1").at(place).alpha = 0.5f; // for the water
    foot.whole.image("Dirt", "troubles/dirt-1").at(place);
    for (int i = 0; auto& dab : foam()) {
        float wide = i / 4 == 1 ? 74 : 58; // the middle row
        Vec2 at{(float(i % 4) - 1.5f) * wide + randomFloat(-10, 10), float(i / 4 - 1) * 54 + randomFloat(-10, 10)};
        foot.whole.image(dab, "foot/on-skin/foam").at(place + at).turned(randomFloat(0, 360)).scaled(0.1f).hidden();
        i++;
    }
    Rub row{.tool = "Soap",
            .look = {.held = art + "soap"},
            .spots = {{.name = "DirtMiddle", .area = {50, 50}, .on = "Dirt", .clears = "Dirt"}},
            .sound = "hyper_foot_care/bubbles"};
    return step<Lather>(row, [](Lather& step) { std::ranges::shuffle(step.hidden, game().random); });
}

// All foam goes over which the water has passed, and with it what the soap has left of the dirt.
class Rinse : public BeamStep {
    Routine byHand() override {
        for (; tool->inHand() && !allTreated(); co_await nextStep())
            for (size_t dab = 0; dab < targets.size(); dab++)
                if (!targets[dab].treated && isHit(*marks[dab])) wash(dab);
    }
    bool isHit(const Object& dab) const {
        constexpr float wide = 70; // the head of the shower; from there the water runs down to the finger
        Vec2 place = dab.worldPosition() / canvasUnit;
        return distance(place, tool->end()) < wide || distance(place, hand().finger) < wide;
    }
    void wash(size_t dab) {
        at = int(dab); // it sparkles at the last one
        setTreated(dab), showTargets();
        marks[dab]->dissolve(0).in(0.25f);
        float left = float(std::ranges::count(targets, false, &Target::treated)) / float(targets.size());
        treatment->part("DirtBelow").dissolve(left / 2).in(0.2f);
    }
    Routine work() override { co_return; }
};

static StepEntry rinse() {
    Beam row{.tool = "Shower",
             .look = {.held = "hair_transplant/after-care/shower"},
             .rubs = true,
             .jet = "kit/drop",
             .jetDirection = -125,
             .sound = "shower"};
    for (auto& dab : foam()) row.spots.push_back({.area = {52, 52}, .on = dab, .clears = dab});
    return step<Rinse>(row);
}

static std::vector<StepEntry> careForNails(Foot& foot) { return {cutNails(foot), scrubNails(foot)}; }
static std::vector<StepEntry> wash(Foot& foot) { return {soapDirt(foot), rinse()}; }

// ---- On the sole

// The pimple gets flat as long as the finger is down, until it is gone.
class PimpleSqueeze : public Grip {
    Routine hold(Object& pimple) override {
        Hand::Press squeeze({tool->object}, Hand::Press::Rests);
        squeeze.anywhere = true;
        pimple.get<Image>().show("troubles/boil-pressed");
        for (;;) {
            while (!squeeze.on()) co_await nextStep();
            if (pimple.scale.x < 0.5f) break;
            pimple.grow({-0.12f, -0.12f}).by().in(0.3f);
            Tween(*tool->held, Tween::PunchTurn, {8, 0}).in(0.3f);
            playSound("pump-click");
            co_await seconds(0.3f);
        }
        playSound("level-1-pop");
        pimple.dissolve(0).in(0.4f);
        Tween(*pimple.parent, Tween::Shake, {9, 9}).in(0.4f);
    }
};

static std::vector<StepEntry> squeezePimple(Foot& foot) {
    return {grip<PimpleSqueeze>("Tweezer", "instruments/tweezers", {addPimple(foot.sole, {25, -110})})};
}

// A quick pull brings it out at once, a slow one half the way. It stays between the tweezers' tips and goes where the finger
// goes, as far as the skin lets it, and falls when he lets go.
class PullOut : public Grip {
    static constexpr float stuck = 8, half = 20; // canvas units
    bool loose = false;                          // the next slow one will do
    Ref<Object> held;
    Vec2 pulled, moved; // by the finger, and so far the tweezers have followed
    float gives = 0;

    void everyFrame() override {
        if (!held) return;
        if (hand().presses()) pulled = pulled + hand().moved;
        Vec2 shift = (pulled * std::min(1.0f, gives / std::max(1.0f, pulled.length())) - moved) * 0.3f;
        moved = moved + shift;
        held->at(held->position + shift);
        tool->object.at(tool->object.position + shift);
    }

    Routine hold(Object& thing) override {
        held = thing, pulled = moved = {}, gives = stuck;
        for (bool out = false; !out;) {
            co_await pull({50, 170}, 10);
            out = way.length() >= 30 || std::exchange(loose, !loose);
            gives = out ? canvasHeight : half;
            playSound("pump-click");
            co_await seconds(0.3f);
        }
        playSound("skin-remove");
        treatment->part(thing.name + "Wound").grow(0).in(6);
        while (hand().presses()) co_await nextStep();
        held = nullptr;
        tool->start<&Tool::goHome>(); // the stroke didn't mean the other one
        fallOff(thing, Ease::InQuad);
    }
};

static std::vector<StepEntry> pullOut(Foot& foot, const std::string& name, const std::string& picture, float height) {
    Spots spots;
    for (std::string number : {"1", "2"}) {
        Vec2 place = foot.wounds.back();
        foot.wounds.pop_back();
        foot.sole.image(name + number + "Wound", "splinters/ring").at(place);
        foot.sole.image(name + number, picture + number).at(place + Vec2{0, height});
        spots.push_back({.area = {68, 68}, .on = name + number});
    }
    return {grip<PullOut>(name + "Picker", "instruments/tweezers", spots)};
}
static std::vector<StepEntry> pullGlass(Foot& foot) { return pullOut(foot, "Glass", "splinters/glass-", 42); }
static std::vector<StepEntry> pullPins(Foot& foot) { return pullOut(foot, "Pin", "splinters/pin-", 42); }

// ---- The levels

struct Trouble {
    enum Side { Top, Sole, Both } side;
    std::vector<StepEntry> (*care)(Foot& foot); // places it, too
};
static const Trouble hairs{Trouble::Top, trimHairs}, longNails{Trouble::Top, careForNails}, dirt{Trouble::Both, wash},
    pimple{Trouble::Sole, squeezePimple}, glass{Trouble::Sole, pullGlass}, pins{Trouble::Sole, pullPins};

static const std::vector<Trouble> levels[footLevels] = {
    {hairs, dirt},
    {longNails},
    {pimple, dirt},
    {glass, pins, dirt},
    {hairs, pins, longNails},
    {pimple, longNails, glass},
    {dirt, pimple, pins, hairs},
    {hairs, pimple, glass, pins, longNails, dirt},
};

// One or two tools are drawn, each as likely as the others. Cutter and brush come together, and so do soap and shower.
static std::vector<Trouble> oneOrTwo() {
    std::vector<const Trouble*> tools{&hairs, &pimple, &longNails, &longNails, &dirt, &dirt, &glass, &pins};
    std::ranges::shuffle(tools, game().random);
    std::vector<Trouble> troubles{*tools[0]};
    if (randomInt(0, 2)) troubles.push_back(**std::ranges::find_if(tools, [&](auto tool) { return tool != tools[0]; }));
    return troubles;
}

// He draws it back, and puts it on the cushion with the other side up.
static Routine turnOver(Foot foot, bool sole) {
    constexpr float each = 0.4f;
    float there = foot.whole.position.y;
    foot.whole.moveY(there - 1250).in(each).ease(Ease::InQuad);
    co_await seconds(each);
    foot.sole.show(sole), foot.top.show(!sole);
    foot.whole.moveY(there).in(each).ease(Ease::OutQuad);
    co_await seconds(each);
}

std::vector<StepEntry> careForFoot(Object& whole, const std::string& who, int level) {
    const std::string skin = "hyper_foot_care/foot/" + who + "/";
    Foot foot{whole,
              whole.image("Top", skin + "front"),
              whole.image("Sole", skin + "back"),
              {{-95, 60}, {-15, -15}, {60, 85}, {135, -10}, {205, 85}}};
    std::ranges::shuffle(foot.wounds, game().random);

    const std::vector<Trouble> troubles = level < footLevels ? levels[level] : oneOrTwo();
    const bool first = troubles[0].side == Trouble::Sole; // at the end that side is seen again
    bool sole = first;
    std::vector<StepEntry> steps;
    auto turnTo = [&](bool next) {
        if (std::exchange(sole, next) != next) steps.push_back(happens("Turn", [foot, next] { return turnOver(foot, next); }));
    };
    for (const Trouble& trouble : troubles) {
        if (trouble.side != Trouble::Both) turnTo(trouble.side == Trouble::Sole);
        std::ranges::move(trouble.care(foot), std::back_inserter(steps));
    }
    turnTo(first);
    foot.sole.show(first), foot.top.show(!first);
    return steps;
}

} // namespace HyperFootCare
