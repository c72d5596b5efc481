// Mini games as departments had them at first: a book of their own, with a lock on each page that hospital coins open.
#include "kit/gear.h"
#include "kit/kit.h"
#include "shell/hub.h"

static Department game(const std::string& number, const std::string& key) {
    return {.selection = "MiniGame-1",
            .page = {.name = "Mini game " + number,
                     .door = "MiniGame" + number,
                     .picture = "shell/hub/mini-games",
                     .words = "Balls against germs",
                     .key = key,
                     .price = 100}};
}
static const Department games[] = {game("1", "MODE_5_unlock"), game("2", "MODE_6_unlock"), game("3", "MODE_7_unlock")};

const SceneEntry miniGameBook("MiniGameBook", [](Scene& scene) {
    addBackground(scene, "shell/hub/background");
    Hub& hub = addBook(scene, {&games[0], &games[1], &games[2]});
    addGear(scene, calling<&Hub::goHome>(hub));
});
