// What the machine offers besides screen, finger and sound.
#pragma once
#include "log.h"
#include <filesystem>
#include <map>

extern const char *const assetsFolder, *const settingsFile; // the game's own
extern std::filesystem::path dataFolder;                    // of this player; empty under a script: nothing is written then
std::filesystem::path playersFolder(const char* variable, const char* usual); // the game's own in "XDG_CACHE_HOME" or ".cache"

// Files of the player, under whose names anything may lie: no link is followed, and nobody waits at a pipe.
int openOwn(const std::filesystem::path& file, int flags);                    // as open() does
bool replaceFile(const std::filesystem::path& file, const std::string& text); // as a whole or not at all
bool record(const std::string& text);                                         // adds it to events.log

// Why the game ends or doesn't begin. Who has started it by an icon, without a terminal, reads it in a box.
void tellWhy(const std::string& sentence);
extern const char* boxTitle; // null: nobody is there to read one

void analytics(const std::string& event); // a line in events.log
void analytics(const std::string& event, const std::string& parameter, const std::string& value);

void vibrate(int milliseconds = 400);         // a gamepad's rumble, if there is one
void openAddress(const std::string& address); // in the browser; an empty one does nothing

// What the game's owner may set in settings.txt, addresses above all. Empty if it isn't set.
std::string setting(const std::string& name);
std::map<std::string, std::string>& settings(); // all of them, as they are in this run
