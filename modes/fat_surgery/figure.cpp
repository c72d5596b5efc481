#include "figure.h"

namespace FatSurgery {
Patient& addFigure(Object& parent, const std::string& who, float roundness) {
    Patient& patient = addPatient(parent, who);
    patient.pose("upright");
    patient.object["body"].scaled(roundness, 1);
    return patient;
}

Patient& addStanding(Object& parent, const std::string& who, float roundness) {
    Patient& patient = addFigure(parent, who, roundness);
    Object& body = patient.object["body"];
    body.get<Image>().show("patients/" + who + "/standing");
    Vec2 neck = body.get<Image>().picture.point("mouth");
    body.position = patient.point("mouth") - Vec2{neck.x * roundness, neck.y};
    return patient;
}
} // namespace FatSurgery
