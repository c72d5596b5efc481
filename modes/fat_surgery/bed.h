// The patient in his bed, seen from above, from his face to his hips, in a soft jumper.
#pragma once
#include "kit/patient.h"

namespace FatSurgery {
struct Bed {
    Object& object;
    Patient& patient;

    Vec2 point(const std::string& name) const; // of the patient, on the screen
    Object& embroider(const std::string& picture, Vec2 place) const; // his jumper
};
Bed addBed(Object& room, const std::string& who, const std::string& jumper = "pocket-front");

constexpr Vec2 pocket{0, -262}, sleeve{208, -262}; // their middle; the other sleeve is as far to the left
void embroiderSleeves(const Bed& bed, const std::string& picture);
} // namespace FatSurgery
