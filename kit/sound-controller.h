// The effects and the music that every department may play, and the patients' voices.
#pragma once
#include "music.h"
#include "sounds.h"

namespace SoundController {
inline const std::string& music = MyConstants::KEY_SOUND;

inline void PlayBgMusic() { Music::play("background-music"); }
inline void StopBgMusic() { Music::stop("background-music"); }
inline void PlayMainMenuMusic() { Music::play("main-menu-music"); }
inline void StopMainMenuMusic() { Music::stop("main-menu-music"); }
inline void DisableBgMusic() { Music::turn(false); }
inline void DisableSFXsound() { MyUtils::SetInt(MyConstants::SFX_KEY_SOUND, 0); }
inline void EnableSFXsound() { MyUtils::SetInt(MyConstants::SFX_KEY_SOUND, 1); }

inline void PlaySettingButtonClickedSound() { playSound("settings-click"); }
inline void PlayButtonTapSound() { playSound("button-tap"); }
inline void particlesEffect() { playSound("particles"); }
inline void PlayBandageSound() { playSound("bandage"); }
inline void PlayHeartBeat() { playSound("heartbeat"); }
inline void PlayCharacterSelectionSound() { playSound("character-selection"); }
inline void PlayCottonBudrubbingSound() { playSound("cotton-rub"); }
inline void PlayMedicineSound() { playSound("medicine"); }
inline void PlayOxygenMaskSound() { playSound("oxygen-mask"); }
inline void PlayPopupWooshSound() { playSound("popup-woosh"); }
inline void PlayGoodJobSound() { playSound("good-job"); }
inline void PlayFinalDoneButtonSound() { playSound("final-done"); }
inline void PlayScissorCuttingSound() { playSound("scissor-cutting"); }
inline void PlayInjectionInsertSound() { playSound("injection-insert"); }
inline void PlayPyodineSound() { playSound("antiseptic"); }
inline void PlayStitchesSound() { playSound("stitches"); }
inline void PlayWeldoneButtonTapSound() { playSound("well-done-tap"); }
inline void PlayToolBeginSound() { playSound("tool-begin"); }
inline void PlayScrewTightSound() { playSound("screw-tight"); }
inline void PlayCollisionSound() { playSound("collision"); }
inline void PlayJhilriSound() { playSound("membrane-woosh"); }
inline void PlayPlierCutSound() { playSound("plier-cut"); }
inline void PlayMetalSound() { playSound("metal-collision"); }
inline void PlayLaserSound() { loopSound("laser", true); }
inline void PlaySkinRemoveSound() { playSound("skin-remove"); }
inline void PlayToolFound() { playSound("tool-found"); }
inline void PlayPopupDown() { playSound("popup-down"); }
inline void PlayAlarm() { playSound("alarm"); }
inline void PlayAmbulane() { playSound("ambulance-moving"); }
inline void PlayAccident() { playSound("accident"); }
inline void PlayButtonTap() { playSound("play-tap"); }
inline void PlayAmbSiren() { playSound("siren"); }
inline void PlaySpray() { playSound("spray"); }
inline void PlayTweezerPick() { playSound("tweezer-pick"); }

// The heart department's check-up follows the switch of the music.
inline void PlayNeedleInLvl2() { playSound("level-2-injection", music); }
inline void PlayLvl1PipeIn() { playSound("pipe-in", music); }
inline void PlayLvl1Pop() { playSound("level-1-pop", music); }
inline void PlaySugerCheck() { playSound("sugar-check", music); }
inline void BlowBalloon() { playSound("balloon-blow", music); }
inline void PlayTempAlert() { playSound("temperature-alert", music); }
inline void ReleaseBalloon() { playSound("balloon-release", music); }
inline void PlayClockFinish() { playSound("clock-finish", music); }
inline void PlayLVL1Injection() { playSound("level-1-injection", music); }
inline void PlayLvl1PipeOut() { playSound("pipe-out", music); }
inline void PlayEatingCapsule() { playSound("capsule-eating", music); }
inline void PlayTempSound() { playSound("temperature", music); }
inline void PlayBPMax() { playSound("pressure-maximum", music); }
inline void PlayStethoscopeFix() { playSound("stethoscope-fix", music); }
inline void PlayTempIncrease(bool on) { loopSound("temperature-rise", on, music); }
inline void PlayClockTickTick(bool on) { loopSound("clock-tick", on, music); }
inline void PlaySugerReding(bool on) { loopSound("sugar-reading", on, music); }

inline void ClickBP() { playSound("pump-click", ""); }
inline void StopOxygenMaskSound() { stopSound("oxygen-mask"); }
inline void StopScissorCuttingSound() { stopSound("scissor-cutting"); }
inline void StopLaserSound() { stopSound("laser"); }
inline void StopAmbulance() { stopSound("ambulance-moving"); }
} // namespace SoundController

// Happy and sad patients, one voice at a time, and the sounds of taking and dropping a tool.
namespace EmotionSoundController {
enum Voice { Kid, Man, Woman };
void PlayEmotios(int voice, bool happy);
inline void PlayEmotions_Kid(bool happy) { PlayEmotios(Kid, happy); }
inline void PlayEmotions_Man(bool happy) { PlayEmotios(Man, happy); }
inline void PlayEmotions_Women(bool happy) { PlayEmotios(Woman, happy); }
inline void PlayPickToolAudio() { playUnlessPlaying("tool-pick-up", ""); }
inline void PlayDropToolAudio() { playUnlessPlaying("tool-drop", ""); }
} // namespace EmotionSoundController
