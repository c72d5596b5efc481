/*
 * Plays effects by name, each from its own source on one Speaker object that is made at the first
 * need. A call passes the stored switches in `allowed()` before it reaches the source. The Speaker
 * pauses loops while time stands still and ends them when a scene has loaded. Patients' lines
 * share `speaking`, so that one can cut off another.
 */
#include "sounds.h"

namespace {
class Speaker : public Behaviour {
public:
    std::map<std::string, Ref<AudioSource>> sources;

    void sceneLoaded() override {
        for (auto& [name, source] : sources)
            if (source->loop) source->stop();
        // The loops that wait were stopped just now, so they must not be resumed in the new scene.
        waiting.clear();
    }
    // What sounds until a work is done waits with it while time stands still.
    void everyFrame() override {
        if (game().timeScale > 0) {
            // The list is emptied as it is read, so each source is resumed once.
            for (auto& source : std::exchange(waiting, {})) source->resume();
            return;
        }
        for (auto& [name, source] : sources) // also what a tool begins that is still in the hand
            if (source->loop && source->playing()) source->pause(), waiting.push_back(source);
    }

private:
    std::vector<Ref<AudioSource>> waiting;
};
} // namespace

AudioSource& sourceOf(const std::string& sound) {
    Ref<AudioSource>& source = the<Speaker>()->sources[sound];
    if (!source) source = the<Speaker>()->object.add<AudioSource>([&](AudioSource& one) { one.clip = sound; });
    return *source;
}

static bool allowed(const std::string& sound) {
    // The first row that fits decides, so special sounds must stand before the row without sounds,
    // which fits all. "pump-click" meets a row without keys, where `all_of` is true, and plays
    // even with effects off.
    for (auto& [keys, sounds] : *effectSwitches)
        if (sounds.empty() || std::ranges::count(sounds, sound))
            return std::ranges::all_of(keys, [](auto& key) { return store().getInt(key) == 1; });
    return true;
}

static void play(const std::string& sound, bool loop) {
    if (sound.empty() || !allowed(sound)) return;
    sourceOf(sound).loop = loop;
    sourceOf(sound).play();
}

void playSound(const std::string& sound) { play(sound, false); }

void playUnlessPlaying(const std::string& sound) {
    if (!sourceOf(sound).playing()) playSound(sound);
}

void loopSound(const std::string& sound) { play(sound, true); }

void stopSound(const std::string& sound) { sourceOf(sound).stop(); }

static Static<Ref<AudioSource>> speaking;

void playLine(const std::string& line) {
    if (*speaking) (*speaking)->stop();
    // Set before playing, so that `playVoice()` and the next line ask the newest source.
    speaking = Ref(sourceOf(line));
    playSound(line);
}

void playVoice(Voice voice, Mood mood) {
    static const std::vector<std::string> voices[][3] = {
        {{"sad-kid-1", "sad-kid-2", "sad-kid-3"}, {"happy-kid-1", "happy-kid-2", "happy-kid-3"}, {"hm-kid"}},
        {{"sad-man-1", "sad-man-2"}, {"happy-man-1", "happy-man-2", "happy-man-3"}, {"hm-man"}},
        {{"sad-woman-1", "sad-woman-2"}, {"happy-woman-1", "happy-woman-2", "happy-woman-3"}, {"hm-woman"}}};
    // A voice gives way to whatever is being said, while `playLine()` interrupts it.
    if (*speaking && speaking->playing()) return;
    auto& sounds = voices[int(voice)][int(mood)];
    playLine(sounds[size_t(randomInt(0, int(sounds.size())))]);
}

const KeptEntry speaker([] { game().canvas(Layer::Services).child("Sounds").add<Speaker>(); });
