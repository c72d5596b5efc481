// The clinic's sounds by the names that its rooms use.
#pragma once
#include "kit/music.h"
#include "kit/sounds.h"

namespace Eye::SoundController_Eye {
// Being inline, these functions can sit in a header that several sources include.
inline void PLAY_GamePlayMusicSound() { Music::play("eye/music"); }
inline void PLAY_SplashBackgroundMusicSound() { Music::play("eye/menu-music"); }
// These are objects rather than functions, one of each shared by the whole program. The laser and
// the shower, built with a second value of true, are the two that have a STOP function below.
inline const Effect PLAY_BloodPressureSound{"pump-click"}, PLAY_DoneEffectSound{"tool-done"},
    PLAY_GoodJobWithChimeAndApplaudSound{"eye/good-job"}, PLAY_TweezerSound{"tweezer-pick"}, PLAY_HeartbeatsSound{"heartbeat"},
    PLAY_JoystickDetectSound{"eye/pad-match"}, PLAY_LaserSound{"laser", true}, PLAY_LensAttachSound{"eye/lens-attached"},
    PLAY_MomFeetTicklingSound{"eye/tickled"}, PLAY_NuhuhSound{"eye/nuh-uh"}, PLAY_OuchFemaleSound{"eye/ouch-woman"},
    PLAY_OuchMaleSound{"eye/ouch-man"}, PLAY_PopoutSound{"eye/pop-out"}, PLAY_PopupSound{"popup-woosh"},
    PLAY_ShowerSound{"eye/shower", true}, PLAY_TissueWipingSound{"cotton-rub"}, PLAY_WeldoneSound{"eye/well-done"},
    PLAY_WireSnapSound{"eye/wire-snap"};
// The name must stay the same as in PLAY_LaserSound, or the stop would ask for another sound.
inline void STOP_LaserSound() { stopSound("laser"); }
inline void STOP_ShowerSound() { stopSound("eye/shower"); }
} // namespace Eye::SoundController_Eye
