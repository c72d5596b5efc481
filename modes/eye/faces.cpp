/*
 * Looks every frame at the face the patient shows and, when it has changed, starts the loop of
 * lids and brows that belongs to it. So whoever changes the mood need not call anything here;
 * addEyePatient() only attaches the behaviour.
 */
#include "faces.h"
#include "department.h"

namespace Eye {
// Lids and brows go to and fro, and rest in between. With another mood they begin anew.
class MovingFace : public Behaviour {
public:
    void created() override { object.get<Patient>().blinks(false); }
    void everyFrame() override {
        Patient::Face face = object.get<Patient>().shown;
        if (face == mood) return;
        mood = face;
        // A mood that keeps still would otherwise leave the brows where the last loop had lifted
        // them.
        object["brows"].position.y = 0;
        stop<&MovingFace::play>();
        start<&MovingFace::play>();
    }

private:
    Patient::Face mood = Patient::Asleep; // until he has one

    Routine play() {
        bool calm = mood == Patient::Calm, sad = mood == Patient::Sad;
        if (!calm && !sad && mood != Patient::Happy && mood != Patient::Brave && mood != Patient::Relieved) co_return;
        const int first = calm ? 3 : 1, last = calm ? 1 : 6;
        const float each = calm ? 0.08f : 0.1f, lifts = calm ? 0.8f : sad ? -1.0f : 1.4f;
        while (true) {
            for (auto [from, to] : {std::pair{first, last}, {last, first}}) {
                for (int frame = from, way = to > from ? 1 : -1; frame != to + way; frame += way) {
                    show(frame, lifts);
                    co_await seconds(each);
                }
                // The rest comes only after the way out; the way back runs straight into the next
                // round.
                if (to == last) co_await seconds(2);
            }
        }
    }
    void show(int frame, float lifts) {
        static const char* const lids[] = {"eyes", "eyes-half", "eyes-closed", "eyes-closed", "eyes-half", "eyes"};
        object["eyes"].get<Image>().picture = "patients/" + object.get<Patient>().who + "/" + lids[frame - 1];
        // Frame 1 leaves the brows at 0; at frame 6 they are at -5 when he is sad and at 7 when he
        // is happy.
        object["brows"].position.y = lifts * float(frame - 1);
    }
};

Patient& addEyePatient(Object& parent) {
    Patient& patient = addPatient(parent, patientOfLevel());
    patient.object.add<MovingFace>();
    return patient;
}
} // namespace Eye
