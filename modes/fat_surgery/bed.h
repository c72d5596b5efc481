// The patient in his bed, seen from above, from his face to his hips, in his hospital gown.
#pragma once
#include "kit/patient.h"

namespace FatSurgery {
struct Bed {
    Object& object;
    Patient& patient;

    Vec2 point(const std::string& name) const; // of the patient, on the screen
};
Bed addBed(Object& room, const std::string& who, float roundness);

constexpr Vec2 belly{0, -262};                            // its middle
Object& addBelly(const Bed& bed, const std::string& who); // it breathes, under the gown
void pullUpGown(const Bed& bed);
} // namespace FatSurgery
