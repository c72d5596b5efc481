// What the injection department carries from scene to scene: the chosen patient and how far his treatment is.
#pragma once
#include "kit/preferences.h"

namespace Injection_Module {
namespace MyUtils = ::MyUtils;

namespace MyConstants {
inline const std::string KEY_SOUND = "keysound"; // the department's one switch, for music and effects
inline const std::string SFX_KEY_SOUND = "SfxKeySound";
inline const std::string Injectionlevel = "Injectionlevel"; // index of the newest open patient
inline const std::string Current_Inj_Level = "Current_Inj_Level";
} // namespace MyConstants

struct StaticVariables {
    static inline Static<int> CharacterSelect{1}; // 1 to 8; 1 to 3 in the blood-draw scenes of patients 6 to 8
    static inline Static<int> CharacterSelectAsli; // 1 to 8, always
    static inline Static<bool> sceneTypeBool;      // turns over at every start: the two variants of the scenes

    // Steps of the blood draw that have been reached.
    static inline Static<bool> beltStretchEnable, beltShrinkEnable, handPress, injHandleBool, BloodTestBool,
        SyrengeMoveOut, VeinHide;
    static inline Static<float> CottonAlpha;

    static void resetAllVariables() {
        for (auto* step : {&beltStretchEnable, &handPress, &injHandleBool, &BloodTestBool, &SyrengeMoveOut, &VeinHide})
            *step = false;
        CottonAlpha = 0;
        CharacterSelect = 1;
    }
};
} // namespace Injection_Module
