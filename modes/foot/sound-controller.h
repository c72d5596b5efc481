// What is heard in operations, whatever the switch of the effects says.
#pragma once
#include "leg-sounds.h"

namespace FootSurgery_Module::SoundController_Foot {
inline const EffectUnder<noSwitch> IceBarSound{"foot/ice"}, ShowerSound{"general_hospital/shower", true},
    PullOutObjectsSound{"tweezer-pick"}, PlateObjectsSound{"metal-collision"}, PlateSound{"foot/bone-plate"},
    PimpleSound{"general_hospital/squeeze"}, FileSound{"foot/cracker"}, SoapSound{"foot/soap"},
    DropSound{"general_hospital/drop"}, HerbSound{"foot/bubbles"}, XraySound{"foot/x-ray", true},
    BoneClickSound{"foot/bone-tweezer"}, ScissorCutSound{"scissor-cutting"}, ToeSound{"tool-found"};

// The patient is glad.
inline void FinishParticlesSound() {
    patientFeels(Patient::Happy, 1.5f);
    patientCries(true);
}
} // namespace FootSurgery_Module::SoundController_Foot
