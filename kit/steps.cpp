/*
 * Turns rows such as Rub, Put or Carry into the steps of a treatment. As a rule `use()` keeps the
 * row and prepares marks, bars and clouds, `begin()` sets them to their start, and `byHand()` runs
 * while the player is at the target `at` and reports it with `setTreated()`. What goes on without
 * the player is done in `work()`, where `changeParts()` shows the result. Lists such as `marks`,
 * `worn` and `lines` run parallel to `targets` and share its index.
 */
#include "steps.h"
#include "kit.h"
#include "leave.h"
#include "likeness.h"
#include "sounds.h"
#include "turns.h"
#include <numeric>

// What a tool has left on the skin, once it is there.
static void goesLater(Object& mark, float after, float comes = 0) {
    // The wait counts from when the mark has fully come: with `comes` 0.5 and `after` 2 it begins
    // to fade at 2.5 seconds and is gone at 4.
    if (after != never) mark.dissolve(0).after(comes + after).in(1.5f);
}

// ---- Rubbing

void RubStep::use(const Rub& given) {
    row = given;
    // The time is for each spot: four spots take 2 seconds each, five only 1, so that many spots
    // don't become tedious work.
    if (row.seconds == 0) row.seconds = targets.size() < 5 ? 2 : 1;
    for (auto& target : targets) {
        // `show()` changes `marks[target]` without asking whether there is one, so every target
        // needs either something left on it or something to clear.
        if (!row.leaves && !target.clears) throw NothingThere("'" + name + "' leaves nothing, and its spot clears nothing");
        marks.push_back(row.leaves ? mark(row.leaves, target.spot).scaled(row.leavesSize) : *target.clears);
        if (row.leaves) marks.back()->alpha = 0;
    }
    if (row.bar) bar = addProgressBar(*treatment->panels);
    if (row.soils) soil = tool->held->image("Soil", row.soils);
    if (soil) soil->alpha = 0;
}

void RubStep::begin() {
    worn.assign(targets.size(), 0);
    sizes.clear();
    // `shrink()` multiplies these sizes, not the present ones, or the mark would shrink by the
    // factor again in each step.
    for (auto& mark : marks) sizes.push_back(mark->scale);
    Step::begin();
}

float RubStep::effort() {
    constexpr float stroke = 375; // canvas units that count as much as a second
    // A finger at rest still earns the time that passes. A stroke of 75 units in one step counts
    // as 0.2 seconds, which is a tenth of a spot that takes 2.
    return std::max(hand().moved.length() / stroke, float(stepLength));
}

// As long as the tool is held there. The last rest goes by itself.
Routine RubStep::byHand() {
    constexpr float clean = 0.85f;
    size_t target = size_t(at);
    // `part` refers into `worn`, so a spot that is left early keeps its share and goes on from
    // there at the next touch.
    for (float& part = worn[target]; part < 1 && isHeld(); co_await nextStep()) {
        playUnlessPlaying(row.sound);
        part += effort() / row.seconds;
        if (part >= clean) part = 1;
        show(target);
        if (part == 1) setTreated(target);
        showDone(part < 1 ? part : 0);
    }
}

// The mark changes evenly from the first stroke on, and what is left for the player is clearly seen until the end. If something
// comes in its place, first that comes and then it goes, so that nothing is seen through both.
void RubStep::show(size_t target) {
    // Held by hand, a mark has lost only 0.65 × 0.8 = 0.52 of itself at 0.8, and the rest goes in
    // one quick tween at the end. A step that works unheld changes all the way.
    const float changes = worksUnheld() ? 1 : 0.65f;
    const float part = worn[target];
    const Ref<Object>& comes = targets[target].brings;
    Object& mark = *marks[target];
    // What comes is full at half the work, and only then does the mark fade: at 0.75 it is at 2 -
    // 1.5 = 0.5. The max and min here and below keep a picture from jumping back if it is already
    // further.
    if (comes) comes->alpha = std::max(comes->alpha, std::min(1.0f, 2 * part));
    if (part == 1) row.shrinks ? mark.grow(0).in(0.25f) : mark.dissolve(row.leaves ? 1 : 0).in(0.25f);
    else if (row.shrinks) shrink(target, 1 - changes * part);
    else if (row.leaves) mark.alpha = std::max(mark.alpha, changes * part);
    else mark.alpha = std::min(mark.alpha, comes ? 2 - 2 * part : 1 - changes * part);
    if (part == 1 && row.leaves) goesLater(mark, row.goesAfter);
    if (soil) soil->alpha = wornInAll();
    if (bar) bar->showPart(wornInAll());
}

