#include "engine/app.h"

int main(int argc, char** argv) { return runApp(argc, argv, "Splash", "The Doctor Game"); }
