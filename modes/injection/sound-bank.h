// The injection department's sounds and music, which the hub plays too.
#pragma once
#include "kit/sound-bank.h"
#include "state.h"

namespace Injection_Module {
class SoundController : public DepartmentSounds {
public:
    // sounds() below reaches the bank through this; until created() has set it, such calls do
    // nothing.
    static inline Static<Ref<SoundController>> instance_;

    void created() override {
        keep(object);
        instance_ = Ref(this); // the newest counts
        register_("injection");
    }
    void everyFrame() override {
        if (pointer().developerKey(Key::A)) PlayButtonTapSound();
        if (pointer().developerKey(Key::S)) DisableSFXsound();
        if (pointer().developerKey(Key::D)) EnableSFXsound();
    }

    AudioSource& bgMusic_() { return source("injection/music"); }
    void PlayBgMusic() override { loop("injection/music", true, key); }
    void StopBgMusic() override { stop("injection/music"); }
    // The switch goes on first because the music is started under that same key. The effects below
    // play under it too, so it governs more than the music.
    void EnableBgMusic() { MyUtils::SetInt(key, 1), PlayBgMusic(); }
    void DisableBgMusic() { StopBgMusic(), MyUtils::SetInt(key, 0); }
    void EnableSFXsound() { MyUtils::SetInt(MyConstants::SFX_KEY_SOUND, 1); }
    void DisableSFXsound() { MyUtils::SetInt(MyConstants::SFX_KEY_SOUND, 0); }

    void PlayButtonTapSound() { play("button-tap", key); }
    void NextButton() { play("injection/next-button", key); }
    void PlayPopUp() { play("popup-woosh", key); }
    void PlayBook() { play("injection/book", key); }
    void congratulationSound() { play("win", key); }
    void manPainSound() { play("sad-man-1", key); }
    void DoneEffectSound() { play("tool-done", key); }
    void PlayHandTap() { play("injection/hand-tap", key); }
    void PlayTakingTablet() { play("capsule-eating", key); }
    void checkTemperatureSound() { play("temperature", key); }
    void PlayThermometerSlide() { play("injection/thermometer-slide", key); }
    // Like the other loops in this list it needs a second call with false to end it;
    // bloodBottleTool::fill brackets its waiting that way.
    void TemperatureIncrease(bool on) { loop("temperature-rise", on, key); }
    void PlayTempAlert() { play("temperature-alert", key); }
    void heartBeatSound(bool on) { loop("heartbeat", on, key); }
    void PlayMaskAttached() { play("injection/mask-attached", key); }
    void bloodPressureSound() { play("pump-click", key); }
    void BPMeterDown(bool on) { loop("injection/gauge-falling", on, key); }
    void PlayBPMeterPop() { play("injection/gauge-pop", key); }
    void AlarmSound() { play("alarm", key); }
    void oxygenSound() { play("oxygen-mask", key); }
    void cottunRubSound() { play("cotton-rub", key); }
    void beltPlaceSound() { play("injection/belt-place", key); }
    void PlayBeltFix() { play("injection/belt-fix", key); }
    // The default lets it be called like a single effect, yet it starts a loop that a call with
    // false has to end.
    void bloodBottleSound(bool on = true) { loop("injection/blood-bottle", on, key); }
    void PlayTestTubeAttached() { play("injection/tube-attached", key); }
    void PlayTestTubeinBag() { play("injection/tube-into-bag", key); }
    // InjectionToolScript::step calls this at each small move of the plunger, so it must not begin
    // anew while it is still sounding.
    void injectionBottleSound() { playUnlessPlaying("injection/injection-bottle", key); }
    void PlayNeedleOnMedicen() { play("injection/needle-on-medicine", key); }
    void PlayInjFill() { playUnlessPlaying("injection/syringe-fill", key); }
    void PlayInjDrop() { play("injection/syringe-drop", key); }
    void PlayGlassPlate() { play("injection/glass-plate", key); }
    void PlayBubbleSound(bool on) { loop("injection/bubbles", on, key); }
    void ScopeMovement(bool on); // off only pauses it
    void PlayBacteriaAlert() { play("injection/bacteria-alert", key); }
    void LaserSound(bool on) { loop("laser", on, key); }
    void killingGermSound() { play("injection/killing-germ", key); }
    void PlayDropperSound() { play("injection/dropper", key); }
    void PlayAntiBacterial() { play("antiseptic", key); }
    void LoadingBarFilling(bool on) { loop("injection/loading-bar", on, key); }

private:
    // A reference to the shared constant, not a copy. As a reference member it also rules out
    // assigning one controller to another.
    const std::string& key = MyConstants::KEY_SOUND;
};

// The bank, if there is one.
template <class Call> void sounds(Call call) {
    // Without a bank nothing happens, so callers need no test of their own. The call runs at once,
    // which lets a caller capture its locals by reference; it hands back no result.
    if (auto bank = *SoundController::instance_) call(*bank);
}
// For sounds played by name that have no method of their own in the bank, as the typewriter does
// with its letter-tick.
inline void play(const std::string& sound) { // unless the department is silenced
    sounds([&](auto& bank) { bank.play(sound, MyConstants::KEY_SOUND); });
}
} // namespace Injection_Module
