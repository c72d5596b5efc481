// A patient tells what is wrong with him, before his check-up.
#include "kit/effects.h"
#include "kit/hint.h"
#include "kit/kit.h"
#include "kit/sounds.h"
#include "modes/injection/department.h"
#include "modes/injection/report-card.h"

namespace Injection {
// The four flags follow the order of the names given to writeSheet: fever, cough, headache, tired.
// Patient 1, with the first and last set, gets ticks at "Fever" and "Tired".
struct Complaint {
    const char* words;
    bool symptoms[4];
};
// In the order of the patients' numbers, from 1 to 5. A new line needs the limit in the scene
// below changed as well.
static const Complaint complaints[] = {
    {"My baby is so hot, and he has cried all night.", {true, false, false, true}},
    {"I played in the rain, and now I can't stop coughing.", {true, true, false, false}},
    {"My head hurts so much, and I am so weak.", {false, false, true, true}},
    {"I sleep and sleep, Doctor, and still I am tired.", {false, false, false, true}},
    {"I am hot, then I am cold, and my head hurts.", {true, false, true, true}},
};
static const Complaint other{"Please help me, Doctor. I have a high temperature.", {true, false, false, false}};

// The patient's file. Closing it sends the clipboard home and points to the way on.
static Object& addFile(Scene& scene, int patient, const Complaint& complaint, Object& clipboard, Object& next) {
    Popup file = addPopup(scene, "File", "injection/report/card", "");
    // Starts at 0.3, the scale of the small clipboard, so the file seems to grow out of it.
    file.panel.add<ScaleTween>([](ScaleTween& grow) {
        grow.from = {0.3f, 0.3f}, grow.to = {1, 1}, grow.duration = 0.25f, grow.ease = Ease::OutBack;
    });
    ReportSheet sheet = writeSheet(file.panel, "Patient " + std::to_string(patient), patientName(patient),
                                   {"Fever", "Cough", "Headache", "Tired"});
    // One tick for each name on the sheet. There are four names and four flags, and a fifth name
    // would read past the flags.
    for (size_t i = 0; i < sheet.ticks.size(); i++)
        if (complaint.symptoms[i]) sheet.ticks[i]->picture = greenTick;
    // Holds references of its own, since the button is pressed long after this function has
    // returned. The clipboard jumps back to the place and scale it was given in the scene; keep
    // the two in step.
    auto close = [popup = Ref(file.whole), clipboard = Ref(clipboard), next = Ref(next)] {
        popup->hide();
        clipboard->at(-150, -620).scaled(0.3f);
        next->get<ScaleTween>().enable();
        hint().tap(next);
    };
    // The back key gets the same button, so it closes the file just as OK does.
    takeBackKey(addButton(file.panel, "FileOk", "kit/button-green", "OK", close).at(0, -452));
    return file.whole;
}

// What will be done with him: his own arm in a round window, and where the needle goes in.
static void addPlan(Scene& scene, const std::string& who) {
    // The one word chosen here names the object and picks its picture: "belt" for blood from the
    // elbow, "wrist" for the other.
    const std::string art = "injection/selection/detail-", how = Chosen::atElbow ? "belt" : "wrist";
    bool belt = how == "belt";
    Object& plan = scene.image(how, art + "card").at(0, -410).scaled(0.92f);
    // The window is a sibling of the arm and not its child, so the arm's turn and scale leave the
    // circle as it is.
    Collider& glass = plan.child("Glass").at(-158, 2).circle(103).get<Collider>();
    Object& arm = plan.child("Arm").at(-158, 2).turned(-22).scaled(belt ? 0.37f : 0.5f);
    // The shift brings the right part of the arm into the window. For the wrist, 245 at scale 0.5
    // is 122.5 units on the card, along the turned arm.
    for (const char* part : {"arm", "hand-3"}) arm.image(part, "injection/arm/" + who + "/" + part).at(-4, belt ? -15 : 245);
    seenThrough(arm, glass);
    plan.image("Place", art + how);
    addText(plan, "Plan", belt ? "We take some blood from your arm." : "We take some blood from your wrist.", 42, {290, 260})
        .at(130, 5);
}

const SceneEntry detail("CharacterDetail_Injection", [](Scene& scene) {
    int number = chosenPatient(1, 8);
    // Number 5 takes the last line, complaints[4]; 6 to 8 share the general one.
    const Complaint& complaint = number <= 5 ? complaints[number - 1] : other;
    addBackground(scene, "rooms/clinic");
    Patient& patient = addPatient(scene, patientName(number));
    patient.object.at(0, -130).scaled(0.85f);
    patient.feel(Patient::Ill);
    patient.pose("upright");
    whoSpeaks(scene, patient);
    Object& red = patient.object.image("Flush", "kit/glow").at(0, 180).scaled(1.6f);
    red.get<Image>().colour = rgb(0xffb3a0), red.get<Image>().opacity = 0;
    // Pain and redness begin together at 2.5 seconds. The red is full at 2.8, begins to go at 3.5
    // and is gone at 4.5.
    patient.later<&Patient::feelFor>(2.5f, Patient::Pain, 2.5f); // he winces, and his skin reddens with it
    red.fade(0.7f).after(2.5f).in(0.3f);
    red.fade(0).after(3.5f).in(1);

    if (number > 1) addPlan(scene, patientName(number));
    Object& next = addButton(scene, "Next", "kit/button-green", "Next", [] {
        playSound("injection/next-button");
        leaveFor("GamePlay1_Injection", {}, curtainFalls());
    });
    // The pulse stays off until the file has been closed, so it does not draw the eye away from
    // the clipboard.
    addPulse(next.at(150, -640)).enabled = false;
    Object& clipboard = scene.image("Clipboard", "life/notepad").at(-150, -620).scaled(0.3f);
    Ref<Object> file = addFile(scene, number, complaint, clipboard, next);
    auto& open = clipboard.add<Button>();
    // Locked until the patient has finished speaking. The steps are: words typed, clipboard
    // pressed, file read, then "Next".
    open.interactable = false;
    open.clicked += [clipboard = Ref(clipboard), file] {
        hint().off();
        // The clipboard first glides to the middle, and then the file opens there. It was added
        // before the bubble and other things, so it is brought to the front.
        clipboard->move({}).in(0.35f).then([file] { file->show().toFront(); });
    };

    Object& bubble = scene.image("Bubble", "injection/story/bubble").at(45, 470).scaled(0.88f); // beside the gear
    addText(bubble, "Words", complaint.words, 46, {560, 200}).at(0, 45).add<Typewriter>().typed += [open = Ref(open)] {
        open->interactable = true;
        hint().tap(open->object);
    };
    furnishRoom(scene);
});
} // namespace Injection
