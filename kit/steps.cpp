#include "steps.h"
#include "icons.h"
#include "kit.h"
#include "slow-down.h"
#include "sounds.h"

// ---- Rubbing

void RubStep::begin() {
    worn.assign(targets.size(), 0);
    rubbed.assign(targets.size(), 0);
    Step::begin();
}

// What is left is well seen until it goes at once, so that nobody looks for a last pale rest.
constexpr float clean = 0.8f;
static float leftOf(float done) { return done < clean ? 1 - 0.6f * done : 0; }

void RubStep::wear(size_t target, float part) {
    float& now = worn[target];
    float before = std::exchange(now, now + part < clean ? now + part : 1);
    if (row.shrinks) marks[target]->scale = marks[target]->scale * (leftOf(now) / leftOf(before));
    if (!row.shrinks) marks[target]->dissolve(row.leaves ? now : leftOf(now)).in(0.25f);
    float all = 0;
    for (float one : worn) all += one / float(worn.size());
    if (bar) bar->showPart(all);
    if (soil) soil->alpha = all;
    if (now < 1) return;
    if (row.leaves && row.goesAfter >= 0) marks[target]->dissolve(0).after(row.goesAfter).in(1.5f);
    treated(target);
}

void RubStep::touch(size_t target) {
    playUnlessPlaying(row.sound);
    wear(target, 1 / row.times);
}

// As long as he rubs, or holds it there.
Routine RubStep::byHand() {
    constexpr float strokes = 450, still = 2; // canvas units, or seconds
    auto& [spot, lies, done, held] = targets[size_t(at)];
    for (Vec2 was = hand().finger - pointer().moved; !done && hand().stays(*spot); co_await nextStep()) {
        if (row.by == Rub::Seconds) {
            playUnlessPlaying(row.sound);
            wear(size_t(at), float(stepLength) / row.times);
            continue;
        }
        float way = distance(hand().finger, std::exchange(was, hand().finger));
        float& part = rubbed[size_t(at)];
        for (part += row.times / effort * std::max(way / strokes, float(stepLength) / still); part >= 1 && !done; part--) touch(size_t(at));
    }
}

void RubStep::use(const Rub& given) {
    row = given;
    for (size_t i = 0; i < row.spots.size(); i++) {
        Object& made = row.leaves ? mark(row.leaves, row.spots[i]).scaled(row.leavesSize) : treatment->part(row.marks.at(i));
        if (row.leaves) made.alpha = 0;
        marks.push_back(made);
    }
    if (row.bar) bar = addProgressBar(*treatment->panels);
    if (!row.soils) return;
    soil = tool->held->image("Soil", row.soils);
    soil->alpha = 0;
    letThrough(*soil);
}

StepEntry rub(Rub row) {
    return step<RubStep>(row);
}

static void play(const Ref<Particles>& particles, bool on) {
    if (!particles) return;
    if (on) particles->play();
    else particles->stop();
}

void BeamStep::use(const Beam& given) {
    beam = given;
    RubStep::use({.spots = beam.spots, .by = Rub::Seconds, .times = beam.seconds, .marks = beam.marks, .leaves = beam.leaves,
                  .goesAfter = beam.goesAfter, .shrinks = beam.shrinks, .bar = beam.bar});
    if (beam.cloud) {
        cloud = addMist(*treatment->panels, name + "Cloud", {beam.cloud}, beam.over);
        cloud->particleSize = beam.cloudSize / 2, cloud->endSize = beam.cloudSize;
    }
    if (beam.jet)
        jet = tool->held->child("Jet").at(tool->tip()).add<Particles>([&](Particles& drops) {
            drops.pictures = {beam.jet};
            drops.rate = 40, drops.life = 0.35f, drops.speed = 420, drops.direction = beam.jetDirection, drops.spread = 30;
            drops.pull = {0, -500}, drops.particleSize = 0.45f, drops.endSize = 0.3f, drops.playsByItself = false;
        });
}

Routine BeamStep::byHand() {
    constexpr float each = 0.02f;
    auto& [spot, lies, done, held] = targets[size_t(at)];
    float time = each; // it works at once
    do {
        touchedAt = game().now(Clock::Game);
        if (cloud) cloud->object.setWorldPosition(spot->worldPosition());
        for (time += float(stepLength); time >= each; time -= each)
            if (beam.later > 0) later<&BeamStep::workOn>(beam.later, size_t(at));
            else workOn(size_t(at));
        co_await nextStep();
    } while (!done && hand().stays(*spot));
}

