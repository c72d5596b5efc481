// The game's log. Tests and play scripts read it; errors also go to the terminal.
#pragma once
#include <string>
#include <vector>

void log(const std::string& line);
void logError(const std::string& line);
[[noreturn]] void refuseToGoOn(const std::string& reason); // ends the program with status 2

struct LogLine {
    std::string text;
    bool error;
};
const std::vector<LogLine>& logLines();
bool wasLogged(const std::string& part);
int errorsLogged();
void clearLog();