void RubStep::shrink(size_t target, float size) {
    marks[target]->scale = sizes[target] * size;
    Object& place = *targets[target].object; // is no harder to hit
    // The place is scaled against its parent: at 0.5 of the mark it is doubled and so keeps its
    // size for the finger. The size can't be 0 here, because `show()` handles the finished spot in
    // a branch of its own.
    if (place.isUnder(*marks[target])) place.scaled(1 / size);
}

// What was laid down before the end does the rest by itself.
Routine RubStep::work() {
    float& part = worn[size_t(at)];
    // Goes on from the share already worn, by time alone; a spot finished by hand skips the loop.
    for (; part < 1; co_await nextStep()) part = std::min(1.0f, part + float(stepLength) / row.seconds), show(size_t(at));
    if (row.leaves) changeParts(); // otherwise they have changed already
}

// The average of all spots: one done and one half done give 0.75. It needs `begin()` first, which
// fills `worn`; with an empty list it would divide by zero.
float RubStep::wornInAll() const { return std::accumulate(worn.begin(), worn.end(), 0.0f) / float(worn.size()); }

StepEntry rub(Rub row) { return step<RubStep>(row); }

static void play(const Ref<Particles>& particles, bool on) {
    if (!particles) return;
    if (on) particles->play();
    else particles->stop();
}

void BeamStep::use(const Beam& given) {
    RubStep::use({.seconds = given.seconds,
                  .leaves = given.leaves,
                  .goesAfter = given.goesAfter,
                  .shrinks = given.shrinks,
                  .bar = given.bar,
                  .sound = ""});
    // Either the beam sweeps and works alone, or it works only while it is held. Its sound goes to
    // `hum`, which `everyFrame()` loops, as RubStep would start it spot by spot.
    alone = wish.sweeps = given.alone, wish.whileHeld = !alone;
    wish.shown.rubs = given.rubs, wish.sprays = bool(given.jet), hum = given.sound;
    if (given.cloud) {
        cloud = addMist(*treatment->panels, name + "Cloud", {given.cloud}, given.over);
        cloud->particleSize = given.cloudSize / 2, cloud->endSize = given.cloudSize;
    }
    if (given.jet)
        jet = tool->held->child("Jet").at(tool->tip()).add<Particles>([&](Particles& drops) {
            drops.pictures = {given.jet};
            drops.rate = 40, drops.life = 0.35f, drops.speed = 420, drops.direction = given.jetDirection, drops.spread = 30;
            drops.pull = {0, -500}, drops.particleSize = 0.45f, drops.endSize = 0.3f, drops.playsByItself = false;
        });
}

void BeamStep::everyFrame() {
    double now = game().now(Clock::Game);
    if (at >= 0) {
        workedAt = now;
        if (cloud) cloud->object.setWorldPosition(here().object->worldPosition());
    }
    // For 0.06 seconds after the last target it still counts as at work, so that cloud, light and
    // sound don't stutter on the way to the next. A jet flows as long as the tool is in the hand,
    // whether it hits or not.
    bool atIt = itsTurn() && workedAt >= 0 && now - workedAt < 0.06, flows = jet && itsTurn() && tool->inHand();
    tool->showAtWork(atIt && std::fmod(now, 0.2) < 0.1);
    play(jet, flows);
    play(cloud, atIt);
    bool sounds = jet ? flows : atIt;
    // Acts only when the state changes, or the loop would start anew in every frame.
    if (std::exchange(sounding, sounds) != sounds) sounds ? loopSound(hum) : stopSound(hum);
}

StepEntry beam(Beam row) { return step<BeamStep>(row); }

namespace {
// Brings one picture and takes away another under the tool's tip. The targets only decide when the
// step is done; the painting itself follows the tip in `everyFrame()`.
class PaintStep : public Step {
public:
    Paint row;
    Ref<Image> comes, goes;
    Rect body;

