/*
 * Builds the scene of a level from its LevelRow and leads the player from the patient's complaint
 * to the treatment. LevelRow::open lays out the room, the body, the tray and the steps first, then
 * covers them with the introduction. There the typed complaint brings a button, the button or a
 * timer brings the file, and each typed text shows the next one or a button. The last button
 * slides all this away, and only then does PatientFile begin the treatment that was prepared
 * beneath. The end of the last working step sets off the celebration.
 */
#include "level.h"
#include "ads/ads-wrapper.h"
#include "kit/kit.h"
#include "kit/sounds.h"
#include "modes/injection/department.h"
#include "shell/level-end.h"
#include "shell/scene-loader.h"

namespace Injection {
// ---- The patient and his file

// Two pages on a clipboard, written while the player reads. With the last Next the level begins.
class PatientFile : public Behaviour {
public:
    // addIntroduction sets start and treatment, addFile the other three. They are used without a
    // check, so all must be set before the file comes.
    Ref<Object> start, holder, first, second; // start: the patient with what he tells
    Ref<Treatment> treatment;

    // Both the round button and a timer call this. While the file is out, a further call returns
    // at once and the slide isn't started again.
    void comes() {
        if (holder->shown()) return;
        playSound("injection/book");
        holder->show();
        holder->move({}).in(1).ease(Ease::OutBack);
        (*start)["Shade"].show().fade(0.6f).in(0.5f);
        // The shade only darkens the patient; his speech and the button would still show around
        // the pages.
        for (const char* covered : {"ToFile", "Speech"}) (*start)[covered].hide();
    }
    // The page in front moves aside and comes back behind the other.
    void turnPage() {
        playSound("injection/book");
        // The callback runs half a second later and so keeps its own Refs to both pages. The page
        // goes to the back only when it is out of the way, and the task starts typing once it can
        // be seen.
        first->move({760, 0}).in(0.5f).then([page = first, next = second] {
            page->toBack();
            page->move({}).in(0.5f);
            (*next)["Task"].show();
        });
    }
    void finish() {
        // A second press on Start during the slide would otherwise schedule begin() twice.
        if (std::exchange(finished, true)) return;
        holder->moveY(1300).in(1).ease(Ease::InBack);
        // It waits 0.7 seconds and moves for 0.8, so it is gone at 1.5, just when begin() is due.
        // Change these times together.
        start->moveY(canvasHeight).after(0.7f).in(0.8f).ease(Ease::InQuad);
        later<&PatientFile::begin>(1.5f);
    }

private:
    void begin() {
        start->hide(), holder->hide();
        the<AdsWrapper>()->HideAllBanner(); // it would lie over the patient's face
        treatment->begin();
    }
    bool finished = false;
};

// Words that are typed as soon as they are shown.
static Typewriter& addTyped(Object& parent, const std::string& name, const std::string& words, float letters, Vec2 room) {
    // Made hidden, because showing it is what starts the typing; the caller shows the first text
    // and chains the others.
    Object& made = addText(parent, name, words, letters, room).hidden();
    made.get<Text>().align = Text::Left;
    return made.add<Typewriter>([](auto& writer) { writer.each = 0.04f; });
}

// The action runs long after this call has returned, so it carries a Ref of its own and not the
// reference it was given.
static Action showing(Object& object) {
    return [object = Ref(object)] { object->show(); };
}

static void addFile(Scene& scene, const LevelRow& level, PatientFile& file) {
    Object& holder = scene.child("PatientFile").at(0, -1300).hidden();
    // The second page is added first, so that the first one lies over it.
    Object& second = holder.image("Page2", "injection/level-tools/file-2");
    Object& first = holder.image("Page1", "injection/level-tools/file-1");
    first.get<Image>().stopsPresses = second.get<Image>().stopsPresses = true;
    file.holder = holder, file.first = first, file.second = second;

    first.image("Photo", "patients/" + level.patient + "/portrait").at(-158, 236).scaled(1.05f);
    auto& name = addTyped(first, "Name", level.name, 40, {266, 56});
    name.object.at(120, 281).show();
    auto& birthday = addTyped(first, "Birthday", level.dateOfBirth, 32, {266, 56});
    birthday.object.at(120, 191);
    auto& history = addTyped(first, "History", level.history, 40, {470, 320});
    history.object.at(0, -94);
    auto& task = addTyped(second, "Task", level.task, 44, {470, 380});
    task.object.at(0, -62);
    auto button = [&](Object& page, const char* called, const char* label, Action action) -> Object& {
        return addButton(page, called, "kit/button-green", label, std::move(action)).at(0, -345).hidden();
    };
    // The file needs one second to slide in; the name waits as long before it is typed.
    name.rest = 1;
    // From here the texts follow each other: name, birthday, history, then the first button. The
    // task has its own chain, which starts when turnPage() shows it.
    name.typed += showing(birthday.object);
    birthday.typed += showing(history.object);
    history.typed += showing(button(first, "Next1", "Next", calling<&PatientFile::turnPage>(file)));
    task.typed += showing(button(second, "Next2", "Start", calling<&PatientFile::finish>(file)));
}

static void addIntroduction(Scene& scene, const LevelRow& level, Treatment& treatment) {
    Object& start = scene.child("LevelStart");
    // The level is already laid out beneath, and this picture keeps presses from reaching it.
    start.image("Room", "rooms/clinic").get<Image>().stopsPresses = true;
    Patient& patient = addPatient(start, level.patient);
    patient.object.at(0, -190).scaled(0.95f);
    patient.pose("upright");
    patient.feel(Patient::Ill);
    patient.talk(true);
    auto& file = scene.add<PatientFile>();
    file.start = start, file.treatment = treatment;

    Object& speech = start.image("Speech", "kit/speech").at(20, 475).scaled(1.4f);
    auto& story = addTyped(speech, "Story", level.complaint, 40, {400, 150});
    story.object.at(0, 18).show();
    story.rest = 0.5f;
    story.each = 0.06f;
    story.typed += calling<&Patient::talk>(patient, false);
    Action open = calling<&PatientFile::comes>(file);
    story.typed += showing(addRoundButton(start, "ToFile", "green", "next", open).at(0, -600).hidden());
    Object& shade = start.child("Shade").plain(black, {canvasWidth + 4, canvasHeight + 4}).hidden();
    shade.get<Image>().opacity = 0;
    addFile(scene, level, file);
    // The file comes by itself if nobody presses the button. The man's complaint has 46 letters
    // and signs, so it comes after 3 + 46 * 0.06 = 5.76 seconds.
    file.later<&PatientFile::comes>(3 + story.each * float(level.complaint.size()));
}

// ---- The level

static void openNextLevel(int number) {
    reportWin(ExtraLevels::firstLevel + number - 1);
    int open = store().getInt(ExtraLevels::openLevels);
    // Replaying an early level must not close later ones: with 6 stored, winning level 2 keeps
    // max(6, 3) = 6.
    store().set(ExtraLevels::openLevels, std::max(open, number + 1));
}

static void countPlays() { store().add("Level_InjHyper", 1); }

static void celebrate(Object& confetti) {
    log("Level Complete");
    countPlays();
    playSound("win");
    patientSpeaks(Mood::Happy);
    confetti.show();
}

static void goHome() {
    // If the scene doesn't change, nothing is reported.
    if (!changeScene("SelectionScene_Injection", false)) return;
    reportLevel("LevelProgression_Injection", "BackToMenu", store().getInt(Keys::played));
}

void LevelRow::open(Scene& scene) const {
    countPlays();
    the<AdsWrapper>()->ShowBanner(BannerSize::Smart, BannerPosition::Top);
    store().set(Keys::played, ExtraLevels::firstLevel + number - 1);
    // The callback keeps a pointer to this row, so the row must outlive the level.
    playLevel({.mode = ConstantsForMode::InjectionMode, .won = [this] { openNextLevel(number); }, .reward = rewardBox});
    addBackground(scene, room);
    Object& all = scene.child("Body");
    // The order of the table is the order in which the pictures are added, so a later one lies
    // over an earlier one.
    for (const Part& part : body) all.image(part.name, part.picture).at(part.at).alpha = part.opacity;
    if (checkUpFirst) {
        Object& first = scene.child("CheckUp");
        first.image("Background", "rooms/clinic");
        first.image("Chair", "check-up/chair");
        addPatient(first, patient).feel(Patient::Ill);
    }
    if (face != Vec2{}) {
        addFace(scene, patient, face).feel(Patient::Ill);
    }
    if (checkUpFirst) scene["Portrait"].hide(); // until he himself is out of sight
    Tray& tray = addTray(scene, 1);
    tray.grip = grip;
    Object& confetti = addConfetti(scene, "Confetti").at(0, -300);
    // steps() is called at each opening, so a replay gets fresh entries. The treatment is only
    // built here; PatientFile begins it.
    Treatment& treatment = treat(scene, tray, steps(), never);
    wins(treatment);
    // The end of this step alone isn't enough: the treatment must also stand at its last work at
    // that moment.
    treatment.steps[treatment.lastWork()]->ends += [&treatment, &confetti] {
        if (treatment.now == treatment.lastWork()) celebrate(confetti);
    };
    addIntroduction(scene, *this, treatment);
    furnish(scene, "SelectionScene_Injection", goHome); // the gear answers in the introduction, too
}
} // namespace Injection
