// What the waiting room and the levels made of processes, "Injection 1" and so on, know of each other.
#pragma once
#include "engine/widgets.h"
#include "kit/preferences.h"

namespace Injection {
struct LevelChoice {
    static inline const std::string HyperInjectionLevelNo = "Hyper_InjectionLevelNo"; // so many are open
    static inline Static<int> HyperInjectionCurrentLevelNO;
    static inline Static<int> LevelForFile; // whose patient's file is shown

    // Where patients store 0 to 7 as the level that is played, these store 100 and more.
    static constexpr int firstLevel = 100;
};

// A level's button in the waiting room, with its lock.
class HyperInjectionLevels : public Behaviour {
public:
    Ref<Object> Lock_;
    Ref<Button> levelButton_;

    void Unlock() { levelButton_->interactable = true, Lock_->hide(); }
};
} // namespace Injection