    void use(const Paint& given) {
        row = given;
        if (!row.comes.empty()) comes = treatment->part(row.comes).get<Image>();
        if (!row.goes.empty()) goes = treatment->part(row.goes).get<Image>();
        // The rectangle around all places, widened by the radius, within which the tool paints.
        // One place at {10, 20} with radius 30 gives the corners {-20, -10} and {40, 50}.
        for (Vec2 place : row.places)
            for (float side : {-1.0f, 1.0f}) body.include(place + Vec2{row.radius, row.radius} * side);
    }
    void begin() override {
        for (auto& picture : {comes, goes}) {
            if (!picture) continue;
            picture->object.alpha = 1;
            // The flag is true for the picture that goes, and `passOver()` paints with the
            // opposite one, so the same stroke uncovers one picture and wipes off the other.
            picture->coat = std::make_shared<Coat>(*picture, picture == goes);
        }
        Step::begin();
    }
    Routine byHand() override { // it stays in the hand
        // The first touch is enough for a place. What the player has missed is made up for in
        // `putAway()`.
        setTreated(size_t(at));
        co_return;
    }
    void everyFrame() override {
        // The tip is converted to the coordinates of the marks, in which the row's places are
        // given.
        Vec2 tip = treatment->marks->world().inverse() * (tool->end() * canvasUnit);
        bool atIt = itsTurn() && tool->inHand() && body.contains(tip);
        if (atIt) {
            Vec2 from = painting ? last : tip;
            // Dots lie at most half a radius apart, so that a quick stroke leaves no gaps: 100
            // units with radius 40 give 100 / 20 + 1 = 6 dots. A tool that rests still paints one.
            float way = distance(from, tip), dots = std::floor(way / (row.radius / 2)) + 1;
            for (float dot = 1; dot <= dots; dot++) passOver(mix(from, tip, dot / dots));
            if (row.trembles) tool->held->position = {randomFloat(-2, 2), randomFloat(-2, 2)};
        }
        last = tip;
        if (std::exchange(painting, atIt) == atIt) return;
        atIt ? loopSound(row.sound) : stopSound(row.sound);
        // `felt` lets it hurt once in the step, not at each new stroke.
        if (atIt && row.hurts && !std::exchange(felt, true)) patientFeels(Patient::Pain);
    }
    Routine putAway() override {
        if (row.hurts) later<&PaintStep::calm>(2);
        if (goes) goes->object.dissolve(0).in(1);
        if (comes) { // all of it
            // The coat still has gaps, so a second image of the same picture, without a coat,
            // fades in over it.
            Object& whole = comes->object.image("Whole", comes->picture);
            whole.alpha = 0;
            whole.dissolve(1).in(1);
        }
        co_await Step::putAway();
    }

private:
    void passOver(Vec2 place) {
        // Through world coordinates, because each picture may have a position, turn and scale of
        // its own.
        Vec2 there = treatment->marks->world() * place;
        for (auto& picture : {comes, goes})
            if (picture) picture->coat->paint(picture->object.world().inverse() * there, row.radius, picture == comes);
    }
    void calm() { patientFeels(Patient::Calm); }

    Vec2 last;
    bool painting = false, felt = false;
};
} // namespace

StepEntry paint(Paint row) {
    Spots spots;
    // The area for the finger is fixed. The radius of the row only affects how wide the tool
    // paints.
    for (Vec2 place : row.places) spots.push_back({.at = place, .area = {60, 60}});
    return step<PaintStep>(row.tool, row.look, spots, row);
}

// ---- What is put on the patient

Routine PutStep::work() {
    playSound(row.sound);
    co_await seconds(0.5f);
    Object& held = *tool->held;
    if (row.goesIn > 0) { // what is under the skin can't be seen
        if (row.hurts) hurts(1.5f);
        playSound("injection-insert");
        Image& image = held.get<Image>();
        // The tip's height above the lower edge of the picture. With height 200 and the tip at y
        // 90 it is 190, so the fill is 0.95. Going in by 40 lowers it to 0.75 while the picture
        // rises by 40, and the visible edge stays at the skin. Both tweens must keep the same time
        // and easing for that.
        float height = image.size.y, tip = height / 2 + tool->tip().y;
        image.fillFrom = Image::FromBottom;
        image.fill = tip / height;
        held.moveY(row.goesIn).in(0.8f).ease(Ease::Linear);
        Tween(held, Tween::Fill, {(tip - row.goesIn) / height, 0}).in(0.8f).ease(Ease::Linear);
        co_await seconds(0.8f);
    }
    if (row.vanishes) held.dissolve(0).in(0.4f);
    changeParts();
    if (staying) {
        staying->show();
        tool->object.hide();
    }
    if (drops) {
        drops->play();
        co_await seconds(3);
    }
    co_await seconds(0.5f);
    // While places are left, a copy stays behind and the tool serves again. After the last one the
    // tool itself remains, which `putAway()` fastens to the marks: three places give two copies
    // and the tool.
    if (staying || row.vanishes || allTreated()) co_return;
    const Object& lies = tool->object; // the next one is taken from the tray
    copyPictures(lies, treatment->marks->child(name + "Mark").at(lies.position).turned(lies.rotation).scaled(lies.scale.x));
}

