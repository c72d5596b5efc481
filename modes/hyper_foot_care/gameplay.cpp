#include "foot.h"
#include "hand.h"
#include "kit/kit.h"
#include "kit/patient.h"

namespace HyperFootCare {

static Static<std::string> patient{"boy"};
const std::string& patientHere() { return *patient; }

const SceneEntry gameplay("Gameplay_Hyper", [](Scene& scene) {
    addBackground(scene, "rooms/clinic");
    patient = patientName(randomInt(2, 9));
    if (GameManager_BodyParts::choosesHand()) addHand(scene);
    else addFoot(scene);
    addFace(scene, patient);
});

} // namespace HyperFootCare
