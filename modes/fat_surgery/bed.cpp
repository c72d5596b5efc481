#include "bed.h"
#include "figure.h"

namespace FatSurgery {
constexpr Vec2 mouth{0, 151};
static const std::string art = "fat_surgery/embroidery/";

Bed addBed(Object& room, const std::string& who, const std::string& jumper) {
    Object& bed = room.image("Bed", "fat_surgery/bodies/bed");
    Patient& patient = addLying(bed, who, jumper);
    patient.object.at(mouth - patient.point("mouth"));
    bed.image("Friend", art + "friend").at(250, 150).turned(-12).scaled(0.5f);
    bed.image("Linen", "fat_surgery/bodies/linen").at(0, -755);
    return {bed, patient};
}

Object& Bed::embroider(const std::string& picture, Vec2 place) const {
    Object& made = object.image("Embroidery", art + picture).at(place);
    made.toIndex(object["Linen"].index());
    return made;
}

void embroiderSleeves(const Bed& bed, const std::string& picture) {
    for (float side : {-1.0f, 1.0f}) bed.embroider(picture, {side * sleeve.x, sleeve.y});
}

Vec2 Bed::point(const std::string& name) const {
    Vec2 place = patient.point(name);
    if (name != "mouth") place = place + patient.object["body"].position;
    return patient.object.position + place * patient.object.scale.x;
}
} // namespace FatSurgery
