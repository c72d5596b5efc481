// What is heard in operations, whatever the switch of the effects says. Each effect is played by its name, or handed to a
// step: `.sound = PlateObjectsSound`.
#pragma once
#include "leg-sounds.h"

namespace FootSurgery_Module::SoundController_Foot {
using SoundControllerScript::Effect;

inline const Effect IceBarSound{"foot/ice", true}, ShowerSound{"general_hospital/shower", true, true},
    PullOutObjectsSound{"tweezer-pick", true}, PlateObjectsSound{"metal-collision", true}, PlateSound{"foot/bone-plate", true},
    PimpleSound{"general_hospital/squeeze", true}, FileSound{"foot/cracker", true}, SoapSound{"foot/soap", true},
    DropSound{"general_hospital/drop", true}, HerbSound{"foot/bubbles", true}, XraySound{"foot/x-ray", true, true},
    BoneClickSound{"foot/bone-tweezer", true}, ScissorCutSound{"scissor-cutting", true}, ToeSound{"tool-found", true};

// The patient is glad.
inline void FinishParticlesSound() {
    patientFeels(Patient::Happy, 1.5f);
    patientCries(true);
}
} // namespace FootSurgery_Module::SoundController_Foot