void BeamStep::workOn(size_t target) {
    if (targets[target].treated) return;
    wear(target, 0.02f / beam.seconds);
    if (!beam.brings.empty()) treatment->part(beam.brings[target]).alpha = std::min(1.0f, 2 * worn[target]);
}

void BeamStep::everyFrame() {
    double now = game().now(Clock::Game);
    bool atIt = itsTurn() && touchedAt >= 0 && now - touchedAt < 0.06;
    if (beam.atWork) tool->held->get<Image>().picture = atIt && std::fmod(now, 0.2) < 0.1 ? beam.atWork : tool->look.held;
    bool flows = jet && itsTurn() && tool->inHand();
    play(jet, flows);
    play(cloud, atIt);
    bool sounds = jet ? flows : atIt;
    if (std::exchange(sounding, sounds) != sounds) loopSound(beam.sound, sounds);
}

StepEntry beam(Beam row) {
    return step<BeamStep>(row);
}

namespace {
class PaintStep : public Step {
public:
    Paint row;
    Ref<Image> comes, goes;
    Rect body;

    void begin() override {
        for (auto& picture : {comes, goes}) {
            if (!picture) continue;
            picture->object.alpha = 1;
            picture->coat = std::make_shared<Coat>(*picture, picture == goes);
        }
        Step::begin();
    }
    Routine byHand() override { // it stays in the hand
        treated(size_t(at));
        co_return;
    }
    void everyFrame() override {
        Vec2 tip = treatment->marks->world().inverse() * (tool->end() * canvasUnit);
        bool atIt = itsTurn() && tool->inHand() && body.contains(tip);
        if (atIt) {
            Vec2 from = painting ? last : tip;
            float way = distance(from, tip), dots = std::floor(way / (row.radius / 2)) + 1;
            for (float dot = 1; dot <= dots; dot++) passOver(mix(from, tip, dot / dots));
            if (row.trembles) tool->held->position = {randomFloat(-2, 2), randomFloat(-2, 2)};
        }
        last = tip;
        if (std::exchange(painting, atIt) == atIt) return;
        loopSound(row.sound, atIt);
        if (atIt && row.hurts && !std::exchange(felt, true)) patientFeels(Patient::Pain);
    }
    Routine putAway() override {
        if (row.hurts) later<&PaintStep::calm>(2);
        if (goes) goes->object.dissolve(0).in(1);
        if (comes) { // all of it
            Object& whole = comes->object.image("Whole", comes->picture);
            letThrough(whole);
            whole.alpha = 0;
            whole.dissolve(1).in(1);
        }
        treatment->fade(row.ends);
        co_await Step::putAway();
    }

private:
    void passOver(Vec2 place) {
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
    std::vector<Spot> spots;
    for (Vec2 place : row.places) spots.push_back({.at = place, .area = {60, 60}});
    return step<PaintStep>(row.tool, row.look, spots, [row](PaintStep& step) {
        step.row = row;
        if (!row.comes.empty()) step.comes = step.treatment->part(row.comes).get<Image>();
        if (!row.goes.empty()) step.goes = step.treatment->part(row.goes).get<Image>();
        for (Vec2 place : row.places)
            for (float side : {-1.0f, 1.0f}) step.body.include(place + Vec2{row.radius, row.radius} * side);
    });
}

// ---- What is put on the patient

Routine PutStep::work() {
    playSound(row.sound);
    co_await seconds(0.5f);
    Object& held = *tool->held;
    if (row.goesIn > 0) { // what is under the skin can't be seen
        hurts(1.5f);
        playSound("injection-insert");
        Image& image = held.get<Image>();
        float height = image.size.y, tip = height / 2 + tool->tip().y;
        image.fillFrom = Image::FromBottom;
        image.fill = tip / height;
        held.moveY(row.goesIn).in(0.8f).ease(Ease::Linear);
        Tween(held, Tween::Fill, {(tip - row.goesIn) / height, 0}).in(0.8f).ease(Ease::Linear);
        co_await seconds(0.8f);
    }
    if (row.vanishes) held.dissolve(0).in(0.4f);
    treatment->fade(row.ends);
    if (staying) {
        staying->show();
        tool->object.hide();
    }
    if (drops) {
        drops->play();
        co_await seconds(3);
    }
    co_await seconds(0.5f);
    if (!staying && !row.vanishes && !lastOne()) // the next one is taken from the tray
        mark(held.get<Image>().picture).at(tool->object.position).turned(tool->object.rotation).scaled(tool->object.scale.x);
}

void PutStep::getReady() { // for the next place, after it has vanished or stayed at the one before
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
    if (row.stays) staying = mark(row.stays).hidden();
    if (row.drips == Vec2{}) return;
    drops = treatment->marks->child("Drops").at(row.drips).add<Particles>([](Particles& drops) {
        drops.pictures = {"kit/blood"};
        drops.rate = 6, drops.duration = 3, drops.life = 0.4f, drops.speed = 0, drops.pull = {0, -1400};
        drops.particleSize = 0.5f, drops.endSize = 0.5f, drops.fades = false, drops.playsByItself = false;
    });
}

StepEntry put(Put row) { return step<PutStep>(row); }

Routine WrapStep::work() {
    Object& bandage = treatment->part(row.bandage);
    if (row.unrolls > 0) {
        co_await seconds(0.3f);
        bandage.show().scaled(full.x, full.y).get<Image>().fillFrom = Image::FromTop;
        Tween(bandage, Tween::Fill, {0, 0}).from().in(1).ease(Ease::Linear);
        tool->object.moveY(tool->object.position.y - row.unrolls).in(1).ease(Ease::Linear);
        tool->object.grow(0.7f).in(1).ease(Ease::Linear);
    } else bandage.show().grow(full).in(1).ease(Ease::OutBack);
    playSound("bandage");
    if (row.unrolls > 0) co_await seconds(1);
    tool->object.hide(); // it is used up
    co_await seconds(row.until);
}

void WrapStep::use(const Wrap& given) {
    row = given;
    Object& bandage = treatment->part(row.bandage).hidden();
    full = std::exchange(bandage.scale, Vec2{});
}

StepEntry wrap(Wrap row) {
    return step<WrapStep>(row.tool, row.look, {row.cut}, [row](WrapStep& step) { step.use(row); });
}

// ---- One spot after the other

void VisitStep::use(const Visit& given) {
    row = given;
    inOrder = row.inOrder;
}

Routine VisitStep::byHand() {
    rest();
    tool->settle(targets[size_t(at)].object->worldPosition() / canvasUnit, 0, 1, 0.1f);
    treated(size_t(at));
    co_return;
}

Routine VisitStep::work() {
    playSound(row.sound);
    co_await move();
    const Spot& spot = row.spots[size_t(at)];
    if (row.leaves) mark(row.leaves, spot).turned(spot.turned).scaled(spot.size);
    if (!row.marks.empty()) treatment->fade({row.marks.at(size_t(at))});
    if (row.each) row.each();
}

Routine VisitStep::move() {
    tool->showAtWork(true);
    Tween(*tool->held, Tween::Punch, {0, -14}).in(row.seconds);
    co_await seconds(row.seconds);
    tool->showAtWork(false);
}

namespace {
class TraceStep : public Step {
public:
    Trace row;
    std::vector<Ref<Image>> lines; // of each target
    Ref<Image> closed;
    Ref<SlowDown> slowDown;
    float part = 0, lately = 0; // of the way; and how far the finger went in the last 0.1 s
    double waitsUntil = 0;

