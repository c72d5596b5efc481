/*
 * Runs the machine that collects grafts and the steps that fill and close it. In harvest()
 * tweezers carry the grafts of a row in order; each one that lands goes to take(), which counts
 * it, and the count then picks the graft to offer next. The machine opens at the first pick-up and
 * stays open until closeMachine().
 */
#include "grafts.h"
#include "kit/kit.h"
#include "kit/sounds.h"

namespace HairTransplant {
void GraftMachine::open() {
    // Each pick-up calls this, but only the first one moves the cap and makes a sound.
    if (std::exchange(isOpen, true)) return;
    playSound("popup-woosh");
    cap->turn(130).in(0.5f).ease(Ease::InOutSine);
}

void GraftMachine::close() {
    isOpen = false;
    playSound("metal-collision");
    cap->turn(0).in(0.5f).ease(Ease::InOutSine);
}

void GraftMachine::take(Object& graft) {
    // The count must rise before harvest() offers the next graft, because it serves as the index
    // of that one.
    count++;
    display->words = std::to_string(count);
    display->object.scaled(1.5f).grow(1).in(0.3f);
    graft.moveTo(object);
    graft.turn(0).in(0.2f);
    graft.grow(0.6f).in(0.2f);
    graft.move({0, 95}).in(0.2f);
    // The graft first rises over the opening, then sinks from 0.25 to 0.75 seconds, and has faded
    // out at 0.7, just before it arrives.
    graft.moveY(40).after(0.25f).in(0.5f).ease(Ease::InQuad);
    graft.dissolve(0).after(0.45f).in(0.25f);
    playSound("metal-collision");
}

GraftMachine& addMachine(Object& stage, Vec2 place) {
    Object& machine = stage.image("Machine", "hair_transplant/tools/machine").at(place);
    constexpr Vec2 hinge{-134, 62};
    // The cap turns around its own origin, so that is put on the hinge, and the lid is moved back
    // by 134 to lie over the middle of the machine.
    Object& cap = machine.child("Cap").at(hinge);
    cap.image("Lid", "hair_transplant/tools/machine-cap").at(-hinge.x, 0);
    return machine.add<GraftMachine>([&](GraftMachine& made) {
        made.cap = cap;
        made.display = addText(machine, "Display", "0", 62, {160, 70}, rgb(0x7cf0a6)).at(0, -57).get<Text>();
    });
}

StepEntry harvest(GraftMachine& machine, const Harvest& row) {
    // With three grafts, counts 0, 1 and 2 offer the first, second and third, and 3 ends the row.
    // The machine must therefore be empty when a row begins. The spots are copied, since row may
    // be gone when this runs.
    auto offerNext = [&machine, grafts = row.grafts] { // it rises out of its row
        if (size_t(machine.count) == grafts.size()) return;
        Object& next = (*machine.object.parent)[grafts[size_t(machine.count)].clears];
        next.get<Image>().fill = 1;
        next.moveY(next.position.y + 34).in(0.3f).ease(Ease::OutBack);
    };
    Carry carried{.tool = row.tool,
                  .look = {.held = "instruments/tweezers"},
                  .pieces = row.grafts,
                  .dish = {0, 60},
                  .into = "Machine",
                  .sound = row.sound,
                  .lands = "metal-collision",
                  .inOrder = true,
                  .landed = [&machine, offerNext](Object& graft) { machine.take(graft), offerNext(); }};
    for (auto& graft : carried.pieces) graft.name = row.tool + "Graft";
    // The first graft has none before it to offer it, so the first pick-up does. This is asked
    // before open(), which sets isOpen; later grafts are offered as the one before lands.
    return carry(carried).with([](Step& step) { step.wish.inAir = Hand::Bring::Hangs; }).taken([&machine, offerNext] {
        if (!machine.isOpen) offerNext();
        machine.open();
    });
}

void logNextCut(const Step& knife) {
    log("CuttingHint " + std::to_string(std::ranges::count(knife.targets, true, &Step::Target::treated)));
}

StepEntry closeMachine(GraftMachine& machine) {
    // The cap takes half a second to close, so it is shut before this step ends.
    return happens("CloseMachine", [closing = Ref(machine)]() -> Routine {
        closing->close();
        co_await seconds(1);
    });
}
} // namespace HairTransplant
