#include "engine/game.h"

const SceneEntry splash("Splash", [](Scene& scene) { scene.image("Logo", "shell/splash/logo-1"); });