    void show(float done) {
        if (!lines.empty()) lines[size_t(at)]->fill = done;
        if (closed) closed->fill = 1 - done;
    }
    bool tooFast() {
        constexpr float span = 0.1f;
        lately = pointer().down ? lately * (1 - float(stepLength) / span) + pointer().moved.length() : 0;
        double now = game().now(Clock::Game);
        if (now < waitsUntil) return true;
        if (row.fastest == 0 || lately / span < row.fastest) return false;
        slowDown->warn();
        waitsUntil = now + 2;
        return true;
    }

    bool across = false; // one stroke over all lines means all of them

    void begin() override {
        across = false;
        for (auto& line : lines) line->fill = 0;
        if (closed) closed->fill = 1;
        for (auto& target : targets) target.object->at(target.spot.at);
        Step::begin();
    }
    Routine byHand() override { // it is on the line, and stays there
        auto& [place, spot, done, held] = targets[size_t(at)];
        Vec2 way = row.to - row.from;
        part = 0;
        rest();
        if (row.hurts) hurts(1);
        across = across || std::ranges::count_if(targets, [](auto& target) { return hand().passed(*target.object); }) > 2;
        if (!across) hint().pull(tool->object, way);
        for (; part < 1; co_await nextStep()) {
            float along = across ? 0.02f : tooFast() ? 0 : pulled(way, part, pointer().down);
            if (along == 0) continue;
            playUnlessPlaying(row.sound);
            part = std::min(1.0f, part + along);
            hint().way = way * (1 - part);
            show(part);
            tool->settle(spot.at + way * part, 0, 1, 0);
        }
        place->at(spot.at + way); // it sparkles where the tool is
        done = true;
    }
};

// The last target is the dish. It waits as long as something is carried.
class CarryStep : public Step {
public:
    Carry row;
    Ref<Object> dish;
    int carried = -1;
    float shape = 1; // of the piece: tweezers that turn round just now would flatten it

