// Where the rotation was started by hand: on with it, with mini games between the patients, or any day of a hair patient.
#include "kit/gear.h"
#include "kit/kit.h"
#include "shell/rotation.h"

static void openHair() {
    std::vector<std::string> days = sceneNames();
    std::erase_if(days, [](auto& name) { return !name.starts_with("CH_") || name == "CH_Special"; });
    Rotation::lastPlayed = "SelectionScreen_Hair";
    Rotation::play(days);
}

const SceneEntry rotation("Rotation", [](Scene& scene) {
    addBackground(scene, "rooms/clinic");
    auto button = [&](const char* name, const char* label, float y, Action action) {
        addButton(scene, name, "kit/button-blue", label, std::move(action)).at(0, y);
    };
    button("GoOn", "Go on", 150, Rotation::goOn);
    button("WithMiniGames", "Games, too", 0, [] {
        Rotation::withMiniGames = true;
        Rotation::goOn();
    });
    button("OpenHair", "Any hair", -150, openHair);
    addGear(scene, [] { leaveFor("ModeSelection"); });
});
