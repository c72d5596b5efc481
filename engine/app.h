// The program around the game: options, window, clock.
#pragma once
#include <string>

int runApp(int argc, char** argv, const std::string& firstScene, const std::string& title, const char* icon = "");
