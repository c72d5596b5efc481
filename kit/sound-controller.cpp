#include "sound-controller.h"

void EmotionSoundController::PlayEmotios(int num, bool happy) {
    log("Number ---- " + std::to_string(num));
    if (num == 0) PlayEmotions_Kid(happy);
    if (num == 1) PlayEmotions_Man(happy);
    if (num == 2) PlayEmotions_Women(happy);
}

void EmotionSoundController::any(const std::vector<Sound>& clips) {
    if (!clips.empty()) PlayAudioSource(clips[size_t(randomInt(0, int(clips.size())))]);
}

void EmotionSoundController::PlayAudioSource(Sound clip) {
    if (audioSource_->playing()) return;
    audioSource_->clip = clip;
    audioSource_->play();
}

void EmotionSoundController::once(const Ref<AudioSource>& source) {
    if (!source->playing()) source->play();
}

const KeptEntry sounds([] {
    Object& services = game().canvas(Layer::Services);
    services.child("SoundController").add<SoundController>();
    auto& voices = services.child("EmotionSoundController");
    auto source = [&](const char* clip) -> AudioSource& {
        return voices.add<AudioSource>([&](AudioSource& one) { one.clip = clip; });
    };
    voices.add<EmotionSoundController>([&](EmotionSoundController& emotions) {
        emotions.audioSource_ = source("");
        emotions.PickAndAudioSource_ = source("tool-pick-up");
        emotions.DropAudioSource_ = source("tool-drop");
        emotions.HappySound_Kid = {"happy-kid-1", "happy-kid-2", "happy-kid-3"};
        emotions.SadSound_kid = {"sad-kid-1", "sad-kid-2", "sad-kid-3"};
        emotions.HappySound_Man = {"happy-man-1", "happy-man-2", "happy-man-3"};
        emotions.SadSound_Man = {"sad-man-1", "sad-man-2"};
        emotions.HappySound_Women = {"happy-woman-1", "happy-woman-2", "happy-woman-3"};
        emotions.SadSound_Women = {"sad-woman-1", "sad-woman-2"};
    });
});
