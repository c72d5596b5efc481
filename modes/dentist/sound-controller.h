// The department's sounds by the names that its rooms use. The music's switch silences all of them, the effects' switch
// only those that are no part of a tool.
#pragma once
#include "kit/sounds.h"

namespace Dentist::SoundController_Dentist {
inline void effect(const std::string& sound) {
    if (MyUtils::GetBool(MyConstants::KEY_SOUND)) playSound(sound, MyConstants::SFX_KEY_SOUND);
}
inline void effect(const std::string& sound, bool on) {
    if (!on || MyUtils::GetBool(MyConstants::KEY_SOUND)) loopSound(sound, on, MyConstants::SFX_KEY_SOUND);
}
inline void tool(const std::string& sound) { playSound(sound, MyConstants::KEY_SOUND); }
inline void tool(const std::string& sound, bool on) { loopSound(sound, on, MyConstants::KEY_SOUND); }

inline void PlayButtonTapSound() { effect("button-tap"); }
inline void PlayBP_CheckSound() { effect("pump-click"); }
inline void PlayCatchingBugsSound() { effect("dentist/catching-bugs"); }
inline void PlayCharacterSelectionSound() { effect("character-selection"); }
inline void PlayDoneEffectSound() { effect("tool-done"); }
inline void PlayHeartbeatSound() { effect("heartbeat", true); }
inline void StopHeartbeatSound() { stopSound("heartbeat"); }
inline void PlayInjectionSound() { effect("injection-insert"); }
inline void PlayLaserSound() { effect("laser", true); }
inline void StopLaserSound() { stopSound("laser"); }
inline void PlayMedicineSound() { effect("medicine"); }
inline void PlayOxygenMaskSound() { effect("breath-with-oxygen", true); }
inline void StopOxygenMaskSound() { stopSound("breath-with-oxygen"); }
inline void PlayPopupWooshSound() { effect("popup-woosh"); }
inline void PlayPuttingSkullBackSound() { effect("dentist/skull-back"); }
inline void PlayPuttingTeethBackSound() { effect("dentist/teeth-back"); }
inline void PlaySettingButtonClickedSound() { effect("settings-click"); }
inline void PlayTeethCleaningSound() { effect("dentist/teeth-cleaning", true); }
inline void StopTeethCleaningSound() { stopSound("dentist/teeth-cleaning"); }
inline void PlaySpraySound() { effect("spray"); }
inline void PlayGermsKillingPuchukSound() { effect("dentist/killing-germs"); }
inline void PlayTeethFillingSound() { effect("dentist/teeth-filling", true); }
inline void StopTeethFillingSound() { stopSound("dentist/teeth-filling"); }
inline void PlayTeethBrushSound() { effect("dentist/teeth-brush"); }
inline void StopTeethBrushSound() { stopSound("dentist/teeth-brush"); }
inline void PlayGoodJobSound() { effect("good-job"); }
inline void PlayCreamSound() { effect("dentist/cream"); }
inline void PlayWaterSuckingSound() { effect("dentist/water-sucking", true); }
inline void StopWaterSuckingSound() { stopSound("dentist/water-sucking"); }
inline void PlayToolBreakSound() { effect("dentist/tool-break"); }
inline void PlayScratchSound() { effect("dentist/scratch"); }

inline void PlayThempratureAttached() { tool("temperature"); }
inline void TemperatureSound(bool on) { tool("temperature-rise", on); }
inline void PlayHeartbeatBeep() { tool("dentist/heartbeat-beep"); }
inline void PlayStitchSound() { tool("stitches"); }
inline void Scanner(bool on) { tool("dentist/scanner", on); }
inline void PlayTweezerPick() { tool("tweezer-pick"); }
inline void PlayTweezerBugPlate() { tool("dentist/tweezer-plate"); }
inline void PlayTweezerPlateInOut() { tool("dentist/plate-in"); }
inline void PlayTweezerBug() { tool("dentist/tweezer-bug"); }
inline void PlayHoneyDrop() { tool("dentist/honey-drop"); }
inline void MixingVeg(bool on) { tool("dentist/mixing", on); }
inline void PlayTeethDetachedAttached() { tool("dentist/teeth-out"); }
inline void PlayScrapPick() { tool("dentist/scrap-pick"); }
inline void PlayVegetableCutting(int vegetable) {
    if (vegetable == 1) PlayScrapPick();
    if (vegetable == 2) tool("dentist/vegetable");
}
inline void PlayTeethDrill(bool on) { tool("dentist/teeth-drill", on); }
inline void PlayTeethDrillEnd() { tool("dentist/drill-end"); }
inline void PlayMedicineBurst() { PlayTeethDrillEnd(); }
inline void ScratchSound(bool on) { tool("dentist/scratching", on); }
inline void TeethFilling(bool on) { tool("dentist/teeth-fill", on); }
inline void PlayInsectDeath() { tool("dentist/insect-death"); }
inline void InjectionSuction() { tool("dentist/injection-suction"); }
inline void SprayPick() { tool("dentist/spray-pick"); }
inline void PlayBrasesSound() { tool("dentist/braces"); }
} // namespace Dentist::SoundController_Dentist
