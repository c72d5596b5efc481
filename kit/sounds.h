// Plays effects. Each has a source of its own, so that it can be stopped by its name. One that goes on for ever ends
// with its scene at the latest.
#pragma once
#include "preferences.h"

// The stored switch that silences the effects, unless a department has one of its own.
inline Static<std::string> effectsSwitch{MyConstants::SFX_KEY_SOUND};
class HasEffectsSwitch : public Behaviour { // as long as its scene lasts
public:
    std::string key;
    void created() override { effectsSwitch = key; }
    void destroyed() override { effectsSwitch = MyConstants::SFX_KEY_SOUND; }
};

// A key other than that may be given; an empty one silences nothing. "Off" and "stop" always work.
void playSound(const std::string& sound, const std::string& key = *effectsSwitch);
void playUnlessPlaying(const std::string& sound, const std::string& key = *effectsSwitch);
void loopSound(const std::string& sound, bool on, const std::string& key = *effectsSwitch);
void stopSound(const std::string& sound);
AudioSource& sourceOf(const std::string& sound);

// An entry of a sound board: it is played by its name, `PlayTweezerPick()`, or handed to a step, `.sound = PlayTweezerPick`.
inline const std::string noSwitch; // what nothing silences
template <auto& itsSwitch = effectsSwitch> struct EffectUnder {
    std::string name;
    bool goesOn = false; // until it is stopped

    void operator()() const { goesOn ? loopSound(name, true, itsSwitch) : playSound(name, itsSwitch); }
    void operator()(bool on) const { loopSound(name, on, itsSwitch); }
    void stop() const { stopSound(name); }
    operator const std::string&() const { return name; }
};
using Effect = EffectUnder<>;
