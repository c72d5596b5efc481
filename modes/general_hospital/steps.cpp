/*
 * Builds the treatment steps that the department's levels share. A builder takes a row of settings
 * or a list of spots and returns an entry for the level's list; where the kit's step isn't enough,
 * a subclass overrides its work or the hooks around it. Pictures are laid on the body first under
 * fixed or numbered names, and the spots carry these names to the steps. So addCut must have run
 * on a body before its spots go to sew or heals.
 */
#include "steps.h"
#include "department.h"
#include "kit/kit.h"

namespace GeneralHospital {

// The picture is set anew each frame, so one set from elsewhere won't last. A face without a
// picture of its own falls back to "brave": in pain, a sheet that has no "pain" shows that.
void SameMood::lateFrame() {
    Patient::Face face = the<Patient>()->shown;
    std::string now = "brave";
    if (face == Patient::Happy || face == Patient::Relieved) now = "smile";
    if (face == Patient::Pain) now = "pain";
    if (face == Patient::Sad) now = "sad";
    mood->picture = art + (pictureExists(art + now) ? now : "brave");
}

SameMood& addMood(Object& body, const std::string& art) {
    return body.add<SameMood>([&](SameMood& same) {
        same.art = art;
        same.mood = body.image("Mood", art + "brave").get<Image>();
    });
}

// Times and sound are set here whatever the caller gave, but his look is kept if it holds a
// picture. The row is a copy, so the caller's own stays as it was.
StepEntry threePuffs(Spray row) {
    row.first = 0.4f, row.each = 0.4f, row.pause = 0.2f;
    row.sound = "spray";
    if (!row.look.held) row.look = {.held = "instruments/spray", .reach = 45};
    return spray(row);
}

// The choice is made at the call, so Entrance::isGirl must be set before the steps are built.
std::string pickSound() { return Entrance::isGirl ? "general_hospital/girl-ouch" : "tweezer-pick"; }

// ---- Boils

class BoilSyringe : public SyringeStep {
public:
    BoilSyringe() { wish.sweeps = false; } // it has to be emptied
    // The syringe leaves the boil in 0.2 seconds and is emptied from 0.4 on, so that this happens
    // at the edge and not over the skin. It must end at 0, where the next boil's filling starts.
    Routine work() override {
        co_await SyringeStep::work();
        tool->object.moveX(-560).in(0.2f).ease(Ease::Linear);
        co_await seconds(0.4f);
        syringe.fill(0, 0.3f);
        co_await seconds(0.5f);
    }
};

// The content goes from 0 to 1 as the plunger is pulled; BoilSyringe brings it back to 0 between
// boils.
StepEntry drain(const Spots& boils, const std::string& tool) {
    return step<BoilSyringe>(Syringing{.tool = tool,
                                       .spots = boils,
                                       .content = "syringe/clear",
                                       .from = 0,
                                       .to = 1,
                                       .plunger = Plunger::ByPull,
                                       .enters = "injection-insert"});
}

// ---- Antiseptic

class PourStep : public Step {
public:
    Pour row;
    Ref<Particles> liquid;

    // The waits are matched to the moves: the liquid starts after the half second given to the
    // bottle, and runs half a second longer than the stain needs to appear. Drying isn't awaited,
    // so the step can end while the stain still fades. The spot must bring a picture, as that is
    // the stain.
    Routine work() override {
        tool->settle(row.spot.at + Vec2{0, 130}, row.spot.turned, row.spot.size, 0.5f);
        co_await seconds(0.5f);
        playSound("antiseptic");
        liquid->play();
        Object& stain = *here().brings;
        stain.dissolve(1).in(1);
        co_await seconds(1.5f);
        liquid->stop();
        if (row.dries) stain.dissolve(0).in(1.5f);
    }
};

StepEntry pour(Pour row) {
    ToolLook look{.held = tools + "bottle-open", .inTray = tools + "bottle", .sizeInTray = 0.6f, .remains = tools + "cap"};
    return step<PourStep>(row.tool, look, {row.spot}, [row](PourStep& step) {
        step.row = row;
        // The drops start 130 above the spot, just where work settles the bottle, so both offsets
        // must change together. They don't play by themselves, but wait for work.
        step.liquid = step.treatment->panels->child("Liquid").at(row.spot.at + Vec2{0, 130}).add<Particles>([](Particles& drops) {
            drops.pictures = {tools + "drop"};
            drops.rate = 40, drops.life = 0.35f, drops.speed = 150, drops.direction = -90, drops.spread = 12;
            drops.pull = {0, -1300}, drops.particleSize = 0.7f, drops.endSize = 0.6f, drops.playsByItself = false;
        });
    });
}

// ---- Stitches

constexpr float needleReach = 6; // it touches one stitch at a time

Spots addCut(Object& body, const Spot& cut, int stitches) {
    body.image("InCut", troubles + "cut").at(cut.at).turned(cut.turned).scaled(cut.size);
    Spots made;
    // The step from one stitch to the next, along the turned cut: at size 0.75, unturned and with
    // three stitches, it is 215 / 3 * 0.75 = 53.75 long.
    Vec2 apart = Transform::of({}, cut.turned, Vec2{1, 1} * cut.size) * Vec2{215 / float(stitches), 0};
    for (int i = 0; i < stitches; i++) {
        std::string stitch = "Stitch" + std::to_string(i + 1);
        // Centres the row on the cut: three stitches stand at -1, 0 and 1 steps, four at -1.5,
        // -0.5, 0.5 and 1.5.
        Vec2 place = cut.at + apart * (float(i) - float(stitches - 1) / 2);
        body.image(stitch, troubles + "stitch").at(place).turned(cut.turned).scaled(0.8f * cut.size).hide();
        // Narrower than the spacing by the needle's reach on both sides, so that it can't touch
        // two stitches at once: 53.75 becomes 41.75.
        made.push_back({.at = place, .name = "Cut", .area = {apart.x - 2 * needleReach, 130}, .brings = stitch});
    }
    return made;
}

// The needle stays where it is until the cut is closed, and makes a stitch at each touch of a place that has none. The ring
// stands on one of them.
class SewStep : public Step {
public:
    Ref<Object> cut;
    // Taken before the first stitch. Each shrinking is reckoned from it, so that they don't add
    // up.
    Vec2 open; // its size

