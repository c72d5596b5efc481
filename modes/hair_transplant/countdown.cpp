/*
 * Counts a clock and a bar down to the moment a patient's day opens, and raises opened once. It
 * stands still until the day before is won, and activated arms it again.
 */
#include "countdown.h"
#include "kit/kit.h"

namespace HairTransplant {
void Countdown::show(float left) {
    int whole = int(left);
    char words[24];
    // 3725 seconds give 01 : 02 : 05.
    snprintf(words, sizeof words, "%02d : %02d : %02d", whole / 3600, whole / 60 % 60, whole % 60);
    text->words = words;
    bar->fill = 1 - left / waitingTime;
}

void Countdown::everyFrame() {
    if (!runs || !Appointment{day.patient, day.day - 1}.isWon()) return;
    show(day.waitsFor());
    if (!day.isOpen()) return;
    runs = false;
    opened();
}

Countdown& addCountdown(Object& parent, const Appointment& day, Vec2 place) {
    Bar bar = addBar(parent, "Countdown", place);
    Text& words = addText(bar.frame, "Time", "00 : 01 : 00", 40, {300, 50}).get<Text>();
    return bar.frame.add<Countdown>(
        [&](Countdown& counter) { counter.day = day, counter.bar = bar.filling, counter.text = words; });
}
} // namespace HairTransplant
