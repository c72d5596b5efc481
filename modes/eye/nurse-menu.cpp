// The nurse's menu: she comes in, switches on the light, and waits for the doctor.
#include "department.h"
#include "kit/kit.h"
#include "menus.h"
#include "shell/front-door.h"

namespace Eye {
// Play, Rate, More and Privacy are described in nurseMenu and only looked up here by name, so they
// must be in the scene before this runs.
static void lookAtNurse(Scene& scene) {
    addBackground(scene, "rooms/clinic");
    Object& lit = scene.image("Light", "eye/menu/lamp-off").at(0, canvasHeight / 2 - 310).image("Lit", "eye/menu/lamp-on");
    Object& nurse = scene.child("NursePlace").at(0, 80).scaled(0.85f).image("Nurse", "people/nurse/figure").at(-900, 0);
    addTitle(scene, "Eye clinic", 84).object.at(0, -365);
    // NursePlace holds her resting place, so moving to zero brings her there from 900 to the left.
    // She stands by 2.3 seconds, just before the light at 2.5.
    nurse.move({}).after(2).in(0.3f);
    lit.alpha = 0;
    // A fade of no length is a switch: the lit lamp appears at once, together with its click.
    lit.dissolve(1).after(2.5f).in(0).onStart([] { playSound("settings-click"); });
    auto swells = [&](const char* button, float when) {
        scene[button].grow(1.3f).after(when).in(0.3f);
        scene[button].grow(1).after(when + 0.3f).in(0.3f);
    };
    // Play swells and shrinks from 3.5 to 4.1, the other two from 4.2 to 4.8, all before the first
    // beat at 5.5.
    swells("PlayPlace", 3.5f), swells("More", 4.2f), swells("Rate", 4.2f);
    addRoundButton(scene, "Restart", "blue", "replay", [] { leaveFor("Mainmenu_Eye", {}); }).at(195, -625);
    closeGaps({scene["Rate"], scene["More"], scene["Privacy"], scene["Restart"]});
    furnishMenu(scene);
}

const FrontDoorEntry nurseMenu({
    .menu = "Mainmenu_Eye",
    .looks = lookAtNurse,
    .play = {.at = {0, -475},
             .size = 1.25f,
             .firstBeat = 5.5f,
             .pauses = {3, 0},
             .beats = 1.2f,
             .each = 0.15f,
             .sound = "play-tap",
             .leadsTo = "SelectionScene_Eye",
             .way = [] { return throughLoading(2.5f); }},
    .links = {{"Rate", "rate", "store page", {-195, -625}},
              {"More", "more", "more games", {-65, -625}},
              {"Privacy", "check", "privacy policy", {65, -625}}},
    .linksWait = 0,
});
} // namespace Eye
