// The sounds that every department may play, and the patients' voices.
#pragma once
#include "sound-bank.h"

class SoundController : public SoundBank {
public:
    static inline Static<Ref<SoundController>> sc_;

    void created() override { keepFirst(sc_, *this); }
    void activated() override { PlayBgMusic(); }
    void quitting() override { MyUtils::SetString(MyConstants::OWN_ADS_PREF, "quit"); }

    AudioSource& bgMusic_() { return source("background-music"); }

    void PlayBgMusic() {
        StopMainMenuMusic();
        loop("background-music", true, music);
    }
    void StopBgMusic() { stop("background-music"); }
    void PlayMainMenuMusic() {
        StopBgMusic();
        if (!source("main-menu-music").playing()) loop("main-menu-music", true, music);
    }
    void StopMainMenuMusic() { stop("main-menu-music"); }
    void DisableBgMusic() {
        MyUtils::SetInt(music, 0);
        StopBgMusic(), StopMainMenuMusic();
    }
    void DisableSFXsound() { MyUtils::SetInt(effects, 0); }
    void EnableSFXsound() { MyUtils::SetInt(effects, 1); }

    void PlaySettingButtonClickedSound() { play("settings-click", effects); }
    void PlayButtonTapSound() { play("button-tap", effects); }
    void particlesEffect() { play("particles", effects); }
    void PlayBandageSound() { play("bandage", effects); }
    void PlayHeartBeat() { play("heartbeat", effects); }
    void PlayCharacterSelectionSound() { play("character-selection", effects); }
    void PlayCottonBudrubbingSound() { play("cotton-rub", effects); }
    void PlayMedicineSound() { play("medicine", effects); }
    void PlayOxygenMaskSound() { play("oxygen-mask", effects); }
    void PlayPopupWooshSound() { play("popup-woosh", effects); }
    void PlayGoodJobSound() { play("good-job", effects); }
    void PlayFinalDoneButtonSound() { play("final-done", effects); }
    void PlayScissorCuttingSound() { play("scissor-cutting", effects); }
    void PlayInjectionInsertSound() { play("injection-insert", effects); }
    void PlayPyodineSound() { play("antiseptic", effects); }
    void PlayStitchesSound() { play("stitches", effects); }
    void PlayWeldoneButtonTapSound() { play("well-done-tap", effects); }
    void PlayToolBeginSound() { play("tool-begin", effects); }
    void PlayScrewTightSound() { play("screw-tight", effects); }
    void PlayCollisionSound() { play("collision", effects); }
    void PlayJhilriSound() { play("membrane-woosh", effects); }
    void PlayPlierCutSound() { play("plier-cut", effects); }
    void PlayMetalSound() { play("metal-collision", effects); }
    void PlayLaserSound() { loop("laser", true, effects); }
    void PlaySkinRemoveSound() { play("skin-remove", effects); }
    void PlayToolFound() { play("tool-found", effects); }
    void PlayPopupDown() { play("popup-down", effects); }
    void PlayAlarm() { play("alarm", effects); }
    void PlayAmbulane() { play("ambulance-moving", effects); }
    void PlayAccident() { play("accident", effects); }
    void PlayButtonTap() { play("play-tap", effects); }
    void PlayAmbSiren() { play("siren", effects); }
    void PlaySpray() { play("spray", effects); }
    void PlayTweezerPick() { play("tweezer-pick", effects); }

    // The heart department's check-up follows the switch of the music.
    void PlayNeedleInLvl2() { play("level-2-injection", music); }
    void PlayLvl1PipeIn() { play("pipe-in", music); }
    void PlayLvl1Pop() { play("level-1-pop", music); }
    void PlaySugerCheck() { play("sugar-check", music); }
    void BlowBalloon() { play("balloon-blow", music); }
    void PlayTempAlert() { play("temperature-alert", music); }
    void ReleaseBalloon() { play("balloon-release", music); }
    void PlayClockFinish() { play("clock-finish", music); }
    void PlayLVL1Injection() { play("level-1-injection", music); }
    void PlayLvl1PipeOut() { play("pipe-out", music); }
    void PlayEatingCapsule() { play("capsule-eating", music); }
    void PlayTempSound() { play("temperature", music); }
    void PlayBPMax() { play("pressure-maximum", music); }
    void PlayStethoscopeFix() { play("stethoscope-fix", music); }
    void PlayTempIncrease(bool on) { loop("temperature-rise", on, music); }
    void PlayClockTickTick(bool on) { loop("clock-tick", on, music); }
    void PlaySugerReding(bool on) { loop("sugar-reading", on, music); }

    void ClickBP() { play("pump-click"); }
    void StopOxygenMaskSound() { stop("oxygen-mask"); }
    void StopScissorCuttingSound() { stop("scissor-cutting"); }
    void StopLaserSound() { stop("laser"); }
    void StopAmbulance() { stop("ambulance-moving"); }

private:
    const std::string& music = MyConstants::KEY_SOUND;
    const std::string& effects = MyConstants::SFX_KEY_SOUND;
};

// Happy and sad patients, one voice at a time, and the sounds of taking and dropping a tool.
class EmotionSoundController : public Behaviour {
public:
    static inline Static<Ref<EmotionSoundController>> Instance;

    std::vector<Sound> HappySound_Kid, SadSound_kid, HappySound_Man, SadSound_Man, HappySound_Women, SadSound_Women;
    Ref<AudioSource> audioSource_, PickAndAudioSource_, DropAudioSource_;

    void created() override { keepFirst(Instance, *this); }

    void PlayEmotios(int num, bool happy); // 0 kid, 1 man, 2 woman
    void PlayEmotions_Kid(bool happy) { any(happy ? HappySound_Kid : SadSound_kid); }
    void PlayEmotions_Man(bool happy) { any(happy ? HappySound_Man : SadSound_Man); }
    void PlayEmotions_Women(bool happy) { any(happy ? HappySound_Women : SadSound_Women); }
    void PlayAudioSource(Sound clip);
    void PlayPickToolAudio() { once(PickAndAudioSource_); }
    void PlayDropToolAudio() { once(DropAudioSource_); }

private:
    void any(const std::vector<Sound>& clips);
    void once(const Ref<AudioSource>& source);
};
