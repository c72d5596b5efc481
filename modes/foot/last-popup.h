// What every level of the department ends with: its coins are paid as it opens.
#pragma once
#include "engine/widgets.h"

namespace FootSurgery_Module {
class LastPopup : public Behaviour {
public:
    int level = 1; // 1 to 12
    Ref<Object> FinishPop;
    Ref<Text> coins;

    void CheckLevelLock(); // opens the next level
    void LastPopUpScaleUp() { later<&LastPopup::PopUpScaleUp>(1.2f); }
    void PopUpScaleUp();
    void OkClicked(bool yes);
};
// With `next` the popup also leads on from here.
LastPopup& playFootLevel(Scene& scene, int level, Action next = nullptr);
} // namespace FootSurgery_Module
