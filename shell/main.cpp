/*
 * Hands the command line to the engine's runApp and returns its result.
 */
#include "engine/app.h"
#include "kit/preferences.h"

int main(int argc, char** argv) { return runApp(argc, argv, "Splash", productName, "patients/baby/portrait"); }
