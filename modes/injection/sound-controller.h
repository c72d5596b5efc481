// The department's sounds by the names that its rooms use.
#pragma once
#include "kit/sounds.h"

namespace Injection_Module::SoundController {
// Being inline, these are one object each for the whole program, however many files include them.
// A file cannot include this header together with the department's sound-bank.h, where
// SoundController is a class in the same namespace.
inline const Effect PlayButtonTapSound{"button-tap"}, NextButton{"injection/next-button"}, PlayPopUp{"popup-woosh"},
    PlayBook{"injection/book"}, congratulationSound{"win"}, DoneEffectSound{"tool-done"}, PlayHandTap{"hand-tap"},
    PlayTakingTablet{"capsule-eating"}, PlayTempAlert{"temperature-alert"}, PlayBeltFix{"injection/belt-fix"},
    bloodBottleSound{"injection/blood-bottle"}, PlayTestTubeAttached{"injection/tube-attached"},
    PlayTestTubeinBag{"injection/tube-into-bag"}, PlayInjDrop{"injection/syringe-drop"},
    PlayGlassPlate{"injection/glass-plate"}, PlayBubbleSound{"injection/bubbles"},
    PlayBacteriaAlert{"injection/bacteria-alert"}, LaserSound{"laser"}, killingGermSound{"injection/killing-germ"},
    PlayDropperSound{"injection/dropper"}, PlayAntiBacterial{"antiseptic"}, LoadingBarFilling{"injection/loading-bar"};
// Paused is tested before playing, so that on, off, on gives start, pause, resume and not a second
// start. Another on while it sounds changes nothing.
inline void ScopeMovement(bool on) { // off only pauses it
    AudioSource& scope = sourceOf("injection/scope-move");
    if (!on) scope.pause();
    else if (scope.paused()) scope.resume();
    else if (!scope.playing()) loopSound("injection/scope-move", true);
}
} // namespace Injection_Module::SoundController
