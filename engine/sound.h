// Sounds. Without a device everything runs as if it were heard.
#pragma once
#include "behaviour.h"

struct SoundInfo {
    std::string name, file;
    float seconds = 0;
    bool music() const { return seconds > 15; } // streamed; only one plays at a time
};

// A sound by its name in sounds.txt: "button-tap", "injection/belt".
struct Sound {
    Sound() = default;
    Sound(const char* name) : Sound(std::string(name)) {}
    Sound(const std::string& name);
    explicit operator bool() const { return info; }
    bool operator==(const Sound&) const = default;
    const SoundInfo* info = nullptr;
};

// Plays one clip at a time. Hiding its object silences it.
class AudioSource : public Behaviour {
public:
    Sound clip;
    float volume = 1;
    bool loop = false, playsByItself = false;

    void play(); // from the start
    void stop();
    void pause();
    void resume();
    bool playing() const;
    bool isPaused() const { return pausedAt >= 0; }

    void activated() override;
    void deactivated() override { stop(); }

private:
    double startedAt = -1, pausedAt = -1;
};

void openSound(); // starts the device, if there is one
void closeSound();
void silence(bool on);                    // everything, while the game stands still
std::vector<std::string> soundsPlaying(); // names, for tests and scripts
