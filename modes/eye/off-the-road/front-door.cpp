// For a start without the rest of the hospital.
#include "kit/decorations.h"
#include "kit/kit.h"
#include "modes/eye/department.h"
#include "modes/eye/menus.h"
#include "shell/front-door.h"

namespace Eye {
// A lens that turns, and shows its strength.
class Dial : public Behaviour {
public:
    // lookAtLens sets it as soon as the Dial is added; everyFrame writes to it without a check.
    Ref<Text> reading;

    void firstFrame() override { repeat<&Dial::turn>(1.1f, 2); }
    void everyFrame() override {
        // Two decimals are kept by cutting, not rounding, the six that std::to_string writes: a
        // wrapped rotation of 137 becomes 1.370000 and shows as 1.37.
        std::string strength = std::to_string(wrapped(object.rotation) / 100);
        reading->words = strength.substr(0, strength.find('.') + 3);
    }
    void turn() { object.turn(float(randomInt(-45, 155))).in(1).ease(Ease::Linear); }
};

static void lookAtSplash(Scene& scene) {
    addBackground(scene, "rooms/clinic-close");
    addTitle(scene, "Eye clinic", 96).object.at(0, 480);
    Object& mascot = scene.image("Mascot", "eye/menu/mascot").at(0, -60).scaled(1.15f);
    mascot.child("Eye").at(0, 15).image("Iris", "eye/menu/mascot-iris").add<Eyeball>();
}

// The buttons come up from below, and call together.
static void lookAtLens(Scene& scene) {
    addBackground(scene, "rooms/clinic-close");
    addTitle(scene, "Eye clinic", 84).object.at(20, 560);
    Object& lens = scene.image("Lens", "eye/menu/dial").at(0, 230).scaled(1.1f);
    Object& reading = scene.image("Reading", "eye/menu/reading").at(0, -95);
    lens.add<Dial>().reading = addText(reading, "Strength", "", 56, {240, 64}, white).at(0, 5).get<Text>();
    closeGaps({scene["Rate"], scene["More"], scene["Privacy"]});
    // These objects come from the play and links of frontDoor and must exist by now. More and Rate
    // arrive at 1.8 seconds, so the common swell at 1.9 finds all three in place.
    for (auto& [name, comes] : {std::pair{"PlayPlace", 1.0f}, {"More", 1.5f}, {"Rate", 1.5f}}) {
        Object& button = scene[name];
        // The target is read before the button is lowered. One that rests at -330 is put at -1030
        // and rises back to -330; with the two steps swapped it would aim for the lowered place
        // and never come up.
        button.moveY(button.position.y).after(comes).in(0.3f).ease(Ease::OutBack);
        button.position.y -= 700;
        button.grow(1.3f).after(1.9f).in(0.3f);
        button.grow(1).after(2.1f).in(0.3f);
    }
    furnishMenu(scene);
}

// The entry is built outside any scene, so its last step looks up PlayPlace in the current scene
// at the moment it is called.
const FrontDoorEntry frontDoor({
    .splash = {.name = "Splash_Eye", .switchesOn = {"SfxKeySound"}, .looks = lookAtSplash},
    .menu = "MainScreen_Eye",
    .looks = lookAtLens,
    .play = {.at = {0, -330},
             .size = 1.4f,
             .sound = "play-tap",
             .leadsTo = "SelectionScene_Eye",
             .way = [] { return throughLoading(3.5f); },
             .then = [] { swell((*game().scene)["PlayPlace"], 1.2f, 0.15f); }},
    .links = {{"Rate", "rate", "store page", {-150, -550}},
              {"More", "more", "more games", {0, -550}},
              {"Privacy", "check", "privacy policy", {150, -550}}},
    .linksWait = 0,
});
} // namespace Eye
