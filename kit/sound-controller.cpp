/*
 * Plays a random happy or sad voice, straight from its source and so past the switches that
 * `playSound()` asks.
 */
#include "sound-controller.h"

void EmotionSoundController::PlayEmotios(int voice, bool happy) {
    static const std::vector<std::string> voices[][2] = {
        {{"sad-kid-1", "sad-kid-2", "sad-kid-3"}, {"happy-kid-1", "happy-kid-2", "happy-kid-3"}},
        {{"sad-man-1", "sad-man-2"}, {"happy-man-1", "happy-man-2", "happy-man-3"}},
        {{"sad-woman-1", "sad-woman-2"}, {"happy-woman-1", "happy-woman-2", "happy-woman-3"}}};
    static Static<Ref<AudioSource>> speaking;
    // An unknown voice is ignored, and a new one is dropped, not queued, while another speaks.
    if (voice < 0 || voice > 2 || (*speaking && speaking->playing())) return;
    auto& clips = voices[voice][happy];
    speaking = Ref(sourceOf(clips[size_t(randomInt(0, int(clips.size())))]));
    speaking->play();
}
