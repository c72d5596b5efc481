// Level 4: her big toe came off. It is put back, and its veins are joined.
#include "kit/kit.h"
#include "modes/foot/operation.h"
#include "kit/sounds.h"

namespace FootSurgery {

// Their blades snap on their way through the bandage. From the first cut on she sleeps.
class SnappingBlades : public Behaviour {
public:
    // Asked in each frame whether it works, for the blades move only while it does.
    Ref<Step> cut;
    // Its fill tells how much is left: anything under 1 means that the cut has begun.
    Ref<Image> bandage;
    Ref<Object> leftBlade, rightBlade;

    // The angle follows the height of the scissors, not the clock, so the blades stop when the
    // hand stops. 7 * (1 - cos(way / 12)) runs from 0 to 14 and back once in 2 * pi * 12, or about
    // 75 canvas units of travel.
    void everyFrame() override {
        float way = object.worldPosition().y / canvasUnit, apart = cut->worksUnheld() ? 7 * (1 - std::cos(way / 12)) : 0;
        // Asking for asleep first keeps this from being started again in the frames after she has
        // dozed off.
        if (bandage->fill < 1 && !the<Patient>()->asleep) patientSleeps();
        leftBlade->rotation = apart, rightBlade->rotation = -apart;
    }
};

static StepEntry scissors(const Trace& row) {
    return trace(row).with([](Step& step) {
        // The references are set in this callback because everyFrame uses them unchecked. The
        // bandage is found by name, so the foot must have an image called "FootBandage".
        step.tool->held->add<SnappingBlades>([&](SnappingBlades& blades) {
            blades.cut = step, blades.bandage = step.treatment->part("FootBandage").get<Image>();
            step.tool->split(blades.leftBlade, blades.rightBlade);
        });
    });
}

static const std::string near = "foot/veins/lady/";
// Also the step between the two halves of the clipper's targets: 0 to 4 are the lower ends, 5 to 9
// the upper ones.
constexpr size_t veins = 5;
// Veins 0, 2 and 4 are red, 1 and 3 blue. The joined pictures and the pulled line both ask here,
// so their colours agree.
static bool isRed(size_t vein) { return vein % 2 == 0; }

// Which veins are joined, and which one the laser has to seal.
class Veins : public Behaviour {
public:
    std::array<Ref<Object>, veins> joined; // the pieces between the two ends
    // Counted from 0. The clipper writes it when it joins a vein, and the laser reads it when it
    // gets ready.
    size_t open = 0;
};

// Takes the lower end of a vein to its upper one. If it is lost on the way, or let go of far from there, the end slips back.
class VeinClipper : public Step {
public:
    Ref<Veins> wound;
    Ref<Line> pulled;
    Ref<Particles> drops; // as long as it holds one
    size_t veinNo = 0;    // that it holds, from 1

