// No road leads here but --scene: a used dropper goes back to its place, and what waits beside it ends the operation.
#include "modes/fat_surgery/department.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/sounds.h"

namespace FatSurgery {
// Swaps the pressed picture for the dropper's own, lays it on the tray and only then frees the
// dish beside it. The pressed picture is the one that was clicked; once hidden, it can't start
// this again.
static void dropperMoveBack(Scene& scene) {
    Object& dropper = scene["DropperTray"];
    dropper["Used"].hide();
    dropper.get<Image>().enabled = true;
    dropper.at(21, -431);
    scene["BoneAngleTray"].get<Button>().interactable = true;
    scene["ArrowHint"].show();
    scene["AppliedHint"].hide();
}

static void goOn() {
    playSound("button-tap");
    leaveFor("FatLastScreen");
}

const SceneEntry dropperTray("DropperTray_Fat", [](Scene& scene) {
    addBackground(scene, "fat_surgery/inside/cave-walls");
    scene.image("Tray", "kit/tray").at(0, -431);
    scene.image("Spot", "fat_surgery/inside/spot").at(0, 60);
    Object& dropper = scene.image("DropperTray", "kit/dropper").at(0, 145).scaled(0.55f);
    // Only the dropper's own picture is switched off. The object stays active, so its child "Used"
    // is seen and can be clicked.
    dropper.get<Image>().enabled = false;
    dropper.image("Used", "kit/dropper-pressed").add<Button>().clicked += [&scene] { dropperMoveBack(scene); };
    scene.image("AppliedHint", "kit/ring").at(0, 60);
    // The dish is locked at first, so the scene can't be left through it before the dropper is
    // back.
    addButton(scene, "BoneAngleTray", "instruments/dish", "", goOn).at(230, -431).get<Button>().interactable = false;
    addPulse(scene.image("ArrowHint", "kit/arrow").at(230, -290).hidden());
    furnish(scene, selectionScene);
});
} // namespace FatSurgery
