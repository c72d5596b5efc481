#include "sounds.h"

namespace {
class Speaker : public Behaviour {
public:
    static inline Static<Ref<Speaker>> instance;
    std::map<std::string, Ref<AudioSource>> sources;

    void sceneLoaded() override {
        for (auto& [name, source] : sources)
            if (source->loop) source->stop();
        waiting.clear();
    }
    // What sounds until a work is done waits with it while time stands still.
    void everyFrame() override {
        if (game().timeScale > 0) {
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
    Ref<AudioSource>& source = Speaker::instance->sources[sound];
    if (!source) source = Speaker::instance->object.add<AudioSource>([&](AudioSource& one) { one.clip = sound; });
    return *source;
}

static bool allowed(const std::string& key) { return key.empty() || MyUtils::GetInt(key) == 1; }

void playSound(const std::string& sound, const std::string& key) {
    if (sound.empty() || !allowed(key)) return;
    sourceOf(sound).loop = false;
    sourceOf(sound).play();
}

void playUnlessPlaying(const std::string& sound, const std::string& key) {
    if (!sourceOf(sound).playing()) playSound(sound, key);
}

void loopSound(const std::string& sound, bool on, const std::string& key) {
    if (!on) return stopSound(sound);
    playSound(sound, key);
    sourceOf(sound).loop = true;
}

void stopSound(const std::string& sound) { sourceOf(sound).stop(); }

const KeptEntry speaker([] { Speaker::instance = game().canvas(Layer::Services).child("Sounds").add<Speaker>(); });
