/*
 * Puts a patient to bed and uncovers the belly. addBed places the figure by the mouth, and its
 * result goes to the other functions. addBelly must come before pullUpGown, which finds the two
 * belly pictures by name.
 */
#include "bed.h"
#include "figure.h"
#include "kit/kit.h"

namespace FatSurgery {
constexpr Vec2 mouth{0, 151};

Bed addBed(Object& room, const std::string& who, float roundness) {
    Object& bed = room.image("Bed", "fat_surgery/bodies/bed");
    Patient& patient = addLying(bed, who, roundness);
    patient.object.at(mouth - patient.point("mouth"));
    bed.image("Linen", "fat_surgery/bodies/linen").at(0, -560);
    return {bed, patient};
}

Object& addBelly(const Bed& bed, const std::string& who) {
    const std::string own = "fat_surgery/belly/" + who + "/";
    Object& made = bed.object.child("Belly").at(belly);
    made.image("Bare", own + "belly").alpha = 0;
    made.image("Gown", own + "covered");
    addPulse(made.image("Ache", "fat_surgery/tools/ache").at(0, -20), 1.3f, 0.8f);
    // Takes the linen's place in the order, so that the linen still comes after it.
    made.toIndex(bed.object["Linen"].index());
    addPulse(made, 1.02f, 0.8f);
    return made;
}

void pullUpGown(const Bed& bed) {
    bed.object["Belly/Bare"].dissolve(1).in(0.3f);
    bed.object["Belly/Gown"].dissolve(0).after(0.2f).in(0.4f);
}

Vec2 Bed::point(const std::string& name) const {
    Vec2 place = patient.point(name);
    // Points other than the mouth are counted from the body, so its position is added before
    // scaling.
    if (name != "mouth") place = place + patient.object["body"].position;
    return patient.object.position + place * patient.object.scale.x;
}
} // namespace FatSurgery
