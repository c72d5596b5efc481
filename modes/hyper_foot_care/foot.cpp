#include "foot.h"
#include "kit/preferences.h"

namespace HyperFootCare {

bool GameManager_BodyParts::choosesHand() {
    int CurrentLevel = MyUtils::GetInt(CurrentLevelIndex_Hyper);
    if (fromnotification_ || CurrentLevel <= footLevels_) return false;
    return CurrentLevel <= handLevels_ || randomInt(0, 2) == 1;
}

void addFoot(Scene& scene) { scene.add<Leader>().limb = scene.child("Foot"); }

void Leader::LevelCompleted() {}

} // namespace HyperFootCare