    // With nothing held, only lower ends are open; with a vein held, only the upper end of that
    // same vein. If veinNo is 3, that is target 5 + 3 - 1 = 7, and 7 % 5 = 2 is the vein's index.
    bool open(size_t target) const override {
        size_t vein = target % veins;
        // A joined piece in sight is the record that a vein is done. It closes both ends, also in
        // the later turns of this step.
        if (wound->joined[vein]->shown()) return false;
        return veinNo == 0 ? target < veins : target == veins + veinNo - 1;
    }
    void showTargets() override {
        // Let go of too far away, the tool is sent home. veinNo is tested first, because
        // isStretched() needs a vein to measure.
        if (veinNo > 0 && !hand().presses() && isStretched()) tool->start<&Tool::goHome>();
        // Whatever the reason that the tool is out of the hand, the vein is lost, and its lower
        // end is open again.
        if (!tool->inHand()) veinNo = 0;
        wish.inAir = veinNo > 0 ? Hand::Bring::GoesOn : Hand::Bring::Falls;
        Step::showTargets();
    }
    // Runs twice for each vein. At a lower end it only notes the vein and returns without treating
    // anything, so the step goes on; at the upper end it joins the two and finishes the step.
    Routine byHand() override {
        size_t target = size_t(at);
        if (target < veins) {
            veinNo = target + 1;
            playSound("tweezer-pick");
            treatment->tray->start<&Tray::slide>(false); // nobody looks at an empty one
            co_return;
        }
        // open() lets an upper end through only while a vein is held, so veinNo is at least 1
        // here. At 0 the subtraction would wrap round.
        wound->open = veinNo - 1;
        wound->joined[wound->open]->show().scaled(0).grow(1).in(0.3f).ease(Ease::Spring);
        patientFeels(Patient::Happy, 1);
        // One vein is enough for one turn, so the rest are marked before setTreated, which then
        // finds no target left over.
        for (auto& other : targets) other.treated = true; // for this time
        setTreated(target);
        veinNo = 0;
    }
    // Call it only while a vein is held. The two ends lie 2 * 62 = 124 apart in the view, so a
    // limit of 230 leaves room for a detour.
    bool isStretched() const { // it was pulled the other way
        constexpr float longest = 230;
        return distance(tool->end(), targets[veins + veinNo - 1].object->worldPosition() / canvasUnit) > longest;
    }
    void lateFrame() override {
        // The line is built anew in each frame. Clearing it first means that nothing stays behind
        // once the vein is dropped or joined.
        pulled->points.clear();
        bool pulls = veinNo > 0 && tool->inHand();
        tool->showAtWork(pulls);
        if (!pulls) return drops->stop();
        pulled->colour = rgb(isRed(veinNo - 1) ? 0xee7486 : 0x6f9fe4);
        // From the lower end, which stays put, to the tip of the tweezers.
        pulled->points = {targets[veinNo - 1].spot.at, tool->object.position + tool->tip()};
        drops->object.setWorldPosition(tool->object.world() * tool->tip());
        if (!drops->playing()) drops->play();
    }
};

// Seals the one that was joined last.
class VeinLaser : public BeamStep {
public:
    Ref<Veins> wound;

