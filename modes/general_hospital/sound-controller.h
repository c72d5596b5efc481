// The department's sound board, which knows no switch.
#pragma once
#include "kit/sounds.h"

namespace GeneralHospital_Module::SoundController {
// Gives names to sound effects, each holding the key of one sound, and all of one type that names
// noSwitch as its switch. As inline constants they can be included in many files and remain one
// object each. Some keys carry the department's folder and others don't, so the prefix can't be
// added in one place.
inline const EffectUnder<noSwitch> RubbingSound{"cotton-rub"}, SpraySound{"spray"}, PlierSound{"tweezer-pick"},
    BandageSound{"bandage"}, FinishParticleSound{"tool-done"}, TrayCollisionSound{"metal-collision"}, LaserSound{"laser"},
    DropSound{"general_hospital/drop"}, OintmentSound{"antiseptic"}, InjectionInsertSound{"injection-insert"},
    InjectionSuckSound{"syringe-fill"}, TubeSound{"general_hospital/tube"}, StitchSound{"stitches"}, ButtonTap{"button-tap"},
    SettingsButtonTap{"settings-click"}, GoodJobSound{"good-job"}, ShowerSound{"general_hospital/shower"},
    GirlOuchSound{"general_hospital/girl-ouch"}, PuchukSound{"general_hospital/squeeze"};
} // namespace GeneralHospital_Module::SoundController
