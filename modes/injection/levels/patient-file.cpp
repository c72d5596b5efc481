/*
 * Introduces the patient and his file before the level starts. addIntroduction builds the speaking
 * patient and, through addFile, two pages whose texts show one another as each is typed.
 * PatientFilePopupController then brings the file in by button or timer, turns the pages, and
 * slides them out. Its three flags keep repeated presses from starting the same movement twice.
 * The manager hears of the start only after the file has slid away.
 */
#include "patient-file.h"
#include "modes/injection/typewriter.h"
#include "kit/kit.h"
#include "kit/patient.h"
#include "tool.h"

namespace Injection {
void PatientFilePopupController::FileAppear() {
    // The timer from firstFrame() and the round button both lead here; whichever is first opens
    // the file, and the other does nothing.
    if (std::exchange(appeared, true)) return;
    play("injection/book");
    fileHolder->show();
    fileHolder->move({}).in(fileDisappearDuration).ease(Ease::OutBack);
}

void PatientFilePopupController::OnFileChange() {
    // A press while a page is still moving is dropped, or two routines would move the same page
    // and count it twice.
    if (!changing) start<&PatientFilePopupController::FileChange>();
}

// The page in front moves aside and comes back behind the others.
Routine PatientFilePopupController::FileChange() {
    // Leaves before the flag is set; otherwise it would stay set and block the pages for good.
    if (files.size() < 2) co_return;
    changing = true;
    log("File Change");
    play("injection/book");
    Ref<Object> page = files[currentFile];
    page->move(fileChangeTemPosition).in(0.5f).ease(Ease::OutQuad);
    co_await seconds(0.5f);
    // The page may change its depth only while it is aside; then it slides back under the other.
    page->toBack();
    page->move({}).in(0.5f).ease(Ease::OutQuad);
    co_await seconds(0.5f);
    // Shown one second after the press, when the page has come to rest, and with that its typing
    // begins.
    task->show();
    // Wraps round: with two pages the front goes from 0 to 1 and back to 0.
    currentFile = (currentFile + 1) % files.size();
    changing = false;
}

void PatientFilePopupController::FileFinished() {
    if (std::exchange(finished, true)) return;
    // Keeps a timer that is still running from bringing the file back after the end.
    appeared = true;
    fileHolder->move(fileHolderEndPosition).in(fileDisappearDuration).ease(Ease::InBack);
    // The same time as the slide, so the holder is hidden only when it has arrived outside.
    later<&PatientFilePopupController::begin>(fileDisappearDuration);
}

void PatientFilePopupController::begin() {
    fileHolder->hide();
    manager().TapToStart();
}

// Words that are typed as soon as they are shown.
static Injection_Module::TypeWriterMorvane& addTyped(Object& parent, const std::string& name,
                                                     const std::string& words, float letters, Vec2 room) {
    Object& made = addText(parent, name, words, letters, room).hidden();
    made.get<Text>().align = Text::Left;
    return made.add<Injection_Module::TypeWriterMorvane>([](auto& writer) { writer.Speed = 0.04f; });
}

static Action showing(Object& object) {
    // Keeps a Ref by value, since the action runs after this function has returned.
    return [object = Ref(object)] { object->show(); };
}

static PatientFilePopupController& addFile(Scene& scene, const Level& level) {
    Object& holder = scene.child("PatientFile").at(0, -1300).hidden();
    auto& file = scene.add<PatientFilePopupController>();
    file.fileHolder = holder;
    Object& second = holder.image("Page2", "injection/level-tools/file-2");
    Object& first = holder.image("Page1", "injection/level-tools/file-1");
    for (Object* page : {&second, &first}) page->get<Image>().stopsPresses = true;
    // Front page first, as currentFile starts at 0; the pictures were added the other way round so
    // that the first lies on top.
    file.files = {first, second};

    first.image("Photo", "patients/" + level.patient + "/portrait").at(-158, 236).scaled(1.05f);
    auto& name = addTyped(first, "Name", level.name, 40, {266, 56});
    name.object.at(120, 281).show();
    auto& birthday = addTyped(first, "Birthday", level.dateOfBirth, 34, {266, 56});
    birthday.object.at(120, 191);
    auto& history = addTyped(first, "History", level.history, 40, {470, 320});
    history.object.at(0, -94);
    // The name is shown from the start, but its typing waits until the file has slid in.
    name.startingDelay_ = file.fileDisappearDuration;
    name.typed += showing(birthday.object);
    birthday.typed += showing(history.object);
    history.typed += showing(addButton(first, "Next1", "kit/button-green", "Next",
                                       calling<&PatientFilePopupController::OnFileChange>(file))
                                 .at(0, -345)
                                 .hidden());
    auto& task = addTyped(second, "Task", level.task, 44, {470, 380});
    task.object.at(0, -62);
    task.typed += showing(addButton(second, "Next2", "kit/button-green", "Start",
                                    calling<&PatientFilePopupController::FileFinished>(file))
                              .at(0, -345)
                              .hidden());
    // FileChange() shows this text without a check, so it must be set before a page can be turned.
    file.task = task.object;
    return file;
}

void addIntroduction(Scene& scene, GameManager& game) {
    Object& start = scene.child("LevelStart");
    game.LevelStart_ = start;
    start.image("Room", "rooms/clinic").get<Image>().stopsPresses = true;
    Patient& patient = addPatient(start, game.level.patient);
    patient.object.at(0, -190).scaled(0.95f);
    // The patient is only looked at here, so presses go through him.
    letThrough(patient.object);
    Object& speech = start.image("Speech", "kit/speech").at(20, 475).scaled(1.4f);
    auto& story = addTyped(speech, "Story", game.level.LevelDescription, 40, {400, 150});
    story.object.at(0, 18).show();
    story.startingDelay_ = 0.5f;
    story.Speed = 0.06f;

    auto& file = addFile(scene, game.level);
    // firstFrame() reads this for its timer. A complaint of 50 letters gives 3 + 50 * 0.06 = 6
    // seconds.
    file.startDelay = 3 + story.Speed * float(game.level.LevelDescription.size());
    Object& tap = addRoundButton(start, "ToFile", "green", "next",
                                 calling<&PatientFilePopupController::FileAppear>(file));
    tap.at(0, -600).hidden();
    // The end of the story both offers the button and stops the patient's talking, which starts
    // below.
    story.typed += showing(tap);
    story.typed += calling<&Patient::talk>(patient, false);
    patient.talk(true);
}
} // namespace Injection