    void give(Object& piece, Object& to) {
        piece.moveTo(to);
        piece.scale.x = piece.scale.y * shape;
    }

    void begin() override {
        dish->show();
        if (row.dishComes) dish->at(away());
        for (auto& name : row.marks) treatment->part(name); // tells now what is missing
        Step::begin();
    }
    Vec2 away() const { return row.dish + Vec2{row.dish.x > 0 ? 320.0f : -320.0f, 0}; }
    Routine putAway() override {
        if (row.dishStays) dish->move(away()).after(0.5f).in(0.5f).ease(Ease::InBack);
        else if (row.into.empty()) dish->dissolve(0).after(0.5f).in(0.5f);
        co_await Step::putAway();
    }

    bool open(size_t target) const override {
        bool dish = target + 1 == targets.size();
        if (row.inOrder && !dish && carried < 0) return Step::open(target);
        return dish == (carried >= 0) && !targets[target].treated;
    }
    Routine byHand() override {
        size_t taken = size_t(at), last = targets.size() - 1;
        Object& piece = treatment->part(row.marks.at(taken));
        playSound(row.sound);
        if (row.picked) row.picked();
        shape = piece.scale.x / piece.scale.y;
        give(piece, *tool->held);
        piece.position = tool->tip();
        constexpr float room = 200; // of the dish
        if (row.size > 0) piece.grow(row.size).in(0.3f);
        else if (auto* image = piece.look<Image>(); image && image->size.x > room) piece.grow(room / 2 / image->size.x).in(0.3f);
        tool->showAtWork(true);
        hand().keep(true);
        if (row.dishComes) {
            game().tweens.stop(*dish, Tween::Move); // it may be about to leave with the piece before
            dish->move(row.dish).in(0.5f).ease(Ease::OutBack);
        }
        carried = int(taken);
        co_await bring(); // to the dish
        carried = -1;
        tool->showAtWork(false);
        if (row.lands.empty()) playSound("tool-drop");
        else playSound(row.lands);
        give(piece, *dish);
        if (row.landed) row.landed(piece);
        else piece.move({randomFloat(-40, 40), randomFloat(-12, 12)}).in(0.2f);
        if (row.dishComes && !row.dishStays) dish->move(away()).after(0.4f).in(0.5f).ease(Ease::InBack);
        treated(taken);
        targets[last].treated = std::ranges::count(targets, false, &Target::treated) == 1;
        hand().keep(row.keepsHold && !allTreated());
    }
};

class SprayStep : public Step {
public:
    Spray row;
    Ref<Particles> cloud;

    void use(const Spray& given) {
        row = given;
        sweeps = true;
        cloud = addMist(*treatment->panels, "Cloud", {row.drops}, {70, 50});
        cloud->rate = 0, cloud->burst = 8, cloud->life = 0.7f;
    }
    Routine work() override {
        co_await seconds(row.first);
        for (int puff = 0; puff < row.puffs; puff++) {
            if (puff > 0) co_await seconds(row.pause);
            playSound(row.sound);
            cloud->playAt(targets[size_t(at)].object->worldPosition());
            co_await tool->squeeze(row.each);
        }
        if (!row.marks.empty()) treatment->fade({row.marks.at(size_t(at))});
    }
};

class DripStep : public Step {
public:
    Drip row;

