// The background music: one track at a time, whoever asks for it. A department may have switches of its own for it.
#pragma once
#include "preferences.h"

// A stored switch, and the value that means on.
struct Switch {
    std::string key = musicKey;
    int on = 1;
    bool onAtFirst = false; // as long as nothing is stored
    bool shared = false;    // others go by it, too: it is switched on with the rest, but never off
    bool others = false;    // only others go by it, and it is switched on with the rest

    bool isOn() const { return others || (onAtFirst && !store().has(key)) || store().getInt(key) == on; }
    void turn(bool way) const {
        if (way || !(shared || others)) store().set(key, way ? on : on ? 0 : 1);
    }
};

// Who switches the music on in the hub or on the main screen hears it in every department.
inline const std::vector<Switch> wholeHouse{{}, {.key = "Music", .on = 0, .others = true}};

namespace Music {
void play(const Sound& track, std::vector<Switch> switches = {{}}); // goes on if it plays already
void stop();                                                        // until somebody plays one again
void stop(const Sound& track);                                      // if it is the one that plays
bool isOn();                                                        // all its switches are
void turn(bool on);
} // namespace Music