void PutStep::getReady() { // for the next place, after it has vanished or stayed at the one before
    // Undoes what `work()` did to the held picture: it had moved in, faded or been partly hidden.
    Object& held = *tool->held;
    held.at(0, 0).alpha = 1;
    held.get<Image>().fill = 1;
    Step::getReady();
}

Routine PutStep::putAway() {
    if (staying || row.vanishes) tool->object.hide();
    else tool->stay(*treatment->marks);
    co_await treatment->tray->clear(tool);
}

void PutStep::use(const Put& given) {
    row = given;
    // {0, 0} means no drops, so they can't be placed at exactly that point. They run for 3
    // seconds, as long as `work()` waits for them.
    if (row.drips != Vec2{})
        drops = treatment->marks->child("Drops").at(row.drips).add<Particles>([](Particles& drops) {
            drops.pictures = {"kit/blood"};
            drops.rate = 1.3f, drops.duration = 3, drops.life = 0.43f, drops.speed = 0, drops.pull = {0, -1400};
            drops.particleSize = 0.5f, drops.endSize = 0.5f, drops.fades = false, drops.playsByItself = false;
        });
    if (row.stays) staying = mark(row.stays).hidden();
}

StepEntry put(Put row) { return step<PutStep>(row); }

static void fillAlong(Image& line, Vec2 way) {
    // The longer direction decides, and its sign the side to begin at: {0, -200} fills from the
    // top.
    if (std::abs(way.x) > std::abs(way.y)) line.fillFrom = way.x < 0 ? Image::FromRight : Image::FromLeft;
    else line.fillFrom = way.y < 0 ? Image::FromTop : Image::FromBottom;
}

static Vec2 lengthOf(const Object& bandage) {
    const Vec2 size = bandage.get<Image>().size;
    // From left to right or from the top down, along the longer side; a square counts as upright.
    return size.x > size.y ? Vec2{size.x, 0} : Vec2{0, -size.y};
}

Routine unroll(Ref<Object> bandage) {
    playSound("bandage");
    fillAlong(bandage->get<Image>(), lengthOf(*bandage));
    // Emptied before it becomes visible, or the whole bandage would flash up for a moment.
    bandage->get<Image>().fill = 0, bandage->alpha = 1;
    Tween(*bandage, Tween::Fill, {1, 0}).in(0.8f).ease(Ease::OutQuad);
    co_await seconds(0.8f);
}

Routine WrapStep::work() {
    Object& bandage = *here().brings;
    const Vec2 way = lengthOf(bandage);
    // Parts are measured from the middle of the bandage: on one 200 wide the roll goes from -80 to
    // 80. The second way takes 0.8 seconds, as long as `unroll()`, so that roll and bandage move
    // together.
    auto roll = [&](float part, float time) { tool->settle(bandage.world() * (way * part) / canvasUnit, 0, 1, time); };
    roll(-0.4f, 0.2f);
    co_await seconds(0.2f);
    roll(0.4f, 0.8f);
    if (here().clears) here().clears->dissolve(0).in(1); // it heals under it
    co_await unroll(bandage);
}

Routine WrapStep::putAway() {
    tool->object.hide(); // it is used up
    co_await seconds(0.6f);
}

StepEntry wrap(Spots wounds, const std::string& bandage, const ToolLook& roll) {
    // A single wound uses the name as it stands; two use it with 1 and 2 appended.
    // `WrapStep::work()` relies on each wound having such a part.
    for (size_t i = 0; i < wounds.size(); i++) wounds[i].brings = bandage + (wounds.size() > 1 ? std::to_string(i + 1) : "");
    return step<WrapStep>("Bandage", roll, wounds);
}

// ---- One spot after the other

void VisitStep::use(const Visit& given) { row = given, inOrder = row.inOrder; }

Routine VisitStep::byHand() {
    // One touch is enough: the tool leaves the finger, settles on the spot, and `work()` does the
    // rest.
    layDown();
    tool->settle(here().object->worldPosition() / canvasUnit, 0, 1, 0.1f);
    setTreated(size_t(at));
    co_return;
}

