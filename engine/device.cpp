#include "device.h"
#include <SDL.h>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <map>

static std::vector<LogLine> lines;
static int errors = 0;

static void add(const std::string& text, bool error) {
    if (lines.size() > 20000) lines.erase(lines.begin(), lines.begin() + 10000);
    lines.push_back({text, error});
    if (error) errors++, std::fprintf(stderr, "%s\n", text.c_str()); // std::cerr may not be ready before main
}
void log(const std::string& line) { add(line, false); }
void logError(const std::string& line) { add(line, true); }
void refuseToStart(const std::string& reason) {
    std::fprintf(stderr, "The game can't start: %s.\n", reason.c_str());
    std::exit(2);
}
const std::vector<LogLine>& logLines() { return lines; }
int errorsLogged() { return errors; }
void clearLog() { lines.clear(), errors = 0; }

bool wasLogged(const std::string& part) {
    for (auto& line : lines)
        if (line.text.find(part) != std::string::npos) return true;
    return false;
}

std::filesystem::path dataFolder;

void analytics(const std::string& event) {
    log("Event " + event);
    if (!dataFolder.empty()) std::ofstream(dataFolder / "events.log", std::ios::app) << event << '\n';
}
void analytics(const std::string& event, const std::string& parameter, const std::string& value) {
    analytics(event + ' ' + parameter + ' ' + value);
}

void vibrate(int milliseconds) {
    log("Vibration for " + std::to_string(milliseconds) + " ms");
    if (!SDL_WasInit(SDL_INIT_GAMECONTROLLER)) return;
    for (int i = 0; i < SDL_NumJoysticks(); i++)
        if (SDL_GameController* pad = SDL_GameControllerOpen(i))
            SDL_GameControllerRumble(pad, 0x6000, 0x6000, Uint32(milliseconds));
}

void openAddress(const std::string& address) {
    if (address.empty()) return;
    log("Opens " + address);
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_OpenURL(address.c_str());
}

std::string setting(const std::string& name) {
    static const auto all = [] {
        std::map<std::string, std::string> found;
        std::ifstream in(settingsFile);
        for (std::string line; std::getline(in, line);) {
            auto equals = line.find(" = ");
            if (line.empty() || line[0] == '#' || equals == line.npos) continue;
            found[line.substr(0, equals)] = line.substr(equals + 3);
        }
        return found;
    }();
    auto found = all.find(name);
    return found == all.end() ? "" : found->second;
}
