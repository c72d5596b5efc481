// At home: the patient tells why he comes.
#include "department.h"
#include "figure.h"
#include "kit/effects.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/sounds.h"

namespace FatSurgery {
// The text for patient n stands at n - 1, so the array needs an entry for each number up to
// `patients`.
static const char* const fullTexts[] = {
    "I hardly move these days and have put on a lot of weight. Now my tummy aches. Can liposuction help me?",
    "Too much cake! The fat presses on my tummy, and that hurts. Please take some of it away, Doctor!",
    "Oh dear! My tummy aches, and I get out of breath on the stairs. I need liposuction.",
    "Oh no! My dresses are too tight, and the fat makes my tummy ache. Can liposuction help me?",
};

static void goToCheckUp() {
    playSound("button-tap");
    leaveFor("FatGamePlay1");
}

// One sits on his sofa and one at his table. One sees herself in the mirror, in her nightdress, and one only her wardrobe.
static Ref<Patient> showAtHome(Scene& scene, int number) {
    Object& view = scene.child("View");
    auto fromBehind = [&](float y, float size) {
        scene.image("Behind", "fat_surgery/behind/" + patient() + "/figure").at(0, y).scaled(size);
    };
    auto aches = [](Object& on, Vec2 tummy) { addPulse(on.image("Ache", "fat_surgery/tools/ache").at(tummy), 1.2f, 0.8f); };
    // Number 4 has no Patient, only a picture from behind. A null Ref goes back, and the caller
    // must test it before it lets the face talk.
    if (number == 4) return fromBehind(-400, 1), Ref<Patient>();
    bool mirrored = number == 3;
    Patient& face = mirrored ? addLying(view, patient(), slim) : addFigure(view, patient(), veryRound);
    if (mirrored) {
        view.at(0, -90).add<Frame>().size = {480, 756};
        face.object.at(0, -60).scaled(0.58f);
        // The covered belly hangs 413 below the mouth point of the slim figure: with a mouth at
        // (0, 100), belly and ache both sit at (0, -313). As children of the figure they shrink
        // with its 0.58.
        Vec2 tummy = face.point("mouth") - Vec2{0, 413};
        face.object.image("Belly", "fat_surgery/belly/" + patient() + "/covered").at(tummy);
        aches(face.object, tummy);
        fromBehind(-595, 0.72f);
    } else {
        face.object.at(number == 1 ? -14 : 0, -180);
        scene.image("Lap", "fat_surgery/story/lap-" + std::to_string(number)); // his belly lies on it
        aches(scene, {0, -340});
        scene.image("Front", "fat_surgery/story/front-" + std::to_string(number));
        if (number == 1) scene.image("Arms", "fat_surgery/arms/" + patient() + "/holding");
    }
    face.feel(Patient::Sad);
    return face;
}

const SceneEntry story("FatStoryScene", [](Scene& scene) {
    // Clamped because number - 1 indexes fullTexts and the number is part of picture names: a
    // chosen 0 becomes 1.
    int number = std::clamp(*Progress::chosen, 1, patients);
    addBackground(scene, "fat_surgery/story/room-" + std::to_string(number));
    Ref<Patient> face = showAtHome(scene, number);

    Object& bubble = scene.image("Bubble", "fat_surgery/front/bubble").at(0, 400);
    Object& next = addButton(scene, "NextButton", "kit/button-green", "Next", goToCheckUp).at(0, -630).hidden();
    addPulse(next);
    auto& typing = addText(bubble, "PopupText", fullTexts[number - 1], 38, {640, 270}).at(0, 25).add<Typewriter>();
    // The time for one letter: the 83 letters of the third text take about five and a half
    // seconds.
    typing.each = 1 / 15.0f;
    // The end of the typing stops the mouth, which is set going below, and brings the hidden
    // button, so Next can't be tapped before the text is complete.
    typing.typed += [&next, face] {
        if (face) face->talk(false);
        next.show();
    };
    if (face) face->talk(true);
    furnish(scene, selectionScene, [] { goHome(); });
});
} // namespace FatSurgery
