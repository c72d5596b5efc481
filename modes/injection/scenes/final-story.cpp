// The patient is well again, says thank you and goes home.
#include "modes/injection/selection.h"
#include "modes/injection/settings-button.h"
#include "modes/injection/typewriter.h"
#include "kit/kit.h"
#include "shell/level-complete.h"
#include "shell/level-routing.h"
#include "kit/patient.h"

namespace Injection_Module {
// Two timers started in firstFrame drive the scene: one keeps the figure moving, the other brings
// in the bubble and the confetti together. All three Refs must be set while the scene is built.
class FinalStoryController : public Behaviour {
public:
    Ref<Object> Character, talkPopUp_, Partic_;

    void firstFrame() override {
        repeat<&FinalStoryController::smile>(0, 0.7f);
        later<&FinalStoryController::CharacterTalk>(1);
    }
    // One punch lasts 0.6 seconds and the next comes after 0.7, so each ends before another
    // begins. Keep the duration below the interval, or the punches will overlap on the same scale.
    void smile() { Tween(*Character, Tween::PunchScale, {0.015f, 0.03f}).in(0.6f); }
    void CharacterTalk() {
        Partic_->show();
        talkPopUp_->show();
        sounds([](auto& bank) { bank.PlayPopUp(); });
    }
};

// Patient 1 is the baby, so the thanks are spoken about him and not by him. The other patients get
// one of four lines at random.
static std::string thanks() {
    if (treatedPatient() == 1) return "He seems much relax, thank you Doctor";
    static const char* const messages[] = {
        "I feel so much better. Thank you, Doctor!",
        "That did not even hurt. Thank you!",
        "You are the best doctor in town!",
        "I am well again. Thank you, Doctor!",
    };
    // The count, 4, is passed as the upper bound, while the valid indexes are 0 to 3. This relies
    // on randomInt leaving its upper bound out.
    return messages[randomInt(0, int(std::size(messages)))];
}

const SceneEntry finalStory("FinalScreen_Injection", [](Scene& scene) {
    addBackground(scene, "injection/story/way-home");
    addSceneSwitch(scene);
    auto& story = scene.add<FinalStoryController>();
    Object& patient = scene.image("Patient", "patients/" + patientName(treatedPatient()) + "/figure");
    story.Character = patient.at(0, -140).scaled(0.85f);
    scene.image("Flowers", "injection/story/flower-bed").at(0, -645);

    Object& bubble = scene.image("Bubble", "injection/story/bubble").at(-15, 465).hidden();
    bubble.add<ScaleTween>([](ScaleTween& pop) {
        pop.from = {0, 0}, pop.to = {1, 1}, pop.duration = 0.35f, pop.ease = Ease::OutBack;
    });
    // The sentence is drawn once, while the scene is built, and stays the same for the whole
    // visit.
    auto& words = addText(bubble, "Words", thanks(), 48, {570, 210}).at(0, 45).add<TypeWriterMorvane>();
    words.startingDelay_ = 1;
    // The level is completed when the typewriter reports the text as typed, not when the bubble
    // appears, so the words can be read first.
    words.typed += levelComplete;
    markLevel(scene, ConstantsForMode::InjectionMode);
    story.talkPopUp_ = bubble;
    story.Partic_ = addConfetti(scene, "Confetti").at(0, 100);
    addSettings(scene);
    addExitPopup(scene);
});
} // namespace Injection_Module
