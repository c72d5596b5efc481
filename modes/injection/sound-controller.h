// The department's sounds by the names that its rooms use.
#pragma once
#include "kit/sounds.h"

namespace Injection_Module::SoundController {
inline void PlayButtonTapSound() { playSound("button-tap"); }
inline void NextButton() { playSound("injection/next-button"); }
inline void PlayPopUp() { playSound("popup-woosh"); }
inline void PlayBook() { playSound("injection/book"); }
inline void congratulationSound() { playSound("win"); }
inline void DoneEffectSound() { playSound("tool-done"); }
inline void PlayHandTap() { playSound("hand-tap"); }
inline void PlayTakingTablet() { playSound("capsule-eating"); }
inline void PlayTempAlert() { playSound("temperature-alert"); }
inline void PlayBeltFix() { playSound("injection/belt-fix"); }
inline void bloodBottleSound(bool on) { loopSound("injection/blood-bottle", on); }
inline void PlayTestTubeAttached() { playSound("injection/tube-attached"); }
inline void PlayTestTubeinBag() { playSound("injection/tube-into-bag"); }
inline void PlayInjDrop() { playSound("injection/syringe-drop"); }
inline void PlayGlassPlate() { playSound("injection/glass-plate"); }
inline void PlayBubbleSound(bool on) { loopSound("injection/bubbles", on); }
inline void PlayBacteriaAlert() { playSound("injection/bacteria-alert"); }
inline void LaserSound(bool on) { loopSound("laser", on); }
inline void killingGermSound() { playSound("injection/killing-germ"); }
inline void PlayDropperSound() { playSound("injection/dropper"); }
inline void PlayAntiBacterial() { playSound("antiseptic"); }
inline void LoadingBarFilling(bool on) { loopSound("injection/loading-bar", on); }
inline void ScopeMovement(bool on) { // off only pauses it
    AudioSource& scope = sourceOf("injection/scope-move");
    if (!on) scope.pause();
    else if (scope.paused()) scope.resume();
    else if (!scope.playing()) loopSound("injection/scope-move", true);
}
} // namespace Injection_Module::SoundController
