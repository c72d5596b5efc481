/*
 * Builds a syringe out of pictures on a held object, and runs the step that pushes it into a spot
 * and moves its plunger. Levels of fluid are fractions, 0 for empty and 1 for full, and a row goes
 * from `from` to `to`, so that the same code injects or draws up. `byHand` inserts the needle and
 * waits in `plunge` until the plunger has gone all its way; `work` changes what is seen on the
 * patient and pulls the needle out.
 */
#include "syringe.h"
#include "kit.h"
#include "sounds.h"

constexpr float empty = 63, full = -58; // where the plunger stands

// The parts are built only once: a later step with the same held object finds "Shaft", takes the
// parts over and changes just the picture of the fluid. The plunger's collider stays off until
// `plunge` needs it.
Syringe::Syringe(Object& held, const Picture& content) : content(content) {
    if (!held.find("Shaft")) {
        held.image("Shaft", "syringe/plunger").child("Plunger").at(0, -170).box(230, 260).get<Collider>().enabled = false;
        held.image("Fluid", "syringe/fluid").at(0, 70);
        held.image("Needle", "syringe/needle").get<Image>().fillFrom = Image::FromBottom;
        held.image("Barrel", "syringe/barrel");
        held["Plunger"].add<TakesPress>();
        held["Plunger"].child("Thumb"); // here the hint presses
    }
    plunger = held["Shaft"], fluid = held["Fluid"], needle = held["Needle"], handle = held["Plunger"];
    fluid->get<Image>().picture = content;
}

// Half full puts the plunger at 2.5, midway between 63 and -58. The fluid never shrinks quite to
// zero height.
void Syringe::fill(float amount, float seconds) {
    plunger->moveY(std::lerp(empty, full, amount)).in(seconds).ease(Ease::Linear);
    fluid->grow({1, std::max(0.001f, amount)}).in(seconds).ease(Ease::Linear);
}

// The deeper it is, the less of the needle is drawn: 0.872 of the picture at depth 0, 0.672 at
// depth 100.
void Syringe::pierce(float deep, float seconds) {
    Tween(*needle, Tween::Fill, {(436 - deep) / 500, 0}).in(seconds).ease(Ease::Linear);
}

void SyringeStep::begin() {
    syringe.fluid->get<Image>().picture = syringe.content; // others may use it for something else
    syringe.pierce(0);
    syringe.fill(row.from);
    if (!row.under.empty()) treatment->dissolve({row.under}, 1);
    Step::begin();
}

Routine SyringeStep::byHand() {
    layDown();
    Object& held = *tool->held;
    const Spot& spot = here().spot;
    // From 1 to 0 at size 1 the pull is 121 long, as far as the plunger moves; drawing up makes it
    // negative, which turns the direction round.
    float turned = spot.turned * std::numbers::pi_v<float> / 180, travel = (empty - full) * (row.from - row.to) * spot.size;
    // The stroke that brings it may go on and pull. One sees that it can only when the needle is in.
    Vec2 way = Vec2{-std::sin(turned), std::cos(turned)} * travel;
    plunging.emplace(std::vector<Ref<Object>>{tool->object}, way, ForHint{.quiet = true, .lasts = row.presses > 1});
    syringe.fill(row.from);
    playSound(row.enters);
    co_await seconds(0.5f);
    if (row.depth > 0) {
        playSound("injection-insert");
        hurts(1);
        held.moveY(row.depth).in(0.5f).ease(Ease::Linear);
        syringe.pierce(row.depth, 0.5f);
        co_await seconds(0.5f);
    }
    co_await pierced();
    if (row.swelling) {
        Object& swelling = mark(row.swelling, spot).scaled(0);
        swelling.grow(1).in(1.5f);
        swelling.grow(0).after(4.5f).in(2);
    }
    co_await plunge();
    plunging.reset();
    setTreated(size_t(at));
}

Routine SyringeStep::plunge() {
    Hand::Pull& pull = *plunging;
    constexpr float quickest = 0.1f; // seconds
    syringe.handle->get<Collider>().enable();
    tool->answers(true);
    bool presses = row.plunger == Plunger::ByPress;
    pull.how = Hand::Press::Often, pull.shown.taps = presses;
    pull.shown.sign = presses ? (*syringe.handle)["Thumb"] : *syringe.handle, pull.shown.quiet = false;
    for (float moved = 0; moved < 1;) {
        Hand::News his = co_await pull;
        pull.progress += his.pulled;
        // With three presses, a tap at progress 1/3 has `past` 1; `oneMore` makes it 2, and
        // progress jumps to 2/3. Without a tap the dragged fraction stays as it is.
        int past = int(std::lround(pull.progress * float(row.presses))), now = his.tapped ? row.counts(past, row.presses) : past;
        if (now != past) pull.progress = float(now) / float(row.presses);
        pull.shown.quiet = pull.progress >= 1; // the rest of its way goes by itself
        // Forward, the plunger is held to the pace of `row.seconds`; when a hasty press lowers the
        // progress, it falls back at once.
        float next = std::min({1.0f, pull.progress, moved + float(stepLength) / std::max(row.seconds, quickest)});
        if (next == moved) continue;
        if (moved == 0 && row.moves) row.moves();
        if (next > moved) playUnlessPlaying(row.flows);
        moved = next;
        syringe.fill(std::lerp(row.from, row.to, moved));
        drawn(moved);
    }
    tool->answers(false);
    syringe.handle->get<Collider>().disable();
}

Routine SyringeStep::work() {
    Object& held = *tool->held;
    if (row.leaves) mark(row.leaves, here().spot);
    changeParts();
    co_await emptied();
    if (row.depth > 0) {
        held.moveY(0).in(0.4f);
        syringe.pierce(0, 0.4f);
        co_await seconds(0.4f);
    }
    if (!allTreated()) syringe.fill(refilled(), tool->homeTime); // on its way home it is made ready for the next place
    else if (!row.under.empty()) treatment->dissolve({row.under});
}

void SyringeStep::drawn(float part) {
    if (here().clears) here().clears->grow(1 - part).in(0.2f);
}

void SyringeStep::use(const Syringing& given) {
    row = given;
    inOrder = row.inOrder;
    // Asked before the next line, whose constructor adds "Shaft".
    bool isNew = !tool->held->find("Shaft");
    syringe = {*tool->held, row.content};
    if (isNew) syringe.fill(row.from); // it lies like that in the tray, until it is used
    if (!row.under.empty()) treatment->part(row.under).alpha = 0;
}

StepEntry syringe(Syringing row) { return step<SyringeStep>(row); }
