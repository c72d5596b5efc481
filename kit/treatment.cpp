/*
 * A treatment is a row of steps, of which each has the player bring a tool to its targets, or
 * press them, until all are treated. treat() builds the steps from their entries and begins the
 * first; Step::begin() starts turn(), which goes through bring(), keep(), byHand() and
 * worksAlone() for one target after another, and finish() hands over to Treatment::next(). `at` is
 * the target being worked on, or -1, and `phase` decides whether targets are shown at all. Several
 * steps can also run side by side under one TogetherStep.
 */
#include "treatment.h"
#include "kit.h"
#include "leave.h"
#include "sounds.h"
#include "turns.h"
#include <set>

// Numbers start at 1 and the pictures repeat when there are more places than pictures: with two
// pictures, the third place has the first again. The size is set on the picture alone, so a target
// that is hung on the same object later isn't scaled with it.
Spots addTroubles(Object& on, const std::string& name, const std::vector<Picture>& pictures, const std::vector<Vec2>& places,
                  float size, Spot like) {
    Spots spots;
    for (size_t i = 0; i < places.size(); i++) {
        std::string number = std::to_string(i + 1);
        Spot& spot = spots.emplace_back(like);
        spot.on = spot.clears = name + number;
        if (!like.name.empty()) spot.name += number;
        on.child(spot.clears).at(places[i]).image("Picture", pictures[i % pictures.size()]).scaled(size);
    }
    return spots;
}

// The troubles turn pale at once, when this is called; only the action that it returns brings them
// back.
Action seenLater(Object& on, const Spots& troubles, float pale) {
    for (auto& one : troubles) on[one.clears].alpha = pale;
    return [all = Ref(on), troubles] {
        for (auto& one : troubles) (*all)[one.clears].dissolve(1).in(0.5f);
    };
}

Action dissolves(const Names& parts) {
    return [parts] { the<Treatment>()->dissolve(parts); };
}

// ---- A step

void Step::begin() {
    at = -1, phase = Asks, playerHasDone = false;
    // Several rows may share one step, so each turn has to start with untreated targets and no
    // time kept.
    for (auto& target : targets) target.treated = false, target.kept = 0;
    begins();
    start<&Step::turn>();
}

Routine Step::turn() {
    while (!allTreated()) {
        getReady();
        co_await bring();
        if (at < 0) break; // what he had begun has ended by itself
        if (keepFor > 0) co_await keep();
        // The tool left before its time was up, so the player is asked again. What was kept stays
        // with the target.
        if (here().kept < keepFor) continue;
        co_await byHand();
        if (!here().treated) continue; // it was taken away too early: what is done stays done
        co_await worksAlone();
        if (allTreated() || !liesIdle() || goesOn()) continue;
        // A tool whose held look has vanished has to get home before the next round, or the player
        // would be asked to bring something that he can't see.
        bool usedUp = !tool->held->inScene() || tool->held->alpha == 0;
        if (usedUp) co_await tool->goHome(); // there the next one is seen
        else tool->start<&Tool::goHome>();   // it can be taken again at once
    }
    playerIsDone();
    patientFeels(Patient::Happy, 1);
    co_await finish();
}

Routine Step::worksAlone() {
    // For the last target, the player is done before the work is shown, not after it. The call at
    // the end of turn() then does nothing, except when the targets were treated without passing
    // through here.
    if (allTreated()) playerIsDone();
    stopAsking(WorksUnheld);
    PlayerWaits now;
    co_await work();
    sparkle(size_t(at));
}

// The stroke that has brought the tool takes it further, or has passed more already.
bool Step::goesOn() const {
    auto passed = [this](const Target& target) { return !target.treated && hand().passed(*target.object); };
    return wish.sweeps && (hand().presses() || std::ranges::any_of(targets, passed));
}

