/*
 * Builds a patient and widens only his body by the given roundness. Standing and lying patients
 * also get another body picture, fitted to the head at the mouth.
 */
#include "figure.h"

namespace FatSurgery {
Patient& addFigure(Object& parent, const std::string& who, float roundness) {
    Patient& patient = addPatient(parent, who);
    patient.pose("upright");
    patient.object["body"].scaled(roundness, 1);
    return patient;
}

static void wearBody(Patient& patient, const std::string& picture, float roundness) {
    Object& body = patient.object["body"].scaled(roundness, 1);
    body.get<Image>().show(picture);
    Vec2 neck = body.get<Image>().picture.point("mouth");
    // The picture's mouth point must meet the patient's. Only the width is scaled, so a point 40
    // to the side counts as 50 at roundness 1.25.
    body.position = patient.point("mouth") - Vec2{neck.x * roundness, neck.y};
}

Patient& addStanding(Object& parent, const std::string& who, float roundness) {
    Patient& patient = addPatient(parent, who);
    wearBody(patient, "patients/" + who + "/standing", roundness);
    return patient;
}

Patient& addLying(Object& parent, const std::string& who, float roundness) {
    Patient& patient = addPatient(parent, who);
    wearBody(patient, "fat_surgery/belly/" + who + "/lying", roundness);
    return patient;
}
} // namespace FatSurgery
