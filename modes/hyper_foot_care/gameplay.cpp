#include "hand.h"
#include "kit/kit.h"
#include "kit/music.h"
#include "kit/patient.h"
#include "screens.h"
#include "shell/level-end.h"

namespace HyperFootCare {

static Static<std::string> patient{"boy"};
const std::string& patientHere() { return *patient; }

static void levelWon() {
    if (GameManager_BodyParts::fromnotification_) return store().add(MyConstants::TotalCoins, 200);
    int index = store().getInt(CurrentLevelIndex_Hyper);
    if (index <= GameManager_BodyParts::both_) store().set(CurrentLevelIndex_Hyper, index + 1); // what comes by chance stays so
}

const SceneEntry gameplay("Gameplay_Hyper", [](Scene& scene) {
    addBackground(scene, "rooms/clinic-close");
    Music::play("hyper_foot_care/music");
    patient = patientName(randomInt(2, 9));
    bool hand = GameManager_BodyParts::choosesHand();
    if (hand) addHand(scene);
    else addFoot(scene);
    addFace(scene, patient).feel(Patient::Ill);
    UIController_Hyper& ui = addScreens(scene);
    if (hand) ui.object.get<ShareScreenShot>().TakeScreenShot(true);
    playLevel({.mode = ConstantsForMode::FootMode, .won = levelWon, .between = Level::Waits, .popup = ui.completePanel});
});

const DepartmentEntry footCare({.mode = ConstantsForMode::FootMode, .selection = "Gameplay_Hyper",
                                .page = {.place = 7, .name = "Foot care", .picture = "shell/hub/foot-care",
                                         .words = "Quick help for tired feet", .key = MyConstants::MODE_4_UNLOCK,
                                         .price = 300, .event = "HyperFoot"},
                                .visited = [] { GameManager_BodyParts::fromnotification_ = true; }});

} // namespace HyperFootCare