// News may tell only that a tool was taken, and then the loop asks on. It ends with a target in
// `at`, or with -1 if all have been treated meanwhile, which turn() checks.
Routine Step::bring() {
    at = -1, phase = Asks;
    co_await ask();
    while (at < 0 && !allTreated()) {
        showWhere();
        Hand::Wish& asked = wished();
        Hand::News brought = co_await asked;
        // This means the tool used before, so it has to come before `tool` is replaced by the one
        // just taken.
        if (liesIdle()) tool->start<&Tool::goHome>();
        if (brought.taken) tool = brought.taken, taken();
        if (brought.on) at = int(std::ranges::find(targets, brought.on, &Target::object) - targets.begin());
    }
}

Routine Step::ask() {
    auto isShown = [](const Target& one) { return one.object->shown(); };
    for (showTargets(); std::ranges::none_of(targets, isShown) && !allTreated(); showTargets())
        co_await nextStep();                           // it has to be found first
    if (wished().isAsked()) co_return wished().anew(); // the tool has only left its target
    if (tool && tool->isHome()) co_await treatment->tray->offer(tool);
    wish.tools = choice();
    if (keepFor > 0) wish.whileHeld = true;
    Hand::Wish& asked = wished();
    asked.places.clear();
    for (auto& target : targets) asked.places.push_back(target.object);
    asked.progress = 0;
    asked.ask();
}

Routine Step::keep() {
    // `kept` is a reference into the target, so an interruption loses nothing: with keepFor at 3
    // and the tool lifted after 1.2 seconds, the next try goes on from 1.2.
    for (float& kept = here().kept; kept < keepFor && isHeld(); co_await nextStep()) {
        over(size_t(at));
        kept += float(stepLength);
        showDone(kept / keepFor);
        if (keptBar) keptBar->showPart(kept / keepFor);
        showWhere();
    }
    left(size_t(at));
}

// The tool still lies where it has worked.
bool Step::liesIdle() const {
    return tool && !tool->inHand() && wish.inAir != Hand::Bring::Hangs && tool->object.parent == tool->tray->layer.get();
}

// The targets, and how the tool will lie there.
void Step::showWhere() {
    showTargets();
    if (tool) tool->turns = turnedInHand();
}

// For a plain step, bringing the tool is all that the player does. Steps that want more of him
// override this, and have to mark the target as treated themselves, or turn() asks for it again.
Routine Step::byHand() {
    layDown();
    setTreated(size_t(at));
    co_return;
}

void Step::changeParts() {
    if (here().clears) here().clears->dissolve(0).in(1);
    if (here().brings) here().brings->dissolve(1).in(1);
}
Routine Step::work() {
    changeParts();
    co_return;
}

void Step::stopAsking(Phase then) {
    // Set before showTargets(), which shows targets only while the phase is Asks.
    phase = then;
    wished().end();
    showTargets();
}

void Step::layDown() {
    stopAsking(WorksUnheld);
    if (!tool) return;
    if (treatment->tray->oneByOne && treatment->tray->isEmpty())
        treatment->tray->start<&Tray::slide>(false); // nobody looks at an empty one
    const Spot& lies = here().spot;
    tool->settle(here().object->worldPosition() / canvasUnit, lies.turned, lies.size);
}

Routine Step::toolTapped(float patience) {
    co_await treatment->tray->offer(tool);
    Object *held = tool->held.get(), *grip = held->find("Grip"); // away from its working end
    // On the other side of the middle: a tip at (-100, 0) puts the grip at (70, 0). It is made
    // once and found by its name the next time.
    if (!grip) grip = &held->child("Grip").at(tool->tip() * -0.7f);
    tool->answers(true);
    Hand::Press tap({tool->object}, Hand::Press::Often, {.sign = held->inScene() ? Ref<Object>(*grip) : tool->rest});
    tap.tool = tool;
    // The time is looked at only when the press reports back, and a tap ends the wait at once.
    double end = game().now(Clock::Game) + patience;
    while (!(co_await tap).tapped && game().now(Clock::Game) < end) {
    }
}

