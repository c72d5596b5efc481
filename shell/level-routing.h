// Which department a level belongs to, and where the player goes when he leaves it.
#pragma once
#include "kit/preferences.h"

// Remembered when the scene has gone: the screens after a level ask for it.
struct LevelMarker {
    ConstantsForMode::ModesName mode = ConstantsForMode::InjectionMode;
    std::string mySelectionSceneName = "SelectionScene_Injection";
    bool Common_ = false; // of the dentist: the check-up, not the main treatment
};

class ModeAndLevelIdentify : public Behaviour {
public:
    static inline Static<LevelMarker> instance;
    static inline Static<bool> CalledFromNextButton; // the last level was left by Next, not by Home

    ConstantsForMode::ModesName mode = ConstantsForMode::InjectionMode;
    std::string SelectionScene; // instead of the department's usual one
    bool Common_ = false;

    void created() override;
    static void BoolMyNextTag(bool next);
};

// A scene that ends in a level-complete screen says whose it is.
void markLevel(Scene& scene, ConstantsForMode::ModesName mode, const std::string& selectionScene = "",
               bool common = false);

// A department whose selection screen opens the next level by itself learns here how a level was left:
//     const LeftByNext eye(ConstantsForMode::EyeMode, [](bool next, bool) { SelectionScreen_Eye::FromNext_Eye = next; });
struct LeftByNext {
    LeftByNext(ConstantsForMode::ModesName mode, std::function<void(bool next, bool common)> tell);
};
