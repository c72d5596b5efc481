#include "syringe.h"
#include "kit.h"
#include "sounds.h"

constexpr float empty = 63, full = -58; // where the plunger stands

Syringe::Syringe(Object& held, const Picture& content) : content(content) {
    if (!held.find("Shaft")) {
        held.image("Shaft", "syringe/plunger").child("Plunger").at(0, -170).box(230, 260).get<Collider>().enabled = false;
        held.image("Fluid", "syringe/fluid").at(0, 70);
        held.image("Needle", "syringe/needle").get<Image>().fillFrom = Image::FromBottom;
        held.image("Barrel", "syringe/barrel");
        for (const char* layer : {"Shaft", "Fluid", "Needle", "Barrel"}) letThrough(held[layer]);
        held["Plunger"].add<Touchable>();
        held["Plunger"].child("Thumb"); // here the hint presses
    }
    plunger = held["Shaft"], fluid = held["Fluid"], needle = held["Needle"], handle = held["Plunger"];
    fluid->get<Image>().picture = content;
}

void Syringe::fill(float amount, float seconds) {
    plunger->moveY(std::lerp(empty, full, amount)).in(seconds).ease(Ease::Linear);
    fluid->grow({1, std::max(0.001f, amount)}).in(seconds).ease(Ease::Linear);
}

void Syringe::pierce(float deep, float seconds) {
    Tween(*needle, Tween::Fill, {(436 - deep) / 500, 0}).in(seconds).ease(Ease::Linear);
}

void SyringeStep::begin() {
    syringe.fluid->get<Image>().picture = syringe.content; // others may use it for something else
    syringe.pierce(0);
    syringe.fill(row.from);
    if (!row.under.empty()) treatment->fade({row.under}, 1);
    Step::begin();
}

constexpr float overshoot = 50; // of a hand that only brings it

Routine SyringeStep::byHand() {
    rest();
    Object& held = *tool->held;
    const Spot& here = targets[size_t(at)].spot;
    float turned = here.turned * std::numbers::pi_v<float> / 180;
    along = Vec2{-std::sin(turned), std::cos(turned)} * (row.to > row.from ? -1.0f : 1.0f);
    moved = 0, ahead = -overshoot;
    syringe.fill(row.from);
    playSound(row.enters);
    co_await seconds(0.5f);
    if (row.depth > 0) {
        playSound("injection-insert");
        held.moveY(row.depth).in(0.5f).ease(Ease::Linear);
        syringe.pierce(row.depth, 0.5f);
        co_await seconds(0.5f);
    }
    co_await pierced();
    if (row.swelling) {
        Object& swelling = mark(row.swelling, here).scaled(0);
        swelling.grow(1).in(row.seconds);
        swelling.grow(0).after(row.seconds + 3).in(2);
    }
    if (row.plunger == Plunger::ByItself) {
        playSound(row.flows);
        syringe.fill(row.to, row.seconds);
        co_await seconds(row.seconds + 0.3f);
    } else {
        float travel = (empty - full) * std::abs(row.to - row.from) * held.world().size() / canvasUnit; // the finger takes it along
        way = along * travel;
        ahead = std::clamp(ahead / travel, 0.0f, 1.0f);
        syringe.handle->get<Collider>().enable();
        pulls = true, gripped = pointer().down;
        if (row.plunger == Plunger::ByPress) hint().tap((*syringe.handle)["Thumb"], row.presses > 1 ? Hint::Often : Hint::Once);
        else hint().pull(syringe.handle, way);
        while (moved < 1) co_await nextStep();
        pulls = false;
        hint().off();
        syringe.handle->get<Collider>().disable();
    }
    treated(size_t(at));
}

Routine SyringeStep::work() {
    Object& held = *tool->held;
    if (row.leaves) mark(row.leaves, targets[size_t(at)].spot);
    treatment->fade(row.ends);
    co_await emptied();
    if (row.depth > 0) {
        held.moveY(0).in(0.4f);
        syringe.pierce(0, 0.4f);
        co_await seconds(0.4f);
    }
    if (!lastOne()) syringe.fill(refilled(), tool->homeTime); // on its way home it is made ready for the next place
    else if (!row.under.empty()) treatment->fade({row.under});
}

void SyringeStep::everyFrame() {
    Pointer& finger = pointer();
    // One stroke brings it and pulls.
    if (works() && !pulls && finger.down)
        ahead = std::max(-overshoot, ahead + finger.moved.x * along.x + finger.moved.y * along.y);
    if (!pulls) return;
    if (finger.wentDown) {
        Object* pressed = finger.hitAt(finger.pressedAt).object.get();
        gripped = pressed && pressed->isUnder(tool->object);
        if (gripped && row.plunger == Plunger::ByPress) press();
    }
    if (row.plunger == Plunger::ByPress) return;
    constexpr float fastest = 0.08f;
    ahead = std::min(1.0f, ahead + pulled(way, ahead, gripped && finger.down));
    if (ahead > moved) move(std::min(fastest, ahead - moved));
}

void SyringeStep::press() {
    int before = int(std::lround(moved * float(row.presses)));
    SlowDown::Pace pace = slowDown ? slowDown->press(before, row.presses) : SlowDown::Calm;
    if (pace == SlowDown::Calm) return move(1.0f / float(row.presses));
    if (pace == SlowDown::Hasty) moved = 0, syringe.fill(row.from, 0.2f);
}

void SyringeStep::move(float part) {
    moved = std::min(1.0f, moved + part);
    playUnlessPlaying(row.flows);
    syringe.fill(std::lerp(row.from, row.to, moved));
    drawn(moved);
}

void SyringeStep::drawn(float part) {
    if (!row.drains.empty()) treatment->part(row.drains.at(size_t(at))).grow(1 - part).in(0.2f);
}

void SyringeStep::use(const Syringing& given) {
    row = given;
    inOrder = row.inOrder;
    syringe = {*tool->held, row.content};
    if (row.slowly) slowDown = addSlowDown(*game().scene);
    if (!row.under.empty()) treatment->part(row.under).alpha = 0;
}

StepEntry syringe(Syringing row) {
    return step<SyringeStep>(row);
}
