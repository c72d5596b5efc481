// The effects and the music that every department may play, and the patients' voices.
#pragma once
#include "music.h"
#include "sounds.h"

namespace SoundController {
// Music is started and stopped by its name, so the two functions of a pair have to give the same
// one.
inline void PlayBgMusic() { Music::play("background-music"); }
inline void StopBgMusic() { Music::stop("background-music"); }
inline void PlayMainMenuMusic() { Music::play("main-menu-music"); }
inline void StopMainMenuMusic() { Music::stop("main-menu-music"); }
inline void DisableBgMusic() { Music::turn(false); }
// Only the stored switch changes here; nothing stops an effect that is already sounding.
inline void DisableSFXsound() { MyUtils::SetInt(MyConstants::SFX_KEY_SOUND, 0); }
inline void EnableSFXsound() { MyUtils::SetInt(MyConstants::SFX_KEY_SOUND, 1); }

// These are objects that are called like functions, as SettingsButton does with
// `PlayButtonTapSound()`. Being inline, each exists once for all files that include this header.
// The string names the sound.
inline const Effect PlaySettingButtonClickedSound{"settings-click"}, PlayButtonTapSound{"button-tap"},
    particlesEffect{"particles"}, PlayBandageSound{"bandage"}, PlayHeartBeat{"heartbeat"},
    PlayCharacterSelectionSound{"character-selection"}, PlayCottonBudrubbingSound{"cotton-rub"}, PlayMedicineSound{"medicine"},
    PlayOxygenMaskSound{"oxygen-mask"}, PlayPopupWooshSound{"popup-woosh"}, PlayGoodJobSound{"good-job"},
    PlayFinalDoneButtonSound{"final-done"}, PlayScissorCuttingSound{"scissor-cutting"},
    PlayInjectionInsertSound{"injection-insert"}, PlayPyodineSound{"antiseptic"}, PlayStitchesSound{"stitches"},
    PlayWeldoneButtonTapSound{"well-done-tap"}, PlayToolBeginSound{"tool-begin"}, PlayScrewTightSound{"screw-tight"},
    PlayCollisionSound{"collision"}, PlayJhilriSound{"membrane-woosh"}, PlayPlierCutSound{"plier-cut"},
    PlayMetalSound{"metal-collision"}, PlayLaserSound{"laser", true}, PlaySkinRemoveSound{"skin-remove"},
    PlayToolFound{"tool-found"}, PlayPopupDown{"popup-down"}, PlayAlarm{"alarm"}, PlayAmbulane{"ambulance-moving"},
    PlayAccident{"accident"}, PlayButtonTap{"play-tap"}, PlayAmbSiren{"siren"}, PlaySpray{"spray"},
    PlayTweezerPick{"tweezer-pick"};

// The heart department's check-up follows the switch of the music.
inline const EffectUnder<MyConstants::KEY_SOUND> PlayNeedleInLvl2{"level-2-injection"}, PlayLvl1PipeIn{"pipe-in"},
    PlayLvl1Pop{"level-1-pop"}, PlaySugerCheck{"sugar-check"}, BlowBalloon{"balloon-blow"}, PlayTempAlert{"temperature-alert"},
    ReleaseBalloon{"balloon-release"}, PlayClockFinish{"clock-finish"}, PlayLVL1Injection{"level-1-injection"},
    PlayLvl1PipeOut{"pipe-out"}, PlayEatingCapsule{"capsule-eating"}, PlayTempSound{"temperature"},
    PlayBPMax{"pressure-maximum"}, PlayStethoscopeFix{"stethoscope-fix"}, PlayTempIncrease{"temperature-rise"},
    PlayClockTickTick{"clock-tick"}, PlaySugerReding{"sugar-reading"};
// Takes `noSwitch` instead of a key. In the usual switches of sounds.h "pump-click" stands
// likewise in the row without keys, so it is heard whatever is switched off.
inline const EffectUnder<noSwitch> ClickBP{"pump-click"};

// The names must be the same as those of the effects above, for `stopSound()` finds the source by
// its name alone. With another name it would stop a different source, and the effect would sound
// on.
inline void StopOxygenMaskSound() { stopSound("oxygen-mask"); }
inline void StopScissorCuttingSound() { stopSound("scissor-cutting"); }
inline void StopLaserSound() { stopSound("laser"); }
inline void StopAmbulance() { stopSound("ambulance-moving"); }
} // namespace SoundController

// Happy and sad patients, one voice at a time, and the sounds of taking and dropping a tool.
namespace EmotionSoundController {
// The order is that of the rows in `PlayEmotios()`: 0 for the kid, 1 for the man, 2 for the woman.
// A new voice needs a row there and a wider range check.
enum Voice { Kid, Man, Woman };
// `happy` picks the column, 0 for sad and 1 for happy. A voice outside 0 to 2 plays nothing.
void PlayEmotios(int voice, bool happy);
// These fix the voice, so that the caller only has to know the mood.
inline void PlayEmotions_Kid(bool happy) { PlayEmotios(Kid, happy); }
inline void PlayEmotions_Man(bool happy) { PlayEmotios(Man, happy); }
inline void PlayEmotions_Women(bool happy) { PlayEmotios(Woman, happy); }
inline void PlayPickToolAudio() { playUnlessPlaying("tool-pick-up", ""); }
inline void PlayDropToolAudio() { playUnlessPlaying("tool-drop", ""); }
} // namespace EmotionSoundController
