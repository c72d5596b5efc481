// What the machine offers besides screen, finger and sound.
#pragma once
#include "log.h"
#include <filesystem>

extern const char *const assetsFolder, *const settingsFile; // the game's own
extern std::filesystem::path dataFolder; // of this player; empty under a script: nothing is written then

void analytics(const std::string& event); // a line in events.log
void analytics(const std::string& event, const std::string& parameter, const std::string& value);

void vibrate(int milliseconds = 400);         // a gamepad's rumble, if there is one
void openAddress(const std::string& address); // in the browser; an empty one does nothing

// What the game's owner may set in settings.txt, addresses above all. Empty if it isn't set.
std::string setting(const std::string& name);
