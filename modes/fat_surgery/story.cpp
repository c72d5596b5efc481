// At home: the patient tells why he comes.
#include "department.h"
#include "figure.h"
#include "kit/effects.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/sounds.h"

namespace FatSurgery {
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

// One sits on his sofa and one at his table. One sees herself in the mirror, and one only her wardrobe.
static Ref<Patient> showAtHome(Scene& scene, int number) {
    Ref<Patient> face;
    bool mirrored = number == 3;
    if (number < 4) {
        Object& view = scene.child("View").at(0, mirrored ? -90 : 0);
        if (mirrored) view.add<Frame>().size = {480, 620};
        face = addFigure(view, patient(), veryRound);
        face->object.at(0, mirrored ? -5 : -180).scaled(mirrored ? 0.6f : 1);
        face->feel(Patient::Sad);
        addPulse(face->object.image("Ache", "fat_surgery/tools/ache").at(0, -160), 1.2f, 0.8f);
    }
    if (number < 3) scene.image("Front", "fat_surgery/story/front-" + std::to_string(number));
    else scene.image("Behind", "fat_surgery/behind/" + patient() + "/figure").at(0, mirrored ? -530 : -400).scaled(mirrored ? 0.72f : 1);
    return face;
}

const SceneEntry story("FatStoryScene", [](Scene& scene) {
    int number = std::clamp(*Progress::chosen, 1, patients);
    addBackground(scene, "fat_surgery/story/room-" + std::to_string(number));
    Ref<Patient> face = showAtHome(scene, number);

    Object& bubble = scene.image("Bubble", "fat_surgery/front/bubble").at(0, 400);
    Object& next = addButton(scene, "NextButton", "kit/button-green", "Next", goToCheckUp).at(0, -630).hidden();
    addPulse(next);
    auto& typing = addText(bubble, "PopupText", fullTexts[number - 1], 38, {640, 270}).at(0, 25).add<Typewriter>();
    typing.each = 1 / 15.0f;
    typing.typed += [&next, face] {
        if (face) face->talk(false);
        next.show();
    };
    if (face) face->talk(true);
    furnish(scene, selectionScene, [] { goHome(); });
});
} // namespace FatSurgery
