// What is heard at the legs.
#pragma once
#include "kit/music.h"
#include "kit/patient.h"
#include "kit/sounds.h"
#include "leg-order.h"

namespace FootSurgery_Module::SoundControllerScript {
// A reference, not a copy, so the three functions for effects below go to the very key that the
// sounds carry as their template argument.
inline const std::string& effects = Constants::KEY_SFX_SOUND; // their switch

// Where leg-steps.cpp loops one of these itself, as it does foot/suction and foot/massager, the
// entry here has true as well.
inline const EffectUnder<Constants::KEY_SFX_SOUND> Play_Suck{"foot/suction", true}, Play_InjectionInsert{"injection-insert"},
    Play_Bandage{"bandage"}, Play_CottonRub{"cotton-rub"}, Play_Laser{"laser", true}, Play_Spray{"spray"},
    Play_KillingGerms{"dentist/killing-germs"}, Play_Gel{"foot/gel"}, Play_CatchingBugs{"dentist/catching-bugs"},
    Play_Scratch{"dentist/scratch"}, Play_Shower{"general_hospital/shower", true}, Play_Tweezer{"tweezer-pick"},
    Play_Bubbles{"foot/bubbles"}, Play_Cracker{"foot/cracker"}, Play_Machine{"foot/massager", true}, Play_Ice{"foot/ice", true},
    Play_XRay{"foot/x-ray", true}, Play_BoneTweezer{"foot/bone-tweezer"}, Play_Screw{"foot/screw"},
    Play_ScrewDriver{"foot/screwdriver", true}, Play_Drill{"dentist/teeth-drill", true}, Play_BonePlate{"foot/bone-plate"}, Play_GoodJob{"good-job"},
    Play_ButtonTap{"button-tap"};
// These two carry noSwitch in place of the effects key, so they are not tied to what
// Disable_SFXSound clears.
inline const EffectUnder<noSwitch> Buzzer{"foot/buzzer"}, Play_Soap{"foot/soap"};

inline void Enable_BG() { MyUtils::SetBool(Constants::KEY_BGSOUND, true); }
// Besides clearing the key this stops the leg music at once. Enable_BG only sets the key and
// starts no music itself.
inline void Disable_BG() { MyUtils::SetBool(Constants::KEY_BGSOUND, false), Music::stop("foot/leg-music"); }
inline void Enable_SFXSound() { MyUtils::SetBool(effects, true); }
inline void Disable_SFXSound() { MyUtils::SetBool(effects, false); }
inline bool SFX_Sound() { return MyUtils::GetBool(effects); }
inline bool BG_Sound() { return MyUtils::GetBool(Constants::KEY_BGSOUND); }

// Plays none of the effects above: it hands the flag on to patientCries, by default as a happy
// one.
inline void Play_FinishParticle(bool happy = true) { patientCries(happy); }
} // namespace FootSurgery_Module::SoundControllerScript
