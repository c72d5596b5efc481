// How a level begins: the patient says what has happened, the nurse answers, and a button leads to the treatment.
#pragma once
#include "level.h"

namespace GeneralHospital {
class Narration : public Behaviour {
public:
    Ref<Patient> character;
    Ref<Object> charText, nurseText; // they type themselves when they are shown
    Ref<Object> bottomBar, nurse, done, trans;
    Event over;

    void firstFrame() override { start<&Narration::talk>(); }
    void leave() { start<&Narration::fadeOut>(); }

private:
    Routine talk();
    Routine fadeOut();
};
Narration& addNarration(Scene& scene, const HospitalRow& level, Object& body);
} // namespace GeneralHospital
