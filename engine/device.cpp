#include "device.h"
#include <SDL.h>
#include <cstdio>
#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <map>
#include <unistd.h>

static std::vector<LogLine> lines;
static int errors = 0;

static void add(const std::string& text, bool error) {
    if (lines.size() > 20000) lines.erase(lines.begin(), lines.begin() + 10000);
    lines.push_back({text, error});
    if (error) errors++, std::fprintf(stderr, "%s\n", text.c_str()); // std::cerr may not be ready before main
}
void log(const std::string& line) { add(line, false); }
void logError(const std::string& line) { add(line, true); }
void refuseToGoOn(const std::string& reason) {
    tellWhy("The game can't go on: " + reason + ".");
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

const char* boxTitle = nullptr;
void tellWhy(const std::string& sentence) {
    std::fprintf(stderr, "%s\n", sentence.c_str());
    if (boxTitle && !isatty(STDERR_FILENO)) SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, boxTitle, sentence.c_str(), nullptr);
}

std::filesystem::path dataFolder;
std::filesystem::path playersFolder(const char* variable, const char* usual) {
    const char *given = std::getenv(variable), *home = std::getenv("HOME");
    return (given && *given ? std::filesystem::path(given) : std::filesystem::path(home ? home : ".") / usual) / "doctor-game";
}

int openOwn(const std::filesystem::path& file, int flags) {
    return open(file.c_str(), flags | O_NOFOLLOW | O_NONBLOCK | O_CLOEXEC, 0600);
}

static bool writeTo(int file, const std::string& text) { return write(file, text.data(), text.size()) == ssize_t(text.size()); }

// The new text is complete on the disk before it takes the old one's name.
bool replaceFile(const std::filesystem::path& file, const std::string& text) {
    const std::string fresh = file.string() + ".new";
    std::error_code fault;
    std::filesystem::create_directories(file.parent_path(), fault);
    unlink(fresh.c_str()); // whatever lies there
    int out = openOwn(fresh, O_WRONLY | O_CREAT | O_EXCL);
    if (out < 0) return false;
    bool written = writeTo(out, text) && fsync(out) == 0;
    close(out);
    return written && rename(fresh.c_str(), file.c_str()) == 0;
}

bool record(const std::string& text) {
    int out = openOwn(dataFolder / "events.log", O_WRONLY | O_APPEND | O_CREAT);
    bool written = out >= 0 && writeTo(out, text);
    if (out >= 0) close(out);
    return written;
}

void analytics(const std::string& event) {
    log("Event " + event);
    if (!dataFolder.empty()) record(event + '\n');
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

static std::map<std::string, std::string> readSettings() {
    std::map<std::string, std::string> found;
    std::ifstream in(settingsFile);
    for (std::string line; std::getline(in, line);) {
        auto equals = line.find(" = ");
        if (line.empty() || line[0] == '#' || equals == line.npos) continue;
        found[line.substr(0, equals)] = line.substr(equals + 3);
    }
    return found;
}

std::map<std::string, std::string>& settings() {
    static Static<std::map<std::string, std::string>> all(readSettings());
    return all;
}

std::string setting(const std::string& name) {
    auto found = settings().find(name);
    return found == settings().end() ? "" : found->second;
}