std::vector<Ref<Tool>> Step::choice() const { return tool ? std::vector{tool} : std::vector<Ref<Tool>>{}; }

bool Step::open(size_t target) const {
    if (targets[target].treated) return false;
    // In order, only the first untreated target is open: if the first of three is treated, the
    // second is open and the third has to wait.
    return !inOrder || std::ranges::find(targets, false, &Target::treated) == targets.begin() + long(target);
}

void Step::showTargets() {
    for (size_t i = 0; i < targets.size(); i++) targets[i].object->show(phase == Asks && open(i));
}

float Step::turnedInHand() const { // as on the nearest one
    auto apart = [this](const Target& one) {
        // Hidden targets count as very far away, so that they never win against one that is shown.
        return one.object->shown() ? distance(one.object->worldPosition() / canvasUnit, tool->end()) : 1e9f;
    };
    return std::ranges::min_element(targets, {}, apart)->spot.turned;
}

void Step::playerIsDone() {
    // However often this is called, `done` is heard once in each turn. TogetherStep counts on that
    // when it adds up its parts.
    if (!std::exchange(playerHasDone, true)) done();
}

Routine Step::finish() {
    at = -1;
    stopAsking(Leaves);
    for (auto& used : choice()) used->answers(false);
    co_await putAway();
    phase = Waits;
    ends();
    // A part of a TogetherStep isn't the current step itself. If it moved the row on, the other
    // parts would be left behind.
    if (treatment->current() == this) treatment->next(); // it may be one of several
}

Routine Step::putAway() {
    if (!tool || (tool->isHome() && !tool->object.shown())) co_return; // it was used up where it lay
    co_await tool->goHome();
    co_await treatment->tray->clear(tool);
}

Object& Step::mark(const Picture& picture, Vec2 place) { return mark(picture, Spot{.at = place}); }

Object& Step::mark(const Picture& picture, const Spot& where) {
    Object& on = where.on.empty() ? *treatment->marks : treatment->part(where.on);
    // Treatment::part() looks for the ending "Mark" first, so a later row can name this step and
    // get what it has left on the patient.
    return on.image(name + "Mark", picture).at(where.at);
}

Object& Step::sidePanel(const std::string& called, const Picture& picture, Vec2 place) {
    // It waits 600 further out on its own side: a place at x = 300 starts from 900, one at -300
    // from -900.
    Vec2 aside = place + Vec2{place.x > 0 ? 600.0f : -600.0f, 0};
    Object& made = treatment->panels->image(called, picture).at(aside);
    made.add<PositionTween>([&](PositionTween& glide) {
        glide.from = aside, glide.to = place;
        glide.duration = 0.5f, glide.ease = Ease::OutQuad;
    });
    return made.hidden();
}

void Step::hurts(float seconds) {
    patientFeels(Patient::Pain, seconds);
    patientSpeaks(Mood::Sad);
}

void Step::sparkle(size_t target) {
    // All steps share this one sparkle, so it leaves the place before and shows at the new one.
    treatment->sparks->hide();
    treatment->sparks->setWorldPosition(targets[target].object->worldPosition());
    treatment->sparks->show();
    playSound("tool-done");
}

// ---- The row

void Treatment::begin(size_t step) {
    now = step;
    if (now < steps.size()) steps[now]->begin();
    else finished();
}

size_t Treatment::lastWork() const {
    size_t last = steps.size() - 1;
    while (last > 0 && steps[last]->isPause) last--;
    return last;
}

void Treatment::next() {
    auto healing = [this](size_t count) {
        return float(std::ranges::count(steps.begin(), steps.begin() + long(count), true, &Step::heals));
    };
    // The patient recovers by the share of healing steps that are behind him: with four in the
    // row, the third brings him to 0.75. As the current step heals, the divisor is at least 1. A
    // treatment inside another leaves this to the outer one.
    if (steps[now]->heals && !isPart) patientRecovers(healing(now + 1) / healing(steps.size()));
    begin(now + 1);
}