    // All but the newest seam count as done. With open = 3, targets 0, 1, 2 and 4 are marked, and
    // only 3 is left for the beam. This relies on a clipper's turn having come just before.
    void getReady() override {
        for (size_t vein = 0; vein < veins; vein++) targets[vein].treated = vein != wound->open;
    }
};

static std::vector<StepEntry> joinVeins(Object& view) {
    constexpr float gap = 62; // from the middle to an end
    // It lives on the view, and both kinds of step refer to it. The callbacks below capture
    // references to objects of the view, not to locals, so they still hold after this function
    // returns.
    Veins& wound = view.add<Veins>();
    Object& line = view.child("Pulled");
    line.add<Line>([](Line& vein) { vein.width = 22; });
    Spots lower, upper, joints;
    for (size_t vein = 0; vein < veins; vein++) {
        // The veins stand at -168, -84, 0, 84 and 168. The index is made a float before 2 is taken
        // off, since an unsigned 0 - 2 would wrap.
        float x = 84 * (float(vein) - 2);
        std::string number = std::to_string(vein + 1), seam = "Seam" + number;
        wound.joined[vein] = view.image("Vein" + number, near + (isRed(vein) ? "joined-red" : "joined-blue")).at(x, 0).hidden();
        wound.joined[vein]->image(seam, near + "seam");
        // True for the last vein built, the one at x = 168. It changes nothing but the names of
        // the two ends.
        bool mid = vein + 1 == veins;
        lower.push_back({.at = {x, -gap}, .name = mid ? "CellMidDown (1)" : "CellDown (" + number + ")"});
        upper.push_back({.at = {x, gap}, .name = mid ? "CellMidTop (2)" : "CellTop (" + number + ")"});
        joints.push_back({.at = {x, 0}, .clears = seam});
    }
    // Lower ends first, then upper ones, each in the order of the veins: VeinClipper works out its
    // partners from these positions.
    Spots ends = lower;
    ends.insert(ends.end(), upper.begin(), upper.end());

    const ToolLook clipper{.held = "instruments/tweezers", .reach = 25};
    const Beam seal{.tool = "Laser", .look = {.held = "instruments/laser"}, .spots = joints, .seconds = 2.7f};
    auto clips = [&wound, &line](VeinClipper& step) {
        step.wound = wound, step.pulled = line.get<Line>();
        step.drops = addMist(*step.treatment->panels, "VeinDrops", {"kit/star"}, {20, 20});
        step.drops->rate = 5;
    };
    auto seals = [&wound](VeinLaser& step) { step.wound = wound; };
    std::vector<StepEntry> rows{step<VeinClipper>("MuscleClipper", clipper, ends, clips), step<VeinLaser>(seal, seals)};
    // Four more pairs after the first make ten rows. They must alternate, since the laser seals
    // only the vein that was joined last.
    for (size_t more = 1; more < veins; more++) rows.push_back(again("MuscleClipper")), rows.push_back(again("Laser"));
    return rows;
}

// The step lasts as long as the closer look does: work() waits for the whole treatment of the
// veins, and only then can the row's own action swap the seam for the sore.
class MagnifyingGlass : public Step {
    Routine work() override {
        co_await seconds(0.5f);
        co_await lookCloser("ZoomPanel", near + "near", 1, joinVeins);
    }
};

const Operation toe({
    .number = 4,
    .name = "Gameplay4_FootSurgery",
    .who = "lady",
    .card = {"Her toe came off. Put it back!", {}, "no-toe"},
    .steps = [](Object& foot) -> std::vector<StepEntry> {
        constexpr Vec2 toes{0, -205}, left{-150, -205}, right{155, -205}, joint{-160, -225};
        // Both start hidden. The seam appears when the toe is back on, gives way to the sore after
        // the veins are joined, and the spray clears the sore.
        Ref<Object> seam = foot.image("ToeCut", onSkin + "toe-cut").at(-156, -193).hidden(),
                    sore = foot.image("Sore", onSkin + "redness").at(-156, -195).scaled(2.2f, 1.6f).hidden();
        Ref<Image> whole = foot.get<Image>();
        // The whole foot is one picture: it starts without the toe here, and is exchanged for the
        // complete one when the toe is put on.
        whole->show("foot/legs/lady/no-toe");
        foot.image("BandageFoot (1)", surgery + "torn-1").at(left);
        foot.image("BandageFoot (2)", surgery + "torn-2").at(right);
        foot.image("FootBandage", surgery + "bandage").at(toes);
        // She sleeps from the first snip in the first row until the spray in the last one, which
        // wakes her. The rows in between count on that.
        return {
            scissors({.tool = "Scissors",
                      .look = {.held = "instruments/scissors", .sizeInTray = 0.48f, .turned = 50, .reach = 20},
                      .from = {0, -290},
                      .to = {0, 10},
                      .opens = "FootBandage",
                      .hurts = true,
                      .sound = "scissor-cutting"}),
            pullOut("Clipper", {{.at = left, .area = {150, 200}, .clears = "BandageFoot (1)"},
                                {.at = right, .area = {150, 200}, .clears = "BandageFoot (2)"}}),
            put({.tool = "Toe",
                 .look = {.held = "foot/legs/lady/toe", .sizeInTray = 0.8f, .reach = 50},
                 .spots = {{.at = bigToe, .area = {130, 130}}},
                 .vanishes = true,
                 .sound = "tool-found"})
                .done([whole, seam] { whole->show("foot/legs/lady/foot"), seam->show(); }),
            step<MagnifyingGlass>("MagnifyingGlass", {.held = "dentist/level-6/microscope", .sizeInTray = 0.4f, .reach = 50},
                                  {{.at = joint, .area = {140, 110}}})
                .then([seam, sore] { seam->hide(), sore->show(); }),
            spray({.tool = "Spray",
                   .look = {.held = "instruments/spray", .sizeInTray = 0.5f, .reach = 45},
                   .spots = {{.at = {-150, -170}, .area = {150, 150}, .clears = "Sore"}},
                   .puffs = 2,
                   .first = 0.5f,
                   .each = 0.5f,
                   .pause = 0.5f})
                .wakes(),
        };
    },
    .draped = true,
});
} // namespace FootSurgery
