// A patient tells what is wrong with him, before his check-up.
#include "modes/injection/faces.h"
#include "modes/injection/report-card.h"
#include "modes/injection/selection.h"
#include "modes/injection/settings-button.h"
#include "modes/injection/typewriter.h"
#include "kit/kit.h"

namespace Injection_Module {
// Both panels arrive hidden, and firstFrame shows one at most. The panels, the switch and the
// patient have to be assigned while the scene is built, because firstFrame and nextScene use them
// without a check.
class DetailSceneManager : public Behaviour {
public:
    Ref<Object> Detail1, Detail2; // what will be done with him, in either variant
    Ref<SwitchNextScene> switchNextScene_;
    Ref<CharacterAnimation> patient;

    void firstFrame() override {
        // This comes before the early return, so patient 1 plays the pain animation too.
        patient->PainAnimation();
        // Patient 1 gets neither panel. For the others, true picks Detail1 (blood from the arm)
        // and false Detail2 (from the wrist), the same meaning drawBlood gives the flag.
        if (StaticVariables::CharacterSelect == 1) return;
        (StaticVariables::sceneTypeBool ? Detail1 : Detail2)->show();
    }
    void nextScene() {
        sounds([](auto& bank) { bank.NextButton(); });
        switchNextScene_->switchtoGP1Scene();
    }
};

// The four flags are matched by index with the names in symptoms below, so {true, false, false,
// true} ticks Fever and Tired. Reordering one list means reordering the other.
struct Complaint {
    const char* words;
    bool symptoms[4];
};
static const char* const symptoms[] = {"Fever", "Cough", "Headache", "Tired"};
// Patient numbers start at 1, so patient 3 reads complaints[2], the headache, and patients 6 and
// up share the one in other. Both are static, which keeps the returned reference valid after the
// call.
static const Complaint& complaint() {
    static const Complaint complaints[] = {
        {"Waah! My baby is so hot, and he has cried all night.", {true, false, false, true}},
        {"I played in the rain, and now I can't stop coughing.", {true, true, false, false}},
        {"My head hurts so much, and I feel dizzy.", {false, false, true, true}},
        {"I sleep and sleep, Doctor, and still I am tired.", {false, false, false, true}},
        {"I am hot, then I am cold, and my head hurts.", {true, false, true, true}},
    };
    static const Complaint other{"Kindly check i am having high temperature", {true, false, false, false}};
    size_t patient = size_t(treatedPatient());
    return patient <= std::size(complaints) ? complaints[patient - 1] : other;
}

// The name is used twice, for the object and as the end of its picture's path: "belt" loads
// detail-belt.
static Object& addDetail(Scene& scene, const std::string& name, const std::string& plan) {
    Object& panel =
        scene.image(name, "injection/selection/detail-" + name).at(0, -410).scaled(0.92f).hidden();
    addText(panel, "Plan", plan, 42, {290, 260}).at(130, 5);
    return panel;
}

// The patient's file. Closing it sends the clipboard home and points to the way on.
static Object& addFile(Scene& scene, Object& clipboard, Object& next) {
    Popup file = addPopup(scene, "File", "injection/report/card", "");
    file.panel.add<ScaleTween>([](ScaleTween& grow) {
        grow.from = {0.3f, 0.3f}, grow.to = {1, 1}, grow.duration = 0.25f, grow.ease = Ease::OutBack;
    });
    ReportSheet sheet = writeSheet(file.panel, {std::begin(symptoms), std::end(symptoms)});
    sheet.heading.words = "Patient " + std::to_string(treatedPatient());
    sheet.portrait.show("patients/" + patientName(treatedPatient()) + "/portrait");
    for (size_t i = 0; i < sheet.ticks.size(); i++)
        if (complaint().symptoms[i]) sheet.ticks[i]->picture = greenTick;
    // This runs long after addFile has returned, so it holds Refs by value and not references to
    // the locals.
    Action close = [popup = Ref(file.parent), clipboard = Ref(clipboard), next = Ref(next)] {
        popup->hide();
        // The tween's from is the clipboard's resting place, so the flight to the centre is undone
        // in one step. Disabling the tween returns it to the state it was built in, ready for the
        // next tap.
        clipboard->position = clipboard->get<PositionTween>().from;
        clipboard->get<PositionTween>().disable();
        // The file can be opened and closed repeatedly. The pulse is added only while the button
        // has no ScaleTween.
        if (!next->look<ScaleTween>()) addPulse(*next);
    };
    addButton(file.panel, "FileOk", "kit/button-green", "OK", close).at(150, -370);
    return file.parent;
}

const SceneEntry detail("CharacterDetail_Injection", [](Scene& scene) {
    addBackground(scene, "rooms/clinic");
    auto& manager = scene.add<DetailSceneManager>();
    manager.switchNextScene_ = addSceneSwitch(scene);
    CharacterAnimation& patient = addChosenPatient(scene);
    manager.patient = patient;
    patient.object.at(0, -130).scaled(0.85f);
    patient.Character->layer("sick", true);
    patient.Character->feel(Patient::Sad);

    manager.Detail1 = addDetail(scene, "belt", "We take some blood from your arm.");
    manager.Detail2 = addDetail(scene, "wrist", "We take some blood from your wrist.");

    Object& next = addButton(scene, "Next", "kit/button-green", "Next",
                             calling<&DetailSceneManager::nextScene>(manager));
    next.at(150, -640);
    Object& clipboard = scene.image("Clipboard", "life/notepad").at(-150, -620).scaled(0.3f);
    auto& report = clipboard.add<ReportTap>();
    // The flight's from repeats the clipboard's own position above. Move both together, or closing
    // the file will put the clipboard somewhere else. It is built disabled so that the clipboard
    // stays put until it is tapped.
    report.Animator_ = clipboard.add<PositionTween>([](PositionTween& fly) {
        fly.from = {-150, -620}, fly.to = {0, 0}, fly.duration = 0.35f, fly.enabled = false;
    });
    Object& hint = clipboard.image("Hint", "kit/tap-here").at(100, -60).scaled(3).hidden();
    addPulse(hint, 3.4f);
    auto& open = clipboard.add<Button>();
    // The clipboard cannot be pressed until the typed handler below turns this on, so the patient
    // gets to finish his complaint first.
    open.interactable = false;
    open.clicked += calling<&ReportTap::ActiveteAnimation>(report);
    open.clicked += [hint = Ref(hint)] { hint->hide(); };

    Object& bubble = scene.image("Bubble", "injection/story/bubble").at(0, 470).scaled(0.95f);
    Object& words = addText(bubble, "Words", complaint().words, 46, {560, 200}).at(0, 45);
    words.add<TypeWriterMorvane>().typed += [open = Ref(open), hint = Ref(hint)] {
        open->interactable = true;
        hint->show();
    };
    // The file is built last because its OK button needs both the clipboard and the Next button.
    report.ReportPopup_ = addFile(scene, clipboard, next);
    addSettings(scene);
    addExitPopup(scene);
});
} // namespace Injection_Module
