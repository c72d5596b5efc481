// The injection department, in the order of play. In the waiting room (selection) one of eight patients is chosen, and goes
// through the rooms: he tells what is wrong (detail), is examined (check-up, which ends in the game of bricks/), gives blood
// (vein), is searched for germs (germ-hunt) or has his blood tested (laboratory), gets his injection (injection), and says thank
// you (thanks). Beside him six levels can be chosen (levels/). Both use report-card and frames.
#include "department.h"
#include "engine/device.h"
#include "kit/kit.h"
#include "shell/level-end.h"

namespace Injection {
int chosenPatient(int first, int last) {
    int chosen = Chosen::patient;
    return Chosen::patient = chosen < first || chosen > last ? first : chosen;
}

std::string treatmentRoom() {
    int patient = Chosen::patient;
    if (patient > 5) return "GamePlay2_BD_Injection";
    if (patient == 1) return "GamePlay4_Injection";
    return Chosen::atElbow ? "GamePlay2_Injection" : "WristGamePlay2";
}

Action leadsTo(const std::string& room) {
    return [room] { leaveFor(room, {}, curtainFalls()); };
}

void furnishRoom(Scene& scene, const std::string& why) {
    furnish(scene, "SelectionScene_Injection");
    // The last patients have music of their own, with a switch that leaves the others' alone.
    if (Chosen::patient > 5) Music::play("main-menu-music", {{.shared = true}, {"Music", 0}});
    if (why.empty()) return;
    Patient& patient = addFace(scene, patientName(Chosen::patient));
    patient.feel(Patient::Brave);
    patient.layer("sick", true);                      // until he is relieved
    Object& bubble = scene.child("Why").at(-40, 622); // beside his face, above his arm
    bubble.image("Bubble", "kit/speech").scaled(-1.05f, 0.66f);
    addText(bubble, "Words", why, 32, {390, 90}).at(0, 12);
    bubble.alpha = 0;
    bubble.dissolve(1).after(0.5f).in(0.4f);
    bubble.dissolve(0).after(7).in(0.5f).then([gone = Ref(bubble)] { gone->destroy(); });
}

Patient& whoSpeaks(Scene& scene, Patient& patient) {
    if (patient.who != "baby") return patient;
    Patient& mother = addPatient(scene, "woman");
    mother.object.at(90, -130).scaled(0.85f).toIndex(patient.object.index());
    mother.object.name = "Mother";
    mother.pose("upright");
    mother.feel(patient.shown == Patient::Ill ? Patient::Sad : Patient::Relieved);
    patient.object.at(-190, patient.object.position.y - 127).scaled(0.55f);
    return mother;
}

void reportWin(int number) { analytics("Quillix_LevelCompleted_Injection" + std::to_string(number)); }

static void openNextPatient() {
    int played = store().getInt(Keys::played), patient = Chosen::patient;
    reportWin(patient > 5 ? patient : played); // the last ones are counted from 1
    if (played == treatedPatients()) store().set(Keys::newestPatient, played + 1);
}

void playPatient(bool goesOn) {
    playLevel({.mode = ConstantsForMode::InjectionMode, .won = openNextPatient, .reward = rewardBox, .goesOn = goesOn});
}

const DepartmentEntry injection({.mode = ConstantsForMode::InjectionMode,
                                 .selection = "SelectionScene_Injection",
                                 .music = "injection/music",
                                 .effects = {{{musicKey}}},
                                 .page = {.place = 1,
                                          .name = "Injection",
                                          .door = "Enterinjection",
                                          .picture = "shell/hub/injection",
                                          .words = "Eight patients need your help",
                                          .event = "Injection",
                                          .wait = 0.02f}});
} // namespace Injection