Routine VisitStep::work() {
    playSound(row.sound);
    // SnipStep puts its cuts in place of this movement and keeps the rest of the visit, so the
    // mark and the changed parts come only after it.
    co_await move();
    const Spot& spot = here().spot;
    if (row.leaves) mark(row.leaves, spot).turned(spot.turned).scaled(spot.size);
    changeParts();
    if (row.each) row.each();
}

Routine VisitStep::move() {
    tool->showAtWork(true);
    Tween(*tool->held, Tween::Punch, {0, -14}).in(row.seconds);
    co_await seconds(row.seconds);
    tool->showAtWork(false);
}

void SnipStep::use(const Snip& given) {
    cut = given;
    VisitStep::use({.leaves = cut.leaves, .sound = ""}); // each cut has its own
    tool->split(left, right, apart);
}

Routine SnipStep::move() {
    co_await seconds(cut.before);
    // Each snip closes and opens: three in 1.2 seconds make six movements of 0.2. They end open,
    // as `split()` began.
    const float each = cut.seconds / float(2 * cut.snips);
    for (int snip = 0; snip < cut.snips; snip++) {
        playSound(cut.sound);
        for (float angle : {-3.0f, apart}) {
            left->turn(angle).in(each), right->turn(-angle).in(each);
            co_await seconds(each);
        }
    }
}

namespace {
class TraceStep : public Step {
public:
    Trace row;
    std::vector<Ref<Image>> lines; // of each target
    Ref<Image> closed;

    void use(const Trace& given) {
        row = given;
        inOrder = true;
        Vec2 way = row.to - row.from;
        if (!row.opens.empty()) {
            closed = treatment->part(row.opens).get<Image>();
            // The picture that opens is filled from the far end and loses its beginning first. On
            // a line to the right, at a quarter of the way, its right three quarters are still
            // there.
            fillAlong(*closed, way * -1);
        }
        for (size_t i = 0; row.leaves && i < targets.size(); i++) {
            // A picture is placed by its middle, so the mark goes half a line on from the
            // beginning. All lines have the same direction and length.
            lines.push_back(mark(row.leaves, targets[i].spot.at + way / 2).get<Image>());
            fillAlong(*lines[i], way);
            lines[i]->fill = 0;
        }
    }
    void begin() override {
        for (auto& line : lines) line->fill = 0;
        if (closed) closed->fill = 1;
        wish.sweeps = true, wish.inAir = Hand::Bring::Falls;
        Step::begin();
    }
    void getReady() override {
        for (auto& target : targets) target.object->at(target.spot.at); // it sparkled at the other end
    }
    // The line is cut as far as the player's strokes have gone on along it. The one that has brought the knife is the first.
    Routine byHand() override {
        // Parts of the line: those that the blade does in a step, and by itself at the end; and so far he may still be bringing
        // it.
        constexpr float quickest = 0.04f, lastPart = 0.1f, arrives = 0.1f;
        const Vec2 from = here().spot.at, way = row.to - row.from;
        layDown();
        if (row.hurts) hurts(1);
        FreePull pull({tool->object}, way);
        pull.from = from;
        for (float part = 0, gone = 0; part < 1; co_await pull) {
            // Only the gain since the step before is added. Pulling back costs nothing, and what
            // is pulled while `waits()` holds it up is lost, not made up for later. `waits()` is
            // asked only once the tool has come a tenth of the way.
            float before = std::exchange(gone, goneAlong(pull.gone(), way));
            bool waits = row.waits && gone > std::max(before, arrives) && row.waits();
            if (!waits) pull.progress += std::max(0.0f, gone - before);
            // From 0.9 on the goal is the end. Since the blade does at most 0.04 in a step, a
            // whole line takes about 25 steps however quick the stroke is.
            float goal = pull.progress < 1 - lastPart ? pull.progress : 1;
            if (goal > part) cut(part = std::min(goal, part + quickest));
        }
        wish.sweeps = crossed(), wish.inAir = Hand::Bring::Hangs; // it waits here until he takes it to the next line
        here().object->at(from + way);                            // it sparkles where the tool is
        setTreated(size_t(at));
    }

private:
    void cut(float part) {
        playUnlessPlaying(row.sound);
        if (!lines.empty()) lines[size_t(at)]->fill = part;
        if (closed) closed->fill = 1 - part;
        tool->settle(here().spot.at + (row.to - row.from) * part, 0, 1, 0);
    }
    // The share of `way` that lies in this direction; sideways movement doesn't count. {50, 30}
    // along {200, 0} is 0.25. The line must have a length, or this divides by zero.
    static float along(Vec2 place, Vec2 way) { return (place.x * way.x + place.y * way.y) / (way.x * way.x + way.y * way.y); }
    // The blade begins above the finger, and is at the end as soon as that is.
    float goneAlong(Vec2 gone, Vec2 way) const {
        // If the blade is ahead by 0.2 of the line, the finger needs only the other 0.8: after 0.4
        // of the way the result is 0.5. The limit of 0.7 keeps the divisor from reaching zero.
        float ahead = std::clamp(along(Hand::aboveFinger(hand().finger) * -1, way), 0.0f, 0.7f);
        return crossed() ? 1 : along(gone, way) / (1 - ahead);
    }
    // One stroke over several lines means all of them.
    bool crossed() const {
        // At least three lines have to be passed, so a row of one or two can't be finished this
        // way.
        return std::ranges::count_if(targets, [](auto& target) { return hand().passed(*target.object); }) > 2;
    }
};

// The last target is the dish. It waits as long as something is carried.
class CarryStep : public Step {
public:
    Carry row;
    Ref<Object> dish;
    int carried = -1;
    float shape = 1; // of the piece: tweezers that turn round just now would flatten it

