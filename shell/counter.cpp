/*
 * Shows a number in its object's Text and moves it evenly to a new goal over game time, with one
 * routine at a time.
 */
#include "counter.h"
#include "engine/game.h"

void Counter::begin(int at) {
    stop<&Counter::count>();
    show(float(goal = at));
}

void Counter::countOnTo(int next) {
    if (next == goal) return;
    if (!inEffect()) return begin(next); // nobody sees it count
    stop<&Counter::count>();             // two at once would write over each other
    start<&Counter::count>(std::exchange(goal, next), next);
}

Routine Counter::count(int from, int to) {
    // With `each` at 0.1, going from 5 to 25 takes 0.1 * 20 = 2 seconds; with 0, the way takes
    // `duration`.
    float all = each > 0 ? each * float(std::abs(to - from)) : duration;
    for (float time = 0; time < all; time += game().delta(Clock::Game)) {
        show(std::lerp(float(from), float(to), time / all));
        co_await nextStep();
    }
    show(float(to));
}

void Counter::show(float value) {
    char text[40];
    std::snprintf(text, sizeof text, words, value);
    object.get<Text>().words = text;
}
