/*
 * Runs a step whose tool grips a thing: byHand settles the tool on its spot, lets the subclass's
 * hold work on the thing, then marks the spot as treated.
 */
#include "grip.h"
#include "engine/device.h"
#include "kit/sounds.h"

namespace HyperFootCare {

Routine Grip::byHand() {
    layDown();
    tool->settle(here().object->worldPosition() / canvasUnit, 0, 1, 0.1f);
    playSound(row.sound);
    patientFeels(Patient::Brave, 1.5f);
    vibrate();
    tool->showAtWork(true);
    Object& thing = *here().object->parent;
    co_await seconds(0.3f); // the stroke that brought it is over
    co_await hold(thing);
    vibrate();
    tool->showAtWork(false);
    setTreated(size_t(at));
}

Routine Grip::pull(Vec2 shown, float least) {
    FreePull pull({tool->object}, shown);
    while (pull.gone().length() <= least) co_await nextStep();
    // Waits up to 0.1 seconds more, or until the finger lifts, so a quick pull leaves a longer way
    // for hold to judge.
    double judged = game().now(Clock::Game) + 0.1;
    while (pull.on() && game().now(Clock::Game) < judged) co_await nextStep();
    way = pull.gone();
}

Spot addPimple(Object& limb, Vec2 place) {
    limb.image("Pimple", "troubles/boil").at(place);
    return {.name = "PimpleSpot", .area = {130, 130}, .on = "Pimple"};
}

} // namespace HyperFootCare