Step& Treatment::operator[](const std::string& name) const {
    for (auto& step : steps)
        if (step->name == name) return *step;
    throw NothingThere("there is no step '" + name + "'");
}

Object& Treatment::part(const std::string& name) const {
    // From near to far, and in each place a mark goes before a part of the same name. What a step
    // has left thus hides the original.
    const Object* near[] = {marks.get(), object.parent, game().scene};
    for (const Object* place : near)
        for (auto& called : {name + "Mark", name})
            if (Object* found = place->find(called)) return *found;
    throw NothingThere("there is no '" + name + "' on the patient: the scene places it before it is treated");
}

void Treatment::dissolve(const Names& names, float to) {
    for (auto& name : names) {
        Object& first = part(name); // a step may have left several
        for (auto& one : first.parent->children)
            if (one->name == first.name) one->dissolve(to).in(1);
    }
}

namespace {
class TogetherStep : public Step {
public:
    std::vector<Ref<Step>> parts;
    size_t given = 0; // parts that the player has done

    void begin() override {
        // Reset before the parts begin, as they count it up when they are done.
        given = 0;
        Step::begin();
        for (auto& part : parts) part->begin();
    }
    Routine turn() override {
        // It waits once before asking, since begin() starts the parts only after this routine;
        // until then they may still count as over from an earlier turn.
        do co_await nextStep();
        while (!std::ranges::all_of(parts, &Step::isOver, &Ref<Step>::operator*));
        co_await finish();
    }
};
} // namespace

StepEntry together(const std::string& name, const std::vector<StepEntry>& entries) {
    return stepByHand<TogetherStep>(name, {}, [entries](TogetherStep& step) {
        std::set<Tool*> tools;
        for (const StepEntry& entry : entries) {
            Step& part = step.treatment->make(entry);
            step.parts.push_back(part);
            part.done += [&step] {
                if (++step.given == step.parts.size()) step.playerIsDone();
            };
            // Parts are open at the same time, so two of them can't share a tool, and a tray that
            // offers one tool at a time can't serve them.
            if (part.tool && (!tools.insert(part.tool.get()).second || step.treatment->tray->oneByOne))
                logError("'" + part.name + "' can't have its turn together with others: its place or tool is taken");
        }
    });
}

static StepEntry hearing(StepEntry row, Event Step::*moment, ForStep action) {
    row.heard.emplace_back(moment, std::move(action));
    return row;
}
StepEntry StepEntry::then(ForStep action) const { return hearing(*this, &Step::ends, std::move(action)); }
StepEntry StepEntry::done(ForStep action) const { return hearing(*this, &Step::done, std::move(action)); }
StepEntry StepEntry::taken(ForStep action) const { return hearing(*this, &Step::taken, std::move(action)); }
StepEntry StepEntry::with(ForStep change) const {
    if (!make) return hearing(*this, &Step::begins, std::move(change)); // not yet when it has its turn before
    StepEntry row = *this;
    // Each change wraps the maker before it, so changes are applied in the order in which they
    // were written, and once, when the step is made.
    row.make = [make = row.make, change = std::move(change)](Treatment& treatment, const std::string& name) -> Step& {
        Step& step = make(treatment, name);
        change(step);
        return step;
    };
    return row;
}
StepEntry StepEntry::sleeps() const { return then(patientSleeps); }
StepEntry StepEntry::wakes() const { return then(patientWakes); }
StepEntry StepEntry::lies(Spot where) const {
    return with([where](Step& step) {
        Object& place = step.treatment->part(where.on);
        step.tool->object.moveTo(place);
        // Place, turn and size are set before stay(), which takes them over as the tool's home.
        step.tool->object.at(where.at).turned(where.turned).scaled(where.size).show(place.shown());
        step.tool->stay(place);
    });
}
StepEntry StepEntry::kept(float seconds) const {
    return with([seconds](Step& step) {
        step.keepFor = seconds;
        step.keptBar = addProgressBar(*step.treatment->panels);
    });
}

