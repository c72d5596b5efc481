// At home: the patient tells why he wants to be slim.
#include "department.h"
#include "figure.h"
#include "kit/effects.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/sounds.h"

namespace FatSurgery {
static const char* const fullTexts[] = {
    "These days my routine is messed up and i dont have any physical activities.Due to which my weight is increased. "
    "So i want liposuction surgery to look good again.",
    "These days my eating habbits are not healthy and i am suffering from obesity. So i want liposuction surgery to look smart.",
    "Oh God! i look so fat  and it seems my body will blow up.I definitely should go hospital for liposution surgery.",
    "Damn! i was so slim in past, Now all my expensive dresses are useless."
    "I definitely should go hospital for liposution surgery to look slim again."};

static void NextButtonClick() {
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
    }
    Object& front = number < 3 ? scene.image("Front", "fat_surgery/story/front-" + std::to_string(number))
                               : scene.image("Behind", "fat_surgery/behind/" + patient() + "/figure").at(0, mirrored ? -560 : -400);
    front.get<Image>().takesHits = false;
    return face;
}

const SceneEntry story("FatStoryScene", [](Scene& scene) {
    int number = std::clamp(*StaticVariables::CharacterSelect, 1, patients);
    addBackground(scene, "fat_surgery/story/room-" + std::to_string(number));
    Ref<Patient> face = showAtHome(scene, number);

    Object& bubble = scene.image("Bubble", "fat_surgery/front/bubble").at(0, 400);
    Object& next = addButton(scene, "NextButton", "kit/button-green", "Next", NextButtonClick).at(0, -630).hidden();
    addPulse(next);
    auto& typing = addText(bubble, "PopupText", fullTexts[number - 1], 38, {640, 270}).at(0, 25).add<TypeWriterMorvane>();
    typing.Speed = 1 / 15.0f;
    typing.typed += [&next, face] {
        if (face) face->talk(false);
        next.show();
    };
    if (face) face->talk(true);
    furnish(scene, selectionScene, [] { goHome(); });
});
} // namespace FatSurgery
