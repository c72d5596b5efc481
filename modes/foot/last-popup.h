// What every level of the department ends with: its coins are paid as it opens.
#pragma once
#include "engine/widgets.h"

namespace FootSurgery {
class LastPopup : public Behaviour {
public:
    int level = 1; // 1 to 12
    Ref<Object> FinishPop;
    Ref<Text> coins;

    void levelWon(); // opens the next level
    void show();
    void leave(bool yes);
};
// With `next` the popup also leads on from here.
LastPopup& playFootLevel(Scene& scene, int level, Action next = nullptr);
} // namespace FootSurgery