    SewStep() { wish.inAir = Hand::Bring::Hangs; }
    // The ring goes to the open place nearest to the last stitch, and of two equally near to the
    // lower number: after the third of five, the second comes before the fourth. Before the first
    // stitch at may be negative, and counts as 0. One place at least must still be open, or there
    // is none to point at.
    void getReady() override { // beside the last stitch
        auto apart = [last = std::max(at, 0)](int stitch) { return std::abs(stitch - last); };
        int next = -1;
        // Written with its class, because the member open, a size, hides the method of that name.
        for (int i = 0; i < int(targets.size()); i++)
            if (Step::open(size_t(i)) && (next < 0 || apart(i) < apart(next))) next = i;
        wish.shown.sign = targets[size_t(next)].object;
    }
    // A touch is enough: the place counts as treated at once, with no rubbing or holding.
    Routine byHand() override {
        setTreated(size_t(at));
        co_return;
    }
    Routine work() override {
        playSound("stitches");
        // The needle hangs where it is, so its picture jabs by the distance from its end to the
        // stitch and springs back. The stitch's world position is divided by canvasUnit to match
        // the units of the tool's end.
        Tween(*tool->held, Tween::Punch, here().object->worldPosition() / canvasUnit - tool->end()).in(0.3f);
        here().brings->dissolve(1).in(0.1f);
        // The cut closes in height alone. With one of five places left it has 0.4 + 0.6 * 0.2 =
        // 0.52 of its height, with none 0.4, and heals takes away the rest.
        float left = float(std::ranges::count(targets, false, &Target::treated)) / float(targets.size());
        cut->grow({open.x, open.y * std::lerp(0.4f, 1.0f, left)}).in(0.3f);
        co_return;
    }
};

StepEntry sew(const Spots& stitches) {
    return step<SewStep>("StitchNeedle", {.held = "instruments/needle", .reach = needleReach}, stitches, [](SewStep& step) {
        step.cut = step.treatment->part("InCut");
        step.open = step.cut->scale;
    });
}

// The spots are copied into the action, but the body is held by reference and must still exist
// when the action runs.
Action heals(Object& body, const Spots& stitches) {
    return [&body, stitches] {
        patientFeels(Patient::Happy);
        body["InCut"].dissolve(0).after(1).in(0.5f);
        for (auto& stitch : stitches) body[stitch.brings].dissolve(0).after(1).in(0.5f);
    };
}

// ---- Bits of metal in the skin

Splinters::Splinters(Object& body, int count, Vec2 middle, float gap, float size) {
    for (int i = 0; i < count; i++) {
        std::string number = std::to_string(i + 1);
        // Reckoned from the last piece, which lies on the line itself; the one before it is off by
        // about 20, and the next by about -30.
        float strewn = 30 * std::sin(2.4f * float(count - 1 - i)); // no neat row, but near enough to one for a stroke
        Vec2 place = middle + Vec2{gap * (float(i) - float(count - 1) / 2), strewn};
        body.image("Sore" + number, "general_hospital/splinters/sore").at(place).scaled(size);
        body.image("InSteel" + number, "general_hospital/splinters/steel-" + number).at(place).scaled(size);
        // The pieces' areas leave gaps of 30, while those of the holes meet edge to edge: with a
        // gap of 100 they are 70 and 100 wide. Each piece needs a steel picture of its number.
        stuck.push_back({.at = place, .name = "Steel" + number, .area = {gap - 30, 80}, .clears = "InSteel" + number});
        left.push_back({.at = place, .name = "SteelInjury" + number, .area = {gap, 90}, .clears = "Sore" + number});
    }
}

// Takes the pieces off by the names given in the constructor, which uncovers the sores that clean
// wipes away, so it belongs before clean in a level's list.
StepEntry Splinters::pull(const std::string& tweezers) const {
    return carry({.tool = tweezers,
                  .look = {.held = "instruments/tweezers", .reach = 30},
                  .pieces = stuck,
                  .dish = {282, -420},
                  .dishComes = true,
                  .dishStays = true,
                  .sound = pickSound(),
                  .lands = "metal-collision"});
}

StepEntry Splinters::clean(const std::string& cotton) const {
    return rub({.tool = cotton, .look = {.held = "instruments/pad"}, .spots = left, .soils = tools + "soil-juice"});
}
} // namespace GeneralHospital