    void use(const Carry& given) {
        row = given;
        inOrder = row.inOrder;
        // Leaves out the last target, since the dish that `carry()` appends clears nothing.
        for (size_t i = 0; i + 1 < targets.size(); i++)
            if (!targets[i].clears) throw NothingThere("'" + name + "' takes nothing away: its spot clears nothing");
        if (!row.into.empty()) return void(dish = treatment->part(row.into));
        dish = treatment->panels->image(name + "Bowl", "instruments/dish").at(row.dish).hidden();
        dish->image("Front", "instruments/dish-front");
    }
    void give(Object& piece, Object& to) {
        piece.moveTo(to);
        piece.scale.x = piece.scale.y * shape;
    }

    void begin() override {
        dish->show();
        if (row.dishComes) dish->at(away());
        Step::begin();
    }
    // 320 units outward on its own side: a dish at {230, -300} waits at {550, -300}. One at x 0
    // goes to the left.
    Vec2 away() const { return row.dish + Vec2{row.dish.x > 0 ? 320.0f : -320.0f, 0}; }
    Routine putAway() override {
        if (row.dishStays) dish->move(away()).after(0.5f).in(0.5f).ease(Ease::InBack);
        else if (row.into.empty()) dish->dissolve(0).after(0.5f).in(0.5f);
        co_await Step::putAway();
    }

    bool open(size_t target) const override {
        // With empty tweezers only pieces are open, with a full one only the dish, so nothing can
        // be taken twice or dropped elsewhere.
        bool dish = target + 1 == targets.size();
        if (row.inOrder && !dish && carried < 0) return Step::open(target);
        return dish == (carried >= 0) && !targets[target].treated;
    }
    Routine byHand() override {
        // Kept here, because `at` needn't be the same piece any more once the dish is reached.
        size_t taken = size_t(at), last = targets.size() - 1;
        Object& piece = *here().clears;
        playSound(row.sound);
        if (row.picked) row.picked();
        shape = piece.scale.x / piece.scale.y;
        give(piece, *tool->held);
        piece.move(tool->tip() - Vec2{0, row.hangs}).in(0.15f);
        constexpr float room = 200; // of the dish
        // A size in the row comes first. Otherwise a picture wider than 200 is brought to 100 on
        // its longer side: 400 by 100 gets the scale 0.25.
        if (row.size > 0) piece.grow(row.size).in(0.3f);
        else if (auto* image = piece.look<Image>(); image && image->size.x > room)
            piece.grow(room / 2 / std::max(image->size.x, image->size.y)).in(0.3f);
        tool->showAtWork(true);
        if (row.dishComes) {
            game().tweens.stop(*dish, Tween::Move); // it may be about to leave with the piece before
            dish->move(row.dish).in(0.5f).ease(Ease::OutBack);
        }
        carried = int(taken);
        // The usual behaviour in the air is put back at the end, after the piece has landed.
        auto before = std::exchange(wish.inAir, Hand::Bring::GoesOn);
        co_await bring(); // to the dish
        carried = -1;
        tool->showAtWork(false);
        if (row.lands.empty()) playSound("tool-drop");
        else playSound(row.lands);
        give(piece, *dish);
        if (Object* front = dish->find("Front")) front->toFront(); // the piece lies behind the wall
        if (row.landed) row.landed(piece);
        else piece.move({randomFloat(-40, 40), randomFloat(8, 28)}).in(0.2f);
        if (row.dishComes && !row.dishStays) dish->move(away()).after(0.4f).in(0.5f).ease(Ease::InBack);
        setTreated(taken);
        // The dish counts as treated once it is the only target left. With two pieces, two are
        // open after the first and one after the second. It must come after `setTreated()`, which
        // takes the piece out of the count.
        targets[last].treated = std::ranges::count(targets, false, &Target::treated) == 1;
        wish.inAir = before;
    }
};

class SprayStep : public Step {
public:
    Spray row;
    Ref<Particles> cloud;

