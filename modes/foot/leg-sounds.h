// What is heard at the legs. Each effect is played by its name, or handed to a step: `.sound = Play_Cracker`.
#pragma once
#include "kit/music.h"
#include "kit/patient.h"
#include "kit/sounds.h"
#include "old-shell.h"

namespace FootSurgery_Module::SoundControllerScript {
inline const std::string& effects = Constants::KEY_SFX_SOUND; // the switch of those that don't sound always

struct Effect {
    std::string name;
    bool always = false, goesOn = false; // until it is stopped
    void operator()() const {
        const std::string& key = always ? "" : effects;
        if (goesOn) loopSound(name, true, key);
        else playSound(name, key);
    }
    void stop() const { stopSound(name); }
    operator const std::string&() const { return name; }
};

inline const Effect Play_Suck{"foot/suction", false, true}, Play_InjectionInsert{"injection-insert"}, Play_Bandage{"bandage"},
    Play_CottonRub{"cotton-rub"}, Play_Laser{"laser", false, true}, Play_Spray{"spray"},
    Play_KillingGerms{"dentist/killing-germs"}, Play_Gel{"foot/gel"}, Play_CatchingBugs{"dentist/catching-bugs"},
    Play_Scratch{"dentist/scratch"}, Play_Shower{"general_hospital/shower", false, true}, Play_Tweezer{"tweezer-pick"},
    Play_Bubbles{"foot/bubbles"}, Play_Cracker{"foot/cracker"}, Play_Machine{"foot/massager", false, true},
    Play_Ice{"foot/ice", false, true}, Play_XRay{"foot/x-ray", false, true}, Play_BoneTweezer{"foot/bone-tweezer"},
    Play_Screw{"foot/screw"}, Play_ScrewDriver{"foot/screwdriver", false, true}, Play_BonePlate{"foot/bone-plate"},
    Play_GoodJob{"good-job"}, Play_ButtonTap{"button-tap"}, Buzzer{"foot/buzzer", true}, Play_Soap{"foot/soap", true};

inline void Enable_BG() { MyUtils::SetBool(Constants::KEY_BGSOUND, true); }
inline void Disable_BG() { MyUtils::SetBool(Constants::KEY_BGSOUND, false), Music::stop("foot/leg-music"); }
inline void Enable_SFXSound() { MyUtils::SetBool(effects, true); }
inline void Disable_SFXSound() { MyUtils::SetBool(effects, false); }
inline bool SFX_Sound() { return MyUtils::GetBool(effects); }
inline bool BG_Sound() { return MyUtils::GetBool(Constants::KEY_BGSOUND); }

inline void Play_FinishParticle(bool happy = true) { patientCries(happy); }
} // namespace FootSurgery_Module::SoundControllerScript
