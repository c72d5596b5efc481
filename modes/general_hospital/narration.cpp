/*
 * Plays a level's opening as one timed routine. addNarration builds the picture, with nurse, bar
 * and button waiting away from their final places and the texts hidden, and stores references to
 * them in the behaviour. From the first frame on, talk uses these to let the patient speak, then
 * the nurse, and at last to send up the button. Pressing it starts fadeOut, which raises the event
 * that the narration is over.
 */
#include "narration.h"
#include "kit/effects.h"
#include "kit/decorations.h"
#include "kit/kit.h"
#include "kit/leave.h"

namespace GeneralHospital {
constexpr float eachLetter = 0.1f;

// Showing the words starts the typing; then it looks once a step whether they are complete. The
// object needs a Typewriter, which addWords gives it.
static Routine say(Ref<Object> words) {
    words->show();
    while (!words->get<Typewriter>().complete) co_await nextStep();
}

// The moves aren't awaited, so bar and nurse slide in together within the second that follows. The
// PlayerWaits object lives as long as the routine, and so covers the pauses as well as the words.
Routine Narration::talk() {
    PlayerWaits now(PlayerWaits::Words);
    co_await seconds(1.5f);
    character->talk(true);
    co_await say(charText);
    character->talk(false);
    bottomBar->moveY(-520).in(0.5f).ease(Ease::OutBack);
    nurse->moveX(188).in(0.5f).ease(Ease::OutBack);
    co_await seconds(1);
    co_await say(nurseText);
    nurse->get<RotationTween>().disable();
    co_await seconds(1);
    trans->show();
    done->moveY(-578).in(0.4f).ease(Ease::OutBack);
}

// The button is switched off first, so that a second press can't start a second fade. Ten steps of
// 0.1 take a second, and the listeners of over are called before the narration is hidden.
Routine Narration::fadeOut() {
    (*done)["Done"].get<Button>().interactable = false;
    for (int i = 0; i < 10; i++) {
        object.alpha -= 0.1f;
        co_await seconds(0.1f);
    }
    over();
    object.hide();
}

static Object& addWords(Object& parent, const std::string& name, const std::string& words, Vec2 room) {
    Object& made = addText(parent, name, words, 44, room);
    made.add<Typewriter>().each = eachLetter;
    return made.hidden();
}

// How large somebody stands beside the nurse, and how high his mouth is then.
struct Stature {
    float size, mouth;
};
// The mouth is a height in the scene, not in the patient's picture. Whoever isn't named here gets
// the adult's row.
static Stature statureOf(const std::string& who) {
    if (who == "boy" || who == "girl" || who == "scout") return {0.7f, -85};
    return who == "teen" ? Stature{0.86f, 40} : Stature{0.94f, 75};
}

Narration& addNarration(Scene& scene, const HospitalRow& level, Object& body) {
    Object& all = scene.child("Narration");
    all.image("Room", level.room).get<Image>().stopsPresses = true;
    auto& narration = all.add<Narration>();
    narration.character = addPatient(all, level.who);
    auto [size, mouth] = statureOf(level.who);
    // Shifts the patient so that his scaled mouth lands at the wanted height. For the teenager a
    // mouth point at y 100 gives 40 - 86 = -46, and -46 + 86 is 40 again.
    narration.character->object.at(-170, mouth - size * narration.character->point("mouth").y).scaled(size);
    narration.character->feel(Patient::Sad);
    narration.character->pose("upright");
    if (level.carries)
        narration.character->object.image("Carries", level.carries).at(narration.character->point("mouth") + Vec2{92, -298});
    showTroubles(*narration.character, level, body);
    // The bubble hangs 415 above the mouth, but not below 390: a child's -85 + 415 = 330 is raised
    // to 390, while the teenager's comes to 455.
    Object& bubble = all.image("Bubble", "kit/speech").at(60, std::max(mouth + 415, 390.0f)).scaled(1.15f);
    bubble.image("About", level.about).at(140, 26);
    narration.charText = addWords(bubble, "CharText", level.patient, {270, 120}).at(-65, 26);

    Object& nurse = all.image("Nurse", "people/nurse/concerned").at(700, -125).scaled(0.86f);
    nurse.image("Lids", "people/nurse/eyes-closed").add<Blinks>();
    addRocking(nurse, 1.2f, 0.3f);
    narration.nurse = nurse;
    Object& bar = all.image("BottomBar", "kit/panel-wide").at(0, -950);
    narration.bottomBar = bar;
    narration.trans = bar.image("Trans", "kit/highlight").at(0, -58).scaled(1.5f, 0.8f).hidden();
    narration.nurseText = addWords(bar, "NurseText", level.nurse, {600, 120}).at(0, 66);
    narration.done = all.child("DonePlace").at(0, -850);
    addPulse(addButton(*narration.done, "Done", "kit/button-green", "Help", calling<&Narration::leave>(narration)));
    return narration;
}
} // namespace GeneralHospital
