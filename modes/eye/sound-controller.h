// The clinic's sounds by the names that its rooms use.
#pragma once
#include "kit/music.h"
#include "kit/sounds.h"

namespace Eye::SoundController_Eye {
inline void PLAY_GamePlayMusicSound() { Music::play("eye/music"); }
inline void PLAY_SplashBackgroundMusicSound() { Music::play("eye/menu-music"); }
inline void PLAY_BloodPressureSound() { playSound("pump-click"); }
inline void PLAY_DoneEffectSound() { playSound("tool-done"); }
inline void PLAY_GoodJobWithChimeAndApplaudSound() { playSound("eye/good-job"); }
inline void PLAY_TweezerSound() { playSound("tweezer-pick"); }
inline void PLAY_HeartbeatsSound() { playSound("heartbeat"); }
inline void PLAY_JoystickDetectSound() { playSound("eye/pad-match"); }
inline void PLAY_LaserSound() { loopSound("laser", true); }
inline void STOP_LaserSound() { stopSound("laser"); }
inline void PLAY_LensAttachSound() { playSound("eye/lens-attached"); }
inline void PLAY_MomFeetTicklingSound() { playSound("eye/tickled"); }
inline void PLAY_NuhuhSound() { playSound("eye/nuh-uh"); }
inline void PLAY_OuchFemaleSound() { playSound("eye/ouch-woman"); }
inline void PLAY_OuchMaleSound() { playSound("eye/ouch-man"); }
inline void PLAY_PopoutSound() { playSound("eye/pop-out"); }
inline void PLAY_PopupSound() { playSound("popup-woosh"); }
inline void PLAY_ShowerSound() { loopSound("eye/shower", true); }
inline void STOP_ShowerSound() { stopSound("eye/shower"); }
inline void PLAY_TissueWipingSound() { playSound("cotton-rub"); }
inline void PLAY_WeldoneSound() { playSound("eye/well-done"); }
inline void PLAY_WireSnapSound() { playSound("eye/wire-snap"); }
} // namespace Eye::SoundController_Eye
