// Plays effects. Each has a source of its own, so that it can be stopped by its name. One that goes on for ever ends
// with its scene at the latest.
#pragma once
#include "preferences.h"

// What is silent while one of these stored switches is off. Without any it is always heard.
struct SilencedBy {
    std::vector<std::string> keys;
    std::vector<std::string> sounds{}; // none: all others
};

// The switches of a department's effects, from special sounds to all others.
using EffectSwitches = std::vector<SilencedBy>;

// The instruments of the check-up and of the angina follow the music's switch.
inline const EffectSwitches usualSwitches{
    {{musicKey},
     {"balloon-blow", "balloon-release", "capsule-eating", "clock-finish", "clock-tick", "level-1-injection", "level-1-pop",
      "level-2-injection", "pipe-in", "pipe-out", "pressure-maximum", "stethoscope-fix", "sugar-check", "sugar-reading",
      "temperature", "temperature-alert", "temperature-rise"}},
    {{}, {"breath-with-oxygen", "button-slide", "pump-click", "win", "wrong-pressure-check"}},
    {{effectsKey}}};

inline Static<EffectSwitches> effectSwitches{usualSwitches};
class HasEffectSwitches : public Behaviour { // as long as its scene lasts
public:
    EffectSwitches own;
    void created() override { effectSwitches = own; }
    void destroyed() override { effectSwitches = usualSwitches; }
};

void playSound(const std::string& sound);
void playUnlessPlaying(const std::string& sound);
void loopSound(const std::string& sound); // until it is stopped
void stopSound(const std::string& sound); // also when sounds are switched off
AudioSource& sourceOf(const std::string& sound);

// A patient's voice, one at a time.
enum class Voice { Kid, Man, Woman };
enum class Mood { Sad, Happy, Doubtful };
void playVoice(Voice voice, Mood mood);
void playLine(const std::string& line); // in words: it comes first
