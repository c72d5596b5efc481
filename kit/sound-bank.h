// The sounds of a department: one object, a source for each, and the switches of the store that silence them.
#pragma once
#include "preferences.h"

class SoundBank : public Behaviour {
public:
    // The source of a sound; it is made when it is first asked for.
    AudioSource& source(const std::string& sound) {
        for (auto& behaviour : object.behaviours)
            if (auto* one = dynamic_cast<AudioSource*>(behaviour.get()); one && one->clip == Sound(sound)) return *one;
        return object.add<AudioSource>([&](AudioSource& one) { one.clip = sound; });
    }

    // From the start, if the switch under `key` is on; without a key always.
    void play(const std::string& sound, const std::string& key = "") {
        if (key.empty() || MyUtils::GetInt(key) == 1) source(sound).play();
    }
    void playUnlessPlaying(const std::string& sound, const std::string& key = "") {
        if (!source(sound).playing()) play(sound, key);
    }
    // A sound that goes on until it is switched off. "Off" works whatever the switch says.
    void loop(const std::string& sound, bool on, const std::string& key = "") {
        source(sound).loop = true;
        on ? play(sound, key) : stop(sound);
    }
    void stop(const std::string& sound) { source(sound).stop(); }
};

// The bank of one department, with its music. The shell switches it on and off without knowing the department:
// "injection", "dentist", "eye", "foot", "leg".
class DepartmentSounds : public SoundBank {
public:
    virtual void PlayBgMusic() = 0;
    virtual void StopBgMusic() = 0;

    static Ref<DepartmentSounds> of(const std::string& department) { return (*all)[department]; }
    static void switchOff(const std::string& department) {
        if (auto bank = of(department)) bank->object.hide();
    }

protected:
    void register_(const std::string& department) { (*all)[department] = Ref<DepartmentSounds>(this); }

private:
    static inline Static<std::map<std::string, Ref<DepartmentSounds>>> all;
};
