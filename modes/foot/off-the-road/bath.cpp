// A wet leg and a sore one, whichever comes first. The last tool opens a panel of its own.
#include "kit/kit.h"
#include "kit/sounds.h"
#include "modes/foot/leg-steps.h"
#include "modes/foot/leg.h"

namespace FootSurgery {
class DonePanel : public Behaviour {
public:
    // Has to be set before the treatment can finish, because GamePlayDone uses it without asking
    // whether it is there.
    Ref<Object> GO_DonePopUp;
    void GamePlayDone() {
        playSound("good-job");
        GO_DonePopUp->show();
    }
};

const LegScene bath({
    .name = "Bath_FootSurgery",
    .left = [](Object& leg) -> std::vector<StepEntry> {
        return {tissue(addTroubles(leg, "Drops", {onSkin + "drops"}, {{-20, -165}, {60, -150}, {140, -165}}, 0.7f))};
    },
    .right = [](Object& leg) -> std::vector<StepEntry> {
        leg.image("Wound", onSkin + "wound").at(45, -170);
        leg.image("Dressing", surgery + "bandage-foot").at(44, -170).scaled(0.93f);
        return {bandage("Wound", "Dressing")};
    },
    .isRandom = true,
    .ends =
        [](Scene& scene, Treatment& last) {
            // The order counts: first the panel's behaviour, then its popup, and only then the
            // subscription, so that the handler finds everything in place.
            auto& done = scene.add<DonePanel>();
            done.GO_DonePopUp = addPopup(scene, "Done", "kit/panel-small", "Well done!", Popup::Stands).whole;
            // Added to the event with +=, so whatever else listens for the end of the treatment
            // stays connected.
            last.finished += calling<&DonePanel::GamePlayDone>(done);
        },
});
} // namespace FootSurgery
