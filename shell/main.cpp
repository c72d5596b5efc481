#include "engine/app.h"
#include "preferences.h"

int main(int argc, char** argv) { return runApp(argc, argv, "Splash", productName); }