    void use(const Spray& given) {
        row = given;
        wish.sweeps = wish.sprays = true;
        cloud = addMist(*treatment->panels, "Cloud", {row.drops}, {70, 50});
        // With rate 0 nothing streams; `playAt()` gives one burst of eight for each puff.
        cloud->rate = 0, cloud->burst = 8, cloud->life = 0.7f;
    }
    Routine work() override {
        co_await seconds(row.first);
        for (int puff = 0; puff < row.puffs; puff++) {
            // The pause stands only between puffs: two puffs have one.
            if (puff > 0) co_await seconds(row.pause);
            playSound(row.sound);
            cloud->playAt(here().object->worldPosition());
            co_await tool->squeeze(row.each);
        }
        changeParts();
    }
};

class SqueezeStep : public Step {
public:
    Squeeze row;

    void use(const Squeeze& given) { row = given, wish.sweeps = true; }
    Routine work() override {
        co_await seconds(row.until);
        co_await tool->squeeze(row.pressed);
        playSound(row.sound);
        Object& dab = mark(row.leaves, here().spot).scaled(0);
        dab.grow(row.leavesSize).in(row.comes).ease(Ease::OutBack);
        goesLater(dab, row.goesAfter, row.comes);
        // Counted from when the dab begins to grow, not from its full size, so with `lasts`
        // shorter than `comes` the parts change while it still grows.
        co_await seconds(row.lasts);
        changeParts();
    }
};

class DripStep : public Step {
public:
    Drip row;

    void use(const Drip& given) { row = given, wish.sweeps = true; }
    Routine byHand() override {
        layDown();
        co_await seconds(0.3f);
        tool->object.moveY(tool->object.position.y + row.above).in(0.2f);
        // A tap for each drop, but the last one falls in `work()`, after the target is treated. Of
        // three drops, those with 2 and 1 left fall here.
        for (int left = row.drops - 1; left >= 0; left--) {
            co_await toolTapped(row.patience);
            if (left > 0) co_await fall(left);
        }
        setTreated(size_t(at));
    }
    Routine work() override {
        co_await fall(0);
        co_await seconds(0.4f);
        changeParts();
    }
    Routine fall(int left) {
        playSound(row.sound);
        Object& drop = treatment->marks->image("Drop", row.drop);
        if (Object* potion = tool->held->find("Potion")) drop.get<Image>().colour = potion->get<Image>().colour;
        drop.setWorldPosition(here().object->worldPosition());
        drop.moveY(drop.position.y + row.above).from().in(0.3f).ease(Ease::InQuad);
        drop.dissolve(0).after(0.3f).in(0.1f);
        // Waits longer than the 0.3 seconds of the fall, so the mark changes only once the drop
        // has landed.
        co_await tool->squeeze(0.4f);
        if (row.each) row.each();
        const Ref<Object>& mark = here().clears;
        if (!mark) co_return;
        // After the second of three drops a third is left: the mark fades to 0.33 and shrinks to
        // 0.4 + 0.6 / 3 = 0.6. After the last it is invisible, so the smallest scale is 0.4.
        float rest = float(left) / float(row.drops);
        mark->dissolve(rest).in(0.4f);
        if (row.shrinks) mark->grow(0.4f + 0.6f * rest).in(0.4f);
    }
};
} // namespace

StepEntry visit(Visit row) { return step<VisitStep>(row); }
StepEntry snip(Snip row) { return step<SnipStep>(row); }

