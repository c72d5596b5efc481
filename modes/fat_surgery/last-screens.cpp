// After each operation the patient stands on his feet again, and a photo shows how he came.
#include "bed.h"
#include "department.h"
#include "figure.h"
#include "kit/kit.h"
#include "kit/sounds.h"
#include "shell/level-end.h"

namespace FatSurgery {
// The photo repeats the bed of the check-up, with the same belly and the same sad face, at 0.31 of
// its size. It starts at scale 0 and opens after 2 seconds.
static void addPhoto(Scene& scene) {
    Object& photo = scene.image("Popup", "fat_surgery/front/photo").at(0, 400).scaled(0);
    Object& view = photo.child("View").at(0, 20);
    view.add<Frame>().size = {300, 250};
    Bed before = addBed(view, patient(), slim);
    addBelly(before, patient());
    before.object.scaled(0.31f).at(0, 5);
    before.patient.feel(Patient::Sad);
    addText(photo, "Words", "Before", 44, {260, 60}).at(0, -142);
    photo.grow(1).after(2).in(0.25f).ease(Ease::OutBack).onStart([] { playSound("popup-woosh"); });
}

// OK and Home do the same, so that the coins can't get lost.
static void showLastScreen(Scene& scene, float roundness) {
    playLevel({.selection = selectionScene, .goesOn = true});
    lastMove();
    addBackground(scene, "rooms/corridor");
    Patient& well = addStanding(scene, patient(), roundness);
    well.object.at(0, -125).scaled(0.72f);
    well.feel(Patient::Relieved);
    addPhoto(scene);

    // Shared by the OK button, Home and the Back key. The button is hidden first, so it can't be
    // pressed again while he walks off.
    Action sendHome = [&scene, &well] {
        scene["OkButton"].hide();
        well.object.moveX(-canvasWidth).in(0.8f).ease(Ease::InQuad); // he goes home
        Progress::beginAnew();
        levelComplete();
    };
    Object& ok = addButton(scene, "OkButton", "kit/button-green", "OK",
                           [sendHome] {
                               playSound("button-tap");
                               sendHome();
                           })
                     .at(0, -610)
                     .scaled(0);
    Object& confetti = addConfetti(scene, "Confetti").at(0, 100);
    // The button comes at 2.7 seconds, when the photo has been open since 2.25. The confetti
    // starts with it, and the pulse only after it has grown.
    ok.grow(1).after(2.7f).in(0.2f).ease(Ease::OutBack).onStart([&confetti] { confetti.show(); }).then([&ok] { addPulse(ok); });
    furnish(scene, selectionScene, sendHome);
    takeBackKey(ok, sendHome);
}

// The chosen number must be remembered here, since sendHome clears bellyIsSlim through beginAnew.
// His arms are still to be done, so he is drawn less round but not slim.
const SceneEntry slimBelly("FatLastScreen", [](Scene& scene) {
    Progress::waitForArms->insert(*Progress::chosen);
    showLastScreen(scene, lessRound);
});
// Both operations are over: he no longer waits for his arms, and the stored key makes tickIfHealed
// put a tick on his card.
const SceneEntry slimArms("LastScreen", [](Scene& scene) {
    Progress::waitForArms->erase(*Progress::chosen);
    store().setBool(healedKey(Progress::chosen), true);
    showLastScreen(scene, slim);
});
} // namespace FatSurgery