    void use(const Drip& given) { row = given, sweeps = true; }
    Routine byHand() override {
        rest();
        co_await seconds(0.3f);
        tool->object.moveY(tool->object.position.y + row.above).in(0.2f);
        for (int left = row.drops - 1; left >= 0; left--) {
            co_await toolTapped(1); // then it falls by itself
            if (left > 0) co_await fall(left);
        }
        treated(size_t(at));
    }
    Routine work() override {
        co_await fall(0);
        co_await seconds(0.4f);
    }
    Routine fall(int left) {
        playSound(row.sound);
        Object& drop = treatment->marks->image("Drop", "kit/drop");
        drop.setWorldPosition(targets[size_t(at)].object->worldPosition());
        drop.moveY(drop.position.y + row.above).from().in(0.3f).ease(Ease::InQuad);
        drop.dissolve(0).after(0.3f).in(0.2f);
        co_await tool->squeeze(0.4f);
        if (!row.marks.empty()) treatment->part(row.marks.at(size_t(at))).dissolve(float(left) / float(row.drops)).in(0.4f);
    }
};
} // namespace

StepEntry visit(Visit row) {
    return step<VisitStep>(row);
}

static void fillAlong(Image& line, Vec2 way) {
    if (std::abs(way.x) > std::abs(way.y)) line.fillFrom = way.x < 0 ? Image::FromRight : Image::FromLeft;
    else line.fillFrom = way.y < 0 ? Image::FromTop : Image::FromBottom;
}

StepEntry trace(Trace row) {
    std::vector<Spot> beginnings{{row.from}};
    for (Vec2 place : row.then) beginnings.push_back({place});
    return step<TraceStep>(row.tool, row.look, beginnings, [row](TraceStep& step) {
        step.row = row;
        step.inOrder = step.sweeps = true;
        if (row.fastest > 0) step.slowDown = addSlowDown(*game().scene);
        Vec2 way = row.to - row.from;
        if (!row.opens.empty()) {
            step.closed = step.treatment->part(row.opens).get<Image>();
            fillAlong(*step.closed, way * -1);
        }
        if (!row.leaves) return;
        for (auto& target : step.targets) {
            Image& line = step.mark(row.leaves, target.spot.at + way / 2).get<Image>();
            fillAlong(line, way);
            line.fill = 0;
            step.lines.push_back(line);
        }
    });
}

StepEntry carry(Carry row) {
    std::vector<Spot> spots = row.pieces;
    spots.push_back({.at = row.dish, .name = row.tool + "Dish", .area = row.into.empty() ? Vec2{90, 90} : Vec2{200, 130}, .on = row.into});
    return step<CarryStep>(row.tool, row.look, spots, [row](CarryStep& step) {
        step.row = row;
        step.inOrder = row.inOrder;
        if (!row.into.empty()) return void(step.dish = step.treatment->part(row.into));
        step.dish = step.treatment->panels->image(step.name + "Bowl", "instruments/dish").at(row.dish).hidden();
        step.dish->get<Image>().takesHits = false;
    });
}

StepEntry spray(Spray row) { return step<SprayStep>(row); }
StepEntry drip(Drip row) { return step<DripStep>(row); }

// ---- Without a tool

void TapsStep::begin() {
    taps = 0;
    if (shows) shows->alpha = 0;
    Step::begin();
}

Routine TapsStep::byHand() {
    playSound(row.sound);
    taps++;
    if (row.each) row.each();
    float part = float(taps) / float(row.times);
    if (shows) shows->dissolve(part).in(0.15f);
    if (bar) bar->showPart(part);
    if (taps >= row.times) treated(size_t(at));
    co_return;
}

void TapsStep::use(const Taps& given) {
    row = given;
    if (row.times > 1) press = Hint::Often;
    if (!row.part.empty()) shows = treatment->part(row.part);
    else if (row.shows) shows = mark(row.shows, row.showsAt);
    if (shows) shows->alpha = 0;
    if (row.bar) bar = addProgressBar(*treatment->panels);
}

StepEntry taps(Taps row) {
    return stepByHand<TapsStep>(row.name, {row.spot}, [row](TapsStep& step) { step.use(row); });
}

// ---- By itself

namespace {
class HappeningStep : public Step {
public:
    std::function<Routine(Step&)> what;

    Routine turn() override {
        if (tool) co_await toolTapped();
        co_await what(*this);
        co_await finish();
    }
};
} // namespace

StepEntry happens(const std::string& name, std::function<Routine()> what) {
    return stepByHand<HappeningStep>(name, {}, [what](HappeningStep& step) { step.what = [what](Step&) { return what(); }; });
}
StepEntry happensAtTap(const std::string& tool, const ToolLook& look, std::function<Routine(Step&)> what) {
    return stepByHand<HappeningStep>(tool, {}, [=](HappeningStep& step) {
        placeTool(step, tool, look);
        step.what = what;
    });
}

Routine lookCloser(std::string name, Picture picture, std::function<Treatment&(Object&)> place) {
    Ref<Object> open = openCloseUp(name, picture);
    spawn(*open, "Work", [&](Object& work) {
        place(work).finished += [open] { closeCloseUp(open); };
    });
    while (open) co_await nextStep();
}

Routine lookCloser(std::string name, Picture picture, int tools, std::function<std::vector<StepEntry>(Object&)> steps) {
    return lookCloser(name, picture, [=](Object& work) -> Treatment& {
        std::vector<StepEntry> rows = steps(work);
        Treatment& treatment = treat(work, addTray(work, tools), rows, 0.5f);
        if (tools > 1) greyOutIcons(treatment);
        return treatment;
    });
}
