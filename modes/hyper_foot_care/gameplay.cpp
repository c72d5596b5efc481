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
    Ref<Object> limb;
    Ref<Treatment> treatment;
    if (hand) {
        scene.image("Cushion", "hyper_foot_care/tools/cushion").at(0, -330);
        limb = scene.child("Hand");
        std::vector<StepEntry> steps = careForHand(*limb, patient);
        letThrough(*limb);
        treatment = treat(scene, addTray(scene, 1), steps);
    } else addFoot(scene);
    addFace(scene, patient).feel(Patient::Ill);
    UIController_Hyper& ui = addScreens(scene);
    auto& pictures = ui.object.get<ShareScreenShot>();
    pictures.limb = hand ? limb : Ref(scene["Foot"]);
    playLevel({.mode = ConstantsForMode::FootMode, .won = levelWon, .between = Level::Waits, .popup = ui.completePanel});
    if (!hand) return;
    pictures.TakeScreenShot(true);
    treatment->steps.front()->begins += [] {
        UIController_Hyper::report("Started");
        UIController_Hyper::levelSinceStart = UIController_Hyper::levelSinceStart + 1;
    };
    wins(*treatment, [&pictures] {
        UIController_Hyper::report("Completed");
        pictures.TakeScreenShot(false);
        pictures.later<&ShareScreenShot::showResult>(1.5f);
    });
});

const DepartmentEntry footCare({.mode = ConstantsForMode::FootMode, .selection = "Gameplay_Hyper",
                                .page = {.place = 7, .name = "Foot care", .picture = "shell/hub/foot-care",
                                         .words = "Quick help for tired feet", .key = MyConstants::MODE_4_UNLOCK,
                                         .price = 300, .event = "HyperFoot"},
                                .visited = [] { GameManager_BodyParts::fromnotification_ = true; }});

} // namespace HyperFootCare
