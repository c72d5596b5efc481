/*
 * Finds sounds by name in index files, plays them through SDL_mixer and keeps the state of each
 * source by the game's clock. An AudioSource notes when it started or paused and passes the order
 * on to the one Speaker, which remembers which source has which channel. Whether a source counts
 * as playing follows from those times alone, so the answer is the same without a device. Until
 * openSound succeeds, the Speaker ignores what it is told.
 */
#include "sound.h"
#include "device.h"
#include "game.h"
#include <SDL.h>
#include <SDL_mixer.h>
#include <filesystem>
#include <fstream>

// Built at the first call and unchanged after that, so a pointer to an entry stays good:
// Sound::info holds one, and the chunks are keyed by it.
static const std::map<std::string, SoundInfo, std::less<>>& sounds() {
    static const auto all = [] {
        std::map<std::string, SoundInfo, std::less<>> found;
        std::filesystem::path folder = std::filesystem::path(assetsFolder) / "sounds";
        if (!std::filesystem::exists(folder)) return found;
        for (auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
            if (entry.path().extension() != ".index") continue;
            std::ifstream in(entry.path());
            SoundInfo one;
            // The name runs to the end of the line: "0.4 tap.wav big button" gives 0.4 seconds,
            // tap.wav and "big button".
            for (std::string file; in >> one.seconds >> file && std::getline(in >> std::ws, one.name);) {
                one.file = entry.path().parent_path() / file;
                found[one.name] = one;
            }
        }
        return found;
    }();
    return all;
}

Sound::Sound(const std::string& name) {
    if (name.empty()) return;
    if (auto found = sounds().find(name); found != sounds().end()) info = &found->second;
    else logError("There is no sound '" + name + "'");
}

// What the loudspeaker does. Nothing of the game depends on it.
static struct Speaker {
    bool open = false;
    std::map<const SoundInfo*, Mix_Chunk*> chunks;
    Mix_Music* music = nullptr;
    const AudioSource *musician = nullptr, *players[64] = {};

    Mix_Chunk* chunk(const SoundInfo& info) {
        Mix_Chunk*& chunk = chunks[&info];
        // A failed load leaves null here and is tried again at the next play.
        if (!chunk) chunk = Mix_LoadWAV(info.file.c_str());
        return chunk;
    }
    int play(const AudioSource& source, const SoundInfo& info, float volume, bool loop) {
        if (!open) return -1;
        if (info.music()) {
            if (music) Mix_FreeMusic(music);
            music = Mix_LoadMUS(info.file.c_str());
            musician = &source;
            Mix_VolumeMusic(int(volume * MIX_MAX_VOLUME));
            // Music counts plays, a channel counts repeats: 1 here and 0 below both mean once.
            if (music) Mix_PlayMusic(music, loop ? -1 : 1);
            return -1;
        }
        Mix_Chunk* data = chunk(info);
        int channel = data ? Mix_PlayChannel(-1, data, loop ? -1 : 0) : -1;
        if (channel < 0) return -1;
        Mix_Volume(channel, int(volume * MIX_MAX_VOLUME));
        // The entry outlasts the sound, which is why each() also asks whether the channel still
        // plays.
        players[channel] = &source;
        return channel;
    }
    void each(const AudioSource& source, void (*ofChannel)(int), void (*ofMusic)()) {
        if (!open) return;
        for (int channel = 0; channel < 64; channel++)
            if (players[channel] == &source && Mix_Playing(channel)) ofChannel(channel);
        if (musician == &source) ofMusic();
    }
} speaker;

void openSound() {
    speaker.open = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_OpenAudio(44100, AUDIO_S16SYS, 2, 1024) == 0;
    // As many as players[] has places, since the channel number is its index.
    if (speaker.open) Mix_AllocateChannels(64);
    else log(std::string("There is no sound device: ") + SDL_GetError());
}

void closeSound() {
    if (!std::exchange(speaker.open, false)) return;
    for (auto& [info, chunk] : std::exchange(speaker.chunks, {})) Mix_FreeChunk(chunk);
    Mix_CloseAudio();
}

void silence(bool on) {
    static std::vector<int> channels; // what the game had paused by itself stays so
    static bool silent = false, music = false;
    if (!speaker.open || std::exchange(silent, on) == on) return;
    if (on) {
        for (int channel = 0; channel < 64; channel++)
            if (Mix_Playing(channel) && !Mix_Paused(channel)) Mix_Pause(channel), channels.push_back(channel);
        if ((music = Mix_PlayingMusic() && !Mix_PausedMusic())) Mix_PauseMusic();
    } else {
        for (int channel : std::exchange(channels, {})) Mix_Resume(channel);
        if (music) Mix_ResumeMusic();
    }
}

static double now() { return game().now(Clock::Real); }

void AudioSource::activated() {
    if (playsByItself) play();
}

void AudioSource::play() {
    // Comes first, so that the old clip ends even if the new one can't start.
    stop();
    if (!clip || !inEffect()) return;
    startedAt = now();
    speaker.play(*this, *clip.info, volume, loop);
}

void AudioSource::stop() {
    startedAt = pausedAt = -1;
    // A loop cut off in the middle of a wave would click; a paused one would never fade out.
    auto end = [](int channel) { Mix_Paused(channel) ? Mix_HaltChannel(channel) : Mix_FadeOutChannel(channel, 30); };
    speaker.each(*this, end, [] { Mix_HaltMusic(); });
}

void AudioSource::pause() {
    if (!playing()) return;
    pausedAt = now();
    speaker.each(*this, Mix_Pause, Mix_PauseMusic);
}

void AudioSource::resume() {
    if (pausedAt < 0) return;
    // Moves the start by the length of the pause: started at 10, paused at 12 and resumed at 20
    // gives 18, so the 2 seconds already played still count.
    startedAt += now() - pausedAt;
    pausedAt = -1;
    speaker.each(*this, Mix_Resume, Mix_ResumeMusic);
}

bool AudioSource::playing() const {
    return pausedAt < 0 && startedAt >= 0 && clip && (loop || now() < startedAt + clip.info->seconds);
}

std::vector<std::string> soundsPlaying() {
    std::vector<std::string> names;
    for (Behaviour* one : game().everybody())
        if (auto* source = dynamic_cast<AudioSource*>(one); source && source->playing()) names.push_back(source->clip.info->name);
    return names;
}
