// For a start without the rest of the hospital.
#include "kit/effects.h"
#include "kit/decorations.h"
#include "modes/foot/department.h"
#include "shell/front-door.h"

namespace FootSurgery {
static void countLevels() {
    // A missing or zero FirstLaunch marks the first start. Both keys are then set to 1, so level 1
    // counts as played from the beginning and this branch is skipped next time.
    if (store().getInt("FirstLaunch") == 0)
        for (const char* key : {"FirstLaunch", "Surgery1"}) store().set(key, 1);
    // Counted afresh from the stored flags at each call, and the old total is overwritten, so
    // repeated starts don't add up. Straight after a first launch the result is at least 1,
    // because of Surgery1.
    int played = 0;
    for (int level = 1; level <= levelKeys.count; level++) played += store().getBool("Surgery" + std::to_string(level));
    store().set("LevelsPlayed", played);
    log("Played Levels Count: " + std::to_string(played));
}

const FrontDoorEntry frontDoor({
    .splash = {.name = "Splash_FootSurgery",
               .waits = 0.5f,
               .looks =
                   [](Scene& scene) {
                       countLevels();
                       addBackground(scene, "rooms/clinic-close");
                       addText(scene, "Title", "Foot surgery", 84, {700, 120}).at(0, 420);
                       scene.image("Mascot", "foot/mascot/8").at(0, -20);
                   }},
    .menu = "MainMenu_FootSurgery",
    .looks =
        [](Scene& scene) {
            addBackground(scene, "rooms/clinic");
            auto& title = addHoppingWords(scene, "Title", "Foot surgery", 84, inkBlue);
            title.object.at(0, 580), title.sound = "eye/letters";
            Object& nurse = scene.image("Nurse", "people/nurse/figure").at(-190, -40).scaled(0.85f);
            nurse.image("Lids", "people/nurse/eyes-closed").add<Blinks>();
            // Pages 0 to 15 show pictures 1 to 16, pages 16 to 31 go back from 16 to 1. One round
            // takes 32 times 0.1, or 3.2 seconds.
            scene.image("Mascot", "foot/mascot/1").at(170, -190).add<Flipbook>([](Flipbook& waving) { // to and fro
                for (int page = 0; page < 32; page++)
                    waving.pages.emplace_back("foot/mascot/" + std::to_string(page < 16 ? page + 1 : 32 - page), 0.1f);
            });
            closeGaps({scene["More"], scene["Rate"], scene["Privacy"]});
            // Starts at nothing, waits 1.5 seconds and is at full size after 2.1.
            scene["PlayPlace"].scaled(0).grow(1).after(1.5f).in(0.6f).ease(Ease::Spring);
            furnishRoom(scene);
        },
    .play = {.size = 1.3f, .firstBeat = 0.5f, .pauses = {1.8f}, .cover = loadingPanel, .loads = 2.2f},
    .links = usualLinks({325, 360}, {0, -115}),
});
} // namespace FootSurgery