Step& Treatment::make(const StepEntry& row) {
    std::string name = row.name;
    // A second row called "Swab" becomes "Swab2", a third "Swab3". A row without a maker adds
    // nothing and takes the step that already has the name, so that one has to come earlier.
    for (int number = 2; row.make && object.find(name + "Step"); number++) name = row.name + std::to_string(number);
    Step& step = row.make ? row.make(*this, name) : object[name + "Step"].get<Step>();
    for (auto& [moment, action] : row.heard) // a step may have its turn in several rows
        (step.*moment) += [this, turn = steps.size(), &step, action] {
            if (now == turn) action(step);
        };
    return step;
}

static bool isUnderWay(Behaviour* one) {
    auto* treatment = dynamic_cast<Treatment*>(one);
    return treatment && treatment->current() && treatment->current()->itsTurn();
}

Treatment& treat(Object& scene, Tray& tray, const std::vector<StepEntry>& entries, float after) {
    // Asked before this treatment exists. One that starts while a step of another has its turn
    // counts as part of it.
    bool isPart = std::ranges::any_of(game().everybody(), isUnderWay);
    Treatment& treatment = scene.child("Treatment").add<Treatment>();
    treatment.isPart = isPart;
    treatment.tray = tray;
    treatment.marks = scene.child("Marks");
    treatment.targets = scene.child("Targets");
    treatment.panels = scene.child("Panels");
    // The tray goes in front of the marks, targets and panels just made, and what is in use goes
    // in front of the tray.
    tray.object.toFront();
    tray.layer->toFront();
    hint(); // shows what is wished of the player
    treatment.sparks = addSparkle(scene, "Sparks");
    for (const StepEntry& entry : entries) treatment.steps.push_back(treatment.make(entry));
    whenTooEarly(treatment, shakeHead);
    // With `never` nothing starts by itself, and the caller has to call begin().
    if (after != never) treatment.later<&Treatment::begin>(after, size_t(0));
    return treatment;
}

void placeTool(Step& step, const std::string& name, const ToolLook& look) {
    Tray& tray = *step.treatment->tray;
    // A tray that shows all its tools has each once; what comes one by one comes anew.
    auto there =
        std::ranges::find_if(tray.tools, [&](auto& tool) { return !tray.oneByOne && tool && tool->object.name == name; });
    // The steps then share one tool, and the look given here is not used.
    if (there != tray.tools.end()) return void(step.tool = *there);
    if (!look.held) logError("The tool '" + step.name + "' has no picture");
    step.tool = addTool(tray, step.name, look);
}

void placeTargets(Step& step, const Spots& spots) {
    if (step.tool && spots.empty()) logError("The tool '" + step.name + "' has no target");
    for (Spot spot : spots) {
        if (spot.name.empty()) spot.name = step.name + "Spot";
        Object& from = spot.on.empty() ? *step.treatment->targets : step.treatment->part(spot.on);
        // Hung on the part itself, the target moves with it. It stays hidden until showTargets()
        // opens it.
        Object& target = from.child(spot.name).at(spot.at).box(spot.area.x, spot.area.y).hidden();
        step.targets.push_back({target, spot});
        if (!spot.clears.empty()) step.targets.back().clears = step.treatment->part(spot.clears);
        if (!spot.brings.empty()) {
            Object& comes = step.treatment->part(spot.brings).show();
            // Shown but fully transparent, so that changeParts() only has to fade it in.
            comes.alpha = 0;
            step.targets.back().brings = comes;
        }
        // Without a tool, the target itself has to take the press.
        if (!step.tool) target.add<TakesPress>();
    }
}