StepEntry trace(Trace row) {
    Spots beginnings{{.at = row.from}};
    // Only beginnings are given for the further lines; `TraceStep::use()` gives each the way of
    // the first.
    for (Vec2 place : row.then) beginnings.push_back({.at = place});
    if (!row.then.empty())
        for (auto& one : beginnings) one.area = {50, 50}; // the next line begins close to the end of this one
    return step<TraceStep>(row.tool, row.look, beginnings, row);
}

StepEntry carry(Carry row) {
    Spots spots = row.pieces;
    // The dish must come last, since `use()`, `open()` and `byHand()` know it by its place in the
    // list.
    spots.push_back(
        {.at = row.dish, .name = row.tool + "Dish", .area = row.into.empty() ? Vec2{90, 90} : Vec2{200, 130}, .on = row.into});
    return step<CarryStep>(row.tool, row.look, spots, row);
}

StepEntry spray(Spray row) { return step<SprayStep>(row); }
StepEntry drip(Drip row) { return step<DripStep>(row); }
StepEntry squeeze(Squeeze row) { return step<SqueezeStep>(row); }

// ---- Without a tool

void TapsStep::begin() {
    // Counted anew whenever the step begins, and the picture starts invisible again.
    taps = 0;
    if (shows) shows->alpha = 0;
    Step::begin();
}

Routine TapsStep::byHand() {
    playSound(row.sound);
    // Each call is one tap. Of four taps the first shows a quarter, and the target stays open
    // until the fourth.
    taps++;
    if (row.each) row.each();
    float part = float(taps) / float(row.times);
    showDone(part);
    if (shows) shows->dissolve(part).in(0.15f);
    if (bar) bar->showPart(part);
    if (taps >= row.times) setTreated(size_t(at));
    co_return;
}

void TapsStep::use(const Taps& given) {
    row = given;
    if (row.times > 1) press.how = Hand::Press::Often;
    if (!row.part.empty()) shows = treatment->part(row.part);
    else if (row.shows) shows = mark(row.shows, row.spot);
    if (shows) shows->alpha = 0;
    if (row.bar) bar = addProgressBar(*treatment->panels);
}

StepEntry taps(Taps row) { return stepByHand<TapsStep>(row.name, {row.spot}, row); }

// ---- By itself

namespace {
// Replaces the whole turn, so neither targets nor `byHand()` play a part. If it has a tool, that
// must be tapped first.
class HappeningStep : public Step {
public:
    std::function<Routine(Step&)> what;

    Routine turn() override {
        if (tool) co_await toolTapped();
        co_await what(*this);
        playerIsDone();
        co_await finish();
    }
};
} // namespace

StepEntry happens(const std::string& name, std::function<Routine()> what) {
    // The step keeps the function, and it has to: a coroutine lambda reads its captures from the
    // lambda object, which must live until the routine ends.
    return stepByHand<HappeningStep>(name, {}, [what](HappeningStep& step) { step.what = [what](Step&) { return what(); }; });
}
StepEntry pause(std::function<Routine()> what) {
    auto lookAtIt = [what]() -> Routine {
        // Lives in the routine, so it lasts until `what` has finished and ends with it.
        PlayerWaits now;
        co_await what();
    };
    return happens("Pause", lookAtIt).with([](Step& step) { step.isPause = true; });
}
StepEntry pause(float time) {
    return pause([time]() -> Routine { co_await seconds(time); });
}
StepEntry happensAtTap(const std::string& tool, const ToolLook& look, std::function<Routine(Step&)> what) {
    return stepByHand<HappeningStep>(tool, {}, [=](HappeningStep& step) {
        placeTool(step, tool, look);
        step.what = what;
    });
}

Routine lookCloser(std::string name, Picture picture, std::function<Treatment&(Object&)> place) {
    Ref<Object> open = openCloseUp(name, picture);
    // `finished` only begins the closing. The loop after it ends once the close-up no longer
    // exists, so the step that waits for this goes on with the picture gone.
    spawn(*open, "Work", [&](Object& work) { place(work).finished += [open] { closeCloseUp(open); }; });
    while (open) co_await nextStep();
}

Routine lookCloser(std::string name, Picture picture, int tools, std::function<std::vector<StepEntry>(Object&)> steps) {
    // Captures by copy, because this function returns at once while the routine runs on.
    return lookCloser(name, picture, [=](Object& work) -> Treatment& {
        // The steps are made only now, since they need the object inside the opened close-up.
        std::vector<StepEntry> rows = steps(work);
        Treatment& treatment = treat(work, addTray(work, tools), rows, 0.5f);
        if (tools > 1) greyOutIcons(treatment);
        return treatment;
    });
}
