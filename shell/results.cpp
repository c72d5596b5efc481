/*
 * Animates a result and builds the pieces that show it. Counter and MarkBar each run one routine
 * at a time: a new number or mark stops the old routine before it starts its own. The functions at
 * the end only put pictures and words together and return the object, so that the caller can place
 * it or go on with it.
 */
#include "results.h"
#include "kit/decorations.h"
#include "kit/kit.h"

void Counter::begin(int at) {
    stop<&Counter::count>();
    show(float(goal = at));
}

void Counter::countOnTo(int next) {
    if (!inEffect()) return begin(next); // nobody sees it count
    stop<&Counter::count>(); // two at once would write over each other
    // Starts at the old goal even if the count had not got there: stopped at 60 on the way to 100,
    // a count to 150 goes on from 100.
    start<&Counter::count>(std::exchange(goal, next), next);
}

Routine Counter::count(int from, int to) {
    // With each at 0.1, going from 20 to 50 takes 3 seconds. If both ends are equal, that makes 0,
    // and the loop is skipped before anything is divided by it.
    float all = each > 0 ? each * float(std::abs(to - from)) : duration;
    for (float time = 0; time < all; time += game().delta(Clock::Game)) {
        show(std::lerp(float(from), float(to), time / all));
        co_await nextStep();
    }
    // The loop ends short of the last value, so the exact goal is written here.
    show(float(to));
}

void Counter::show(float value) {
    char text[40];
    std::snprintf(text, sizeof text, words, value);
    object.get<Text>().words = text;
}

void MarkBar::give(int mark) {
    clear();
    start<&MarkBar::fill>(mark);
}

void MarkBar::clear() {
    stopRoutines();
    filling->fill = 0;
}

Routine MarkBar::fill(int mark) {
    for (int i = 1; i <= mark; i++) {
        // Mark 1 would be 0.14 and is raised to 0.2; mark 2 gives 0.29 and mark 7 fills the bar.
        // Mark 0 never gets here and leaves it empty.
        Tween(filling->object, Tween::Fill, {std::max(0.2f, float(i) / 7), 0}).in(0.12f);
        co_await seconds(0.15f);
    }
}

MarkBar& addMarkBar(Object& parent, const std::string& name, const std::string& words, const Picture& sign) {
    Object& place = parent.child(name);
    addText(place, "Words", words, 38, {400, 50}).at(0, 50);
    Object& frame = place.image("Frame", "kit/bar-frame").at(14, 0).scaled(0.78f, 0.95f);
    Image& filling = frame.image("Fill", "kit/bar-fill").get<Image>();
    filling.fill = 0;
    Image& icon = place.image("Sign", sign).at(-188, 4).get<Image>();
    // Makes a sign 74 wide whatever its picture's size: one of 148 is scaled by 0.5.
    icon.object.scaled(74 / icon.size.x);
    return place.add<MarkBar>([&](MarkBar& made) { made.filling = filling; });
}

Object& addCheeringNurse(Object& parent) {
    Object& place = parent.child("Cheers").at(0, 400);
    place.image("Rays", "shell/complete/rays").at(0, -150).scaled(1.2f).add<Spins>().speed = 9;
    place.image("Nurse", "people/nurse/cheers").at(0, 78).scaled(0.6f);
    return place;
}

Object& addWellDone(Object& panel) {
    Object& ribbon = panel.image("Success", "shell/complete/success").at(0, 330);
    addText(ribbon, "Words", "Well done!", 64, {420, 100}, white).at(0, 12);
    return ribbon;
}
