#include "figure.h"

namespace FatSurgery {
Patient& addFigure(Object& parent, const std::string& who, float roundness) {
    Patient& patient = addPatient(parent, who);
    patient.object["body"].scaled(roundness, 1);
    return patient;
}
} // namespace FatSurgery
