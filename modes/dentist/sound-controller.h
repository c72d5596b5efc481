// The department's sounds by the names that its rooms use. The music's switch silences all of them, the effects' switch
// only those that are no part of a tool.
#pragma once
#include "kit/sounds.h"

namespace Dentist::SoundController_Dentist {
// Heard only when both switches are on: KEY_SOUND is asked here, and the base is made for
// SFX_KEY_SOUND. The first test has to stand in this operator, as the base is given one key only.
struct Effect : EffectUnder<MyConstants::SFX_KEY_SOUND> {
    void operator()() const {
        if (MyUtils::GetBool(MyConstants::KEY_SOUND)) EffectUnder::operator()();
    }
};
// The six sounds marked `true` each have a Stop function below that finds its sound by the same
// string, so whoever renames one must change both places. Being inline constants, each is one
// object for the whole program, and it is called like a function.
inline const Effect PlayButtonTapSound{"button-tap"}, PlayBP_CheckSound{"pump-click"},
    PlayCatchingBugsSound{"dentist/catching-bugs"}, PlayCharacterSelectionSound{"character-selection"},
    PlayDoneEffectSound{"tool-done"}, PlayHeartbeatSound{"heartbeat", true}, PlayInjectionSound{"injection-insert"},
    PlayLaserSound{"laser", true}, PlayMedicineSound{"medicine"}, PlayOxygenMaskSound{"breath-with-oxygen", true},
    PlayPopupWooshSound{"popup-woosh"}, PlayPuttingSkullBackSound{"dentist/skull-back"},
    PlayPuttingTeethBackSound{"dentist/teeth-back"}, PlaySettingButtonClickedSound{"settings-click"},
    PlayTeethCleaningSound{"dentist/teeth-cleaning", true}, PlaySpraySound{"spray"},
    PlayGermsKillingPuchukSound{"dentist/killing-germs"}, PlayTeethFillingSound{"dentist/teeth-filling", true},
    PlayTeethBrushSound{"dentist/teeth-brush"}, PlayGoodJobSound{"good-job"}, PlayCreamSound{"dentist/cream"},
    PlayWaterSuckingSound{"dentist/water-sucking", true}, PlayToolBreakSound{"dentist/tool-break"},
    PlayScratchSound{"dentist/scratch"};
// The stops go by name and ask no switch here, unlike the plays above.
inline void StopHeartbeatSound() { stopSound("heartbeat"); }
inline void StopLaserSound() { stopSound("laser"); }
inline void StopOxygenMaskSound() { stopSound("breath-with-oxygen"); }
inline void StopTeethCleaningSound() { stopSound("dentist/teeth-cleaning"); }
inline void StopTeethFillingSound() { stopSound("dentist/teeth-filling"); }
inline void StopTeethBrushSound() { stopSound("dentist/teeth-brush"); }
inline void StopWaterSuckingSound() { stopSound("dentist/water-sucking"); }

// These ask KEY_SOUND alone, so they are still heard when the effects' switch is off and the
// music's is on.
inline const EffectUnder<MyConstants::KEY_SOUND> PlayThempratureAttached{"temperature"}, TemperatureSound{"temperature-rise"},
    PlayHeartbeatBeep{"dentist/heartbeat-beep"}, PlayStitchSound{"stitches"}, Scanner{"dentist/scanner"},
    PlayTweezerPick{"tweezer-pick"}, PlayTweezerBugPlate{"dentist/tweezer-plate"}, PlayTweezerPlateInOut{"dentist/plate-in"},
    PlayTweezerBug{"dentist/tweezer-bug"}, PlayHoneyDrop{"dentist/honey-drop"}, MixingVeg{"dentist/mixing"},
    PlayTeethDetachedAttached{"dentist/teeth-out"}, PlayScrapPick{"dentist/scrap-pick"}, PlayTeethDrill{"dentist/teeth-drill"},
    PlayTeethDrillEnd{"dentist/drill-end"}, ScratchSound{"dentist/scratching"}, TeethFilling{"dentist/teeth-fill"},
    PlayInsectDeath{"dentist/insect-death"}, InjectionSuction{"dentist/injection-suction"}, SprayPick{"dentist/spray-pick"},
    PlayBrasesSound{"dentist/braces"};
// Only 1 and 2 make a sound; another number fails both tests and stays silent. 1 shares its sound
// with the scrap, so a change to that one is heard here too.
inline void PlayVegetableCutting(int vegetable) {
    if (vegetable == 1) PlayScrapPick();
    if (vegetable == 2) playSound("dentist/vegetable", MyConstants::KEY_SOUND);
}
// Has no sound of its own: it borrows the drill's end, and with it the switch that governs that
// one.
inline void PlayMedicineBurst() { PlayTeethDrillEnd(); }
} // namespace Dentist::SoundController_Dentist
