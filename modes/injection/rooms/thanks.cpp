// The patient is well again, says thank you and goes home.
#include "congratulation.h"
#include "kit/effects.h"
#include "kit/kit.h"
#include "kit/sounds.h"
#include "modes/injection/department.h"
#include "shell/level-end.h"

namespace Injection {
// Sets the stage and lets events do the rest: the bubble opens after a second, the speaker begins
// to talk as it does, and the end of the typing stops the talking and starts `then`. `words` must
// therefore not be empty of meaning to the scene's timing: what follows hangs on their being typed
// out.
static void giveThanks(Scene& scene, const std::string& words, Action then) {
    playPatient(true);
    lastMove();
    addBackground(scene, "injection/story/way-home");
    Patient& patient = addPatient(scene, patientName(Chosen::patient));
    patient.object.at(0, patient.who == "baby" ? -195 : -140).scaled(0.85f); // on his shadow
    patient.feel(Patient::Relieved);
    patient.pose("upright");
    Patient& speaker = whoSpeaks(scene, patient);
    scene.image("Flowers", "injection/story/flower-bed").at(0, -645);

    Object& bubble = scene.image("Bubble", "injection/story/bubble").at(-15, 465).scaled(0);
    // The speaker is captured as a Ref because this runs a second later, when the local reference
    // is gone.
    bubble.grow(1).after(1).in(0.35f).ease(Ease::OutBack).onStart([speaker = Ref(speaker)] {
        playSound("popup-woosh");
        speaker->talk(true);
    });
    auto& typing = addText(bubble, "Words", words, 48, {570, 210}).at(0, 45).add<Typewriter>();
    typing.rest = 1.3f;
    typing.typed += calling<&Patient::talk>(speaker, false);
    typing.typed += std::move(then);
    addConfetti(scene, "Confetti").at(0, 100).show();
    furnishRoom(scene);
    takeBackKey(scene); // until the popup stands
}

const SceneEntry firstPatients("FinalScreen_Injection", [](Scene& scene) {
    static const char* const messages[] = {"I feel so much better. Thank you, Doctor!", "That did not even hurt. Thank you!",
                                           "You are the best doctor in town!", "I am well again. Thank you, Doctor!"};
    bool baby = chosenPatient(1, 5) == 1;
    // The baby has one fixed sentence, said about him; the others get one of messages 0 to 3, the
    // upper end being left out.
    giveThanks(scene, baby ? "He seems much more relaxed, thank you, Doctor!" : messages[randomInt(0, 4)], levelComplete);
});

const SceneEntry lastPatients("FinalScreen_BD_Injection", [](Scene& scene) {
    chosenPatient(6, 8);
    // Made before the thanks but shown by the handler once the words are typed. The bubble goes
    // first, so that it does not stand behind the panel.
    Ref<Object> end = addCongratulation().object;
    giveThanks(scene, "Thank you so much, Doctor! I feel well again. If I am ill once more, I will come back to you.",
               [end, &scene] {
                   scene["Bubble"].hide();
                   end->show();
               });
});
} // namespace Injection
