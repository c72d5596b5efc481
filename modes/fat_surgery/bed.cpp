#include "bed.h"
#include "figure.h"

namespace FatSurgery {
constexpr Vec2 mouth{0, 151};

Bed addBed(Object& room, const std::string& who, float roundness) {
    Object& bed = room.image("Bed", "fat_surgery/bodies/bed");
    Patient& patient = addLying(bed, who, roundness);
    patient.object.at(mouth - patient.point("mouth"));
    bed.image("Friend", "fat_surgery/operation/" + who + "/friend").at(250, 150).turned(-12).scaled(0.5f);
    bed.image("Linen", "fat_surgery/bodies/linen").at(0, -560);
    return {bed, patient};
}

Object& addBelly(const Bed& bed, const std::string& who) {
    Object& made = bed.object.image("Belly", "fat_surgery/belly/" + who + "/belly").at(belly);
    made.toIndex(bed.object["Linen"].index());
    return made;
}

Vec2 Bed::point(const std::string& name) const {
    Vec2 place = patient.point(name);
    if (name != "mouth") place = place + patient.object["body"].position;
    return patient.object.position + place * patient.object.scale.x;
}
} // namespace FatSurgery
