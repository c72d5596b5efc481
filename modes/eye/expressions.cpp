/*
 * Runs a patient's mood as an endless loop over lid pictures and brow heights. A new mood stops
 * the loop that ran before, so that two never move one face, and the patient's own blinking is
 * switched off.
 */
#include "expressions.h"
#include "department.h"

namespace Eye {
void Expressions::show(Mood next) {
    mood = next;
    object.get<Patient>().feel(mood.face);
    stop<&Expressions::play>();
    // Out of the scene only the mood is kept; firstFrame() then shows it again and starts the
    // loop.
    if (object.inScene()) start<&Expressions::play>();
}

void Expressions::frame(int number, float lifts) {
    static const char* const lids[] = {"eyes", "eyes-half", "eyes-closed", "eyes-closed", "eyes-half", "eyes"};
    object["eyes"].get<Image>().picture = "patients/" + object.get<Patient>().who + "/" + lids[number - 1];
    object["brows"].position.y = lifts * float(number - 1);
}

Routine Expressions::play() {
    int way = mood.to > mood.from ? 1 : -1;
    while (true) {
        // From 3 to 1 the step is -1: frames 3, 2 and 1 are shown, and the loop ends at 0.
        for (int number = mood.from; number != mood.to + way; number += way) {
            frame(number, mood.lifts);
            co_await seconds(mood.each);
        }
        co_await seconds(2);
        for (int number = mood.to; number != mood.from - way; number -= way) {
            frame(number, mood.lifts);
            co_await seconds(mood.each);
        }
    }
}

Expressions& addEyePatient(Object& parent) {
    Patient& patient = addPatient(parent, patientOfLevel());
    patient.blinks(false);
    return patient.object.add<Expressions>();
}
} // namespace Eye
